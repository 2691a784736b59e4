// The page of a guild's members: who is listed, and what officers do with them.
#include "client/toolbox/GlobalData.h"
#include "core/EPD.h"
#include "engine/widgets/inputs/TextInput.h"
#include "sandbox/systems/guild/Guilds.h"
#include "tests/play/guild/GuildPlay.h"

namespace client {

namespace {

using sandbox::Position;

const std::string page = "6046/", list = page + "scroll/Grid/", appoint = page + "appointleader/",
                  notice = page + "notice-page/", writing = notice + "manifestoInputPanel/";

// Reaches both sides at once: tests change members in the sandbox with Join or Run, act through
// the page, and compare Rows, what the server has, with Shown, what the client draws.
class GuildMembers : public GuildPlay {
protected:
    void SetUp() override {
        GuildPlay::SetUp();
        FoundGuild();
        ada = OwnGuild().members[0].name;
    }

    sandbox::Guilds& Guilds() { return sandbox.game.Part<sandbox::Guilds>(); }
    // Looked up afresh with every call, since a guild can end and be founded again within a test.
    // A missing one isn't checked for, so the guild has to exist when this is called.
    sandbox::Guild& OwnGuild() { return *Guilds().Find("Testers"); }
    uint32_t Join(const std::string& name, Position position = Position::Common, bool isHere = true) {
        // Goes past the client: the member is put straight into the server's guild, so a test has
        // to wait for the page to show it.
        sandbox::GuildMember member = Guilds().MakeStranger();
        member.name = name;
        member.isHere = isHere;
        Guilds().Join(OwnGuild(), member, position);
        return member.id;
    }
    void Open() {
        OpenWindow(EUIPanel::eGuildUI);
        Await(Rows());
        StepFor(0.2);
    }
    // All of them, as the server has them now.
    std::vector<std::string> Rows() {
        std::vector<std::string> names;
        // Presence counts before position: a captain who is away comes after a common member who
        // is here. Within a position the order of the server's list holds. The player counts as
        // here whatever isHere says.
        for (bool isHere : {true, false}) {
            for (Position position : {Position::Leader, Position::Deputy, Position::Captain, Position::Common}) {
                for (const sandbox::GuildMember& member : OwnGuild().members) {
                    if (member.Is(position) && (member.IsPlayer() || member.isHere) == isHere)
                        names.push_back(member.name);
                }
            }
        }
        return names;
    }
    static std::vector<std::string> Shown() {
        std::vector<std::string> names;
        const SceneObject& window = XUIManager::SP().GetUIControl(EUIPanel::eGuildUI)->GetLogicUI()->Owner();
        const SceneObject* grid = window.Find("RootWin/6046/scroll/Grid"); // its template may still be loading
        // Without the grid the result is empty, so Await keeps waiting while the page is being
        // built.
        for (size_t i = 0; grid && i < grid->Children().size(); ++i)
            names.push_back(WidgetDriver::Text(RowAt(i) + "/name"));
        return names;
    }
    static void Await(const std::vector<std::string>& names) {
        StepUntil([&names] { return Shown() == names; }); // perhaps beneath a question
        EXPECT_EQ(Shown(), names);
    }
    static std::string RowAt(size_t i) { return list + std::to_string(i); }
    static std::string RowOf(const std::string& name) {
        std::vector<std::string> names = Shown();
        // A name that isn't shown gives the index after the last row: with three rows that is row
        // 3, which doesn't exist.
        return RowAt(static_cast<size_t>(std::ranges::find(names, name) - names.begin()));
    }
    static void TapInMenu(const std::string& name, const std::string& deed) {
        Tap(RowOf(name));
        Tap(page + "btnlist/listbg/" + deed);
    }

