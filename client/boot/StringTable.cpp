#include "client/boot/StringTable.h"

#include "client/core/Prelude.h"
#include "engine/phone/Device.h"
#include "engine/phone/Preferences.h"

namespace client {

namespace {

const char* StartText::*g_language = &StartText::initial;

} // namespace

const char* StartText::Get() const {
    const char* text = this->*g_language;
    return text ? text : simplified;
}

void MutilLanStringTable::SwitchLang() {
    switch (static_cast<Language>(Preferences::GetInt("GameLang", static_cast<int>(Language::English)))) {
    case Language::Chinese:
        g_language = &StartText::simplified;
        break;
    case Language::English:
        g_language = &StartText::english;
        break;
    case Language::Korean:
        g_language = &StartText::korean;
        break;
    case Language::TraditionalChinese:
        g_language = &StartText::traditional;
        break;
    default:
        break;
    }
}

} // namespace client
