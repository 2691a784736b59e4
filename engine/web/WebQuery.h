// What is asked of a web server, for requests of the game and of workers alike.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Cookies;

// An address is http, https or a file in one of the client's folders: `file:` and its path, a path inside the package
// as Folders::Locate takes it, or just an absolute path. Paths stand as they are, not escaped.
struct WebQuery {
    std::string address;
    std::string method; // empty: GET, or POST when there is a body
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::string body = {};
    // Instead of a body that would fill the memory: writes its next bytes and tells how many, `uploadSize` in all.
    // Called on the thread that makes the request. Fewer end the request.
    std::function<size_t(std::span<char> room)> upload = {};
    uint64_t uploadSize = 0;
    uint64_t from = 0; // the first byte that is wanted; the status 206 tells that the server heeds it

    std::shared_ptr<Cookies> cookies = {};
    double connectLimit = 10; // seconds until the connection has to stand
    double silenceLimit = 30; // seconds that may pass without a byte; 0 is for ever
};

} // namespace engine
