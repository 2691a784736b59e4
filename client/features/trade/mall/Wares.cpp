/*
 * Reads how much of a money the main player owns, draws that money's sign, and fits an item slot
 * onto an object of a window. Balances are read from the player at each call, and nothing is kept
 * here between calls. Signs and bound marks come from one constant table that the money's number
 * indexes.
 */
#include "client/features/trade/mall/Wares.h"

#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/eMoneyType.h"

namespace client::wares {

namespace {

struct Money {
    const char* icon;
    bool isBound;
};
constexpr Money moneys[] = { // by eMoneyType
    {"gold_icon", true},
    {"gold_icon", false},
    {"masonry_icon", true},
    {"masonry_icon", false},
    {"honorScoreIcon", false}};

} // namespace

uint64_t OwnMoney(int money) {
    XMainPlayer* player = XMainPlayer::Get();
    // Without a main player the answer is the same 0 as for an unknown money, so a caller can't
    // tell the two apart.
    if (!player)
        return 0;
    switch (money) {
    case eMoneyType::mtBindCoin:
        return static_cast<uint64_t>(player->BindCoin());
    case eMoneyType::mtCoin:
        return player->Coin();
    case eMoneyType::mtBindYuanbao:
        return player->Bind_YuanBao();
    case eMoneyType::mtYuanbao:
        return player->YuanBao();
    case eMoneyType::mtStorePoint:
        return player->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_STOREPOINT);
    default:
        return 0;
    }
}

void ShowMoney(int money, Sprite* icon, SceneObject* boundMark) {
    // The number indexes the table directly: 0 to 4 pass, while -1 or 5 would read outside it.
    if (money < 0 || money >= static_cast<int>(std::size(moneys)))
        return;
    if (icon)
        icon->SetPictureName(moneys[money].icon);
    SetShown(boundMark, moneys[money].isBound);
}

void MakeSlot(XItemActionIcon& slot, SceneObject& object) {
    SceneObject* picture = object.Find("imageSprite");
    // Without that child the slot gets no icon, and its flags stay as they were.
    if (!picture)
        return;
    auto* icon = picture->GetOrAddComponent<XActionIcon>();
    icon->ItemIcon = picture->GetComponent<Sprite>();
    icon->IconBoard = XComponentUtil::FindChildComponent<Sprite>(&object, "wupinkuang");
    icon->IconBK = XComponentUtil::FindChildComponent<Sprite>(&object, "GOODS");
    icon->ItemBG = XComponentUtil::FindChildComponent<Sprite>(&object, "ItemBG");
    slot.NeedCompare = slot.IsCanPopMenu = false;
    slot.NeedShowUserEquip = true;
    slot.SetUIIcon(icon);
}

} // namespace client::wares
