#include "client/toolbox/XUtil.h"

#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Program.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/Clock.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Device.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgBagEnlarge.h"
#include "tables/XCfgGameParam.h"
#include "tests/support/LogNotes.h"
#include "tools/tables/TableWriter.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class XUtilTest : public testing::Test {
protected:
    ~XUtilTest() override {
        ask::text.AnswerWith(nullptr);
        ask::mainPlayer.AnswerWith(nullptr);
        ask::isCellWalkable.AnswerWith(nullptr);
        ask::designSize.AnswerWith(nullptr);
        ask::script.AnswerWith(nullptr);
        ask::scriptKey.AnswerWith(nullptr);
        TheDevice().notch = false;
        Scene::Clear();
    }

    static void LoadParameters() {
        tools::TableWriter writer("content/tables");
        XCfgGameParamMgr::SP().GetBase().Init(writer.Write("XCfgGameParam"), "XCfgGameParam");
        XCfgBagEnlargeMgr::SP().GetBase().Init(writer.Write("XCfgBagEnlarge"), "XCfgBagEnlarge");
    }

    LogNotes log;
};

TEST_F(XUtilTest, MeasuresOnTheGround) {
    EXPECT_EQ(XUtil::CalcDistanceXZ({3, 100, 0}, {0, 0, 4}), 5);
    EXPECT_EQ(XUtil::CalcDistanceSQR({3, 100, 0}, {0, 0, 4}), 25);
    EXPECT_EQ(XUtil::CalcNormalized({0, 5, 4}, {0, 0, 0}), Vector3(0, 0, 1));
    EXPECT_EQ(XUtil::CalcNormalized({1, 5, 1}, {1, 0, 1}), Vector3(0));
    EXPECT_TRUE(XUtil::IsTrigger({0, 0, 0}, {0, 9, 3}));
    EXPECT_FALSE(XUtil::IsTrigger({0, 0, 0}));
    ask::mainPlayer.AnswerWith([] { return std::optional(ask::MainPlayer{{0.5f, 0, 2.5f}, 2, 80}); });
    EXPECT_TRUE(XUtil::IsTrigger({0, 0, 0}));
    EXPECT_TRUE(XUtil::IsEnterDes({0.9f, 3, 2}));
    EXPECT_TRUE(XUtil::IsFunctionOpen(2, 80));
    EXPECT_FALSE(XUtil::IsFunctionOpen(2, 81));

    EXPECT_FLOAT_EQ(XUtil::GetRotation({0, 0, 0}, {1, 0, 0}), 90);
    EXPECT_FLOAT_EQ(XUtil::GetRotation({0, 0, 0}, {-1, 1, 0}), 270);
    EXPECT_FLOAT_EQ(XUtil::TgtDir.x, 315);
    EXPECT_EQ(XUtil::GetRotation({1, 2, 3}, {1, 2, 3}), 180);
    EXPECT_FLOAT_EQ(XUtil::TgtDir.y, 270);
    EXPECT_EQ(XUtil::To360Angle(-90), 270);
    EXPECT_EQ(XUtil::To360Angle(720), 0);
}

TEST_F(XUtilTest, FindsTheFirstWalkableNeighbour) {
    EXPECT_EQ(XUtil::GetReachableCell({5.7f, 0, -2.3f}), Vector3(5.7f, 0, -2.3f));
    static std::string asked;
    ask::isCellWalkable.AnswerWith([](float x, float z) {
        asked += std::to_string(static_cast<int>(x)) + "," + std::to_string(static_cast<int>(z)) + " ";
        return x == 6 && z == -1;
    });
    EXPECT_EQ(XUtil::GetReachableCell({5.7f, 0, -2.3f}), Vector3(6, 0, -1));
    EXPECT_EQ(asked, "5,-1 4,-1 4,-2 4,-3 5,-3 6,-2 6,-3 6,-1 ");
}

TEST_F(XUtilTest, ReadsTextsOfTables) {
    EXPECT_EQ(XUtil::String2Vector3("1.5;2;3"), Vector3(1.5f, 2, 3));
    EXPECT_EQ(XUtil::String2Vector3("4"), Vector3(4, 0, 0));
    EXPECT_EQ(XUtil::String2Vector3(""), Vector3(0));
    EXPECT_TRUE(log.All().empty());
    EXPECT_EQ(XUtil::String2Vector3("1;x;3"), Vector3(1, 0, 0));
    EXPECT_THAT(XUtil::String2List<int>("3,4"), ElementsAre(3, 4));
    EXPECT_THAT(XUtil::String2List<int>(""), ElementsAre());
    EXPECT_THAT(XUtil::String2List<int>("3,x,4"), ElementsAre(3));
    EXPECT_THAT(log.All(), ElementsAre(HasSubstr("String2Vector3 for 1;x;3: "), HasSubstr("String2List for 3,x,4: ")));
    EXPECT_THAT(XUtil::ParseStringToColor("<255,0,0><0,x,255,51,9>"),
                ElementsAre(Color{1, 0, 0, 1}, Color{0, 1, 1, 0.2f}));
    EXPECT_THAT(XUtil::ParseStringToColorEx("(0,0,0)"), ElementsAre(Color{0, 0, 0, 1}));
}

