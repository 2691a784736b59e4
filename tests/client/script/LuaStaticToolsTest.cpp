/*
 * Runs the functions of the script table LuaStaticTools from Lua and checks their answers, errors
 * and effects on the engine. The plain tests evaluate one expression through Text and compare the
 * result as text. The tests for events, described members and widgets first put C++ values into
 * script globals, then run Lua and look at the C++ side. What takes time, such as bars and turning
 * objects, moves only when the test steps the frame.
 */
#include <bit>

#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/graphics/meshes/TrailRenderer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/Slider.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class LuaStaticToolsTest : public testing::Test {
protected:
    // Evaluates one Lua expression with T as a local short name for LuaStaticTools, which keeps T
    // out of the globals. Truth values come back as "True" and "False".
    std::string Text(const std::string& code) {
        return scripts.Run("local T = LuaStaticTools return " + code).ToText();
    }

    CleanWorld world;
    ScriptRuntime scripts{{}};
};

TEST_F(LuaStaticToolsTest, WhatNobodyOffersAnswersNoneAndSaysSoOnce) {
    // The answer fits the return type of the function: false, 0 or nil.
    EXPECT_EQ(Text("T.StoryPlay(5) == false and T.getWorldLevel() == 0 and T.spellSkillById(1) == nil"), "True");
    EXPECT_TRUE(world.log.Has("Nobody offers scripts LuaStaticTools.StoryPlay"));
    size_t lines = world.log.All().size();
    // Other arguments, even of wrong types, add no second line to the log.
    Text("T.StoryPlay('a', {}, nil)");
    EXPECT_EQ(world.log.All().size(), lines);

    std::string missing, offered;
    for (const ScriptFunction& function : AllScriptFunctions())
        (function.isOffered() ? offered : missing) += function.usage;
    EXPECT_NE(missing.find("bool StoryPlay (int storyId)"), std::string::npos);
    EXPECT_NE(offered.find("LuaAnd"), std::string::npos);
}

// Shift counts are taken modulo 32: 33 acts as 1, so 1 becomes 2. LuaOrLShift joins one bit for
// each number, so {0, 3, 35} gives 1 | 8 | 8 = 9. The right shift keeps the sign. The joined
// results read 8, 14, 6 and -1 for the bit operations on 12 and 10. LuaToUInt answers 0 for
// whatever isn't a whole number from 0 to 4294967295.
TEST_F(LuaStaticToolsTest, NumbersAndTexts) {
    // readInt starts at a byte index counted from 0 and takes the lowest byte first, so FE FF FF
    // FF is -2. DistDay counts the day borders between two times: from second 86399 to 86400 is
    // one day, though only a second passes. Colour marks are cut out of the middle of a text, but
    // a text that begins with one, or has a "]" before its first "[", comes back unchanged.
    const std::pair<const char*, const char*> cases[] = {
        {"T.LuaRShift(-8, 1)", "-4"},
        {"T.LuaLShift(1, 33)", "2"},
        {"T.LuaLShift(1, 31)", "-2147483648"},
        {"T.LuaAnd(12, 10) .. T.LuaOr(12, 10) .. T.LuaXor(12, 10) .. T.LuaFan(0)", "8146-1"},
        {"T.LuaOrLShift({0, 3, 35})", "9"},
        {"T.LuaOrLShift({})", "0"},
        {"T.UInt2Int(4294967295) .. T.Int2UInt(-1)", "-14294967295"},
        {"T.LuaToUInt('4294967295')", "4294967295"},
        {"T.LuaToUInt('4294967296') + T.LuaToUInt('-1') + T.LuaToUInt(2.5) + T.LuaToUInt(nil)", "0"},
        {"T.LuaFloatToStr(0.1 + 0.2)", "0.3"},
        {"T.object2Byte(255)", "255"},
        {"T.getLong(12)", "120000000"},
        {"T.readInt({1, 0xFE, 0xFF, 0xFF, 0xFF}, 1)", "-2"},
        {"T.DistDay(86399, 86400) .. T.DistDay(86400, 86400)", "10"},
        {"T.GetStringWithOutColor('a[ff0000]b[-]c[d')", "abc[d"},
        {"T.GetStringWithOutColor('[ff0000]a[-]')", "[ff0000]a[-]"},
        {"T.GetStringWithOutColor('a]b[-]')", "a]b[-]"},
        {"T.GetTypeByString('int') == T.GetTypeByString('int')", "True"},
        {"T.GetTypeByString('House').Name", "object"},
    };
    for (const auto& [code, text] : cases)
        EXPECT_EQ(Text(code), text) << code;
}

