/*
 * Decides what the mall shows and buys. A class of goods arrives by Shop_LabelChange, is filtered
 * by level and VIP grade into m_refreshstore, and one of its rows is then chosen through
 * ClickItemBtn. That sets refreshItem, on which counting, limits and the purchase work together
 * with m_BuyCount. Limits are read from XShopSystemManager at each use. Wishes that come while the
 * window loads wait in m_awaitedClass or m_awaitedLabel until Init hands them to the view.
 */
#include "client/features/trade/mall/XUTShopSystem.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Program.h"
#include "client/features/trade/mall/Wares.h"
#include "client/features/trade/mall/XShopSystemManager.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "tables/eMoneyType.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTShopSystem, XShopSystemUI> g_window(EUIPanel::eShopSystemUI, EUIAnchor::eCenter);

constexpr int refreshedClass = 0, scriptsClass = 6;
constexpr int smallInvestPanel = 5488; // offers more bound yuanbao
constexpr int asManyAsPossible = 99;
constexpr int soldOutText = 632001;

// Fewer than two levels mean no bounds. Otherwise both ends belong to the range: with 10 and 20,
// level 20 still sees the good and 21 doesn't.
bool IsFor(const XCfgShopItem& offer, int level, int vipGrade) {
    auto levels = offer.showLevel();
    return vipGrade >= offer.showVip() && (levels.size() < 2 || (level >= levels[0] && level <= levels[1]));
}

// No argument and one that is no number look the same in the result; where the difference matters,
// the caller checks args.empty() besides.
std::optional<int> Number(Arguments args) {
    return args.empty() ? std::nullopt : ParseNumber<int>(args[0].ToText());
}

int Attribute(int id) {
    XMainPlayer* player = XMainPlayer::Get();
    return player ? player->DynamicAttrs().Get(id) : 0;
}

// He can't pay for more.
std::string NoMoreText(int money) {
    switch (money) {
    case eMoneyType::mtYuanbao:
        return ask::text(15247);
    case eMoneyType::mtStorePoint:
        return ask::text(15248);
    case eMoneyType::mtBindYuanbao:
        return ask::text(15249);
    default:
        return {};
    }
}

} // namespace

XUTShopSystem::XUTShopSystem() {
    // These are kept apart from m_listening, which Init fills and Reset ends, because they have to
    // hear events while there is no view yet.
    XEventManager::SP().AddHandler(Unpacked(this, &XUTShopSystem::OnOpens), {EEvent::UI_Show});
    XEventManager::SP().AddHandler(
        {this, &XUTShopSystem::OnAskedFromOutside},
        {EEvent::Shop_LabelChange, EEvent::Shop_LabelchangeOutUI, EEvent::Shop_LabelchangeOutUILua});
}

void XUTShopSystem::OnOpens(int panel) {
    // A new opening drops what waited for an earlier one, so a wish has to be sent after UI_Show.
    if (panel == EUIPanel::eShopSystemUI)
        m_awaitedClass = m_awaitedLabel = std::nullopt;
}

void XUTShopSystem::OnAskedFromOutside(int evt, Arguments args) {
    // Loading means that the window is wanted but has no view yet. Once the view is there, the
    // handlers added in Init answer the same events.
    bool isLoading = IsLogicShow && !BaseLogicUI;
    if (!isLoading || args.empty())
        return;
    // The last wish wins: both are emptied before one is set, so a class and a label don't wait
    // together.
    m_awaitedClass = m_awaitedLabel = std::nullopt;
    (evt == EEvent::Shop_LabelChange ? m_awaitedClass : m_awaitedLabel) = Number(args);
}

// --- The window ---

