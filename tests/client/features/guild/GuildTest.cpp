#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "engine/widgets/TouchListener.h"
#include "tests/World.h"

namespace client {

namespace {

class GuildTest : public testing::Test {
protected:
    World world;
};

TEST_F(GuildTest, ACheckBoxTellsOfEachTapAndShowsHowItStands) {
    std::vector<int> told;
    XEventManager::SP().AddHandler([&told](int, Arguments args) { told.push_back(args[0].As<int>()); },
                                   {EEvent::Guild_ClickCheckBox});
    SceneObject* box = SceneObject::Make("check_1");
    const SceneObject* mark = SceneObject::Make("mark", box);
    CheckItem item(GuildStoreCheckFlag::ShowOnlineActor, *box);
    EXPECT_FALSE(item.IsCheck() || mark->IsActive());
    TouchListener::Of(*box).OnClick();
    EXPECT_TRUE(item.IsCheck() && mark->IsActive());
    item.OnClickCheck(nullptr);
    EXPECT_TRUE(item.IsCheck() && mark->IsActive()) << "nobody has tapped it";
    TouchListener::Of(*box).OnClick();
    EXPECT_FALSE(item.IsCheck() || mark->IsActive());
    EXPECT_THAT(told, testing::ElementsAre(3, 3, 3));
}

TEST_F(GuildTest, KnowsItsMembersUntilAnotherCharacterComes) {
    const std::vector<SGuildMemberListResp::memeberAttr_t> members = {
        {.id = 7, .socialStatus = 4, .state = 1, .name = "Ann"},
        {.id = 8, .socialStatus = 5, .state = 0, .name = "Bea"},
        {.id = 9, .socialStatus = 0, .state = 1, .name = "Cid"}};
    GuildManager& guild = GuildManager::SP();
    EXPECT_EQ(guild.getCutLeaderName(), "");
    guild.MemberListResp({.memeberAttr = members});
    EXPECT_EQ(guild.getCutLeaderName(), "Bea");
    EXPECT_TRUE(guild.isMemOnLine(7));
    EXPECT_FALSE(guild.isMemOnLine(8) || guild.isMemOnLine(10));
    EXPECT_FALSE(guild.IsMeLeader()) << "nobody plays";
    guild.Reset();
    EXPECT_FALSE(guild.IsMeInGuild());
}

} // namespace

} // namespace client
