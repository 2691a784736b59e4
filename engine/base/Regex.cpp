/*
 * Wraps RE2 for searching and replacing in UTF-8 text. The constructor compiles the pattern, Find
 * makes one search from a given byte, FindAll repeats it behind each match, and Replace joins the
 * stretches between those matches with the new text.
 */
#include "engine/base/Regex.h"

#include <re2/re2.h>

#include "engine/base/Log.h"
#include "engine/base/Unicode.h"

namespace engine {

namespace {

re2::StringPiece Piece(std::string_view text) {
    return {text.data(), text.size()};
}

std::string_view View(const re2::StringPiece& piece) {
    return {piece.data(), piece.size()};
}

} // namespace

// Quiet keeps RE2 from logging by itself. Copies of a Regex share the compiled pattern.
Regex::Regex(std::string_view pattern) : m_pattern(std::make_shared<re2::RE2>(Piece(pattern), re2::RE2::Quiet)) {
    if (!IsValid())
        LogWarning("regular expression \"{}\": {}", pattern, m_pattern->error());
}

bool Regex::IsValid() const {
    return m_pattern->ok();
}

bool Regex::IsFoundIn(std::string_view text) const {
    // With no groups asked for, RE2 needn't work out where the match lies.
    return IsValid() && m_pattern->Match(Piece(text), 0, text.size(), re2::RE2::UNANCHORED, nullptr, 0);
}

std::optional<RegexMatch> Regex::Find(std::string_view text, size_t start) const {
    if (!IsValid() || start > text.size())
        return {};
    // Slot 0 takes the whole match, the groups follow from 1.
    std::vector<re2::StringPiece> found(static_cast<size_t>(m_pattern->NumberOfCapturingGroups()) + 1);
    // RE2 gets the whole text along with start, so that ^ and \b are judged by what really stands
    // before it.
    if (!m_pattern->Match(Piece(text), start, text.size(), re2::RE2::UNANCHORED, found.data(),
                          static_cast<int>(found.size())))
        return {};
    RegexMatch match{View(found[0]), static_cast<size_t>(found[0].data() - text.data()), {}};
    for (size_t i = 1; i < found.size(); ++i)
        match.groups.push_back(View(found[i]));
    return match;
}

std::vector<RegexMatch> Regex::FindAll(std::string_view text) const {
    std::vector<RegexMatch> matches;
    size_t start = 0;
    while (std::optional<RegexMatch> match = Find(text, start)) {
        start = match->position + match->text.size();
        bool isEmpty = match->text.empty();
        matches.push_back(std::move(*match));
        if (!isEmpty)
            continue;
        if (start == text.size())
            break;
        // An empty match doesn't move start, so the loop would find it for ever. Going on by a
        // whole character keeps the next search out of the middle of one: x* in "ab" matches at 0,
        // 1 and 2.
        NextCharacter(text, start);
    }
    return matches;
}

std::string Regex::Replace(std::string_view text, std::string_view replacement) const {
    std::string result;
    size_t copied = 0;
    for (const RegexMatch& match : FindAll(text)) {
        result.append(text.substr(copied, match.position - copied)).append(replacement);
        copied = match.position + match.text.size();
    }
    return result.append(text.substr(copied));
}

} // namespace engine
