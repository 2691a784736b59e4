// The MD5 digest: tells whether files are the same, and signs requests as the web gate expects. It is no protection
// against anybody who wants to deceive.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

struct evp_md_ctx_st;

namespace engine {

// 32 hexadecimal digits in lower case.
std::string Md5(std::span<const uint8_t> bytes);
std::string Md5(std::string_view text);

// For what arrives piece by piece.
class Md5Sum {
public:
    Md5Sum();
    ~Md5Sum();
    Md5Sum(const Md5Sum&) = delete;
    Md5Sum& operator=(const Md5Sum&) = delete;

    void Add(std::span<const uint8_t> bytes);
    std::string Take(); // and begins anew

private:
    evp_md_ctx_st* m_context;
};

} // namespace engine
