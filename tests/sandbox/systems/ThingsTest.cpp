// Bag, bank and purse: what the server allows, and that clients hear of all of it.
#include "core/EPD.h"
#include "protocol/Achieve.h"
#include "protocol/HuntTreasure.h"
#include "protocol/Misc2.h"
#include "protocol/ShopSystem.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/forge/Forge.h"
#include "tables/eMoneyType.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using client::EPD;

constexpr int potion = 40001, strap = 41001;

class ThingsTest : public PlayTest {
protected:
    ~ThingsTest() override {
        // Whatever a test has done, the client knows it.
        EXPECT_EQ(ada->bag, Piles(Kept().bag));
        EXPECT_EQ(ada->bank, Piles(Kept().bank));
    }

    static std::map<uint64_t, Traveller::Pile> Piles(const std::vector<Item>& items) {
        std::map<uint64_t, Traveller::Pile> piles;
        for (const Item& item : items)
            piles[item.series] = {item.id, item.count};
        return piles;
    }
    Character& Kept() const { return server->Part<Sessions>().All().back()->player->Kept(); }
    template <class Message>
    void Ask(const Message& message) {
        ada->Send(message);
        Wait();
    }
    std::vector<int> Counts() const {
        std::vector<int> counts;
        for (const Item& item : Kept().bag)
            counts.push_back(item.count);
        return counts;
    }

    Traveller* ada = &SignIn(1);
};

TEST_F(ThingsTest, PilesOfOneKindBecomeOne) {
    for (const char* gift : {"give 40004 5", "give 40004 16", "give 40004 5 bound", "give 40001 5"})
        Tell(gift);
    Wait();
    auto merge = [this](size_t from, size_t to) {
        Ask(client::CBagSendMergeItem{.srcGUID = Kept().bag[from].series, .tarGUID = Kept().bag[to].series});
    };
    merge(2, 0); // what is bound stays apart
    merge(3, 0);
    merge(0, 0);
    EXPECT_THAT(Counts(), testing::ElementsAre(5, 16, 5, 5));
    merge(0, 1);
    EXPECT_THAT(Counts(), testing::ElementsAre(1, 20, 5, 5));
    merge(1, 0);
    merge(1, 0);
    EXPECT_THAT(Counts(), testing::ElementsAre(20, 1, 5, 5));
    Kept().bag[0].count = ada->bag[Kept().bag[0].series].count = 19;
    merge(1, 0);
    EXPECT_THAT(Counts(), testing::ElementsAre(20, 5, 5));
}

TEST_F(ThingsTest, SalesPayByTheTable) {
    const struct {
        const char* what;
        int count;
        uint8_t kind; // 2 reclaims
        int coins, experience;
    } cases[] = {
        {"20101", 1, 0, 30, 0},     {"40001 5", 3, 0, 60, 0}, {"41011 2", 2, 2, 36, 0},
        {"20131", 1, 2, 1920, 480}, {"20043", 1, 0, 0, 0}, // keys can't be sold
        {"40001", 2, 0, 0, 0},      {"40001", -1, 0, 0, 0},
    };
    for (const auto& [what, count, kind, coins, experience] : cases) {
        Tell("level 20"); // and no experience
        Tell("money coins 0");
        Tell(std::string("give ") + what);
        int before = Kept().bag.back().count;
        std::vector<client::CBagSellItem::data_t> sold{{count, Kept().bag.back().series}};
        Ask(client::CBagSellItem{.oprType = kind, .data = sold});
        EXPECT_EQ(Kept().coins, coins) << what;
        EXPECT_EQ(ada->Own(EPD::PROP_ACTOR_COIN), coins) << what;
        EXPECT_EQ(Kept().experience, experience) << what;
        bool isSold = coins + experience > 0;
        int left = Kept().bag.empty() ? 0 : Kept().bag.back().count;
        EXPECT_EQ(left, isSold ? before - count : before) << what;
        Kept().bag.clear();
        ada->bag.clear();
    }
}

TEST_F(ThingsTest, GemsAreNotSoldWithThePiece) {
    constexpr int ruby = 30101;
    Tell("wear 20101");
    Tell("give 30101");
    Wait();
    uint64_t sword = WornBy(*server->Part<Sessions>().All().back()->player).front().series;
    Ask(client::CEquipSetJewel{.equipGuid = sword, .jewelGuid = Kept().bag[0].series, .pos = 0});
    Ask(client::CEquipTakeOffEquipByGuid{.ItemHandle = sword});
    ASSERT_EQ(Kept().CountOf(ruby), 0);
    std::vector<client::CBagSellItem::data_t> sold{{1, sword}};
    Kept().cells = 1;
    Ask(client::CBagSellItem{.data = sold});
    EXPECT_THAT(ada->Carries(), testing::ElementsAre(20101)) << "there is no room for the gem";
    Kept().cells = 2;
    Ask(client::CBagSellItem{.data = sold});
    EXPECT_THAT(ada->Carries(), testing::ElementsAre(ruby));
}

