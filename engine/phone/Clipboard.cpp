#include "engine/phone/Clipboard.h"

#include <utility>

namespace engine {

namespace {

std::string g_text;
std::function<void(const std::string& text)> g_write;
std::function<std::string()> g_read;

} // namespace

void Clipboard::SetText(const std::string& text) {
    g_text = text;
    if (g_write)
        g_write(text);
}

std::string Clipboard::Text() {
    return g_read ? g_read() : g_text;
}

void Clipboard::Connect(std::function<void(const std::string& text)> write, std::function<std::string()> read) {
    g_write = std::move(write);
    g_read = std::move(read);
}

} // namespace engine
