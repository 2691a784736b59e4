#include "client/items/XEquipManager.h"

#include <algorithm>

#include "client/core/ask/Forge.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/items/FightPower.h"
#include "client/items/OwnThings.h"
#include "client/items/ScriptRows.h"
#include "client/items/XItemManager.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "core/EPD.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgGemAddAttr.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

constexpr int dotDelay = 30;                             // frames; things often come many at once
constexpr int strongParts = 10;                          // from the first on
constexpr int legendDayParam = 43, combineDayParam = 60; // of GameParam

const Answers g_setCharacterPage(ask::setCharacterPage, [](int page) { XEquipManager::SP().SetRolePropPage(page); });
const Forgets g_gear(Forgetting::Equip, [] { XEquipManager::SP().ReSet(); });

uint8_t ByteAt(const std::vector<uint8_t>& list, int64_t index) {
    return static_cast<size_t>(index) < list.size() ? list[static_cast<size_t>(index)] : uint8_t{0};
}

uint8_t GemOf(const std::vector<uint8_t>& gems, int part, int socket) {
    return ByteAt(gems, int64_t{part} * XEquipManager::GEM_NUM + socket);
}

void SetDot(int dot, bool isLit) {
    XIconTipManager::SP().RelRef(dot);
    if (isLit)
        XIconTipManager::SP().AddRef(dot);
}

// Whether the main player could use or wear it.
bool IsForHim(const XUserItem& item) {
    const XCfgItem* row = item.CfgItem();
    return item.isEquipment() && item.IsVocation() && ask::ownAttribute(EPD::PROP_ACTOR_CIRCLE) >= row->UseCircle() &&
           ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= row->UseLevel();
}

} // namespace

void XEquipManager::Init() {
    if (!std::exchange(m_isInit, true))
        XEventManager::SP().AddDelayHandler({this, &XEquipManager::OnBagCountChange}, EEvent::Bag_CountChange,
                                            dotDelay);
}

void XEquipManager::ReSet() {
    m_own = {};
    NeddShowBagItemId = 0;
}

void XEquipManager::SetIconTip() {
    SetDot(tagIconTip::enWashRefine, ask::canWashGear());
    SetDot(tagIconTip::enCompound, ask::canRefineGear());
}

// --- Places and parts ---

void XEquipManager::StrongListResp(const SEquipEquipPartDataResp& message) {
    m_own.strengthening.assign(message.strengthenData.begin(), message.strengthenData.end());
    m_own.blessings.assign(message.blessData.begin(), message.blessData.end());
    m_own.gems.assign(message.gemData.begin(), message.gemData.end());
    SendEvent(EEvent::StrengthenListUpdate);
}

void XEquipManager::ScriptStrongListResp(const Value& message) {
    if (message.IsNone())
        SendEvent(EEvent::StrengthenListUpdate);
    else
        StrongListResp(message.As<SEquipEquipPartDataResp>());
}

void XEquipManager::StrengthenResp(const SEquipStrengthenResp&) {
    SendEvent(EEvent::StrongEquipBack);
}

int XEquipManager::GetStrongData(int slot) const {
    return ByteAt(m_own.strengthening, slot);
}

int XEquipManager::GetBlessData(int slot) const {
    const std::vector<uint8_t>& bytes = m_own.blessings;
    size_t high = 2 * static_cast<size_t>(slot) + 1;
    return slot >= 0 && high < bytes.size() ? bytes[high] << 8 | bytes[high - 1] : 0;
}

uint8_t XEquipManager::GetGemDataBySlot(int slot) const {
    return ByteAt(m_own.gems, slot);
}

int XEquipManager::GetSlotPos(int itemType, int index) const {
    return static_cast<int>((int64_t{itemType} - 1) * GEM_NUM + index);
}

std::map<int, uint8_t> XEquipManager::GetGemDataByPart(int part, const Value& data) const {
    std::vector<uint8_t> gems = data.To<std::vector<uint8_t>>().value_or(m_own.gems);
    std::map<int, uint8_t> levels;
    for (int socket = 0; socket < GEM_NUM; ++socket)
        levels[socket] = GemOf(gems, part, socket);
    return levels;
}

int XEquipManager::GetTotalLevelByPart(int part) const {
    int sum = 0;
    for (int socket = 0; socket < GEM_NUM; ++socket)
        sum += GemOf(m_own.gems, part, socket);
    return sum;
}

int XEquipManager::GetTotalLevel() const {
    int sum = 0;
    for (int part = 0; part < strongParts; ++part)
        sum += GetTotalLevelByPart(part);
    return sum;
}

std::vector<std::shared_ptr<XLuaRow>> XEquipManager::GetGemAddAttr() const {
    XCfgGemAddAttrMgr& table = XCfgGemAddAttrMgr::SP();
    std::vector<std::shared_ptr<XLuaRow>> rows;
    for (const XCfgGemAddAttr* row :
         table.Where<&XCfgGemAddAttr::Vocation>(ask::ownAttribute(EPD::PROP_ACTOR_VOCATION)))
        rows.push_back(MakeScriptRow(table, row));
    return rows;
}

void XEquipManager::SetLegendEquipData(std::vector<uint8_t> data) {
    m_own.legends = std::move(data);
}

void XEquipManager::SetLegendEquipOneData(uint8_t index, uint8_t id) {
    if (m_own.legends && index < m_own.legends->size())
        (*m_own.legends)[index] = id;
}

