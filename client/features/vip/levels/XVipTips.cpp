/*
 * Opens a bubble with a fixed text when its button is tapped, and closes it when the bubble's
 * "NullSprite" is tapped.
 */
#include "client/features/vip/levels/XVipTips.h"

#include "client/core/text/TextOr.h"
#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"

namespace client {

namespace {

constexpr int pointsText = 629004; // how one gets VIP points

} // namespace

void XVipTips::onCreate(SceneObject* root) {
    m_vipTipRoot = root;
    // Without a root there is nothing to tap, and the labels stay unset.
    if (!root)
        return;
    m_buffTip = root->Find("bufftip");
    if (m_buffTip) {
        m_contentLabel = XComponentUtil::FindChildComponent<Label>(m_buffTip.Get(), "buffdesc/Content");
        OnTap(m_buffTip->Find("NullSprite"), {this, &XVipTips::OnClickNullSprite});
    }
    // Comes after the search for the label, since without one it writes nothing.
    SetBuffContent();
    OnTap(root, {this, &XVipTips::OnClickSelf});
}

void XVipTips::SetBuffContent() {
    if (m_contentLabel)
        m_contentLabel->SetText(TextOr(pointsText, "vip积分通过充值获得，购买月卡后每日也可获得一定的积分！"));
}

void XVipTips::OnClickSelf(SceneObject*) {
    SetShown(m_buffTip, true);
}

void XVipTips::OnClickNullSprite(SceneObject*) {
    SetShown(m_buffTip, false);
}

DESCRIBE(XVipTips) {}

} // namespace client