TEST_F(ThingsTest, TheBankKeepsThingsAsTheyAreAndPastARestart) {
    Tell("give 20101 1 5 2 3 bound");
    Wait();
    uint64_t series = Kept().bag[0].series;
    Ask(client::CStorageDoDeposit{.nDeportID = 1, .ItemGuid = series});
    EXPECT_TRUE(ada->bag.empty());
    EXPECT_EQ(ada->bank.size(), 1u);
    Kept().bankCells = 1;
    Tell("give 40001 3");
    Ask(client::CStorageDoDeposit{.nDeportID = 1, .ItemGuid = Kept().bag[0].series});
    EXPECT_THAT(ada->told, testing::ElementsAre("Your bank is full."));

    StartServerAgain();
    ada = &SignIn(1);
    Ask(client::CBagQueryItem{});
    Ask(client::CStorageStorageGetItems{.nDeportID = 1});
    EXPECT_EQ(ada->bank.size(), 1u);
    EXPECT_EQ(ada->Own(EPD::PROP_ACTOR_DEPORT_GRID_COUNT), 1);
    Ask(client::CStorageGetOutItem{.nDeportID = 1, .ItemGuid = series});
    const Item& back = Kept().bag.back();
    EXPECT_EQ(back.series, series);
    EXPECT_EQ(back.strength, 5);
    EXPECT_EQ(back.stars, 2);
    EXPECT_EQ(back.grade, 3);
    EXPECT_TRUE(back.isBound);
}

TEST_F(ThingsTest, CellsAreOpenedForStraps) {
    Tell("give 41001 6");
    Ask(client::CBagSendEnlargeBag{.value = 3});
    EXPECT_EQ(ada->Own(EPD::PROP_ACTOR_BAG_GRID_COUNT), 43);
    EXPECT_THAT(Counts(), testing::ElementsAre(3));
    Ask(client::CBagSendEnlargeBag{.value = 3}); // 1 + 2 + 2
    EXPECT_EQ(Kept().cells, 43);
    EXPECT_THAT(ada->told, testing::ElementsAre(testing::HasSubstr("takes 5 of these, and you have 3")));
    Ask(client::CStorageSendEnlargeDepot{.value = 1, .nDeportID = 1});
    EXPECT_EQ(ada->Own(EPD::PROP_ACTOR_DEPORT_GRID_COUNT), 31);
    Kept().bankCells = 119;
    Tell("give 41001 100");
    Ask(client::CStorageSendEnlargeDepot{.value = 2, .nDeportID = 1});
    EXPECT_EQ(Kept().bankCells, 119) << "there are 120 at most";
}

TEST_F(ThingsTest, TheStoreSellsForTheMoneyOfItsGoods) {
    constexpr int plum = 204, fruit = 2600; // 20 bound coins each; 100 yuanbao, at most 10
    Tell("money bound-coins 199");
    Ask(client::CShopSystemBuyItemFromStore{.ID = plum, .count = 10});
    EXPECT_TRUE(ada->bag.empty());
    Tell("money bound-coins 200");
    Ask(client::CShopSystemBuyItemFromStore{.ID = plum, .count = 10});
    EXPECT_THAT(Counts(), testing::ElementsAre(10));
    EXPECT_EQ(Kept().boundCoins, 0);
    Tell("money yuanbao 3000000000");
    EXPECT_EQ(Kept().yuanbao, 3000000000);
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 11});
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = -1});
    EXPECT_EQ(Kept().yuanbao, 3000000000);
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 2});
    EXPECT_EQ(static_cast<uint32_t>(ada->Own(EPD::PROP_ACTOR_YUANBAO)), 2999999800u);
}

TEST_F(ThingsTest, LimitsOfTheStoreHoldForADay) {
    constexpr int fruit = 2600, forVips = 2618;
    Tell("money yuanbao 2000");
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 8});
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 3});
    EXPECT_THAT(Counts(), testing::ElementsAre(8));
    StartServerAgain();
    ada = &SignIn(1);
    Ask(client::CBagQueryItem{});
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 3});
    EXPECT_THAT(Counts(), testing::ElementsAre(8)) << "also after a restart";
    Ask(client::CShopSystemBuyItemFromStore{.ID = fruit, .count = 2});
    EXPECT_THAT(Counts(), testing::ElementsAre(10));
    Ask(client::CShopSystemBuyItemFromStore{.ID = forVips, .count = 1});
    EXPECT_THAT(Counts(), testing::ElementsAre(10));
    Kept().vip = 1;
    Ask(client::CShopSystemBuyItemFromStore{.ID = forVips, .count = 1});
    EXPECT_EQ(Kept().yuanbao, 940);
}

