// Gems, suits, washing and refining: what the server allows, takes and gives.
#include "sandbox/systems/forge/Forge.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using client::EPD;

constexpr int ruby = 30101, fineRuby = 30102;

class ForgePagesTest : public PlayTest {
protected:
    // Members are initialised before this body runs, so Ada is already signed in and the level
    // goes to her.
    ForgePagesTest() {
        Tell("level 60");
        Wait();
    }

    Player& Ada() const { return *server->Part<Sessions>().All().back()->player; }
    Character& Kept() const { return Ada().Kept(); }
    template <class Message>
    void Ask(const Message& message) {
        ada->Send(message);
        Wait();
    }
    // Takes the last entry of the bag for the new one, which holds as long as the gift is put at
    // the end.
    uint64_t Has(const std::string& thing) {
        Tell("give " + thing);
        return Kept().bag.back().series;
    }
    // Wears it and gives its number.
    uint64_t Wears(const std::string& thing) {
        uint64_t series = Has(thing);
        Ask(client::CEquipTakeOnEquip{.itemGuid = series});
        EXPECT_TRUE(FindWorn(Ada(), series)) << thing;
        return series;
    }
    Item& Piece(uint64_t series) const { return *FindWorn(Ada(), series); }

    Traveller* ada = &SignIn(1);
};

TEST_F(ForgePagesTest, GemsGoOnlyWhereTheyFitAndMayGo) {
    uint64_t sword = Wears("20111"); // of the second grade
    uint64_t rubies = Has("30101 9"), emeralds = Has("30201");
    int attack = Ada().strength.attack.most, magic = Ada().strength.magic.most;
    struct Case {
        uint64_t gem;
        int socket;
        int set;
    };
    // A set of 0 means that the socket stays empty. Sockets 4 and -1 don't exist, so the check
    // doesn't index the list for them; that they swallow no ruby shows in the count below, 9 less
    // the one that was set.
    for (auto [gem, socket, set] :
         {Case{rubies, 0, ruby}, {emeralds, 1, 0}, {rubies, 2, 0}, {rubies, 3, 0}, {rubies, 4, 0}, {rubies, -1, 0}}) {
        Ask(client::CEquipSetJewel{.equipGuid = sword, .jewelGuid = gem, .pos = socket});
        EXPECT_EQ(socket >= 0 && socket < 4 ? Piece(sword).gems[static_cast<size_t>(socket)] : 0, set) << socket;
    }
    EXPECT_EQ(Kept().CountOf(ruby), 8);
    EXPECT_EQ(Ada().strength.attack.most, attack + 6);
    EXPECT_EQ(Ada().strength.magic.most, magic + 6) << "by which mages strike";
    Tell("vip 4");
    Ask(client::CEquipSetJewel{.equipGuid = sword, .jewelGuid = rubies, .pos = 3});
    EXPECT_EQ(Piece(sword).gems[3], ruby);

    // The command sets the sum and doesn't add to it: 44 is one short of the price, 45 pays it and
    // leaves 0.
    Tell("money yuanbao 44");
    Ask(client::CEquipJewelUpGrade{.itemGuid = sword, .pos = 0});
    EXPECT_EQ(Piece(sword).gems[0], ruby);
    Tell("money yuanbao 45");
    Ask(client::CEquipJewelUpGrade{.itemGuid = sword, .pos = 0});
    EXPECT_EQ(Piece(sword).gems[0], fineRuby);
    EXPECT_EQ(Kept().yuanbao, 0);

    Ask(client::CEquipSetJewel{.equipGuid = sword, .jewelGuid = rubies, .pos = 0});
    EXPECT_EQ(Kept().CountOf(fineRuby), 1) << "what was there comes back";
    // With as many cells as things the bag is full, so the gem can't come out; with 40 cells it
    // can.
    Kept().cells = static_cast<int>(Kept().bag.size());
    Ask(client::CEquipDownJewel{.pos = 0, .equipGuid = sword});
    EXPECT_EQ(Piece(sword).gems[0], ruby) << "there is no room for it";
    Kept().cells = 40;
    Ask(client::CEquipDownJewel{.pos = 0, .equipGuid = sword});
    EXPECT_EQ(Piece(sword).gems[0], 0);
    EXPECT_EQ(Ada().strength.attack.most, attack + 6) << "of the fourth socket";
}