TEST_F(XUtilTest, ShowsTimes) {
    struct Case {
        int seconds;
        const char* full;
        const char* minutes;
        const char* hours;
    };
    const Case cases[] = {{-5, "00:00:00", "00:00", "00:00"},   {60, "00:01:00", "01:00", "00:01"},
                          {3599, "00:59:59", "59:59", "00:59"}, {3600, "01:00:00", "00:00", "01:00"},
                          {3675, "01:01:15", "01:15", "01:01"}, {360'000, "100:00:00", "00:00", "100:00"}};
    for (const Case& c : cases) {
        EXPECT_EQ(XUtil::FormatIntToTimeStr(c.seconds), c.full);
        EXPECT_EQ(XUtil::FormatIntToMinuteStr(c.seconds), c.minutes);
        EXPECT_EQ(XUtil::FormatIntToHourMinuteStr(c.seconds, false), c.hours);
    }
    ask::text.AnswerWith([](int id) { return std::string(1, "dhms"[id - 1003]); });
    EXPECT_EQ(XUtil::FormatIntToHourMinuteStr(3660, true), "01h01m");
    EXPECT_EQ(XUtil::GetTimeStrByInt(90'061, 0), "1d1h1m1s");
    EXPECT_EQ(XUtil::GetTimeStrByInt(90'061, 2), "1d1h");
    EXPECT_EQ(XUtil::GetTimeStrByInt(86'400, 0), "1d0h0m0s");
    EXPECT_EQ(XUtil::GetTimeStrByInt(3600, 0), "1h0m0s");
    EXPECT_EQ(XUtil::GetTimeStrByInt(59, 3), "59s");
    EXPECT_EQ(XUtil::GetTimeStrByInt(0, 0), "0s");

    Clock::SetOffset(-5 * 60);
    EXPECT_EQ(XUtil::GetServerTime(68'256'000).ToText(), "2012-02-29 11:00:00");
    Clock::Reset();
}

TEST_F(XUtilTest, LooksThingsUp) {
    EXPECT_TRUE(XUtil::IsOpenPanel(5004));
    EXPECT_EQ(XUtil::GetBagEnlargeNeedItemCount(3, 40, 119), 3);
    EXPECT_EQ(XUtil::GetBagEnlargeNeedItemCount(0, 40, 119), 0);
    LoadParameters();
    EXPECT_FALSE(XUtil::IsOpenPanel(5145));
    EXPECT_TRUE(XUtil::IsOpenPanel(5004));
    EXPECT_EQ(XUtil::GetBagEnlargeNeedItemCount(3, 43, 119), 1 + 2 + 2);

    ask::text.AnswerWith([](int id) { return std::to_string(id) + ",b,c"; });
    EXPECT_EQ(XUtil::GetCircleName(2, 0), "13204");
    EXPECT_EQ(XUtil::GetCircleName(1, 9), "c");
    EXPECT_EQ(XUtil::GetCircleName(1, -1), "13203");
}

TEST_F(XUtilTest, FitsTheDesignToTheScreen) {
    ask::designSize.AnswerWith([] { return Vector2(1000, 500); });
    Display::SetSize(1760, 440);
    EXPECT_EQ(XUtil::GetScreenAcept(), Vector2(2000, 500));
    TheDevice().notch = true;
    EXPECT_EQ(XUtil::GetScreenAcept(), Vector2(1800, 500));
    TheDevice().notch = false;
    Display::SetSize(500, 500);
    EXPECT_EQ(XUtil::GetScreenAcept(), Vector2(1000, 1000));
    Display::SetSize(1280, 720);
}

TEST_F(XUtilTest, CopiesAndMovesObjects) {
    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* original = SceneObject::Make("cell", parent);
    original->SetLocalPosition({1, 2, 3});
    original->SetLocalScale({2, 2, 2});
    SceneObject* beside = XUtil::Instantiate(original);
    EXPECT_EQ(beside->Parent(), parent);
    EXPECT_EQ(beside->LocalPosition(), Vector3(1, 2, 3));

    SceneObject* turned = SceneObject::Make("turned");
    turned->SetEuler({0, 90, 0});
    SceneObject* placed = XUtil::Instantiate(original, turned, {4, 5, 6}, {3, 3, 3}, {0, 180, 0});
    EXPECT_EQ(placed->LocalPosition(), Vector3(4, 5, 6));
    EXPECT_EQ(placed->LocalScale(), Vector3(3));
    EXPECT_NEAR(placed->LocalEuler().y, 90, 0.01);
    EXPECT_EQ(XUtil::Instantiate(static_cast<SceneObject*>(nullptr), turned), nullptr);

    std::string names;
    XUtil::ForEachTransform(parent, [&](SceneObject& object) {
        names += object.Name() + " ";
        SceneObject::Make("late", parent);
    });
    EXPECT_EQ(names, "parent cell cell ");
    XUtil::DeactivateChildren(parent);
    EXPECT_FALSE(XUtil::IsActive(beside));
    XUtil::DestoryChildren(parent);
    EXPECT_EQ(parent->ChildCount(), 0);
}

class Fragile : public Component {
    DESCRIBED(Fragile, Component)

public:
    void OnDestroy() override { XUtil::DestoryChildren(&Owner()); }
};
DESCRIBE(Fragile) {}

TEST_F(XUtilTest, DestroyingChildrenEnds) {
    SceneObject* parent = SceneObject::Make("parent");
    parent->AddComponent<Fragile>();
    SceneObject::Make("child", parent);
    parent->Destroy();
    Frame::Step(0.1);
    EXPECT_TRUE(Scene::Roots().empty());
}

TEST_F(XUtilTest, IsOpenToScripts) {
    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.Run("bus = XEventManager.Sp() heard = 0 "
                "local handler = bus:GetXGlobalEventHandler(function() heard = heard + 1 end) "
                "bus:AddHandler(handler, {1000}) bus:SendEvent(1000, {}) "
                "Manager = { Double = function(number) return 2 * number end } "
                "doubled = XUtil.CallLuaFunction('Manager', 'Double', 4) "
                "parts = XUtil.CONFIG_VECTOR3_SEPARATOR .. XUtil.CONFIG_LIST_SEPARATOR "
                "local tree = SceneObject.Make('tree') SceneObject.Make('leaf', tree) "
                "leaf = XComponentUtil():Find('leaf', tree).name "
                "error = XUtil.FormatException('no') missing = XUtil.loadFileWithSuffix('none')");
    EXPECT_EQ(scripts.Global("heard").ToText(), "1");
    EXPECT_EQ(scripts.Global("doubled").ToText(), "8");
    EXPECT_EQ(scripts.Global("parts").ToText(), ";,");
    EXPECT_EQ(scripts.Global("leaf").ToText(), "leaf");
    EXPECT_EQ(scripts.Global("error").ToText(), "no\nLua (at <no source>)");
}

TEST_F(XUtilTest, CallsScripts) {
    EXPECT_EQ(XUtil::CallLuaFunction("QuestManager", "CGetQuestState"), Value(false)) << "before scripts start";

    static MobileUtil::Bytes scrambled;
    const std::string_view text = "QuestManager = {CGetQuestName = function(id, mark) return 'quest ' .. id .. mark "
                                  "end, CFail = function() error('no quest') end, CNothing = function() end}";
    scrambled = MobileUtil::Encode(MobileUtil::StringToBytes(text), static_cast<uint32_t>(-77));
    ask::scriptKey.AnswerWith([] { return -77; });
    ask::script.AnswerWith([](std::string_view name) {
        return name == "main" ? std::optional<std::span<const uint8_t>>(scrambled) : std::nullopt;
    });
    ScriptRuntime scripts(XUtil::loadFileWithSuffix);
    ASSERT_TRUE(scripts.Start("ui/main"));
    EXPECT_EQ(XUtil::CallLuaFunction("QuestManager", "CGetQuestName", 7, "!").ToText(), "quest 7!");
    EXPECT_EQ(scripts.Run("return XUtil.CallLuaFunction('QuestManager', 'CGetQuestName', {8, '?'})").ToText(),
              "quest 8?");

    for (auto [table, function] :
         {std::pair("NoManager", "X"), {"QuestManager", "X"}, {"QuestManager", "CNothing"}, {"", "X"}})
        EXPECT_EQ(XUtil::CallLuaFunction(table, function), Value(false));
    EXPECT_TRUE(log.All().empty());
    EXPECT_EQ(XUtil::CallLuaFunction("QuestManager", "CFail"), Value(false));
    ASSERT_EQ(log.Errors().size(), 1u);
    EXPECT_THAT(log.All()[0], HasSubstr("no quest\nLua (at <no source>)"));
}

} // namespace

} // namespace client