TEST_F(ThingsTest, HuntsFindWhatIsListedForTheDay) {
    constexpr int ruby = 30101, fineRuby = 30102;
    Tell("money yuanbao 3000");
    auto hunt = [this] {
        std::set<int> found;
        for (int i = 0; i < 12; ++i) {
            Ask(client::CHuntTreasureHuntTreasureReq{.huntID = 2});
            engine::Json finds = ada->Last<client::SHuntTreasureHuntTreasureResp>();
            for (const engine::Json& find : finds["data"].Items())
                found.insert(*find["itemID"].To<int>());
        }
        return found;
    };
    EXPECT_THAT(hunt(), testing::AllOf(testing::Contains(ruby), testing::Not(testing::Contains(fineRuby))));
    Tell("day 8");
    EXPECT_THAT(hunt(), testing::AllOf(testing::Contains(fineRuby), testing::Not(testing::Contains(ruby))));
}

TEST_F(ThingsTest, WhoPlaysThroughMidnightHasSignedInOnBothDays) {
    auto days = [this] { return TimesDone(*server->Part<Sessions>().All().back()->player, Deed::SignIn); };
    Ask(client::CAchieveAchieveListReq{});
    EXPECT_EQ(days(), 1);
    engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + 86'400 * engine::Clock::ticksPerSecond);
    Wait();
    EXPECT_EQ(days(), 2);
}

TEST_F(ThingsTest, GiftsOpenAllAtOnceOrNotAtAll) {
    constexpr int gift = 41006, chest = 41007;
    Tell("give 41006 2");
    Kept().cells = 1;
    auto use = [this](int count) { Ask(client::CBagSendUseItem{.Guid = Kept().bag[0].series, .count = count}); };
    use(2);
    EXPECT_THAT(ada->Carries(), testing::ElementsAre(gift));
    Kept().cells = 40;
    use(2);
    EXPECT_EQ(Kept().CountOf(gift), 0);
    EXPECT_EQ(Kept().CountOf(potion), 20);
    EXPECT_EQ(Kept().CountOf(strap), 8);

    Kept().bag.clear();
    ada->bag.clear();
    Tell("give 41007 2");
    use(1);
    EXPECT_EQ(Kept().CountOf(chest), 2) << "at once, it costs yuanbao";
    Tell("money yuanbao 60");
    use(1);
    EXPECT_EQ(Kept().yuanbao, 10);
    EXPECT_EQ(Kept().CountOf(chest), 1);
    Kept().bag[0].opensAt = 1;
    Wait();
    EXPECT_EQ(Kept().CountOf(chest), 0) << "in time, it opens by itself";
    EXPECT_EQ(Kept().CountOf(30102), 2);
}

TEST_F(ThingsTest, WhateverCanBeUsedDoesSomething) {
    constexpr int fruitOfStrength = 41013;
    Tell("level 60");
    Wait();
    for (const client::XCfgItem& row : client::XCfgItemMgr::SP().Rows()) {
        if (row.CanUse() == 0 || !row.ShowWin().empty()) // the client opens a window for these
            continue;
        Tell(fmt::format("give {}", row.Index()));
        int64_t points = ada->Own(EPD::PROP_ACTOR_PROP_POINT);
        Ask(client::CBagSendUseItem{.Guid = Kept().bag.back().series, .count = 1});
        EXPECT_THAT(ada->told, testing::Not(testing::Contains(testing::HasSubstr("Nobody knows")))) << row.Name();
        bool isGift = row.ItemType() == client::ItemType::itFunctionItem && row.ParamValue() == 1;
        Ask(client::CMisc2GetGiftInfo{.itemId = static_cast<uint16_t>(row.Index())});
        engine::Json contents = ada->Last<client::SMisc2SendGiftInfo>();
        EXPECT_EQ(!contents["ItemList"].Items().empty(), isGift) << row.Name();
        int gained = row.Index() == fruitOfStrength ? 1 : 0;
        EXPECT_EQ(ada->Own(EPD::PROP_ACTOR_PROP_POINT), points + gained) << row.Name();
        Kept().bag.clear();
        ada->bag.clear();
        ada->told.clear();
    }
}

