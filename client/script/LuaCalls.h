// All that the client asks of the game's scripts: one struct for each of their global tables, one function for each of
// theirs. Where a table or function is missing, where it fails, and before scripts run, a call answers what stands
// behind "else", or nothing: false, 0, an empty text. Errors are logged.
//
// Handles of entities cross as they are; scripts keep and give them back, but can't count with them.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Sprite;
class TextureWidget;
} // namespace engine

namespace client::lua {

using Table = std::shared_ptr<ScriptTable>;

// --- Script classes: global tables with a function "new" ---

// None when there is no such class or "new" makes nothing. Throws when the class is malformed or "new" fails.
Table NewInstance(const std::string& className, const Value& creator = {});
// A function of the instance, as a method. Nothing happens when it lacks it. False then.
bool CallMethod(const Table& instance, const std::string& function, Arguments arguments = {});

// --- Tables ---

struct UIManager {
    // A window's view, or the object of one that a script asked for, is there and about to begin.
    static void PrepareInitUI(int panelId, Object* viewOrTransform);
    // A page inside a window of the client's own.
    static void PrepareInitUI(std::string_view pageName, SceneObject* transform);
    static bool HasCreateUI();
    static void CreateUI(int panelId, const Table& instance);
    static void DestroyUI(int panelId);
    static Value FindUI(int panelId);
};

struct QuestManager {
    // The preview shows the player as he was before his model last changed.
    static bool CIsChangeModel();
    static bool CGetQuestState();
    static int CGetQuestStateIndex();
    static int CFindQuestCaijiIndex(int gatherId); // the text shown while gathering, from 1 on
    // 1 or more, or true: gathering is offered; 2: it begins by itself.
    static int CIsHasQuestGather(int gatherId);
    static std::string CGetQuestName(int questId);
    static bool CIsMainQuestFinish(int parameter);
    static bool CIsMagicActiveFinish(int parameter);
    static void COpenGuildQuestUI();
};

// What scripts know of a member of a team.
struct PlayerInfo {
    uint32_t m_actorID = 0;
    int m_fightPower = 0;
    uint32_t m_gender = 0;
    uint64_t m_handle = 0;
    uint16_t m_headID = 0;
    uint32_t m_hp = 0;
    uint8_t m_job = 0;
    uint32_t m_joinTime = 0;
    uint8_t m_level = 0;
    uint8_t m_circle = 0;
    uint32_t m_maxhp = 0;
    uint32_t m_maxmp = 0;
    uint32_t m_mp = 0;
    std::string m_name;
    std::string m_unionName;
    int m_posX = 0;
    int m_posY = 0;
    uint16_t m_sceneID = 0;
    uint8_t m_playState = 0; // none 0, nearby 1, away 2, offline 3, dead 4
    uint8_t m_itemType = 0;
    int m_teamMemberCount = 0;
    int m_teamMemberMaxCount = 0;
    int m_isPlayerInTeam = 0;
    uint32_t m_weaponid = 0;
    uint32_t m_modelId = 0;
    int m_wingid = 0;
    bool m_wingpeidai = false;
    int m_magicequipid = 0;
    uint8_t m_vip = 0;
    int m_minNeedLv = 0;
    int m_maxNeedLv = 0;
    int m_touxianID = 0;
};

struct TeamManager {
    static int CGetTeamID();
    static bool CIsTeamMatching();
    static bool CIsMateMatching();
    static void CCurSelectFubenItemSetNull();
    static int CCurSelectFubenItemSceneId();
    static bool IsCaptain();          // "CGetCaptain", read as whether the player is it
    static uint32_t CaptainActorId(); // the same, read as who it is
    static int CGetTeamMemberCount(); // else -1
    static void CSetTeamMateAttrChange(uint64_t handle, const std::vector<uint8_t>& attributes, Object* entity);
    static void CIsMeTeamMate(uint64_t handle);
    static void CSetCoolDownTime(int time);
    static void CReSet();
    static uint64_t CGetCaptainHandle();
    static bool CIsInTeam();
    static bool CIsHeInMyTeam(uint64_t handle);
    static std::optional<PlayerInfo> CGetTeammateInfo(uint32_t actorId);
    static std::optional<std::vector<PlayerInfo>> CGetTeamList();
    static void CShirtPage(int panelType);
};

struct XSettingManager {
    static bool CIsCheckInSettingUI(int bit);
    static bool CIsChatCheckInSettingUI(int bit);
    static bool CIsTeamCheckInSettingUI(int bit);
    static void CSetSettingUICheckValue(bool state, int bit);
    static void CSetSettingUIChatCheckValue(bool state, int bit);
    static void CAutoEatMedicine();
};

struct SystemManager {
    static bool IsLuaOpenPanelFunction(int panelId);
};

struct GuildActivityManager {
    static bool isShowSkillRedTip();
};

struct GetrewardUIManager {
    // A window where a reward waits, with its title.
    static void addPanelId(int panelId, const std::string& title);
    static void deletePanelId(int panelId, const std::string& title);
};

// Whether the build's settings say DEVELOPER_COMMANDS=1.
bool AllowsDeveloperCommands();

struct ChatFunc {
    static void CheckChatFunc(const std::string& link);
    // A developer's command, which runs whatever was typed; so only where those are allowed.
    static bool CheckGMFunc(const std::string& line);
};

struct ShenBingUIManager {
    static std::vector<NewDictionary> info();
    // The power of each attribute; none without the function.
    static std::optional<std::map<uint8_t, float>> GetPowerAddValue();
};

struct BlurBgUI {
    static TextureWidget* getUITexture();
    static Sprite* getMask();
};

struct LuaIconTipManager {
    static void Init();
};

} // namespace client::lua
