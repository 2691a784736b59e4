// One exchange with a web server through the library, set up as both kinds of request need it.
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>

#include "engine/web/WebQuery.h"

struct curl_slist;

namespace engine {

class Transfer {
public:
    // Takes the body; false ends the transfer.
    using Sink = std::function<bool(std::span<const uint8_t> bytes)>;

    Transfer(const WebQuery& query, Sink sink);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void* Handle() const { return m_handle; }

    // The head has arrived, of the last answer when there were redirects.
    bool HasHead() const { return m_hasHead; }
    int Status() const;
    std::optional<uint64_t> Length() const;
    std::string Header(const std::string& name) const; // empty when absent

    // How it ended, by the library's result: empty when all is well. Callers look for a status in this text, so
    // it has no other digits, those of host names, ports and times included.
    std::string Error(int result) const;

private:
    static size_t TakeHead(char* line, size_t, size_t size, void* self);
    static size_t TakeBody(char* bytes, size_t, size_t size, void* self);
    static size_t GiveBody(char* room, size_t, size_t size, void* self);
    static int WatchSilence(void* self, int64_t, int64_t received, int64_t, int64_t sent);

    void* m_handle;
    curl_slist* m_headers = nullptr;
    std::string m_body;
    std::function<size_t(std::span<char> room)> m_upload;
    uint64_t m_uploadLeft; // bytes
    std::shared_ptr<Cookies> m_cookies;
    Sink m_sink;
    bool m_hasHead = false;
    std::chrono::duration<double> m_silenceLimit;
    std::chrono::steady_clock::time_point m_lastMove;
    int64_t m_moved = 0; // bytes in both directions
};

// The path on disk when the address is one of a file.
std::optional<std::string> PathOfFile(const std::string& address);

} // namespace engine
