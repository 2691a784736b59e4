#include "client/resources/http/HttpClient.h"

#include "client/core/Helper.h"
#include "engine/base/ThreadPool.h"
#include "engine/files/Files.h"
#include "engine/web/WebStream.h"

namespace client {

namespace {

void Run(const std::string& url, IHttpClientListener& listener, uint64_t from, double timeout) {
    constexpr int partOfIt = 206;
    WebStream stream({.address = url, .from = from, .silenceLimit = timeout});
    if (!stream.Open()) {
        Helper::LogErrorFormat("OnResponse Exception: {0} -- {1}", stream.Error(), url);
        return listener.OnError(stream.Status() ? stream.Status() : 404);
    }
    listener.OnResponse(stream.Status() == partOfIt ? from : 0, stream.Length().value_or(0));
    std::vector<uint8_t> room(64 * 1024);
    std::optional<size_t> read;
    while ((read = stream.Read(room)).value_or(0) > 0) {
        if (!listener.Flush(std::span(room).first(*read)))
            return listener.OnError(0);
    }
    if (!read)
        listener.OnError(408);
}

} // namespace

void HttpClient::Fetch(std::string url, std::shared_ptr<IHttpClientListener> listener, uint64_t filePos,
                       float timeout) {
    auto close = [listener] { RunOnMainThread([listener] { listener->OnClose(); }); };
    ThreadPool::Run(
        [url = std::move(url), listener, filePos, timeout, close] {
            Run(url, *listener, filePos, timeout);
            close();
        },
        [close](const std::string&) { close(); });
}

uint64_t HttpClientFileStream::Process() const {
    return Files::Exists(m_writeFileName) ? Files::Size(m_writeFileName).value_or(0) : 0;
}

void HttpClientFileStream::OnResponse(uint64_t position, uint64_t length) {
    m_left = length;
    Files::MakeFolder(m_writeFileName.substr(0, m_writeFileName.rfind('/')));
    std::ios::openmode mode = std::ios::binary | std::ios::out;
    m_stream.open(m_writeFileName, position > 0 ? mode | std::ios::in : mode | std::ios::trunc);
    m_stream.seekp(static_cast<std::streamoff>(position));
}

void HttpClientFileStream::OnError(int status) {
    constexpr int nothingBehind = 416;
    if (status == nothingBehind) // what is here is no beginning of the server's file
        Files::Delete(m_writeFileName);
}

bool HttpClientFileStream::Flush(std::span<const uint8_t> bytes) {
    m_stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    m_stream.flush();
    m_left -= std::min<uint64_t>(m_left, bytes.size());
    m_isWhole = m_stream && m_left == 0;
    return static_cast<bool>(m_stream);
}

} // namespace client
