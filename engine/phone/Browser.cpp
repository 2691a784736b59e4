#include "engine/phone/Browser.h"

#include <utility>

#include "engine/base/Log.h"

namespace engine {

namespace {

std::string g_lastAddress;
std::function<void(const std::string& address)> g_open;

} // namespace

bool Browser::Open(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) {
        LogError("The browser opens no such address: {}", address);
        return false;
    }
    g_lastAddress = address;
    if (g_open)
        g_open(address);
    return true;
}

const std::string& Browser::LastAddress() {
    return g_lastAddress;
}

void Browser::Connect(std::function<void(const std::string& address)> open) {
    g_open = std::move(open);
}

} // namespace engine
