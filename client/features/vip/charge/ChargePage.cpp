/*
 * Shows the goods that can be bought for money and starts their payment. OnCreate wires the
 * buttons and events and starts ReadPhpFilepath, which fetches the product list;
 * InitPhpChargeListItem then makes an item for each product. A tap leads either straight to Buy
 * or, for a gift, to a small panel whose button leads there through ChargeGift. PhpChargeItemList
 * and m_chargeList run in parallel, and a tapped item finds its product by its place alone.
 * m_shownGift holds the gift while its panel is open and is empty otherwise.
 */
#include "client/features/vip/charge/ChargePage.h"

#include <algorithm>

#include "client/app/LoginHandlerImpl.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/features/vip/charge/Purchase.h"
#include "client/features/vip/charge/XChargeActivityManager.h"
#include "client/features/vip/VipParts.h"
#include "client/resources/start/AppLoader.h"
#include "client/slots/XSpringActivity.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgGameParam.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int closedText = 3390, boughtText = 6039, buyText = 10123, givenText = 12395, onceText = 14344,
              bonusText = 14345, noGoodsText = 629300, notNowText = 632005;
constexpr int groundPicture = 4126, panelPicture = 4144;

const Answers g_newChargePage(ask::newChargePage,
                              []() -> std::unique_ptr<XUIBase> { return std::make_unique<ChargePage>(); });

// The first one of its kind at a child or below it.
template <class T>
T* Part(const SceneObject& item, std::string_view path) {
    const SceneObject* child = item.Find(path);
    return child ? child->GetComponentBelow<T>(true) : nullptr;
}

std::string CurrencySign() {
    struct Currency {
        const char *language, *sign;
    };
    constexpr Currency currencies[] = {{"zh-CN", "￥"}, {"Korean", "₩"}, {"HPKorean", "₩"}, {"GangTai", "NT$"}};
    auto found = std::ranges::find(currencies, AppLoader::m_language, &Currency::language);
    // A multi-language build shows the dollar sign whatever the language is, and so does a
    // language that the list lacks. "Korean" gives "₩" only when m_multiLangVersion is off.
    return AppLoader::m_multiLangVersion || found == std::end(currencies) ? "$" : found->sign;
}

int BuyState(const InitPhpCharge& gift) {
    return XChargeActivityManager::SP().getChargeBuyStateByChargeType(gift.m_nChargeType);
}

bool CanBuy(const InitPhpCharge& gift) {
    int state = BuyState(gift);
    // Every state but these two leaves the gift for sale.
    return state != XChargeActivityManager::unknownGift && state != XChargeActivityManager::boughtGift;
}

} // namespace

void ChargePage::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    OnTap(root->Find("close-btn"), {this, &ChargePage::OnClickCloseBtn});
    OnTap(root->Find("btn"), {this, &ChargePage::OnClickPrivilegeBtn});
    OnTap(root->Find("GetWayUI/CloseBtn"), {this, &ChargePage::HideSmallPanel});
    OnTap(root->Find("GetWayUI/ChargeBtn"), {this, &ChargePage::ChargeGift});
    Write(root, "Tip/Label", "充值常见问题");
    if (auto* ground = Part<TextureWidget>(*root, "bg1")) {
        XSpringActivity::SetUITexture(ground, groundPicture, false);
        root->Find("bg1")->SetActive(!LoginHandlerImpl::SP().ExamineFlag);
    }
    for (const char* path : {"GetWayUI/Bg/Texture1", "GetWayUI/Bg/Texture2"})
        XSpringActivity::SetUITexture(Part<TextureWidget>(*root, path), panelPicture, false);
    if (m_buyLabel)
        m_buyLetters = m_buyLabel->GetColor();
    HideSmallPanel();
    // The text is written now but stays hidden until the list has been read and turns out to be
    // empty.
    Write(root, "NoGoods", ask::text(noGoodsText));
    SetShown(m_noGoods, false);
    XEventManager::SP().AddHandler(Unpacked(this, &ChargePage::SetRewardFlagFalse), {EEvent::ChargeAchieveFinish});
    // Both come with a purchase, perhaps while the panel of the same gift is open again.
    XEventManager::SP().AddHandler(Unpacked(this, &ChargePage::ShowBuyButton),
                                   {EEvent::ChargeGiftBagStateUpdata, EEvent::Activity_ChargeData_Refresh});
    // The page is ready before its goods are: they appear when the answer has come.
    m_loading = CoroutineManager::StartCoroutine(ReadPhpFilepath());
}

