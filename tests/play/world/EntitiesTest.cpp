// What becomes of those whom the server shows, hides, strikes and sends on.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/protocol/Hear.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Misc2.h"
#include "protocol/Skill.h"
#include "sandbox/systems/Session.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class EntitiesPlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }

    static XCharacter* First(tagEntityType kind) {
        const auto& all = XObjectManager::SP().GetEntityList(kind);
        return all.empty() ? nullptr : dynamic_cast<XCharacter*>(all.begin()->second.get());
    }
    XCharacter& CallBot() {
        Run("bots 1 50");
        WayIn::Await("a bot", [] {
            const XCharacter* bot = First(tagEntityType::enActor);
            return bot && bot->Visible();
        });
        return *First(tagEntityType::enActor);
    }
    ::sandbox::World& OtherSide() { return sandbox.game.Part<::sandbox::Sessions>().world; }
    static bool Shows(const XCharacter* one, EAnimName clip) {
        return one->Avatar() && one->Avatar()->Master() && one->Avatar()->Master()->CurAnimName == clip;
    }
    // As if the server had said it, in the frame of this call.
    template <class Message>
    static void Hears(const Message& message) {
        Hear<Message>::Tell(message);
    }
    static SLogicEntityAppear Stranger(uint64_t handle, const std::vector<uint8_t>& properties) {
        Vector3 place = XMainPlayer::Get()->Position();
        SLogicEntityAppear message{
            .entityHandle = handle, .entityName = "Stranger", .posX = place.x + 2, .posY = place.z};
        message.properties = properties;
        return message;
    }

    static constexpr uint64_t stranger = 7'000'000;
    // Alive, and a wolf: none has been loaded in the first town.
    const std::vector<uint8_t> looks{EPD::PROP_CREATURE_HP, 0, 50, 0, 0, 0, EPD::PROP_ENTITY_MODELID, 0, 0x94, 1, 0, 0};
};

TEST_F(EntitiesPlay, OfManyWhoComeAtOnceTheNearestGetTheirBodiesFirst) {
    std::vector<uint64_t> standing;
    XEventManager::SP().AddHandler([&](int, Arguments args) { standing.push_back(args[0].To<uint64_t>().value()); },
                                   {EEvent::Entity_Appear});
    for (int distance : {3, 1, 2}) {
        auto message = Stranger(stranger + static_cast<uint64_t>(distance), looks);
        message.posX += static_cast<float>(distance);
        Hears(message);
        EXPECT_TRUE(XObjectManager::SP().GetObject(message.entityHandle)) << "they are known at once";
    }
    WayIn::Await("their bodies", [&] { return standing.size() >= 3; });
    EXPECT_EQ(standing, std::vector({stranger + 1, stranger + 2, stranger + 3}));
}

TEST_F(EntitiesPlay, EachPairOfWingsRunsInItsOwnWay) {
    constexpr uint32_t feathers = 640, silver = 641;
    XMainPlayer& player = *XMainPlayer::Get();
    player.DynSet(EPD::PROP_ACTOR_VOCATION, 1);
    for (uint32_t wings : {silver, feathers}) {
        player.OnWindLoaded(new X3dModel("wings", wings, 0, EBehaviourType::e_BehaviourType_Wing));
        EXPECT_EQ(player.Avatar()->isRun_2, wings == silver);
    }
}

TEST_F(EntitiesPlay, WhoVanishesForAWhileComesBackAsHeWas) {
    Ref<XCharacter> bot = &CallBot();
    EXPECT_EQ(Run("vanish " + bot->Name() + " 15"), "");
    WayIn::Await("his leave", [&] { return !bot->Visible(); });
    WayIn::StepFor(14);
    EXPECT_FALSE(bot->Visible());
    WayIn::Await("his return", [&] { return !bot || bot->Visible(); });
    EXPECT_EQ(bot.Get(), First(tagEntityType::enActor));
}

TEST_F(EntitiesPlay, WhoVanishesWhileHisBodyLoadsIsNeverSeen) {
    ResourceManager::OnDestroyObject("model/model_404"); // an earlier test may have left it open
    Hears(Stranger(stranger, looks));
    Hears(SLogicEntityDisappear{.entityHandle = stranger});
    Ref<XGameObject> entity = XObjectManager::SP().GetObject(stranger);
    ASSERT_TRUE(entity);
    EXPECT_FALSE(entity->LoadDone);
    for (int i = 0; i < 60; ++i) {
        WayIn::StepFor(1.0 / 30);
        const X3dModel* body = entity->Avatar()->Master();
        ASSERT_FALSE(entity->Visible() || (entity->LoadDone && body->Visible()));
    }
    EXPECT_TRUE(entity->LoadDone);
}

TEST_F(EntitiesPlay, WhoFallsGetsUpAndWalksAndFallsAgain) {
    Ref<XCharacter> bot = &CallBot();
    std::vector<EAnimName> shown;
    auto until = [&](const char* what, const std::function<bool()>& condition) {
        WayIn::Await(what, [&] {
            EAnimName clip = bot->Avatar()->Master()->CurAnimName;
            if (shown.empty() || shown.back() != clip)
                shown.push_back(clip);
            return condition();
        });
    };
    auto lies = [&] { return bot->GetCurrentBehaviourStateID() == EStateId::esDead; };
    EXPECT_EQ(Run("knock " + bot->Name() + " deadly"), "");
    until("his fall", lies);
    until("his return", [&] { return !lies(); });
    until("a walk", [&] { return Shows(bot.Get(), EAnimName::Run); });
    OtherSide().Kill(*OtherSide().Find<::sandbox::Fighter>(bot->ID), nullptr);
    until("his second fall", lies);
    WayIn::StepFor(1);
    until("nothing more", [] { return true; });
    EXPECT_EQ(std::ranges::count(shown, EAnimName::Death), 2);
    EXPECT_EQ(shown.back(), EAnimName::Death);
}

