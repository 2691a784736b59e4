// Worship: a timed activity in which the player stays where he is and gains experience and inner power every second.
// The server says when it begins and ends, and what it has brought; until then, this counts along for the display that
// scripts show (content/windows/worship/).
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/core/Singleton.h"
#include "client/core/time/CMiniDateTime.h"
#include "engine/objects/SceneObject.h"
#include "protocol/ActivitySystem.h"

namespace client {

struct WorshipData {
    uint32_t expPerSecond = 0, neiGongPerSecond = 0;
    uint32_t vipMultiRewardTimes = 0;                     // on top of the experience, in 1/10000
    CMiniDateTime mtActivityBeginTime, mtActivityEndTime; // of the activity
    std::optional<CMiniDateTime> mtStartWorshipTime;      // none while the player isn't worshipping
};

class XActivitySystemManager : public XSingleton<XActivitySystemManager> {
    DESCRIBED(XActivitySystemManager, Object)

public:
    XActivitySystemManager();

    const WorshipData& CurWorshipData() const { return m_worship; }
    void ClearWorshipData() { m_worship = {}; }

    void HandleResponseWorshipInfo(const SActivitySystemResponseWorshipInfo& message); // it begins
    void HandleSendWorshipResult(const SActivitySystemSendWorshipResult& message);     // it has ended
    // Tells the display how long it has lasted by the server's clock, and what it has brought. The display asks for it
    // every second; without an answer, it is over.
    void OnActPerSecond();
    void OnClickEndWorshipBtn(SceneObject*);

private:
    void Display(const std::string& body);

    WorshipData m_worship;
    bool m_bEnableWorship = false; // he has not asked to end it yet
};

} // namespace client
