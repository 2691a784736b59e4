#include "client/boot/StringTable.h"

#include "client/core/Prelude.h"
#include "engine/phone/Preferences.h"

namespace client {

namespace {

// As they are stored.
enum LanguageNumber { Simplified = 6, English = 10, Korean = 23, Traditional = 40 };

const char* StartText::*g_language = &StartText::initial;

} // namespace

const char* StartText::Get() const {
    const char* text = this->*g_language;
    return text ? text : simplified;
}

void MutilLanStringTable::SwitchLang() {
    switch (Preferences::GetInt("GameLang", English)) {
    case Simplified:
        g_language = &StartText::simplified;
        break;
    case English:
        g_language = &StartText::english;
        break;
    case Korean:
        g_language = &StartText::korean;
        break;
    case Traditional:
        g_language = &StartText::traditional;
        break;
    default:
        break;
    }
}

} // namespace client
