// The titles that the player has, as the server tells them, from the oldest to the latest. Title_Add and Title_Del tell
// of changes; whoever shows titles looks here when he begins. Which one he wears is his attribute
// PROP_ACTOR_CURNEWTITLE.
#pragma once

#include <vector>

#include "client/core/Singleton.h"
#include "protocol/Title.h"

namespace client {

struct TitleInfo {
    uint16_t TitleId = 0;
    uint32_t RemainTime = 0; // seconds, when the server told it
    double toldAt = 0;       // by the clock

    int SecondsLeft() const; // now
};

class XTitleManager : public XSingleton<XTitleManager> {
    DESCRIBED(XTitleManager, Object)

public:
    // One has a few dozen at most.
    const std::vector<TitleInfo>& GetTitleList() const { return mTitleInfoList; }
    // By the number of its row in XCfgTitle; null when he doesn't have it.
    const TitleInfo* Find(int titleId) const;
    void Reset() { mTitleInfoList.clear(); }

    void HandleRspondTitle(const STitleRspondTitle& message);
    void HandleAddTitle(const STitleAddTitle& message);
    void HandleDelTitle(const STitleDelTitle& message);

private:
    std::vector<TitleInfo> mTitleInfoList;
};

} // namespace client