    std::string ada;
};

TEST_F(GuildMembers, ThoseWhoAreHereStandFirst) {
    Join("Cid", Position::Common, false);
    Join("Eve", Position::Captain, false);
    Join("[b]Fay");
    Join("Dan", Position::Deputy);
    Open();
    EXPECT_EQ(Shown(), std::vector<std::string>({ada, "Dan", "[b]Fay", "Eve", "Cid"})) << "names are no mark-up";
    EXPECT_EQ(WidgetDriver::Text(RowAt(1) + "/pos"), GuildManager::GetMemberPosStr(GuildMemberPos::GuildAssistLeader));
    EXPECT_EQ(WidgetDriver::Text(RowAt(1) + "/OutLineTimeLab"), TextOf(13220));
    EXPECT_NE(WidgetDriver::Text(RowAt(3) + "/OutLineTimeLab"), TextOf(13220));
    Tap(page + "check");
    EXPECT_EQ(Shown(), std::vector<std::string>({ada, "Dan", "[b]Fay"}));
}

TEST_F(GuildMembers, AQuestionActsOnWhomItNames) {
    for (const char* name : {"Cid", "Dan", "Eve"})
        Join(name);
    uint32_t bea = Join("Bea");
    Open();
    Tap(RowOf("Bea"));
    Tap(page + "shanran-btn");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Hand over to Bea?");
    // Bea joined last and stands in row 4. With the other three away she moves up to row 1 while
    // the question is open, and the confirmation has to send her id, not that of whoever is in row
    // 4 now.
    Run("away 3");
    Await({ada, "Bea", "Cid", "Dan", "Eve"});
    EXPECT_TRUE(WidgetDriver::IsVisible(RowAt(1) + "/highlight")) << "she is still the chosen one";
    Tap("MessageBox/panel/confirmbtn");
    ASSERT_EQ(Asked<CGuildLeaderChangeReq>().size(), 1u);
    EXPECT_EQ(heard.All<CGuildLeaderChangeReq>()[0].actorId, bea);
    Await({"Bea", ada, "Cid", "Dan", "Eve"});
}

TEST_F(GuildMembers, NobodyActsOnHimself) {
    Join("Bea");
    Open();
    Tap(page + "tichu-btn");
    EXPECT_EQ(told.Last(), "") << "nobody is chosen";
    Tap(RowOf(ada));
    EXPECT_EQ(told.Last(), TextOf(5077));
    // A tap on the player's own row was just refused, so the event is sent directly. Now the
    // buttons have to notice by themselves who is meant, with their own answers and without a
    // request.
    Send(EEvent::Guild_ClickMemberItem, 0);
    const std::pair<const char*, int> buttons[] = {
        {"tichu-btn", 5098}, {"shanran-btn", 10095}, {"changepos-btn", 5078}};
    for (const auto& [button, text] : buttons) {
        Tap(page + button);
        EXPECT_EQ(told.Last(), TextOf(text)) << button;
    }
    EXPECT_TRUE(Asked<CGuildDeleteMember>().empty() && Asked<CGuildChangeMemberGuildPos>().empty());
}

TEST_F(GuildMembers, PositionsCarryRights) {
    uint32_t bea = Join("Bea"), cid = Join("Cid");
    Open();
    auto rights = [] {
        std::vector<std::string> texts;
        for (const SceneObject* row : WidgetDriver::Find(appoint + "authoritylist").Children()) {
            // Rows that a position doesn't need stay in the list as inactive children, so they are
            // left out: item-4 has one right, item-1 four.
            if (row->IsActive())
                texts.push_back(WidgetDriver::Text(appoint + "authoritylist/" + row->Name() + "/label"));
        }
        return texts;
    };
    std::vector<std::string> leaders = {TextOf(5070), TextOf(5071), TextOf(5072), TextOf(5073)};
    TapInMenu("Bea", "AppointLeader");
    EXPECT_EQ(rights(), leaders);
    Tap(appoint + "memberlist/Grid/item-4/GouBtn");
    EXPECT_EQ(rights(), std::vector{TextOf(5075)});
    Tap(appoint + "memberlist/Grid/item-1/GouBtn");
    EXPECT_EQ(rights(), leaders);
    Tap(appoint + "memberlist/Grid/item-2/GouBtn");
    Tap(appoint + "confirm-btn");
    WayIn::Await("a deputy", [this] { return OwnGuild().CountOf(Position::Deputy) == 1; });
    StepFor(0.2);

    // The dialog opens with item-1 ticked again although Bea is a deputy by now, so confirming at
    // once means handing over. That goes out as CGuildLeaderChangeReq, which is why just two
    // position changes are counted at the end.
    TapInMenu("Bea", "AppointLeader");
    Tap(appoint + "confirm-btn");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox)) << "the leader's position was ticked already";
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Hand over to Bea?");
    Tap("MessageBox/panel/confirmbtn");
    WayIn::Await("her guild", [this, bea] { return OwnGuild().Leader().id == bea; });
    // The server changes first and the client hears of it later. What the next confirmation sends
    // depends on the position the client knows, so this wait is needed too.
    WayIn::Await("to know it", [] { return Known().GetMeSocial() == 4; });
    EXPECT_EQ(heard.All<CGuildLeaderChangeReq>().size(), 1u);

