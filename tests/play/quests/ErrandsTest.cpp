// How a quest leads its player, and when it lets him go.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Errands : public Play {
protected:
    // He stands before whoever has the quest behind that one, and agrees to do it.
    void Take(int last, const std::string& place) {
        Enter("ada");
        Run("level 20");
        Run("quests " + std::to_string(last));
        Run("go " + place);
        WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
        Answer("giver");
        WayIn::Await("his word", [] { return Ask("QuestManager.IsTaken()"); });
    }
    static bool Ask(const std::string& what) {
        return ScriptRuntime::Current()->Run("return " + what).To<bool>() == true;
    }
    static void Answer(const std::string& who) {
        ScriptRuntime::Current()->Run("local _, answers = QuestManager.Talk(QuestManager.Current()." + who +
                                      ") answers[2][2]()");
    }
};

TEST_F(Errands, WhoTapsTheGroundGoesHisOwnWayForGood) {
    Take(3003, "1003 78 68");
    WayIn::Await("his way", [] { return XMainPlayer::Get()->IsMoving(); });
    Vector3 place = XMainPlayer::Get()->Position();
    TapGround(place.x, place.z - 2);
    WayIn::StepFor(2);
    place = XMainPlayer::Get()->Position();
    WayIn::StepFor(15);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
}

TEST_F(Errands, WhatTheLastMonsterLeavesIsHisBeforeHeGoesBack) {
    constexpr int fields = 2001;
    const auto& drops = XObjectManager::SP().GetEntityList(tagEntityType::enDropItem);
    Take(3003, "1003 78 68");
    Go("2001 45 56");
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("five rats", [] { return Ask("QuestManager.IsDone()"); });
    WayIn::Await("his way back",
                 [] { return !XAutoFightManager::SP().IsAutoFight() && XMainPlayer::Get()->IsMoving(); });
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, fields);
    EXPECT_TRUE(std::ranges::none_of(drops, [](const auto& drop) { return drop.second->Visible(); }));
}

TEST_F(Errands, WhoeverAskedForThingsTakesThem) {
    constexpr int silverHerb = 41010;
    Take(3002, "1003 56 58");
    Give(silverHerb, 4);
    WayIn::Await("enough", [] { return Ask("QuestManager.IsDone()"); });
    Answer("taker");
    WayIn::Await("what he was asked for to go", [] { return CountOf(silverHerb) == 1; });
}

} // namespace

} // namespace client
