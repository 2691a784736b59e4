// The tokens in what players say, as they travel between clients and servers:
//
//     [kmg@ATLAS.NAME]           a picture; faces are of atlas 1400
//     [sound@SECONDS.ADDRESS]    a voice message
//     [link@ANYTHING]            shows nothing
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"

namespace client {

// A piece of a message.
struct LabelType {
    enum class InfoType { Text, Face, Link, Sound };

    std::string info; // text, name of the picture or address of the voice
    InfoType type = InfoType::Text;
    int atlasID = 0;
    float RecordTime = 0; // seconds

    bool operator==(const LabelType&) const = default;
};

std::vector<LabelType> ParseSymbol(std::string_view text);
// In the mark-up of RichText.h.
std::string ChangeFormatToRichText(const std::vector<LabelType>& pieces);

} // namespace client