TEST_F(ForgePagesTest, SuitsTakeStarsAndSigilsAndGiveMoreTheMoreOneWears) {
    uint64_t belt = Wears("20421 1 0 2"), boots = Wears("20521 1 0 1"), leather = Wears("20811 1 0 2");
    Has("41005 30");
    int64_t health = Ada().strength.maxHp;
    auto forge = [this](uint64_t piece) {
        Ask(client::CEquipequipForge{.itemGuid = piece});
        return Piece(piece).suit;
    };
    EXPECT_EQ(forge(leather), 0);
    EXPECT_EQ(forge(belt), 1);
    // One piece of a suit gives nothing; the second one, forged next, brings at least 800 health.
    EXPECT_EQ(Ada().strength.maxHp, health);
    EXPECT_EQ(forge(boots), 1);
    EXPECT_GE(Ada().strength.maxHp, health + 800);
    EXPECT_EQ(Kept().CountOf(41005), 20);
    EXPECT_EQ(forge(boots), 1) << "it has but one star";
    EXPECT_EQ(forge(belt), 1) << "there is no star iron";
    EXPECT_EQ(Kept().CountOf(41005), 20);
    Has("41003 10");
    // The attempt after this fails, and the one after that lifts the belt to 2. The two together
    // use up what she has, 20 of 41005 and 10 of 41003.
    Tell("refuse");
    EXPECT_EQ(forge(belt), 1);
    EXPECT_EQ(forge(belt), 2);
    EXPECT_EQ(Kept().CountOf(41005) + Kept().CountOf(41003), 0);
    EXPECT_EQ(Ada().strength.maxHp, health) << "two suits of one piece each";
}

TEST_F(ForgePagesTest, WashingKeepsWhatItShall) {
    uint64_t sword = Wears("20101");
    auto open = [&](int slot) { Ask(client::CEquipOpenSmith{.uid = sword, .number = slot}); };
    auto wash = [&](int kept, bool isForced = false) {
        Ask(client::CEquipWashRefine{.uid = sword, .check = isForced, .locksmith = kept});
        return Piece(sword).washed;
    };
    open(1);
    open(0); // is free
    open(1);
    EXPECT_THAT(Piece(sword).washed, testing::ElementsAre(1, 0, 0, 0)) << "the second one costs 50";
    // 130 and 20 bound make 150: 50 for the second slot and 100 for the third.
    Tell("money yuanbao 130");
    Tell("money bound-yuanbao 20");
    open(1);
    open(2);
    EXPECT_THAT(Piece(sword).washed, testing::ElementsAre(1, 1, 1, 0));
    EXPECT_EQ(Kept().yuanbao + Kept().boundYuanbao, 0);

    // A washed slot holds its amount above the low eight bits and its attribute in them. The
    // fourth slot is still closed and stays 0.
    std::vector<int> first = wash(0);
    EXPECT_GT(first[2] >> 8, 0);
    EXPECT_EQ(first[3], 0);
    EXPECT_GT(ada->Own(EPD::PROP_ACTOR_WASHFINE_POWER), 0);
    // Each bit stands for a slot. 0b111 would keep all three open ones and is refused as a whole,
    // while 0b11 keeps the first two.
    Ask(client::CEquipLockWashRefine{.uid = sword, .locksmith = 0b111});
    EXPECT_EQ(Piece(sword).keptByWash, 0) << "one has to stay free";
    Ask(client::CEquipLockWashRefine{.uid = sword, .locksmith = 0b11});
    // The slots named in the request have to be those that the server keeps, or nothing is washed.
    EXPECT_EQ(wash(0), first) << "the client doesn't know yet what is kept";
    std::vector<int> second = wash(0b11);
    EXPECT_EQ(second[0], first[0]);
    EXPECT_EQ(second[1], first[1]);
    EXPECT_NE(wash(0b11)[2], second[2]);

    // Three were free.
    Has("41002 3");
    // The refused wash above doesn't count as one of the free ones. From here on a wash takes four
    // of 41002, and with three it is not done.
    second = Piece(sword).washed;
    EXPECT_EQ(wash(0b11), second) << "it takes four";
    Has("41002 1");
    wash(0b11);
    EXPECT_EQ(Kept().CountOf(41002), 0);
    Has("41002 4");
    Tell("money yuanbao 50");
    // A forced wash costs 50 yuanbao as well and promises a good amount for the slot that isn't
    // kept.
    int value = wash(0b11, true)[2];
    EXPECT_EQ(Kept().yuanbao, 0);
    // The two lists go together by index: attribute 9 needs at least 400, so 400 << 8 | 9 = 102409
    // is the least value that passes. An attribute not listed gives index 4 and ends the test
    // before grades is read.
    int grades[]{400, 40, 40, 20}, attributes[]{9, 13, 15, 33};
    auto kind = static_cast<size_t>(std::ranges::find(attributes, value & 0xFF) - attributes);
    ASSERT_LT(kind, 4u);
    EXPECT_GE(value >> 8, grades[kind]) << "orange at least";
}

