// Tells the player something in passing, for every part of the client and for scripts:
//
//     XNoticeManager::SP().Notice(ENotice_Type::ENotice_Type_SystemTop, "The server rests tonight.");
//
// What must not know it asks ask::showNotice. It also tells of what makes him stronger.
#pragma once

#include <string>
#include <vector>

#include "client/core/ask/Notices.h"
#include "client/core/Singleton.h"

namespace client {

// A text that runs across the screen.
struct NoticeMsgVo {
    std::string Message;
    int Num = 1; // how often it still does

    static void Describe(ClassBuilder<NoticeMsgVo>& self);
};

class XNoticeManager : public XSingleton<XNoticeManager> {
    DESCRIBED(XNoticeManager, Object)

public:
    void Init();

    // The arguments stand in for `{0}` and its kin; for a text with a place of its own they are x and y.
    void Notice(ENotice_Type type, const std::string& content, Arguments args = {});

    // The seconds until monsters come, as a text with `{0}` for them; 0 ends it. And a line below that.
    void Notice_RefreshMonster(int leftTime, const std::string& text, const std::string& extra);
    void Notice_RefreshMonsterBellowTip(const std::string& text);

    void OnPlayerPowerChange(int evt, Arguments args);
    void OnPlayerPropertyChange(int evt, Arguments args);
    void NoticPowerChange(int64_t now, int64_t before);
    void ForgetPlayer() { LastPowerValue = -1; }

    std::vector<NoticeMsgVo> MsgList; // the first one is on its way, or the next
    bool IsShowNotice = false;        // one is on its way

private:
    int64_t LastPowerValue = -1; // not told yet
};

} // namespace client
