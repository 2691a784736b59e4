#include "client/features/character/titles/XTitleManager.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "engine/base/Clock.h"

namespace client {

namespace {

const Hear<STitleRspondTitle> g_all([](const auto& message) { XTitleManager::SP().HandleRspondTitle(message); });
const Hear<STitleAddTitle> g_gained([](const auto& message) { XTitleManager::SP().HandleAddTitle(message); });
const Hear<STitleDelTitle> g_lost([](const auto& message) { XTitleManager::SP().HandleDelTitle(message); });

const Offer<LuaStaticTools::GetTitleIsOwn> g_isOwn([](int titleId) {
    return XTitleManager::SP().Find(titleId) != nullptr;
});

TitleInfo Told(uint16_t titleId, uint32_t seconds) {
    return {titleId, seconds, Clock::Seconds()};
}

} // namespace

int TitleInfo::SecondsLeft() const {
    return static_cast<int>(std::clamp(RemainTime - (Clock::Seconds() - toldAt), 0.0, static_cast<double>(INT32_MAX)));
}

const TitleInfo* XTitleManager::Find(int titleId) const {
    auto found = std::ranges::find(mTitleInfoList, titleId, &TitleInfo::TitleId);
    return found == mTitleInfoList.end() ? nullptr : &*found;
}

void XTitleManager::HandleRspondTitle(const STitleRspondTitle& message) {
    Reset();
    for (const auto& [titleId, seconds] : message.titlearr) {
        if (!Find(titleId))
            mTitleInfoList.push_back(Told(titleId, seconds));
    }
}

void XTitleManager::HandleAddTitle(const STitleAddTitle& message) {
    TitleInfo title = Told(message.titleid, message.remaintime);
    auto same = std::ranges::find(mTitleInfoList, title.TitleId, &TitleInfo::TitleId);
    if (same == mTitleInfoList.end())
        mTitleInfoList.push_back(title);
    else
        *same = title;
    SendEvent(EEvent::Title_Add);
}

void XTitleManager::HandleDelTitle(const STitleDelTitle& message) {
    if (std::erase_if(mTitleInfoList, [&](const TitleInfo& title) { return title.TitleId == message.titleid; }) > 0)
        SendEvent(EEvent::Title_Del);
}

DESCRIBE(XTitleManager) {}

} // namespace client
