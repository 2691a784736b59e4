#include "client/app/Turns.h"

#include <string>

#include "protocol/Bag.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

enum class Meal { Soup, Fish, Cake, End };
std::string g_served;

// Known in any order.
const Turn g_cake(Meal::Cake, [] { g_served += "cake "; });
const Turn g_soup(Meal::Soup, [] {
    g_served += "soup ";
    throw std::runtime_error("spilt");
});

TEST(Turns, StandInTheirOrderAndBearFailures) {
    CleanWorld world;
    world.Expect("spilt");
    g_served.clear();
    Turn<Meal>::All();
    EXPECT_EQ(g_served, "soup cake ") << "nobody brings the fish";
    Turn<Meal>::Only(Meal::Fish);
    Turn<Meal>::Only(Meal::Cake);
    EXPECT_EQ(g_served, "soup cake cake ");
}

TEST(TurnsDeathTest, TwoOfTheSamePlaceStopTheStartWithBothNames) {
    EXPECT_EXIT(Turn(Meal::Cake, [] {}), testing::ExitedWithCode(1), "TurnsTest.cpp and .*TurnsTest.cpp");
}

TEST(HearDeathTest, TwoPlacesThatHearOneMessageStopTheStart) {
    EXPECT_EXIT(Hear<SBagUseItemBack>([](const SBagUseItemBack&) {});
                Hear<SBagUseItemBack>([](const SBagUseItemBack&) {}), testing::ExitedWithCode(1), "SBagUseItemBack");
}

} // namespace

} // namespace client
