#include "client/features/character/attributes/XProperyAddPage.h"

#include <cmath>
#include <numeric>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XDynamicAttrMgr.h"
#include "core/EPD.h"
#include "protocol/ScriptMiscSystem.h"
#include "tables/XCfgBasePropConfig.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

struct BaseAttribute {
    int id;
    int name; // a text
    TableList<int32_t> (XCfgBasePropConfig::*types)() const;
    TableList<float> (XCfgBasePropConfig::*values)() const;
};
constexpr BaseAttribute attributes[XProperyAddPage::CanAddCount] = {
    {EPD::PROP_ACTOR_PHYSIC, 12990, &XCfgBasePropConfig::PhysicType, &XCfgBasePropConfig::PhysicValue},
    {EPD::PROP_ACTOR_BRAIN, 12991, &XCfgBasePropConfig::BrainsType, &XCfgBasePropConfig::BrainsValue},
    {EPD::PROP_ACTOR_SPRIT, 12992, &XCfgBasePropConfig::SpritType, &XCfgBasePropConfig::SpritValue},
    {EPD::PROP_ACTOR_QUICK, 12993, &XCfgBasePropConfig::QuickType, &XCfgBasePropConfig::QuickValue},
};

constexpr int recommend = 12987, clear = 13000, noPoints = 13544; // texts
constexpr int recommendLesson = 15, confirmLesson = 16;           // in the table GuideButton

const XCfgBasePropConfig* OwnClass() {
    return XCfgBasePropConfigMgr::SP().GetConfig(ask::ownAttribute(EPD::PROP_ACTOR_VOCATION));
}

} // namespace

void XProperyAddPage::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    for (size_t i = 0; mItem && i < addItem.size(); ++i) {
        SceneObject* copy = Copy(*mItem, mGrid.Get());
        copy->SetName(std::to_string(i));
        copy->SetActive(true);
        PropertyAddItem& row = addItem[i];
        row.OnCreate(copy);
        row.SetBg(i % 2 == 1 ? "role_di2" : "role_di1");
        row.SetName(ask::text(attributes[i].name));
        OnTap(row.addBtn, {this, [this, i] { AddPoints(i, 1); }});
        OnTap(row.subBtn, {this, [this, i] { AddPoints(i, -1); }});
    }
    Callback<void(SceneObject*)> confirm{this, &XProperyAddPage::OnClickSureAdd};
    OnTap(mRecommonedBtn, {this, &XProperyAddPage::OnClickRecommend});
    OnTap(mSureBtn, confirm);
    ask::registerGuideButton(recommendLesson, mRecommonedBtn.Get(), {this, &XProperyAddPage::GuideCheckClickRecommend});
    ask::registerGuideButton(confirmLesson, mSureBtn.Get(), confirm);
}

void XProperyAddPage::Show() {
    XUIBase::Show();
    ChooseEffects();
    SetRecommoendButton(true);
    ResetAddAtr();
}

void XProperyAddPage::ChooseEffects() {
    const XCfgBasePropConfig* row = OwnClass();
    for (size_t i = 0; i < addItem.size(); ++i) {
        if (row)
            addItem[i].SetAttr((row->*attributes[i].types)(), (row->*attributes[i].values)());
        else
            addItem[i].SetAttr({}, {});
    }
}

void XProperyAddPage::AttrChanged(XDynamicAttrMgr& changes) {
    for (size_t i = 0; i < addItem.size(); ++i) {
        if (changes.Has(attributes[i].id))
            addItem[i].SetCurValue(ask::ownAttribute(attributes[i].id));
    }
    if (changes.Has(EPD::PROP_ACTOR_PROP_POINT))
        ResetAddAtr();
}

// --- Sharing out ---

XProperyAddPage::Counts XProperyAddPage::Recommend(int points, const std::array<float, CanAddCount>& weights) {
    Counts counts{};
    for (size_t i = 0; i < weights.size() && points > 0; ++i) {
        float rest = std::accumulate(weights.begin() + static_cast<ptrdiff_t>(i), weights.end(), 0.0f);
        bool isLast = weights[i] == rest;
        int share = isLast ? points : static_cast<int>(std::ceil(static_cast<float>(points) * weights[i] / rest));
        counts[i] = std::min(share, points);
        points -= counts[i];
    }
    return counts;
}

void XProperyAddPage::ResetAddAtr() {
    Share({});
    for (size_t i = 0; i < addItem.size(); ++i)
        addItem[i].SetCurValue(ask::ownAttribute(attributes[i].id));
}

void XProperyAddPage::Share(const Counts& counts) {
    addAttrCount = counts;
    leftAddCount = ask::ownAttribute(EPD::PROP_ACTOR_PROP_POINT) - std::accumulate(counts.begin(), counts.end(), 0);
    for (size_t i = 0; i < addItem.size(); ++i)
        addItem[i].SetAddCount(counts[i]);
    if (mLeftAddCount)
        mLeftAddCount->SetText(std::to_string(leftAddCount));
}

void XProperyAddPage::SetRecommoendButton(bool isRecommoned) {
    bIsRecommoned = isRecommoned;
    if (mRecommonedLabel)
        mRecommonedLabel->SetText(ask::text(isRecommoned ? recommend : clear));
}

// --- Buttons ---

void XProperyAddPage::AddPoints(size_t row, int points) {
    Counts counts = addAttrCount;
    counts[row] += points;
    if (points <= leftAddCount && counts[row] >= 0)
        Share(counts);
}

void XProperyAddPage::OnClickRecommend(SceneObject*) {
    if (!bIsRecommoned) {
        SetRecommoendButton(true);
        return ResetAddAtr();
    }
    if (leftAddCount < 1)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, noPoints);
    SetRecommoendButton(false);
    const XCfgBasePropConfig* row = OwnClass();
    Share(row ? Recommend(ask::ownAttribute(EPD::PROP_ACTOR_PROP_POINT),
                          {row->PhysicRate(), row->BrainRate(), row->SpritRate(), row->QuickRate()})
              : Counts{});
}

void XProperyAddPage::GuideCheckClickRecommend(SceneObject* button) {
    if (leftAddCount > 0)
        return OnClickRecommend(button);
    ask::putOffLesson();
    SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
}

void XProperyAddPage::OnClickSureAdd(SceneObject*) {
    if (addAttrCount == Counts{})
        return;
    auto [physic, brain, sprit, quick] = addAttrCount;
    ScriptMiscSystemFunction::SetBaseProp(physic, brain, sprit, quick);
    ResetAddAtr();
    SetRecommoendButton(true);
}

DESCRIBE(XProperyAddPage) {
    CHILD(mGrid).At("grid");
    CHILD(mItem).At("item");
    CHILD(mRecommonedBtn).At("top/btn");
    CHILD(mRecommonedLabel).At("top/btn/value");
    CHILD(mLeftAddCount).At("top/value");
    CHILD(mSureBtn).At("sure");
}

} // namespace client
