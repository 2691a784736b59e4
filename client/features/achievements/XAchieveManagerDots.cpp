// Where a reward waits for the player: red dots, and the windows in the scripts' list.
#include <algorithm>

#include "client/features/achievements/XAchieveManager.h"
#include "client/script/LuaCalls.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgGameParam.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// The dot is the icon's, while panel and title name the entry in the scripts' list. The title is
// the number of a string, which Tell looks up.
struct RewardWindow {
    int dot, panel, title;
};
constexpr RewardWindow levelGiftparma{tagIconTip::enLevelUpGift, EUIPanel::eLevelUpUI, 14209};
constexpr RewardWindow SevenDayAchieve{tagIconTip::enSevenDay, EUIPanel::eSevenDayUI, 14404};

// Keeps dot and list entry in step, so both change here together. The title is needed for removal
// too.
void Tell(const RewardWindow& window, bool isWaiting) {
    std::string title(XStringManager::SP().GetString(window.title));
    if (isWaiting) {
        XIconTipManager::SP().AddRef(window.dot);
        lua::GetrewardUIManager::addPanelId(window.panel, title);
    } else {
        XIconTipManager::SP().RelRef(window.dot);
        lua::GetrewardUIManager::deletePanelId(window.panel, title);
    }
}

// Days since the server was merged, while that is celebrated.
std::optional<int> DayOfReunion() {
    // Both ends belong to the span: with values 1 and 7, day 7 is still given and day 8 gives
    // none. If either row is missing, there is no celebration.
    constexpr int firstDay = 54, lastDay = 55; // game parameters
    const XCfgGameParam* first = XCfgGameParamMgr::SP().GetConfig(firstDay);
    const XCfgGameParam* last = XCfgGameParamMgr::SP().GetConfig(lastDay);
    auto day = static_cast<float>(GlobalData::CombineDays());
    return first && last && first->Value() <= day && last->Value() >= day ? std::optional(GlobalData::CombineDays())
                                                                          : std::nullopt;
}

} // namespace

void XAchieveManager::CheckAll() {
    CheckAchieveFinished();
    CheckSevenDayAchieveFinished();
    ReSetRedPoint();
}

void XAchieveManager::CheckAchieveFinished() {
    // The list of gifts is filled on demand, and without this call it could still be empty at the
    // first check.
    InitOpenServerAchieve();
    Tell(levelGiftparma, std::ranges::any_of(openServerActivityAchieveList, [this](const XCfgAchieve* gift) {
             auto left = BattleLeftCount.find(gift->id());
             // Only a count of exactly 0 rules a gift out. With -1, or with no count at all, its
             // reward still lights the dot.
             bool isSoldOut = left != BattleLeftCount.end() && left->second == 0;
             return !isSoldOut && HasRewardGet(gift->id());
         }));
}

void XAchieveManager::CheckAchieveFinished(const XDynamicAttrMgr* changes) {
    // Level gifts are looked at again only when the level is among the changes; null does nothing.
    if (changes && changes->Has(EPD::PROP_CREATURE_LEVEL))
        CheckAchieveFinished();
}

void XAchieveManager::CheckSevenDayAchieveFinished() {
    constexpr int firstLevel = 30;
    const XMainPlayer* player = XMainPlayer::Get();
    Tell(SevenDayAchieve, false); // in the scripts' list it moves to the end
    // Below level 30, or while there is no player, the window stays out of the list even if a
    // reward waits. The rise to 30 is noticed because the constructor registers this check for
    // Main_PropLevel.
    if (player && player->Level() >= firstLevel && IsAnyWaiting(SevenDayAchieveList))
        Tell(SevenDayAchieve, true);
}

void XAchieveManager::ReSetRedPoint() {
    std::optional<int> today = DayOfReunion();
    if (!today)
        return;
    bool isWaiting =
        std::ranges::any_of(XCfgAchieveMgr::SP().Where<&XCfgAchieve::groupId>(reunions), [&](const XCfgAchieve* goal) {
            // Only the first day of a goal is compared: one with 3 in front lights the dot on day
            // 3 alone. The size is tested first, as a goal may have no day.
            return goal->MergeServerDay().size() > 0 && goal->MergeServerDay()[0] == *today && HasRewardGet(goal->id());
        });
    XIconTipManager::SP().Light(tagIconTip::enCombine0, isWaiting);
}

} // namespace client
