// What becomes of the player's wishes about his things, up to the server's answer.
#include <gmock/gmock.h>

#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/features/settings/fruit/XAtuoBuyFruit.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/rewards/XRowAwardItem.h"
#include "client/slots/Trades.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Bag.h"
#include "protocol/DealSystem.h"
#include "protocol/Equip.h"
#include "protocol/Guild.h"
#include "protocol/Misc.h"
#include "protocol/ShopSystem.h"
#include "protocol/Storage.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Makes wishes through ItemFunc, the widgets and the fruit service, and checks which message each
// one sends, or that none is sent. After forgets what was heard, makes the wish, and waits for
// exactly one message of the expected kind. Where nothing may be sent, the tests forget, make the
// wish, step for a while and look for an empty list. The later tests use Play directly and judge
// by what the player sees or wears.
constexpr int belt = 20401, potion = 40001, healing = 201, chest = 41007, plum = 10030, wellFed = 40;

class ItemRequests : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    ItemFunc::Item Gets(int id, int count = 1) {
        Run("give " + std::to_string(id) + " " + std::to_string(count));
        auto kind = static_cast<uint32_t>(id);
        // The wait is for the total and not for a gain, so it proves the arrival just for a kind
        // that he didn't have enough of before.
        WayIn::Await("the thing", [&] { return CountOf(kind) >= count; });
        return Things().GetItemByID(kind);
    }
    // What the server hears of a wish; its lists last until the next one.
    template <class Message>
    Message After(const std::function<void()>& wish) {
        // Older messages of the same kind would end the wait at once and spoil the count.
        heard.Forget();
        wish();
        WayIn::Await(Message::messageId.name, [&] { return !heard.All<Message>().empty(); });
        EXPECT_EQ(heard.All<Message>().size(), 1u);
        return heard.All<Message>()[0];
    }

    Heard heard{sandbox.game};
};

TEST_F(ItemRequests, GearIsPutOnAndASecondPotionAsksFirst) {
    ItemFunc::Item gear = Gets(belt), bottles = Gets(potion, 3);
    EXPECT_EQ(After<CEquipTakeOnEquip>([&] { EXPECT_TRUE(ItemFunc::UseItem(gear, -1)); }).nPos, 0);
    EXPECT_EQ(After<CBagSendUseItem>([&] { EXPECT_TRUE(ItemFunc::UseItem(bottles, 1)); }).Guid, bottles->series);
    WayIn::Await("its effect", [] { return XMainPlayer::Get()->BuffOper().GetBuff(healing) != nullptr; });
    // Ends the cooldown in the client, so that the running effect is what makes the second potion
    // ask.
    bottles->CDEndTick = 0;
    heard.Forget();
    EXPECT_FALSE(ItemFunc::UseItem(bottles, 1));
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CBagSendUseItem>().empty());
    // The refused wish was kept, and confirming the box is what sends it.
    EXPECT_EQ(After<CBagSendUseItem>(WayIn::ConfirmBox).count, 1);
}

