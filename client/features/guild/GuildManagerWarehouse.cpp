// What the guild owns, and what the player could give it.
#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/StoreFilters.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "tables/XCfgGuild.h"
#include "tables/XCfgGuildParma.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int floorRow = 4;
constexpr int lastGear = 10; // the types of things from 1 to this are the ten parts that can be strengthened

} // namespace

// --- The warehouse ---

void GuildManager::GetGuildStoreListResp(const SGuildGetGuildStoreListResp& message) {
    if (message.page == 1)
        m_storeDataDic.clear();
    for (size_t place = 0; place < message.data.size(); ++place) {
        const SGuildGetGuildStoreListResp::data_t& record = message.data[place];
        Item item = XUserItem::Read(record.userItemData, "GetGuildStoreListResp");
        if (!item)
            continue;
        item->ItemIndex = static_cast<uint16_t>(place);
        m_storeDataDic[{message.page, place}] = {std::move(item), record.playerId, record.nType, record.nMoney,
                                                 std::string(record.playerName)};
    }
    ReSetShowStoreList();
}

void GuildManager::ReSetShowStoreList() {
    m_showDataList.clear();
    for (int itemId : getGuildDefaultGood())
        m_showDataList.push_back({.item = std::make_shared<XUserItem>(static_cast<uint16_t>(itemId))});
    auto offered = static_cast<ptrdiff_t>(m_showDataList.size());
    for (const auto& [place, stored] : m_storeDataDic) {
        const XCfgItem& row = *stored.item->CfgItem();
        auto isLeftOut = [&row](GuildStoreCheckFlag filter) {
            return ask::isCheckInGuildUI(filter) && !Passes(row, filter);
        };
        if (!isLeftOut(GuildStoreCheckFlag::ShowExchange) && !isLeftOut(GuildStoreCheckFlag::ShowMyVocation))
            m_showDataList.push_back(stored);
    }
    std::stable_sort(m_showDataList.begin() + offered, m_showDataList.end(),
                     [](const GuildStoreData& x, const GuildStoreData& y) {
                         return XItemManager::Comparison(*x.item, *y.item) < 0;
                     });
    SendEvent(EEvent::Guild_StoreListUpdate);
}

GuildManager::Item GuildManager::GetStoreData(int index) const {
    return index >= 0 && index < getStoreLength() ? m_showDataList[static_cast<size_t>(index)].item : nullptr;
}

std::vector<int> GuildManager::getGuildDefaultGood() {
    const XCfgGuild* store = XCfgGuildMgr::SP().GetConfig(1);
    return store ? std::vector<int>(store->storeGood().begin(), store->storeGood().end()) : std::vector<int>();
}

bool GuildManager::IsDefaultGood(int itemId) {
    return std::ranges::count(getGuildDefaultGood(), itemId) > 0;
}

bool GuildManager::Passes(const XCfgItem& row, GuildStoreCheckFlag filter) {
    switch (filter) {
    case GuildStoreCheckFlag::ShowExchange:
        return ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP) >= row.ContributeBuy();
    case GuildStoreCheckFlag::ShowMyVocation:
        return ask::ownAttribute(EPD::PROP_ACTOR_VOCATION) == row.UseVocation();
    default:
        return true;
    }
}

void GuildManager::OnGuildCheckUpdate(int, Arguments args) {
    auto kind = static_cast<GuildStoreCheckFlag>(args.empty() ? -1 : args[0].To<int>().value_or(-1));
    if (kind == GuildStoreCheckFlag::ShowExchange || kind == GuildStoreCheckFlag::ShowMyVocation)
        ReSetShowStoreList();
}

// --- What he could give ---

std::optional<GuildManager::Floor> GuildManager::GivenFloor() {
    const XCfgGuildParma* row = XCfgGuildParmaMgr::SP().GetConfig(floorRow);
    if (!row || row->Value1().size() < 2)
        return std::nullopt;
    return Floor{row->Value1()[0], row->Value1()[1]};
}

void GuildManager::SetGuildList() {
    m_packDataDic.clear();
    std::optional<Floor> floor = GivenFloor();
    for (int place = 0; floor && XItemManager::IsPosValid(XItemManager::Bag, place); ++place) {
        Item item = OwnItems().GetItem(XItemManager::Bag, place);
        const XCfgItem* row = item ? item->CfgItem() : nullptr;
        if (row && row->ItemType() >= 1 && row->ItemType() <= lastGear && !item->IsBinding() &&
            row->EquipLevel() >= floor->equipLevel && row->QualityLevel() >= floor->quality)
            m_packDataDic.push_back({place, item});
    }
}

IndexItem GuildManager::GetPackData(int index) const {
    return index >= 0 && index < GetPackCount() ? m_packDataDic[static_cast<size_t>(index)] : IndexItem();
}

void GuildManager::UpdatePackItem(const Item& data) {
    for (IndexItem& entry : m_packDataDic) {
        if (data && entry.userItem->series == data->series)
            entry.userItem = data;
    }
}

} // namespace client
