// How far a VIP is from the next level, and how long he stays one. Others don't see it.
#pragma once

#include <string>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/vip/levels/XVipTips.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

class VipProgress : public Object {
    DESCRIBED(VipProgress, Object)

public:
    void OnCreate(SceneObject* root);
    void Destroy() { m_listening.End(); }

    void UpdateVip() { ReSetVipPage(); } // he has another level
    void ReSetVipPage();                 // all but the time
    void SetPageState();
    void InvokeTime(const std::string& tips); // the time that is left, in words

    static int GetNeedScore(int level); // points that it takes; 0 for a level that there isn't
    static bool IsTopVip(int level);
    static std::vector<int> GetVipValueList(int level); // its digits, from the last one on

private:
    Ref<SceneObject> m_vipProgress;
    Ref<Label> m_scoreLabel, m_descLabel, m_leftTimeLabel;
    Ref<ProgressBar> m_uiSlider;
    XVipTips vipTips;
    Listening m_listening;
};

} // namespace client
