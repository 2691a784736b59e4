#include "client/protocol/BodyReader.h"

#include <stdexcept>

#include <fmt/format.h>

namespace client {

size_t BodyReader::TakeLongLength(size_t smallestRecord) {
    int32_t length;
    Take(length);
    if (length < 0 || static_cast<size_t>(length) > Left() / smallestRecord)
        throw std::runtime_error(fmt::format("a list of {} records can't be in the {} bytes left", length, Left()));
    return static_cast<size_t>(length);
}

} // namespace client
