/*
 * Checks how C++ asks script globals such as TeamManager for typed answers, and how a component is
 * driven by a script class. The tests that need scripts make a local ScriptRuntime, fill its
 * globals with Run and then call from C++; being local, it is destroyed before the fixture's
 * CleanWorld. Without a runtime, the calls tested here give a fixed empty answer such as false, -1
 * or an empty text.
 */
#include "client/script/LuaCalls.h"
#include "client/script/LLuaBehaviourBase.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class LuaCalls : public testing::Test {
protected:
    CleanWorld world;
};

TEST_F(LuaCalls, AnswerNothingWithoutScripts) {
    EXPECT_FALSE(lua::TeamManager::CIsInTeam());
    EXPECT_EQ(lua::TeamManager::CGetTeamMemberCount(), -1);
    EXPECT_FALSE(lua::TeamManager::CGetTeammateInfo(5));
    EXPECT_EQ(lua::QuestManager::CGetQuestName(3), "");
    EXPECT_FALSE(lua::ShenBingUIManager::GetPowerAddValue());
}

TEST_F(LuaCalls, ReadWhatScriptsAnswer) {
    ScriptRuntime scripts({});
    scripts.Run(R"(
        QuestManager = { CIsChangeModel = function() return 1 end, CGetQuestState = function() return "TRUE" end,
                         CGetQuestStateIndex = function() return 7 end }
        TeamManager = { CGetTeammateInfo = function(id) return { m_actorID = id, m_vip = 3, m_wingpeidai = 1 } end,
                        CGetCaptain = function() return 12 end,
                        CIsHeInMyTeam = function(handle) kept = handle return true end,
                        CGetCaptainHandle = function() return kept end, CGetTeamID = function() error "no team" end }
        ChatFunc = { CheckGMFunc = function() return true end })");
    EXPECT_FALSE(lua::QuestManager::CIsChangeModel()) << "a number is never true";
    // Unlike the number before it, the text "TRUE" does count as true.
    EXPECT_TRUE(lua::QuestManager::CGetQuestState());
    EXPECT_EQ(lua::QuestManager::CGetQuestStateIndex(), 7);
    std::optional<lua::PlayerInfo> info = lua::TeamManager::CGetTeammateInfo(12);
    ASSERT_TRUE(info);
    EXPECT_EQ(info->m_actorID, 12u);
    EXPECT_EQ(info->m_vip, 3);
    // The script's table has no m_name, so this field stays empty while the rest of the record is
    // still read.
    EXPECT_EQ(info->m_name, "");
    EXPECT_TRUE(info->m_wingpeidai);
    EXPECT_TRUE(lua::TeamManager::IsCaptain()) << "here, every number but 0 is true";
    EXPECT_EQ(lua::TeamManager::CaptainActorId(), 12u);
    constexpr uint64_t handle = 0xFFF8'0000'1234'5678; // as a number, it would be none
    // The script keeps the handle in kept and CGetCaptainHandle hands it back, so the equality
    // below shows that all 64 bits survive both directions.
    EXPECT_TRUE(lua::TeamManager::CIsHeInMyTeam(handle));
    EXPECT_EQ(lua::TeamManager::CGetCaptainHandle(), handle);
    // The script's error doesn't reach the caller: it is logged, and CGetTeamID answers 0.
    world.Expect("no team");
    EXPECT_EQ(lua::TeamManager::CGetTeamID(), 0);
    // The script's CheckGMFunc would return true, so this refusal comes from the C++ side.
    EXPECT_FALSE(lua::ChatFunc::CheckGMFunc("@lua os.exit()")) << "only developers run what was typed";
}

TEST_F(LuaCalls, AComponentWorksWithAndWithoutItsScript) {
    ScriptRuntime scripts({});
    scripts.Run(R"(
        heard = ""
        Door = {}
        Door.__index = Door
        function Door.new() return setmetatable({}, Door) end
        for _, name in ipairs { "Awake", "Start", "Update", "OnEnable", "OnDisable", "OnDestroy" } do
            Door[name] = function(self) heard = heard .. name .. (self.gameObject and " " or "? ") end
        end
        Broken = { new = function() return 5 end })");
    SceneObject* object = SceneObject::Make("door");
    // The object is inactive while the component is added, so className is set before activation
    // lets the script begin.
    object->SetActive(false);
    auto* door = object->AddComponent<LLuaBehaviourBase>();
    door->className = "Door";
    object->SetActive(true);
    Frame::Step(0.03);
    object->Destroy(); // still there until the end of the frame
    Frame::Step(0.03);
    // Each of the two steps gives one Update, and the object still gets the second one after
    // Destroy. A "?" after a name would mean that self.gameObject was not yet set, or already
    // gone, when that method ran.
    EXPECT_EQ(scripts.Global("heard").ToText(), "Awake OnEnable Start Update Update OnDisable OnDestroy ");

    auto* plain = SceneObject::Make("plain")->AddComponent<LLuaBehaviourBase>();
    EXPECT_FALSE(plain->HasScript());
    plain->className = "Broken";
    // Broken.new returns 5 where an instance is needed, so Init fails. The component stays
    // unbound, which lets the Init after it bind Door.
    world.Expect("is needed, not");
    EXPECT_FALSE(plain->Init());
    plain->className = "Door";
    EXPECT_TRUE(plain->Init()) << "a later call may bind it";
}

} // namespace

} // namespace client