TEST_F(LuaStaticToolsTest, WrongArgumentsAreErrorsOfTheScript) {
    // readInt needs four bytes from its index on, and index 1 of four leaves three. 1e18 fails in
    // getLong because it multiplies by 10 million, which exceeds 64 bits. SendEventForLua2 needs a
    // type for each value and values that fit their types.
    for (const char* code : {
             "T.readInt({1, 2, 3, 4}, 1)",
             "T.readInt({1, 2, 3, 4}, -1)",
             "T.readInt({}, 0)",
             "T.readInt(nil, 0)",
             "T.object2Byte(256)",
             "T.getLong(1e18)",
             "T.LuaAnd(1)",
             "T.LuaOrLShift({{}})",
             "T.SendEventForLua(1001, {1, 'two'})",
             "T.SendEventForLua2(1001, {'int', 'int'}, {1})",
             "T.SendEventForLua2(1001, {'int'}, {'one'})",
             "T.SendEventForLua2(1001, nil, {1})",
         }) {
        // pcall gives false when the call raises an error, so "True" means that the script got
        // one.
        EXPECT_EQ(Text("not pcall(function() return " + std::string(code) + " end)"), "True") << code;
    }
}

TEST_F(LuaStaticToolsTest, EventsGetTheTypesThatScriptsName) {
    std::vector<Value> heard;
    XEventManager::SP().AddHandler(
        [&heard](int, Arguments arguments) { heard.assign(arguments.begin(), arguments.end()); },
        {EEvent::DropItem_Appear, EEvent::MessageBox});
    scripts.SetGlobal("event", EEvent::DropItem_Appear);
    // Without named types the numbers are sent as int and cut towards zero, so -2.9 becomes -2 and
    // not -3.
    Text("T.SendEventForLua(event, {2.9, -2.9})");
    EXPECT_EQ(heard, (std::vector<Value>{2, -2}));

    constexpr uint64_t handle = 0x0000'0003'0000'0001; // as a number, it would be nearly 0
    scripts.SetGlobal("handle", handle);
    // Each value is turned into the type at the same position. The empty type name leaves 10 a
    // plain number, 'ulong' takes both a handle and the number 7, and 'double' takes over the bits
    // of the handle instead of its value.
    Text("T.SendEventForLua2(event, {'ulong', 'ulong', 'uint', 'string', '', 'bool', 'double'}, "
         "{handle, 7, '8', 9, 10, 1, handle})");
    EXPECT_EQ(heard, (std::vector<Value>{handle, uint64_t{7}, 8u, "9", 10.0, true, std::bit_cast<double>(handle)}));

    // This form takes a text and a function instead of a list. The event arrives with four
    // arguments: the function as a callback first, the text third, and the other two empty.
    Text("T.SendEventForLua(0, 'Sure?', function() answer = 'yes' end)");
    ASSERT_EQ(heard.size(), 4u);
    EXPECT_EQ(heard[2], Value("Sure?"));
    EXPECT_TRUE(heard[1].IsNone() && heard[3].IsNone());
    heard[0].As<Callback<void(SceneObject*)>>()(nullptr);
    EXPECT_EQ(scripts.Global("answer"), Value("yes"));
    // The handler refers to the local heard, so it must not outlive this test.
    XEventManager::SP().ClearAllHandler();
}

