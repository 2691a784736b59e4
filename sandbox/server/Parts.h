// What game systems keep with a server or a player, for as long as he is there: one of each type, made at the first
// question.
#pragma once

#include <map>
#include <memory>

namespace sandbox {

class Parts {
public:
    template <class T, class... Owner>
    T& Of(Owner&... owner) {
        std::shared_ptr<void>& part = m_parts[&key<T>];
        if (!part)
            part = std::make_shared<T>(owner...);
        return *static_cast<T*>(part.get());
    }
    // None when nobody has asked for it yet.
    template <class T>
    T* Find() const {
        auto part = m_parts.find(&key<T>);
        return part == m_parts.end() ? nullptr : static_cast<T*>(part->second.get());
    }
    void Clear() { m_parts.clear(); }

private:
    // Its address stands for the type. A name wouldn't do: each file may have a type of that name for itself.
    template <class T>
    static inline char key = 0;

    std::map<const void*, std::shared_ptr<void>> m_parts;
};

} // namespace sandbox
