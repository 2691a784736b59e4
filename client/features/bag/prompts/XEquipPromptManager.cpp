#include "client/features/bag/prompts/XEquipPromptManager.h"

#include <algorithm>

#include "client/app/Turns.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/core/Forgets.h"
#include "client/features/bag/prompts/XUTEquipPrompt.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/stories/StoryItemManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XDynamicAttrMgr.h"
#include "core/EPD.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr double secondsBetweenIcons = 0.199; // 0.2, of which six frames may fall short by a hair
constexpr uint16_t firstWeapons[] = {1021, 2021, 3021};

int TypeOf(const XUserItem& item) {
    const XCfgItem* row = item.CfgItem();
    return row ? row->ItemType() : 0;
}

const Turn g_breathe(AppFrame::XEquipPromptManager, [] { XEquipPromptManager::SP().Breathe(); });
const Forgets g_left([] { XEquipPromptManager::SP().Reset(); });

const Answers g_promptItem(ask::promptItem, [](const std::shared_ptr<XUserItem>& item, bool isGain, int count) {
    XEquipPromptManager::SP().DoPrompt(item, isGain, static_cast<uint64_t>(std::max(0, count)));
});
const Answers g_promptGain(ask::promptGain, [](int item, int count) {
    XEquipPromptManager::SP().DoPrompt(ItemFunc::MakeItem(static_cast<uint32_t>(item)), true,
                                       static_cast<uint64_t>(count));
});

} // namespace

XEquipPromptManager::XEquipPromptManager() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XEquipPromptManager::OnBodyEquipChange), {EEvent::Equip_TakeOn});
    events.AddHandler(Unpacked(this, &XEquipPromptManager::onPlayerLevelChange),
                      {EEvent::Main_PropLevel, EEvent::Main_PropFight});
    events.AddHandler(Unpacked(this, &XEquipPromptManager::ShowEquipPrompt), {EEvent::StoryEnd});
}

XUTEquipPrompt* XEquipPromptManager::Window() {
    return dynamic_cast<XUTEquipPrompt*>(XUIManager::SP().GetUIControl(EUIPanel::eEquipPromptUI));
}

bool XEquipPromptManager::IsSpecial(const XUserItem& item) {
    return std::ranges::find(firstWeapons, item.wItemId) != std::end(firstWeapons);
}

void XEquipPromptManager::Reset() {
    EquipLists.clear();
    ItemLists.clear();
    LastPlayerCircle = LastPlayerLevel = -1;
    if (XUTEquipPrompt* window = Window())
        window->DoClearEquip();
}

void XEquipPromptManager::Breathe() {
    double now = Frame::Time();
    if (now - LastUpdateTick >= 1) {
        LastUpdateTick = now;
        ShowEquipPromptSeconds();
    }
    if (ItemLists.empty() || now - LastFlyTick < secondsBetweenIcons)
        return;
    XUTEquipPrompt* window = Window();
    if (!window)
        return;
    LastFlyTick = now;
    if (!window->LogicUI()) {
        SendEvent(EEvent::UI_Show, EUIPanel::eEquipPromptUI);
        return; // they wait for it
    }
    FlyItem next = std::move(ItemLists.front());
    ItemLists.pop_front();
    ShowItemPrompt(next.Item, next.Count);
}

// --- What is offered ---

void XEquipPromptManager::DoPrompt(const Item& item, bool newItem, uint64_t count) {
    if (!item || !Offer(item) || !newItem)
        return;
    if (ItemLists.size() >= mostFlying)
        ItemLists.pop_front();
    ItemLists.push_back({item, count});
}

// False when something at least as good is offered already.
bool XEquipPromptManager::Offer(const Item& item) {
    const XCfgItem* row = item->CfgItem();
    if (!row || row->ShowPrompt() == 0 || !ItemFunc::GetCanUseUseItem(item, false))
        return true;
    if (item->isEquipment()) {
        // What he has just taken off comes back to the bag, too.
        if (ItemFunc::CompareEquip(item) < 1 || OwnItems().IsBagFull() ||
            XEquipManager::SP().IsInUnEquipList(item->series))
            return true;
        if (!Outdoes(item))
            return false;
    } else if (row->ShowPrompt() != 1) {
        return true;
    }
    EquipLists.push_back({item, ItemFunc::CheckPlayerPropertyEnough(item)});
    ShowSpecialFrist();
    ShowEquipPrompt();
    return true;
}

