// A stack of free objects, so that what is needed often is not made anew each time.
#pragma once

#include <algorithm>
#include <cstddef>
#include <limits>
#include <memory>
#include <vector>

namespace client {

// Has no lock of its own: whoever shares it between threads locks it.
template <class T>
class Pool {
public:
    explicit Pool(bool checkFreeDuplicate = false, size_t limit = std::numeric_limits<size_t>::max())
        : m_limit(limit), m_checkFreeDuplicate(checkFreeDuplicate) {}

    // A free object as it was given back, or a new one.
    std::shared_ptr<T> get() {
        if (m_free.empty())
            return std::make_shared<T>();
        std::shared_ptr<T> item = std::move(m_free.back());
        m_free.pop_back();
        return item;
    }

    // Beyond the limit the object is let go instead.
    void free(std::shared_ptr<T> item) {
        if (!item || m_free.size() >= m_limit)
            return;
        if (m_checkFreeDuplicate && std::find(m_free.begin(), m_free.end(), item) != m_free.end())
            return;
        m_free.push_back(std::move(item));
    }

private:
    std::vector<std::shared_ptr<T>> m_free;
    size_t m_limit;
    bool m_checkFreeDuplicate;
};

} // namespace client
