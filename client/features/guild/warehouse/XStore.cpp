/*
 * Draws the guild's warehouse as a grid of slots and lets a leader mark many things and destroy
 * them together. refreshCurContent copies GuildManager's list into _filterList, and FillCell turns
 * a slot's place into an entry of it. curGuildStoreState decides what a tap does and whether
 * protected things are left out. A new choice in a drop-down list changes _filterCondition, marks
 * everything anew and draws again. refreshStartView starts the listeners and Hide ends them.
 */
#include "client/features/guild/warehouse/XStore.h"

#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/StoreFilters.h"
#include "client/slots/BagSlots.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/AttributeChanges.h"

namespace client {

namespace {

constexpr int onlyOfficersText = 14276, destroyText = 638300;
constexpr int capacity = 600;
constexpr uint8_t destroy = 0; // what is done with the warehouse

// What the lists offer to protect: things from that quality or with so many stars on.
struct Protection {
    int text;
    int quality, stars; // 0 is none
};
// The index of an entry is the value that the drop-down lists carry and that _filterCondition
// stores, so moving an entry means changing the index lists below. Index 1 protects from quality 5
// up, index 4 from one star up. Index 0 has to stay the one without protection, because
// _filterCondition starts out with zeros.
constexpr Protection protections[] = {{13158, 0, 0}, {13155, 5, 0}, {13156, 4, 0}, {13157, 3, 0},
                                      {14790, 0, 1}, {14731, 0, 3}, {14732, 0, 2}};
constexpr int nothing = 0;
// In the order in which the player reads them: qualities 5, 4, 3 and none, then three stars, two,
// one and none. The stars read 5, 6, 4 because the table has three stars before two.
constexpr int byQuality[] = {1, 2, 3, nothing}, byStars[] = {5, 6, 4, nothing};

bool Protects(int protection, const XUserItem& item, const XCfgItem& row) {
    const Protection& chosen = protections[protection];
    // The tests against 0 are needed: without them an entry that asks for no stars would protect
    // everything, since each count of stars is at least 0. Index 5 asks for three stars and no
    // quality, so a thing with two stars isn't protected, whatever its quality.
    return (chosen.quality > 0 && row.QualityLevel() >= chosen.quality) ||
           (chosen.stars > 0 && item.starLevel >= chosen.stars);
}

void Fill(DropDown& list, std::span<const int> offered) {
    std::vector<DropDownItem> items;
    for (int protection : offered)
        items.push_back({std::string(XStringManager::SP().GetString(protections[protection].text)), protection});
    list.SetItems(std::move(items));
    list.ChooseValue(nothing);
}

} // namespace

// While things are chosen, a tap marks one or takes the mark off.
class XStore::Cell final : public XBankActionIcon {
public:
    // Set in OnCreate as soon as the slot is made; ClickIcon relies on it.
    XStore* store = nullptr;

    void ClickIcon(SceneObject* icon) override {
        if (store->curGuildStoreState == GuildStoreState::destory)
            store->Flip(GetActionIcon()->GetUserItem());
        else
            XBankActionIcon::ClickIcon(icon);
    }
};

void XStore::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"check_1/Label", 8050},
                              {"check_2/Label", 626500},
                              {"StoreLabel", 11554},
                              {"VolumeText", 13272},
                              {"contributeTitle", 13273},
                              {"operRecord/Label", 13274},
                              {"LotDestory/Label", 13283},
                              {"CancelDestory/Label", 13284},
                              {"DeatoryEquip/Label", 13285}});
    // The boxes are numbered from 1 and the kinds from 0, so the kind with value 0 belongs to
    // "check_1". A box that the layout lacks adds no filter.
    for (auto kind : {GuildStoreCheckFlag::ShowExchange, GuildStoreCheckFlag::ShowMyVocation}) {
        if (SceneObject* box = root->Find("check_" + std::to_string(static_cast<int>(kind) + 1)))
            m_checkList.push_back(std::make_unique<CheckItem>(kind, *box));
    }
    PrepareButtons();
    PrepareLists();
    FillFirstLine(m_list.Get());
    auto make = [this](SceneObject& line, int column) -> std::unique_ptr<XBaseActionIcon> {
        SceneObject& object = *line.Find("cell" + std::to_string(column));
        auto cell = MakeSlot<Cell>(object);
        cell->store = this;
        // A slot may come without a mark; FillCell tests for it before switching it.
        if (const SceneObject* mark = object.Find("SelectIcon"))
            cell->GetActionIcon()->SelectIcon = mark->GetComponent<Sprite>();
        return cell;
    };
    m_lines.Create(m_list.Get(), slotsInLine, make,
                   [this](XBaseActionIcon& cell, int place) { FillCell(cell, place); });
}

