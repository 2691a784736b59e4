// What becomes of a player whose line breaks.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlaceLoading.h"
#include "client/boot/StringTable.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/character/attributes/XUIPropertyPage.h"
#include "client/features/character/titles/XTitleManager.h"
#include "client/features/forge/washing/WashRules.h"
#include "client/features/mounts/XMountManager.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/items/XEquipManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Storage.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/systems/Session.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// The wait is measured from both sides: no box after 28 seconds, then the one that gives up. The
// second round shows that an earlier refusal does not shorten or lengthen it.
TEST_F(Play, ASilentServerIsGivenUpAfterHalfAMinute) {
    WayIn::TypeAccount("ada");
    // The second time a refusal came before.
    for (const char* before : {"open", "4"}) {
        // The command runs in both rounds; only the refusing one goes through the condition, to
        // tap Start and put away the box with the refusal.
        if (Run(std::string("logins ") + before); before != std::string("open")) {
            WidgetDriver::Tap(WayIn::startButton);
            ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
            WayIn::ConfirmBox();
            WayIn::StepFor(1);
        }
        Run("logins unanswered");
        WidgetDriver::Tap(WayIn::startButton);
        WayIn::StepFor(28);
        EXPECT_EQ(WayIn::Box(), "") << before;
        ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
        EXPECT_EQ(WayIn::Box(), std::string(StringTable::STR_93)) << before;
        WayIn::ConfirmBox();
        WayIn::StepFor(1);
    }
}

TEST_F(Play, ACutLineComesBackByItselfAndThenAsks) {
    Enter("ada");
    // The port is noted while the server listens, because the client will knock there again and
    // Open has to bring back the same one.
    int port = sandbox.game.Port();
    sandbox.game.Refuse();
    sandbox.game.CutAll();
    // The first attempt comes after 6 s and the second after 12, so at 11 the client is still busy
    // on its own and must not ask anything.
    WayIn::StepFor(11);
    EXPECT_EQ(WayIn::Box(), "") << "two attempts start by themselves, each after 6 s";
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(431));
    ASSERT_TRUE(sandbox.game.Open(port));
    WayIn::ConfirmBox();
    WayIn::StepFor(8);
    EXPECT_EQ(WayIn::Box(), "");
    EXPECT_TRUE(XLogicWorld::SP().HasEnterGameScene);
    // The line that was cut has left no second visitor behind.
    EXPECT_EQ(sandbox.game.Visitors().size(), 1u);
}

TEST_F(Play, WhatChangesWhileHisLineIsBrokenIsToldAfterwards) {
    constexpr int firstSkill = 1, everybody = 2;
    // Skills count from 1 and the list from 0: at(0) is the first skill, and at(firstSkill)
    // further down is the next one.
    auto skill = [] { return XMainPlayer::Get()->SkillList.at(firstSkill - 1); };
    Enter("ada");
    Run("level 5");
    WayIn::Await("his skill", [&] { return skill()->IsActive; });
    skill()->SpellSkill(false);
    // The end of the cooldown is noted before the break. Coming back sends the skills again, and
    // that must not make this one ready early or start its rest anew.
    double rests = skill()->CDTick;
    EXPECT_FALSE(XMainPlayer::Get()->SkillList.at(firstSkill)->IsActive);
    // All this happens on the server while nobody hears it, so the client can learn it only from
    // what it is told on its return. Level 8 brings the second skill, which level 5 did not.
    WhileHisLineIsBroken([this] {
        ServersPlayer().Kept().pkMode = everybody;
        Run("mount 1001");
        Run("level 8");
    });
    WayIn::Await("his rule", [] { return XMainPlayer::Get()->SelectPkMode == everybody; });
    WayIn::Await("his horse", [] { return XMountManager::SP().CanSpellSkill(); });
    WayIn::Await("his next skill", [] { return XMainPlayer::Get()->SkillList.at(firstSkill)->IsActive; });
    EXPECT_EQ(skill()->CDTick, rests);
}

TEST_F(Play, WhoGetsHisShapeBackWhileHisLineIsBrokenHasAllButtons) {
    // The button stands for all those that another shape takes away; checking the shape alone
    // would miss buttons that stay hidden.
    auto isHidden = [] { return !WidgetDriver::IsVisible("SkillUI/skill/skill1"); };
    Enter("ada");
    Run("transform");
    WayIn::Await("another shape", [&] { return XMainPlayer::Get()->IsTransformed() && isHidden(); });
    // The message that ends the shape is lost with the line, so the buttons must come back by way
    // of the return.
    WhileHisLineIsBroken([this] { Run("transform off"); });
    WayIn::Await("his own", [&] { return !XMainPlayer::Get()->IsTransformed() && !isHidden(); });
}

