/*
 * Keeps one cookie store that several curl handles can use at once: the constructor makes the
 * share and gives it m_lock for its locking, and Add puts a cookie in through a short-lived
 * handle.
 */
#include "engine/web/Cookies.h"

#include <algorithm>
#include <cctype>
#include <memory>
#include <stdexcept>

#include <curl/curl.h>
#include <fmt/format.h>

namespace engine {

Cookies::Cookies() : m_share(curl_share_init()) {
    if (!m_share)
        throw std::runtime_error("the web library doesn't start");
    using Lock = void (*)(CURL*, curl_lock_data, curl_lock_access, void* self);
    using Unlock = void (*)(CURL*, curl_lock_data, void* self);
    // The named pointer types make the lambdas convert; setopt takes variable arguments and would
    // otherwise get the lambda objects themselves.
    Lock lock = [](CURL*, curl_lock_data, curl_lock_access, void* self) { static_cast<Cookies*>(self)->m_lock.lock(); };
    Unlock unlock = [](CURL*, curl_lock_data, void* self) { static_cast<Cookies*>(self)->m_lock.unlock(); };
    curl_share_setopt(m_share, CURLSHOPT_USERDATA, this);
    curl_share_setopt(m_share, CURLSHOPT_LOCKFUNC, lock);
    curl_share_setopt(m_share, CURLSHOPT_UNLOCKFUNC, unlock);
    curl_share_setopt(m_share, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
}

Cookies::~Cookies() {
    curl_share_cleanup(m_share);
}

void Cookies::Add(const std::string& name, const std::string& value, const std::string& path,
                  const std::string& domain) {
    for (const std::string* text : {&name, &value, &path, &domain}) {
        // A value like `a; path=/x` would bring an attribute of its own.
        if (std::any_of(text->begin(), text->end(), [](unsigned char c) { return c == ';' || std::iscntrl(c); }))
            throw std::invalid_argument(fmt::format("the cookie {} holds more than one", name));
    }
    std::unique_ptr<CURL, void (*)(CURL*)> handle(curl_easy_init(), curl_easy_cleanup);
    std::string cookie = fmt::format("Set-Cookie: {}={}", name, value);
    if (!path.empty())
        cookie += "; path=" + path;
    if (!domain.empty())
        cookie += "; domain=" + domain;
    // The share has to be set first, or the cookie would land in the handle's own store and go
    // with it.
    curl_easy_setopt(handle.get(), CURLOPT_SHARE, m_share);
    curl_easy_setopt(handle.get(), CURLOPT_COOKIELIST, cookie.c_str());
}

} // namespace engine
