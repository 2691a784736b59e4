-- The first scene: the logo on a dark ground, for one second.
return object "SplashScene" {
    object "Splash" {
        tag = "MainCamera",
        Camera { orthographic = true, layers = 0, background = { 0.07, 0.05, 0.07, 1 } },
        SplashScreen { LevelToLoad = "InitScene", splashLogo = "logo", FadeSpeed = 1 },
    },
}
