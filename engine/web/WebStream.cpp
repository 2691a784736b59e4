/*
 * Reads the answer to a web query piece by piece on the calling thread, from a local file or over
 * HTTP through curl's multi interface. The constructor picks one of two sources by the address,
 * and the public methods hand their calls on to it. Open comes first and waits for the head; Read
 * then passes out the body until it returns 0 or none. Close may come from another thread, so it
 * only sets an atomic flag, which the reading thread looks at. A thread keeps its curl connections
 * between requests, so that the next one can use them again.
 */
#include "engine/web/WebStream.h"

#include <atomic>
#include <cstring>
#include <fstream>

#include <curl/curl.h>

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/web/Transfer.h"

namespace engine {

// What the two kinds of answer have in common. The reading thread writes the error, so another
// thread should call nothing here but Close.
class WebStream::Source {
public:
    virtual ~Source() = default;
    virtual bool Open() = 0;
    virtual int Status() const = 0;
    virtual std::optional<uint64_t> Length() const = 0;
    virtual std::string Header(const std::string&) const { return {}; }
    virtual std::optional<size_t> Read(std::span<uint8_t> room) = 0;
    virtual void Close() = 0;

    const std::string& Error() const { return m_error; }

protected:
    std::string m_error;
};

class WebStream::FileSource : public Source {
public:
    FileSource(std::string path, uint64_t from) : m_path(std::move(path)), m_from(from) {}

    bool Open() override {
        // The size is asked for only when Folders::Hold accepts the path. Without a size Open
        // fails, even if the stream could be opened.
        std::optional<uint64_t> size = Folders::Hold(m_path) ? Files::Size(m_path) : std::nullopt;
        m_file.open(m_path, std::ios::binary);
        m_file.seekg(static_cast<std::streamoff>(m_from));
        if (!size || !m_file) {
            m_error = "There is no such file";
            return false;
        }
        // Of 100 bytes, a start at 40 leaves 60. A start at 150 is held to the size and leaves 0,
        // where a plain subtraction would wrap around to a huge number.
        m_length = *size - std::min(*size, m_from);
        return true;
    }

    // The length is set only by an Open that succeeded, so it also tells whether there is an
    // answer.
    int Status() const override { return m_length ? 200 : 0; }
    std::optional<uint64_t> Length() const override { return m_length; }

    std::optional<size_t> Read(std::span<uint8_t> room) override {
        if (m_closed || !m_length)
            return std::nullopt;
        // A short read at the end sets the stream's fail bit, so the next call reads nothing and
        // returns 0, which is the end.
        m_file.read(reinterpret_cast<char*>(room.data()), static_cast<std::streamsize>(room.size()));
        return static_cast<size_t>(m_file.gcount());
    }

    void Close() override { m_closed = true; }

private:
    std::string m_path;
    uint64_t m_from;
    std::ifstream m_file;
    std::optional<uint64_t> m_length;
    std::atomic<bool> m_closed = false;
};

namespace {

// Open connections, which outlive the request that made them. Each thread keeps one set for its next request.
struct CleanUp {
    void operator()(void* multi) const { curl_multi_cleanup(multi); }
};
using Connections = std::unique_ptr<void, CleanUp>;
thread_local Connections t_idle;

Connections TakeConnections() {
    // Taking the set leaves the thread's slot empty, so a second stream that lives at the same
    // time makes its own.
    return t_idle ? std::move(t_idle) : Connections(curl_multi_init());
}

} // namespace

class WebStream::HttpSource : public Source {
public:
    // The callback writes to m_arrived, which is constructed after m_transfer. That works because
    // curl calls back only while WorkUntil performs the transfer.
    explicit HttpSource(const WebQuery& query)
        : m_transfer(query,
                     [this](std::span<const uint8_t> bytes) {
                         m_arrived.insert(m_arrived.end(), bytes.begin(), bytes.end());
                         return true;
                     }),
          m_connections(TakeConnections()), m_multi(m_connections.get()) {
        curl_multi_add_handle(m_multi, m_transfer.Handle());
    }
    ~HttpSource() override {
        // The handle must leave the set before the transfer goes and before the set is put back
        // for the next request. A set that was already waiting there is cleaned up.
        curl_multi_remove_handle(m_multi, m_transfer.Handle());
        t_idle = std::move(m_connections);
    }

