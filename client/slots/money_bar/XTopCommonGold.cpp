/*
 * Draws the money bar and reacts to its buttons. OnCreate binds the parts of the loaded template,
 * Init decides which boxes show, and Show fills in the amounts. The boxes and the table of moneys
 * share one index, which ties an amount to its picture, its hiding bit and the award that a tap
 * asks about. Later changes rewrite single amounts. The box for store points goes its own way: it
 * follows the shop's event and not the show type. Leaving runs the window's own action or, without
 * one, asks for the panel to be hidden.
 */
#include "client/slots/money_bar/XTopCommonGold.h"

#include <random>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Program.h"
#include "client/core/XComponentUtil.h"
#include "client/core/XEventManager.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Display.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

// The boxes. Each tells its attribute, and by which award the player is shown how to get more.
struct Money {
    // Index into the player's dynamic attributes, from which the amount is read.
    int attribute;
    const char* picture;
    int award;
    int hidingBit;
};
// The order is fixed: entry i belongs to MoneyItems[i], which binds to "Grid/money" with the same
// number. The last entry must stay at the index storePoints, since SetItem stops before it.
constexpr Money moneys[] = {
    {EPD::PROP_ACTOR_YUANBAO, "masonry_icon", AwardType::Yuanbao, XUTTopCommonGold::TopShowGoldTypeGem},
    {EPD::PROP_ACTOR_BIND_YUANBAO, "masonry_icon", AwardType::BoundYuanbao, XUTTopCommonGold::TopShowGoldTypeGemBind},
    {EPD::PROP_ACTOR_COIN, "gold_icon", AwardType::Coins, XUTTopCommonGold::TopShowGoldTypeCoin},
    {EPD::PROP_ACTOR_STOREPOINT, "honorScoreIcon", AwardType::StorePoints, XUTTopCommonGold::TopShowGoldTypeCoinBind},
};
constexpr size_t storePoints = 3;
const Vector3 placeOfStorePoints(-630, 0, 0);

// Pictures can't be translated: these titles also have a word.
constexpr std::pair<std::string_view, int> titles[] = {
    {"title_bag", 4056},    {"title_role", 4055},    {"title_mjxb", 626700}, {"title_shangc", 626000},
    {"strengthen", 625000}, {"Title_Guild", 627000}, {"title_vip", 629000}};

void CoverScreen(TextureWidget& ground) {
    const UIRoot* root = UIRoot::Of(ground.Owner());
    float height = static_cast<float>(root ? root->ActiveHeight() : Display::Height());
    // The root's height is in design units, so the width follows from the shape of the screen:
    // height 720 on 1920 x 1080 gives 1280. Rounding up leaves no gap at the edge.
    float width = height * static_cast<float>(Display::Width()) / static_cast<float>(Display::Height());
    ground.SetSize(ToInt(std::ceil(width)), ToInt(height));
    if (!ask::isOnReviewServer())
        return;
    static const Color tint = [] {
        std::mt19937 random{std::random_device()()};
        std::uniform_real_distribution<float> share(0, 1);
        return Color{share(random), share(random), share(random), 1};
    }();
    ground.SetColor(tint);
}

std::string Amount(XDynamicAttrMgr& attributes, int id) {
    return UITools::GetCoinString(attributes.GetUInt(id));
}

// Of the main player.
std::string Amount(int id) {
    XMainPlayer* player = XMainPlayer::Get();
    // Before there is a main player the boxes show "0".
    return player ? Amount(player->DynamicAttrs(), id) : "0";
}

} // namespace

// --- A box ---

void XMoneyItem::Bind(SceneObject& bar, int index) {
    // If the template lacks the box, all parts stay empty, and the setters below skip them.
    Item = bar.Find("Grid/money" + std::to_string(index));
    if (!Item)
        return;
    if (const SceneObject* count = Item->Find("countLab"))
        CountLab = count->GetComponentBelow<Label>(true);
    if (const SceneObject* icon = Item->Find("moneyIcon"))
        MoneySprite = icon->GetComponentBelow<Sprite>(true);
    // Remembered now, because a call with another atlas replaces it on the sprite; a later call
    // with atlas 0 puts this one back.
    if (MoneySprite)
        OriginAtlas = MoneySprite->GetAtlas();
}

void XMoneyItem::SetShow(bool isShown) {
    SetShown(Item, isShown);
}

void XMoneyItem::SetMoneyItem(int atlasId, const std::string& picture, const Vector3& place, const std::string& count) {
    if (atlasId >= 1) {
        XUIDynamicAtlas::SP().SetSprite(MoneySprite.Get(), atlasId, picture);
    } else if (MoneySprite) {
        MoneySprite->SetAtlas(OriginAtlas.Get());
        MoneySprite->SetPictureName(picture);
    }
    if (Item && place != Vector3(0))
        Item->SetLocalPosition(place);
    SetCount(count);
}

void XMoneyItem::SetCount(const std::string& count) {
    if (CountLab)
        CountLab->SetText(count);
}

// --- The bar ---

void XTopCommonGold::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    for (size_t i = 0; i < MoneyItems.size(); ++i) {
        MoneyItems[i].Bind(*root, static_cast<int>(i));
        OnTap(MoneyItems[i].Item, {this, &XTopCommonGold::OnClickAddMoney});
    }
    // Textures are named from 1, the array counts from 0: textures[0] is "Texture1", which is
    // stretched over the screen below.
    for (size_t i = 0; i < textures.size(); ++i)
        textures[i] = XComponentUtil::FindChildComponent<TextureWidget>(root, "Texture" + std::to_string(i + 1));
    if (textures[0])
        CoverScreen(*textures[0]);
    OnTap(wenHao, {this, &XTopCommonGold::ClickWenHao});
    OnTap(exitBtn, {this, &XTopCommonGold::Exit});
    // The way out stays hidden until Init gets a panel or SetExitCallBack gets an action.
    ShowExit(false);
}

