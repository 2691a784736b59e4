/*
 * Checks in which order components get their steps, from creation to destruction, also when steps
 * switch, add or destroy components. Most tests compare the text that Diary components write: c
 * for created, e enabled, s started, f frame, l late frame, d disabled, x destroyed, L scene
 * loaded and Q quit, after the mark of the writer. One test lets Wild components do random things
 * to each other and has IsInOrder judge the lives they recorded. Heavy serves to see when memory
 * is given back.
 */
#include "engine/objects/LifeCycle.h"
#include "engine/base/Clock.h"
#include "engine/objects/Random.h"
#include "tests/engine/objects/Diary.h"
#include "tests/support/LogNotes.h"

namespace engine {

namespace {

// Replaces one inherited step and extends another.
class ShortDiary : public Diary {
    DESCRIBED(ShortDiary, Diary)

public:
    void OnFrame() override {}
    void OnStart() override {
        Diary::OnStart();
        Write('!');
    }
};

DESCRIBE(ShortDiary) {}

class Heavy : public Component {
    DESCRIBED(Heavy, Component)

public:
    // Counts objects in memory, including those that are destroyed for the scene but not yet
    // deleted.
    static inline int count = 0;

    Heavy() { ++count; }
    // Deleting one moves the engine's clock on. With the clock frozen in the test, the time that
    // deleting takes is the same on any machine.
    ~Heavy() override {
        --count;
        Clock::Step(0.001);
    }
};

DESCRIBE(Heavy) {}

// In every step it may do anything to any other of its kind, itself included.
class Wild : public Component {
    DESCRIBED(Wild, Component)

public:
    // Kept outside the components, since a life is judged after its owner is gone.
    static inline std::map<uint32_t, std::string> lives; // steps by instance id
    // Nothing is taken out during a run. The entries of dead components turn null, which Act has
    // to expect.
    static inline std::vector<Ref<Wild>> all;
    // How many acts are nested at the moment, over all components together.
    static inline int depth = 0;

    Wild() { all.push_back(this); }

    void OnCreate() override { Live('c'); }
    void OnEnable() override { Live('e'); }
    void OnStart() override { Live('s'); }
    void OnFrame() override { Live('f'); }
    void OnLateFrame() override { Live('l'); }
    void OnDisable() override { Live('d'); }
    void OnDestroy() override { Live('x'); }

    // Needs at least one entry. That holds because only steps of a Wild lead here, and its
    // constructor has put it on the list.
    static Wild* Any() { return all[static_cast<size_t>(Random::Range(0, static_cast<int>(all.size())))].Get(); }

    static void Act() {
        Wild* wild = Any();
        Wild* other = Any();
        if (!wild || !other)
            return;
        SceneObject& object = wild->Owner();
        // Counts the dead as well. Beyond 500 only the cases 0 to 6 are drawn, which make nothing
        // new, so a run can't grow without end.
        bool isCrowded = all.size() > 500;
        switch (Random::Range(0, isCrowded ? 7 : 10)) {
        case 0:
        case 1:
            return wild->SetEnabled(!wild->IsEnabled());
        case 2:
        case 3:
            return object.SetActive(!object.IsActive());
        case 4:
            return object.MakeFirst();
        case 5:
            // The other may be the object itself or lie below it. Such a cycle is refused.
            return object.SetParentKeepLocal(Random::Range(0, 2) ? &other->Owner() : nullptr);
        case 6:
            return Random::Range(0, 2) ? object.Destroy() : DestroyNow(*wild);
        case 7:
            SceneObject::Make("new", &object)->AddComponent<Wild>();
            return;
        case 8:
            object.AddComponent<Wild>();
            return;
        default:
            if (object.ChildCount() < 3)
                Copy(object);
        }
    }

private:
    // Notes the step first, so that the steps caused by acting come after it. One step in three
    // acts, and at most four acts are nested. Acting may destroy this very component, and after it
    // only the static depth is touched.
    void Live(char step) {
        lives[InstanceId()] += step;
        if (depth > 3 || Random::Range(0, 3))
            return;
        ++depth;
        Act();
        --depth;
    }
};

DESCRIBE(Wild) {}

// Created once, switched in turns, started once and before its frames, destroyed last.
bool IsInOrder(std::string_view life) {
    bool isCreated = false, isRunning = false, isStarted = false, isOver = false;
    for (char step : life) {
        // The last branch is for f and l, which need a running and started component. Thus
        // "cesfldx" passes, while "cef" fails at f because s is missing, and "cex" fails at x
        // because d is missing.
        bool isRight = !isOver && (step == 'c'                  ? !isCreated
                                   : step == 'e' || step == 'x' ? isCreated && !isRunning
                                   : step == 's'                ? isRunning && !isStarted
                                   : step == 'd'                ? isRunning
                                                                : isRunning && isStarted);
        if (!isRight)
            return false;
        // True after any accepted step, because nothing but c is accepted first.
        isCreated = true;
        isRunning = step == 'e' || (isRunning && step != 'd');
        isStarted = isStarted || step == 's';
        isOver = step == 'x';
    }
    // A life must have ended with x to be in order. One without steps is in order, too.
    return life.empty() || isOver;
}

} // namespace

TEST_F(ObjectsTest, AComponentLivesInOrder) {
    SceneObject* object = SceneObject::Make("a");
    object->AddComponent<Diary>();
    // Adding runs creation and enabling at once, but the start waits for the next frame.
    EXPECT_EQ(Diary::Take(), "c e ");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "s f l ");
    object->SetActive(false);
    Frame::Step(0.1);
    object->SetActive(true);
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "d e f l ");
    object->Destroy();
    // Destroy writes nothing yet. The component still gets its steps in the coming frame and ends
    // after them.
    EXPECT_EQ(Diary::Take(), "");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "f l d x ");
}

