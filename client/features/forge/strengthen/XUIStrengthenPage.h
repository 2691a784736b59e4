// What the strengthening page shows, and its two buttons: a step for the chosen piece, and steps for whatever he wears
// until nothing more can be done. XUTStrengthenPage chooses the piece.
#pragma once

#include <memory>
#include <vector>

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/strengthen/StrengthenShow.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/widgets/TweenProgress.h"

namespace client {

class XUIStrengthenPage : public XPageView {
    DESCRIBED(XUIStrengthenPage, XPageView)

public:
    using Item = XItemManager::Item;

    void OnCreate(SceneObject* root) override;
    void Hide() override;

    // --- What it shows: XUIStrengthenPageItem.cpp ---
    // A piece with its next level, or none. What the bar has gained since the last time, it shows by moving.
    void ShowItem(const Item& item, bool isAnimated);
    void RefreshCurMoney();
    void SetAttackLabelValue(int value); // what strengthening adds to his power in all
    StrengthenShow show;

    // --- Steps ---
    void OnClickBtn11(SceneObject*);     // one for the piece
    void OnClickOneKeyBtn(SceneObject*); // one after another, once he agrees
    // The server has answered one. Those that follow each other go on.
    void CheckOneKeyStrong();
    void EndOneKey() { oneKeyTrain = false; }
    bool IsOneKey() const { return oneKeyTrain; }

private:
    void ShowAttributes(const XUserItem& item);
    void ShowAttribute(SceneObject& row, int id, float value, float gain);
    void SetProgress(const XUserItem& item, bool isAnimated);
    void OnPressStrengthenBtn(SceneObject*, bool isShow);

    void BeginOneKey();
    void SendOneKey();
    bool IsAwaiting() const;
    Item NextOfAll() const;
    void Send(const XUserItem& item, bool isOneKey);
    Item getOneKeyStrongEquip() const;

    Item m_item; // the piece that is shown
    XItemActionIcon EquipItemData, CostItem;
    std::vector<Ref<SceneObject>> m_attributes;
    int OldLevel = 0; // that the bar has shown

    bool oneKeyTrain = false;
    int m_onTheWay = 0; // steps that the server has yet to answer
    double m_sentAt = 0;

    Ref<SceneObject> EquipItem, ItemIcon, HandleBtn, OneKeyHandleBtn, StrengThenBtn, StrengthenTip;
    Ref<SceneObject> EffestStartPoint, EffestEndPoint, EffestRootPoint, AttrValue, AttrGrid, Progress;
    Ref<Label> ItemCostLab, AttackLabel, NextLevelLabel, StaticNextLevelLabel, MaxLevelTip;
    Ref<Label> StrengthenTipTitle, StrengthenTipContent;
};

} // namespace client