void XTopCommonGold::ShowExit(bool isShown) {
    SetShown(exitBtn, isShown);
}

void XTopCommonGold::Init(int showType, int panel) {
    panelId = panel;
    if (panelId != 0)
        ShowExit(true);
    for (size_t i = 0; i < MoneyItems.size(); ++i) {
        // A box is hidden by its own bit or by the bit that hides all; bits of other moneys don't
        // touch it.
        bool isHidden = (showType & (moneys[i].hidingBit | XUTTopCommonGold::TopShowGoldTypeHideAll)) != 0;
        // Store points start hidden whatever the show type says; SetStorePointItem shows them.
        MoneyItems[i].SetShow(i != storePoints && !isHidden);
    }
}

void XTopCommonGold::Show() {
    XUIBase::Show();
    SetItem();
    XEventManager& events = XEventManager::SP();
    // The handler must be there before the event is sent, as this very event gives the store
    // points box its first state: shown if the shop is open now, hidden otherwise.
    events.AddHandler(Unpacked(this, &XTopCommonGold::SetStorePointItem), {EEvent::OpenedShopUI});
    events.SendEvent(EEvent::OpenedShopUI, XUIManager::SP().IsShow(EUIPanel::eShopSystemUI));
}

// --- Money ---

void XTopCommonGold::SetItem() {
    // A zero place leaves each box where the template has it, and atlas 0 means the picture's own
    // atlas.
    for (size_t i = 0; i < storePoints; ++i)
        MoneyItems[i].SetMoneyItem(0, moneys[i].picture, Vector3(0), Amount(moneys[i].attribute));
}

void XTopCommonGold::SetItem(XDynamicAttrMgr& changes) {
    for (size_t i = 0; i < MoneyItems.size(); ++i) {
        // The changes hold just some attributes. Without this test, a money that didn't change
        // would be written from a set that lacks it.
        if (changes.Has(moneys[i].attribute))
            MoneyItems[i].SetCount(Amount(changes, moneys[i].attribute));
    }
}

void XTopCommonGold::SetStorePointItem(bool isShown) {
    XMoneyItem& box = MoneyItems[storePoints];
    box.SetShow(isShown);
    const Money& money = moneys[storePoints];
    // The amount is read anew each time the shop opens or closes, and the box gets its fixed
    // place.
    box.SetMoneyItem(0, money.picture, placeOfStorePoints, Amount(money.attribute));
}

void XTopCommonGold::OnClickAddMoney(SceneObject* box) {
    for (size_t i = 0; i < MoneyItems.size(); ++i) {
        // The tapped object tells which money is meant. Without a panel behind the bar, the role
        // window's id goes along instead of 0.
        if (MoneyItems[i].Item.Get() == box)
            ask::guideToGet(moneys[i].award, panelId < 1 ? EUIPanel::eRolePropUI : panelId, 0);
    }
}

// --- Looks and buttons ---

void XTopCommonGold::SetTexture(int number, int textureId, bool isPixelPerfect) {
    // Number 1 is textures[0]. The caller must keep to 1 to 4, as the index isn't tested.
    TextureWidget* texture = textures[static_cast<size_t>(number) - 1].Get();
    if (!texture)
        return;
    // The object is switched on before it gets its picture, so a texture hidden by an earlier 0
    // comes back.
    texture->Owner().SetActive(textureId != 0);
    if (textureId != 0)
        UITools::SetUITexture(texture, textureId, isPixelPerfect);
}

void XTopCommonGold::SetTexture3Position(const Vector3& place) {
    if (textures[2])
        textures[2]->Owner().SetLocalPosition(place);
}

void XTopCommonGold::SetTitleSprite(const std::string& picture) {
    if (titleSprite) {
        titleSprite->SetPictureName(picture);
        // Title pictures differ in width, so the sprite takes the size of the new one; otherwise
        // it would be stretched to the old.
        titleSprite->TakeOwnSize();
    }
    // "title_bag" finds text 4056. A picture that isn't in the list clears the word, so that the
    // last title's word doesn't stay.
    auto title = std::ranges::find(titles, picture, &std::pair<std::string_view, int>::first);
    if (titleText)
        titleText->SetText(title == std::end(titles) ? "" : ask::text(title->second));
}

void XTopCommonGold::SetWenHaoCallback(const Action& help) {
    callbackWenhao = help;
    // Without an action the help button would do nothing, so it disappears.
    if (wenHao && !help.Node())
        wenHao->SetActive(false);
}

void XTopCommonGold::SetExitCallBack(const Action& leave) {
    exitCallBack = leave;
    if (leave.Node())
        ShowExit(true);
}

void XTopCommonGold::Exit() {
    // The window's action replaces the hide event, so it has to close the window itself if that is
    // wanted.
    if (exitCallBack.Node())
        exitCallBack();
    else
        SendEvent(EEvent::UI_Hide, panelId);
}

void XTopCommonGold::SetTriggerGuide() {
    // The guide points at the exit button, so it waits for a bar that is loaded and visible. Its
    // action is the same Exit as a tap.
    if (m_root && m_root->IsActive())
        ask::guideToExit(exitBtn.Get(), Action(this, [this] { Exit(); }));
}

DESCRIBE(XTopCommonGold) {
    CHILD(titleSprite).At("title");
    CHILD(titleText).At("titleText").Optional();
    CHILD(exitBtn).At("ExitBtn");
    CHILD(wenHao).At("wenhao");
}

} // namespace client