// So what the forge promises by its weights is what he gains.
TEST_F(ForgePagesTest, PowerGrowsByTheWeightsOfTheTable) {
    uint64_t sword = Wears("20111");
    World& world = server->Part<Sessions>().world;
    // Writes the slot directly, which leaves chance out, and recounts so that her strength takes
    // it in. Attribute 9 with 200 becomes 200 << 8 | 9 = 51209.
    auto powerWith = [&](int attribute, int value) {
        Piece(sword).washed = {value << 8 | attribute};
        world.Recount(Ada());
        return Ada().strength.Power();
    };
    int64_t plain = powerWith(0, 0);
    // The power that 200 of an attribute bring: 1000 means 5 for each point, 200 means 1, and
    // attribute 11 adds none.
    std::pair<int, int> gains[] = {{9, 200},   {11, 0},    {13, 1000}, {15, 1000}, {17, 1000}, {19, 1000}, {21, 1000},
                                   {23, 1000}, {25, 1000}, {27, 1000}, {29, 200},  {31, 200},  {33, 200},  {35, 200}};
    for (auto [attribute, gain] : gains) // some skills raise health and accuracy by a small share
        EXPECT_NEAR(static_cast<int>(powerWith(attribute, 200) - plain), gain, gain / 20) << attribute;
    // 200 of these are 2 percent, and they are worth 10 power.
    for (int share : {97, 99}) // in 10,000ths
        EXPECT_EQ(powerWith(share, 200) - plain, 10) << share;
}

TEST_F(ForgePagesTest, RefiningTakesMaterialAndSometimesFails) {
    constexpr uint8_t ofPiece = 1, ofGems = 2;
    uint64_t sword = Wears("20111"), plain = Wears("20201");
    Has("41003 999");
    auto refine = [this](uint64_t piece, uint8_t way, bool hasLuck = false) {
        Ask(client::CEquipEquipJingLiang{.GUID = piece, .type = way, .isUseMoney = hasLuck});
    };
    refine(plain, ofPiece);
    refine(sword, 3);
    EXPECT_EQ(Kept().CountOf(41003), 999);
    refine(sword, ofPiece);
    EXPECT_EQ(Piece(sword).edge, 1) << "the first step is sure";
    EXPECT_FLOAT_EQ(Ada().strength.dealtShare, 1.01f);
    Piece(sword).edge = 2;
    refine(sword, ofPiece, true);
    EXPECT_EQ(Kept().CountOf(41003), 998) << "he has no clover";
    Has("41004 99");
    // An attempt may fail, so there are up to 60; the bound ends the loop even if none succeeds.
    for (int i = 0; i < 60 && Piece(sword).edge < 5; ++i)
        refine(sword, ofPiece, true);
    EXPECT_EQ(Piece(sword).edge, 5);
    int left = Kept().CountOf(41003);
    refine(sword, ofPiece);
    EXPECT_EQ(Kept().CountOf(41003), left);

    Ask(client::CEquipSetJewel{.equipGuid = sword, .jewelGuid = Has("30103"), .pos = 0});
    // Measured with the gem in its socket and the setting still at 0, so the later difference is
    // the whole tenth and not just what the last step adds.
    int attack = Ada().strength.attack.most;
    Piece(sword).setting = 4;
    for (int i = 0; i < 60 && Piece(sword).setting < 5; ++i)
        refine(sword, ofGems, true);
    EXPECT_NEAR(Ada().strength.attack.most, attack + 5.4, 1) << "a tenth of 54";
}

} // namespace

} // namespace sandbox
