// A fight for tests: the main player, monsters around him, and what he is asked to do about them.
#pragma once

#include "client/core/ask/Ground.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/client/world/entities/SkillTables.h"
#include "tests/client/world/scene/Gates.h"
#include "tests/support/CleanWorld.h"

namespace client {

// Replaces walking by a record: Runs keeps the place and the callbacks of the last run ordered,
// and a test ends that run by Arrive or BreakOff. The constructor first gives the answers and
// tables, then creates the player, who stands at (10.5, 0, 10.5) with three skills. Add puts
// others beside him along +x, and StepFor lets time pass for him. The record is static and
// outlives a test, so the constructor resets it.
class Fighting : public testing::Test {
protected:
    static constexpr int slime = 101, boss = 111, cart = 301, nobody = 999; // numbers of monsters

    // Runs up to an enemy as soon as the test says so.
    struct Runs : IMainPlayerOperations {
        // Accepts nothing but an order to run to an enemy. A refused order leaves the record
        // untouched, so count holds accepted runs only.
        bool OnEvent(EStateEvent evt, Arguments args) override {
            if (evt != EStateEvent::evNavigateKill || isRefused)
                return false;
            // The earlier run, if still pending, is told of its end before its callbacks are
            // overwritten; afterwards nobody could tell it.
            BreakOff();
            ++count;
            place = args[1].As<Vector3>();
            arrived = args[2].As<Callback<void()>>();
            brokenOff = args[4].As<Callback<void()>>();
            return true;
        }
        bool ChangeState(EStateId, Arguments) override { return false; }
        EStateId CurrentState() const override { return EStateId::esMainPlayerNone; }
        void Breathe() override {}
        void StopWalk(bool) override {}

        // Needs a run that was accepted and is still pending. The player is moved first, so the
        // callback finds him at the place. brokenOff is dropped because a run that has arrived
        // must not be reported as broken off by the next order, and arrived is emptied before the
        // call, so that the callback may order a new run.
        static void Arrive() {
            XMainPlayer::Get()->SetPosition(place);
            brokenOff = nullptr;
            std::exchange(arrived, nullptr)();
        }
        // Does nothing without a pending run. The callback is taken out before it is called, so it
        // is told once at most.
        static void BreakOff() {
            if (Callback<void()> told = std::exchange(brokenOff, nullptr))
                told();
        }

        // Static because the player gets his Runs from the factory in the constructor below, and
        // the tests have no hold of that object.
        static inline int count = 0;
        static inline bool isRefused = false;
        static inline Vector3 place{0};
        static inline Callback<void()> arrived, brokenOff;
    };

    Fighting() {
        Frame::Step(5); // at 0, nothing would have cooled down
        FakeBody::Provide();
        Runs::count = 0;
        Runs::isRefused = false;
        Runs::arrived = Runs::brokenOff = nullptr;
        ask::newOperations.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerOperations> { return std::make_unique<Runs>(); });
        ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
        ask::isCellWalkable.AnswerWith([](float, float) { return true; });
        test::FillTable(XCfgGameParam::schema, {{{"ID", 28.0f}, {"Value", 12.0f}},
                                                {{"ID", 30.0f}, {"Value", 25.0f}},
                                                {{"ID", 34.0f}, {"Value", 20.0f}},
                                                {{"ID", 37.0f}, {"Value", 2.0f}}});
        // There is no row for "nobody", which gives the tests a monster unknown to the table. The
        // boss differs from the slime in its MonsterType, and the cart forbids attacks by players.
        test::FillTable(XCfgMonster::schema, {{{"Entityid", float(slime)}, {"MonsterType", 1.0f}, {"EntityType", 1.0f}},
                                              {{"Entityid", float(boss)}, {"MonsterType", 4.0f}, {"EntityType", 1.0f}},
                                              {{"Entityid", float(cart)}, {"DenyAttackedByActor", 1.0f}}});
        player = std::make_unique<XMainPlayer>();
        player->ID = 7;
        XObjectManager::SP().SetMainPlayer(player.get());
        Appear(*player, {10.5f, 0, 10.5f});
        for (uint16_t skill : {T::slash, T::thrust, T::whirl})
            player->AddSkill(skill, 1, 0, 0, 0, true, -1, 0);
    }
    // Runs before the members are destroyed, so the objects are removed while the player, the
    // tables and the world still exist.
    ~Fighting() override { XObjectManager::SP().RemoveAllObject(false); }

    static void Appear(XCharacter& who, const Vector3& place) {
        // The maximum is set before the health itself, and the position last, so that the given
        // place holds whatever appearing did to it.
        who.DynSet(EPD::PROP_CREATURE_MAXHP, 100);
        who.SetHp(100);
        who.Appear();
        who.OnServerAppear({});
        who.SetPosition(place);
    }
    // Who must fit the kind, since the cast is unchecked: XPlayer goes with enActor. The id has
    // the kind in its upper 32 bits and a running number from 101 in the lower ones, so it can't
    // be the player's 7. The distance counts from where the player stands now, not from where he
    // began.
    template <class Who = XMonster>
    Who& Add(int monster, float distance, tagEntityType kind = tagEntityType::enMonster) {
        auto* who = static_cast<Who*>(
            XObjectManager::SP().createEntity(static_cast<uint64_t>(kind) << 32 | static_cast<uint64_t>(++m_last)));
        who->ObjectId = monster;
        Appear(*who, player->Position() + Vector3(distance, 0, 0));
        return *who;
    }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.05, [this] { player->Breathe(); });
    }
    // Gives 0 when no skill is current, which the tests read as "nothing was cast".
    int LastCast() const { return player->CurrentSkill ? player->CurrentSkill->SkillID() : 0; }

    using T = SkillTables;
    // Declared first and so destroyed last, after the player and the tables.
    CleanWorld world;
    T tables;
    std::unique_ptr<XMainPlayer> player;

private:
    int m_last = 100;
};

} // namespace client
