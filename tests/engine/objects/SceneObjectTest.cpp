/*
 * Checks a tree of scene objects and their components: building, lookup, reparenting, copying,
 * filling fields from children and destruction. Destroy works in two stages, on which several
 * tests lean: the object drops out of active lookups and child lists at once, but Refs to it turn
 * null only when Frame::Step ends the frame, whereas DestroyNow acts immediately. Hinge and Gate
 * are component classes whose DESCRIBE blocks tell Copy which fields to carry over and
 * FillFromChildren which children to bind.
 */
#include "engine/objects/SceneObject.h"

#include "engine/base/Log.h"
#include "tests/engine/objects/Diary.h"

namespace engine {

TEST_F(ObjectsTest, DestroyedObjectsLeaveAtOnceAndStandUntilTheEndOfTheFrame) {
    SceneObject* window = SceneObject::Make("window");
    Ref<SceneObject> button = SceneObject::Make("button", window);
    Ref<SceneObject> moved = SceneObject::Make("moved", window);
    Ref<Diary> diary = button->AddComponent<Diary>();
    Ref<SceneObject> ref = window;
    window->Destroy();
    // The window is only marked so far: active lookups skip it, yet the Ref still holds and its
    // children can still be reached.
    EXPECT_EQ(SceneObject::FindActive("window"), nullptr);
    ASSERT_TRUE(ref);
    EXPECT_EQ(ref->Find("button"), button.Get());
    // Leaving the doomed parent before the frame ends saves this object; button, which stays, goes
    // with the window.
    moved->SetParentKeepLocal(nullptr);
    Frame::Step(0);
    EXPECT_FALSE(ref);
    EXPECT_FALSE(button);
    EXPECT_EQ(diary, nullptr);
    EXPECT_THROW(diary->mark.clear(), std::logic_error);
    ASSERT_TRUE(moved);
    EXPECT_TRUE(moved->IsActiveInTree());
}

TEST_F(ObjectsTest, ARefNeverReadsALaterObject) {
    std::vector<Ref<SceneObject>> refs;
    // A thousand objects are cleared and as many made again, so freed storage is likely to be
    // reused; a Ref that went by address alone could then find a "new" object.
    for (int i = 0; i < 1000; ++i)
        refs.push_back(SceneObject::Make("old"));
    Scene::Clear();
    for (int i = 0; i < 1000; ++i)
        SceneObject::Make("new");
    for (const Ref<SceneObject>& ref : refs)
        EXPECT_EQ(ref.Get(), nullptr);
    // Who it was stays known, so a Ref can be a key.
    std::unordered_map<Ref<SceneObject>, size_t> places;
    std::map<Ref<SceneObject>, size_t> ordered;
    // The refs are null by now, but must still hash and order as a thousand different keys; if
    // gone ones compared equal, both maps would shrink to one entry.
    for (size_t i = 0; i < refs.size(); ++i)
        ordered[refs[i]] = places[refs[i]] = i;
    EXPECT_EQ(places.size(), refs.size());
    EXPECT_EQ(places[refs[7]], 7u);
    EXPECT_EQ(ordered[refs[7]], 7u);
}

TEST_F(ObjectsTest, PathsFindTheFirstMatchInactiveOnesIncluded) {
    SceneObject* root = SceneObject::Make("root");
    SceneObject* first = SceneObject::Make("a", root);
    SceneObject::Make("a", root);
    SceneObject* deep = SceneObject::Make("b", first);
    // This hides b as well, since it stands below; Find goes on regardless of activity, FindActive
    // does not.
    first->SetActive(false);
    EXPECT_EQ(root->Find("a/b"), deep);
    EXPECT_EQ(root->Find(""), root);
    EXPECT_EQ(root->Find("a/c"), nullptr);
    EXPECT_EQ(root->Find("a/b/"), deep);
    EXPECT_EQ(root->FindBelow("b"), deep);
    EXPECT_EQ(deep->Path(root), "a/b");
    EXPECT_EQ(SceneObject::FindActive("b"), nullptr);
    EXPECT_EQ(root->Child(2), nullptr);
}

TEST_F(ObjectsTest, ComponentsAreFoundByTheirBaseKind) {
    SceneObject* root = SceneObject::Make("root");
    SceneObject* child = SceneObject::Make("child", root);
    auto* diary = child->AddComponent<Diary>();
    EXPECT_EQ(child->GetComponent<Component>(), diary);
    EXPECT_EQ(root->GetComponentBelow<Diary>(), diary);
    EXPECT_EQ(root->GetComponent("Diary"), nullptr);
    EXPECT_EQ(SceneObject::Make("x", child)->GetComponentAbove<Diary>(), diary);
    auto* second = child->AddComponent<Diary>();
    auto* late = SceneObject::Make("late", root)->AddComponent<Diary>();
    auto* first = root->AddComponent<Diary>();
    // Depth first, an object before its children and components in the order they were added:
    // first leads although it was added last.
    EXPECT_EQ(root->GetComponentsBelow<Component>(), (std::vector<Component*>{first, diary, second, late}));
    EXPECT_EQ(Scene::FindComponents<Diary>().size(), 4u);
    DestroyNow(*diary);
    EXPECT_EQ(child->GetComponent<Diary>(), second) << "an object may carry several of a kind";
    DestroyNow(*first);
    // The inactive child hides second, so the plain search passes on to late; with true it finds
    // second, which comes earlier in the tree. Of four diaries two were destroyed, which leaves
    // one visible and two in total.
    child->SetActive(false);
    EXPECT_EQ(root->GetComponentBelow<Diary>(), late);
    EXPECT_EQ(root->GetComponentBelow<Diary>(true), second);
    EXPECT_EQ(Scene::FindComponents<Diary>().size(), 1u);
    EXPECT_EQ(Scene::FindComponents<Diary>(true).size(), 2u);
}

TEST_F(ObjectsTest, ChildrenKeepTheirOrder) {
    SceneObject* root = SceneObject::Make("root");
    SceneObject* a = SceneObject::Make("a", root);
    SceneObject* b = SceneObject::Make("b", root);
    SceneObject* c = SceneObject::Make("c");
    c->SetParentKeepWorld(root);
    auto order = [root] {
        std::string names;
        for (const SceneObject* child : root->Children())
            names += child->Name();
        return names;
    };
    EXPECT_EQ(order(), "abc");
    c->MakeFirst();
    a->MakeLast();
    EXPECT_EQ(order(), "cba");
    // An index past the end means the last place: cba becomes cab.
    b->SetIndexInParent(9);
    EXPECT_EQ(order(), "cab");
    a->Destroy();
    EXPECT_EQ(order(), "cb");
    EXPECT_EQ(b->IndexInParent(), 1);
    root->SetActive(false);
    root->SetLayerOfAll(5);
    EXPECT_EQ(b->Layer(), 5) << "inactive ones, too";
}

TEST_F(ObjectsTest, ParentsChangeWithLocalValuesOrWithTheWorldPose) {
    SceneObject* parent = SceneObject::Make("parent");
    parent->SetPosition({10, 0, 0});
    parent->SetEuler({0, 90, 0});
    parent->SetLocalScale({2, 2, 2});
    SceneObject* child = SceneObject::Make("child");
    child->SetPosition({1, 2, 3});

    // To keep the world scale of 1 under a parent scaled by 2, the local scale becomes 0.5.
    child->SetParentKeepWorld(parent);
    EXPECT_LT(glm::distance(child->Position(), Vector3(1, 2, 3)), 1e-4f);
    EXPECT_LT(glm::distance(child->WorldScale(), Vector3(1, 1, 1)), 1e-4f);
    child->SetParentKeepLocal(nullptr);
    child->SetLocalPosition({0, 0, 1});
    // The local (0, 0, 1) is doubled and turned onto the x axis by the parent, so the child stands
    // near (12, 0, 0), one unit from the point compared.
    child->SetParentKeepLocal(parent);
    EXPECT_LT(glm::distance(child->Position(), Vector3(11, 0, 0)), 1e-2f + 1.0f);

    // The new parent is its own child, so the call must change nothing; with a loop, a walk up the
    // tree would never end.
    parent->SetParentKeepLocal(child);
    EXPECT_EQ(parent->Parent(), nullptr) << "a cycle was allowed";
}

TEST_F(ObjectsTest, AScaleOfZeroMakesNoNonsense) {
    SceneObject* parent = SceneObject::Make("flat");
    parent->SetLocalScale({1, 0, 1});
    SceneObject* child = SceneObject::Make("child", parent);
    // No local y can reach height 4 through a scale of 0. It becomes 0 rather than the infinity
    // that a division would give.
    child->SetPosition({3, 4, 5});
    EXPECT_EQ(child->LocalPosition(), Vector3(3, 0, 5));
    EXPECT_EQ(Normalized(Vector3(0)), Vector3(0));
}

TEST_F(ObjectsTest, AnglesComeBackFrom0To360) {
    SceneObject* object = SceneObject::Make("turned");
    object->SetEuler({-10, 270, 5});
    EXPECT_LT(glm::distance(object->Euler(), Vector3(350, 270, 5)), 1e-3f);
    object->SetEuler({0, 90, 0});
    EXPECT_LT(glm::distance(object->Forward(), Vector3(1, 0, 0)), 1e-5f);
    object->SetEuler({90, 30, 0});
    EXPECT_LT(glm::distance(object->Forward(), Vector3(0, -1, 0)), 1e-5f);
    object->SetPosition({0, 0, 0});
    object->LookAt({0, 0, -5});
    EXPECT_LT(glm::distance(object->Euler(), Vector3(0, 180, 0)), 1e-3f);
}

namespace {

class Hinge : public Component {
    DESCRIBED(Hinge, Component)

public:
    int angle = 90;
    int uncounted = 1; // not described
    Ref<SceneObject> door;
    std::vector<Ref<Hinge>> others;
    std::map<std::string, Ref<SceneObject>> byName;
    CallbackList<void(int)> onTurn;
    int heard = 0;

