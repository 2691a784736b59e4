#include "client/features/trade/treasure/XTreasureManager.h"

#include <algorithm>
#include <utility>

#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Treasure.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/ScriptRows.h"
#include "client/items/XItemManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/slots/Trades.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int foundSound = 10716;
constexpr int noRoomText = 1021, takeOutText = 11805;

const Answers g_huntedItem(ask::huntedItem, [](int place) { return XTreasureManager::SP().GetItembyPos(place); });
const Answers g_markTreasure(ask::markTreasure, [] { XTreasureManager::SP().CheckShowIconTip(); });
const Forgets g_hunt(Forgetting::Treasure, [] { XTreasureManager::SP().ClearData(); });

const XCfgHuntType* HuntRow(int kind) {
    return XCfgHuntTypeMgr::SP().GetConfig(kind);
}

// A dot at the end of a branch: it shines or it doesn't.
void SetDot(int number, bool isShining) {
    XIconTipManager& dots = XIconTipManager::SP();
    const IconTip* dot = dots.GetIconTipBy(number);
    if (dot && (dot->GetRef() > 0) != isShining)
        dots.Light(number, isShining);
}

template <class Records>
XTreasureManager::News ReadNews(const Records& records) {
    XTreasureManager::News news;
    for (const auto& record : records)
        news.push_back({std::string(record.date), std::string(record.name), record.id});
    return news;
}

} // namespace

void XTreasureManager::ClearData() {
    m_treasurePackList.clear();
    m_huntTreasureNews.clear();
    m_huntTreasureExNews.clear();
    mGetCount = 0;
}

// --- Hunts ---

int XTreasureManager::GetHuntMapCount() const {
    const XCfgHuntType* row = HuntRow(Unpaid);
    return row ? OwnItems().GetItemCountByDataID(static_cast<uint32_t>(row->cost())) : 0;
}

bool XTreasureManager::Hunt(int kind) {
    bool isPaid = kind == Multiple || (FreeTime == 0 && GetHuntMapCount() == 0);
    if (kind != Multiple)
        kind = isPaid ? Single : Unpaid;
    m_huntType = HuntRow(kind);
    if (!m_huntType)
        return true;
    XMainPlayer* player = XMainPlayer::Get();
    uint32_t yuanbao = player ? player->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_YUANBAO) : 0;
    if (isPaid && yuanbao < static_cast<uint32_t>(m_huntType->cost()))
        return false;
    HuntTreasureFunction::HuntTreasureReq(0, static_cast<uint8_t>(kind), static_cast<uint8_t>(m_huntType->times()));
    return true;
}

void XTreasureManager::HuntTreasureResp(const Message<SHuntTreasureHuntTreasureResp>& message) {
    if (!message)
        return;
    m_rewardList.assign(message->data.begin(), message->data.end());
    if (m_huntType && m_huntType->huntid() == Unpaid && GetHuntMapCount() == 0)
        m_huntType = HuntRow(Single);
    SendEvent(EEvent::TreasurePageChange, ETreasurePage::TreasureShowPage);
    XAudioManager::SP().PlayAudio(foundSound);
    hasShowTips = false;
    ShowDot();
}

void XTreasureManager::FreeTimeTreasure(const Message<SHuntTreasureSendFreeHuntTreasure>& message) {
    if (!message)
        return;
    FreeTime = message->FreeCount;
    SetDot(tagIconTip::enFreeTreasure, FreeTime != 0);
}

// --- The storehouse ---

void XTreasureManager::HandleInitBag(const Message<SHuntTreasureInitBag>& message) {
    if (!message)
        return;
    m_treasurePackList.clear();
    for (const auto& record : message->ItemArr) {
        if (Item item = XUserItem::Read(record.userItemData, "HandleInitBag"))
            m_treasurePackList.emplace(GetItemListCount(), std::move(item));
    }
    hasShowTips = m_treasurePackList.empty();
    ShowDot();
    SendEvent(EEvent::TreasureBank_Change);
    SendEvent(EEvent::Bank_Update); // every place may hold something else
}

void XTreasureManager::DelItem(uint64_t seriesID) {
    auto item = std::ranges::find(m_treasurePackList, seriesID, [](const auto& one) { return one.second->series; });
    if (item != m_treasurePackList.end()) {
        int pos = item->first;
        m_treasurePackList.erase(item);
        ShowDot();
        SendEvent(EEvent::TreasureBank_Update, pos);
        SendEvent(EEvent::TreasureBank_Change);
    }
    if (mGetCount == 0 || ++mHasGetCount < mGetCount)
        return;
    mGetCount = 0;
    DoTidyBag();
}

XTreasureManager::Item XTreasureManager::GetItembyPos(int pos) const {
    auto item = m_treasurePackList.find(pos);
    return item == m_treasurePackList.end() ? nullptr : item->second;
}

void XTreasureManager::BatchGetItem() {
    int room = OwnItems().GetEmptyPosNum(XItemManager::Bag);
    mHasGetCount = mGetCount = 0;
    if (room == 0)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip,
                    XStringManager::SP().Format(noRoomText, XStringManager::SP().GetString(takeOutText)));
    for (const auto& [pos, item] : m_treasurePackList) {
        if (mGetCount == room)
            return;
        HuntTreasureFunction::GetOutItem(item->series);
        ++mGetCount;
    }
}