bool XEquipManager::IsLegendEquipOpen() const {
    const XCfgGameParam* day = XCfgGameParamMgr::SP().GetConfig(legendDayParam);
    return day && day->ID() != 0 && day->Value() <= static_cast<float>(GlobalData::OpenDay());
}

bool XEquipManager::IsCombineOpen() const {
    const XCfgGameParam* lastDay = XCfgGameParamMgr::SP().GetConfig(combineDayParam);
    int days = GlobalData::CombineDays();
    return days >= 1 && lastDay && lastDay->Value() >= static_cast<float>(days);
}

void XEquipManager::PushConvertData(const Value& list) {
    std::optional<Exchanges> exchanges = list.IsNone() ? std::nullopt : list.To<Exchanges>();
    if (!exchanges)
        return;
    m_own.exchanges = std::move(exchanges);
    SendEvent(EEvent::FlushConvertPage);
}

// --- What has become of a piece ---

// False when he doesn't wear it.
template <class Change>
bool XEquipManager::ChangeWorn(uint64_t guid, Change change) {
    std::shared_ptr<XUserItem> item = OwnItems().GetEquipByGUID(guid);
    if (item)
        change(*item);
    return item != nullptr;
}

void XEquipManager::refreshLeftPanel() {
    for (const auto& item : OwnItems().GetEquips())
        SendEvent(EEvent::Item_ItemDataChange, int{XItemManager::Equip}, int{item->ItemIndex}, item);
}

void XEquipManager::equipForgeSuccess(const SEquipequipForgeBack& message) {
    if (!ChangeWorn(message.itemGuid,
                    [&](XUserItem& item) { item.suitLevel = static_cast<uint8_t>(message.suitLevel); }))
        return;
    refreshLeftPanel();
    SendEvent(EEvent::EQUIP_FORGE_SUCCESS, message.itemGuid);
}

bool XEquipManager::SetSocket(uint64_t guid, int pos, uint32_t jewelId) {
    bool isSet = false;
    ChangeWorn(guid, [&](XUserItem& item) {
        isSet = static_cast<size_t>(pos) < item.wHoles.size();
        if (isSet)
            item.wHoles[static_cast<size_t>(pos)] = static_cast<uint16_t>(jewelId);
    });
    if (isSet)
        refreshLeftPanel();
    return isSet;
}

void XEquipManager::equipSetJewelSuccess(const SEquipsetJewelBack& message) {
    if (SetSocket(message.equipGuid, message.pos, message.jewelId))
        SendEvent(EEvent::EQUIP_SET_JEWEL_SUCCESS, message.pos);
}

void XEquipManager::equipUpgradeJewelSuccess(const SEquipjewelUpGradeBack& message) {
    if (SetSocket(message.equipGuid, message.pos, message.jewelId))
        SendEvent(EEvent::EQUIP_UPGRADE_JEWEL_SUCCESS, message.pos);
}

void XEquipManager::equipDownJewelSuccess(const SEquipdownJewelBack& message) {
    if (SetSocket(message.equipGuid, message.pos, 0))
        SendEvent(EEvent::EQUIP_DOWN_JEWEL_SUCCESS, message.pos);
}

void XEquipManager::equipJingliangReuslt(const SEquipEquipJingliangResult& message) {
    bool isWorn = ChangeWorn(message.GUID, [&message](XUserItem& item) {
        item.godequiplv = message.godequiplv;
        item.diamonlv = message.diamonlv;
    });
    if (isWorn)
        SendEvent(EEvent::EquipJingliangResult, message.Resutl);
}

// --- What he has taken off ---

void XEquipManager::UnEquipList(uint64_t series) {
    if (!IsInUnEquipList(series))
        m_own.takenOff.push_back(series);
}

bool XEquipManager::IsInUnEquipList(uint64_t series) const {
    return std::ranges::find(m_own.takenOff, series) != m_own.takenOff.end();
}

// --- The most that a kind of thing can be worth ---

void XEquipManager::UpdateBestPowerEquips() {
    m_own.bestPowers.clear();
    for (uint32_t slot = 0; slot <= XItemManager::GetEndIndex(XItemManager::Equip); ++slot) {
        std::shared_ptr<XUserItem> item = OwnItems().GetItem(slot);
        if (!item || !IsForHim(*item))
            continue;
        float& best = m_own.bestPowers[item->CfgItem()->ItemType()];
        best = std::max(best, FightPowerOf(*item->CfgItem()));
    }
}

float XEquipManager::GetBestPower(int posType) const {
    auto best = m_own.bestPowers.find(posType);
    return best == m_own.bestPowers.end() ? 0 : best->second;
}

float XEquipManager::GetFightPower(const std::shared_ptr<XLuaRow>& cfgItem) const {
    const XCfgItem* row = RowOf(XCfgItemMgr::SP(), cfgItem, "Index");
    return row ? FightPowerOf(*row) : 0;
}

// --- What the scripts know of divine weapons ---

std::vector<NewDictionary> XEquipManager::GetShenBingInfo() {
    return lua::ShenBingUIManager::info();
}

std::optional<std::map<uint8_t, float>> XEquipManager::GetShenBingAddPowerValue() const {
    return lua::ShenBingUIManager::GetPowerAddValue();
}

} // namespace client