void XUTShopSystem::Init() {
    // Taken out, so that they serve once. The view keeps them until its Show, which chooses the
    // first goods.
    std::optional<int> classType = std::exchange(m_awaitedClass, std::nullopt);
    std::optional<int> label = std::exchange(m_awaitedLabel, std::nullopt);
    if (classType && IsLogicShow)
        LogicUI()->BeginWithClass(*classType);
    if (label && IsLogicShow)
        LogicUI()->BeginWithLabel(*label);
    LogicUI()->onGood.Set({this, &XUTShopSystem::ClickItemBtn});

    m_listening.Add({this, &XUTShopSystem::OnLabelChange}, {EEvent::Shop_LabelChange});
    m_listening.Add({this, &XUTShopSystem::LabelChangeOtherUI},
                    {EEvent::Shop_LabelchangeOutUI, EEvent::Shop_LabelchangeOutUILua});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnChongZhi), {EEvent::Shop_ChongZhi});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnMaxBuyItem), {EEvent::Shop_MaxBuyItem});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnCloseBuyDetail), {EEvent::Shop_CloseBuyDetail});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnRequestBuyItem), {EEvent::Shop_RequestBuyItem});
    m_listening.Add({this, &XUTShopSystem::OnBuyCountSub}, {EEvent::Shop_BuyCountSub});
    m_listening.Add({this, &XUTShopSystem::OnBuyCountAdd}, {EEvent::Shop_BuyCountAdd});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnDressTryOnOff), {EEvent::Shop_DressTryOnOff});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnItemBuy), {EEvent::Shop_ItemBuy});
    m_listening.Add(Unpacked(this, &XUTShopSystem::OnLoadItemLimitData), {EEvent::ShopSystemShowLimit});
    m_listening.Add({this, &XUTShopSystem::OnMoney}, {EEvent::Main_PropMoney, EEvent::Main_PropNumber});
}

void XUTShopSystem::Reset() {
    XUICtrlTemplate::Reset();
    // Init adds all these handlers again, so without this end each event would be answered twice
    // after a second Init.
    m_listening.End();
    m_refreshstore.clear();
    refreshItem = {nullptr, nullptr};
    // -1 means no row; ClickItemBtn uses m_itemIndex as an index as soon as it is 0 or more.
    m_itemIndex = m_CurLabel = ItemNumber = -1;
    m_BuyCount = 1;
    m_PropPrice = 0;
    m_PageValue = 0;
}

void XUTShopSystem::OnShow() {
    XUICtrlTemplate::OnShow();
    SendEvent(EEvent::UI_HideMainUI);
    SendEvent(EEvent::OpenedShopUI, true);
}

void XUTShopSystem::OnHide() {
    XUICtrlTemplate::OnHide();
    // BuyWindow names the good to choose first, and holds for one opening only.
    BuyWindow = -1;
    SendEvent(EEvent::UI_ShowMainUI);
    SendEvent(EEvent::OpenedShopUI, false);
}

void XUTShopSystem::OnCloseBuyDetail() {
    LogicUI()->DownBuyWindow();
}

void XUTShopSystem::OnChongZhi() {
    constexpr int chargePage = 0;
    SendEvent(EEvent::UI_Destory, EUIPanel::eShopSystemUI);
    SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
    SendEvent(EEvent::VipCharge, chargePage);
    // OnHide sends UI_ShowMainUI when the mall closes, so the main UI has to be hidden again for
    // the window that follows.
    SendEvent(EEvent::UI_HideMainUI);
}

// --- Classes of goods ---

void XUTShopSystem::OnLabelChange(int, Arguments args) {
    std::optional<int> classType = Number(args);
    if (!classType || !LogicUI())
        return;
    // LightClass only lights the place. The view's SetCurrLabel would send Shop_LabelChange again
    // and lead back here; the method of that name below takes a class, not a place.
    LogicUI()->LightClass(*classType);
    SetCurrLabel(*classType);
}

void XUTShopSystem::LabelChangeOtherUI(int, Arguments args) {
    if (LogicUI() && !args.empty())
        LogicUI()->SetCurrLabel(Number(args).value_or(0));
}

