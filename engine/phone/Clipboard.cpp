#include "engine/phone/Clipboard.h"

#include <memory>

#include <SDL.h>

namespace engine {

namespace {

std::string g_text;

bool HasWindow() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

} // namespace

void Clipboard::SetText(const std::string& text) {
    g_text = text;
    if (HasWindow())
        SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Text() {
    if (!HasWindow())
        return g_text;
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

} // namespace engine
