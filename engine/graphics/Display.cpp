/*
 * Opens a GL context, either with an SDL window or through EGL without a surface, and carries the
 * finished picture to the window. What belongs to the open display stands in g_state. Cameras draw
 * into its screen texture, which is taken when first asked for and given back when the size
 * changes. A new window size passes through ShownSize, which fits the kept shape into it, and
 * TakeSize, which tells the resize calls. Present blits the texture into the middle of the window.
 * Textures have to go before the context does, so Close follows a fixed order.
 */
#include "engine/graphics/Display.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <utility>
#include <vector>

#define EGL_EGLEXT_PROTOTYPES
#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// Width and height are those of the picture, not of the window; the two differ once a shape is
// kept. CloseContexts assigns a fresh State, so these defaults are also what a closed display
// answers.
struct State {
    DisplayMode mode = DisplayMode::Null;
    int width = 1280;
    int height = 720;
    Vector2 shape{0}; // that the picture keeps; none: it is that of the window
    Ref<RenderTexture> screen;

    SDL_Window* window = nullptr;
    SDL_GLContext windowContext = nullptr;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT;
    GLsync lastFrame = nullptr; // offscreen: reached when all of it is drawn
};

State g_state;
// Both lists stand outside State, so the calls stay registered through Close and a later Open.
std::vector<std::function<void()>> g_resizeCalls;
std::vector<std::function<void(const SDL_Event&)>> g_eventCalls;

// The driver maps a file of compiled shaders into memory. On a full disk that ends the program at the first write.
void SpareFullDisk() {
    constexpr uintmax_t enough = 64 << 20;
    std::filesystem::path folder;
    if (const char* own = std::getenv("MESA_SHADER_CACHE_DIR"))
        folder = own;
    else if (const char* cache = std::getenv("XDG_CACHE_HOME"))
        folder = cache;
    else if (const char* home = std::getenv("HOME"))
        folder = std::filesystem::path(home) / ".cache";
    std::error_code error;
    // The cache folder may not exist yet, and space() fails on a missing path, so this climbs to
    // the nearest parent that does. The root and an empty path have no relative part, which ends
    // the loop.
    while (folder.has_relative_path() && !std::filesystem::exists(folder, error))
        folder = folder.parent_path();
    std::filesystem::space_info space = std::filesystem::space(folder, error);
    // When the free space can't be found out, the cache stays on.
    if (!error && space.available < enough)
        setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
}

// Some drivers give an older context than the one that was asked for.
bool HasDriver() {
    // Without a current context this is null, and the empty text then fails the test below.
    // "OpenGL ES 3.2" has its '3' at index 10 and passes; "OpenGL ES 2.0" does not.
    const GLubyte* version = glGetString(GL_VERSION);
    std::string_view text = version ? reinterpret_cast<const char*>(version) : "";
    constexpr std::string_view es = "OpenGL ES ";
    return text.starts_with(es) && text.size() > es.size() && text[es.size()] >= '3';
}

// A context without any surface: all drawing goes into our own picture anyway.
bool OpenOffscreen() {
    g_state.display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    // The surface type has to be named although no surface is made: left out, EGL would look for
    // configurations that can draw to windows.
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config;
    EGLint count = 0;
    // eglChooseConfig also succeeds when nothing matches, and config is then unset; hence the look
    // at count. Whatever was opened before a failure is left for Open to clean up through
    // CloseContexts.
    if (!eglInitialize(g_state.display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API) ||
        !eglChooseConfig(g_state.display, wanted, &config, 1, &count) || count == 0)
        return false;
    g_state.context = eglCreateContext(g_state.display, config, EGL_NO_CONTEXT, version);
    return g_state.context != EGL_NO_CONTEXT &&
           eglMakeCurrent(g_state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, g_state.context) && HasDriver();
}

