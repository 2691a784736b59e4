#include "client/features/bag/prompts/XUTEquipPrompt.h"

#include "client/core/ask/Lessons.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Things.h"
#include "client/core/pools/PoolManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/Window.h"
#include "client/world/entities/XPlayer.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TouchListener.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTEquipPrompt, XEquipPromptUI> g_window(EUIPanel::eEquipPromptUI, EUIAnchor::eCenter,
                                                      {UI_MODE_STATIC_NORMAL});

enum Text {
    use = 3002,
    betterGear = 4032,
    usable = 4033,
    wear = 4034,
    wearFirst = 4035,
    look = 13924,
    worthALook = 14174
};

constexpr int levelOfNewcomers = 111; // game parameter
constexpr float tweenTime = 1.3f;

// While the bag is nearly full, plain gear is sold at once.
bool IsSoonSold(const XUserItem& item) {
    constexpr int fewCells = 4;
    return XItemManager::IsSoldByItself(item) && OwnItems().GetEmptyPosNum(XItemManager::Bag) <= fewCells;
}

XItemManager::Item WornInstead(const XCfgItem& row) {
    return OwnItems().GetEquipByType(row.ItemType());
}

bool IsInBag(const XUserItem& item) {
    return OwnItems().GetItemByGUID(item.series) != nullptr;
}

void Fly(SceneObject& object, const Vector3& from, const Vector3& to, float delay) {
    auto* tween = object.GetComponent<PositionTween>();
    if (!tween)
        return;
    tween->from = from;
    tween->to = to;
    tween->delay = delay;
    tween->duration = tweenTime;
    tween->Restart();
}

} // namespace

XUTEquipPrompt::XUTEquipPrompt() {
    XEventManager::SP().AddHandler({this, &XUTEquipPrompt::onSceneDone}, {EEvent::Scene_LoadDone});
}

void XUTEquipPrompt::Init() {
    if (!LogicUI())
        return;
    XEquipPromptUI& view = *LogicUI();
    OnTap(view.HandleBtn, {this, &XUTEquipPrompt::OnClickHandleBtn});
    TouchListener::Of(view.ActionIcon->Owner()).onClick.Add({this, &XUTEquipPrompt::OnClickItemImg});
    OnTap(view.CloseBtn, {this, &XUTEquipPrompt::OnClickCloseBtn});
    if (TargetItem())
        Fill();
}

// Leaving a place hides all windows.
void XUTEquipPrompt::onSceneDone(int, Arguments) {
    if (!IsLogicShow && ask::hasEnteredGameScene())
        SendEvent(EEvent::UI_Show, EUIPanel::eEquipPromptUI);
}

// --- The offer ---

bool XUTEquipPrompt::DoPromptEquip(const EquipCellItem& pitem) {
    if (!pitem.item || !pitem.item->CfgItem() || IsSoonSold(*pitem.item))
        return false;
    m_CellItem = pitem;
    CurrShowTick = Frame::Time();
    if (LogicUI())
        Fill();
    else
        SendEvent(EEvent::UI_Show, EUIPanel::eEquipPromptUI);
    return true;
}

void XUTEquipPrompt::Fill() {
    XEquipPromptUI& view = *LogicUI();
    const XUserItem& item = *TargetItem();
    const XCfgItem& row = *item.CfgItem();
    CurrShowTick = Frame::Time(); // he sees it from now on
    view.EquipPromptCell->SetActive(true);
    view.ActionIcon->SetSprite(XActionIcon::Look::Of(item));
    view.ActionIcon->SetSpecLevel(&row);
    std::string level = item.btStrong != 0 ? "+" + std::to_string(item.btStrong) : "";
    view.NameLab->SetText(ItemFunc::GetItemQualityName(row, level));
    ShowWords();
    if (XEquipPromptManager::IsSpecial(item))
        ask::guideToWear(view.HandleBtn.Get(), {this, &XUTEquipPrompt::OnClickHandleBtn});
}

// The template decides which of them are seen.
void XUTEquipPrompt::ShowWords() {
    XEquipPromptUI& view = *LogicUI();
    const XUserItem& item = *TargetItem();
    XItemManager::Item worn = WornInstead(*item.CfgItem());
    std::pair<int, int> words{usable, use}; // above, and on the button
    if (item.isEquipment() && !IsWornByItself())
        words = {worthALook, look};
    else if (item.isEquipment())
        words = {betterGear, worn ? wear : wearFirst};
    view.PromptLab->SetText(std::string(XStringManager::SP().GetString(words.first)));
    view.BtnLabel->SetText(std::string(XStringManager::SP().GetString(words.second)));
    if (item.isEquipment())
        view.PowerLab->SetText(std::to_string(item.getPowerValue() - (worn ? worn->getPowerValue() : 0)));
}