// --- The goods ---

Routine ChargePage::ReadPhpFilepath() {
    std::string address = ProductsAddress(AppLoader::m_PayType);
    Helper::Log("请求的网址是：" + address);
    WebRequest request({.address = address});
    co_await request;
    // If the request fails or the text can't be read, the list stays as it was, which is empty on
    // the first reading. The items are made from it in any case, so that the player then sees the
    // NoGoods text and not a bare page.
    if (!request.Error().empty() || request.Text().empty())
        Helper::Log("ReadPhpFilepath:web.error is null or empty " + request.Error());
    else if (std::optional<std::vector<InitPhpCharge>> products = ReadProducts(request.Text()))
        PhpChargeItemList = std::move(*products);
    else
        Helper::Log("jsonParsed is Null or Empty");
    InitPhpChargeListItem();
}

void ChargePage::InitPhpChargeListItem() {
    // This runs after a wait for the network, so the objects are looked at again before they are
    // filled.
    if (!m_root || !m_goods)
        return;
    SetShown(m_noGoods, PhpChargeItemList.empty());
    for (const InitPhpCharge& product : PhpChargeItemList) {
        SceneObject* item = MakeItem(product);
        // An item that couldn't be made still takes its place, or the products after it would
        // shift: if the third were left out, a tap on the fourth item would buy the third product.
        m_chargeList.emplace_back(item);
        if (!item)
            continue;
        // The new item is already counted, so the names start from 1.
        item->SetName(NumberToText(m_chargeList.size()));
        item->SetActive(true);
        OnTap(item, {this, &ChargePage::OnClickPhpCharge});
        // Kept by achievement, so that SetRewardFlagFalse can find the item when that one is
        // finished. 0 stands for none and isn't entered; of two products with the same achievement
        // the later one stays.
        if (product.InitChargeAchieveID != 0)
            chargeItemList[product.InitChargeAchieveID] = item;
    }
    if (auto* grid = m_goods->GetComponent<Grid>())
        grid->Reposition();
}

SceneObject* ChargePage::MakeItem(const InitPhpCharge& product) const {
    bool isGift = product.InitChargeRewardType == InitPhpCharge::gift;
    bool isYuanbao = product.InitChargeRewardType == InitPhpCharge::yuanbao;
    // Gifts have a larger template of their own; everything else shares the small one.
    SceneObject* item = XUtil::Instantiate(isGift ? m_chargeBigItem.Get() : m_chargeItem.Get(), m_goods.Get());
    if (!item)
        return nullptr;
    Write(item, "Given/tip", ask::text(givenText));
    SetShown(Part<Sprite>(*item, "gold"), isYuanbao);
    Write(item, "title", isYuanbao ? NumberToText(product.InitChargeReward) : "");
    SetShown(Part<Label>(*item, "itemname"), isGift);
    if (isGift)
        Write(item, "itemname", product.ChargeProductDesc);

    bool hasBonus = product.InitChargeFirstChargeReward != 0;
    // A gift says that it can be bought once, and other goods announce their bonus if they have
    // one. The amount of the bonus goes into the tip below.
    Write(item, "getlabel", isGift ? ask::text(onceText) : hasBonus ? XStringManager::SP().Format(bonusText, "") : "");
    Write(item, "getlabel/tip", NumberToText(product.InitChargeFirstChargeReward));
    // For goods that aren't gifts the bonus is tied to an achievement: the label shows only while
    // that one exists in the table and isn't finished yet. Gifts skip this and keep their label.
    if (!isGift) {
        int goal = product.InitChargeAchieveID;
        SetShown(item->Find("getlabel"),
                 goal != 0 && XCfgAchieveMgr::SP().GetConfig(goal) && !XAchieveManager::SP().IsAchieveFinished(goal));
    }

    if (auto* picture = Part<Sprite>(*item, "image")) {
        picture->SetPictureName(NumberToText(product.InitChargeIcon));
        picture->TakeOwnSize();
    }
    Write(item, "costlabel", CurrencySign() + product.ChargePrice);
    return item;
}