TEST_F(EntitiesPlay, WhoLeftDeadLiesThereUntilHeRevives) {
    Run("kill");
    WayIn::Await("his end", [] { return XMainPlayer::Get()->IsDead(); });
    auto& sessions = sandbox.game.Part<::sandbox::Sessions>();
    sessions.Leave(*sessions.All().back());
    StartAgain();
    static int revivals;
    revivals = 0;
    XEventManager::SP().AddHandler([](int, Arguments) { ++revivals; }, {EEvent::Main_Revive});
    Enter("ada");
    const XMainPlayer& player = *XMainPlayer::Get();
    EXPECT_EQ(player.GetCurrentBehaviourStateID(), EStateId::esDead);
    EXPECT_EQ(revivals, 0);
    constexpr uint8_t carriedAway = 2;
    Misc2Function::emcMisc2Relive(carriedAway);
    WayIn::Await("his return", [&] { return player.GetCurrentBehaviourStateID() == EStateId::esIdle; });
    EXPECT_EQ(revivals, 1);
}

TEST_F(EntitiesPlay, WhoWalksAsSoonAsHeAppearsRunsAndLooksWhereHeWent) {
    std::vector<uint8_t> runner = looks;
    runner.insert(runner.end(), {EPD::PROP_CREATURE_MOVEONESLOTTIME, 0, 0, 0, 0xA0, 0x40}); // 5 units a second
    SLogicEntityAppear message = Stranger(stranger, runner);
    float x = message.posX, z = message.posY;
    Hears(message);
    Hears(SLogicEntityMove{.handle = stranger, .curX = x, .curY = z, .posX = x + 10, .posY = z});
    auto* entity = dynamic_cast<XCharacter*>(XObjectManager::SP().GetObject(stranger));
    WayIn::Await("his body", [&] { return entity->LoadDone; });
    WayIn::StepFor(0.1);
    EXPECT_TRUE(Shows(entity, EAnimName::Run));
    WayIn::Await("his arrival", [&] { return !entity->IsMoving(); });
    Hears(SLogicEntityStop{.handle = stranger, .posX = x + 10, .posY = z});
    WayIn::StepFor(0.5);
    constexpr float east = 90;
    EXPECT_NEAR(entity->Direction().y, east, 0.1);
    EXPECT_TRUE(Shows(entity, EAnimName::Idle));
}

TEST_F(EntitiesPlay, WhoIsStruckWhileHeDigsSeesThatItIsOver) {
    const uint64_t digger = XMainPlayer::Get()->ID;
    auto seesBar = [] { return WayIn::Sees("Strip/Progress"); };
    Hears(SSkillStartDig{.handle = digger, .second = 5});
    WayIn::Await("the bar", seesBar);
    Hears(SSkillEndDig{.handle = digger});
    WayIn::StepFor(0.1);
    EXPECT_FALSE(seesBar());
}

TEST_F(EntitiesPlay, PeopleAreThereAgainAsSoonAsThePlayerIs) {
    WayIn::Await("the elder", [] { return First(tagEntityType::enNpc) && First(tagEntityType::enNpc)->Visible(); });
    Ref<XCharacter> elder = First(tagEntityType::enNpc);
    Vector3 home = XMainPlayer::Get()->Position();
    auto goAway = [&] {
        Run("go 20 20");
        WayIn::Await("his leave", [&] { return !elder || !elder->Visible(); });
        WayIn::StepFor(5);
        Run(fmt::format("go {} {}", home.x, home.z));
        WayIn::Await("the way back", [&] { return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), home) < 5; });
        WayIn::StepFor(1);
    };
    goAway();
    ASSERT_TRUE(elder);
    EXPECT_TRUE(elder->Visible());

    XObjectManager::SP().SetAllObjectActiveByType(false, tagEntityType::enNpc); // as stories do
    goAway();
    EXPECT_FALSE(elder->Visible());
    XObjectManager::SP().SetAllObjectActiveByType(true, tagEntityType::enNpc);
    EXPECT_TRUE(elder->Visible());
}

TEST_F(EntitiesPlay, TheGameGoesOnUponAnotherServerAndBack) {
    const LoginHandlerImpl& login = LoginHandlerImpl::SP();
    const int first = login.Port;
    std::string name = XMainPlayer::Get()->Name();
    for (bool isAway : {true, false}) {
        SCOPED_TRACE(isAway);
        EXPECT_EQ(Run("switch"), "");
        WayIn::Await("the other server", [&] { return (login.Port != first) == isAway && !login.IsCrossServer; });
        WayIn::Await("the world", [&] {
            const XMainPlayer& player = *XMainPlayer::Get();
            return player.IsEnter() && player.Visible() && !XLogicWorld::SP().Loading();
        });
        EXPECT_EQ(XMainPlayer::Get()->Name(), name);
        WayIn::Await("people", [] { return First(tagEntityType::enNpc) && First(tagEntityType::enNpc)->Visible(); });
    }
}

TEST_F(EntitiesPlay, ScriptsDoThingsLaterWithSomebody) {
    ScriptRuntime& scripts = *ScriptRuntime::Current();
    scripts.SetGlobal("bot", Value(&CallBot()));
    scripts.Run("bot:GetObjectLuaTable():Later(0.5, function(one) done = one.Name end)");
    EXPECT_TRUE(scripts.Global("done").IsNone());
    WayIn::StepFor(1);
    EXPECT_EQ(scripts.Global("done").ToText(), First(tagEntityType::enActor)->Name());
}

} // namespace

} // namespace client