// Takes the place of weaker offers for the same part of the body.
bool XEquipPromptManager::Outdoes(const Item& item) {
    auto isRival = [type = TypeOf(*item)](const Item& other) { return other && TypeOf(*other) == type; };
    XUTEquipPrompt* window = Window();
    Item shown = window && isRival(window->TargetItem()) ? window->TargetItem() : nullptr;
    auto isBetterThan = [&item](const Item& other) { return ItemFunc::CompareEquipPower(item, other) >= 1; };
    for (const EquipCellItem& waiting : EquipLists) {
        if (isRival(waiting.item) && !isBetterThan(waiting.item))
            return false;
    }
    if (shown && !isBetterThan(shown))
        return false;
    std::erase_if(EquipLists, [&](const EquipCellItem& waiting) { return isRival(waiting.item); });
    if (shown)
        window->DoClearEquip();
    return true;
}

void XEquipPromptManager::ShowSpecialFrist() {
    auto isSpecial = [](const EquipCellItem& waiting) { return IsSpecial(*waiting.item); };
    if (std::ranges::none_of(EquipLists, isSpecial))
        return;
    std::erase_if(EquipLists, std::not_fn(isSpecial));
    LeftTime = 0;
    if (XUTEquipPrompt* window = Window())
        window->SetTargetItem(nullptr);
}

// Nobody sees it while a story plays.
void XEquipPromptManager::ShowEquipPrompt() {
    XUTEquipPrompt* window = StoryItemManager::SP().story ? nullptr : Window();
    while (window && !window->TargetItem() && !EquipLists.empty()) {
        EquipCellItem next = EquipLists.front();
        EquipLists.erase(EquipLists.begin());
        if (window->DoPromptEquip(next))
            ShowEquipPromptSeconds();
    }
}

void XEquipPromptManager::ShowEquipPromptSeconds() {
    XUTEquipPrompt* window = Window();
    if (!window || !window->TargetItem())
        return;
    if (StoryItemManager::SP().story)
        window->CurrShowTick = Frame::Time();
    LeftTime = ShowPromptTime - static_cast<float>(Frame::Time() - window->CurrShowTick);
    window->DoPromptEquipSeconds(LeftTime);
}

void XEquipPromptManager::ShowItemPrompt(const Item& item, uint64_t count) {
    if (XUTEquipPrompt* window = Window())
        window->DoPromptItem(item, count, 0);
}

// --- What changes an offer ---

void XEquipPromptManager::OnBodyEquipChange() {
    XUTEquipPrompt* window = Window();
    if (window && window->TargetItem() && ItemFunc::CompareEquip(window->TargetItem()) < 1)
        window->DoClearEquip();
}

// What lies in the bag and can be used from now on.
void XEquipPromptManager::onPlayerLevelChange(const XDynamicAttrMgr* changes) {
    if (!changes || !(changes->Has(EPD::PROP_CREATURE_LEVEL) || changes->Has(EPD::PROP_ACTOR_CIRCLE)))
        return;
    int circle = ask::ownAttribute(EPD::PROP_ACTOR_CIRCLE), level = ask::ownAttribute(EPD::PROP_CREATURE_LEVEL);
    int oldCircle = std::exchange(LastPlayerCircle, circle), oldLevel = std::exchange(LastPlayerLevel, level);
    if (oldCircle == -1 || oldLevel == -1 || (oldCircle == circle && oldLevel == level))
        return;
    int vocation = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    for (int pos = 0; XItemManager::IsPosValid(XItemManager::Bag, pos); ++pos) {
        Item item = OwnItems().GetItem(XItemManager::Bag, pos);
        const XCfgItem* row = item ? item->CfgItem() : nullptr;
        if (row && (item->isEquipment() || row->ShowPrompt() == 1) &&
            !ItemFunc::GetCanUseUseItem(item, vocation, oldCircle, oldLevel, false) &&
            ItemFunc::GetCanUseUseItem(item, vocation, circle, level, false))
            DoPrompt(item, false, item->btCount);
    }
}

DESCRIBE(EquipCellItem) {
    FIELD(item);
    FIELD(isCanotWear);
}

DESCRIBE(XEquipPromptManager) {
    METHOD(Sp);
    FIELD(ShowPromptTime);
    FIELD(EquipLists);
    FIELD(LeftTime);
    METHOD(DoPrompt);
    METHOD(ShowEquipPrompt);
    METHOD(ShowEquipPromptSeconds);
    METHOD(ShowItemPrompt);
    METHOD(ShowSpecialFrist);
    METHOD(Reset);
}

} // namespace client
