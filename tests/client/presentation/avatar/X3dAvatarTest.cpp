#include "client/presentation/avatar/X3dAvatar.h"

#include <gmock/gmock.h>

#include "client/core/ask/Camera.h"
#include "client/core/ask/Mounts.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/Makers.h"
#include "client/presentation/avatar/MagicObject.h"
#include "client/presentation/avatar/Makers.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XDBConfigManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgMount.h"
#include "tests/client/presentation/Figures.h"
#include "ui/EUIPanel.h"

namespace client {

using enum EAvatarEvent;
using enum EBehaviourType;
using enum ESkeleton;

// An effect that is there at once.
class PlainEffect : public EffectHandle {
    DESCRIBED(PlainEffect, EffectHandle)

public:
    // Marks itself loaded here, so nothing waits for it. The object's name carries the number by
    // which EffectOf finds it later.
    explicit PlainEffect(uint32_t id) {
        m_ID = id;
        IsValid = LoadDone = true;
        SelfObject = SceneObject::Make("effect " + std::to_string(id));
        made.push_back(id);
    }
    // Counts effects made, not effects alive: one that was destroyed and made again is in here
    // twice. It is static, so the fixture empties it before each test.
    static inline std::vector<uint32_t> made;

    void FollowToModel(X3dModel* model, ESkeleton ske, const Vector3& position, const Vector3& rotation) override {
        model->AttachGameObject(ske, SelfObject.Get(), position, rotation);
        Carrier = model;
    }
    void OnEffectDestroy() override { DestroyObject(true); }
    // May be called more than once: after the first End the guard returns at once. The object is
    // tested separately because it can be gone before the handle ends.
    void DestroyObject(bool) override {
        if (m_isEnd)
            return;
        if (SelfObject)
            SelfObject->Destroy();
        End();
    }

private:
    void LoadCompleted(SceneObject*) override {}
};
DESCRIBE(PlainEffect) {}

// A board that writes down what it is told.
class XNpcHead : public XObjectHead {
    DESCRIBED(XNpcHead, XObjectHead)

public:
    // Each note is one string in a common list, so a test checks the order of the calls along with
    // their values.
    void SetName(const std::string& name, uint64_t, int level) override { Note(name + "/" + std::to_string(level)); }
    void SetHp(int64_t hp, int64_t max) override { Note(std::to_string(hp) + " of " + std::to_string(max)); }
    void SetNickName(const std::string& name) override { Note("nick " + name); }
    // Titles for other rows leave no note, so a list compared as a whole doesn't have to name
    // them.
    void SetTitle(HeadNameType row, const std::string& title) override {
        if (row == HeadNameType::enGuild)
            Note("guild " + title);
    }
    void SetVipFlag(int level) override { Note("vip " + std::to_string(level)); }
    void FlyString(const std::string& text) override { Note("flies " + text); }
    // Kept apart from the notes. A hidden state reads as 0, whatever text number came with it.
    void SetQuestState(bool isShown, int text) override { quest = isShown ? text : 0; }

    std::vector<std::string> told;
    int quest = 0;

private:
    void Note(std::string text) { told.push_back(std::move(text)); }
};
DESCRIBE(XNpcHead) {}

namespace {

struct Ornament : IMagicObject {
    // The pointer isn't cleared when the ornament is destroyed, so read it only while the avatar
    // still keeps the newest one.
    Ornament() { last = this; }
    void SetTargetPos(const Vector3&) override {}
    void SetMoveSpeed(float) override {}
    void doLevelLoaded() override {}
    void Breathe() override {}
    bool Visible() const override { return isVisible; }
    void SetVisible(bool visible) override { isVisible = visible; }

    // Starts as true, so a test that reads false knows that SetVisible was called on this very
    // ornament.
    bool isVisible = true;
    static inline Ornament* last = nullptr;
};

class Owner : public Object, public IAvatarListener {
public:
    Object& ListeningObject() override { return *this; }
    void OnModelLoaded() override { ++models; }
    void OnWeaponLoaded() override { ++weapons; }
    // Comes back as the number behind the name on a board, as in "Ann/12".
    int ObjLevel() const override { return 12; }
    bool IsMainPlayer() const override { return isMainPlayer; }
    void StopMove() override { ++stops; }

    int models = 0, weapons = 0, stops = 0;
    bool isMainPlayer = false;
};

class X3dAvatarTest : public FiguresTest {
protected:
    static constexpr uint32_t archer = 61003;