TEST_F(ObjectsTest, ADisabledComponentIsCreatedAndAnInactiveOneIsNot) {
    SceneObject* object = SceneObject::Make("a");
    object->SetActive(false);
    auto* diary = object->AddComponent<Diary>();
    diary->SetEnabled(false);
    EXPECT_EQ(Diary::Take(), "");
    object->SetActive(true);
    // Creation was put off until the object became active. The component itself is disabled, so no
    // e follows.
    EXPECT_EQ(Diary::Take(), "c ");
    diary->SetEnabled(true);
    EXPECT_EQ(Diary::Take(), "e ");
    object->SetActive(false);
    object->Destroy();
    SceneObject* never = SceneObject::Make("b");
    never->SetActive(false);
    // Its object is never active, so this one is never created and gets no x either: the d and x
    // below belong to the first.
    never->AddComponent<Diary>();
    never->Destroy();
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "d x ");
}

TEST_F(ObjectsTest, WhatIsAddedInAStepStartsBeforeItIsDrawn) {
    Diary* a = Write("a");
    a->during['f'] = [a] {
        a->during.clear();
        a->Owner().AddComponent<Diary>()->mark = "b";
    };
    Frame::Step(0);
    // The first c and e bear no mark because it is set only after the component is added. The new
    // one has missed the frame steps, but it starts before the late ones.
    EXPECT_EQ(Diary::Take(), "as af c e bs al bl ");
}

TEST_F(ObjectsTest, StepsMaySwitchEachOtherWithoutOneBeingCalledTwice) {
    Diary* a = Write("a");
    Diary* b = Write("b");
    Diary* c = Write("c");
    Frame::Step(0);
    // Throws away the starts of the first frame, so that the text below shows a single frame.
    Diary::Take();
    a->during['f'] = [&] {
        b->SetEnabled(false);
        b->SetEnabled(true);
        c->Owner().Destroy();
    };
    b->during['f'] = [&] {
        a->SetEnabled(false);
        a->SetEnabled(true);
        a->Owner().Destroy();
    };
    a->during['d'] = [&] { b->Owner().Destroy(); };
    Frame::Step(0);
    // Nobody gets a second f for having been switched off and on, and c gets its own although it
    // is already to be destroyed. The ends come in the order of the Destroy calls: c, b, a.
    EXPECT_EQ(Diary::Take(), "af bd be bf ad ae cf al bl cl cd cx bd bx ad ax ");
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "");
}

TEST_F(ObjectsTest, AFailingStepIsLoggedAndEndsOnlyItself) {
    LogNotes log{LogNotes::Quiet};
    Diary* a = Write("a");
    Write("b");
    a->during['f'] = [] { throw std::runtime_error("no luck"); };
    Frame::Step(0);
    Frame::Step(0);
    // The failure takes neither the rest of the frame from a nor its steps in the next one.
    EXPECT_EQ(Diary::Take(), "as bs af bf al bl af bf al bl ");
    EXPECT_TRUE(log.Has("no luck"));
    EXPECT_TRUE(log.Has("OnFrame of Diary on \"a\""));
}