TEST_F(Play, WhoseLineBreaksStandsStillEvenWithTheStickInHand) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    // The stick is pressed and moved but not let go, so it still points somewhere when the line
    // breaks.
    WidgetDriver::Press("JoyStickUI/stick");
    WidgetDriver::Move({50, 0});
    StepFor(0.3);
    EXPECT_TRUE(XMainPlayer::Get()->IsMoving());
    sandbox.game.Refuse();
    sandbox.game.CutAll();
    StepFor(0.3);
    EXPECT_FALSE(XMainPlayer::Get()->IsMoving());
}

TEST_F(Play, WhoRestsInAQuietTownKeepsHisLine) {
    Enter("ada");
    WayIn::StepFor(100);
    EXPECT_FALSE(world.log.Has("heart beat-0"));
}

// He first gets one of each thing, then nearly all of it is changed on the server during the
// break, and at last each change is awaited on the client. Old things have to go as well as new
// ones come, so several checks ask for both.
TEST_F(Play, ABrokenLineHidesNothingForLong) {
    constexpr int lanternBearer = 4, cryptWalker = 2; // titles
    constexpr int feast = 501, patron = 502;          // buffs
    constexpr uint32_t belt = 20401, boots = 20501, ring = 20901, helmet = 20801;
    constexpr int dresses[] = {62570, 62571}; // of two classes, so that one at least is of no use
    XTreasureManager& hunts = XTreasureManager::SP();
    auto title = [](int id) { return XTitleManager::SP().Find(id) != nullptr; };
    auto buff = [](uint16_t id) { return XMainPlayer::Get()->BuffOper().GetBuff(id) != nullptr; };
    auto stored = [](uint32_t id) { return Things().GetItemByID(XItemManager::Bank, id) != nullptr; };
    auto worn = [](uint32_t id) { return Things().GetEquipByItemID(id) != nullptr; };
    // Works on the server's own lists and tells the client nothing. The first list must not be
    // empty, as back() needs an element.
    auto moveLast = [](std::vector<sandbox::Item>& from, std::vector<sandbox::Item>& to) {
        to.push_back(from.back());
        from.pop_back();
    };

    Enter("ada");
    // Session and player are kept as references and used during the break, which relies on the
    // server keeping both while the line is gone.
    sandbox::Session& session = *sandbox.game.Part<sandbox::Sessions>().All().back();
    sandbox::Player& player = *session.player;
    std::vector<sandbox::Item>&bag = player.Kept().bag, &bank = player.Kept().bank;
    Run(fmt::format("title {}", cryptWalker));
    Run(fmt::format("wear {}", belt));
    Run(fmt::format("give {}", ring));
    moveLast(bag, bank);
    // The ring was moved behind the client's back, so the client has to ask for the bank to see it
    // there.
    StorageFunction::StorageGetItems(1);
    session.world.AddBuff(player, feast, 600);
    hunts.Hunt(XTreasureManager::Unpaid);
    WayIn::Await("what he has before", [&] {
        return title(cryptWalker) && worn(belt) && stored(ring) && buff(feast) && hunts.GetItemListCount() > 0 &&
               hunts.FreeTime == 0;
    });
    // Set by hand to something other than 0, so that the 0 expected at the end shows that the new
    // day was heard of.
    WashRules::WashRefineNumber = 2;

    WhileHisLineIsBroken([&] {
        // One day further: the open day becomes 2, and the free hunt and the free washes are due
        // again.
        Clock::SetUtcTicks(Clock::UtcTicks() + 86'400 * Clock::ticksPerSecond);
        Run(fmt::format("title {} off", cryptWalker));
        Run(fmt::format("title {}", lanternBearer));
        player.buffs.clear();
        session.world.AddBuff(player, patron, 600);
        // The belt has to come off before the boots go on, because the last thing worn is the one
        // taken.
        moveLast(sandbox::WornBy(player), bag);
        Run(fmt::format("wear {}", boots));
        // The ring leaves the bank before the helmet enters it; the other way round, the helmet
        // would be last and come straight back.
        moveLast(bank, bag);
        Run(fmt::format("give {}", helmet));
        // The helmet was given a moment ago and is therefore the last in the bag.
        moveLast(bag, bank);
        for (int dress : dresses)
            Run(fmt::format("give {}", dress));
        Run("contribution 50");
        Run("worldlevel 77");
        Run("jail");
        StepFor(0.5);
    });

    const std::pair<const char*, std::function<bool()>> news[] = {
        {"another title", [&] { return title(lanternBearer) && !title(cryptWalker); }},
        {"another buff", [&] { return buff(patron) && !buff(feast); }},
        {"the boots on him", [&] { return worn(boots); }},
        {"the belt in his bag", [&] { return !worn(belt) && CountOf(belt) == 1; }},
        {"the helmet in the bank", [&] { return stored(helmet); }},
        {"the ring in his bag", [&] { return !stored(ring) && CountOf(ring) == 1; }},
        {"what his wardrobe could store", [] { return !XEquipManager::SP().GetAllFashionItemList()->empty(); }},
        {"a free hunt", [&] { return hunts.FreeTime > 0; }},
        {"free washes", [] { return WashRules::WashRefineNumber == 0; }},
        {"what he has done for guilds", [] { return ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP) == 50; }},
        {"the second day", [] { return GlobalData::OpenDay() == 2; }},
        {"the level of the world", [] { return XUIPropertyPage::worldLevel == 77; }},
        {"his shame", [] { return XMainPlayer::Get()->HeadNameColorIndex == 1; }},
    };
    // Expected, not asserted: one missing piece of news does not hide the others that are missing
    // too.
    for (const auto& [what, isKnown] : news)
        EXPECT_TRUE(StepUntil(isKnown)) << "unknown: " << what;
}

