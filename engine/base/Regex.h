// Regular expressions that see characters, not bytes. However a pattern is written, the time a search takes grows
// only with the length of the text, so patterns may come from tables and servers.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace re2 {
class RE2;
}

namespace engine {

// Looks on the text that was searched.
struct RegexMatch {
    std::string_view text;
    size_t position = 0;                  // in bytes
    std::vector<std::string_view> groups; // what each pair of parentheses held; empty when it took no part
};

class Regex {
public:
    // A pattern that can't be read is logged, and matches nothing. Look-around and back references can't be read.
    explicit Regex(std::string_view pattern);

    bool IsValid() const;
    bool IsFoundIn(std::string_view text) const;
    std::optional<RegexMatch> Find(std::string_view text, size_t start = 0) const;
    std::vector<RegexMatch> FindAll(std::string_view text) const;
    // Every match replaced by the same text, taken as it stands.
    std::string Replace(std::string_view text, std::string_view replacement) const;

private:
    std::shared_ptr<const re2::RE2> m_pattern;
};

} // namespace engine
