// What is asked of a web server, for requests of the game and of workers alike.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// An address is http, https or a file in one of the client's folders: `file:` and its path, a path inside the package
// as Folders::Locate takes it, or just an absolute path. Paths stand as they are, not escaped.
struct WebQuery {
    std::string address;
    std::string method; // empty: GET, or POST when there is a body
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::string body = {};
    uint64_t from = 0; // the first byte that is wanted; the status 206 tells that the server heeds it

    double connectLimit = 10; // seconds until the connection has to stand
    double silenceLimit = 30; // seconds that may pass without a byte; 0 is for ever
};

} // namespace engine
