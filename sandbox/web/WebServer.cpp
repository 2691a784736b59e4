#include "sandbox/web/WebServer.h"

#include <algorithm>
#include <optional>
#include <utility>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/base/Unicode.h"
#include "engine/data/Url.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace sandbox {

namespace {

using Clock = std::chrono::steady_clock;

constexpr auto aLongTime = std::chrono::hours(1);
constexpr auto rest = std::chrono::milliseconds(5);
constexpr size_t largestHead = 64 * 1024;
constexpr size_t largestBody = 64 * 1024 * 1024;

// What stands before the mark; the rest goes on behind it.
std::string_view Cut(std::string_view& rest, std::string_view mark) {
    size_t end = std::min(rest.find(mark), rest.size());
    std::string_view part = rest.substr(0, end);
    rest.remove_prefix(std::min(end + mark.size(), rest.size()));
    return part;
}

WebServer::Request ReadHead(std::string_view head) {
    WebServer::Request request;
    std::string_view line = Cut(head, "\r\n");
    request.method = Cut(line, " ");
    std::string_view address = Cut(line, " ");
    request.path = engine::UnescapeUrl(Cut(address, "?"));
    while (!address.empty()) {
        std::string_view pair = Cut(address, "&");
        std::string_view name = Cut(pair, "=");
        request.query[engine::UnescapeUrl(name)] = engine::UnescapeUrl(pair);
    }
    while (!head.empty()) {
        std::string_view value = Cut(head, "\r\n");
        std::string_view name = Cut(value, ":");
        request.headers[engine::Lowered(name)] = engine::Trimmed(value);
    }
    return request;
}

// False when the connection ends before there is enough.
template <class Enough>
bool ReadUntil(engine::TcpClient& connection, std::string& text, Enough&& enough) {
    while (!enough()) {
        uint8_t room[16 * 1024];
        connection.Wait(aLongTime);
        std::optional<size_t> read = connection.Read(room);
        if (!read || connection.IsClosed())
            return false;
        text.append(room, room + *read);
    }
    return true;
}

// `text` holds what has arrived, and keeps what stands behind the request.
std::optional<WebServer::Request> ReadRequest(engine::TcpClient& connection, std::string& text) {
    constexpr std::string_view mark = "\r\n\r\n";
    size_t end = std::string::npos;
    bool whole = ReadUntil(connection, text, [&] {
        end = text.find(mark);
        return end != std::string::npos || text.size() > largestHead;
    });
    if (!whole || end == std::string::npos)
        return std::nullopt;
    WebServer::Request request = ReadHead(std::string_view(text).substr(0, end));
    text.erase(0, end + mark.size());
    size_t size = engine::ParseNumber<uint32_t>(request.headers["content-length"]).value_or(0);
    if (size > largestBody || !ReadUntil(connection, text, [&] { return text.size() >= size; }))
        return std::nullopt;
    request.body = text.substr(0, size);
    text.erase(0, size);
    return request;
}

void Send(engine::TcpClient& connection, std::string_view text) {
    while (!text.empty() && !connection.IsClosed()) {
        std::optional<size_t> sent =
            connection.Write({reinterpret_cast<const uint8_t*>(text.data()), std::min<size_t>(text.size(), 1 << 20)});
        if (!sent)
            return;
        if (*sent == 0)
            connection.Wait(aLongTime, true);
        text.remove_prefix(*sent);
    }
}

void Pause(engine::TcpClient& connection, double seconds) {
    auto end = Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
    while (Clock::now() < end && !connection.IsClosed())
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// In pieces, so that progress is seen.
void SendSlowly(engine::TcpClient& connection, std::string_view text, double rate) {
    constexpr double pause = 0.05;
    size_t piece = std::max<size_t>(static_cast<size_t>(rate * pause), 1);
    while (!text.empty() && !connection.IsClosed()) {
        Send(connection, text.substr(0, piece));
        text.remove_prefix(std::min(piece, text.size()));
        Pause(connection, pause);
    }
}

// Who has the beginning of a file already asks for "bytes=1000-".
void KeepWhatIsAskedFor(const WebServer::Request& request, WebServer::Reply& reply) {
    auto range = request.headers.find("range");
    if (range == request.headers.end() || reply.status != 200 || !range->second.starts_with("bytes="))
        return;
    std::string_view from = std::string_view(range->second).substr(6);
    std::optional<size_t> start = engine::ParseNumber<size_t>(from.substr(0, from.find('-')));
    if (!start || *start >= reply.body.size()) {
        reply = {.status = 416};
        return;
    }
    reply.status = 206;
    reply.headers["Content-Range"] = fmt::format("bytes {}-{}/{}", *start, reply.body.size() - 1, reply.body.size());
    reply.body.erase(0, *start);
}

std::string Head(const WebServer::Reply& reply) {
    std::string head = fmt::format("HTTP/1.1 {} {}\r\nContent-Length: {}\r\n", reply.status,
                                   reply.status < 400 ? "Fine" : "Refused", reply.body.size());
    for (const auto& [name, value] : reply.headers)
        head += fmt::format("{}: {}\r\n", name, value);
    return head + "\r\n";
}

// False when nothing more may follow on the connection.
bool SendReply(engine::TcpClient& connection, const WebServer::Reply& reply, bool withBody) {
    Pause(connection, reply.delay);
    if (reply.fault == WebServer::Fault::Silence)
        return false;
    Send(connection, Head(reply));
    std::string_view body = reply.body;
    if (reply.fault != WebServer::Fault::None)
        body = body.substr(0, body.size() / 2);
    if (withBody && reply.rate > 0)
        SendSlowly(connection, body, reply.rate);
    else if (withBody)
        Send(connection, body);
    if (reply.fault == WebServer::Fault::Stall) {
        std::string ignored;
        ReadUntil(connection, ignored, [] { return false; });
    }
    return reply.fault == WebServer::Fault::None;
}

} // namespace

std::string WebServer::Request::Parameter(const std::string& name) const {
    auto found = query.find(name);
    return found == query.end() ? "" : found->second;
}

bool WebServer::Start(int port) {
    Stop();
    if (!m_listener.Listen("127.0.0.1", port))
        return false;
    m_stopped = false;
    m_thread = std::thread([this] { Listen(); });
    return true;
}

void WebServer::Stop() {
    if (!m_thread.joinable())
        return;
    {
        std::lock_guard guard(m_lock);
        m_stopped = true;
    }
    m_listener.Wake();
    m_thread.join();
    m_listener.Close();
    EndVisits(true);
}

std::string WebServer::Address() const {
    return fmt::format("http://127.0.0.1:{}", m_listener.Port());
}

void WebServer::AnswerBy(const std::string& path, Handler handler) {
    std::lock_guard guard(m_lock);
    m_handlers[path] = std::move(handler);
}

void WebServer::Answer(const std::string& path, Reply reply) {
    AnswerBy(path, [reply = std::move(reply)](const Request&) { return reply; });
}

void WebServer::AnswerBelow(const std::string& path, Handler handler) {
    std::lock_guard guard(m_lock);
    m_handlersBelow[path + "/"] = std::move(handler);
}

void WebServer::ServeFolder(const std::string& path, const std::string& folder) {
    AnswerBelow(path, [start = path.size() + 1, folder](const Request& request) {
        std::optional<std::string> file = engine::Folders::Inside(folder, std::string_view(request.path).substr(start));
        std::optional<std::string> content = file ? engine::Files::ReadText(*file) : std::nullopt;
        return content ? Reply{.body = std::move(*content)} : Reply{.status = 404, .body = "not here"};
    });
}

std::vector<WebServer::Request> WebServer::TakeRequests() {
    std::lock_guard guard(m_lock);
    return std::exchange(m_requests, {});
}

void WebServer::KeepRequests(bool keeps) {
    std::lock_guard guard(m_lock);
    m_keepsRequests = keeps;
}

int WebServer::Connections() {
    std::lock_guard guard(m_lock);
    return m_connections;
}

void WebServer::Listen() {
    for (;;) {
        std::this_thread::sleep_for(rest); // who can't be let in for want of files would keep it awake
        m_listener.Wait(aLongTime);
        EndVisits(false);
        std::lock_guard guard(m_lock);
        if (m_stopped)
            return;
        while (std::unique_ptr<engine::TcpClient> connection = m_listener.Accept()) {
            ++m_connections;
            Visit& visit = m_visits.emplace_back();
            visit.connection = std::move(connection);
            visit.thread = std::thread([this, &visit] {
                Serve(*visit.connection);
                std::lock_guard ended(m_lock);
                visit.connection = nullptr;
                visit.over = true;
            });
        }
    }
}

void WebServer::EndVisits(bool all) {
    std::list<Visit> ended;
    {
        std::lock_guard guard(m_lock);
        for (auto visit = m_visits.begin(); visit != m_visits.end();) {
            auto next = std::next(visit);
            if (all && visit->connection)
                visit->connection->Close();
            if (all || visit->over)
                ended.splice(ended.end(), m_visits, visit);
            visit = next;
        }
    }
    for (Visit& visit : ended)
        visit.thread.join();
}

void WebServer::Serve(engine::TcpClient& connection) {
    std::string text;
    while (std::optional<Request> request = ReadRequest(connection, text)) {
        {
            std::lock_guard guard(m_lock);
            if (m_keepsRequests)
                m_requests.push_back(*request);
        }
        Reply reply;
        try {
            reply = ReplyTo(*request);
        } catch (const std::exception& error) {
            engine::LogException("the web server can't answer " + request->path, error);
            reply.status = 500;
        }
        KeepWhatIsAskedFor(*request, reply);
        if (!SendReply(connection, reply, request->method != "HEAD"))
            return;
    }
}

WebServer::Reply WebServer::ReplyTo(const Request& request) {
    Handler handler;
    {
        std::lock_guard guard(m_lock);
        if (auto found = m_handlers.find(request.path); found != m_handlers.end())
            handler = found->second;
        for (auto below = m_handlersBelow.begin(); !handler && below != m_handlersBelow.end(); ++below) {
            if (request.path.starts_with(below->first))
                handler = below->second;
        }
    }
    return handler ? handler(request) : Reply{.status = 404, .body = "not here"};
}

} // namespace sandbox
