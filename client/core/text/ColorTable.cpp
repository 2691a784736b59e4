/*
 * Fills the colour tables, which hold either opening tags for text or Color values. This happens
 * during static initialisation, so static initialisers in other source files cannot rely on the
 * tables being ready. OfQuality limits its index; indexing a table directly has no such check.
 */
#include "client/core/text/ColorTable.h"

#include <algorithm>

namespace client {

const std::vector<std::string> XGameColorDefine::Job_Color{"[C69B6D]", "[68CCEF]", "[AAD372]", "[AAD372]"};
const std::vector<std::string> XGameColorDefine::JJ_Color{"[FFFFFF]", "[1A8B01]", "[11ABF2]", "[9965CA]",
                                                          "[F89A49]", "[FFF337]", "[FF1515]"};
const std::vector<std::string> XGameColorDefine::Quality_Color{"[F0E6DC]", "[46A0FF]", "[FF00FF]",
                                                               "[ff9d00]", "[E60012]", "[E60012]"};
const std::vector<std::string> XGameColorDefine::Difficulty_Color{"[A1C6ED]", "[F337F3]", "[FF1515]"};
const std::vector<std::string> XGameColorDefine::Recalaim_DescColor{"[ffcc00]", "[009944]"};
const std::vector<std::string> XGameColorDefine::NickName_Color{"",         "[FFFFFF]", "[00FF00]", "[00D8FF]",
                                                                "[F337F3]", "[FF5400]", "[FFF337]"};
const std::vector<Color> XGameColorDefine::PkName_Color{OfBytes(255, 255, 255), OfBytes(0, 255, 0), OfBytes(255, 0, 0)};
// OfBytes divides by 255 and sets full opacity, so 165 becomes about 0.647.
const std::vector<Color> XGameColorDefine::MonsterName_Color{
    OfBytes(165, 185, 205), OfBytes(165, 185, 205), OfBytes(255, 255, 0),  OfBytes(165, 185, 205),
    OfBytes(255, 255, 0),   OfBytes(255, 255, 255), OfBytes(255, 250, 250)};

const std::string& XGameColorDefine::OfQuality(size_t quality) {
    // Six entries make 5 the last index, so 9 gives entry 5. A negative int turns into a huge
    // size_t and gets the last entry too.
    return Quality_Color[std::min(quality, Quality_Color.size() - 1)];
}

DESCRIBE(XGameColorDefine) {
    FIELD(Job_Color);
    FIELD(JJ_Color);
    FIELD(Quality_Color);
    FIELD(Difficulty_Color);
    FIELD(Recalaim_DescColor);
    FIELD(NickName_Color);
    FIELD(PkName_Color);
    FIELD(MonsterName_Color);
}

} // namespace client