bool XUTEquipPrompt::IsWornByItself() const {
    const XCfgGameParam* level = XCfgGameParamMgr::SP().GetConfig(levelOfNewcomers);
    return level && static_cast<float>(ask::ownAttribute(EPD::PROP_CREATURE_LEVEL)) <= level->Value() &&
           ask::ownAttribute(EPD::PROP_ACTOR_CIRCLE) <= 0 && !m_CellItem.isCanotWear &&
           !XEquipPromptManager::IsSpecial(*TargetItem()) &&
           (!TargetItem()->isEquipment() || OwnItems().KeepsPower(*TargetItem()));
}

void XUTEquipPrompt::DoPromptEquipSeconds(float seconds) {
    if (!TargetItem())
        return;
    int whole = std::max(0, static_cast<int>(seconds));
    if (LogicUI())
        LogicUI()->BtnSeconds->SetText("( " + std::to_string(whole) + " ) ");
    if (whole > 0 && IsInBag(*TargetItem()))
        return;
    bool endsLesson = whole == 0 && XEquipPromptManager::IsSpecial(*TargetItem());
    OnClickHandleBtn(nullptr); // the next offer may take its place
    if (endsLesson)
        ask::endGuideToWear();
}

void XUTEquipPrompt::OnClickHandleBtn(SceneObject* go) {
    if (!TargetItem())
        return;
    if (XEquipPromptManager::IsSpecial(*TargetItem()) || (go && TargetItem()->isEquipment() && !IsWornByItself()))
        OpenRole();
    else if (go || IsWornByItself())
        Use();
    DoClearEquip();
}

void XUTEquipPrompt::Use() {
    Item item = TargetItem(); // may leave the window meanwhile
    if (!IsInBag(*item))
        return;
    SendEvent(EEvent::Show_NewItem, false);
    if (item->CfgItem()->CanBatchUse() == 0 || item->btCount < 2) {
        ItemFunc::UseItem(item, 1);
        return;
    }
    SendEvent(EEvent::Bag_BatchUseItem, item, static_cast<int>(item->btCount), EBatchItemType::Batch_UseItem);
    SendEvent(EEvent::UI_Show, EUIPanel::eBatchUseItem);
}

void XUTEquipPrompt::OpenRole() {
    Item item = TargetItem();
    XEquipManager::SP().SetRolePropPage(1);
    SendEvent(EEvent::UI_Show, EUIPanel::eRolePropUI);
    XItemTip::ShowItemTip(XTipType::XEquip, item, ETips_BtnType::Prompt, {});
}

void XUTEquipPrompt::DoClearEquip() {
    if (!TargetItem())
        return;
    m_CellItem = {};
    if (LogicUI())
        LogicUI()->EquipPromptCell->SetActive(false);
    XEquipPromptManager::SP().ShowEquipPrompt();
}

void XUTEquipPrompt::OnClickItemImg(SceneObject*) {
    if (TargetItem())
        XItemTip::ShowItemTip(XTipType::XEquip, TargetItem());
}

// --- Icons that fly to the bag ---

bool XUTEquipPrompt::DoPromptItem(const Item& item, uint64_t Count, float delay) {
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row || !LogicUI() || IsSoonSold(*item))
        return false;
    const SceneObject& start = *LogicUI()->ItemPromptCell;
    std::optional<Vector3> bag = ask::bagButtonPlace();
    SceneObject* cell = bag ? PoolManager::SP().Pop(start.Name()) : nullptr;
    if (!cell)
        return true;
    cell->SetParentKeepLocal(start.Parent());
    SceneObject& picture = *cell->Find("ActionIcon");
    auto* icon = picture.GetComponent<XActionIcon>();
    if (!icon) {
        icon = picture.AddComponent<XActionIcon>();
        icon->BindParts();
    }
    XActionIcon::Look look = XActionIcon::Look::Of(*item);
    look.count = static_cast<int64_t>(Count);
    look.isTouchable = false;
    icon->SetSprite(look);
    icon->EndEffects();

    // Across and down are two motions, so that the template can bend the way.
    cell->SetActive(true);
    Vector3 from = start.LocalPosition(), to = start.Parent()->PointToLocal(*bag);
    Fly(picture, Vector3(0), Vector3(0, to.y - from.y, 0), delay);
    Fly(*cell, from, Vector3(to.x, from.y, 0), delay);
    if (auto* shrinks = picture.GetComponent<ScaleTween>())
        shrinks->Restart();
    if (auto* way = cell->GetComponent<PositionTween>())
        way->onFinished.Set([](Tween* tween) { PoolManager::SP().Push(tween->Owner().Name(), &tween->Owner()); });
    return true;
}

DESCRIBE(XUTEquipPrompt) {
    METHOD(LogicUI);
    PROPERTY(mTargetItem, TargetItem, SetTargetItem);
    METHOD(DoPromptEquipSeconds);
    METHOD(DoClearEquip);
    METHOD(OnClickHandleBtn);
    METHOD(DoPromptItem);
}

} // namespace client