TEST_F(ThingsTest, ARewardComesOnceAndWholeOrNotAtAll) {
    constexpr uint16_t levelTen = 2361, levelTwenty = 2362;
    auto claim = [this](uint16_t goal) { Ask(client::CAchieveGetAchieveRewardApply{.achieveID = goal}); };
    claim(levelTen);
    EXPECT_TRUE(Kept().bag.empty()) << "he is too young";
    Tell("level 20");
    Wait();
    Kept().cells = 1;
    claim(levelTen);
    EXPECT_TRUE(Kept().bag.empty()) << "there is room for one of two things";
    Kept().cells = 40;
    claim(levelTen);
    claim(levelTen);
    EXPECT_THAT(Counts(), testing::ElementsAre(10, 5));
    Tell("left 2362 0");
    claim(levelTwenty);
    EXPECT_THAT(Counts(), testing::ElementsAre(10, 5)) << "others were faster";
    Tell("left 2362 1");
    claim(levelTwenty);
    EXPECT_THAT(Kept().bag.size(), 4u);
    EXPECT_THAT(RunCommand(*server, "left 1 2"), testing::StartsWith("which gift"));
}

TEST_F(ThingsTest, AJadeGathersExperienceUntilItIsFull) {
    Tell("level 30");
    Tell("give 40005");
    auto use = [this] { Ask(client::CBagSendUseItem{.Guid = Kept().bag[0].series, .count = 1}); };
    GoTo(2001, {64, 64});
    Tell("spawn 103");
    World& there = server->Part<Sessions>().world;
    Player& player = *server->Part<Sessions>().All().back()->player;
    there.Hurt(player, *there.FindPlace(2001)->monsters.back(), {.damage = 100000});
    EXPECT_GT(Kept().bag[0].charge, 0);
    use();
    ASSERT_EQ(Kept().bag.size(), 1u) << "it isn't full";
    Kept().bag[0].charge = 70000;
    int level = player.level;
    use();
    EXPECT_TRUE(Kept().bag.empty());
    EXPECT_GT(player.level, level);
}

TEST_F(ThingsTest, StrongGearStrengthensAndWhatHasNoPlaceStaysInTheBag) {
    int64_t attack = ada->Own(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN);
    Tell("give 20101 1 2");
    Tell("give 22501"); // a charm
    Wait();
    uint64_t charm = Kept().bag[1].series;
    Ask(client::CEquipTakeOnEquip{.itemGuid = Kept().bag[0].series});
    EXPECT_EQ(ada->Own(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN), attack + 6 + 7);
    Ask(client::CEquipTakeOnEquip{.itemGuid = charm});
    EXPECT_EQ(Kept().bag.size(), 1u);
}

TEST_F(ThingsTest, NoNumbersInRequestsDoHarm) {
    for (const char* gift : {"give 40001 50", "give 40001 20", "give 41001 30", "give 41006 3", "give 20101"})
        Tell(gift);
    Tell("money coins 1000");
    std::mt19937 chance(5);
    auto thing = [&] {
        const std::vector<Item>& box = chance() % 2 || Kept().bank.empty() ? Kept().bag : Kept().bank;
        return box.empty() || chance() % 8 == 0 ? chance() : box[chance() % box.size()].series;
    };
    auto number = [&] { return static_cast<int>(chance() % 3 ? chance() % 12 : chance()); };
    for (int i = 0; i < 500; ++i) {
        ada->Send(client::CBagSendMergeItem{.srcGUID = thing(), .tarGUID = thing()});
        ada->Send(client::CStorageDoDeposit{.nDeportID = 1, .ItemGuid = thing()});
        ada->Send(client::CStorageGetOutItem{.nDeportID = 1, .ItemGuid = thing()});
        ada->Send(client::CBagSendUseItem{.Guid = thing(), .count = number()});
        ada->Send(client::CBagSendEnlargeBag{.value = static_cast<uint8_t>(number())});
        ada->Send(client::CShopSystemBuyItemFromStore{.ID = 100 + number(), .count = number()});
        std::vector<client::CBagSellItem::data_t> sold{{number(), thing()}, {number(), thing()}};
        ada->Send(client::CBagSellItem{.oprType = static_cast<uint8_t>(number()), .data = sold});
        Step();
    }
    Wait();
    for (int money : {client::eMoneyType::mtBindCoin, client::eMoneyType::mtCoin, client::eMoneyType::mtYuanbao})
        EXPECT_GE(*Kept().Money(money), 0);
    for (const Item& item : Kept().bag)
        EXPECT_GT(item.count, 0);
    EXPECT_LE(Kept().bag.size(), static_cast<size_t>(Kept().cells));
}

} // namespace

} // namespace sandbox
