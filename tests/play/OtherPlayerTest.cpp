// The window about another player.
#include "client/features/players/XPlayerListManager.h"
#include "client/items/XUserItem.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/TreeText.h"
#include "protocol/Equip.h"
#include "protocol/Team.h"
#include "tests/play/Heard.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Shows two players one after the other in the same window and checks that the second look keeps
// nothing of the first. Look builds the server's answer from a Shown and sends it as an event,
// then IsWorn and Figure read what the window made of it. SetUp enters the world first, since the
// window belongs to a running game.
constexpr int window = EUIPanel::ePlayerListUI;
const std::string view = "PlayerListUI/";

class OtherPlayer : public Play {
protected:
    struct Shown {
        std::string name;
        int body, weapon;
        std::vector<uint16_t> gear;
    };

    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static void Look(const Shown& other) {
        std::vector<std::vector<uint8_t>> records;
        // Each id becomes an item, whose raw data is what the message carries.
        for (uint16_t id : other.gear)
            records.push_back(XUserItem(id).GetData());
        std::vector<SEquipOtherPlayerEquip::equipAttr_t> worn;
        for (const std::vector<uint8_t>& record : records)
            worn.push_back({.useritemdata = record});
        Send(EEvent::TargetInfo_LookEquip, SEquipOtherPlayerEquip{.roleName = other.name,
                                                                  .vocation = 1,
                                                                  .level = 12,
                                                                  .bodyID = other.body,
                                                                  .weaponID = other.weapon,
                                                                  .equipAttr = worn});
        ASSERT_TRUE(Shows(window));
    }
    static bool IsWorn(int cell) {
        // Cells 0 to 5 are on the left, the others on the right. The number isn't counted anew
        // there: cell 7 is rightequip/grid/7.
        std::string column = cell < 6 ? "leftequip" : "rightequip";
        // The background shows only in an empty cell, hence the negation.
        return !WidgetDriver::IsVisible(fmt::format("{}{}/grid/{}/EquipIcon/bg", view, column, cell));
    }
    // The number of each model in the window's picture.
    static std::string Figure() {
        for (SceneObject* child : LogicApp::SP()->Owner().Children()) {
            // The model is the second child, so a picture with fewer children is passed over and
            // the result stays empty.
            if (child->Name().starts_with("ModelRTT_") && child->ChildCount() > 1)
                return TreeText(*child->Children()[1]);
        }
        return "";
    }
};

TEST_F(OtherPlayer, NothingOfTheLastOneStays) {
    constexpr int body = 10011, sword = 401, staff = 402;
    Look({"Bob", body, staff, {20101, 20811}});
    // The model comes later than the window, so its text is awaited.
    WayIn::Await("Bob", [] { return !Figure().empty(); });
    std::printf("%s\n", Figure().c_str());
    EXPECT_TRUE(IsWorn(0));
    EXPECT_TRUE(IsWorn(1)) << "his helmet";
    Look({"[b]Ann", body, sword, {20101}});
    EXPECT_EQ(WidgetDriver::Text(view + "attr/name"), "[b]Ann") << "names are no mark-up";
    EXPECT_TRUE(IsWorn(0));
    // Ann has no 20811, so the cell that Bob's helmet filled must be empty again.
    EXPECT_FALSE(IsWorn(1));
    // Waiting for any figure would prove nothing here, as Bob's may still be there, so a fixed
    // time passes instead.
    WayIn::StepFor(0.5);
    std::printf("%s\n", Figure().c_str());
    Send(EEvent::UI_Hide, window);
    EXPECT_EQ(Figure(), "");
}

} // namespace

} // namespace client
