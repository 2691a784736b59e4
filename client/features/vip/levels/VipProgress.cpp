/*
 * Shows the player's VIP points against what the next level takes, as a text and as a bar.
 * OnCreate finds the parts, draws once and then listens for changes of the points; a change of
 * level has to come from the owner through UpdateVip, and the remaining time through InvokeTime.
 */
#include "client/features/vip/levels/VipProgress.h"

#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XComponentUtil.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgVip.h"

namespace client {

void VipProgress::OnCreate(SceneObject* root) {
    m_vipProgress = root;
    if (root) {
        vipTips.onCreate(root->Find("add-btn"));
        m_scoreLabel = XComponentUtil::FindChildComponent<Label>(root, "Label");
        m_descLabel = XComponentUtil::FindChildComponent<Label>(root, "desc");
        m_leftTimeLabel = XComponentUtil::FindChildComponent<Label>(root, "lefttime");
        m_uiSlider = root->GetComponent<ProgressBar>();
    }
    UpdateVip();
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_VIP_POINT, {this, &VipProgress::ReSetVipPage}),
                    {EEvent::Main_PropNumber});
}

void VipProgress::SetPageState() {
    SetShown(m_vipProgress, ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) > 0);
}

void VipProgress::ReSetVipPage() {
    constexpr int description = 11503, pointsForEach = 39; // a text, and the game parameter that it names
    SetPageState();
    // The row of the next level holds the points needed: at level 2 it is row 3. A negative level
    // counts as 0.
    int need = GetNeedScore(std::max(ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE), 0) + 1);
    // Points beyond the need are cut off, so 500 of 300 reads "300/300" and the bar stays within
    // 1.
    int have = std::min(ask::ownAttribute(EPD::PROP_ACTOR_VIP_POINT), need);
    if (m_scoreLabel)
        m_scoreLabel->SetText(need == 0 ? "(Max)" : FormatText("{0}/{1}", have, need));
    // A need of 0 means that there is no next level; the bar is then full, and nothing is divided
    // by 0.
    if (m_uiSlider)
        m_uiSlider->SetValue(need == 0 ? 1 : static_cast<float>(have) / static_cast<float>(need));
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(pointsForEach);
    if (m_descLabel && parameter)
        m_descLabel->SetText(XStringManager::SP().Format(description, parameter->Value()));
}

void VipProgress::InvokeTime(const std::string& tips) {
    if (m_leftTimeLabel)
        m_leftTimeLabel->SetText(tips);
}

int VipProgress::GetNeedScore(int level) {
    const XCfgVip* row = XCfgVipMgr::SP().GetConfig(level);
    return row ? row->score() : 0;
}

bool VipProgress::IsTopVip(int level) {
    return std::ranges::none_of(XCfgVipMgr::SP().Rows(), [level](const XCfgVip& row) { return row.level() > level; });
}

std::vector<int> VipProgress::GetVipValueList(int level) {
    std::vector<int> digits;
    // Takes the last digit first: 12 gives 2, then 1. For 0 or less the loop adds nothing, and a
    // single 0 is returned.
    for (; level > 0; level /= 10)
        digits.push_back(level % 10);
    return digits.empty() ? std::vector<int>{0} : digits;
}

DESCRIBE(VipProgress) {}

} // namespace client