    TapInMenu("Cid", "AppointLeader"); // a deputy can only propose it
    Tap(appoint + "confirm-btn");
    std::vector<CGuildChangeMemberGuildPos> asked = Asked<CGuildChangeMemberGuildPos>();
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_TRUE(asked[0].roleID == bea && asked[0].destPos == 4);
    EXPECT_TRUE(asked[1].roleID == cid && asked[1].destPos == 5);
}

TEST_F(GuildMembers, RemovingAsksUntilToldNotTo) {
    for (const char* name : {"Bea", "Cid", "Dan"})
        Join(name);
    Open();
    Tap(RowOf("Bea"));
    Tap(page + "tichu-btn");
    EXPECT_EQ(WidgetDriver::Text(page + "deleteMember/content/Label"), "Remove Bea from the guild?");
    // This merely ticks the box: all four members are still there until the confirmation. After
    // that a removal goes without the question, as with Dan below.
    Tap(page + "deleteMember/NotTipBtn");
    EXPECT_EQ(OwnGuild().members.size(), 4u);
    Tap(page + "deleteMember/confirm-btn");
    Await({ada, "Cid", "Dan"});
    // Cid has moved up into Bea's row. The choice went with her, so the button sends nothing and
    // the count stays at 1.
    Tap(page + "tichu-btn");
    EXPECT_EQ(Asked<CGuildDeleteMember>().size(), 1u) << "whoever stands in her row now isn't chosen";
    TapInMenu("Dan", "MoveOutGuild");
    Await({ada, "Cid"});
}

TEST_F(GuildMembers, ALeaderLeavesLast) {
    Join("Bea");
    Open();
    // With Bea still there the leader's confirmation is refused with 5099 and no request is sent.
    // Once he is alone, the question warns him of that and the confirmation goes through.
    Tap(page + "exit-btn");
    Tap(page + "leaveguild/confirm-btn");
    EXPECT_EQ(told.Last(), TextOf(5099));
    EXPECT_TRUE(Asked<CGuildLeaveGuild>().empty());
    Run("expel Bea");
    Await({ada});
    Tap(page + "exit-btn");
    EXPECT_TRUE(WidgetDriver::Text(page + "leaveguild/content/Label").starts_with("You are the last one here"));
    Tap(page + "leaveguild/confirm-btn");
    WayIn::Await("no guild", [] { return !Known().GetGuildInfo(); });
    WayIn::Await("other guilds", [] { return !WidgetDriver::IsVisible(page + "exit-btn"); });
}

TEST_F(GuildMembers, WhetherHeLeavesIsAskedOfOneGuildOnly) {
    Open();
    Tap(page + "exit-btn");
    EXPECT_TRUE(WidgetDriver::IsVisible(page + "leaveguild/confirm-btn"));
    // Hides the window with the question still open. It has to be gone at the next opening, or a
    // tap could make him leave a guild he wasn't asked about.
    Send(EEvent::UI_Hide, EUIPanel::eGuildUI);
    Run("expel " + ada);
    WayIn::Await("no guild", [] { return !Known().GetGuildInfo(); });
    FoundGuild();
    Open();
    EXPECT_FALSE(WidgetDriver::IsVisible(page + "leaveguild/confirm-btn"));
}