TEST_F(Play, WhoseLineBreaksOnTheWayIntoAPlaceEntersAgain) {
    // The usual answers are kept and put back below; with the empty one still in place, no later
    // load would ever end.
    QuestionBase::Given answers = QuestionBase::Answered();
    ask::loadPlace.AnswerWith([](int, ESceneType) {}); // takes longer than the line needs to come back
    WayIn::SignIn("ada");
    WidgetDriver::Tap(WayIn::createButton);
    // The line has to break during the load, neither before it nor after it.
    WayIn::Await("the load of a place", [] { return XLogicWorld::SP().Loading(); });
    sandbox.game.CutAll();
    WayIn::Await("the characters",
                 [] { return XLogicWorld::SP().IsInSelCharScene() && WayIn::Sees(WayIn::enterButton); });
    WayIn::StepFor(1);
    QuestionBase::Restore(answers);
    WayIn::EnterWorld();
}

// Changing the character needs a new connection, and none is to be had. One box says so, and after
// it he stands at the login without further attempts or boxes.
TEST_F(Play, WhoWantsAnotherCharacterWhileTheServerIsAwayStandsAtTheLogin) {
    Enter("ada");
    sandbox.game.Refuse();
    XLogicWorld::SP().ReStartRole();
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), std::string(StringTable::STR_90));
    WayIn::ConfirmBox();
    WayIn::Await("the login", [] { return WayIn::Sees(WayIn::startButton); });
    WayIn::StepFor(10);
    EXPECT_EQ(WayIn::Box(), "");
    EXPECT_TRUE(XLogicWorld::SP().IsInLoginScene());
    // A flag left standing would make the next ordinary login pass for a change of character.
    EXPECT_FALSE(XLogicWorld::SP().IsSwitchRole) << "the next login is none";
}

TEST_F(Play, WhomTheServerHasForgottenSignsInAgain) {
    // There are two ways to be forgotten: first his session is gone, then the session stays but a
    // new pass makes the one he holds worthless. Both have to end with the same words at the
    // login.
    for (bool hasNewKey : {false, true}) {
        Enter("ada");
        // Read while he is in the world, since the server finds his session and makes the pass by
        // this number.
        uint32_t character = LoginHandlerImpl::SP().ActorID;
        auto& sessions = sandbox.game.Part<sandbox::Sessions>();
        if (hasNewKey)
            sandbox.game.Part<sandbox::Accounts>().MakePass(character, 1, 1);
        else
            sessions.Leave(*sessions.Find(character));
        sandbox.game.CutAll();
        ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
        EXPECT_EQ(WayIn::Box(), std::string(StringTable::STR_92));
        WayIn::ConfirmBox();
        WayIn::Await("the login", [] { return WayIn::Sees(WayIn::startButton); });
    }
}

TEST_F(Play, WhomNobodyLetsInForFiveMinutesKnocksAgainAndEnters) {
    // Steps of a whole second, so that five minutes take 300 frames.
    auto pass = [](int seconds) {
        for (; seconds > 0; --seconds)
            Frame::Step(1);
    };
    WayIn::SignIn("ada");
    LetServersSleep(true);
    WidgetDriver::Tap(WayIn::createButton);
    // The limit lies between 300 and 310 seconds after the tap: at the first he still waits, at
    // the second he has been given up.
    pass(300);
    EXPECT_TRUE(XLogicWorld::SP().Readying);
    pass(10);
    EXPECT_FALSE(XLogicWorld::SP().Readying) << "nobody was made, so nobody can enter";
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eReadTip));
    LetServersSleep(false);
    // Awake again, the servers get a second to deal with what was waiting. That is how the second
    // half finds a character to enter with, where the first had to make one.
    WayIn::StepFor(1);

    XLogicWorld::SP().ReStartAccount();
    WayIn::SignIn("ada");
    LetServersSleep(true);
    WidgetDriver::Tap(WayIn::enterButton);
    // Just past the same limit. This time there is a character, so the client tries again and he
    // gets in once the servers answer.
    pass(301);
    LetServersSleep(false);
    WayIn::Await("the world", [] { return XLogicWorld::SP().HasEnterGameScene; });
}

} // namespace

} // namespace client
