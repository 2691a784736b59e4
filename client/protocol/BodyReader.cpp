#include "client/protocol/BodyReader.h"

#include <stdexcept>

#include <fmt/format.h>

namespace client {

size_t BodyReader::ReadLongLength(size_t smallestRecord) {
    int32_t length;
    Read(length);
    auto left = static_cast<size_t>(m_end - m_next);
    if (length < 0 || static_cast<size_t>(length) > left / smallestRecord)
        throw std::runtime_error(fmt::format("a list of {} records can't be in the {} bytes left", length, left));
    return static_cast<size_t>(length);
}

} // namespace client
