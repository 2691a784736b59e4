#include "client/features/character/titles/TitleTips.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/WithLines.h"
#include "client/core/time/TimeUtils.h"
#include "client/features/character/titles/TitleCards.h"
#include "client/features/character/titles/XTitleManager.h"
#include "client/slots/ItemFunc.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XItemTip.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgAttrID.h"

namespace client {

namespace {

constexpr int foreverText = 11616, foreverOnceUsedText = 11617, notHisText = 12097;

std::string Bright(int64_t seconds) {
    int whole = static_cast<int>(std::min<int64_t>(seconds, INT32_MAX));
    return "[ffebbe]" + TimeUtils::GetLeftTime(whole, true).value_or("") + "[-]";
}

} // namespace

void TitleTips::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"Content/Title/Label", 13398}, {"sure/Label", 13425}});
    OnTap(Close, {this, &TitleTips::Hide});
    OnTap(Btn, {this, &TitleTips::UseItem});
    root->SetActive(false);
}

void TitleTips::ShowTitle(const XCfgTitle& title) {
    TitleFunction::RequestTitle(); // how much time is left
    item = TitleCards().Find(title.id());
    if (TipsTitle)
        TipsTitle->SetText(std::string(title.Name()));
    GetWay->SetText(WithLines(std::string(title.TitleSource()), "<BR>"));
    GetWay->Owner().SetActive(!item);
    Btn->SetActive(item != nullptr);
    Icon->SetPictureName(std::string(title.SpriteName()));
    Icon->TakeOwnSize();
    ShowTime(title);
    ShowAttributes(title);
    XUIBase::Show();
}

void TitleTips::ShowTime(const XCfgTitle& title) {
    m_counted = 0;
    if (item)
        return UserTime->SetText(title.Duration() != 0 ? Bright(title.Duration()) : ask::text(foreverOnceUsedText));
    if (!XTitleManager::SP().Find(title.id()))
        return UserTime->SetText("[ff0000]" + ask::text(notHisText) + "[-]");
    if (title.Duration() == 0)
        return UserTime->SetText(ask::text(foreverText));
    m_counted = title.id();
    ShowTimeLeft();
}

// The last second stays: the server takes the title.
void TitleTips::ShowTimeLeft() {
    m_nextCount = Frame::Time() + 1;
    const TitleInfo* title = XTitleManager::SP().Find(m_counted);
    if (int seconds = title ? title->SecondsLeft() : 0)
        UserTime->SetText(Bright(seconds));
}

void TitleTips::Breathe() {
    if (m_counted != 0 && Frame::Time() >= m_nextCount)
        ShowTimeLeft();
}

void TitleTips::ShowAttributes(const XCfgTitle& title) {
    std::vector<std::pair<uint8_t, float>> totals; // an attribute may come more than once
    for (size_t i = 0; i < title.AttrType().size(); ++i) {
        auto same = std::ranges::find(totals, title.AttrType()[i], &std::pair<uint8_t, float>::first);
        if (same == totals.end())
            totals.emplace_back(title.AttrType()[i], title.AttrValue()[i]);
        else
            same->second += title.AttrValue()[i];
    }
    XUtil::DestoryChildren(&m_grid->Owner());
    for (const auto& [id, total] : totals) {
        const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(id);
        if (!attribute)
            continue;
        SceneObject* row = XUtil::Instantiate(prop.Get(), &m_grid->Owner());
        row->SetActive(true);
        Write(row, "Label", std::string(attribute->bufftype()));
        Write(row, "value", "+" + XItemTip::GetAttrValue(attribute, total));
    }
    m_grid->Reposition();
}

void TitleTips::Hide() {
    XUIBase::Hide();
    m_counted = 0;
    item = nullptr;
}

void TitleTips::UseItem(SceneObject*) {
    ItemFunc::HanbleUseItem(item);
    Hide();
}

DESCRIBE(TitleTips) {
    CHILD(TipsTitle).At("Name").Optional();
    CHILD(GetWay).At("content");
    CHILD(UserTime).At("Time");
    CHILD(Icon).At("Icon");
    CHILD(prop).At("Content/prop");
    CHILD(m_grid).At("Content/ScrollView/Grid");
    CHILD(Close).At("blacklayer");
    CHILD(Btn).At("sure");
}

} // namespace client