void XUTShopSystem::SetCurrLabel(int classType) {
    XShopSystemUI* view = LogicUI();
    if (!view)
        return;
    m_CurLabel = classType;
    view->ShowGoodsPage(classType != scriptsClass);
    // The scripts' class reads no goods: m_refreshstore and refreshItem keep what the class before
    // has left in them.
    if (classType == scriptsClass)
        return SendEvent(EEvent::ShopPreferenceGiftReflesh, true);
    ReadRefreshStoreConfig(classType);
    if (classType == refreshedClass)
        ShopSystemFunction::CGetDynamicStoreData();
    // Has to follow the reading of goods: it makes OnLoadItemLimitData write the limits into the
    // rows, which ShowGood leaves as they were.
    SendEvent(EEvent::ShopSystemShowLimit);
    SendEvent(EEvent::ShopPreferenceGiftReflesh, false);
}

void XUTShopSystem::ReadRefreshStoreConfig(int classType) {
    int level = Attribute(EPD::PROP_CREATURE_LEVEL), vipGrade = Attribute(EPD::PROP_ACTOR_VIP_GRADE);
    m_refreshstore.clear();
    // The former place belonged to the list just emptied and would point at another good in the
    // new one.
    m_itemIndex = -1;
    for (const XCfgShopItem& offer : XCfgShopItemMgr::SP().Rows()) {
        if (offer.ClassType() != classType || !IsFor(offer, level, vipGrade))
            continue;
        // A good whose item is not in the table is left out, so both pointers of each entry can be
        // used without a check.
        if (const XCfgItem* item = XCfgItemMgr::SP().GetConfig(offer.Item()))
            m_refreshstore.push_back({&offer, item});
    }
    LogicUI()->ShowGoods(m_refreshstore, vipGrade);
    if (m_refreshstore.empty())
        return;
    // With goods 11, 12 and 13 and a BuyWindow of 12, place 1 is chosen; when it is not among
    // them, place 0.
    auto wanted = std::ranges::find(m_refreshstore, BuyWindow, [](const Good& good) { return good.offer->ID(); });
    size_t place = wanted == m_refreshstore.end() ? 0 : static_cast<size_t>(wanted - m_refreshstore.begin());
    // Goes the way of a real tap, so the mark, the count and the limit are set along with the
    // good.
    ClickItemBtn(LogicUI()->ItemSells[place]->Row());
}

void XUTShopSystem::ClickItemBtn(SceneObject* row) {
    XShopSystemUI* view = LogicUI();
    int place = view ? view->PlaceOf(row) : -1;
    if (place < 0 || place >= static_cast<int>(m_refreshstore.size()))
        return;
    view->BuyDetail.Show();
    // The old mark goes before the new one comes, so a second tap on the same row leaves it
    // marked.
    if (m_itemIndex >= 0)
        view->ItemSells[static_cast<size_t>(m_itemIndex)]->SetChosen(false);
    m_itemIndex = place;
    view->ItemSells[static_cast<size_t>(place)]->SetChosen(true);
    // Has to be set before the count, as CapByLimit reads the offer without a check and
    // SetBuyCount takes the price from it.
    refreshItem = m_refreshstore[static_cast<size_t>(place)];
    view->ShowChosen(refreshItem);
    // Begins with 1, or with 0 when the server has none left for the player.
    SetBuyCount(CapByLimit(1));
    view->BuyDetail.ShowLimit(LeftOf(*refreshItem.offer));
}

// --- Limits ---

const uint32_t* XUTShopSystem::LeftOf(const XCfgShopItem& offer) const {
    const uint32_t* left = nullptr;
    for (const auto& limit : XShopSystemManager::SP().LimitData) {
        if (limit && offer.SingleBuyLimit() != 0 && limit->id == offer.ID())
            left = &limit->count; // the last one counts
    }
    return left;
}

void XUTShopSystem::OnLoadItemLimitData() {
    XShopSystemUI* view = LogicUI();
    if (!view)
        return;
    // ShowGoods has filled the first rows in the order of m_refreshstore, so one index serves
    // both.
    for (size_t i = 0; i < m_refreshstore.size(); ++i)
        view->ItemSells[i]->ShowLimit(LeftOf(*m_refreshstore[i].offer));
    if (!refreshItem.offer)
        return;
    view->BuyDetail.ShowLimit(LeftOf(*refreshItem.offer));
    // The count is only ever lowered here: 5 chosen with 3 left becomes 3, while a higher limit
    // leaves the player's choice alone.
    if (int most = CapByLimit(m_BuyCount); most < m_BuyCount)
        SetBuyCount(most);
}

