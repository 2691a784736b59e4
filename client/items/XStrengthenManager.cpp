/*
 * Finds the table rows that tell what strengthening brings, and holds the gems that are worn, by
 * place. Each lookup narrows a table to one vocation or line and then searches that by level.
 * Scripts reach the same lookups through wrappers that turn the row into a form they can read. The
 * gems live in one map that takes only real things, tells listeners of each gem put on or taken
 * off, and is emptied when strengthening is to be forgotten.
 */
#include "client/items/XStrengthenManager.h"

#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/items/ScriptRows.h"
#include "client/items/XItemManager.h"
#include "client/ui/XUIManager.h"
#include "tables/XCfgStrengthen.h"

namespace client {

namespace {

// The manager is fetched only when the callback runs, not while this object is built at the start
// of the program.
const Forgets g_gems(Forgetting::Strengthen, [] { XStrengthenManager::SP().Reset(); });

} // namespace

const XCfgStrongAttr* XStrengthenManager::GetFrontStrongCfg(uint32_t vocation, uint32_t level) const {
    auto rows = XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(static_cast<int>(vocation));
    // Relies on the vocation's rows rising by level; otherwise the first match wouldn't be the
    // nearest.
    auto row = std::ranges::find_if(rows, [=](const auto* tier) { return tier->StrengthenLevel() >= level; });
    if (row == rows.end())
        return nullptr;
    // With rows for 10, 20 and 30, a sum of 25 stops at 30 and steps back to 20, while 20 is taken
    // as it is. A sum of 5 gets the row for 10, as there is none before it.
    return row == rows.begin() || (*row)->StrengthenLevel() == level ? *row : *(row - 1);
}

const XCfgStrongAttr* XStrengthenManager::GetNextStrongCfg(uint32_t vocation, uint32_t level) const {
    auto rows = XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(static_cast<int>(vocation));
    // Strictly above, so a sum of exactly 20 gets the row for 30.
    auto row = std::ranges::find_if(rows, [=](const auto* tier) { return tier->StrengthenLevel() > level; });
    return row == rows.end() ? nullptr : *row;
}

std::vector<const XCfgStrongAttr*> XStrengthenManager::GetStrongCfgList(uint32_t vocation) const {
    auto rows = XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(static_cast<int>(vocation));
    // Copies the pointers only; the rows stay the table's.
    return {rows.begin(), rows.end()};
}

const XCfgStrongAttr* XStrengthenManager::GetStrongCfg(uint32_t vocation, uint32_t level) const {
    auto rows = XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(static_cast<int>(vocation));
    auto row = std::ranges::find(rows, level, &XCfgStrongAttr::StrengthenLevel);
    return row == rows.end() ? nullptr : *row;
}

const XCfgStrengthen* XStrengthenManager::GetStrengthenCfg(uint32_t, uint32_t strengId, uint32_t level) const {
    auto line = XCfgStrengthenMgr::SP().Where<&XCfgStrengthen::StrengthenID>(static_cast<int>(strengId));
    // The vocation plays no part. A level of 257 is cut to 1 and finds the row of level 1.
    auto row = std::ranges::find(line, static_cast<uint8_t>(level), &XCfgStrengthen::StrengthenLevel);
    return row == line.end() ? nullptr : *row;
}

void XStrengthenManager::SetStrongItemInfo(int nBox, int nIndex) {
    m_nBox = nBox;
    m_nIndex = nIndex;
}

void XStrengthenManager::AddDiamondList(uint8_t pos, const Item& item) {
    // A place that is taken isn't overwritten, and then no event goes out. Refusing null here is
    // what lets TakeOffDiamond read each gem unchecked.
    if (item && m_DiamondList.try_emplace(pos, item).second)
        SendEvent(EEvent::Strengthen_TakeOnOffDiamond, pos);
}

void XStrengthenManager::TakeOffDiamond(uint64_t handle) {
    auto worn = std::ranges::find_if(m_DiamondList, [handle](const auto& gem) { return gem.second->series == handle; });
    if (worn == m_DiamondList.end())
        return;
    // A copy, as both are needed after the entry is gone. Erasing by place also holds up if a
    // listener of the first event has changed the map, when the iterator might no longer be good.
    auto [pos, item] = *worn;
    // Whoever hears of it still finds it worn.
    SendEvent(EEvent::Equip_TakeOff, item);
    m_DiamondList.erase(pos);
    // Sent after the erasing, so that listeners find the place empty.
    SendEvent(EEvent::Strengthen_TakeOnOffDiamond, pos);
}

XStrengthenManager::Item XStrengthenManager::GetDiamondItem(uint8_t pos) const {
    auto worn = m_DiamondList.find(pos);
    return worn == m_DiamondList.end() ? nullptr : worn->second;
}

void XStrengthenManager::UpgradeResult(uint8_t result) {
    SendEvent(EEvent::Strengthen_DiamondCombineResult, result);
}

void XStrengthenManager::Reset() {
    // No event tells of this, and the thing chosen for the forge stays chosen.
    m_DiamondList.clear();
}

// --- For scripts ---

template <auto lookUp>
XStrengthenManager::ScriptRow XStrengthenManager::ScriptStrongCfg(uint32_t vocation, uint32_t level) const {
    // The lookup is a template argument, so one body serves all three that take a vocation and a
    // level.
    return MakeScriptRow(XCfgStrongAttrMgr::SP(), (this->*lookUp)(vocation, level));
}

std::vector<XStrengthenManager::ScriptRow> XStrengthenManager::ScriptStrongCfgList(uint32_t vocation) const {
    std::vector<ScriptRow> rows;
    for (const XCfgStrongAttr* row : GetStrongCfgList(vocation))
        rows.push_back(MakeScriptRow(XCfgStrongAttrMgr::SP(), row));
    return rows;
}

XStrengthenManager::ScriptRow XStrengthenManager::ScriptStrengthenCfg(uint32_t vocation, uint32_t strengId,
                                                                      uint32_t level) const {
    return MakeScriptRow(XCfgStrengthenMgr::SP(), GetStrengthenCfg(vocation, strengId, level));
}

DESCRIBE(XStrengthenManager) {
    METHOD(Sp);
    self.Method<&Self::ScriptStrongCfgList>("GetStrongCfgList");
    // Scripts use the names of the plain lookups but get the wrapped rows.
    self.Method<&Self::ScriptStrongCfg<&Self::GetStrongCfg>>("GetStrongCfg");
    self.Method<&Self::ScriptStrongCfg<&Self::GetFrontStrongCfg>>("GetFrontStrongCfg");
    self.Method<&Self::ScriptStrongCfg<&Self::GetNextStrongCfg>>("GetNextStrongCfg");
    self.Method<&Self::ScriptStrengthenCfg>("GetStrengthenCfg");
    METHOD(SetStrongItemInfo);
    METHOD(GetStrongItemBox);
    METHOD(GetStrongItemIndex);
    METHOD(AddDiamondList);
    METHOD(TakeOffDiamond);
    METHOD(GetDiamondItem);
    METHOD(UpgradeResult);
    METHOD(Reset);
}

} // namespace client