bool OpenWindow(const std::string& title) {
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    if (SDL_Init(SDL_INIT_VIDEO) != 0)
        return false;
    // Without a desktop session SDL draws where nobody sees it.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")) {
        // Open logs SDL's error text, so this refusal needs one of its own. Whoever sets
        // SDL_VIDEODRIVER has chosen the hidden driver and gets it.
        SDL_SetError("there is no desktop session");
        return false;
    }
    // SDL reads these attributes when it creates the window and the context, so they come before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_Rect free; // of the screen, without the desktop's own bars
    if (SDL_GetDisplayUsableBounds(0, &free) == 0) {
        // The window only shrinks to fit: 1280 × 720 on a free area of 1024 × 700 becomes 1024 ×
        // 700.
        g_state.width = std::min(g_state.width, free.w);
        g_state.height = std::min(g_state.height, free.h);
    }
    g_state.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, g_state.width,
                                      g_state.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    g_state.windowContext = g_state.window ? SDL_GL_CreateContext(g_state.window) : nullptr;
    if (g_state.windowContext && HasDriver())
        return true;
    // If SDL made no context it has set its own error; only a context that is too old needs this
    // text.
    if (g_state.windowContext)
        SDL_SetError("OpenGL ES 3 is missing");
    return false;
}

// Copes with a display that opened halfway, since each part is tested first. The context is
// released before it is destroyed, and the window goes after the context that draws into it.
void CloseContexts() {
    if (g_state.context != EGL_NO_CONTEXT) {
        eglMakeCurrent(g_state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(g_state.display, g_state.context);
    }
    if (g_state.windowContext)
        SDL_GL_DeleteContext(g_state.windowContext);
    if (g_state.window)
        SDL_DestroyWindow(g_state.window);
    g_state = {};
}

// The early return keeps the resize calls from running twice for one change: SetSize takes the
// size at once, and the window's event may report the same size later. The new size is stored
// before the calls run, so they can ask for it.
void TakeSize(int width, int height) {
    width = std::max(1, width);
    height = std::max(1, height);
    if (width == g_state.width && height == g_state.height)
        return;
    g_state.width = width;
    g_state.height = height;
    if (g_state.screen)
        g_state.screen->GiveBack();
    for (const auto& call : g_resizeCalls)
        call();
}

// At least 1 × 1, because the callers divide by it.
Vector2 WindowSize() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(g_state.window, &width, &height);
    return {std::max(1, width), std::max(1, height)};
}

// A window slows the game down to what can be drawn. Without one, a busy machine would gather frames until its memory
// ends.
void WaitForLastFrame() {
    // The new fence marks the end of this frame, and the wait is for the one before, so the
    // processor runs at most a frame ahead. The first frame finds no fence and doesn't wait.
    if (GLsync last = std::exchange(g_state.lastFrame, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0))) {
        glClientWaitSync(last, GL_SYNC_FLUSH_COMMANDS_BIT, GL_TIMEOUT_IGNORED);
        glDeleteSync(last);
    }
}

// Of the picture, which stands in the middle of the window.
Vector2 ShownSize(const Vector2& window) {
    if (g_state.shape == Vector2(0))
        return window;
    // The smaller scale makes the whole picture fit. A shape of 1280 × 720 in a window of 1920 ×
    // 1200 has scales of 1.5 and 1.67, so it is shown at 1920 × 1080.
    Vector2 scales = window / g_state.shape;
    return glm::max(glm::round(g_state.shape * std::min(scales.x, scales.y)), Vector2(1));
}

void TakeEvents() {
    if (!g_state.window)
        return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT)
            Frame::Quit();
        // SDL sends this event for changes by the player and by the program alike. The size is
        // taken before the listeners below hear of it, so they already work with the new one.
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
            Vector2 size = ShownSize(WindowSize());
            TakeSize(ToInt(size.x), ToInt(size.y));
        }
        for (const auto& call : g_eventCalls)
            call(event);
    }
}

} // namespace

// The mode is set last, so Draws() stays false until a context works. A failure falls back to the
// default State, and with it to 1280 × 720 rather than the size asked for.
bool Display::Open(DisplayMode mode, int width, int height, const std::string& title) {
    Close();
    g_state.width = std::max(1, width);
    g_state.height = std::max(1, height);
    if (mode == DisplayMode::Null)
        return true;
    // Changes the environment, so it must run before the driver starts and reads it.
    SpareFullDisk();
#if __has_feature(thread_sanitizer)
    setenv("LP_NUM_THREADS", "0", 0); // else it tells of races within the software driver
#endif
    bool opened = mode == DisplayMode::Window ? OpenWindow(title) : OpenOffscreen();
    if (!opened) {
        LogError("there is no {} to draw with: {}", mode == DisplayMode::Window ? "window" : "offscreen display",
                 mode == DisplayMode::Window ? SDL_GetError() : "OpenGL ES 3 is missing");
        CloseContexts();
        return false;
    }
    g_state.mode = mode;
    // Being static, it joins the frame once, however often a display is opened; without a window
    // TakeEvents returns at once.
    static const JoinsFrame joined(Stage::Answers, TakeEvents);
    return true;
}

