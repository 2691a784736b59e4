// Fetches one address on a worker, also only the rest of what is there in part, and hands it to a listener piece by
// piece.
#pragma once

#include <atomic>
#include <cstdint>
#include <fstream>
#include <memory>
#include <span>
#include <string>

#include "client/core/Prelude.h"

namespace client {

// Called on the worker's thread but for OnClose, which comes last, on the main thread.
class IHttpClientListener {
public:
    virtual ~IHttpClientListener() = default;
    virtual void OnClose() {}
    virtual void OnError(int status) {} // 408 when it took too long, 404 when there was no answer
    // The bytes that follow stand from `position` on: 0 when the server sends all, whatever was asked for.
    virtual void OnResponse(uint64_t position, uint64_t length) {}
    virtual bool Flush(std::span<const uint8_t> bytes) { return true; } // false ends it
};

class HttpClient {
public:
    // The time-out is for a silence of the server. The listener lives until OnClose.
    static void Fetch(std::string url, std::shared_ptr<IHttpClientListener> listener, uint64_t filePos = 0,
                      float timeout = 5);
};

// Writes what comes into a file, and goes on where it ended the last time.
class HttpClientFileStream : public IHttpClientListener {
public:
    explicit HttpClientFileStream(std::string writeFileName) : m_writeFileName(std::move(writeFileName)) {}

    // Bytes of the file that are there already.
    uint64_t Process() const;
    bool IsWhole() const { return m_isWhole; }

    void OnError(int status) override;
    void OnResponse(uint64_t position, uint64_t length) override;
    bool Flush(std::span<const uint8_t> bytes) override;

protected:
    const std::string& FileName() const { return m_writeFileName; }

private:
    std::string m_writeFileName;
    std::fstream m_stream;
    uint64_t m_left = 0;
    std::atomic<bool> m_isWhole = false;
};

} // namespace client