void ChargePage::SetRewardFlagFalse(int achieveId) {
    auto found = chargeItemList.find(achieveId);
    // Achievements that belong to no product arrive here too, and the item may be gone by now.
    if (found == chargeItemList.end() || !found->second)
        return;
    const SceneObject& item = *found->second;
    SetShown(Part<Label>(item, "getlabel"), false);
    SetShown(item.Find("state"), false);
}

void ChargePage::OnClickPhpCharge(SceneObject* item) {
    auto tapped = std::ranges::find(m_chargeList, item, &Ref<SceneObject>::Get);
    if (tapped == m_chargeList.end())
        return;
    // The place in m_chargeList is also the place in PhpChargeItemList: the item at index 2 stands
    // for the product at index 2.
    const InitPhpCharge& product = PhpChargeItemList[static_cast<size_t>(tapped - m_chargeList.begin())];
    if (product.InitChargeRewardType == InitPhpCharge::gift)
        ShowSmallPanel(product);
    else
        Buy(product);
}

void ChargePage::Buy(const InitPhpCharge& product) {
    if (!AppLoader::m_useSdk || AppLoader::m_closepay)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
    constexpr int usualGift = 1;
    PlatformPayParams order = MakeOrder(product);
    // The price travels twice: as a whole number, which is 0 when the text can't be read as one,
    // and as the text itself in FloatPrice.
    order.price = ParseNumber<int32_t>(product.ChargePrice).value_or(0);
    order.FloatPrice = product.ChargePrice;
    // This only fills in for a gift whose order has no pay type yet; one that MakeOrder has set is
    // kept.
    if (order.payType == 0 && product.InitChargeRewardType == InitPhpCharge::gift)
        order.payType = usualGift;
    Helper::Log("ReqOrder  data is finish");
    CoroutineManager::StartCoroutine(ReqOrder(std::move(order)));
}

// The order is taken by value because the coroutine can still be waiting after Buy has returned,
// and a reference to Buy's local would then point nowhere.
Routine ChargePage::ReqOrder(PlatformPayParams order) {
    Purchase purchase;
    // The Purchase made here tells whether it got under way. If it didn't, the player is told so
    // and nothing is ordered. It lives in the coroutine's frame, so it lasts until Pay is done.
    if (!purchase.IsGoingOn())
        co_return Purchase::TellBusy();
    co_await purchase.Pay(std::move(order));
}

// --- A gift ---

void ChargePage::ShowSmallPanel(const InitPhpCharge& gift) {
    // A copy is kept, and it has to be in place before ShowBuyButton, which reads the gift from
    // here.
    m_shownGift = gift;
    SetShown(m_SmallPanel, true);
    if (m_giftName)
        m_giftName->SetText(gift.ChargeProductDesc);
    if (m_giftPrice)
        m_giftPrice->SetText(CurrencySign() + gift.ChargePrice);
    ShowBuyButton();
    RefreshSmallPanel(gift.ChargeGiftItemConfig);
}

void ChargePage::ShowBuyButton() {
    // The events that call this can come while no gift is open, and then there is nothing to
    // repaint.
    if (!m_shownGift)
        return;
    bool canBuy = CanBuy(*m_shownGift);
    if (m_buyLabel) {
        int state = BuyState(*m_shownGift);
        m_buyLabel->SetText(ask::text(state == XChargeActivityManager::boughtGift    ? boughtText
                                      : state == XChargeActivityManager::unknownGift ? notNowText
                                                                                     : buyText));
        // The colour is set both ways, since the same label serves one gift after another.
        m_buyLabel->SetColor(canBuy ? m_buyLetters : lettersOnDeadButton);
    }
    if (m_buyButton)
        m_buyButton->SetEnabled(canBuy);
}