TEST_F(ItemRequests, WhatCostsYuanbaoWaitsUntilHeHasIt) {
    ItemFunc::Item sealed = Gets(chest);
    // Static, so that the lambda can count without a capture. It is set to 0 apart from its
    // definition because a repeated run would keep the old value.
    static int s_asked;
    s_asked = 0;
    ask::guideToGet.AnswerWith([](int, int, int) { ++s_asked; });
    heard.Forget();
    EXPECT_FALSE(ItemFunc::UseItem(sealed, 1));
    StepFor(0.5);
    WayIn::ConfirmBox();
    EXPECT_EQ(s_asked, 1);
    // The chest is remembered while he lacks the money, and the confirmation below uses it.
    EXPECT_EQ(ItemFunc::Item_temp, sealed);
    EXPECT_TRUE(heard.All<CBagSendUseItem>().empty());

    // Beyond a signed 32-bit number but within an unsigned one.
    Run("money yuanbao 3000000000");
    WayIn::Await("the money", [] { return XMainPlayer::Get()->YuanBao() == 3'000'000'000; });
    // Called without an item, so the chest that is sent can just be the remembered one, which is
    // then cleared.
    EXPECT_EQ(After<CBagSendUseItem>([] { ItemFunc::ConfirmUseItem(nullptr); }).Guid, sealed->series);
    EXPECT_EQ(s_asked, 1);
    EXPECT_EQ(ItemFunc::Item_temp, nullptr);
}

TEST_F(ItemRequests, ThingsGoWhereAWindowIsOpen) {
    ItemFunc::Item thing = Gets(belt);
    auto put = [&] { ItemFunc::PutItemInStorage(thing); };
    auto take = [&] { ItemFunc::PutItemBack(thing); };
    ask::isTrading.AnswerWith([] { return true; });
    EXPECT_EQ(After<CDealSystemcDeleteDealItem>(take).itemSeries, thing->series);
    heard.Forget();
    put();
    // The answer is taken back, or the guild's and the bank's turns below would still run as a
    // trade.
    ask::isTrading.AnswerWith(nullptr);
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CStorageDoDeposit>().empty()) << "the trade's window takes it";

    ask::isGuildStoreOpen.AnswerWith([] { return true; });
    EXPECT_EQ(After<CGuildSaveItemToGuildDepot>(put).data[0].series, thing->series);
    EXPECT_EQ(After<CGuildRemoveItemToBag>(take).data[0].series, thing->series);
    ask::isGuildStoreOpen.AnswerWith(nullptr);
    // With neither trade nor guild store open, the same wish goes to the bank.
    EXPECT_EQ(After<CStorageDoDeposit>(put).nDeportID, 1);
}

TEST_F(ItemRequests, OneThingIsSoldAtOnceAndAPileInItsWindow) {
    ItemFunc::Item thing = Gets(belt), pile = Gets(potion, 5);
    CBagSellItem sold = After<CBagSellItem>([&] {
        // The pile comes first on purpose: if it were sold at once, its message would be the one
        // returned, or there would be two.
        ItemFunc::SellItem(pile);
        ItemFunc::SellItem(thing);
    });
    ASSERT_EQ(sold.data.size(), 1u);
    EXPECT_EQ(sold.data[0].itemGUID, thing->series);
}

TEST_F(ItemRequests, AFinishedGoalIsClaimed) {
    OpenWindow(62060);
    auto taps = [] { WidgetDriver::Tap("Goods/Goals/Rows/2/BtnExcute"); };
    EXPECT_EQ(After<CMiscGetOpenServerActivityAward>(taps).achieveID, 502);

    auto* row = WidgetDriver::Find("Goods/Goals/Rows/2").GetComponent<XRowAwardItem>();
    // The same row now gets a goal without any progress, so a tap on it must stay silent.
    row->UpdateData(XCfgAchieveMgr::SP().GetConfig(201), nullptr);
    heard.Forget();
    taps();
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CMiscGetOpenServerActivityAward>().empty()) << "the server hasn't told of this one";
}