TEST_F(ObjectsTest, AComponentCanBeRemovedAtOnce) {
    Ref<Diary> a = Write("a");
    SceneObject& owner = a->Owner();
    a->during['f'] = [&] {
        // Takes effect inside the running step: d and x follow directly, and the late step is
        // dropped. Diary::Write runs a copy of this function, so it doesn't depend on the map of
        // the component it destroys.
        DestroyNow(*a);
        EXPECT_FALSE(a);
        EXPECT_EQ(owner.GetComponent<Diary>(), nullptr);
    };
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "as af ad ax ");
}

TEST_F(ObjectsTest, ASceneLoadKeepsOnlyWhatSurvives) {
    Diary* app = Write("a");
    Scene::SetApplicationObject(&app->Owner());
    app->Owner().SurviveSceneLoads();
    Diary* parent = Write("p");
    Diary* kept = Write("k", &parent->Owner());
    Write("g", &kept->Owner());
    // The object leaves its parent, which goes with the old scene, and takes its own child along.
    // That is why g hears of the new scene, too.
    kept->Owner().SurviveSceneLoads();
    // Write clears the text, so what the old scene wrote before this is not in the result.
    Scene::Replace([] { Write("n"); });
    EXPECT_EQ(Diary::Take(), "aL kL gL nL ");
    EXPECT_EQ(kept->Owner().Parent(), nullptr);
}

TEST_F(ObjectsTest, QuittingReachesTheApplicationFirstWhileEverythingLives) {
    Diary* window = Write("w");
    Diary* app = Write("a");
    // Made second, yet from here on first in the frame steps and in quitting. Only the starts keep
    // the order of making.
    Scene::SetApplicationObject(&app->Owner());
    // The frame in which this is called is still finished, with its late steps, before anybody
    // hears of the quitting.
    window->during['f'] = [] { Frame::Quit(3); };
    app->during['Q'] = [window] { EXPECT_TRUE(window->IsRunning()); };
    Frame::Run();
    EXPECT_EQ(Diary::Take(), "ws as af wf al wl aQ wQ ") << "its frame steps come first, too";
    EXPECT_EQ(Frame::ExitCode(), 3);
}

TEST_F(ObjectsTest, ADeclaredStepReplacesTheInheritedOneUnlessItCallsIt) {
    SceneObject::Make()->AddComponent<ShortDiary>();
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "c e s ! l ");
}

TEST_F(ObjectsTest, WhateverStepsDoToEachOtherEveryLifeKeepsItsOrder) {
    SetLogToConsole(false); // cycles are refused with a line
    for (uint64_t seed = 0; seed < 50; ++seed) {
        // The same seed brings the same run again, and the messages below name it.
        Random::Seed(seed);
        Wild::lives.clear();
        Wild::all.clear();
        SceneObject* parent = nullptr;
        for (int i = 0; i < 10; ++i) {
            // Every fourth begins a new root, so there are three chains of 4, 4 and 2 objects.
            parent = SceneObject::Make("wild", i % 4 ? parent : nullptr);
            parent->AddComponent<Wild>();
        }
        for (int i = 0; i < 10; ++i)
            Frame::Step(0.1);
        // Steps that run while the scene is cleared may make new objects, so once may not be
        // enough.
        while (!Scene::Roots().empty())
            Scene::Clear();
        for (const auto& [id, life] : Wild::lives)
            ASSERT_TRUE(IsInOrder(life)) << life << ", seed " << seed;
        for (const Ref<Wild>& wild : Wild::all)
            ASSERT_FALSE(wild) << "seed " << seed;
    }
    SetLogToConsole(true);
}

TEST_F(ObjectsTest, ManyWhoEndTogetherAreGoneAtOnceAndTheirMemoryFollows) {
    // From now on only the destructors of Heavy move the clock on.
    Clock::Freeze();
    std::vector<Ref<Heavy>> crowd;
    SceneObject* parent = SceneObject::Make("crowd");
    for (int i = 0; i < 10; ++i)
        crowd.push_back(SceneObject::Make("one", parent)->AddComponent<Heavy>());
    parent->Destroy();
    // The references are empty after this one frame, but the objects are deleted bit by bit over
    // this and the next frames.
    Frame::Step(0);
    EXPECT_TRUE(std::ranges::none_of(crowd, [](const Ref<Heavy>& one) { return static_cast<bool>(one); }));
    EXPECT_GT(Heavy::count, 0) << "one frame hasn't the time for all";
    for (int i = 0; i < 10; ++i)
        Frame::Step(0);
    EXPECT_EQ(Heavy::count, 0);
    Clock::Reset();
}

} // namespace engine
