// A web request of a worker thread, which takes the answer piece by piece as it arrives. Requests that follow one
// another on a thread share their connection.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/web/WebQuery.h"

namespace engine {

class WebStream {
public:
    explicit WebStream(WebQuery query);
    ~WebStream();
    WebStream(const WebStream&) = delete;
    WebStream& operator=(const WebStream&) = delete;

    // Waits for the head of the answer. False with the reason in Error, which reads as a WebRequest's.
    bool Open();
    int Status() const;                     // 0 when there was no answer; 200 for a file
    std::optional<uint64_t> Length() const; // of the body, when the server told it

    std::string Header(const std::string& name) const;

    // Waits for bytes. 0 is the end; none is a failure, a body that ends before its length included.
    std::optional<size_t> Read(std::span<uint8_t> room);

    const std::string& Error() const;

    // Any thread: ends a waiting Open or Read at once, and every later one.
    void Close();

private:
    class Source;
    class FileSource;
    class HttpSource;

    std::unique_ptr<Source> m_source;
};

} // namespace engine
