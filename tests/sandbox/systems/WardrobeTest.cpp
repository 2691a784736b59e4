// Looks that players collect: who gets them, for how long, and what else they bring.
#include "protocol/AlmirahSystem.h"
#include "protocol/Equip.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using client::EPD;

// Classes count from 1, so the first entry is a filler.
constexpr int dresses[] = {0, 21301, 62570, 62571}; // by class

TEST_F(PlayTest, ALookIsOwnedOnceAndGetsBetterTwice) {
    Traveller& ada = SignIn(1);
    Tell("level 20");
    Player& player = *server->Part<Sessions>().All().back()->player;
    // The second is a dress of another class: 1 leads to 2, 2 to 3 and 3 back to 1.
    int dress = dresses[player.Kept().vocation], others = dresses[player.Kept().vocation % 3 + 1];
    for (int item : {dress, dress, dress, dress, others})
        Tell("give " + std::to_string(item));
    std::vector<int64_t> health{player.strength.maxHp};
    // Goes through a copy, as putting a dress on may take it out of the bag during the loop.
    for (const Item& item : std::vector<Item>(player.Kept().bag)) {
        ada.Send(client::CEquipTakeOnEquip{.itemGuid = item.series});
        Wait();
        health.push_back(player.strength.maxHp);
    }
    // The gain is measured, so the test doesn't depend on its exact size. If it were 200, the
    // steps would be +200, +300 and +400; the fourth dress and that of another class add nothing
    // and stay in the bag.
    int64_t bare = health[0], gain = health[1] - bare;
    EXPECT_GE(gain, 200);
    EXPECT_THAT(health, testing::ElementsAre(bare, bare + gain, bare + gain * 3 / 2, bare + gain * 2, bare + gain * 2,
                                             bare + gain * 2));
    EXPECT_THAT(ada.Carries(), testing::ElementsAre(dress, others));

    // Both can be stored now; what he hasn't got, can't.
    const std::vector<client::CAlmirahSystemPutInStoreReq::itemArray_t> stored{
        {static_cast<uint32_t>(dress)}, {static_cast<uint32_t>(dress)}, {20101}, {static_cast<uint32_t>(others)}};
    ada.Send(client::CAlmirahSystemPutInStoreReq{.itemArray = stored});
    Wait();
    EXPECT_THAT(ada.Carries(), testing::ElementsAre());
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_ALMIRAH_LV), 1);
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_GORGEOUS_DEGREE), 0);
    ada.Send(client::CAlmirahSystemTakeOnDressReq{.type = 9, .nModelId = 611});
    ada.Send(client::CAlmirahSystemTakeOnDressReq{.type = 1, .nModelId = 60000});
    Wait();
    // The dress gives twice the gain and the wardrobe half of it: with a gain of 200 that is 400 +
    // 100.
    EXPECT_EQ(player.strength.maxHp, bare + gain * 5 / 2) << "the level of her wardrobe helps, too";
}

TEST_F(PlayTest, OthersSeeWhatIsInHerOtherHand) {
    constexpr int gear[] = {0, 20201, 20202, 20203}, fans[] = {0, 21501, 62579, 62580}; // by class
    constexpr uint32_t firstGear = 61050, firstFan = 62570;                             // models
    SignIn(1);
    Traveller& bea = SignIn(2);
    Character& kept = server->Part<Sessions>().All().front()->player->Kept();
    auto vocation = static_cast<uint32_t>(kept.vocation);
    // Looks through Bea's client, since the test is about what others are shown. A property that
    // hasn't come reads as 0, which is what the first check expects.
    auto seen = [&] {
        Wait();
        return bea.shown[bea.FindShown(kept.name)].properties[EPD::PROP_ACTOR_SECONDWEAPONAPPEARANCE];
    };
    EXPECT_EQ(seen(), 0u);
    Tell(fmt::format("level {} 10", kept.name));
    Tell(fmt::format("wear {} {}", kept.name, gear[vocation]));
    // The models follow the class: for class 1 it is 61050 + 1 = 61051, and 62571 for the fan.
    EXPECT_EQ(seen(), firstGear + vocation);
    Tell(fmt::format("wear {} {}", kept.name, fans[vocation]));
    EXPECT_EQ(seen(), firstFan + vocation) << "the wardrobe's looks go before";
}

} // namespace

} // namespace sandbox
