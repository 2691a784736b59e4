/*
 * Sets up one curl handle from a WebQuery and follows its exchange. The constructor fills in the
 * options, after which the owner runs the handle. The library then calls the static functions with
 * the Transfer as `self`: GiveBody fetches what to send, TakeHead and TakeBody follow the answer,
 * and WatchSilence ends a stalled exchange. Status, Length and Header ask the handle, and Error
 * turns the final result into a text. PathOfFile stands apart and picks out the addresses that
 * need no server.
 */
#include "engine/web/Transfer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <curl/curl.h>
#include <fmt/format.h>

#include "engine/files/Folders.h"
#include "engine/web/Cookies.h"

namespace engine {

namespace {

void* MakeHandle() {
    // Runs once, even when two threads make their first handle together; a failure is remembered
    // and makes later calls throw too.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    void* handle = ready == CURLE_OK ? curl_easy_init() : nullptr;
    if (!handle)
        throw std::runtime_error("the web library doesn't start");
    return handle;
}

bool IsRedirect(long status) {
    return status >= 300 && status < 400;
}

} // namespace

Transfer::Transfer(const WebQuery& query, Sink sink)
    : m_handle(MakeHandle()), m_body(query.body), m_upload(query.upload), m_uploadLeft(query.uploadSize),
      m_cookies(query.cookies), m_sink(std::move(sink)), m_silenceLimit(query.silenceLimit) {
    curl_easy_setopt(m_handle, CURLOPT_URL, query.address.c_str());
    curl_easy_setopt(m_handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(m_handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(m_handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(m_handle, CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(m_handle, CURLOPT_QUICK_EXIT, 1L); // who gives up doesn't wait for the name service
    curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT_MS, std::lround(query.connectLimit * 1000));
    if (query.from > 0)
        curl_easy_setopt(m_handle, CURLOPT_RANGE, fmt::format("{}-", query.from).c_str()); // it may send all the same

    // An upload goes before a body. CURLOPT_CUSTOMREQUEST further down changes only the word in
    // the request, so a PUT with a body still sends it.
    if (m_upload) {
        curl_easy_setopt(m_handle, CURLOPT_POST, 1L);
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(query.uploadSize));
        curl_easy_setopt(m_handle, CURLOPT_READFUNCTION, GiveBody);
        curl_easy_setopt(m_handle, CURLOPT_READDATA, this);
    } else if (!m_body.empty() || query.method == "POST") {
        // The library doesn't copy these bytes, so they have to be those of m_body, which lives as
        // long as the handle, and not the query's.
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, m_body.data());
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_body.size()));
    }
    if (query.method == "HEAD")
        curl_easy_setopt(m_handle, CURLOPT_NOBODY, 1L);
    else if (!query.method.empty() && query.method != "POST" && query.method != "GET")
        curl_easy_setopt(m_handle, CURLOPT_CUSTOMREQUEST, query.method.c_str());
    for (const auto& [name, value] : query.headers)
        m_headers = curl_slist_append(m_headers, fmt::format("{}: {}", name, value).c_str());
    curl_easy_setopt(m_handle, CURLOPT_HTTPHEADER, m_headers);

    if (m_cookies) {
        curl_easy_setopt(m_handle, CURLOPT_SHARE, m_cookies->m_share);
        curl_easy_setopt(m_handle, CURLOPT_COOKIEFILE, ""); // keeps them without any file
    }

