sounds = {}

function sounds.Open(page)
    local short = page:Find("Short"):GetComponent("SoundSource")
    for name, clip in pairs { Click = "click", Coin = "coin", Chime = "chime" } do
        TouchListener.Of(page:Find("Short/" .. name)).onClick:Add(function()
            short:PlayOneShot(Gallery.Find("gallery/sounds/" .. clip), 1)
        end)
    end
    page:Find("Short/Pitch"):GetComponent("Slider").onChange:Add(function(_, value) short.pitch = 0.5 + value end)

    local music = page:Find("Long"):GetComponent("SoundSource")
    local emblem = page:Find("Long/Emblem"):GetComponent("RotationTween")
    page:Find("Long/Play"):GetComponent("Button").onClick:Add(function()
        music:Play()
        emblem.enabled = true
    end)
    page:Find("Long/Stop"):GetComponent("Button").onClick:Add(function()
        music:Stop()
        emblem.enabled = false
    end)
    page:Find("Long/Volume"):GetComponent("Slider").onChange:Add(function(_, value) music.volume = value end)
    page:Find("Long/Mute"):GetComponent("Toggle").onChange:Add(function(_, on) music.mute = on end)
end
