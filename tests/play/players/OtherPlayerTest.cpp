// The window about another player.
#include "client/features/players/XPlayerListManager.h"
#include "client/items/XUserItem.h"
#include "client/world/entities/XCharacter.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Equip.h"
#include "protocol/Team.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr int window = EUIPanel::ePlayerListUI;
constexpr int hero = 61001, sword = 61011, staff = 61012;        // models
constexpr uint16_t trainingSword = 20101, leatherHelmet = 20811; // things
const std::string view = "PlayerListUI/";

class OtherPlayer : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static void Look(const std::string& name, int weapon, const std::vector<uint16_t>& gear) {
        std::vector<std::vector<uint8_t>> records;
        for (uint16_t id : gear)
            records.push_back(XUserItem(id).GetData());
        std::vector<SEquipOtherPlayerEquip::equipAttr_t> worn;
        for (const std::vector<uint8_t>& record : records)
            worn.push_back({.useritemdata = record});
        Send(EEvent::TargetInfo_LookEquip,
             SEquipOtherPlayerEquip{
                 .roleName = name, .vocation = 1, .level = 12, .bodyID = hero, .weaponID = weapon, .equipAttr = worn});
        ASSERT_TRUE(Shows(window));
    }
    static bool IsWorn(int cell) {
        std::string column = cell < 6 ? "leftequip" : "rightequip";
        return !WidgetDriver::IsVisible(fmt::format("{}{}/grid/{}/EquipIcon/bg", view, column, cell));
    }
    // The size of what he has in his hand; 0 without anything.
    static float Weapon() {
        for (const SceneObject* child : LogicApp::SP()->Owner().Children()) {
            const SceneObject* hand =
                child->Name().starts_with("ModelRTT_") ? child->FindBelow("role_Weapon") : nullptr;
            const auto* shape = hand ? hand->GetComponentBelow<JointedMeshRenderer>(true) : nullptr;
            if (shape && shape->mesh)
                return glm::length(shape->mesh->GetBounds().Size());
        }
        return 0;
    }
};

TEST_F(OtherPlayer, NothingOfTheLastOneStays) {
    Look("Bob", staff, {trainingSword, leatherHelmet});
    WayIn::Await("his staff", [] { return Weapon() > 0; });
    float before = Weapon();
    EXPECT_TRUE(IsWorn(0));
    EXPECT_TRUE(IsWorn(1)) << "his helmet";
    Look("[b]Ann", sword, {trainingSword});
    EXPECT_EQ(WidgetDriver::Text(view + "attr/name"), "[b]Ann") << "names are no mark-up";
    EXPECT_TRUE(IsWorn(0));
    EXPECT_FALSE(IsWorn(1));
    WayIn::Await("her sword", [&] { return Weapon() > 0 && Weapon() != before; });
    Look("Cid", 0, {});
    EXPECT_FALSE(IsWorn(0));
    WayIn::Await("empty hands", [] { return Weapon() == 0; });
    const std::string figure = view + "model/player/rtt";
    WayIn::Await("himself", [&] { return WidgetDriver::IsVisible(figure); });
    Send(EEvent::TargetInfo_LookEquip, SEquipOtherPlayerEquip{.roleName = "Dan"});
    EXPECT_FALSE(WidgetDriver::IsVisible(figure)) << "nobody knows how he looks";

    WidgetDriver::Tap(view + "teshuBtn");
    EXPECT_FALSE(WidgetDriver::IsVisible(view + "leftequip/grid"));
    EXPECT_FALSE(WidgetDriver::IsVisible(view + "legendBtn"));
    WidgetDriver::Tap(view + "teshuBtn");
    EXPECT_TRUE(WidgetDriver::IsVisible(view + "leftequip/grid"));
    EXPECT_TRUE(WidgetDriver::IsVisible(view + "legendBtn"));
}

TEST_F(OtherPlayer, HisHeadLeadsToHimAndFromThereToATeam) {
    Run("bots 1 30");
    const XObjectManager::Bucket& players = XObjectManager::SP().GetEntityList(tagEntityType::enActor);
    WayIn::Await("another player", [&] { return !players.empty() && players.begin()->second->Avatar(); });
    auto& other = dynamic_cast<XCharacter&>(*players.begin()->second);
    std::string name = other.Name();
    auto open = [&] {
        other.OnTouchDown({});
        ASSERT_TRUE(Shows(EUIPanel::eQueryPlayerInfoUI));
        WidgetDriver::Tap("OtherPlayer/Sign");
        WayIn::Await("the window", [] { return XUIManager::SP().IsShow(window); });
        StepFor(0.3);
        EXPECT_EQ(WidgetDriver::Text(view + "attr/name"), name);
        EXPECT_TRUE(IsWorn(0)) << "bots are armed";
        WidgetDriver::Tap(view + "button/grid/2");
        EXPECT_FALSE(XUIManager::SP().IsShow(window));
        StepFor(0.3);
    };
    Heard heard(sandbox.game);
    open();
    ASSERT_EQ(heard.All<CTeamApplyJoinTeam>().size(), 1u);
    EXPECT_EQ(heard.All<CTeamApplyJoinTeam>()[0].name, name);
    ScriptRuntime::Current()->Run("TeamManager = TeamManager or {} "
                                  "TeamManager.CGetCaptain = function() return 1 end");
    open();
    EXPECT_EQ(heard.All<CTeamApplyJoinTeam>().size(), 1u);
    ASSERT_EQ(heard.All<CTeamInviteJoinTeam>().size(), 1u);
    EXPECT_EQ(heard.All<CTeamInviteJoinTeam>()[0].name, name);
}

} // namespace

} // namespace client
