/*
 * Checks how prompts that wait for the player's answer are announced, aged out, shown and dropped.
 * A test either calls the manager or puts prompts straight into its list, then compares the events
 * that came out, in their order, with what is left in the list. Event numbers gather in `sent`,
 * while `last` holds the arguments of the latest event alone.
 */
#include "client/hud/status/XMsgManager.h"

#include <gmock/gmock.h>

#include "client/core/ask/Players.h"
#include "client/core/time/TimeUtil.h"
#include "client/core/XEventManager.h"
#include "client/ui/XUIManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Item = XMsgManager::Item;
using enum XMsgManager::MsgItemType;

class XMsgManagerTest : public testing::Test {
protected:
    // The members are built before this body runs, so the handler may write to them at once. It
    // hears just the events named here; a test that needs another, such as TeamTip, adds its own
    // handler.
    XMsgManagerTest() {
        ask::noteDealInviter.AnswerWith([](const std::string& name) { s_inviter = name; });
        XEventManager::SP().AddHandler(
            [this](int event, Arguments args) {
                sent.push_back(event);
                last.assign(args.begin(), args.end());
            },
            {EEvent::InviteDealTip, EEvent::BottomMsg_RemoveItem, EEvent::BottomMsg_RemoveAllItem, EEvent::RightMsg,
             EEvent::UI_Show, EEvent::UI_HideMainUI, EEvent::CenterMsg});
    }
    // Bypasses the manager's calls, so no event goes out. Setting the time back by `age` makes a
    // prompt old without waiting.
    Item List(XMsgManager::MsgItemType type, int64_t age = 0) {
        auto item = std::make_shared<XMsgManager::MsgItem>(type, 7, "Ann", TimeUtil::getNowTicket(false) - age);
        prompts.m_msgList.push_back(item);
        return item;
    }

    CleanWorld world;
    XMsgManager& prompts = XMsgManager::SP();
    std::vector<int> sent;
    std::vector<Value> last; // arguments
    static inline std::string s_inviter;
};

TEST_F(XMsgManagerTest, AnOfferToTradeIsToldOnceAndKeepsTheWholeHandle) {
    // 3 fills the upper 32 bits and 7 the lower. m_actorID is the low half, so a handle cut to 32
    // bits would pass that check and fail the one on m_handle.
    constexpr uint64_t ann = uint64_t{3} << 32 | 7;
    prompts.InviteDeal(ann, "Ann");
    ASSERT_THAT(sent, ElementsAre(EEvent::InviteDealTip));
    EXPECT_EQ(last[1].As<Item>()->m_handle, ann);
    EXPECT_EQ(last[1].As<Item>()->m_actorID, 7u);
    EXPECT_EQ(s_inviter, "Ann");
    // Once the prompt is in the list, the same offer is silent. The same handle under another name
    // is told again, so a handle alone makes no repeat.
    prompts.m_msgList.push_back(last[1].As<Item>());
    prompts.InviteDeal(ann, "Ann");
    EXPECT_EQ(sent.size(), 1u);
    prompts.InviteDeal(ann, "Bea");
    EXPECT_EQ(sent.size(), 2u);
}

TEST_F(XMsgManagerTest, OnlyOffersToTradeWaitNoLongerThanTwoSeconds) {
    // Declarators are initialised from left to right, which fixes the list's order as late, fresh,
    // team.
    Item late = List(DealMsg, 60), fresh = List(DealMsg), team = List(InviteJoinTeam, 60);
    ASSERT_TRUE(StepUntil([this] { return !sent.empty(); }));
    EXPECT_THAT(sent, ElementsAre(EEvent::RightMsg)) << "another one of its type is left";
    EXPECT_THAT(prompts.m_msgList, ElementsAre(fresh, team));
}

TEST_F(XMsgManagerTest, TheLastOneOfItsTypeIsTold) {
    Item one = List(DealMsg), other = List(DealMsg);
    prompts.RemoveItem(one);
    // Removing a prompt that has already gone must not count as removing the last of its type.
    prompts.RemoveItem(one);
    EXPECT_THAT(sent, IsEmpty());
    prompts.RemoveItem(other);
    EXPECT_THAT(sent, ElementsAre(EEvent::BottomMsg_RemoveItem));
    EXPECT_EQ(last[0].As<XMsgManager::MsgItemType>(), DealMsg);
}

TEST_F(XMsgManagerTest, TheFirstIsShownAndAllAreDropped) {
    prompts.ShowMsg();
    prompts.ShowCenterMsg();
    EXPECT_THAT(sent, IsEmpty());
    Item first = List(DealMsg);
    List(GuildApply);
    prompts.ShowMsg();
    // The type of the first prompt decides what is sent and in which order: compare the GuildApply
    // case below, where the list is dropped before the window opens.
    EXPECT_THAT(sent, ElementsAre(EEvent::UI_Show, EEvent::CenterMsg, EEvent::BottomMsg_RemoveAllItem));
    EXPECT_THAT(prompts.m_msgList, IsEmpty());
    sent.clear();
    List(GuildApply);
    prompts.ShowMsg();
    EXPECT_THAT(sent, ElementsAre(EEvent::BottomMsg_RemoveAllItem, EEvent::UI_Show, EEvent::UI_HideMainUI));
}

TEST_F(XMsgManagerTest, TeamsAreAskedAboutUnlessHisSettingsAnswer) {
    std::vector<Item> told;
    XEventManager::SP().AddHandler([&](int, Arguments args) { told.push_back(args[1].As<Item>()); }, {EEvent::TeamTip});
    prompts.InviteJoinTeam("Ann");
    prompts.ApplyJoinTeam(7, "Bea", 12, 1);
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[0]->m_msgType, InviteJoinTeam);
    EXPECT_EQ(told[1]->m_level, 12);
    // Both calls above ran without any scripts, and the player was asked. Now box 1 reads as
    // ticked, and neither call adds to `told`.
    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.Run("XSettingManager = { CIsTeamCheckInSettingUI = function(box) return box == 1 end }");
    prompts.InviteJoinTeam("Ann");
    prompts.ApplyJoinTeam(7, "Bea", 12, 1);
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(XMsgManagerTest, ScriptsListPromptsUntilThePlayerLeaves) {
    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    // The list counts from 0 here, not from 1 as Lua tables do. The 3 given to the constructor
    // arrives as GuildApply.
    scripts.Run("local item = _G['XMsgManager.MsgItem'] "
                "XMsgManager.Instance().m_msgList:Add(item(3, 'Ann')) "
                "first = XMsgManager.Instance():GetMsgItemList()[0].m_name");
    EXPECT_EQ(scripts.Global("first").ToText(), "Ann");
    ASSERT_EQ(prompts.m_msgList.size(), 1u);
    EXPECT_EQ(prompts.m_msgList[0]->m_msgType, GuildApply);
    XUIManager::SP().Reset();
    EXPECT_THAT(prompts.m_msgList, IsEmpty());
}

} // namespace

} // namespace client
