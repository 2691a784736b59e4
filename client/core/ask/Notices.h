// What the player is told in passing, from any part of the game.
#pragma once

#include <string>

#include "client/core/ask/GameText.h"

namespace client {

// Where a text shows. The server sends these numbers, too.
enum class ENotice_Type {
    ENoitce_Type_CenterRight = 0, // the same as CenterTip
    ENotice_Type_SystemTop = 1,   // news, above the others
    ENotice_Type_Operator = 2,    // nowhere
    ENotice_Type_Chat = 3,        // nowhere
    ENotice_Type_SystemMid = 4,   // runs across the screen
    ENoitce_Type_CenterTip = 5,
    ENoitce_Type_GetResExp = 6,
    ENoitce_Type_GetResMoney = 7,
    ENotice_Type_Num = 8,          // nowhere
    ENotice_Type_CustomPos_Tip = 9 // where the caller says
};

// What a player can lack, as the table XCfgGuideToGet counts it.
struct AwardType {
    enum { Item = 0, BoundCoins = 5, Coins = 6, BoundYuanbao = 7, Yuanbao = 15, SkillPoints = 46, StorePoints = 76 };
};

namespace ask {
// A line of text that fades.
inline constinit Question<void(ENotice_Type kind, const std::string& text)> showNotice{"showNotice"};
// How he can get what he lacks: an AwardType, and the item if it is one. A panel asks.
inline constinit Question<void(int awardType, int panel, int itemId)> guideToGet{"guideToGet"};
} // namespace ask

inline void Tell(ENotice_Type place, const std::string& text) {
    ask::showNotice(place, text);
}
// One from the table of texts.
inline void Tell(ENotice_Type place, int text) {
    Tell(place, ask::text(text));
}

} // namespace client
