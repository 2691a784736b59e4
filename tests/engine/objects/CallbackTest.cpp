/*
 * Checks whom callbacks and callback lists still call when targets die, when handlers change the
 * list during a call or when one of them throws, and how described methods are reached by name.
 * Listener is the target in most of these tests, and its sum shows what arrived. The fixture
 * clears the scene after each test, so components made here need no cleanup.
 */
#include "engine/objects/Callback.h"

#include "tests/engine/objects/Diary.h"

namespace engine {

namespace {

class Listener : public Component {
    DESCRIBED(Listener, Component)

public:
    int sum = 0;

    void Add(int number) { sum += number; }
    void AddTwice(int number) { sum += 2 * number; }
    int Double(const std::string& text, int& result) {
        result = static_cast<int>(text.size()) * 2;
        return result + 1;
    }
    // Notes the value it finds and leaves a larger one for the next handler, so the sums of
    // several listeners show whether they share one set of arguments.
    void Mark(int event, Arguments arguments) {
        sum = arguments[0].As<int>();
        arguments[0] = sum + event;
    }
};

// AddTwice is not described, and a test below relies on that.
DESCRIBE(Listener) {
    FIELD(sum);
    METHOD(Add);
    METHOD(Double);
    METHOD(Mark);
}

void DoNothing(int) {}

} // namespace

TEST_F(ObjectsTest, CallbacksOfTheSameMethodAndObjectAreEqual) {
    auto* a = SceneObject::Make()->AddComponent<Listener>();
    auto* b = SceneObject::Make()->AddComponent<Listener>();
    using Call = Callback<void(int)>;
    EXPECT_EQ(Call(a, &Listener::Add), Call(a, &Listener::Add));
    EXPECT_FALSE(Call(a, &Listener::Add) == Call(b, &Listener::Add));
    EXPECT_FALSE(Call(a, &Listener::Add) == Call(a, &Listener::AddTwice));
    EXPECT_EQ(Call(DoNothing), Call(DoNothing));

    CallbackList<void(int)> list;
    // Both entries for a go with one Remove, the lasting one and the one for a single call, so
    // only b hears the 3.
    list.Add({a, &Listener::Add});
    list.AddOnce({a, &Listener::Add});
    list.Add({b, &Listener::Add});
    EXPECT_TRUE(list.Remove(Call(a, &Listener::Add)));
    list(3);
    EXPECT_EQ(a->sum, 0);
    EXPECT_EQ(b->sum, 3);
}

TEST_F(ObjectsTest, ACallbackOnADeadTargetDoesNothing) {
    auto* a = SceneObject::Make()->AddComponent<Listener>();
    Callback<void(int)> call(a, &Listener::Add);
    // The copy inside a Value has to notice the death of the target just as the original does.
    Value carried = call;
    a->Owner().Destroy();
    // Destroy takes effect at the end of a frame, so one has to pass before the target is dead.
    Frame::Step(0);
    EXPECT_FALSE(call);
    call(1);
    carried.As<Callback<void(int)>>()(1);
}

// A click handler destroys its own window in the middle of the list.
TEST_F(ObjectsTest, TheOtherHandlersRunWhenOneDestroysTheWindow) {
    Ref<SceneObject> window = SceneObject::Make("window");
    Ref<Listener> listener = window->AddComponent<Listener>();
    CallbackList<void()> clicks;
    int called = 0;
    for (int i = 0; i < 5; ++i) {
        clicks.Add({window.Get(), [&, i] {
                        ++called;
                        if (i == 2) {
                            // The running handler still uses its captures after this, so the list
                            // must keep it alive until the call is over. The remaining two
                            // handlers run as well, since the window itself stands until the end
                            // of the frame.
                            clicks.Clear();
                            window->Destroy();
                        }
                    }});
    }
    clicks();
    EXPECT_EQ(called, 5);
    EXPECT_TRUE(listener);
    Frame::Step(0);
    EXPECT_FALSE(window);
    EXPECT_FALSE(listener);
}

TEST_F(ObjectsTest, WhoJoinsOrLeavesDuringACallCountsFromTheNext) {
    CallbackList<void()> list;
    std::string order;
    // Has a name so that the first handler can remove it, which works by comparing callbacks.
    Callback<void()> last = [&] { order += 'c'; };
    list.Add([&] {
        order += 'a';
        list.Add([&] { order += 'd'; });
        list.Remove(last);
    });
    list.Add([&] { order += 'b'; });
    list.Add(last);
    list();
    EXPECT_EQ(order, "abc");
    order.clear();
    // The first call ran c although it had been removed, and not the new d. Now c is gone and d
    // runs, while the d added during this call waits for the next.
    list();
    EXPECT_EQ(order, "abd");
}

TEST_F(ObjectsTest, EachHandlerSeesWhatTheOneBeforeChanged) {
    auto* a = SceneObject::Make()->AddComponent<Listener>();
    auto* b = SceneObject::Make()->AddComponent<Listener>();
    auto* c = SceneObject::Make()->AddComponent<Listener>();
    CallbackList<void(int, Arguments)> handlers;
    handlers.Add({a, &Listener::Mark});
    handlers.Add(Callback<void(int, Arguments)>(CallByName(b, "Mark")));
    handlers.Add({c, &Listener::Mark});
    // The value goes through the three handlers as 1, 11, 21 and ends as 31, since each adds the
    // 10.
    Value arguments[] = {1};
    handlers(10, arguments);
    EXPECT_EQ(a->sum, 1);
    EXPECT_EQ(b->sum, 11);
    EXPECT_EQ(c->sum, 21) << "a handler known by name changes them, too";
    EXPECT_EQ(arguments[0].As<int>(), 31);
}

TEST_F(ObjectsTest, AFailingHandlerDoesNotStopTheOthers) {
    SetLogToConsole(false);
    CallbackList<void(int)> list;
    int sum = 0;
    list.Add([](int) { throw std::runtime_error("no"); });
    list.Add([&](int number) { sum += number; });
    list(4);
    SetLogToConsole(true);
    EXPECT_EQ(sum, 4);
}

TEST_F(ObjectsTest, DescribedMethodsAreCalledByName) {
    auto* a = SceneObject::Make()->AddComponent<Listener>();
    // "four" has 4 letters, so the method stores 8 in the second argument and returns 9.
    Value arguments[] = {"four", Value()};
    EXPECT_EQ(CallMethod(*a, "Double", arguments).As<int>(), 9);
    EXPECT_EQ(arguments[1].As<int>(), 8) << "a result by reference comes back";
    Value number[] = {2.0};
    a->Owner().Call("Add", number);
    EXPECT_EQ(GetField(*a, "sum").As<int>(), 2);
    EXPECT_TRUE(CallMethod(*a, "AddTwice", number).IsNone()) << "what is not described can't be reached";
    EXPECT_EQ(a->sum, 2);
    // An unknown name quietly gives nothing, but a missing argument throws.
    EXPECT_THROW(CallMethod(*a, "Add"), ValueError);
}

} // namespace engine