    curl_easy_setopt(m_handle, CURLOPT_HEADERFUNCTION, TakeHead);
    curl_easy_setopt(m_handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(m_handle, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(m_handle, CURLOPT_XFERINFOFUNCTION, WatchSilence);
    curl_easy_setopt(m_handle, CURLOPT_XFERINFODATA, this);
}

Transfer::~Transfer() {
    // The handle goes first, as it still points to the header list. m_cookies is released only
    // after this body, so the share outlives the handle too.
    curl_easy_cleanup(m_handle);
    curl_slist_free_all(m_headers);
}

size_t Transfer::TakeHead(char* line, size_t, size_t size, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    int status = transfer.Status();
    // An empty line ends a head. Those of redirects and of "go on" are followed by another one.
    if (std::string_view(line, size) == "\r\n" && status >= 200 && !IsRedirect(status))
        transfer.m_hasHead = true;
    return size;
}

size_t Transfer::TakeBody(char* bytes, size_t, size_t size, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    // The library passes on no body of a redirect that it follows, so bytes mean the last answer,
    // even with a status that TakeHead passes over.
    transfer.m_hasHead = true;
    return transfer.m_sink({reinterpret_cast<const uint8_t*>(bytes), size}) ? size : 0;
}

// With 100 bytes announced and 60 given, a next call that yields 0 aborts, since the server would
// wait for the other 40. The subtraction is capped so that the unsigned count can't wrap.
size_t Transfer::GiveBody(char* room, size_t, size_t size, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    size_t given = transfer.m_uploadLeft > 0 ? transfer.m_upload({room, size}) : 0;
    bool endsEarly = given == 0 && transfer.m_uploadLeft > 0;
    transfer.m_uploadLeft -= std::min<uint64_t>(given, transfer.m_uploadLeft);
    return endsEarly ? CURL_READFUNC_ABORT : given;
}

// The library's own limit notices a silence only some seconds late.
int Transfer::WatchSilence(void* self, int64_t, int64_t received, int64_t, int64_t sent) {
    auto& transfer = *static_cast<Transfer*>(self);
    auto now = std::chrono::steady_clock::now();
    // Stays 0 until the connection is ready, so that silence isn't counted while connectLimit is.
    // With a limit of 30 and the last byte at 10 seconds, the first call after 40 returns 1, which
    // ends the transfer.
    curl_off_t started = 0;
    curl_easy_getinfo(transfer.m_handle, CURLINFO_PRETRANSFER_TIME_T, &started);
    if (started == 0 || transfer.m_moved != received + sent)
        transfer.m_lastMove = now;
    transfer.m_moved = received + sent;
    return transfer.m_silenceLimit.count() > 0 && now - transfer.m_lastMove > transfer.m_silenceLimit;
}

int Transfer::Status() const {
    long status = 0;
    curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

std::optional<uint64_t> Transfer::Length() const {
    // The library gives -1 for an unknown length, while 0 is a real one.
    curl_off_t length = -1;
    curl_easy_getinfo(m_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length < 0 ? std::nullopt : std::optional(static_cast<uint64_t>(length));
}

std::string Transfer::Header(const std::string& name) const {
    curl_header* header = nullptr;
    // The -1 picks the last answer after redirects. The value belongs to the handle, hence the
    // copy.
    return curl_easy_header(m_handle, name.c_str(), 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : "";
}

std::string Transfer::Error(int result) const {
    curl_off_t resolved = 0;
    curl_easy_getinfo(m_handle, CURLINFO_NAMELOOKUP_TIME_T, &resolved);
    switch (result) {
    case CURLE_OK:
        // To the library a refusal is no failure: a 404 arrives as CURLE_OK and gets its text
        // here.
        return Status() >= 400 ? fmt::format("The server refused with status {}", Status()) : "";
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_RESOLVE_PROXY:
        return "Could not resolve host";
    case CURLE_COULDNT_CONNECT:
        return "Could not connect to host";
    case CURLE_OPERATION_TIMEDOUT:
        // Only connecting was given a time limit, and a lookup time of 0 means that the name
        // wasn't resolved yet.
        return resolved == 0 ? "Could not resolve host in time" : "Could not connect to host in time";
    case CURLE_ABORTED_BY_CALLBACK:
        return "The server fell silent";
    default:
        return curl_easy_strerror(static_cast<CURLcode>(result));
    }
}

std::optional<std::string> PathOfFile(const std::string& address) {
    if (address.starts_with("/") || address.starts_with("jar:file:"))
        return Folders::Locate(address);
    if (!address.starts_with("file:/"))
        return std::nullopt;
    // However many slashes stand before it, the path is absolute.
    std::string path = address.substr(5);
    path.erase(0, std::min(path.find_first_not_of('/'), path.size()) - 1);
    return Folders::Locate(path);
}

} // namespace engine