TEST_F(ItemRequests, APlumIsBoughtAndEatenByItself) {
    XAtuoBuyFruit& service = XAtuoBuyFruit::SP();
    service.OnBagInit();
    WayIn::StepFor(20);
    service.AutoBuy();
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CShopSystemBuyItemFromStore>().empty()) << "he can't pay";
    Run("money bound-coins 4000000000");
    WayIn::Await("the money", [] { return XMainPlayer::Get()->BindCoin() == 4'000'000'000; });
    // After allows one message, so the second call must notice that the first purchase is still
    // under way.
    auto buysTwice = [&] {
        service.AutoBuy();
        service.AutoBuy();
    };
    EXPECT_EQ(After<CShopSystemBuyItemFromStore>(buysTwice).count, 10);
    WayIn::Await("the plums", [] { return CountOf(plum) == 10; });

    CoroutineManager::StartCoroutine(service.AutoUseFruit());
    WayIn::StepFor(14);
    // Ten plums are there, yet none is eaten in the first 14 seconds.
    EXPECT_TRUE(heard.All<CBagSendUseItem>().empty());
    WayIn::Await("its effect", [] { return XMainPlayer::Get()->BuffOper().GetBuff(wellFed) != nullptr; });
    EXPECT_EQ(CountOf(plum), 9);
}

TEST_F(Play, AGiftShowsWhatWasInIt) {
    constexpr int gift = 41006;
    Enter("ada");
    Give(gift);
    Run(R"(send SBagGetNewItem {"ItemID":65000,"nCount":1,"Flag":0})"); // newer than this client
    ItemFunc::UseItem(Things().GetItemByID(gift), 1);
    // Three things are shown in all, and the checks below make sure that there is no fourth.
    WayIn::Await("what was inside", [] { return WayIn::Sees("Unpacked/panel/Things/Thing3"); });
    EXPECT_EQ(WidgetDriver::Text("Unpacked/panel/Things/Thing1/Name"), "Small Healing Potion");
    EXPECT_EQ(WidgetDriver::Text("Unpacked/panel/Things/Thing1/Icon/countLab"), "10");
    EXPECT_FALSE(WidgetDriver::IsVisible("Unpacked/panel/Things/Thing4"));
    WidgetDriver::Tap("Unpacked/panel/Take");
    EXPECT_FALSE(WayIn::Sees("Unpacked/panel/Take"));
}

TEST_F(Play, GearForALaterLevelIsOfferedWhenHeReachesIt) {
    Enter("ada");
    Run("give 20411");
    auto isOffered = [] { return WidgetDriver::IsVisible("EquipPromptUI/EquipCell"); };
    WayIn::StepFor(2);
    // Two seconds pass first, so an offer that came too early would be seen.
    EXPECT_FALSE(isOffered());
    Run("level 10");
    WayIn::Await("the offer", isOffered);
}

TEST_F(Play, AFullBagMeltsPlainGearOnly) {
    constexpr int belt = 20401, strength = 3;
    Enter("ada");
    ScriptRuntime::Current()->Run("XSettingManager.CSetSettingUICheckValue(true, CheckFlag.AutoEatEquip)");
    Run(fmt::format("wear {}", belt)); // or he would need another one
    Run(fmt::format("give {} 1 {}", belt, strength));
    WayIn::Await("both", [] { return CountOf(belt) == 1 && Things().GetEquipPosByType(4) >= 0; });
    // With the strengthened belt this makes 37 in the bag, and just one may remain. The strength
    // checked below tells which one it was.
    Run(fmt::format("give {} 36", belt));
    WayIn::Await("the sale", [] { return Things().GetCurItemSpaceCount(XItemManager::Bag) == 1; });
    EXPECT_EQ(Things().GetItemByID(belt)->btStrong, strength);
}

TEST_F(Play, BetterGearIsWornByItselfButNotWhatHeTookOff) {
    Enter("ada");
    Run("level 10");
    int vocation = XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_VOCATION);
    // The last digits follow his vocation: for 1 these are 20101 and 20111.
    int training = 20100 + vocation, steel = 20110 + vocation;
    auto weapon = [] {
        XItemManager::Item item = XMainPlayer::Get()->ItemManager().GetItem(XItemManager::Equip, 0);
        return item ? item->wItemId : 0;
    };
    Run("give " + std::to_string(steel));
    WayIn::Await("the offer", [] { return WidgetDriver::IsVisible("EquipPromptUI/EquipCell"); });
    double start = Frame::Time();
    WayIn::Await("the new weapon", [&] { return weapon() == steel; });
    // The offer puts the weapon on by itself after 3.9 to 5.5 seconds, counted from when it was
    // seen.
    EXPECT_NEAR(Frame::Time() - start, 4.7, 0.8);

    Run("give " + std::to_string(training));
    // Six seconds is longer than that delay, so the weaker weapon has had its chance.
    WayIn::StepFor(6);
    EXPECT_EQ(weapon(), steel);
    ItemFunc::UnEquipItem(XMainPlayer::Get()->ItemManager().GetItem(XItemManager::Equip, 0));
    WayIn::Await("his bare hands", [&] { return weapon() == 0; });
    // Both weapons are in the bag now, and neither may return to his hands by itself.
    WayIn::StepFor(6);
    EXPECT_EQ(weapon(), 0);
}

} // namespace

} // namespace client