// Needs a chosen good; both callers check refreshItem.offer first. A good without a limit is not
// sold out.
bool XUTShopSystem::TellsSoldOut() const {
    const uint32_t* left = LeftOf(*refreshItem.offer);
    if (!left || *left > 0)
        return false;
    Tell(ENotice_Type::ENoitce_Type_CenterTip, soldOutText);
    return true;
}

// Never more than any of the server's numbers for it.
int XUTShopSystem::CapByLimit(int64_t count) const {
    // All records count here, whereas LeftOf takes the last: with records of 2 and 5, a count of 9
    // becomes 2.
    for (const auto& limit : XShopSystemManager::SP().LimitData) {
        if (limit && refreshItem.offer->SingleBuyLimit() != 0 && limit->id == refreshItem.offer->ID())
            count = std::min<int64_t>(count, limit->count);
    }
    return static_cast<int>(count);
}

int XUTShopSystem::MaxCount() const {
    const XCfgShopItem& offer = *refreshItem.offer;
    uint64_t affordable = calcMaxBuyCount(offer.Type(), offer.Price());
    auto pile = static_cast<uint64_t>(std::max<int64_t>(refreshItem.item->PileAmount(), 0));
    uint64_t limit = offer.SingleBuyLimit();
    // The table's limit decides only when neither pile nor money is smaller. Limit 5, pile 20 and
    // money for 8 give 5; with money for 3 the result is 3, and with money for none it is 1. The
    // server's numbers may lower each of these.
    bool isLimited = limit != 0 && limit <= pile && limit <= affordable;
    uint64_t most = isLimited ? limit : affordable == 0 ? 1 : std::min(pile, affordable);
    return CapByLimit(static_cast<int64_t>(most));
}

// --- How many ---

uint64_t XUTShopSystem::GetOwnMoney(int money) {
    return wares::OwnMoney(money);
}

// Doesn't cap the count; that is left to the callers. Without a good or a view the number is still
// kept.
void XUTShopSystem::SetBuyCount(int count) {
    m_BuyCount = count;
    if (!refreshItem.offer || !LogicUI())
        return;
    // Widened before the product, which may pass 32 bits: 50000000 * 99 is 4950000000. A negative
    // count would become a huge unsigned number, hence the 0.
    uint64_t total = uint64_t{refreshItem.offer->Price()} * static_cast<uint64_t>(std::max(count, 0));
    LogicUI()->ShowCount(count, total, checkMoneyEnough(refreshItem.offer->Type(), total));
}

void XUTShopSystem::OnBuyCountAdd(int, Arguments args) {
    // No argument means one more, an argument is the whole number typed. One that is negative or
    // no number changes nothing.
    std::optional<int> typed = Number(args);
    if (!refreshItem.offer || (!args.empty() && (!typed || *typed < 0)))
        return;
    int64_t wanted = typed ? *typed : int64_t{m_BuyCount} + 1;
    int money = refreshItem.offer->Type();
    if (!checkMoneyEnough(money, uint64_t{m_PropPrice} * static_cast<uint64_t>(wanted)))
        return;
    int most = MaxCount();
    // A typed number is cut down: 50 with a most of 8 gives 8. A step beyond the most leaves the
    // count and tells why, with sold out coming before the money.
    if (typed || wanted <= most)
        return SetBuyCount(static_cast<int>(std::min<int64_t>(wanted, most)));
    if (!TellsSoldOut())
        Tell(ENotice_Type::ENoitce_Type_CenterTip, NoMoreText(money));
}

int XUTShopSystem::AsManyAsPossible() const {
    uint64_t affordable = calcMaxBuyCount(refreshItem.offer->Type(), refreshItem.offer->Price());
    // Money for 40 gives 40, money for 500 gives 98, one step below the 99 from which the caller
    // comes.
    return CapByLimit(affordable <= asManyAsPossible ? static_cast<int64_t>(affordable) : asManyAsPossible - 1);
}

