// The slot of an auction, in the window that tries it.
#include "tests/play/Play.h"

namespace client {

namespace {

// Carries a stack of five potions from the bag's list to the slot and expects the slot to show
// their name and the whole count.
TEST_F(Play, AThingIsOfferedByCarryingItOntoTheSlot) {
    constexpr int auction = 63071;
    constexpr const char *thing = "Auction/Bag/1", *slot = "Auction/Slot";
    Enter("ada");
    Run("give 40001 5");
    StepFor(0.5);
    OpenWindow(auction);
    WayIn::Await("the potions", [] { return WidgetDriver::Text(std::string(thing) + "/countLab") == "5"; });
    EXPECT_EQ(WidgetDriver::Text("Auction/Name"), "");
    Vector2 way = WidgetDriver::ScreenPoint(slot) - WidgetDriver::ScreenPoint(thing);
    WidgetDriver::Press(thing);
    // The finger has to rest before a move counts as carrying. Moves are relative, so the way is
    // the difference of two screen points.
    StepFor(0.6);
    WidgetDriver::Move({0, 1}); // now it is held
    WidgetDriver::Move(way, 10);
    WidgetDriver::Release();
    WayIn::Await("its name",
                 [] { return WidgetDriver::Text("Auction/Name").find("Small Healing Potion") != std::string::npos; });
    EXPECT_EQ(WidgetDriver::Text(std::string(slot) + "/countLab"), "5");
}

} // namespace

} // namespace client
