// The player's team, as the game's scripts know it (content/luas/TeamManager.lua). Nothing of it is kept here: each
// call asks them. Without them there is no team.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/script/LuaCalls.h"

namespace client {

// A thin front for Scripts. The methods are const because the object has no state of its own, not
// because they change nothing: ReSet or SetCoolDownTime still act on the scripts. Two calls in a
// row may differ if the scripts changed between them, so take an answer once where a decision
// rests on it.
class XTeamManager : public XSingleton<XTeamManager> {
    DESCRIBED(XTeamManager, Object)

    using Scripts = lua::TeamManager;

public:
    // Values count up from 0 in the order written, nearby being 1 and die 4. A new one in the
    // middle would shift those after it.
    enum class PlayerState : uint8_t { none, nearby, away, offline, die };
    enum class ItemType : uint8_t {
        MemberInfo,
        ApplyJoinInfo,
        NearByPlayer,
        NearByTeam,
        UnionPlayer,
        UnCopyPlayer,
        CopyPlayer,
        BossCopyPlayer,
        InviteFriend
    };
    // Plain int, unlike the two one-byte enums above; LeaveTeam is 3 and TickOutPlayer 5.
    enum class BtnType {
        None,
        ApplyJoinTeam,
        InvideJoinTeam,
        LeaveTeam,
        DisMissTeam,
        TickOutPlayer,
        AgreeJoin,
        AlreadyInTeam,
        AlreadyInvite,
        AlreadyApply,
        TeamFull,
        AlreadyAgree
    };

    // A member, or a player in one of the team's lists.
    using PlayerInfo = lua::PlayerInfo;

    struct TeamListInfo {
        // The order of the arguments is not that of the fields: fightPower comes second here but
        // follows the member counts below. Nearly all are integers that convert into one another,
        // so two swapped arguments still compile.
        TeamListInfo(uint32_t actorID, int fightPower, uint32_t gender, uint16_t headID, uint8_t job, uint8_t level,
                     std::string name, uint16_t sceneID, int teamMemberCount, int teamMemberMaxCount, uint8_t circle,
                     uint32_t teamType, uint8_t vip, uint8_t isAutoMatch)
            : m_teamType(teamType), m_actorID(actorID), m_actorName(std::move(name)), m_level(level), m_circle(circle),
              m_teamMemberCount(teamMemberCount), m_teamMemberMaxCount(teamMemberMaxCount), m_fightPower(fightPower),
              m_gender(gender), m_headID(headID), m_job(job), m_sceneID(sceneID), m_vip(vip),
              m_isAutoMatch(isAutoMatch) {}

        // Not among the constructor's arguments; it stays 0 until someone sets it.
        uint64_t m_handle = 0;
        uint32_t m_teamType;
        uint32_t m_actorID;
        std::string m_actorName;
        uint8_t m_level, m_circle;
        int m_teamMemberCount, m_teamMemberMaxCount;
        int m_fightPower;
        uint32_t m_gender;
        uint16_t m_headID;
        uint8_t m_job;
        uint16_t m_sceneID;
        uint8_t m_vip;
        uint8_t m_isAutoMatch;
    };

    // --- The team ---
    int m_teamID() const { return Scripts::CGetTeamID(); } // 0 is none
    bool IsInTeam() const { return Scripts::CIsInTeam(); }
    // Ask for more than 0 rather than for not 0, or the -1 counts as a team.
    int GetTeamMemberCount() const { return Scripts::CGetTeamMemberCount(); } // -1 without scripts
    bool IsMeCaptain() const { return Scripts::IsCaptain(); }
    uint32_t GetCaptain() const { return Scripts::CaptainActorId(); }
    uint64_t GetCaptainHandle() const { return Scripts::CGetCaptainHandle(); }
    bool IsHeInMyTeam(uint64_t targetId) const { return Scripts::CIsHeInMyTeam(targetId); }
    std::optional<PlayerInfo> GetTeammateInfo(uint32_t actorID) const { return Scripts::CGetTeammateInfo(actorID); }
    // The optional tells no answer from a list without members, so test it before reading the
    // list.
    std::optional<std::vector<PlayerInfo>> GetTeamList() const { return Scripts::CGetTeamList(); }

    // --- What it looks for ---
    bool IsTeamMatching() const { return Scripts::CIsTeamMatching(); }
    bool IsMateMatching() const { return Scripts::CIsMateMatching(); }
    int CurSelectFubenItemSceneId() const { return Scripts::CCurSelectFubenItemSceneId(); }
    void curSelectFubenItemSetNull() const { Scripts::CCurSelectFubenItemSetNull(); }

    // --- What the scripts are told ---
    void SetTeamMateAttrChange(uint64_t handle, const std::vector<uint8_t>& properties, Object* xCharacter) const {
        // The properties go on as raw bytes, undecoded, and the manager keeps neither them nor the
        // pointer.
        Scripts::CSetTeamMateAttrChange(handle, properties, xCharacter);
    }
    void IsMeTeamMate(uint64_t handle) const { Scripts::CIsMeTeamMate(handle); } // he has come into sight
    void SetCoolDownTime(int time) const { Scripts::CSetCoolDownTime(time); }
    void ReSet() const { Scripts::CReSet(); }
    void ShirtPage(int PanelTpe) const { Scripts::CShirtPage(PanelTpe); }

    // --- Whether it is the player himself ---
    static bool IsMe(uint32_t actorID);
    // Compares the whole name, upper and lower case apart; false while there is no main player.
    static bool IsMe(const std::string& name);
};

} // namespace client