void XStore::PrepareButtons() {
    OnTap(_logBtn, [] { SendEvent(EEvent::GuildStateChange, EGuildState::GuildEvent); });
    OnTap(_lotDestoryBtn, {this, &XStore::BeginToDestroy});
    // Through SwitchBoth, so that the pack beside the warehouse gets its button back, too.
    OnTap(_cancelDestoryBtn, {this, [this] { SwitchBoth(GuildStoreState::normal); }});
    OnTap(_destoryEquipBtn, {this, &XStore::DestroyMarked});
}

void XStore::PrepareLists() {
    auto prepare = [this](const Ref<DropDown>& list, size_t number, std::span<const int> offered) {
        if (!list)
            return;
        // Filled before the handler is set. The handler refreshes m_lines, and OnCreate creates
        // those only after PrepareLists.
        Fill(*list, offered);
        list->onChange.Set({this, [this, number](DropDown* changed, int) {
                                // number is 0 for the list of qualities and 1 for the list of
                                // stars. MarkAll has to follow the new condition and precede the
                                // drawing, which shows the marks. Marks that the player set or
                                // took off by hand are lost here.
                                _filterCondition[number] = changed->ChosenValue().As<int>();
                                MarkAll();
                                refreshCurContent();
                            }});
    };
    prepare(_popupList1, 0, byQuality);
    prepare(_popupList2, 1, byStars);
}

void XStore::refreshStartView() {
    // Ended first, so that a second call without Hide in between doesn't leave two sets of
    // listeners.
    m_listening.End();
    m_listening.Add(Unpacked(this, &XStore::OnListUpdate), {EEvent::Guild_StoreListUpdate});
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_GUILDEXP, {this, &XStore::ShowContribution}),
                    {EEvent::Main_PropNumber});
    ShowContribution();
    switchState(GuildStoreState::normal);
    m_lines.ResetScroll();
}

void XStore::Hide() {
    m_listening.End();
    if (_exchangePanel)
        _exchangePanel->setActive(false);
}

void XStore::switchState(GuildStoreState state) {
    bool isDestroying = state == GuildStoreState::destory;
    curGuildStoreState = state;
    for (const Ref<SceneObject>* usual : {&_lotDestoryBtn, &_check1Obj})
        SetShown(*usual, !isDestroying);
    for (const Ref<SceneObject>* extra : {&_cancelDestoryBtn, &_destoryEquipBtn, &m_popUps})
        SetShown(*extra, isDestroying);
    for (const Ref<Label>* label : {&contributeLabel, &contributeTitle}) {
        if (*label)
            (*label)->SetEnabled(!isDestroying);
    }
    for (const Ref<DropDown>* list : {&_popupList1, &_popupList2}) {
        if (*list)
            (*list)->Close();
    }
    if (isDestroying && _popupList2)
        _popupList2->ChooseValue(nothing);
    // Marks come before the drawing because FillCell reads them. They are made in the normal state
    // as well, but FillCell shows them only while things are chosen for destruction.
    MarkAll();
    refreshCurContent();
}

// --- What it shows ---

void XStore::ShowContribution() {
    if (contributeLabel)
        contributeLabel->SetText(std::to_string(ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP)));
    if (_exchangePanel)
        _exchangePanel->setContributeValue();
}

// In the normal state everything goes into _filterList, otherwise only what isn't protected.
// OnListUpdate comes here without MarkAll: a mark taken off by hand stays off, and a thing that
// arrives in the meantime appears unmarked.
void XStore::refreshCurContent() {
    _filterList.clear();
    for (const GuildStoreData& entry : GuildManager::SP().ShowDataList()) {
        if (curGuildStoreState == GuildStoreState::normal || !IsProtected(*entry.item))
            _filterList.push_back(entry.item);
    }
    m_lines.Refresh();
    // Counts the whole warehouse, not _filterList, so protecting things doesn't change the number.
    if (_volumeValueLab)
        _volumeValueLab->SetText(fmt::format("{}/{}", GuildManager::SP().getStoreLength(), capacity));
}

