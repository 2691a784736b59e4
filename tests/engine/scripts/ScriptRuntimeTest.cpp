#include "engine/scripts/ScriptRuntime.h"

#include <bit>
#include <map>

#include <gtest/gtest.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "tests/support/LogNotes.h"

namespace engine {

namespace {

enum class Side { Left, Right = 4 };

struct Item {
    int count = 0;
    std::string name;

    Item() = default;
    Item(int count, std::string name) : count(count), name(std::move(name)) {}
    int Twice() const { return 2 * count; }
    std::string Cell(const std::string& column) const { return column + " of " + name; }
    int Element(int position) const { return position + count; }
    int Length() const { return count; }
    const std::vector<int>& Marks() const { return marks; }

    std::vector<int> marks{1, 2};

    static void Describe(ClassBuilder<Item>& self);
};

class Hinge : public Component {
    DESCRIBED(Hinge, Component)

public:
    int angle = 0;
    uint8_t small = 0;
    uint64_t id = 0;
    uint64_t money = 0;
    Side side = Side::Left;
    Vector3 axis;
    Item item;
    std::vector<int> numbers;
    std::vector<Ref<Hinge>> others;
    std::map<std::string, int> prices;
    Value kept;
    CallbackList<void(int)> onTurn;
    Callback<uint64_t(uint64_t)> pass;
    std::vector<std::vector<int>> rows;
    std::map<int, std::vector<int>> groups;
    std::array<std::string, 2> panels{"oak", "elm"};
    std::shared_ptr<Item> key;
    std::vector<std::shared_ptr<Item>> keys;
    static inline std::shared_ptr<Item> masterKey;
    static inline int made = 3;
    static inline int callsRunning = 0;
    static inline std::vector<int> sizes{7, 8};

    int Turn(int by) { return angle += by; }
    std::string Turn(const std::string& how) { return how + "!"; }
    bool Measure(int& width, int& height) {
        width = 7;
        height = 8;
        return true;
    }
    uint64_t PassId(uint64_t id) {
        struct Counted {
            Counted() { ++callsRunning; }
            ~Counted() { --callsRunning; }
        } counted;
        return pass(id);
    }
    Value Keep(Value value) { return kept = value; }
    void Fail() { throw std::runtime_error("rusty"); }
    int Sum(const std::vector<int>& list) {
        int sum = 0;
        for (int number : list)
            sum += number;
        return sum;
    }
    const std::vector<int>& Numbers() const { return numbers; }
    static int Count(int more) { return made + more; }
    static const std::vector<int>& Sizes() { return sizes; }

    static Routine TurnLater(Ref<Hinge> hinge, int by) {
        co_await NextFrame();
        if (hinge)
            hinge->Turn(by);
    }
};

// Before the description, as when another file comes first.
const auto& g_oil = ClassBuilder<Hinge>().Function("Oil", [](int drops) { return drops * 2; });

DESCRIBE_ENUM(Side) {
    MEMBER(Left);
    MEMBER(Right);
}

DESCRIBE(Item) {
    FIELD(count);
    FIELD(name);
    METHOD(Twice);
    METHOD(Marks);
    self.Method<&Item::Cell>("op_luaIndex");
    self.Method<&Item::Element>("getItem");
    self.Method<&Item::Length>("op_Len");
    self.Constructor<>();
    self.Constructor<int, std::string>();
}

DESCRIBE(Hinge) {
    FIELD(angle);
    FIELD(small);
    FIELD(id);
    FIELD(money).amount = true;
    FIELD(side);
    FIELD(axis);
    FIELD(item);
    FIELD(numbers);
    FIELD(others);
    FIELD(prices);
    FIELD(onTurn);
    FIELD(pass);
    FIELD(rows);
    FIELD(groups);
    FIELD(panels);
    FIELD(key);
    FIELD(keys);
    FIELD(masterKey);
    FIELD(made);
    self.Method<static_cast<int (Hinge::*)(int)>(&Hinge::Turn)>("Turn");
    self.Method<static_cast<std::string (Hinge::*)(const std::string&)>(&Hinge::Turn)>("Turn");
    METHOD(Measure);
    METHOD(PassId);
    METHOD(Keep);
    METHOD(Fail);
    METHOD(Sum);
    METHOD(Numbers);
    METHOD(Count);
    METHOD(Sizes);
    METHOD(TurnLater);
    for (const char* name : {"Oil", "Paint", "Scrape"})
        self.StandIn(name, [](void*, Arguments) { return Value(false); });
}

const auto& g_paint = ClassBuilder<Hinge>().Function("Paint", [](const std::string& color) { return color; });
const auto& g_paintTwice = ClassBuilder<Hinge>().Function("Paint", [](int coats) { return coats; });

class ScriptRuntimeTest : public testing::Test {
protected:
    ScriptRuntimeTest() {
        hinge = SceneObject::Make("door")->AddComponent<Hinge>();
        scripts.SetGlobal("hinge", hinge);
    }
    ~ScriptRuntimeTest() override { Scene::Clear(); }

