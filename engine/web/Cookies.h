// What web servers want to be told again, shared by the requests that have it in their query.
#pragma once

#include <mutex>
#include <string>

namespace engine {

class Cookies {
public:
    Cookies();
    ~Cookies();
    Cookies(const Cookies&) = delete;
    Cookies& operator=(const Cookies&) = delete;

    // Without a path or a domain it goes to all of them. Throws std::invalid_argument for what would be more than one
    // cookie.
    void Add(const std::string& name, const std::string& value, const std::string& path = {},
             const std::string& domain = {});

private:
    friend class Transfer;

    void* m_share; // of the library
    std::recursive_mutex m_lock;
};

} // namespace engine