void XUTShopSystem::OnBuyCountSub(int, Arguments args) {
    std::optional<int> typed = Number(args);
    // A step is still taken from 1 to 0, but not below.
    if (!refreshItem.offer || (!args.empty() && (!typed || *typed < 0)) || (args.empty() && m_BuyCount < 1))
        return;
    int former = typed.value_or(m_BuyCount);
    // 99 is also what OnMaxBuyItem sets for a good without a limit, whatever the money, so here it
    // first becomes a number he can pay. Otherwise a typed 12 stays 12 unless a limit lowers it,
    // and a step from 12 gives 11.
    if (former == asManyAsPossible)
        SetBuyCount(AsManyAsPossible());
    else
        SetBuyCount(typed ? CapByLimit(former) : former - 1);
}

void XUTShopSystem::OnMaxBuyItem() {
    if (!refreshItem.offer)
        return;
    uint32_t limit = refreshItem.offer->SingleBuyLimit();
    if (limit == 0)
        SetBuyCount(asManyAsPossible);
    else if (OnPage(ItemNumber))
        SetBuyCount(CapByLimit(limit));
}

// --- Purchase ---

void XUTShopSystem::OnRequestBuyItem() {
    // The order counts: TellsSoldOut needs the offer, and a sold-out good has its count capped to
    // 0, so checking the count first would end without the notice.
    if (!refreshItem.offer || TellsSoldOut() || m_BuyCount < 1)
        return;
    const XCfgShopItem& offer = *refreshItem.offer;
    uint64_t total = uint64_t{offer.Price()} * static_cast<uint64_t>(m_BuyCount);
    // The panel is an offer beside the purchase, not instead of it: the request below goes out as
    // well.
    if (offer.Type() == eMoneyType::mtBindYuanbao && !checkMoneyEnough(offer.Type(), total) && !ask::isOnReviewServer())
        SendEvent(EEvent::UI_Show, smallInvestPanel);
    // Dropped by the manager while an earlier purchase still waits for its answer.
    XShopSystemManager::SP().Buy(offer.ID(), m_BuyCount);
}

// --- Goods of a page ---

const XUTShopSystem::Good* XUTShopSystem::OnPage(int place) const {
    // Pages count from 1, places from 0: page 2 and place 3 give 6 + 3 = 9. After Reset the page
    // is 0, and places 0 to 5 give negative indices, which are refused.
    int64_t index = (int64_t{m_PageValue} - 1) * XShopSystemManager::goodsOnPage + place;
    bool isThere = place >= 0 && index >= 0 && index < static_cast<int64_t>(m_refreshstore.size());
    return isThere ? &m_refreshstore[static_cast<size_t>(index)] : nullptr;
}

void XUTShopSystem::OnItemBuy(int place) {
    const Good* good = OnPage(place);
    if (!good)
        return;
    // Changes the good for counting and buying, but neither the marked row nor m_BuyCount. The
    // price kept below is the one OnBuyCountAdd checks the money with.
    refreshItem = *good;
    ItemNumber = place;
    m_PropPrice = good->offer->Price();
}

void XUTShopSystem::OnDressTryOnOff(int place) {
    constexpr int otherClassText = 5044;
    const Good* good = OnPage(place);
    if (!good)
        return;
    // Trying a thing on also makes it the good that counting and buying work on. Another vocation
    // gets a notice and nothing more.
    refreshItem = *good;
    if (good->item->UseVocation() != Attribute(EPD::PROP_ACTOR_VOCATION))
        Tell(ENotice_Type::ENoitce_Type_CenterRight, otherClassText);
}

DESCRIBE(XUTShopSystem) {
    METHOD(LogicUI);
    PROPERTY(CurrLabel, CurrLabel, SetCurrLabel);
    PROPERTY(BuyCount, BuyCount, SetBuyCount);
    PROPERTY(PropPrice, PropPrice, SetPropPrice);
    PROPERTY(PageValue, PageValue, SetPageValue);
    METHOD(ClickItemBtn);
    METHOD(GetOwnMoney);
    METHOD(checkMoneyEnough);
    METHOD(calcMaxBuyCount);
}

} // namespace client
