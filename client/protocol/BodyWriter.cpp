#include "client/protocol/BodyWriter.h"

#include <fmt/format.h>

namespace client {

BodyWriter& BodyWriter::operator<<(const MessageText& text) {
    if (CheckLength(text.size(), 0xFFFF, "bytes of text"))
        m_body.writeUTF(text);
    return *this;
}

BodyWriter& BodyWriter::operator<<(const MessageBytes& bytes) {
    if (CheckLength(bytes.size(), 0xFFFF, "bytes"))
        m_body.writeBlob(bytes);
    return *this;
}

bool BodyWriter::Refuse(size_t length, size_t longest, const char* what) {
    m_error = fmt::format("{} {} are more than the {} that fit", length, what, longest);
    return false;
}

} // namespace client