    // The answers and handlers are in place before the avatar is made, so nothing it asks for or
    // announces on the way is missed.
    X3dAvatarTest() {
        PlainEffect::made.clear();
        views.clear();
        ask::strengthenCamera.AnswerWith([](float degrees) { views.push_back(degrees); });
        ask::newEffect.AnswerWith([](uint32_t id, bool, int) -> EffectHandle* { return new PlainEffect(id); });
        // The tables sit in a singleton and outlast a test, so the first test to run loads them
        // and later ones find rows and skip this. Init has to come before loading.
        if (XCfgMountMgr::SP().GetRowCount() == 0) {
            bool isLoaded = false;
            XDBConfigManager::SP().Init();
            AppLoader::LoadDBConfig([&](bool success) { isLoaded = success; });
            StepUntil([&] { return isLoaded; });
        }
        XEventManager::SP().AddHandler([this](int, Arguments args) { boards.push_back(args[0].As<int>()); },
                                       {EEvent::UI_ShowBillboard});
        avatar = std::make_shared<X3dAvatar>(e_BehaviourType_OtherPlayer, &owner);
    }
    // Lets go of the avatar while the other members still live, so that calls made during its end
    // still find owner and boards.
    ~X3dAvatarTest() override { avatar = nullptr; }

    // Arguments keep the type they have at the call, and the avatar looks at it: -5 is refused as
    // a model number where a uint32_t or a double is taken. Hence the casts such as uint16_t(1001)
    // in the tests.
    template <class... Args>
    void Tell(EAvatarEvent event, Args&&... args) {
        avatar->HandleEvent(event, std::forward<Args>(args)...);
    }
    // Ask again after a change of outfit instead of keeping the reference, since another model
    // then takes this place. Needs a Master that isn't null.
    X3dModel& Body() { return *avatar->Master(); }
    // A failed ASSERT leaves just this helper, not the test that called it, so the test runs on
    // with a body that isn't loaded.
    void MakeBody(uint32_t id = warrior) {
        Tell(evtModelID, id);
        ASSERT_TRUE(StepUntil([&] { return Body().LoadDone; }));
    }
    // Of effects by number, wherever they hang.
    static SceneObject* EffectOf(uint32_t id) { return SceneObject::FindActive("effect " + std::to_string(id)); }
    // Index 0 means getting off. The parameter's type makes sure that the event gets a uint16_t
    // even for a plain number.
    void Mount(uint16_t index) { Tell(evtMountIndex, index, 1); }
    // Not the opposite of IsOnFoot: while a mount is there but the body doesn't sit on its saddle
    // point yet, both are false.
    bool IsRiding() {
        return avatar->MountModel() && Body().SelfObject->Parent() == avatar->MountModel()->GetSkeleton(eMount);
    }
    bool IsOnFoot() { return !avatar->MountModel() && Body().Parent() == &X3dAvatar::ObjectParent(); }

