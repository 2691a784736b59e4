// What a fight costs in a crowd. Nobody has a target yet, so each call looks at everybody.
#include <benchmark/benchmark.h>

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/script/PlayerSettings.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgMonster.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/client/world/scene/Gates.h"

namespace client {

namespace {

// Times two calls of the fighting code: CommonAttack, and one Breathe of the automatic fight, each
// against a crowd built in memory. Crowd answers the questions that the client's code asks, fills
// a few table rows, and then puts the player and the wanted entities into the shared
// XObjectManager. Each benchmark builds its Crowd before the loop, so that work isn't timed. The
// managers are reached through SP() and outlive a Crowd, so its destructor has to take its
// entities out again.
constexpr int slime = 101, potion = 40001;
constexpr uint16_t slash = 1;

// Never sets out.
struct Standing : IMainPlayerOperations {
    bool OnEvent(EStateEvent, Arguments) override { return false; }
    bool ChangeState(EStateId, Arguments) override { return false; }
    EStateId CurrentState() const override { return EStateId::esMainPlayerNone; }
    void Breathe() override {}
    void StopWalk(bool) override {}
};

class Crowd {
public:
    Crowd() {
        FakeBody::Provide();
        ask::newOperations.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerOperations> { return std::make_unique<Standing>(); });
        ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
        ask::isSettingTicked.AnswerWith([](CheckFlag) { return true; });
        ask::ownAttribute.AnswerWith([](int) { return 40; });
        // Static, because the answer below hands out its address and stays registered after this
        // Crowd is gone. Every Crowd shares this one bag.
        static XItemManager bag;
        ask::ownItems.AnswerWith([] { return &bag; });
        test::FillTable(
            XCfgGameParam::schema,
            {{{"ID", 28.0f}, {"Value", 60.0f}}, {{"ID", 30.0f}, {"Value", 60.0f}}, {{"ID", 34.0f}, {"Value", 20.0f}}});
        test::FillTable(XCfgMonster::schema, {{{"Entityid", float(slime)}, {"EntityType", 1.0f}}});
        test::FillTable(XCfgItem::schema, {{{"Index", float(potion)}, {"ItemType", 103.0f}}});
        // The skill needs a row in both tables: AddSkill below teaches slash at level 1, which is
        // the SkillLevel of the second row.
        test::FillTable(XCfgSkillBase::schema, {{{"SkillID", float(slash)}, {"SkillClass", 13.0f}}});
        test::FillTable(XCfgSkillLevel::schema, {{{"SkillID", float(slash)}, {"SkillLevel", 1.0f}}});
        SkillManager::SP().Init();
        player.ID = 7;
        XObjectManager::SP().SetMainPlayer(&player);
        Appear(player, {0, 0, 0});
        player.AddSkill(slash, 1, 0, 0, 0, true, 0, 0);
        player.DynSet(EPD::PROP_ACTOR_PK_MOD, 3); // nobody is an attacker, so he looks at monsters, too
    }
    // The body runs before the member player is destroyed, so the manager still finds a living
    // player at the address it was given.
    ~Crowd() { XObjectManager::SP().RemoveAllObject(false); }

    void Add(tagEntityType kind, int id, int count) {
        for (int i = 0; i < count; ++i) {
            // The kind fills the upper 32 bits and a number from 100 the lower ones, so entities
            // of different kinds never share a handle. A second call with the same kind would
            // start at 100 again, so add each kind only once per Crowd.
            XGameObject* one =
                XObjectManager::SP().createEntity(static_cast<uint64_t>(kind) << 32 | static_cast<uint64_t>(100 + i));
            one->ObjectId = id;
            // Rows of 25, one unit apart, starting 5 units from the player at the origin: number
            // 60 stands at x = 5 + 10 = 15, z = 2.
            Vector3 place(static_cast<float>(5 + i % 25), 0, static_cast<float>(i / 25));
            if (auto* who = dynamic_cast<XCharacter*>(one))
                Appear(*who, place);
            else
                one->SetPosition(place);
            one->Appear();
        }
    }

    XMainPlayer player;

private:
    static void Appear(XCharacter& who, const Vector3& place) {
        who.DynSet(EPD::PROP_CREATURE_MAXHP, 100);
        who.SetHp(100);
        who.Appear();
        who.OnServerAppear({});
        who.SetPosition(place);
    }
};

// Among 300 players and monsters: under 10 µs a frame.
void AttackButtonHeld(benchmark::State& state) {
    Crowd crowd;
    crowd.Add(tagEntityType::enActor, 0, 100);
    crowd.Add(tagEntityType::enMonster, slime, 200);
    for (auto _ : state)
        XSkillSpellManager::SP().CommonAttack();
}
BENCHMARK(AttackButtonHeld)->Unit(benchmark::kMicrosecond);

// Among 500 monsters and 100 drops, without a new way: under 30 µs.
void StepOfAutomaticCombat(benchmark::State& state) {
    Crowd crowd;
    crowd.Add(tagEntityType::enMonster, slime, 500);
    XAutoFightManager& fight = XAutoFightManager::SP();
    // The handlers have to be in place before Skill_Init is sent, or the fight would miss it.
    fight.RegisterEvent();
    XEventManager::SP().SendEvent(EEvent::Skill_Init);
    crowd.Add(tagEntityType::enDropItem, potion, 100);
    fight.SetIsAutoFight(true);
    // Puts the last action 5 behind the frame clock. The loop doesn't step that clock itself.
    fight.ActorActionTime = Frame::Time() - 5;
    for (auto _ : state)
        fight.Breathe();
}
BENCHMARK(StepOfAutomaticCombat)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
