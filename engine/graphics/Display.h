// Where the game is drawn: in a window, into a picture without any display, or nowhere. All that can be asked
// answers the same in all three; until Open it is nowhere, at 1280 × 720.
#pragma once

#include <functional>
#include <string>

#include "engine/objects/Math.h"
#include "engine/readers/Picture.h"

union SDL_Event;

namespace engine {

class RenderTexture;

enum class DisplayMode {
    Null,      // draws nothing and costs nothing
    Offscreen, // draws into a picture, in software if need be
    Window
};

class Display {
public:
    // Before any texture, mesh or batch is made. False, with an error line, when the system has no such display.
    static bool Open(DisplayMode mode, int width = 1280, int height = 720, const std::string& title = {});
    // After all that was drawn is gone.
    static void Close();

    static DisplayMode Mode();
    static bool Draws() { return Mode() != DisplayMode::Null; }

    // In pixels of the picture that is drawn.
    static int Width();
    static int Height();
    static void SetSize(int width, int height);
    // From now on the picture keeps its shape, whatever the player makes of the window; what it leaves is black.
    static void KeepShape();
    static bool IsFullScreen();
    static void SetFullScreen(bool on);
    static void SetKeepAwake(bool on);

    // From a place in the window, in shares from its lower left corner, to pixels of the picture, and back.
    static Vector2 FromWindow(const Vector2& share);
    static Vector2 ToWindow(const Vector2& pixel);

    // Called whenever the size has changed, by the player or by SetSize.
    static void OnResize(std::function<void()> call);
    // Hears every event of the window at the start of the frame, before its Input stage.
    static void OnEvent(std::function<void(const SDL_Event&)> call);

    // The last frame as it was drawn; all black where nothing is drawn.
    static Picture Screenshot();

    // What cameras without a target of their own draw into.
    static RenderTexture& Screen();
    // Shows the finished frame.
    static void Present();
};

} // namespace engine