struct Chest {
    std::vector<int> coins{1, 2};
    const std::vector<int>& Coins() const { return coins; }

    static void Describe(engine::ClassBuilder<Chest>& self);
};

class Keeper : public Component {
    DESCRIBED(Keeper, Component)

public:
    std::vector<int> keys{5};
    Chest chest;
    // Public in C++ but left out of DESCRIBE(Keeper), so scripts get nil for it.
    int secret = 7;

    int Add(int a, int b) { return a + b; }
    const std::vector<int>& Keys() const { return keys; }
};

DESCRIBE(Chest) {
    // Lets a script create one with Chest().
    self.Constructor<>();
    FIELD(coins);
    METHOD(Coins);
}

DESCRIBE(Keeper) {
    FIELD(keys);
    FIELD(chest);
    METHOD(Add);
    METHOD(Keys);
}

TEST_F(LuaStaticToolsTest, MembersByNameAreThoseThatAreDescribed) {
    auto* keeper = SceneObject::Make("keeper")->AddComponent<Keeper>();
    scripts.SetGlobal("keeper", keeper);
    EXPECT_EQ(Text("T.InvokeMethod(keeper, 'Add', {2, 3})"), "5");
    EXPECT_EQ(Text("T.GetObjectProperty(keeper, 'secret') == nil and T.InvokeMethod(keeper, 'OnFrame', {}) == nil"),
              "True");
    // The chest made by Chest() is held by nothing but the coins list taken from it. The forced
    // collection shows that such a list keeps its owner alive.
    scripts.Run("keys = LuaStaticTools.GetObjectProperty(keeper, 'keys') keys:Add(6)"
                "same = LuaStaticTools.InvokeMethod(keeper, 'Keys')"
                "coins = LuaStaticTools.InvokeMethod(Chest(), 'Coins') collectgarbage()");
    EXPECT_EQ(keeper->keys, (std::vector<int>{5, 6})) << "lists are live";
    // Lists count from 0 in scripts: same[1] is the 6 just added, seen through the method's
    // result, and coins[1] is 2.
    EXPECT_EQ(Text("same[1] + coins[1]"), "8");
    EXPECT_EQ(Text("T.GetObjectProperty(T.GetObjectProperty(keeper, 'chest'), 'coins')[0]"), "1");
    // The object is gone after the next step. Lists taken from it then answer nil, but calling a
    // method on it is an error.
    keeper->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(Text("keys[0] == nil and same[0] == nil and not pcall(T.InvokeMethod, keeper, 'Add', {2, 3})"), "True");
}

class ScriptWidgets : public LuaStaticToolsTest {
protected:
    ScriptWidgets() {
        SceneObject* app = SceneObject::Make("app");
        // PlaySlider and its delayed form run as routines, so a host for them must exist before a
        // test gives an order.
        CoroutineManager::Init(*app->AddComponent<CoroutineBehaviour>());
        bar = SceneObject::Make("bar")->AddComponent<Slider>();
        bar->SetValue(0.5f);
        scripts.SetGlobal("bar", bar);
        scripts.SetGlobal("host", app->GetComponent<CoroutineBehaviour>());
    }

    Slider* bar;
};

TEST_F(ScriptWidgets, ABarRunsThroughItsRounds) {
    std::vector<float> values;
    bar->onChange.Add([&values](ProgressBar*, float value) { values.push_back(value); });
    scripts.Run("LuaStaticTools.PlaySlider(bar, 0.25, 0.4, 1, 4)");
    EXPECT_TRUE(values.empty());
    for (int i = 0; i < 60; ++i)
        Frame::Step(0.05);
    // One full round and the rest make 0.5 + 0.25 = 0.75, split into 4 steps of 0.1875. From 0.5
    // the bar goes to 0.6875 and 0.875; the next step would pass 1, so it starts again at exactly
    // 0. Then come 0.1875 and, instead of 0.375, the target 0.25.
    EXPECT_EQ(values, (std::vector<float>{0.6875f, 0.875f, 0, 0.1875f, 0.25f}));

    Text("T.PlaySlider(bar, 0.1, 1, 0, 4)");
    // With 0 rounds and a target below the present 0.25, the value is set at once, without a
    // frame.
    EXPECT_EQ(bar->Value(), 0.1f) << "downwards there is no way";
}

