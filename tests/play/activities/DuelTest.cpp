// Two players in the Duelling Ring: one of them taps, the other has only a line.
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Misc2.h"
#include "tests/play/Play.h"
#include "tests/sandbox/systems/Traveller.h"

namespace client {

namespace {

// Ada plays through the whole client, while Bob is a Traveller who sends messages over a line of
// his own. She goes in through the keeper's dialogue, he by a message to the same keeper; each
// then falls once and gets up, and she leaves. Health is set directly on the server to keep the
// fights short, and the outcome is read from what Ada's client shows.
constexpr int keeper = 16, town = 1002, ring = 4002;
constexpr const char *answer = "NpcDialog/Buttons/XNpcBtnItem3", *attack = "SkillUI/skill/commonattack",
                     *getsUp = "ReliveUI/anniuhong", *leave = "ActivityUI/fuben/Leave";

class Duel : public Play {
protected:
    static XMainPlayer& Ada() { return *XMainPlayer::Get(); }
    // The first actor who isn't Ada, or null as long as she sees nobody else. BringBob waits for
    // him, so the tests may use the result after that.
    static XGameObject* Bob() {
        const auto& players = XObjectManager::SP().GetEntityList(tagEntityType::enActor);
        auto found = std::ranges::find_if(players, [](const auto& one) { return one.second.get() != &Ada(); });
        return found == players.end() ? nullptr : found->second.get();
    }
    // While the other one lives on, too.
    void Await(const char* what, const std::function<bool()>& condition) {
        // Bob has no frames of his own. He is moved on by 0.03 with each look at the condition; a
        // plain WayIn::Await would leave his side standing still.
        WayIn::Await(what, [&] {
            bob->Step(0.03);
            return condition();
        });
    }
    void BringBob() {
        bob.emplace(sandbox.game, 2);
        Await("the other one", [this] { return bob->place != 0; });
        Run("level 30");
        Run("go 1002 48.5 64");
        // His message to the keeper follows at once, so he has to be in the town first.
        Await("his walk to the keeper", [this] { return bob->place == town; });
        bob->Send(CActivitySystemClickCommonNPC{.npcId = keeper});
        Await("him in the ring", [] { return Bob() && Bob()->LoadDone; });
    }
    ::sandbox::Player& Server(uint64_t handle) {
        return *sandbox.game.Part<::sandbox::Sessions>().world.Find<::sandbox::Player>(handle);
    }

    std::optional<::sandbox::Traveller> bob;
};

TEST_F(Duel, TheKeeperLetsThemInTheyFightGetUpAndGoHome) {
    Enter("ada");
    Run("level 30");
    Go("1002 54 64");
    Ada().LeaveToTalk(keeper);
    WayIn::Await("the keeper", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
    StepFor(0.3);
    EXPECT_EQ(WidgetDriver::Text("NpcDialog/Name"), "Orla");
    WidgetDriver::Tap(answer);
    AwaitPlace(ring);
    BringBob();

    // Little enough health for a few blows to decide it.
    Server(bob->self).hp = 60;
    Await("his fall", [] {
        WidgetDriver::Press(attack);
        return Bob()->IsDead();
    });
    WidgetDriver::Release();
    bob->Send(CMisc2emcMisc2Relive{.nType = 2});
    Await("his return", [] { return !Bob()->IsDead(); });

    // Counted before her fall and compared after her return, since a defeat here must not cost her
    // any equipment.
    size_t things = Things().GetEquips().size();
    Server(Ada().ID).hp = 1;
    Await("her fall", [this] {
        constexpr uint16_t strike = 1001;
        bob->Cast(strike, Ada().ID);
        return WayIn::Sees(getsUp);
    });
    StepFor(0.3);
    EXPECT_EQ(WidgetDriver::Text("ReliveUI/revivepanel/deadtips"), "Newcomer 2 was better this time.");
    WidgetDriver::Tap(getsUp);
    Await("her return", [] { return !Ada().IsDead(); });
    EXPECT_EQ(Things().GetEquips().size(), things);

    WidgetDriver::Tap(leave);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    EXPECT_EQ(WayIn::Box(), "Leave this place?") << "she loses nothing";
    WayIn::ConfirmBox();
    // Meanwhile she is told what might have helped her.
    ASSERT_TRUE(StepUntil([] { return XSceneManager::SP().LoadedSceneId == town && XSceneManager::SP().LoadDone; }));
    // She comes out beside the keeper who let her in, not just anywhere in the town.
    EXPECT_LT(glm::distance(Ada().Position(), XNpc::GetByKindIndex(keeper)->Position()), 8);
}

} // namespace

} // namespace client
