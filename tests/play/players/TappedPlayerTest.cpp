// Another player whom this one has tapped.
#include "client/world/entities/XCharacter.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/play/Play.h"

namespace client {

namespace {

TEST_F(Play, ATappedPlayerHasAFrameUntilHeIsLetGo) {
    constexpr int frame = EUIPanel::eQueryPlayerInfoUI;
    constexpr const char* hp = "OtherPlayer/HpText";
    Enter("ada");
    Run("bots 1");
    const XObjectManager::Bucket& players = XObjectManager::SP().GetEntityList(tagEntityType::enActor);
    WayIn::Await("another player", [&] { return !players.empty() && players.begin()->second->Avatar(); });
    auto& other = dynamic_cast<XCharacter&>(*players.begin()->second);
    other.OnTouchDown({});
    ASSERT_TRUE(Shows(frame));
    EXPECT_EQ(WidgetDriver::Text("OtherPlayer/Name"), other.Name());
    std::string before = WidgetDriver::Text(hp);
    Run("hurt " + other.Name() + " 30");
    WayIn::Await("his loss", [&] { return WidgetDriver::Text(hp) != before; });
    EXPECT_EQ(WidgetDriver::Text(hp), std::to_string(other.Hp()) + "/" + std::to_string(other.MaxHp()));
    other.DynSet(EPD::PROP_CREATURE_LEVEL, 61);
    Send(EEvent::Other_PropChange, nullptr, &other);
    EXPECT_EQ(WidgetDriver::Text("OtherPlayer/Level"), "Lv.61");
    other.OnCancelSelect();
    EXPECT_FALSE(XUIManager::SP().IsShow(frame));
    XObjectManager::SP().RemoveAllObject(false);
    StepFor(0.1);
    Send(EEvent::UI_Show, frame);
    EXPECT_TRUE(Shows(frame)) << "also when he is gone";
}

} // namespace

} // namespace client