    // Static because the lambda that fills it captures nothing. The constructor clears it, or a
    // test would see the calls of the one before.
    static inline std::vector<float> views; // by how much each call has widened the main camera's
    Owner owner;
    std::vector<int> boards; // asked for
    std::shared_ptr<X3dAvatar> avatar;
};

} // namespace

// No frame passes between the four events, so warrior and archer are overtaken while still
// loading, and the second mage repeats what is already under way. The extra 0.2 seconds give a
// late result of an overtaken outfit time to do harm.
TEST_F(X3dAvatarTest, OfThreeOutfitsInOneFrameTheLastStandsWithShadowAndBoards) {
    int told = 0;
    avatar->mainModelLoaded = [&](X3dAvatar*) { ++told; };
    for (uint32_t outfit : {warrior, archer, mage, mage})
        Tell(evtModelID, outfit);
    ASSERT_TRUE(StepUntil([&] { return Body().LoadDone; }));
    StepFor(0.2);
    EXPECT_EQ(Body().ID(), mage);
    // Each body brings one Animation, so a second one would be a left-over outfit.
    EXPECT_EQ(Scene::FindComponents<Animation>().size(), 1u);
    EXPECT_THAT(boards, testing::ElementsAre(EUIPanel::eMonsterHead, EUIPanel::eObjectHalf));
    ASSERT_TRUE(EffectOf(300003));
    EXPECT_EQ(EffectOf(300003)->Parent(), Body().GetSkeleton(eBottom));
    // Four events, but one body that stood in the end, so listener and callback hear of it once.
    EXPECT_EQ(owner.models, 1);
    EXPECT_EQ(told, 1);
}

TEST_F(X3dAvatarTest, WhatComesBeforeTheBodyIsUnseenAndThenHangsOnIt) {
    // Two numbers in one: the upper 16 bits hold the weapon's effect, the lower 16 the weapon
    // model. So 24201 turns up below as an effect of its own, hung on another point than the
    // sword.
    Tell(evtWeaponID, 24201u << 16 | sword);
    Tell(evtDazzleLightpeidai, 24202, true);
    ASSERT_TRUE(StepUntil([&] { return avatar->WeaponModel()->LoadDone; }));
    EXPECT_FALSE(avatar->WeaponModel()->SelfObject->IsActiveInTree());
    // Passes both when the effect doesn't exist yet and when it exists but is hidden with the
    // weapon.
    EXPECT_FALSE(EffectOf(24201) && EffectOf(24201)->IsActiveInTree());
    // The weapon has loaded, but the owner isn't told until there is a body to hold it.
    EXPECT_EQ(owner.weapons, 0);

    // Place and direction are sent with no body to take them. The avatar has to remember them and
    // hand them to the body once it is made.
    Tell(evtPosition, Vector3(7, 0, 7));
    Tell(evtDirection, Vector3(0, 90, 0));
    MakeBody();
    EXPECT_TRUE(IsNear(Body().Position(), {7, 0, 7}));
    EXPECT_TRUE(IsNear(Body().ModelDirection(), {0, 90, 0}));
    StepFor(0.1);
    EXPECT_EQ(owner.weapons, 1);
    SceneObject* hand = Body().GetSkeleton(eRealWeapon);
    EXPECT_EQ(avatar->WeaponModel()->SelfObject->Parent(), hand);
    EXPECT_TRUE(avatar->WeaponModel()->SelfObject->IsActiveInTree());
    ASSERT_TRUE(EffectOf(24201));
    EXPECT_EQ(EffectOf(24201)->Parent(), Body().GetSkeleton(eWeapon));
    EXPECT_TRUE(EffectOf(24202));
    Tell(evtDazzleLightpeidai, 24202, false);
    EXPECT_FALSE(EffectOf(24202));

    // The next body gets the same sword.
    Ref<X3dModel> weapon = avatar->WeaponModel();
    // Model 0 takes the body away. The sword hung on its hand and must be moved off before that,
    // or it would be destroyed with it and the Ref would be false.
    Tell(evtModelID, 0u);
    StepFor(0.1);
    ASSERT_TRUE(weapon);
    EXPECT_FALSE(weapon->SelfObject->IsActiveInTree());
    MakeBody(mage);
    // Comparing with the old Ref shows that it is the same object, not a sword loaded anew.
    EXPECT_EQ(weapon->SelfObject->Parent(), Body().GetSkeleton(eRealWeapon));
}

TEST_F(X3dAvatarTest, AnOrnamentIsSeenAsLongAsItsOwnerIs) {
    ask::newMagicObject.AnswerWith(
        [](int, Callback<void()>) -> std::unique_ptr<IMagicObject> { return std::make_unique<Ornament>(); });
    Tell(evtMagicEquipId, 1);
    EXPECT_FALSE(Ornament::last->isVisible) << "he has no body yet";
    MakeBody();
    EXPECT_TRUE(Ornament::last->isVisible);
    Tell(evtVisible, false);
    EXPECT_FALSE(Ornament::last->isVisible);
    // The new ornament starts out visible, so it reads false only if the avatar passes its own
    // hidden state on at once.
    Tell(evtMagicEquipId, 2);
    EXPECT_FALSE(Ornament::last->isVisible) << "a new one";
    Tell(evtVisible, true);
    EXPECT_TRUE(Ornament::last->isVisible);
    // Putting it away is remembered apart from whether the avatar is visible, so the new body
    // below must not bring it back.
    Tell(evtHideMagicObject);
    MakeBody(mage);
    EXPECT_FALSE(Ornament::last->isVisible) << "he has put it away himself";
}

TEST_F(X3dAvatarTest, ARiderStaysInTheSaddleInAnotherOutfit) {
    MakeBody();
    Tell(evtPosition, Vector3(3, 0, 4));
    // The effect is asked for on foot, before there is a mount. It has to survive both getting on
    // and getting off.
    Tell(evtBuffEffect, SLogicAddEffect{.skillType = 2, .effectId = 24203, .bindskeleton = 0});
    Tell(evtMountIndex, uint16_t(1001), 1);
    Ref<X3dModel> mount = avatar->MountModel();
    ASSERT_TRUE(StepUntil([&] { return mount->LoadDone; }));
    EXPECT_TRUE(IsNear(mount->Position(), {3, 0, 4}));
    EXPECT_EQ(Body().SelfObject->Parent(), mount->GetSkeleton(eMount));
    // True whether the effect hangs on the rider or on the mount itself, since the rider is below
    // the mount too.
    EXPECT_TRUE(EffectOf(24203)->IsBelow(*mount->SelfObject));

    // One event drives two models: the mount runs, while the rider gets the clip for sitting on a
    // running mount.
    Tell(evtAnimation, EAnimName::Run, 1.0f, false);
    EXPECT_EQ(mount->CurAnimName, EAnimName::Run);
    EXPECT_EQ(Body().CurAnimName, EAnimName::RideRun);
    Tell(evtPosition, Vector3(5, 0, 5));
    MakeBody(mage);
    // The number of the mount he already has changes nothing: same model, same saddle, even though
    // the body on it is a new one.
    Tell(evtMountIndex, uint16_t(1001), 1);
    EXPECT_EQ(avatar->MountModel(), mount.Get());
    EXPECT_EQ(Body().SelfObject->Parent(), mount->GetSkeleton(eMount));

    Tell(evtMountIndex, uint16_t(0), 1);
    StepFor(0.1);
    EXPECT_FALSE(mount);
    EXPECT_TRUE(IsOnFoot());
    // This place was sent while he rode, when it was the mount that moved. Getting off has to
    // carry it over to the body, and likewise turn RideRun back into Run.
    EXPECT_TRUE(IsNear(Body().Position(), {5, 0, 5}));
    EXPECT_EQ(Body().CurAnimName, EAnimName::Run);
    ASSERT_TRUE(EffectOf(24203)) << "what he got on foot stays with him";
    EXPECT_TRUE(EffectOf(24203)->IsBelow(*Body().SelfObject));
}

// Three ways for a welcome to end: getting off in the middle, running to its end, and the avatar's
// destruction. Each has to set CanMouseDown back to true, or the player could no longer tap
// anything.
TEST_F(X3dAvatarTest, AMountIsGreetedOnceAndLeavesTapsAloneHoweverThatEnds) {
    owner.isMainPlayer = true;
    MakeBody();
    Tell(evtMountIndex, uint16_t(1), 1);
    ASSERT_TRUE(StepUntil([&] { return avatar->MountModel()->LoadDone; }));
    EXPECT_FALSE(GlobalData::CanMouseDown);
    EXPECT_EQ(owner.stops, 1);
    // Long enough for the welcome to be under way, short enough that it is still running when he
    // gets off.
    StepFor(0.2);
    Tell(evtMountIndex, uint16_t(0), 1);
    EXPECT_TRUE(StepUntil([] { return GlobalData::CanMouseDown; }));
    EXPECT_TRUE(IsOnFoot());

    Tell(evtMountIndex, uint16_t(1), 1);
    ASSERT_TRUE(StepUntil([] { return !GlobalData::CanMouseDown; }));
    ASSERT_TRUE(StepUntil([] { return GlobalData::CanMouseDown; }));
    // Three seconds more would show a welcome that starts over by itself. The stop count stays at
    // 2, one for each time he got on.
    StepFor(3);
    EXPECT_EQ(Body().SelfObject->Parent(), avatar->MountModel()->GetSkeleton(eMount));
    EXPECT_EQ(owner.stops, 2);
    MakeBody(mage);
    StepFor(0.2);
    EXPECT_TRUE(GlobalData::CanMouseDown) << "no second welcome for another outfit";

    Tell(evtMountIndex, uint16_t(2), 1);
    ASSERT_TRUE(StepUntil([] { return !GlobalData::CanMouseDown; }));
    Tell(evtDestroy);
    // No step in between: destruction must give taps back at once, as no later frame of this
    // avatar will.
    EXPECT_TRUE(GlobalData::CanMouseDown);
}

TEST_F(X3dAvatarTest, AMountsSkillIsCastAlsoWhenNobodySeesTheWelcome) {
    // Static so that the lambda below can do without a capture. It is set to 0 by hand because its
    // value outlives a run of the test.
    static int casts;
    casts = 0;
    ask::castMountSkill.AnswerWith([](uint16_t) { ++casts; });
    owner.isMainPlayer = true;
    MakeBody();
    // A hidden avatar has no welcome to watch, so the cast can't depend on that being shown.
    Tell(evtVisible, false);
    Mount(1);
    EXPECT_TRUE(StepUntil([] { return casts > 0; }));
}

TEST_F(X3dAvatarTest, AMountThatCannotBeLoadedTakesNoTapsAndGivesWayToTheNext) {
    owner.isMainPlayer = true;
    MakeBody();
    AssetData* bundle = ResourceManager::FindAssetData("model/model_501");
    ASSERT_TRUE(bundle);
    // The wrong name makes the load fail, and the right one is kept for later. Up to the line that
    // puts it back there are only EXPECTs, so a failed check can't leave the bundle broken for the
    // tests that follow.
    std::string file = std::exchange(bundle->FileName, "gone");
    for (const char* error : {"can't be opened", "load failed", "asset load error"})
        world.Expect(error);
    Mount(1);
    EXPECT_NE(bundle->Loading, AssetLoadingState::ALT_None);
    EXPECT_TRUE(StepUntil([&] { return bundle->Loading == AssetLoadingState::ALT_None; }));
    bundle->FileName = file;
    StepFor(0.2);
    // The failed model still stands as the current mount without ever being loaded. It must
    // neither block taps nor stop mount 2 from taking its place.
    EXPECT_FALSE(avatar->MountModel()->LoadDone);
    EXPECT_TRUE(GlobalData::CanMouseDown);
    Mount(2);
    EXPECT_TRUE(StepUntil([&] { return IsRiding(); }));
    EXPECT_TRUE(StepUntil([] { return GlobalData::CanMouseDown; }));
}

TEST_F(X3dAvatarTest, WhoVanishesDuringAWelcomeGetsTheMountAskedForLast) {
    owner.isMainPlayer = true;
    MakeBody();
    Mount(1);
    ASSERT_TRUE(StepUntil([] { return !GlobalData::CanMouseDown; }));
    // Asked for in the middle of the welcome for mount 1, then the body goes as well. The last
    // wish counts, so the new body stands on foot and is not put on mount 1 again.
    Mount(0);
    Tell(evtModelID, 0u);
    EXPECT_TRUE(GlobalData::CanMouseDown);
    MakeBody(mage);
    StepFor(0.2);
    EXPECT_TRUE(GlobalData::CanMouseDown) << "it is greeted again";
    EXPECT_TRUE(IsOnFoot());
}

TEST_F(X3dAvatarTest, AMountIsSetUpOnceWhoeverRidesIt) {
    owner.isMainPlayer = true;
    MakeBody();
    Mount(1);
    ASSERT_TRUE(StepUntil([&] { return IsRiding() && GlobalData::CanMouseDown; }));
    // Kept across the change of rider on purpose: the same mount has to last until evtDestroy.
    X3dModel& mount = *avatar->MountModel();
    // Taken after the first set-up. Setting up again would show as a mount or camera point that
    // has moved a second time.
    Vector3 place = mount.Position(), eye = mount.GetSkeleton(eCameraBind)->LocalPosition();
    avatar->OnMountModelLoadDone(&mount); // as scripts may
    avatar->OnMountWelcome(&mount);
    EXPECT_TRUE(GlobalData::CanMouseDown);
    EXPECT_TRUE(IsNear(mount.Position(), place));

    Tell(evtModelID, 0u);
    MakeBody(mage);
    EXPECT_TRUE(IsRiding());
    EXPECT_TRUE(IsNear(mount.GetSkeleton(eCameraBind)->LocalPosition(), eye));
    // Counted over the whole test, both riders included, so a set-up for the second rider would
    // raise it above 2.
    EXPECT_EQ(std::ranges::count(PlainEffect::made, 24211u), 2) << "one for each of its points";
    EXPECT_THAT(views, testing::ElementsAre(5));
    Tell(evtDestroy);
    // What was added on getting on is taken back at the end: 5 - 5 = 0. Without the second call
    // the camera would stay widened for good.
    EXPECT_THAT(views, testing::ElementsAre(5, -5));
}

TEST_F(X3dAvatarTest, ARiderStandsAgainWhenAScriptEndsHisMount) {
    owner.isMainPlayer = true;
    MakeBody();
    Mount(1001);
    ASSERT_TRUE(StepUntil([&] { return IsRiding(); }));
    // The mount ends without evtMountIndex 0, so the avatar has to notice by itself. The events
    // that follow must reach the body and not the model that is gone.
    avatar->MountModel()->DestroyObject(true);
    StepFor(0.1);
    Tell(evtScale, 2.0f);
    Tell(evtPosition, Vector3(1, 0, 1));
    Tell(evtAnimation, EAnimName::Run, 1.0f, false);
    EXPECT_TRUE(IsNear(Body().Position(), {1, 0, 1}));
    EXPECT_EQ(Body().CurAnimName, EAnimName::Run);

    Mount(1);
    ASSERT_TRUE(StepUntil([] { return !GlobalData::CanMouseDown; }));
    // The same in the middle of a welcome: nobody is left to finish it, yet taps have to come
    // back.
    avatar->MountModel()->DestroyObject(true);
    EXPECT_TRUE(StepUntil([] { return GlobalData::CanMouseDown; }));
}

TEST_F(X3dAvatarTest, AnEffectStaysWhereItWasHungLast) {
    MakeBody();
    EffectHandle* aura = new PlainEffect(24203);
    // One handle hung twice, so the second point replaces the first. Mounting afterwards must not
    // bring the first one back.
    for (ESkeleton point : {eBottom, eHeadCenter})
        Tell(evtAttachEffect, point, aura, Vector3(0), Vector3(0));
    Mount(1001);
    ASSERT_TRUE(StepUntil([&] { return IsRiding(); }));
    EXPECT_EQ(EffectOf(24203)->Parent(), Body().GetSkeleton(eHeadCenter));

    // On another figure it no longer cares for this one, which may have had no body for it.
    auto other = std::make_shared<X3dAvatar>(e_BehaviourType_OtherPlayer, nullptr);
    other->HandleEvent(evtModelID, mage);
    ASSERT_TRUE(StepUntil([&] { return other->Master()->LoadDone; }));
    other->HandleEvent(evtAttachEffect, eBottom, aura, Vector3(0), Vector3(0));
    // The effect went over to the other avatar, so the end of this one must not take it along.
    Tell(evtDestroy);
    ASSERT_TRUE(EffectOf(24203));
    // This avatar has no body now, so it can at most note the wish. The other takes the effect
    // right after, and the note has to lapse, or MakeBody would pull the effect over.
    Tell(evtAttachEffect, eBottom, aura, Vector3(0), Vector3(0));
    other->HandleEvent(evtAttachEffect, eBottom, aura, Vector3(0), Vector3(0));
    MakeBody();
    ASSERT_TRUE(EffectOf(24203));
    EXPECT_EQ(EffectOf(24203)->Parent(), other->GetSkeleton(eBottom));
}

TEST_F(X3dAvatarTest, TheDeadSinkAndAreGoneWhoeverLetGoOfThem) {
    avatar = std::make_shared<X3dAvatar>(e_BehaviourType_Monster, &owner);
    MakeBody(wolf);
    Ref<X3dModel> body = avatar->Master();
    avatar->OnDead(EDeadEffect::EDeadEffect_Sink);
    // Watches without owning. With the shared pointer dropped on the next line, the avatar must
    // stay alive until the body has sunk, or nobody would clear the body away.
    Ref<X3dAvatar> left = avatar.get();
    avatar = nullptr;
    // One second after the death clip the body is on its way down, between 0 and -1.5. After
    // another 3.5 seconds body and avatar are both gone.
    StepFor(body->AnimLength(EAnimName::Death) + 1);
    ASSERT_TRUE(body);
    float height = body->Position().y;
    EXPECT_LT(height, 0);
    EXPECT_GT(height, -1.5f);
    StepFor(3.5);
    EXPECT_FALSE(body);
    EXPECT_FALSE(left);
}

TEST_F(X3dAvatarTest, TheDeadThatDoNotSinkLieThereUntilTheirClipEnds) {
    avatar = std::make_shared<X3dAvatar>(e_BehaviourType_Monster, &owner);
    MakeBody(wolf);
    Ref<X3dModel> body = avatar->Master();
    avatar->OnDead(EDeadEffect::EDeadEffect_None);
    // 0.1 seconds before the clip ends it still lies at height 0. The next step leads 0.2 seconds
    // past the end, when a sinking body would still be there.
    StepFor(body->AnimLength(EAnimName::Death) - 0.1);
    ASSERT_TRUE(body);
    EXPECT_EQ(body->Position().y, 0);
    StepFor(0.3);
    EXPECT_FALSE(body);
}

TEST_F(X3dAvatarTest, MarkersPointAtTheGoalOnFootAndInTheSaddle) {
    MakeBody();
    // The remainder brings angles into -180 to 180, so 270 reads as -90. A missing marker gives
    // NAN, which fails EXPECT_NEAR instead of crashing.
    auto yawOf = [](uint32_t id) { return EffectOf(id) ? std::remainder(EffectOf(id)->Euler().y, 360.0f) : NAN; };
    for (uint16_t mount : {0, 1001}) {
        Mount(mount);
        ASSERT_TRUE(StepUntil([&] { return mount == 0 || IsRiding(); }));
        Tell(evtPosition, Vector3(2, 0, 2));
        // Turned on purpose: a marker that merely added its angle to the body's would stand at 120
        // and not at 90.
        Tell(evtDirection, Vector3(0, 30, 0));
        Ref<SceneObject> goal = SceneObject::Make("goal");
        // From (2, 0, 2) the goal lies 7 along x and 3 up. The height must not count, so the
        // marker's yaw is 90. The second goal lies 7 the other way, hence -90.
        goal->SetPosition({9, 3, 2});
        avatar->SetMoveTarget(EMoveTarget_Type::EMoveTarget_Object, goal.Get(), Vector3(0));
        // Called by hand, so the marker is turned without a whole frame passing.
        avatar->OnStep();
        EXPECT_NEAR(yawOf(22501), 90, 0.01);
        avatar->SetMoveTarget(EMoveTarget_Type::EMoveTarget_Pos, nullptr, {-5, 0, 2});
        avatar->OnStep();
        EXPECT_NEAR(yawOf(22501), -90, 0.01);
        avatar->CancelMoveTarget();
        EXPECT_FALSE(EffectOf(22501));
    }
    Mount(0);
    Tell(evtFowardPosEffect, true, Vector3(9, 5, 2));
    EXPECT_NEAR(yawOf(22517), 90, 0.01);
}

TEST_F(X3dAvatarTest, WhoWasSelectedTakesItsWindowAlong) {
    MakeBody();
    Tell(evtSelect, nullptr, 24204u, true);
    Tell(evtSelect, nullptr, 24205u, true);
    EXPECT_TRUE(EffectOf(24204));
    EXPECT_FALSE(EffectOf(24205)) << "the first ring stays";
    std::vector<int> closed;
    XEventManager::SP().AddHandler([&](int, Arguments args) { closed.push_back(args[0].As<int>()); },
                                   {EEvent::UI_Hide});
    // Set directly, as the ring's event alone isn't taken to mean that a window is open for this
    // avatar.
    avatar->IsSelect = true;
    Tell(evtDestroy);
    EXPECT_THAT(closed, testing::ElementsAre(EUIPanel::eCreatureUI));
    EXPECT_FALSE(EffectOf(24204));
}

// Of five requests two get into the list: the repeated one is dropped, the same effect on another
// point counts by itself, and neither point 4000 nor the last request with skillType 1 adds an
// entry.
TEST_F(X3dAvatarTest, ListedEffectsAreOneOfAKindAndGoWithTheirBody) {
    MakeBody();
    SLogicAddEffect aura{.skillType = 2, .effectId = 24203, .bindskeleton = static_cast<int>(eBottom)};
    Tell(evtBuffEffect, aura);
    Tell(evtBuffEffect, aura);
    aura.bindskeleton = static_cast<int>(eHeadCenter);
    Tell(evtBuffEffect, aura);
    aura.bindskeleton = 4000;
    Tell(evtBuffEffect, aura);
    aura.skillType = 1;
    aura.bindskeleton = 0;
    Tell(evtBuffEffect, aura);
    EXPECT_EQ(avatar->EffectList.size(), 2u);
    // Matched by point as well as number, so the one at the head stays.
    Tell(evtDelBuffEffect,
         SLogicDelEffect{.effectType = 2, .effectID = 24203, .effectBind = static_cast<int>(eBottom)});
    EXPECT_EQ(avatar->EffectList.size(), 1u);

    Tell(evtDigState, true);
    // The list must be emptied with the body. An entry left behind would make the same request to
    // the next body look like a repeat.
    Tell(evtModelID, 0u);
    EXPECT_TRUE(avatar->EffectList.empty());
    EXPECT_FALSE(EffectOf(24203));
    EXPECT_FALSE(EffectOf(24214));
    MakeBody();
    aura.skillType = 2;
    Tell(evtBuffEffect, aura);
    Tell(evtDigState, true);
    EXPECT_TRUE(EffectOf(24203));
    EXPECT_TRUE(EffectOf(24214));

    // Removed behind the avatar's back. The list has to drop the entry, or the request below would
    // be refused as a repeat and nothing would be seen.
    Body().Delete3dEffect(24203); // as scripts may
    StepFor(0.1);
    Tell(evtBuffEffect, aura);
    EXPECT_TRUE(EffectOf(24203));
    EXPECT_EQ(avatar->EffectList.size(), 1u);
}

TEST_F(X3dAvatarTest, ABoardShowsWhatCameBeforeIt) {
    Tell(evtHp, int64_t(50));
    Tell(evtMaxHp, int64_t(100));
    Tell(evtNickName, "Nan");
    Tell(evtGuildFlag, "Weavers");
    Tell(evtVipFlag, 3);
    // Hit points, nickname, guild and VIP level came before there was a name, a body or a board.
    // They are kept until the board is shown and then written in a fixed order, with both hit
    // point events in one note.
    avatar->OnAppear(std::make_shared<XAvatarAttr>(XAvatarAttr{.name = "Ann", .modelID = warrior}));
    ASSERT_TRUE(StepUntil([&] { return Body().LoadDone; }));
    SceneObject* original = SceneObject::Make("board");
    SceneObject* mark = SceneObject::Make("mark", original);
    auto* head = original->AddComponent<XNpcHead>();
    avatar->OnBillBoardShow(head);
    auto* own = dynamic_cast<XNpcHead*>(avatar->HeadUI());
    // The avatar works on a copy. The one handed over is a pattern that other avatars use too, and
    // showing it a second time must not make another copy.
    ASSERT_TRUE(own && own != head);
    EXPECT_THAT(own->told, testing::ElementsAre("Ann/12", "50 of 100", "nick Nan", "guild Weavers", "vip 3"));
    EXPECT_EQ(own->GetComponent<UIFollowTarget>()->target, Body().GetSkeleton(eSlotBillBoard));
    avatar->OnBillBoardShow(head);
    EXPECT_EQ(avatar->HeadUI(), own);

    own->told.clear();
    StepFor(0.3);
    // Three texts in one frame: the first flies, the other two are dropped and not kept for later.
    // After a pause of 0.3 seconds the next one flies again.
    for (const char* text : {"1", "2", "3"})
        Tell(evtFlyMonString, text);
    StepFor(0.3);
    Tell(evtFlyMonString, "4");
    EXPECT_THAT(own->told, testing::ElementsAre("flies 1", "flies 4"));
    Tell(evtQuestState, true, 3.0);
    EXPECT_EQ(own->quest, 3);
    // Scripts may send both values as text, so "False" has to mean hidden and not count as true
    // for being non-empty.
    Tell(evtQuestState, "False", "3");
    EXPECT_EQ(own->quest, 0);

    // Boards of people wait for the next one, with all in its place.
    own->Owner().Child(0)->SetLocalPosition({9, 9, 9});
    // Child and scale are changed before the board goes back, so the reused one shows whether it
    // is reset to the pattern. The same pointer below proves that it is reused.
    Tell(evtScale, 2.0f);
    Tell(evtDestroy);
    MakeBody();
    avatar->OnBillBoardShow(head);
    EXPECT_EQ(avatar->HeadUI(), own);
    EXPECT_EQ(own->Owner().Child(0)->LocalPosition(), mark->LocalPosition());
    EXPECT_EQ(own->Owner().LocalScale(), original->LocalScale());
}

TEST_F(X3dAvatarTest, ABoardThatComesWhileTheBodyChangesFollowsTheNextOne) {
    MakeBody();
    // No step follows, so the board arrives while the mage is still loading and has no point to
    // follow yet. Its target must be set once the body is ready.
    Tell(evtModelID, mage);
    ASSERT_FALSE(Body().LoadDone);
    avatar->OnBillBoardShow(SceneObject::Make("board")->AddComponent<XNpcHead>());
    ASSERT_TRUE(StepUntil([&] { return Body().LoadDone; }));
    ASSERT_TRUE(avatar->HeadUI());
    EXPECT_EQ(avatar->HeadUI()->GetComponent<UIFollowTarget>()->target, Body().GetSkeleton(eSlotBillBoard));
}

TEST_F(X3dAvatarTest, WhatDoesNotFitAnEventIsDropped) {
    MakeBody();
    // Numbers that are no event, and an event that nobody handles here, pass without a word in the
    // log.
    Tell(static_cast<EAvatarEvent>(82), 1);
    Tell(static_cast<EAvatarEvent>(-1));
    Tell(evtTitle, "ignored");
    EXPECT_EQ(world.log.Count("can't take"), 0);
    // Five that are refused and logged: no argument, text for a place, text for a number, a
    // negative number, and a mount without its second argument. None of them may change the body.
    Tell(evtPosition);
    Tell(evtPosition, "here");
    Tell(evtModelID, "61002");
    Tell(evtModelID, -5);
    Tell(evtMountIndex, uint16_t(1));
    EXPECT_EQ(world.log.Count("can't take"), 5);
    EXPECT_EQ(Body().ID(), warrior);
    Tell(evtModelID, double(mage)); // scripts have no other numbers
    EXPECT_EQ(Body().ID(), mage);
    EXPECT_TRUE(StepUntil([&] { return Body().LoadDone; }));
    Tell(evtQuestState, "True", "3");
    EXPECT_EQ(world.log.Count("can't take"), 5);
}

TEST_F(X3dAvatarTest, ItsScriptIsMadeWhenItIsFirstNeeded) {
    ScriptRuntime scripts({});
    // There is no AvatarLogic yet. This call comes to nothing, but it must not keep the avatar
    // from trying again once the script is there.
    Tell(evtLuaFunction, "Glow", 5);
    scripts.Run(R"(
        made, heard = 0, ""
        AvatarLogic = { new = function(avatar)
            made = made + 1
            return { HandleEvent = function(self, name, number) heard = heard .. name .. number .. " " end }
        end })");
    Tell(evtLuaFunction, "Glow", 5);
    Tell(evtLuaFunction, "Fade", 6);
    EXPECT_EQ(scripts.Global("heard").ToText(), "Glow5 Fade6 ");
    EXPECT_EQ(scripts.Global("made").ToText(), "1");
    // Destroying drops the script object as well, so the next call makes a second one.
    Tell(evtDestroy);
    Tell(evtLuaFunction, "Glow", 7);
    EXPECT_EQ(scripts.Global("made").ToText(), "2");
    // Needed before the test ends: the runtime is a local and goes before the fixture's avatar,
    // which would otherwise hold a script object of a runtime that is gone.
    Tell(evtDestroy);
}

TEST_F(X3dAvatarTest, ItMayBeLetGoOfByWhomItTells) {
    // Drops the last shared pointer from inside the avatar's own call. The avatar has to stay
    // alive until that call returns, and then take its body along.
    avatar->mainModelLoaded = [&](X3dAvatar*) { avatar = nullptr; };
    Tell(evtModelID, warrior);
    EXPECT_TRUE(StepUntil([&] { return !avatar; }));
    StepFor(0.1);
    EXPECT_TRUE(Scene::FindComponents<Animation>().empty());
}

TEST_F(X3dAvatarTest, APreviewHasNeitherShadowNorBoards) {
    // No listener at all, so whatever would be reported to an owner has to cope with null.
    avatar = std::make_shared<X3dAvatar>(e_BehaviourType_Base, nullptr);
    MakeBody();
    EXPECT_TRUE(boards.empty());
    EXPECT_FALSE(EffectOf(300003));
    EXPECT_EQ(Body().ModelBehaType(), e_BehaviourType_MainPlayer);
}

} // namespace client
