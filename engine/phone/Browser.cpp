#include "engine/phone/Browser.h"

#include <SDL.h>

#include "engine/base/Log.h"

namespace engine {

namespace {

std::string g_lastAddress;

} // namespace

bool Browser::Open(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) {
        LogError("The browser opens no such address: {}", address);
        return false;
    }
    g_lastAddress = address;
    if (SDL_WasInit(SDL_INIT_VIDEO) != 0 && SDL_OpenURL(address.c_str()) != 0) {
        LogError("The browser doesn't open: {}", SDL_GetError());
        return false;
    }
    return true;
}

const std::string& Browser::LastAddress() {
    return g_lastAddress;
}

} // namespace engine