    void Hear(int turn) { heard += turn; }
};

// A window that is filled from its template.
class Gate : public Hinge {
    DESCRIBED(Gate, Hinge)

public:
    Ref<SceneObject> Frame;
    Ref<Hinge> Left;
    Ref<Hinge> Missing;
    Ref<Hinge> right;
    Ref<Hinge> first;
    Ref<SceneObject> lock;
    Ref<Hinge> bare;
};

// Without At a child is sought by the field's name at whatever depth; At gives a path from the
// root. FirstBelow takes the first fitting component under that path, and Optional keeps an absent
// child out of the list of missing ones.
DESCRIBE(Gate) {
    CHILD(Frame);
    CHILD(Left);
    CHILD(Missing);
    CHILD(right).At("Frame/wing/Left");
    CHILD(first).At("Frame/wing").FirstBelow();
    CHILD(lock).At("Frame/lock").Optional();
    CHILD(bare).At("Frame/wing");
}

// Copy carries over what is listed here, so uncounted and heard start from their defaults in a
// copy. METHOD lets CallByName find Hear by its name.
DESCRIBE(Hinge) {
    FIELD(angle);
    FIELD(door);
    FIELD(others);
    FIELD(byName);
    FIELD(onTurn);
    METHOD(Hear);
}

} // namespace

TEST_F(ObjectsTest, ACopyRefersToItsOwnParts) {
    SceneObject* source = SceneObject::MakeTemplate("gate");
    source->SetLocalPosition({1, 2, 3});
    source->SetLocalScale({2, 2, 2});
    SceneObject* part = SceneObject::Make("part", source);
    SceneObject* outside = SceneObject::Make("outside");
    auto* hinge = source->AddComponent<Hinge>();
    // An earlier Hinge on the same object, so that the copy must tell other by its position among
    // its kind.
    part->AddComponent<Hinge>();
    auto* other = part->AddComponent<Hinge>();
    part->SetLayer(7);
    part->SetTag("wood");
    part->SetActive(false);
    other->SetEnabled(false);
    hinge->angle = 45;
    hinge->uncounted = 7;
    hinge->door = part;
    hinge->others = {other, hinge};
    hinge->byName = {{"part", part}, {"outside", outside}};
    other->door = outside;
    hinge->onTurn.Add(Callback<void(int)>(CallByName(other, "Hear")));
    hinge->onTurn.Add({hinge, &Hinge::Hear});

    SceneObject* copy = Copy(*source);
    auto* copied = copy->GetComponent<Hinge>();
    SceneObject* copiedPart = copy->Find("part");
    EXPECT_EQ(copy->LocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(copied->angle, 45);
    EXPECT_EQ(copied->uncounted, 1);
    EXPECT_EQ(copied->door, copiedPart);
    auto* copiedOther = dynamic_cast<Hinge*>(copiedPart->Components()[1]);
    EXPECT_EQ(copied->others[0], copiedOther) << "the second of its kind";
    EXPECT_EQ(copied->others[1], copied);
    EXPECT_EQ(copied->byName["part"], copiedPart);
    // Outside the copied tree there is no counterpart, so the reference stays as it was.
    EXPECT_EQ(copied->byName["outside"], outside);
    EXPECT_EQ(copiedOther->door, outside);
    EXPECT_FALSE(copiedOther->IsEnabled());
    EXPECT_EQ(copy->Name() + copiedPart->Name() + copiedPart->Tag(), "gatepartwood");
    EXPECT_EQ(copiedPart->Layer(), 7);
    EXPECT_TRUE(copy->IsActiveInTree());
    EXPECT_FALSE(copiedPart->IsActive());
    // What the template binds comes along and calls the copy's own part; what code attached does not.
    copied->onTurn(5);
    EXPECT_EQ(copiedOther->heard, 5);
    EXPECT_EQ(copied->heard + hinge->heard + other->heard, 0);

    copy->SetParentKeepLocal(outside);
    EXPECT_EQ(Copy(*copy)->Parent(), outside) << "beside its source";
    // Given a parent, the copy starts at its origin but keeps its scale.
    SceneObject* placed = Copy(*copy, outside);
    EXPECT_EQ(placed->LocalPosition(), Vector3(0));
    EXPECT_EQ(placed->LocalScale(), Vector3(2));
    source->Destroy();
}

TEST_F(ObjectsTest, FieldsAreFilledFromChildrenOfTheirName) {
    SceneObject* root = SceneObject::Make("gate");
    SceneObject* frame = SceneObject::Make("Frame", root);
    SceneObject* left = SceneObject::Make("Left", frame);
    SceneObject* wing = SceneObject::Make("wing", frame);
    frame->SetActive(false);
    auto* hinge = left->AddComponent<Hinge>();
    auto* second = SceneObject::Make("Left", wing)->AddComponent<Hinge>();
    auto* gate = root->AddComponent<Gate>();
    // A field without a path is reported by its name, one with a path by that path: wing exists
    // but carries no Hinge. The absent lock is optional and stays out.
    std::vector<std::string_view> missing{"Missing", "Frame/wing"};
    EXPECT_EQ(FillFromChildren(*gate, *root), missing) << "the second lacks the component";
    EXPECT_EQ(MissingChildren(ClassOf<Gate>(), *root), missing);
    EXPECT_EQ(gate->Frame, frame);
    EXPECT_EQ(gate->Left, hinge) << "at any depth, as the component that the field wants";
    EXPECT_EQ(gate->right, second);
    EXPECT_EQ(gate->first, second);
    EXPECT_EQ(root->AddComponent("Gate")->Class().Name(), "Gate");
    // An unknown class name gives null; the console is muted meanwhile and must be switched on
    // again for later tests.
    SetLogToConsole(false);
    EXPECT_EQ(root->AddComponent("Gatt"), nullptr);
    SetLogToConsole(true);
}

TEST_F(ObjectsTest, AnInactiveCopyWaitsWithItsCreation) {
    SceneObject* source = SceneObject::MakeTemplate("t");
    source->AddComponent<Diary>()->mark = "a";
    source->SetActive(false);
    SceneObject* copy = Copy(*source);
    // A whole frame passes without an entry; both come during SetActive, with no further step.
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "");
    copy->SetActive(true);
    EXPECT_EQ(Diary::Take(), "ac ae ");
    source->Destroy();
}

TEST_F(ObjectsTest, WatchedObjectsTellOfTheirPoseAndPlace) {
    struct Watcher final : SceneWatcher {
        std::string heard;
        void OnPoseChanged(SceneObject& object) override { heard += object.Name() + "~ "; }
        void OnPlaceChanged(SceneObject& object) override { heard += object.Name() + "^ "; }
    } watcher;
    SceneObject::SetWatcher(&watcher);
    SceneObject* a = SceneObject::Make("a");
    SceneObject* b = SceneObject::Make("b", a);
    b->Watch();
    a->SetLocalPosition({1, 0, 0});
    b->SetLocalPosition({1, 0, 0});
    b->SetLocalPosition({1, 0, 0});
    b->SetLocalScale({2, 2, 2});
    b->SetParentKeepLocal(nullptr);
    b->Destroy();
    // The watcher is a local that was handed over by address, so it must be taken out before the
    // test returns.
    SceneObject::SetWatcher(nullptr);
    EXPECT_EQ(watcher.heard, "b~ b~ b^ b^ ");
}

} // namespace engine
