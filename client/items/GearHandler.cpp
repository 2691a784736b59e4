// What the game server says about what the player wears.
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XStrengthenManager.h"
#include "core/EPD.h"
#include "protocol/Diamond.h"
#include "protocol/NewWindSystem.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

using Item = XItemManager::Item;

constexpr int gemRaisedText = 10152, gemsRaisedText = 10153;

// --- On and off ---

const Hear<SEquipUserEquipBack> g_worn([](const SEquipUserEquipBack& message) {
    for (const auto& record : message.EquipArr) {
        // A record that can't be read costs only that one piece, and is logged as a warning
        // instead of an error.
        Item item = XUserItem::Read(record.userItemData, "HandleInitBag", LogKind::Warning);
        if (!item)
            continue;
        // Gems and worn pieces arrive in one list, and only the location tells them apart. The
        // event follows after the loop, so listeners hear once of the whole set.
        if (XItemManager::IsGemLocation(record.location))
            XStrengthenManager::SP().AddDiamondList(record.location, item);
        else
            OwnItems().Wear(item);
    }
    SendEvent(EEvent::Equip_UpdateEquip);
});

const Hear<SEquipsTakeOnEquip> g_takenOn([](const SEquipsTakeOnEquip& message) {
    OwnItems().TakeOnEquip(message.ItemHandle, message.nLocation);
});
const Hear<SEquipsTakeOffEquip> g_takenOff([](const SEquipsTakeOffEquip& message) {
    // The handle doesn't say whether it belongs to a gem or to a worn piece, so both owners are
    // told. A deletion, below, goes to OwnItems alone.
    XStrengthenManager::SP().TakeOffDiamond(message.Itemhandle);
    OwnItems().TakeOffEquip(message.Itemhandle);
});
const Hear<SEquipDeleteEquip> g_deleted([](const SEquipDeleteEquip& message) {
    OwnItems().TakeOffEquip(message.Itemhandle);
});

// --- How it changes ---

// What a thing in the bag can still take, or has stored.
const Hear<SEquipEquipDuaChange> g_dura([](const SEquipEquipDuaChange& message) {
    Item item = OwnItems().GetItemByGUID(message.guid);
    if (!item)
        return;
    // Two 16-bit numbers are packed into one: the lower half is what is left, the upper half the
    // most. 0x00640032 gives a wDura of 50 and a wDuraMax of 100. The event passes the number on
    // still packed.
    item->wDura = static_cast<uint16_t>(message.dua);
    item->wDuraMax = static_cast<uint16_t>(message.dua >> 16);
    SendEvent(EEvent::Equip_DuaChange, int{item->wItemId}, message.dua);
    const XCfgItem* row = item->CfgItem();
    // The whole number is compared with the table here, not just its lower half. The tip also
    // needs the player to have reached the level for using the thing.
    if (row && message.dua >= row->Dura() && ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= row->UseLevel())
        SendEvent(EEvent::UseExpJadeTip, 1, item->series);
});

void TellGemRaised(uint8_t result, int text) {
    // A result of 0 ends here without event or notice, so a failed attempt shows nothing from this
    // handler.
    if (result == 0)
        return;
    SendEvent(EEvent::Strengthen_GemUpgradeResult);
    Tell(ENotice_Type::ENoitce_Type_CenterRight, text);
}
const Hear<SEquipGemUpgradeResp> g_gem([](const auto& message) { TellGemRaised(message.result, gemRaisedText); });
const Hear<SEquipOneKeyGemUpgradeResp> g_gems([](const auto& message) {
    TellGemRaised(message.result, gemsRaisedText);
});

const Hear<SEquipWashRefineNum> g_refinings([](const SEquipWashRefineNum& message) {
    SendEvent(EEvent::Strengthen_WashRefineResult, message.WashNum);
});
const Hear<SEquipWashResultBack> g_refined([](const SEquipWashResultBack& message) {
    SendEvent(EEvent::Strengthen_WashResult, message);
});