void XTreasureManager::DoTidyBag() {
    std::map<int, Item> tidy;
    for (auto& [pos, item] : m_treasurePackList)
        tidy.emplace_hint(tidy.end(), static_cast<int>(tidy.size()), std::move(item));
    m_treasurePackList = std::move(tidy);
    SendEvent(EEvent::Bank_Update);
}

// --- News ---

void XTreasureManager::UpdateTreasureNews(const Message<SHuntTreasureHuntTreasureNews>& message) {
    if (message)
        m_huntTreasureNews = ReadNews(message->data);
    SendEvent(EEvent::Treasure_NewsUpdae);
}

void XTreasureManager::UpdateTreasureExNewsLog(const Message<SHuntTreasureHuntJiFenExNews>& message) {
    if (message)
        m_huntTreasureExNews = ReadNews(message->news);
    SendEvent(EEvent::Treasure_ExNewsUpdae);
}

// --- What points buy ---

void XTreasureManager::InitialCfg() {
    m_cfgList.clear();
    int circle = ask::ownAttribute(EPD::PROP_ACTOR_CIRCLE), vocation = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    for (const XCfgHuntShop& good : XCfgHuntShopMgr::SP().Rows()) {
        const XCfgItem* item = XCfgItemMgr::SP().GetConfig(good.itemid());
        bool isForOthers = item && item->UseVocation() != 0 && item->UseVocation() != vocation;
        if (circle < good.appearRequest() || isForOthers)
            continue;
        auto group = std::ranges::find(m_cfgList, good.itemType(), &Goods::value_type::first);
        if (group == m_cfgList.end())
            group = m_cfgList.insert(group, {good.itemType(), {}});
        group->second.push_back(&good);
    }
    ShowDot();
}

bool XTreasureManager::CanAfford(const XCfgHuntShop& good) {
    auto points = static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ACTOR_DMKJ_POINT));
    if (points < static_cast<uint32_t>(good.costnum_1()))
        return false;
    return good.costid_2() == 0 ||
           OwnItems().GetItemCountByDataID(static_cast<uint32_t>(good.costid_2())) >= std::max(good.costnum_2(), 1);
}

bool XTreasureManager::CanAffordSomething() const {
    return std::ranges::any_of(m_cfgList, [](const auto& group) {
        return std::ranges::any_of(group.second, [](const XCfgHuntShop* good) { return CanAfford(*good); });
    });
}

// --- Red dots ---

void XTreasureManager::CheckShowIconTip() {
    ShowDot();
    SendEvent(EEvent::ShowHuntMapTip, GetHuntMapCount() > 0);
}

void XTreasureManager::ShowAllDots() {
    ShowDot();
    SetDot(tagIconTip::enFreeTreasure, FreeTime != 0);
}

void XTreasureManager::ShowDot() {
    hasShowScoreTips = !CanAffordSomething();
    bool hasNewFinds = !hasShowTips && HasSomeItemInTreasureBag();
    SetDot(tagIconTip::enTreasure, hasNewFinds || !hasShowScoreTips || GetHuntMapCount() > 0);
}

// --- For scripts ---

void XTreasureManager::SetScriptHunt(const ScriptRow& kind) {
    m_huntType = RowOf(XCfgHuntTypeMgr::SP(), kind, "huntid");
}

XTreasureManager::ScriptRow XTreasureManager::ScriptHunt() const {
    return MakeScriptRow(XCfgHuntTypeMgr::SP(), m_huntType);
}

NewDictionary XTreasureManager::ScriptGoods() const {
    NewDictionary groups;
    for (const auto& [type, goods] : m_cfgList) {
        std::vector<ScriptRow> rows;
        for (const XCfgHuntShop* good : goods)
            rows.push_back(MakeScriptRow(XCfgHuntShopMgr::SP(), good));
        groups.Add(type, rows);
    }
    return groups;
}

DESCRIBE_ENUM(ETreasurePage) {
    MEMBER(TreasurePage);
    MEMBER(ScorePage);
    MEMBER(BagPage);
    MEMBER(TreasureShowPage);
}

void XTreasureManager::logData::Describe(ClassBuilder<logData>& self) {
    FIELD(date);
    FIELD(name);
    FIELD(id);
}
const KnownClass<XTreasureManager::logData> g_logData("XTreasureManager.logData");

DESCRIBE(XTreasureManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(ClearData);
    FIELD(m_texName);
    FIELD(hasShowTips);
    FIELD(hasShowScoreTips);
    FIELD(FreeTime);
    self.Method<&XTreasureManager::SetScriptHunt>("SetHuntData");
    self.Method<&XTreasureManager::ScriptHunt>("GetHuntData");
    METHOD(GetHuntMapCount);
    METHOD(HuntTreasureResp);
    METHOD(GetRewardItemList);
    METHOD(FreeTimeTreasure);
    METHOD(HandleInitBag);
    METHOD(DelItem);
    METHOD(GetItembyPos);
    METHOD(GetItemListCount);
    METHOD(HasSomeItemInTreasureBag);
    METHOD(BatchGetItem);
    METHOD(DoTidyBag);
    METHOD(UpdateTreasureNews);
    METHOD(UpdateTreasureExNewsLog);
    METHOD(GetHuntTreasureNews);
    METHOD(GetHuntTreasureExNews);
    METHOD(InitialCfg);
    self.Method<&XTreasureManager::ScriptGoods>("GetCfgList");
    METHOD(CheckShowIconTip);
    METHOD(SetTexName);
    METHOD(InsertDataToList);
    METHOD(SetHuntFree);
    METHOD(IsHuntFree);
}

} // namespace client