TEST_F(GuildMembers, NewsLeaveAloneWhatAnOfficerWrites) {
    GlobalData::SetOpenDay(1);
    Open();
    Tap(notice + "change-btn");
    EXPECT_EQ(told.Last(), TextOf(14496));
    EXPECT_FALSE(WidgetDriver::IsVisible(writing + "UIInput"));
    GlobalData::SetOpenDay(2);
    Tap(notice + "change-btn");
    WidgetDriver::Type(writing + "UIInput", "Bring rope.");
    // A newcomer changes the page while the text is still unsent; that must not put the old notice
    // back into the input.
    Join("Bea");
    Await({ada, "Bea"});
    auto& input = *WidgetDriver::Find(writing + "UIInput").GetComponent<TextInput>();
    EXPECT_EQ(input.Text(), "Bring rope.");
    Tap(writing + "SureBtn");
    WayIn::Await("the notice", [] { return WidgetDriver::Text(notice + "noticeinput/Label") == "Bring rope."; });
    EXPECT_FALSE(WidgetDriver::IsVisible(writing + "UIInput"));

    Tap(notice + "change-btn");
    const std::pair<const char*, int> refused[] = {{"", 15314}, {"Bring rope.", 15313}};
    for (const auto& [text, answer] : refused) {
        input.SetText(text);
        for (bool byReturn : {true, false}) {
            // Return and the button have to give the same answer. Forgetting what was told before
            // each try keeps the first answer from passing for the second.
            told.Forget();
            byReturn ? input.Submit() : Tap(writing + "SureBtn");
            EXPECT_EQ(told.Last(), TextOf(answer)) << text;
        }
    }
    EXPECT_EQ(Asked<CGuildChangeGuildMemo>().size(), 1u);
}

TEST_F(GuildMembers, TheDeclarationIsForEverybody) {
    constexpr int window = 62760;
    OpenWindow(window);
    WidgetDriver::Type("GuildDeclaration/Page/Label", "We bring our own rope.");
    Tap("GuildDeclaration/Page/change-btn");
    WayIn::Await("the declaration", [this] { return OwnGuild().declaration == "We bring our own rope."; });
    // The second tap is checked against what the client knows, so the declaration has to have come
    // back first, or the same text could be sent again.
    WayIn::Await("to know it", [] { return !Known().GetGuildInfo()->m_outerNotice.empty(); });
    Tap("GuildDeclaration/Page/change-btn");
    EXPECT_EQ(Asked<CGuildChangeGuildMemo>().size(), 1u) << "it says that already";
}

TEST_F(GuildMembers, ADayIsPaidOnce) {
    Open();
    const std::string button = page + "FenluPage/GetBtn";
    EXPECT_EQ(WidgetDriver::Text(button + "/Label"), TextOf(13218));
    Tap(button);
    WayIn::Await("the pay", [&] { return WidgetDriver::Text(button + "/Label") == "Collected"; });
    Tap(button);
    EXPECT_EQ(Asked<CGuildgetOffLineTime>().size(), 1u);
    // 86,400 seconds are a whole day, so the date changes whatever the hour, and the pay is
    // offered again.
    Clock::SetUtcTicks(Clock::UtcTicks() + 86'400 * Clock::ticksPerSecond);
    WayIn::Await("another day", [&] { return WidgetDriver::Text(button + "/Label") == TextOf(13218); });
}

TEST_F(GuildMembers, WhoStillWaitsIsSeenAtTheNextSignIn) {
    constexpr const char* icon = "Status/GuildApply";
    Run("apply 1");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    Tap(icon);
    WayIn::Await("no icon", [] { return !WayIn::Sees(icon); });
    // The tap put the icon away although nobody was answered. The server still has the applicant,
    // so the next sign-in brings it back.
    SignOut();
    Enter("ada");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
}

TEST_F(GuildMembers, OfficersSeeWhoApplies) {
    Open();
    EXPECT_FALSE(WidgetDriver::IsVisible(page + "checklist-btn/tip"));
    Run("apply 1");
    WayIn::Await("the dot", [] { return WidgetDriver::IsVisible(page + "checklist-btn/tip"); });
    // The applicant becomes a member on the server without this client's doing. Nobody waits any
    // longer, so the dot has to go.
    Guilds().Join(OwnGuild(), sandbox::GuildMember(OwnGuild().applicants[0])); // another officer was quicker
    WayIn::Await("no dot", [] { return !WidgetDriver::IsVisible(page + "checklist-btn/tip"); });
    Tap(page + "check1");
    WayIn::Await("the tick", [] { return WidgetDriver::IsVisible(page + "check1/mark"); });
    uint32_t bea = Join("Bea");
    Await(Rows());
    // Bea and the player trade positions. She is a common member, so he loses the officers'
    // buttons; in PositionsCarryRights she was a deputy and he became one.
    GuildFunction::LeaderChangeReq(bea);
    WayIn::Await("others' buttons", [] { return !WidgetDriver::IsVisible(page + "checklist-btn"); });
    EXPECT_FALSE(WidgetDriver::IsVisible(page + "check1") || WidgetDriver::IsVisible(notice + "change-btn"));
}

} // namespace

} // namespace client