    bool Open() override {
        WorkUntil([this] { return m_transfer.HasHead(); });
        // A refusal is no failure of the transfer, so its error is asked for here, with CURLE_OK.
        // An error that ended the transfer is kept.
        if (m_error.empty() && Status() >= 400)
            m_error = m_transfer.Error(CURLE_OK);
        // A short body may have broken off already; that is told when it is read.
        return m_error.empty() || (m_transfer.HasHead() && Status() < 400);
    }

    int Status() const override { return m_transfer.Status(); }
    std::optional<uint64_t> Length() const override { return m_transfer.Length(); }
    std::string Header(const std::string& name) const override { return m_transfer.Header(name); }

    std::optional<size_t> Read(std::span<uint8_t> room) override {
        // The library hands over as much as has arrived. It only goes on once that has been taken, so that a slow
        // reader slows the sender down instead of filling the memory.
        if (m_taken == m_arrived.size()) {
            m_arrived.clear();
            m_taken = 0;
        }
        // With bytes left over this returns at once and leaves the network alone.
        WorkUntil([this] { return !m_arrived.empty(); });
        // What came before a failure is handed out first. If 10 bytes arrive and the connection
        // breaks, reads with room for 4 give 4, 4, 2 and then none.
        if (m_arrived.empty() && !m_error.empty())
            return std::nullopt;
        size_t size = std::min(room.size(), m_arrived.size() - m_taken);
        std::memcpy(room.data(), m_arrived.data() + m_taken, size);
        m_taken += size;
        return size;
    }

    void Close() override {
        // The flag is set before the wake-up, since the woken loop looks at it. curl allows this
        // wake-up from another thread while the handle is in use.
        m_closed = true;
        curl_multi_wakeup(m_multi);
    }

private:
    static constexpr int millisecondsBetweenLooks = 100; // for a silence that takes too long

    // Drives the transfer until the condition holds or the transfer is over. The condition is
    // looked at again after performing, or bytes that just came would wait for the poll. A result
    // that is already there counts before a Close.
    template <class Condition>
    void WorkUntil(Condition&& condition) {
        while (!condition() && !m_over) {
            int running = 0, left = 0;
            curl_multi_perform(m_multi, &running);
            if (CURLMsg* message = curl_multi_info_read(m_multi, &left))
                End(m_transfer.Error(message->data.result));
            else if (m_closed)
                End("Closed");
            else if (!condition())
                curl_multi_poll(m_multi, nullptr, 0, millisecondsBetweenLooks, nullptr);
        }
    }

    void End(std::string error) {
        m_over = true;
        m_error = std::move(error);
    }

    Transfer m_transfer;
    Connections m_connections;
    // The same set as m_connections, which owns it and so has to be declared first.
    void* m_multi;
    std::vector<uint8_t> m_arrived;
    size_t m_taken = 0;
    bool m_over = false;
    std::atomic<bool> m_closed = false;
};

WebStream::WebStream(WebQuery query) {
    if (std::optional<std::string> path = PathOfFile(query.address))
        m_source = std::make_unique<FileSource>(*path, query.from);
    else
        m_source = std::make_unique<HttpSource>(query);
}

// Defined here because the unique_ptr needs the complete Source to delete it.
WebStream::~WebStream() = default;

bool WebStream::Open() {
    return m_source->Open();
}
int WebStream::Status() const {
    return m_source->Status();
}
std::optional<uint64_t> WebStream::Length() const {
    return m_source->Length();
}
std::string WebStream::Header(const std::string& name) const {
    return m_source->Header(name);
}
std::optional<size_t> WebStream::Read(std::span<uint8_t> room) {
    return m_source->Read(room);
}
const std::string& WebStream::Error() const {
    return m_source->Error();
}
void WebStream::Close() {
    m_source->Close();
}

} // namespace engine