// Frees the textures while their context still exists and while the mode still tells that there
// was one.
void Display::Close() {
    delete g_state.screen.Get();
    if (Draws()) {
        Painter::Close();
        RenderTexture::EmptyPool();
    }
    CloseContexts();
}

DisplayMode Display::Mode() {
    return g_state.mode;
}
int Display::Width() {
    return g_state.width;
}
int Display::Height() {
    return g_state.height;
}

// While a shape is kept, the size asked for becomes the new shape; otherwise ShownSize would go on
// fitting the old one.
void Display::SetSize(int width, int height) {
    if (g_state.shape != Vector2(0))
        g_state.shape = {std::max(1, width), std::max(1, height)};
    if (g_state.window)
        SDL_SetWindowSize(g_state.window, width, height);
    TakeSize(width, height);
}

// Only the proportion counts, as ShownSize scales the shape to the window anyway.
void Display::KeepShape() {
    g_state.shape = {g_state.width, g_state.height};
}

bool Display::IsFullScreen() {
    // The desktop flag contains the bit of plain full screen, so this is true for both kinds.
    return g_state.window && (SDL_GetWindowFlags(g_state.window) & SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Display::SetFullScreen(bool on) {
    if (g_state.window)
        SDL_SetWindowFullscreen(g_state.window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Display::SetKeepAwake(bool on) {
    if (!g_state.window)
        return;
    if (on)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

// Takes off the bar, then scales from the shown size to the picture. With 1920 × 1080 shown in
// 1920 × 1200 the bars are 60 high, so the share (0.5, 0) gives (960, -60): places on the bars lie
// outside the picture.
Vector2 Display::FromWindow(const Vector2& share) {
    Vector2 window = WindowSize(), shown = ShownSize(window);
    return (share * window - (window - shown) / 2.0f) * Vector2(g_state.width, g_state.height) / shown;
}

// The same steps backwards: scale, add the bar, divide by the window.
Vector2 Display::ToWindow(const Vector2& pixel) {
    Vector2 window = WindowSize(), shown = ShownSize(window);
    return (pixel * shown / Vector2(g_state.width, g_state.height) + (window - shown) / 2.0f) / window;
}

void Display::OnResize(std::function<void()> call) {
    g_resizeCalls.push_back(std::move(call));
}

void Display::OnEvent(std::function<void(const SDL_Event&)> call) {
    g_eventCalls.push_back(std::move(call));
}

// Don't keep the reference: a change of size gives the texture back, and Close deletes it.
RenderTexture& Display::Screen() {
    if (!g_state.screen)
        g_state.screen = RenderTexture::Take(g_state.width, g_state.height, "screen");
    return *g_state.screen;
}

void Display::Present() {
    if (Mode() == DisplayMode::Offscreen)
        WaitForLastFrame();
    if (!g_state.window)
        return;
    Vector2 window = WindowSize(), shown = ShownSize(window);
    int x = ToInt((window.x - shown.x) / 2), y = ToInt((window.y - shown.y) / 2);
    constexpr float black[] = {0, 0, 0, 1};
    Screen().BeginReading();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // The blit leaves the bars untouched, and the back buffer holds nothing reliable after a swap,
    // so they are cleared in each frame that has them.
    if (window != shown)
        glClearBufferfv(GL_COLOR, 0, black);
    glBlitFramebuffer(0, 0, g_state.width, g_state.height, x, y, x + ToInt(shown.x), y + ToInt(shown.y),
                      GL_COLOR_BUFFER_BIT, GL_LINEAR);
    SDL_GL_SwapWindow(g_state.window);
}

Picture Display::Screenshot() {
    Picture picture = Screen().Read();
    // What the eye sees: whatever was left transparent is black.
    for (size_t i = 0; i < picture.pixels.size(); i += 4) {
        // Colour times opacity, in int so that 255 × 255 fits: 200 at an opacity of 128 becomes
        // 100.
        for (size_t n = 0; n < 3; ++n)
            picture.pixels[i + n] = static_cast<uint8_t>(picture.pixels[i + n] * picture.pixels[i + 3] / 255);
        picture.pixels[i + 3] = 255;
    }
    return picture;
}

} // namespace engine
