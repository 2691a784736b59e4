// Two players trade over lines of their own: what the server lets them do, and what each of them hears.
#include "tables/eMoneyType.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using testing::ElementsAre;
using testing::Pair;

constexpr int potion = 40001, sword = 20101, ruby = 30101;

// Ada is Newcomer 1 with ten potions and 500 coins, Ben is Newcomer 2 with one sword of strength
// 5. Tests look at both ends: a Traveller holds what its client has heard, Kept what the server
// holds.
class Trading : public PlayTest {
protected:
    // The members ada and ben are initialised before this body runs, so both characters exist by
    // name when the gifts are handed out. Wait lets their clients hear of the gifts before a test
    // looks at the bags.
    Trading() {
        Tell("give Newcomer 1 40001 10");
        Tell("money Newcomer 1 coins 500");
        Tell("give Newcomer 2 20101 1 5");
        Wait();
        potions = Kept(0).bag[0].series;
        blade = Kept(1).bag[0].series;
    }

    // Waits after sending, so that the answers to both clients have come in when the next line
    // looks at them or sends more.
    template <class Message>
    void Ask(Traveller& who, const Message& message) {
        who.Send(message);
        Wait();
    }
    // The first Ask has to be over before ben.tradeAsker is read, as Ben's client learns that
    // handle from the request. ASSERT_TRUE needs a function that returns void.
    void Begin() {
        Ask(ada, CDealSystemcRequestDeal{.entityName = "Newcomer 2"});
        Ask(ben, CDealSystemcReplyDeal{.handle = ben.tradeAsker, .boAccept = true});
        ASSERT_TRUE(ada.trade && ben.trade);
    }
    // After the first lock Ben sees Ada's but not his own; after the second Ada sees both.
    void BothLock() {
        Ask(ada, CDealSystemcLockDeal{});
        EXPECT_TRUE(ben.trade->isOtherLocked && !ben.trade->isLocked);
        Ask(ben, CDealSystemcLockDeal{});
        EXPECT_TRUE(ada.trade->isOtherLocked && ada.trade->isLocked);
    }
    // Checks nothing itself, since callers use it for trades that go through and for ones that
    // must not.
    void BothAgree() {
        Ask(ada, CDealSystemcConfimDeal{});
        Ask(ben, CDealSystemcConfimDeal{});
    }
    // Gives the server's own state, so a test can also change it without the clients hearing of
    // it, as is done with coins and cells below.
    Player& PlayerOf(size_t who) const { return *server->Part<Sessions>().All()[who]->player; }
    Character& Kept(size_t who) const { return PlayerOf(who).Kept(); }

    // The order matters: Ada signs in first, which makes her number 0 for PlayerOf and Ben number
    // 1.
    Traveller &ada = SignIn(1), &ben = SignIn(2);
    uint64_t potions, blade;
};

TEST_F(Trading, EachGetsWhatTheOtherLaysDownAndNothingBefore) {
    Begin();
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 3});
    // More of the same pile adds up, 3 + 2 = 5; taking it back removes all five at once.
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 2});
    EXPECT_THAT(ben.trade->things, ElementsAre(Pair(potions, 5)));
    Ask(ada, CDealSystemcDeleteDealItem{.itemSeries = potions});
    EXPECT_TRUE(ben.trade->things.empty());
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 4});
    Ask(ben, CDealSystemcAddDealItem{.itemSeries = blade, .pDealCount = 1});
    BothLock();
    // A change to the offer after both have locked takes the locks off, and agreeing without them
    // does nothing.
    Ask(ada, CDealSystemcChangeDealCoin{.nMoneyCount = 200, .nMoneyType = eMoneyType::mtCoin});
    EXPECT_FALSE(ada.trade->isLocked || ada.trade->isOtherLocked || ben.trade->isLocked);
    BothAgree();
    ASSERT_TRUE(ada.trade && ben.trade) << "nothing is locked";
    BothLock();
    // One yes moves nothing. The second makes the exchange: 10 - 4 = 6 potions and 500 - 200 = 300
    // coins stay with Ada, and the sword arrives with its strength.
    Ask(ada, CDealSystemcConfimDeal{});
    EXPECT_EQ(ada.bag.at(potions).count, 10);

    Ask(ben, CDealSystemcConfimDeal{});
    EXPECT_FALSE(ada.trade || ben.trade);
    EXPECT_EQ(ada.bag.at(potions).count, 6);
    EXPECT_EQ(Kept(0).CountOf(sword), 1);
    EXPECT_EQ(Kept(0).bag.back().strength, 5);
    EXPECT_EQ(Kept(0).coins, 300);
    EXPECT_THAT(ben.Carries(), ElementsAre(potion));
    EXPECT_EQ(Kept(1).coins, 200);
}

