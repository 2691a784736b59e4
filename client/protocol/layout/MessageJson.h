// Message bodies as JSON and back, by their layout.
#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "client/core/data/ByteBuffer.h"
#include "client/protocol/layout/MessageLayout.h"
#include "engine/data/Json.h"

namespace client {

enum class Secrets { Show, Hide };

// The fields of a body, which is given without system id and sub-type. Texts and bytes whose length runs past the end
// are null, bytes are hexadecimal. Throws for a broken message.
engine::Json FieldsToJson(const MessageLayout& message, std::span<const uint8_t> body, Secrets secrets);

// The same as one line of text.
std::string FieldsToText(const MessageLayout& message, std::span<const uint8_t> body, Secrets secrets);

// The whole body. Throws an error that tells the field when one is missing, unknown or doesn't fit.
void FieldsFromJson(const MessageLayout& message, const engine::Json& fields, ByteBuffer& body);

std::string BytesToHex(std::span<const uint8_t> bytes);
// Blanks between bytes are allowed. Throws for anything else.
std::vector<uint8_t> BytesFromHex(std::string_view text);

} // namespace client
