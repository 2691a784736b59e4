#include "client/protocol/BodyWriter.h"

#include <fmt/format.h>

namespace client {

void BodyWriter::Refuse(size_t length, size_t longest, const char* what) {
    m_error = fmt::format("{} {} are more than the {} that fit", length, what, longest);
}

} // namespace client