TEST_F(Trading, WhoAsksInVainIsTold) {
    // Reads the latest refusal, whenever it came. The names expected of Cid change from one check
    // to the next, so an old refusal can't pass for a new one.
    auto refusing = [](const Traveller& who) { return who.Last<SDealSystemsDealRefused>()["entityName"].ToText(); };
    Traveller& cid = SignIn(3);
    Ask(ada, CDealSystemcRequestDeal{.entityName = "Newcomer 2"});
    EXPECT_THAT(ada.told, ElementsAre("You have asked Newcomer 2 for a trade."));
    Ask(ben, CDealSystemcReplyDeal{.handle = ben.tradeAsker, .boAccept = false});
    EXPECT_EQ(refusing(ada), "Newcomer 2");
    Ask(cid, CDealSystemcRequestDeal{.entityName = "Newcomer 2"});
    // Begin makes Ada the latest asker and overwrites tradeAsker, so Cid's handle is saved for the
    // late answer.
    uint64_t asker = ben.tradeAsker;
    Begin();
    Ask(cid, CDealSystemcRequestDeal{.entityName = "Newcomer 1"});
    EXPECT_EQ(refusing(cid), "Newcomer 1") << "she trades with somebody else";
    Ask(ben, CDealSystemcReplyDeal{.handle = asker, .boAccept = true});
    EXPECT_EQ(refusing(cid), "Newcomer 2");
    EXPECT_TRUE(ada.trade && ben.trade && !cid.trade);

    // Cancelling frees Ada and Ben. Cid then asks both; Ada's yes binds him first, so Ben's yes
    // finds him taken and this time it is Ben who is refused.
    Ask(ben, CDealSystemcCancelDeal{});
    Ask(cid, CDealSystemcRequestDeal{.entityName = "Newcomer 2"});
    asker = ben.tradeAsker;
    Ask(cid, CDealSystemcRequestDeal{.entityName = "Newcomer 1"});
    Ask(ada, CDealSystemcReplyDeal{.handle = ada.tradeAsker, .boAccept = true});
    Ask(ben, CDealSystemcReplyDeal{.handle = asker, .boAccept = true});
    EXPECT_EQ(refusing(ben), "Newcomer 3") << "he has said yes too late";
}

TEST_F(Trading, NobodyGivesWhatHeHasNot) {
    Ask(ben, CDealSystemcReplyDeal{.handle = ada.self, .boAccept = true});
    EXPECT_FALSE(ada.trade) << "she hasn't asked";
    Begin();
    Tell("give Newcomer 1 40001 2 bound");
    Wait();
    // The bound pile, a thing of Ben's and a count of zero add nothing. Eight of ten potions are
    // accepted; three more would make eleven, so it stays at eight.
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = Kept(0).bag[1].series, .pDealCount = 1});
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = blade, .pDealCount = 1});
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 0});
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 8});
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 3});
    EXPECT_THAT(ben.trade->things, ElementsAre(Pair(potions, 8)));
    Ask(ada, CDealSystemcChangeDealCoin{.nMoneyCount = 501, .nMoneyType = eMoneyType::mtCoin});
    Ask(ada, CDealSystemcChangeDealCoin{.nMoneyCount = -1, .nMoneyType = eMoneyType::mtCoin});

    Ask(ada, CDealSystemcChangeDealCoin{.nMoneyCount = 500, .nMoneyType = eMoneyType::mtCoin});
    BothLock();
    // Changed after the locks, so the 500 coins on offer are no longer covered when both agree.
    // The trade goes on, but without its locks.
    Kept(0).coins = 499;
    BothAgree();
    EXPECT_TRUE(ada.trade && !ada.trade->isLocked) << "she has spent some of it";
    Kept(0).coins = 500;
    // Ben's sword fills his one cell and isn't on offer, so the eight potions have nowhere to go.
    Kept(1).cells = 1;
    BothLock();
    BothAgree();
    EXPECT_TRUE(ben.bag.contains(blade));
    EXPECT_EQ(Kept(1).bag.size(), 1u) << "there is no room";
}