    std::string Text(const std::string& code) { return scripts.Run(code).ToText(); }

    std::map<std::string, std::string, std::less<>> texts;
    ScriptRuntime scripts{[this](std::string_view name) -> std::optional<std::string> {
        auto found = texts.find(name);
        return found == texts.end() ? std::nullopt : std::optional(found->second);
    }};
    Hinge* hinge = nullptr;
    LogNotes log{LogNotes::Quiet};
};

} // namespace

TEST_F(ScriptRuntimeTest, DescribedMembersAreReachableByName) {
    const std::pair<const char*, const char*> cases[] = {
        {"hinge.angle = 45.9 return hinge.angle", "45"},
        {"hinge.small = 257 return hinge.small", "1"},
        {"return hinge:Turn(5)", "50"},
        {"return hinge:Turn('slow')", "slow!"},
        {"local ok, w, h = hinge:Measure() return tostring(ok) .. w + h", "true15"},
        {"hinge.side = Side.Right return hinge.side == Side.Right and hinge.side", "4"},
        {"hinge.axis = Vector3(1, 2) * 2 return hinge.axis.y", "4"},
        {"hinge.item.count = 4 return hinge.item:Twice()", "8"},
        {"hinge.item = Item(6, 'key') return hinge.item.name", "key"},
        {"return hinge.item.Color .. hinge.item[1] + #hinge.item", "Color of key13"},
        {"return Hinge.Count(1) + Hinge.made", "7"},
        {"return hinge.object.name", "door"},
        {"return SceneObject.FindActive('door') == hinge.object", "True"},
        {"return hinge.nothing == nil and Hidden == nil", "True"},
        {"return hinge:Sum({1, 2, 3})", "6"},
        {"return tostring(hinge.object:GetComponent('Hinge') == hinge)", "true"},
    };
    for (const auto& [code, text] : cases)
        EXPECT_EQ(Text(code), text) << code << log;
}

TEST_F(ScriptRuntimeTest, OtherFilesAddToAClass) {
    EXPECT_EQ(Text("return Hinge.Oil(3) .. Hinge.Paint('red') .. Hinge.Paint(2)"), "6red2") << log;
    EXPECT_EQ(Text("return Hinge.Scrape(1, 'two', {})"), "False") << "until somebody can do it";
}

TEST_F(ScriptRuntimeTest, ScriptsStartRoutines) {
    Text("routine = Hinge.TurnLater(hinge, 5)");
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_EQ(hinge->angle, 0) << "nobody has started it";
    Text("run = hinge:StartRoutine(routine)");
    EXPECT_EQ(Text("return run:IsRunning()"), "True") << log;
    Frame::Step(0);
    EXPECT_EQ(hinge->angle, 5);
    EXPECT_EQ(Text("return not run:IsRunning() and not hinge:StartRoutine(routine):IsRunning()"), "True")
        << "it runs once only";
    Text("hinge:StartRoutine(Hinge.TurnLater(hinge, 5)):Stop() left = Hinge.TurnLater(hinge, 5)");
    Frame::Step(0);
    EXPECT_EQ(hinge->angle, 5);
    EXPECT_TRUE(log.Complaints().empty()) << log;
    for (const char* code : {"hinge:StartRoutine(nil)", "hinge:StartRoutine(5)", "hinge:StartRoutine(hinge.item)"})
        EXPECT_TRUE(scripts.Run(code).IsNone());
    EXPECT_FALSE(log.Complaints().empty());
}

TEST_F(ScriptRuntimeTest, ListsAndMapsOfTheClientAreLive) {
    Text("list = hinge.numbers list:Add(5) list:Add(6) list:Insert(0, 4) list:Remove(5)");
    EXPECT_EQ(hinge->numbers, (std::vector<int>{4, 6}));
    hinge->numbers.push_back(9);
    EXPECT_EQ(Text("return #list .. ':' .. list[2] .. ':' .. list:IndexOf(6) .. ':' .. #hinge:Numbers()"), "3:9:1:3");
    Text("hinge.prices.sword = 12 hinge.others:Add(hinge)");
    EXPECT_EQ(hinge->prices.at("sword"), 12);
    EXPECT_EQ(hinge->others.at(0), hinge);
    EXPECT_EQ(Text("return hinge.prices.sword"), "12");
    EXPECT_EQ(Text("local map = hinge.prices map:Add('axe', 3) map:Add('bow', 4) map:Remove('bow') "
                   "return map.Count .. map.Keys[0] .. map.Values[0] .. tostring(map:ContainsKey('bow')) .. "
                   "select(2, map:TryGetValue('sword'))"),
              "2axe3false12");
    Text("hinge.prices:Clear()");
    EXPECT_TRUE(hinge->prices.empty());
    EXPECT_EQ(Text("return Item(1, 'key'):Marks()[1] .. Hinge.Sizes()[0]"), "27") << log;

    // Lists in lists and maps, too, wherever those move them.
    hinge->rows = {{1}, {2}};
    hinge->groups[5] = {};
    Text("row = hinge.rows[1] group = hinge.groups[5]");
    hinge->rows.resize(1000);
    Text("row:Add(3) group:Add(4) none = hinge.rows[1000] or hinge.groups[6]");
    EXPECT_EQ(hinge->rows[1], (std::vector<int>{2, 3}));
    EXPECT_EQ(hinge->groups[5], (std::vector<int>{4}));
    EXPECT_TRUE(log.Complaints().empty()) << log;
    hinge->rows.clear();
    EXPECT_EQ(Text("return none == nil and row[0] == nil and group[0] == 4 and not pcall(row.Add, row, 1)"), "True");

    hinge->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(Text("return list[0] == nil and not IsAlive(hinge) and hinge.angle == nil"), "True") << log;
    EXPECT_EQ(Text("hinge:Turn(5) hinge.angle = 5 return hinge:Turn(5)"), "") << "a component may end by itself";
    EXPECT_TRUE(log.Complaints().empty()) << log;
    EXPECT_TRUE(scripts.Run("list:Add(1)").IsNone());
    EXPECT_TRUE(log.Has("gone"));
}

TEST_F(ScriptRuntimeTest, AListOfFixedLengthKeepsIt) {
    using Panels = std::array<std::string, 2>;
    Text("list = hinge.panels list[1] = 'ash'");
    EXPECT_EQ(Text("return #list .. list[0] .. list[1]"), "2oakash") << log;
    Text("hinge.panels = {'fir'}");
    EXPECT_EQ(hinge->panels, (Panels{"fir", ""})) << log;
    EXPECT_TRUE(log.Complaints().empty()) << log;
    for (const char* code : {"hinge.panels = {'a', 'b', 'c'}", "list:Add('d')", "list[2] = 'e'"})
        EXPECT_EQ(Text(std::string("return pcall(function() ") + code + " end)"), "False") << code;
    Text("list:Clear() list:RemoveAt(0)");
    EXPECT_EQ(hinge->panels, (Panels{"fir", ""}));
}

TEST_F(ScriptRuntimeTest, ASharedRecordIsHandedOn) {
    Hinge::masterKey = nullptr;
    EXPECT_EQ(Text("return hinge.key == nil and Hinge.masterKey == nil"), "True");
    Text("hinge.key = Item(3, 'iron') Hinge.masterKey = hinge.key hinge.key.count = 4 old = hinge.key");
    ASSERT_TRUE(hinge->key) << log;
    EXPECT_EQ(hinge->key->count, 4);
    EXPECT_EQ(Hinge::masterKey, hinge->key);
    hinge->key = Hinge::masterKey = nullptr;
    EXPECT_EQ(Text("return old.name .. old.count .. tostring(hinge.key)"), "iron4nil") << log;
}

TEST_F(ScriptRuntimeTest, AListOfSharedRecordsTakesNothingElse) {
    Text("hinge.keys:Add(Item(3, 'iron'))");
    for (const char* code : {"hinge.keys:Add(nil)", "hinge.keys[0] = nil", "hinge.keys:Insert(0, nil)"})
        EXPECT_EQ(Text(std::string("return pcall(function() ") + code + " end)"), "False") << code;
    ASSERT_EQ(hinge->keys.size(), 1u) << log;
    EXPECT_EQ(hinge->keys[0]->name, "iron");
}

TEST_F(ScriptRuntimeTest, AnObjectCanBeLeftToScripts) {
    Ref<Object> seen = hinge;
    EXPECT_FALSE(ScriptRuntime::Keep(*SceneObject::Make("unknown"))) << "to them";
    Text("other = {} other[hinge] = 'here'");
    EXPECT_TRUE(ScriptRuntime::Keep(*seen));
    EXPECT_FALSE(seen);
    EXPECT_EQ(Text("hinge.angle = 7 return hinge.angle .. other[hinge]"), "7here");
    Hinge* again = scripts.Global("hinge").As<Hinge*>();
    ASSERT_TRUE(again);
    scripts.SetGlobal("same", again);
    EXPECT_EQ(Text("return same == hinge"), "True");
    Text("hinge, same, other = nil collectgarbage()");
    EXPECT_FALSE(ScriptRuntime::IsHeld(*again));
}

TEST_F(ScriptRuntimeTest, FunctionsBecomeCallbacksThatCompareEqual) {
    Text("heard = 0 function hear(angle) heard = heard + angle end");
    Text("hinge.onTurn:Add(hear) hinge.onTurn:Add(function() error('no') end)");
    hinge->onTurn(3);
    EXPECT_EQ(Text("return heard"), "3");
    EXPECT_TRUE(log.Has("no"));
    EXPECT_EQ(Text("return hinge.onTurn:Remove(hear)"), "True");
    hinge->onTurn(3);
    EXPECT_EQ(Text("return heard"), "3");
}

TEST_F(ScriptRuntimeTest, IdsCrossUnchanged) {
    for (uint64_t id : {0x0000000300000001ull, 0x7FF0000000000123ull, 0xFFF8000000000001ull, ~0ull}) {
        hinge->id = id;
        Text("t = { id = hinge.id } hinge.id = 0 hinge.pass = function(x) return x end");
        Text("hinge.id = hinge:PassId(t.id)");
        EXPECT_EQ(hinge->id, id) << log;
        auto table = scripts.Global("t").As<std::shared_ptr<ScriptTable>>();
        EXPECT_EQ(table->Read<uint64_t>("id"), id);
        Text("hinge:Keep(hinge:Keep(hinge.id))");
        EXPECT_EQ(hinge->kept, Value(id)) << "also where a value of any kind is taken";
    }
    Text("hinge:Keep(0/0)");
    EXPECT_TRUE(hinge->kept.Is<double>());
    hinge->money = 1'000'000'000'000;
    EXPECT_EQ(Text("hinge.money = hinge.money + 1 return hinge.money"), "1000000000001");
}

TEST_F(ScriptRuntimeTest, ErrorsReachBothSides) {
    EXPECT_EQ(Text("local ok, text = pcall(hinge.Fail, hinge) return text"), "rusty");
    Text("hinge.pass = function() hinge:Fail() end");
    EXPECT_NE(Text("local ok, text = pcall(hinge.PassId, hinge, 1) return text").find("rusty"), std::string::npos);
    EXPECT_THROW(hinge->pass(1), std::exception);
    EXPECT_EQ(Hinge::callsRunning, 0) << "nothing on the way was left behind";
    for (const char* code : {"hinge.angel = 1", "hinge.angle = 'x'", "hinge.Turn(5)", "Hinge()"})
        EXPECT_TRUE(scripts.Run(code).IsNone()) << code;
    EXPECT_TRUE(log.Has("Hinge has no field 'angel'"));
}

TEST_F(ScriptRuntimeTest, AScriptBuildsAndListens) {
    Text(R"(
        made = SceneObject.Make("made"):AddComponent("Hinge")
        made.numbers:Add(4)
        made.others:Add(hinge)
        heard = 0
        function hear(angle) heard = heard + angle end
        made.onTurn:Add(hear))");
    SceneObject* object = SceneObject::FindActive("made");
    ASSERT_TRUE(object) << log;
    auto* made = object->GetComponent<Hinge>();
    EXPECT_EQ(made->numbers, std::vector<int>{4});
    EXPECT_EQ(made->others.at(0), hinge);
    made->onTurn(2);
    Text("made.onTurn:Remove(hear)");
    made->onTurn(3);
    EXPECT_EQ(Text("return heard"), "2");
    EXPECT_TRUE(log.Complaints().empty()) << log;
}

// Members and operators that are called on something else fail; they never take one thing for another.
TEST_F(ScriptRuntimeTest, MembersRefuseWhatTheyDoNotBelongTo) {
    hinge->pass = [](uint64_t id) { return id; };
    hinge->numbers = {1};
    for (const char* code : {
             "hinge.numbers.Add(hinge.prices, 5)",
             "hinge.numbers.Add(hinge.item, 5)",
             "hinge.prices.Clear(hinge.numbers)",
             "hinge.item.Twice(hinge)",
             "hinge.Turn(hinge.item, 5)",
             "return hinge.numbers - hinge.item",
             "return hinge.pass - hinge.item",
             "return Vector3(1) + hinge.pass",
             "getmetatable(hinge.pass).__gc(hinge.pass)",
             "getmetatable(Vector3(1)).__index(hinge)",
             "getmetatable(Hinge)[1] = nil",
             "hinge.numbers[1e300] = 1",
             "hinge.numbers[0/0] = 1",
         }) {
        log.Clear();
        EXPECT_TRUE(scripts.Run(code).IsNone()) << code;
        EXPECT_FALSE(log.Complaints().empty()) << code;
    }
}

TEST_F(ScriptRuntimeTest, TheClientCallsFunctionsOfTables) {
    Text("Bag = { size = 3, Count = function(a, b) return a + b end, "
         "Size = function(self, more) return self.size + more end, Bad = function() error('torn') end }");
    Value two[] = {2, 5};
    EXPECT_EQ(scripts.Call("Bag", "Count", two).To<int>(), 7);
    EXPECT_EQ(scripts.CallMethod("Bag", "Size", Arguments(two, 1)).To<int>(), 5);
    EXPECT_TRUE(scripts.Call("Nobody", "Count").IsNone());
    EXPECT_TRUE(scripts.Call("Bag", "Missing").IsNone());
    EXPECT_TRUE(log.Complaints().empty()) << log;
    EXPECT_TRUE(scripts.Call("Bag", "Bad").IsNone());
    EXPECT_TRUE(log.Has("torn"));
}

TEST_F(ScriptRuntimeTest, OnlySourceTextOfTheLoaderRuns) {
    texts["main"] = "count = (count or 0) + 1 part = require 'part'";
    texts["part"] = "return { name = 'part' }";
    texts["bytes"] = "\x1bLua";
    EXPECT_TRUE(scripts.Start());
    EXPECT_TRUE(scripts.Start());
    EXPECT_EQ(Text("return count .. part.name"), "1part");
    EXPECT_FALSE(scripts.Start("missing"));
    EXPECT_FALSE(scripts.Start("bytes"));
    EXPECT_EQ(Text("return io == nil and os.execute == nil and loadfile == nil and package == nil and "
                   "string.dump == nil and debug.getregistry == nil and loadstring('\\27Lua') == nil"),
              "True");
}

TEST(ScriptRuntime, WhatIsHeldOutlivesItAsNone) {
    Callback<int(int)> held;
    std::shared_ptr<ScriptTable> table;
    {
        ScriptRuntime scripts({});
        held = Callback<int(int)>(scripts.Run("return function(x) return x * 2 end").As<AnyCallback>());
        table = scripts.NewTable();
        table->Set("a", 5);
        EXPECT_EQ(held(4), 8);
        EXPECT_EQ(table->Read<int>("a"), 5);
        EXPECT_EQ(ScriptRuntime::Current(), &scripts);
    }
    EXPECT_EQ(held(4), 0);
    EXPECT_EQ(table->Read<int>("a"), 0);
    EXPECT_EQ(ScriptRuntime::Current(), nullptr);
}

} // namespace engine
