// What stands and lies around the player, and what the server makes of it when he uses it.
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/things/XLandscape.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Skill.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Puts herbs, ore, drops, people, pets and ornaments near a signed-in player and checks what
// becomes of them. Run sets up the scene with text commands, and Await holds the test until the
// client has the thing with its body loaded. From there a test walks him up to it, taps it or only
// lets time pass. Results are read on two sides: the bag from the server's record, the rest from
// the client's entities, widgets and events.
class ThingsTest : public Play {
protected:
    // Gives whichever entity the list holds first, or null when there is none. The tests therefore
    // put only one thing of a kind into play and look it up by kind alone.
    static XGameObject* Any(tagEntityType kind) {
        const auto& all = XObjectManager::SP().GetEntityList(kind);
        return all.empty() ? nullptr : all.begin()->second.get();
    }
    // The first of its kind that comes, with its body.
    static XGameObject& Await(tagEntityType kind) {
        // Any is asked anew on each poll, so an entity that appears late is still found. The null
        // check has to stand before LoadDone, because the list may be empty at first.
        WayIn::Await("a thing", [kind] { return Any(kind) && Any(kind)->LoadDone; });
        return *Any(kind);
    }
    void GoTo(const XGameObject& entity) {
        Vector3 place = entity.Position();
        // The height is left out, as the command takes only x and z.
        Run("go " + std::to_string(place.x) + " " + std::to_string(place.z));
    }
    // Adds up all piles of the item, so piles of 2 and 3 count as 5. It reads the server's bag, so
    // a pick-up that only the client believes in does not count.
    int InBag(int item) {
        int count = 0;
        for (const sandbox::Item& one : ServersPlayer().Kept().bag)
            count += one.id == item ? one.count : 0;
        return count;
    }
};

TEST_F(ThingsTest, AHerbThatAQuestWantsIsGatheredByWhoeverStandsThere) {
    constexpr int silverHerb = 41010;
    Enter("ada");
    // Replaces the script function that tells whether a quest wants the herb, so no real quest is
    // needed. With the answer 2 nothing is tapped below: standing there is enough.
    ScriptRuntime::Current()->Run("QuestManager.CIsHasQuestGather = function() return 2 end");
    Run("spawn 201");
    GoTo(Await(tagEntityType::enGatherMonster));
    WayIn::Await("the herb", [&] { return InBag(silverHerb) == 1; });
    WayIn::Await("its end", [] { return Any(tagEntityType::enGatherMonster)->IsDisappeared(); });
}

TEST_F(ThingsTest, WhoStandsAtAHerbForLongGathersItOnce) {
    constexpr const char* button = "Status/GatherIcon";
    Enter("ada");
    ScriptRuntime::Current()->Run("QuestManager.CIsHasQuestGather = function() return 1 end");
    Run("spawn 201");
    GoTo(Await(tagEntityType::enGatherMonster));
    WayIn::Await("the button", [] { return WidgetDriver::IsVisible(button); });
    // Listening begins once the button is out, so both counts below cover the same stretch: 0
    // before the work starts and 1 after it has ended.
    Heard heard(sandbox.game);
    // Standing there for 4.5 must not yet ask the server for anything. The slider that follows
    // comes without a tap.
    WayIn::StepFor(4.5);
    EXPECT_EQ(heard.All<CSkillStartGather>().size(), 0u);
    WayIn::Await("his work", [] { return WidgetDriver::IsVisible("Status/gather/slider"); });
    // While the servers sleep they cannot end the work, so the client is alone with a bar that was
    // told to run for 8. Stepping 7.5 stays inside it, which is time enough for a second request
    // to slip out if he started again.
    LetServersSleep(true);
    Send(EEvent::Show_Gather, true, 8.0f); // as if this one took longer
    WayIn::StepFor(7.5);
    LetServersSleep(false);
    WayIn::Await("its end", [] { return Any(tagEntityType::enGatherMonster)->IsDisappeared(); });
    EXPECT_EQ(heard.All<CSkillStartGather>().size(), 1u);
    // One short step lets the button go after the herb has disappeared.
    WayIn::StepFor(0.1);
    EXPECT_FALSE(WidgetDriver::IsVisible(button));
}

TEST_F(ThingsTest, TheGatherButtonSendsHimThereOnce) {
    Enter("ada");
    Run("spawn 201");
    XGameObject& herb = Await(tagEntityType::enGatherMonster);
    int ways = 0;
    // Adds 1 for an event whose first argument is true and 0 for one with false, so a start
    // followed by an end still counts as one way.
    XEventManager::SP().AddHandler([&](int, Arguments args) { ways += args[0].As<bool>(); }, {EEvent::Show_AutoPath});
    constexpr float far = 50;
    // Shows the button by its event, with a distance of 50, instead of walking him to the herb.
    // The way counted below is then one that he sets out on from where he stands.
    Send(EEvent::Statue_Show_GatherBtn, true, &herb, herb.Position(), far);
    WayIn::StepFor(5.5);
    EXPECT_EQ(ways, 1);
}

TEST_F(ThingsTest, AVeinIsDugOut) {
    constexpr int ironOre = 41011;
    Enter("ada");
    Run("spawn 202");
    XGameObject& vein = Await(tagEntityType::enMine);
    GoTo(vein);
    // The touch below is sent only once he is within the vein's own click distance, measured on
    // the ground without height.
    WayIn::Await("a place beside it", [&] {
        return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), vein.Position()) <= vein.GetClickDistance();
    });
    // Calls the entity's handler directly, so neither the camera nor what lies on the screen above
    // the vein matters.
    vein.OnTouchDown({});
    WayIn::Await("the ore", [&] { return InBag(ironOre) == 1; });
}