// Success and failure both go on to XStrengthenManager, as the result isn't examined here.
const Hear<SDiamondUpGradeDiamondResult> g_gemRaised([](const SDiamondUpGradeDiamondResult& message) {
    XStrengthenManager::SP().UpgradeResult(message.result);
});

// --- His places, and what has become of what he wears ---

XEquipManager& Gear() {
    return XEquipManager::SP();
}

// These replies are handed on whole and without a look at their result, so telling success from
// failure is up to the methods of XEquipManager, even those with success in their name.
const Hear<SEquipEquipPartDataResp> g_parts([](const auto& message) { Gear().StrongListResp(message); });
const Hear<SEquipStrengthenResp> g_strengthened([](const auto& message) { Gear().StrengthenResp(message); });
const Hear<SEquipequipForgeBack> g_forged([](const auto& message) { Gear().equipForgeSuccess(message); });
const Hear<SEquipsetJewelBack> g_jewelSet([](const auto& message) { Gear().equipSetJewelSuccess(message); });
const Hear<SEquipjewelUpGradeBack> g_jewelRaised([](const auto& message) { Gear().equipUpgradeJewelSuccess(message); });
const Hear<SEquipdownJewelBack> g_jewelOut([](const auto& message) { Gear().equipDownJewelSuccess(message); });
const Hear<SEquipEquipJingliangResult> g_finer([](const auto& message) { Gear().equipJingliangReuslt(message); });

const Hear<SEquipLegendEquipInfo> g_legends([](const SEquipLegendEquipInfo& message) {
    Gear().SetLegendEquipData({message.LegendInfo.begin(), message.LegendInfo.end()});
});
const Hear<SEquipActiveLegendEquipResult> g_legend([](const SEquipActiveLegendEquipResult& message) {
    // Any other code changes nothing and sends no event.
    if (message.RusultCode != 1)
        return;
    // Stored before the event goes out, so listeners that ask XEquipManager find the new piece.
    // The casts keep only the lowest 8 bits of index and id.
    Gear().SetLegendEquipOneData(static_cast<uint8_t>(message.LegendEquipIndex),
                                 static_cast<uint8_t>(message.LegendEquipId));
    SendEvent(EEvent::LegendUpResult, message);
});
const Hear<SMiscGetConvertInfo> g_exchanges([](const SMiscGetConvertInfo& message) {
    // The list is copied into a container of its own, which doesn't depend on the message once
    // this handler returns.
    Gear().PushConvertData(XEquipManager::Exchanges(message.list.begin(), message.list.end()));
});

// --- His wardrobe ---

const Hear<SAlmirahSystemInitDressesDataResp> g_wardrobe([](const SAlmirahSystemInitDressesDataResp& message) {
    Gear().HandleInitDressesDataResp(message.consumeArray, message.weaponArray, message.secondweaponArray,
                                     message.FashionList);
});
// It says what has changed, but only the whole list tells what he has now.
const Hear<SAlmirahSystemDressesOptResultReq> g_dressed([](const auto&) {
    // The message itself is ignored. Each change costs another request to the server, but nothing
    // has to be worked out from the single change.
    AlmirahSystemFunction::GetDressesListReq();
});
// Taking off is handled the same way: the list is requested anew instead of removing the dress
// here.
const Hear<SAlmirahSystemTakeOffDressResp> g_undressed([](const auto&) { AlmirahSystemFunction::GetDressesListReq(); });
const Hear<SAlmirahSystemGetShowStateResp> g_showState([](const auto& message) { Gear().SetShowState(message.state); });

// --- His wings ---

const Hear<SNewWindSystemUseWindNow> g_wings([](const auto& message) { SendEvent(EEvent::WindActive, message); });
const Hear<SNewWindSystemWindUpResult> g_wingsRaised([](const auto& message) { SendEvent(EEvent::WindUp, message); });
const Hear<SNewWindSystemWindpeidaiResule> g_wingsWorn([](const auto& message) {
    SendEvent(EEvent::Windpeidai, message);
});

} // namespace

} // namespace client