void ChargePage::RefreshSmallPanel(int row) {
    if (!m_BuyGrid)
        return;
    // The children are copied into a list of their own first, as destroying a cell may change the
    // one being walked.
    for (SceneObject* cell : std::vector<SceneObject*>(m_BuyGrid->Children().begin(), m_BuyGrid->Children().end()))
        cell->Destroy();
    const XCfgGameParam* contents = XCfgGameParamMgr::SP().GetConfig(row);
    XMainPlayer* player = XMainPlayer::Get();
    // The old cells are gone by now, so with an unknown row the grid stays empty and doesn't show
    // the gift before.
    if (!contents || !player)
        return;
    int vocation = player->DynGet(EPD::PROP_ACTOR_VOCATION);
    const auto &jobs = contents->job(), &things = contents->rewardId(), &counts = contents->rewardCount();
    // The columns are read side by side, so the shortest one sets the limit: lengths of 4, 4, 3
    // and 4 give three things.
    size_t all = std::min({contents->rewardType().size(), jobs.size(), things.size(), counts.size()});
    for (size_t i = 0; i < all; ++i) {
        // Job 0 is for everybody. With jobs {0, 1, 2} a player of vocation 2 sees the first and
        // the third thing.
        if (jobs[i] != 0 && jobs[i] != vocation)
            continue;
        SceneObject* cell = XUtil::Instantiate(m_BuyGridItem.Get(), m_BuyGrid.Get());
        if (!cell)
            return;
        cell->SetActive(true);
        XSpringActivity::MakeNewActionIcon(cell, static_cast<uint32_t>(things[i]), 0, 0, counts[i], 0, 0);
    }
    if (auto* grid = m_BuyGrid->GetComponent<Grid>())
        grid->Reposition();
}

void ChargePage::HideSmallPanel(SceneObject*) {
    SetShown(m_SmallPanel, false);
    // With the gift forgotten, later state events leave the button alone and ChargeGift has
    // nothing to buy.
    m_shownGift.reset();
}

void ChargePage::ChargeGift(SceneObject*) {
    // The state is asked again at the tap, because it may have changed since the button was
    // painted.
    if (!m_shownGift || !CanBuy(*m_shownGift))
        return;
    // A copy is needed, as HideSmallPanel empties m_shownGift and a reference into it would no
    // longer be valid when Buy reads it.
    InitPhpCharge gift = *m_shownGift;
    HideSmallPanel();
    Buy(gift);
}

// --- Away from here ---

void ChargePage::OnClickCloseBtn(SceneObject*) {
    // This button leaves the window altogether: besides changing the page it asks for eVipUI to be
    // destroyed and for the main UI. OnClickPrivilegeBtn below stops after the change of page.
    Hide();
    SendEvent(EEvent::VipPage_Show);
    SendEvent(EEvent::UI_Destory, EUIPanel::eVipUI);
    SendEvent(EEvent::UI_ShowMainUI);
}

void ChargePage::OnClickPrivilegeBtn(SceneObject*) {
    Hide();
    SendEvent(EEvent::VipPage_Show);
}

DESCRIBE(ChargePage) {
    CHILD(m_chargeItem).At("charge-scroll/item");
    // This template lies inside the grid that its copies go to, while the small one lies beside
    // the grid.
    CHILD(m_chargeBigItem).At("charge-scroll/Grid/bagitem");
    CHILD(m_goods).At("charge-scroll/Grid");
    CHILD(m_noGoods).At("NoGoods").Optional();
    CHILD(m_SmallPanel).At("GetWayUI");
    CHILD(m_BuyGrid).At("GetWayUI/buyGrid");
    CHILD(m_BuyGridItem).At("GetWayUI/ItemCell");
    CHILD(m_giftName).At("GetWayUI/Name").Optional();
    CHILD(m_giftPrice).At("GetWayUI/Price").Optional();
    CHILD(m_buyLabel).At("GetWayUI/ChargeBtn/name");
    CHILD(m_buyButton).At("GetWayUI/ChargeBtn").Optional();
}

} // namespace client