TEST_F(ThingsTest, WhatLiesUnderfootIsHisAsSoonAsItIsNobodyElses) {
    constexpr int potion = 40001;
    Enter("ada");
    Run("drop 40001 3");
    Await(tagEntityType::enDropItem);
    // The drop is already visible here and must still not be his. Without this check the test
    // would also pass if he picked it up at once.
    WayIn::StepFor(1);
    EXPECT_EQ(InBag(potion), 0);
    WayIn::Await("his potion", [&] { return InBag(potion) == 1; });
    // Waits for the client's list to be empty, which is more than the potion having reached the
    // bag.
    WayIn::Await("bare ground", [] { return !Any(tagEntityType::enDropItem); });
}

TEST_F(ThingsTest, TheFirstTapWalksToPeopleAndTheSecondTalks) {
    constexpr int ilse = 4;
    Enter("ada");
    Run("go 59 60");
    WayIn::Await("Ilse", [] { return XNpc::GetByKindIndex(ilse) && XNpc::GetByKindIndex(ilse)->LoadDone; });
    XNpc& healer = *XNpc::GetByKindIndex(ilse);
    // Between 3 and 6 he is close enough to see her and too far to talk: at 2.5 the wait goes on,
    // at 4 it ends. Were he beside her already, the first tap would have no way to walk.
    WayIn::Await("a place that is near, but not beside her", [&] {
        float distance = XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), healer.Position());
        return distance > 3 && distance < 6;
    });
    int talks = 0;
    XEventManager::SP().AddHandler([&](int, Arguments) { ++talks; }, {EEvent::Quest_SetNpc});
    healer.OnTouchDown({});
    // Being near is not enough: he must also have stopped, or the second tap would come in the
    // middle of his walk.
    WayIn::Await("the end of his way", [&] {
        return healer.isNpcCanShowDialog() && XMainPlayer::Get()->GetCurrentStateID() == EStateId::esMainPlayerNone;
    });
    EXPECT_EQ(talks, 0);
    healer.OnTouchDown({});
    // No step lies between the tap and this check, so the event has to be sent within the call
    // itself.
    EXPECT_EQ(talks, 1);
}

TEST_F(ThingsTest, SomeTalkThroughTheServer) {
    Enter("ada");
    Run("put ferryman");
    WayIn::Await("Jon", [] { return XNpc::GetByKindIndex(8) && XNpc::GetByKindIndex(8)->LoadDone; });
    XNpc& jon = *XNpc::GetByKindIndex(8);
    GoTo(jon);
    WayIn::Await("a place beside him", [&] { return jon.isNpcCanShowDialog(); });
    std::string words;
    // Keeps the latest answer only, and the wait below ends when it is exactly the expected line.
    XEventManager::SP().AddHandler([&](int, Arguments args) { words = args[1].As<std::string>(); },
                                   {EEvent::NpcDialog_NpcTalkBack});
    jon.OnTouchDown({});
    WayIn::Await("his answer", [&] { return words == "To the lanterns? Hop in."; });
}

TEST_F(ThingsTest, PetsFollowTrapsHurtAndCartsLeave) {
    Enter("ada");
    XMainPlayer& player = *XMainPlayer::Get();
    Run("put pet");
    // A Ref turns false when its object goes away, so the wait below can test it before it asks
    // for the position.
    Ref<XGameObject> pet = &Await(tagEntityType::enPet);
    Run("go 78 64");
    WayIn::Await("the pet", [&] { return pet && XUtil::CalcDistanceXZ(pet->Position(), player.Position()) < 3; });

    // Taken before the trap is there, so that even its first hit shows as a loss.
    int64_t health = player.Hp();
    Run("put trap");
    WayIn::Await("pain", [&] { return player.Hp() < health; });

    Run("put cart 3");
    // The cast to a reference throws if the entity is of another class, which fails the test right
    // here.
    auto& cart = dynamic_cast<XLandscape&>(Await(tagEntityType::enLandscape));
    EXPECT_GT(cart.DisAppearTick(), 0);
    WayIn::Await("its end", [&] { return cart.IsDisappeared(); });
}

TEST_F(ThingsTest, AnOrnamentFliesAfterItsOwner) {
    constexpr int gem = 702;
    Enter("ada");
    XMainPlayer& player = *XMainPlayer::Get();
    player.SetMagicEquipId(gem);
    // Looks the ornament up by name each time, so it may be absent or made anew. It has to be
    // within 1.5 on the ground and more than 1 above him: at his feet it does not count.
    auto isBesideHim = [&] {
        const SceneObject* ornament = SceneObject::FindActive("magicCenterNode");
        return ornament && XUtil::CalcDistanceXZ(ornament->Position(), player.Position()) <= 1.5f &&
               ornament->Position().y > player.Position().y + 1;
    };
    WayIn::Await("the ornament", isBesideHim);
    for (int x : {70, 90}) { // it flies there, and jumps
        Run("go " + std::to_string(x) + " 64");
        // His own x is checked too. Otherwise the wait would end at once, with both still at the
        // old place.
        WayIn::Await("the ornament there",
                     [&] { return std::abs(player.Position().x - static_cast<float>(x)) < 2 && isBesideHim(); });
    }
    player.SetMagicEquipId(0);
    WayIn::Await("its end", [] { return !SceneObject::FindActive("magicCenterNode"); });
}

} // namespace

} // namespace client