// A copy of the sword would bring its gem along a second time.
TEST_F(Trading, NobodyTouchesWhatLiesInIt) {
    Tell("give Newcomer 2 30101 2");
    Wait();
    uint64_t rubies = Kept(1).bag[1].series;
    // Sets one of two rubies into the sword, which is put on before and taken off after: one ruby
    // is loose, one is set.
    Ask(ben, CEquipTakeOnEquip{.itemGuid = blade});
    Ask(ben, CEquipSetJewel{.equipGuid = blade, .jewelGuid = rubies, .pos = 0});
    Ask(ben, CEquipTakeOffEquipByGuid{.ItemHandle = blade});
    auto gemsOf = [this](size_t who) {
        int64_t set = 0;
        // This loop goes through the bag and not through worn things, so the sword has to be back
        // in it.
        for (const Item& item : Kept(who).bag)
            set += std::ranges::count(item.gems, ruby);
        return Kept(who).CountOf(ruby) + set;
    };
    ASSERT_EQ(gemsOf(1), 2);

    Begin();
    Ask(ben, CDealSystemcAddDealItem{.itemSeries = blade, .pDealCount = 1});
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 1});
    // None of this may change or move the sword while it is laid down. A pile of which one potion
    // is laid down can't be used either, hence 10 - 1 = 9 below.
    Ask(ben, CEquipTakeOnEquip{.itemGuid = blade});
    Ask(ben, CEquipDownJewel{.pos = 0, .equipGuid = blade});
    Ask(ben, CEquipTakeOffEquipByGuid{.ItemHandle = blade});
    Ask(ben, CEquipEquipOneKeyStrong{.userGuid = blade});
    Ask(ben, CStorageDoDeposit{.nDeportID = 1, .ItemGuid = blade});
    std::vector<CBagSellItem::data_t> sold{{1, blade}};
    Ask(ben, CBagSellItem{.data = sold});
    Ask(ada, CBagSendUseItem{.Guid = potions, .count = 1});
    BothLock();
    BothAgree();
    EXPECT_FALSE(ada.trade || ben.trade);
    EXPECT_EQ(gemsOf(0), 1);
    EXPECT_EQ(gemsOf(1), 1);
    EXPECT_EQ(Kept(0).bag.back().series, blade) << "it is the thing itself";
    EXPECT_EQ(Kept(0).CountOf(potion), 9);
    EXPECT_EQ(Kept(1).CountOf(potion), 1);
    Ask(ada, CBagSendUseItem{.Guid = potions, .count = 1});
    EXPECT_EQ(Kept(0).CountOf(potion), 8) << "what is left is free again";

    Begin();
    // The sword is Ada's by now. Ben's leaving ends the trade, and the sword goes out of her bag
    // when she puts it on, which shows that it is free.
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = blade, .pDealCount = 1});
    Tell("go Newcomer 2 2001");
    Wait(0.5);
    Ask(ada, CEquipTakeOnEquip{.itemGuid = blade});
    EXPECT_FALSE(ada.bag.contains(blade)) << "so is everything when the other one leaves";
}

// Two things of one number would be one for his client.
TEST_F(Trading, WhatBotsGiveHasNumbersOfItsOwn) {
    for (const std::string bot : {"Ann", "Bob"}) {
        Tell("trade " + bot);
        Wait();
        // The bot has asked; Ben lays down nothing, he locks and agrees. Carries has one entry for
        // each series, so two swords sharing a series would show up as one.
        Ask(ben, CDealSystemcReplyDeal{.handle = ben.tradeAsker, .boAccept = true});
        Ask(ben, CDealSystemcLockDeal{});
        Ask(ben, CDealSystemcConfimDeal{});
    }
    constexpr int sparedSword = 20111;
    EXPECT_THAT(ben.Carries(), testing::UnorderedElementsAre(sword, sparedSword, sparedSword));
}

TEST_F(Trading, WhoGoesAwayEndsIt) {
    Begin();
    Tell("go Newcomer 2 2001");
    Wait(0.5);
    EXPECT_FALSE(ada.trade || ben.trade);
    Tell("go Newcomer 2 1003");
    Wait(0.5);
    Begin();
    Ask(ben, CDealSystemcCancelDeal{});
    EXPECT_FALSE(ada.trade);
    Begin();
    Ask(ada, CDealSystemcAddDealItem{.itemSeries = potions, .pDealCount = 1});
    // She logs in again over the same line without cancelling. Ben's trade has to end, and the
    // potion that lay in it can be used: 10 - 1 = 9.
    ada.Send(CLogicLogin{.accountID = ada.Account(), .actorid = static_cast<uint32_t>(PlayerOf(0).id)});
    Wait(0.5);
    EXPECT_FALSE(ben.trade) << "she came into the world anew";
    Ask(ada, CBagSendUseItem{.Guid = potions, .count = 1});
    EXPECT_EQ(ada.bag.at(potions).count, 9);
}

} // namespace

} // namespace sandbox