// What a ticked box leaves out leaves a gap.
void XStore::FillCell(XBaseActionIcon& cell, int place) {
    // Places beyond the end of _filterList get an empty slot.
    Item item = place < std::ssize(_filterList) ? _filterList[static_cast<size_t>(place)] : nullptr;
    if (const XCfgItem* row = item ? item->CfgItem() : nullptr; row && IsFiltered(*row))
        item = nullptr;
    ShowThing(cell, item, ActionIcon_Type::ActionIcon_Bank, place);
    // The item is tested first because a gap has none. So a gap shows no mark, even if the thing
    // left out is still in m_marked.
    if (const Ref<Sprite>& mark = cell.GetActionIcon()->SelectIcon)
        mark->Owner().SetActive(item && curGuildStoreState == GuildStoreState::destory &&
                                m_marked.contains(item->series));
}

bool XStore::IsFiltered(const XCfgItem& row) const {
    // One ticked box that the thing doesn't pass is enough to leave it out; with two ticked it has
    // to pass both.
    return std::ranges::any_of(m_checkList, [&row](const std::unique_ptr<CheckItem>& box) {
        return box->IsCheck() && !GuildManager::Passes(row, box->Kind());
    });
}

void XStore::showExchangePanel(int goodId) {
    if (!m_exchangeRoot)
        return;
    // Made at the first request and kept from then on. Until then ShowContribution and Hide find
    // no panel and skip it.
    if (!_exchangePanel) {
        _exchangePanel = std::make_unique<XStoreExchangePanel>();
        _exchangePanel->initUI(m_exchangeRoot.Get());
    }
    _exchangePanel->refreshInfo(goodId);
}

// --- Many at once ---

void XStore::SwitchBoth(GuildStoreState state) {
    switchState(state);
    if (_xpack)
        _xpack->switchState(state);
}

void XStore::BeginToDestroy(SceneObject*) {
    if (GuildManager::SP().IsMeLeader())
        SwitchBoth(GuildStoreState::destory);
    else
        Tell(ENotice_Type::ENoitce_Type_CenterTip, onlyOfficersText);
}

// What the guild always offers can't be destroyed at all.
bool XStore::IsProtected(const XUserItem& item) const {
    // One of the two lists is enough to protect. With "from quality 4" and "from one star" chosen,
    // a thing of quality 2 with one star stays out of the marks.
    return GuildManager::IsDefaultGood(item.wItemId) || std::ranges::any_of(_filterCondition, [&item](int chosen) {
               return Protects(chosen, item, *item.CfgItem());
           });
}

void XStore::MarkAll() {
    m_marked.clear();
    for (const GuildStoreData& entry : GuildManager::SP().ShowDataList()) {
        if (!IsProtected(*entry.item))
            m_marked.insert(entry.item->series);
    }
}

void XStore::Flip(const Item& item) {
    // erase returns how many it removed: 1 means that the mark was there and is now off, 0 that it
    // has to be set. An empty slot has no item and changes nothing.
    if (item && m_marked.erase(item->series) == 0)
        m_marked.insert(item->series);
    m_lines.Refresh();
}

// Only what is seen, or would be after scrolling.
void XStore::DestroyMarked(SceneObject*) {
    std::vector<CGuildRemoveItemToBag::data_t> things;
    for (const Item& item : _filterList) {
        // _filterList still holds what a ticked box blanks out in FillCell, so the boxes are asked
        // again. Otherwise a marked thing would be destroyed behind an empty slot. Marks whose
        // thing has left the warehouse find no entry here and drop out.
        if (m_marked.contains(item->series) && !IsFiltered(*item->CfgItem()))
            things.push_back({.series = item->series, .num = 0});
    }
    if (things.empty())
        return;
    // The question holds a copy, so what is destroyed matches the number asked about, even if
    // marks or the list change before the answer.
    AskPlayer(XStringManager::SP().Format(destroyText, static_cast<int>(things.size())),
              [things] { GuildFunction::RemoveItemToBag(destroy, things); });
}

DESCRIBE(XStore) {
    CHILD(m_list).At("ItemPanel/panel");
    CHILD(_volumeValueLab).At("VolumeValue");
    CHILD(contributeLabel).At("contribute");
    CHILD(contributeTitle).At("contributeTitle");
    CHILD(_check1Obj).At("check_1");
    CHILD(_logBtn).At("operRecord");
    CHILD(_lotDestoryBtn).At("LotDestory");
    CHILD(_cancelDestoryBtn).At("CancelDestory");
    CHILD(_destoryEquipBtn).At("DeatoryEquip");
    CHILD(m_popUps).At("PopUpPanel");
    CHILD(_popupList1).At("PopUpPanel/PopUpList1");
    CHILD(_popupList2).At("PopUpPanel/PopUpList2");
    CHILD(m_exchangeRoot).At("ExchangePanel");
}

} // namespace client
