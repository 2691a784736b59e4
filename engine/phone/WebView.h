// A web page over the game. This one keeps what it is told and shows nothing.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace engine {

class WebView : public Component {
    DESCRIBED(WebView, Component)

public:
    // How far the page stays away from the edges of the screen, in pixels.
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
    bool showWhenLoaded = false;

    // Only http and https. The page counts as loaded in a later frame.
    void Load(std::string address);
    const std::string& Address() const { return m_address; }

    void Show() { m_shown = true; }
    void Hide() { m_shown = false; }
    bool IsShown() const { return m_shown; }

private:
    void OnLoaded();

    std::string m_address;
    bool m_shown = false;
};

} // namespace engine