TEST_F(ScriptWidgets, ABarObeysItsLatestOrder) {
    // DelayPlaySlider only returns a routine here. The first order goes on moving the bar until
    // host starts that routine.
    scripts.Run(
        "LuaStaticTools.PlaySlider(bar, 1, 1, 3, 10) routine = LuaStaticTools.DelayPlaySlider(bar, 0.6, 0.2, 0, 0)");
    Frame::Step(0.15);
    Frame::Step(0.15);
    EXPECT_GT(bar->Value(), 0.5f);
    bar->SetValue(0.5f);
    scripts.Run("host:StartRoutine(routine) LuaStaticTools.PlaySlider(nil, 1, 1, 1, 1)");
    for (int i = 0; i < 100; ++i)
        Frame::Step(0.05);
    // The delayed order has replaced the first one, which would have ended at 1. The nil bar in
    // the same chunk disturbs neither.
    EXPECT_EQ(bar->Value(), 0.6f);
    // 0/0 is not a number and is refused as a target.
    EXPECT_EQ(Text("pcall(T.PlaySlider, bar, 0/0, 1, 0, 4)"), "False");
}

TEST_F(ScriptWidgets, AnObjectTurnsFromTheAngleThatIsSeen) {
    SceneObject& object = bar->Owner();
    object.SetLocalEuler({0, 0, 40});
    scripts.SetGlobal("object", &object);
    // Starts a turn to the given angle, lets half a second pass and returns the angle reached,
    // rounded because the way through a rotation isn't exact.
    auto turn = [&](const char* seconds, float degrees) {
        scripts.SetGlobal("turned", engine::FromEuler({0, 0, degrees}));
        scripts.Run("LuaStaticTools.BeginTweenRotation(object, " + std::string(seconds) + ", turned)");
        Frame::Step(0);
        Frame::Step(0.5);
        return std::round(object.LocalEuler().z);
    };
    // Half of the second has passed, so the object is halfway from 40 to 100. The next turn starts
    // from there: halfway from 70 to 90 is 80, while a start from 40 would give 65.
    EXPECT_EQ(turn("1", 100), 70);
    EXPECT_EQ(turn("1", 90), 80) << "where the first turn was interrupted";
    EXPECT_EQ(turn("0", 30), 30);
}

TEST_F(ScriptWidgets, EffectsGrowAgainFromNothing) {
    SceneObject* effect = SceneObject::Make("effect");
    auto* sparks = SceneObject::Make("sparks", effect)->AddComponent<ParticleSystem>();
    auto* trail = SceneObject::Make("trail", effect)->AddComponent<TrailRenderer>();
    trail->startWidth = 1;
    sparks->startSpeed = 3;
    scripts.SetGlobal("effect", effect);
    // The new scale comes first and the former one second: 3 * 2 / 1 = 6.
    scripts.Run("LuaStaticTools.ParticleScaler(effect, 2, 1)");
    EXPECT_EQ(sparks->startSpeed, 6);
    EXPECT_EQ(trail->startWidth, 2);
    // From 0 there is no ratio back, as 0 times any factor stays 0. Still the original speed and
    // width return, so they must be remembered apart from the scaled values.
    scripts.Run("LuaStaticTools.ParticleScaler(effect, 0, 2) LuaStaticTools.ParticleScaler(effect, 1, 0)");
    EXPECT_EQ(sparks->startSpeed, 3);
    EXPECT_EQ(trail->startWidth, 1);
    EXPECT_EQ(effect->LocalScale(), Vector3(1));
    EXPECT_TRUE(sparks->IsPlaying());
}

} // namespace

} // namespace client
