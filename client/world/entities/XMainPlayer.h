// The user's own character. There is one as long as the program runs, and each sign-in fills it anew.
#pragma once

#include "client/world/entities/XAttrMainPlayer.h"
#include "client/world/entities/XPlayer.h"
#include "client/world/grid/MuCoord.h"

namespace client {

class XMainPlayer;

// What to do at the end of a way.
enum class PathEndActionType {
    PE_ACT_NONE = 0,
    PE_ACT_PICKITEM = 1,
    PE_ACT_TALKNPC = 2,
    PE_ACT_ATTACKMON = 3,
    PE_ACT_TALKNPC_OR_ATTACKMON = 4,
    PE_ACT_AUTO_FIGHT = 5,
    PE_ACT_AUTO_MINE = 6,
    PE_ACT_FIGHT_AND_PICKUP = 7,
    PE_ACT_SHOW_ENTRANCE = 8,
    PE_ACT_MOUNT_AND_ATTACKMON = 9,
    PE_ACT_AUTO_CAIJI = 10,
    PE_ACT_SEND_EVENT = 11
};

struct PathEndAction {
    int m_nTargetRecog = 0;
    int m_nID = 0; // of whom or what, as the action has it
    PathEndActionType m_nAction = PathEndActionType::PE_ACT_NONE;

    static void Describe(ClassBuilder<PathEndAction>& self);
};

// Where he is being led, for scripts.
struct PathLocation {
    bool bFindPathing = false, bPathSuspended = false;
    int nAcrossLocationMapID = -1; // the place of his goal, if that is another one
    Vector3 LocationPos{0};        // his goal in this place, or the gate that leads there
    Vector3 AcrossLocationPos{0};  // his goal in the other one
    Value ArrivedAction;           // a PathEndAction
    bool isAcrossPath() const { return nAcrossLocationMapID != -1; }

    static void Describe(ClassBuilder<PathLocation>& self);
};

// His ways, which lead through the places of the game: world/scene has them.
class IMainPlayerWays {
public:
    virtual ~IMainPlayerWays() = default;
    // To a point, perhaps in another scene; -1 is this one. False when no way leads there.
    virtual bool LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) = 0;
    virtual bool FindPathTo(const Vector3& target, Callback<void()> arrived) = 0;
    virtual void StopFindPath() = 0;
    virtual void FindPathDone() = 0;    // he stands where a walk has led him
    virtual void SuspendFindPath() = 0; // while a place loads
    virtual void ResumeFindPath() = 0;
    virtual void TelePort() = 0; // there at once, for a fly sheet
    virtual PathLocation Location() const = 0;
};

// Where he shall find his way to, in this place or in another one: to a point, or to somebody who may still appear.
struct NavigateInfo {
    NavigateInfo() = default;
    NavigateInfo(uint32_t sceneId, int objectType, int objectId, const Vector3& pos)
        : expectSceneId(sceneId), expectObjectType(objectType), expectObjectId(objectId), expectPos(pos) {}
    NavigateInfo(uint32_t sceneId, const Vector3& pos) : expectSceneId(sceneId), expectPos(pos), IsPos(true) {}

    uint32_t expectSceneId = 0;
    int expectObjectType = 0; // a tagEntityType
    int expectObjectId = 0;   // as his kind counts
    Vector3 expectPos{0};
    bool IsPos = false; // the point is the goal

    static void Describe(ClassBuilder<NavigateInfo>& self);
};

// What he is trying to do, and the steps that it takes: world/scene/operations has them.
class IMainPlayerOperations {
public:
    virtual ~IMainPlayerOperations() = default;
    virtual bool OnEvent(EStateEvent evt, Arguments args) = 0; // false when he can't, or won't just now
    virtual bool ChangeState(EStateId state, Arguments args) = 0;
    virtual EStateId CurrentState() const = 0;
    virtual void Breathe() = 0;                 // behind his own step
    virtual void StopWalk(bool tellServer) = 0; // whoever has sent him
};

class XMainPlayer : public XPlayer, public XAttrMainPlayer {
    DESCRIBED(XMainPlayer, XPlayer)

public:
    XMainPlayer();
    // None before the world is made.
    static XMainPlayer* Get();

    // --- Whom he has chosen ---
    uint64_t TargetID = 0; // a handle; 0 is nobody
    int TargetType = 0;    // 1 has a window of his own
    static bool IsTarget(const XGameObject& entity);
    static void Take(const XGameObject& entity, int type = 1);
    // Nobody, and the windows about him close. True of LetGoOf when it was this one.
    static void LetGo(bool isGone);
    static bool LetGoOf(XGameObject& entity, uint32_t ring, bool isGone);

    uint64_t AutoFightHandle = 0; // the target of automatic combat, and where it was
    Vector2 AutoFightPos{0};
    uint64_t EscortTargetID = 0; // whom he escorts, and where that one is
    int EscortPosX = 0, EscortPosY = 0;
    Vector3 LastMovePos{0};                    // where the server put him last
    List MountSkillList, ChangeModelSkillList; // what he casts on a mount, and in another shape
    double LastSkillTime = 0;                  // that he used one, by the real clock

    // --- His life ---
    bool IsEnter() const { return m_bEntered; }
    void OnLogin(); // as if nobody had played before
    void OnMainPlayerAppear();
    void InitBuffAndItem(); // without any: the server tells what he has
    void Breathe() override;
    void Destroy() override;
    void OnBeginLoadLevel(int levelId, int sceneType) override;
    void OnLevelLoaded(int levelId, int sceneType) override;
    void OnModelLoaded() override;
    void OnObjectHeadLoaded() override;
    void OnWeaponLoaded() override;
    void OnTouchDown(const Vector3&) override {} // touching himself does nothing
    void SetVisible(bool visible) override;
    void OnUseSkill() override;
    void OnMouseDown(int, const Vector3&) override {}
    void StopMove() override;
    // For scripts' cameras: of what he rides, else what was set, or of his body.
    SceneObject* MainCameraPos() const;
    void SetMainCameraPos(SceneObject* point) override { m_MainCameraPos = point; }
    void OnDead() override;
    void ForceSetPosition(const Vector3& pos, const Vector3& dir, bool isTransfor) override;
    // The server's answer to his own charge.
    bool OnServerResRapidMove(float x, float z);
    void SetPosition(const Vector3& position) override;
    // Tells his cell when it is another one, or in any case.
    void OnPosChange(bool force);
    bool PosChanged = false; // his last step led into another cell
    void onHPLost(int64_t lost) override;
    void UpdateDynAttrs(XDynamicAttrMgr& changes) override;

    // --- What he is told to do. False when he can't; then no callback runs. ---
    bool AutoMoveTo(const Vector3& point);
    bool AutoMoveTo(XGameObject& entity); // and uses it
    // For taps: in the middle of a blow he goes as soon as that has landed, unless he is told something else before.
    void GoWhenFree(const Vector3& point);
    void GoWhenFree(XGameObject& entity);
    bool IsAboutToGo() const { return static_cast<bool>(m_next); }
    void ForgetNextWalk() { m_next = nullptr; }
    // `brokenOff` comes instead of `arrived` when he doesn't get there. Either may come before this returns.
    bool AutoMoveToPosCallBack(const Vector3& point, Callback<void()> arrived, Callback<void()> brokenOff);
    bool AutoMoveToPosCallBack(const Vector3& point, Callback<void()> arrived) {
        return AutoMoveToPosCallBack(point, std::move(arrived), {});
    }
    bool KeyMove(const Vector2& direction); // across and up the screen; 0 stands still
    bool NavigateTo(const NavigateInfo& info);
    // Up to where he can hit, and there casts. The same holds for these callbacks.
    bool NavigateKill(uint64_t target, const Vector3& position, Callback<void()> spell, bool charge,
                      Callback<void()> brokenOff);
    bool NavigateKill(uint64_t target, const Vector3& position, Callback<void()> spell, bool charge) {
        return NavigateKill(target, position, std::move(spell), charge, {});
    }
    void StartJump(); // where he stands
    bool StopAutoMove();
    void Halt(); // and forgets where he was going; the server isn't there to hear of it
    void OnObjectAppear(XGameObject& entity);
    EStateId GetCurrentStateID() const;
    bool ChangeState(EStateId state, Arguments args = {});

    // --- His ways, as IMainPlayerWays tells ---
    bool LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action = {});
    // For all buttons that send him somewhere: neither his quest nor automatic combat leads him any further. On foot he
    // goes as GoWhenFree tells; false when there is no way.
    void GoHisOwnWay(); // to where the server puts him
    bool GoHisOwnWay(const Vector3& target, int sceneId, const PathEndAction& action = {});
    bool LeaveToTalk(int person); // the same to somebody of the table RefreshNpc, whom he addresses there
    bool FindPathTo(const Vector3& target, Callback<void()> arrived);
    void StopFindPath();
    void FindPathDone();
    void SuspendFindPath();
    void ResumeFindPath();
    void TelePort();
    PathLocation Location() const;

    void OnQuitDig();
    static void CancelReturnToCity();
    void ShowFinishQuestEffect();
    void SetQuestState(bool isShown, int text) { Trigger(EAvatarEvent::evtQuestState, isShown, text); }
    std::string ReportUserInfo() const; // who he is, for reports about errors

    // --- What only he has ---
    // By how much the server's last message has raised an attribute. What he signs in with is no gain.
    int Gained(int attribute) const;
    bool ChangeModel = false; // he is transformed; scripts tell
    bool IsTransformed() const override { return ChangeModel; }
    uint8_t SelectPkMode = 0; // whom he fights, as the server has it
    void SetGameMoney(int64_t amount);
    void SetRealMoney(int64_t amount);
    int64_t NeiGong() const {
        return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_NEIGONG_POINT, EPD::PROP_ACTOR_NEIGONG_POINT2);
    }
    // One bit for each lesson that he has had.
    int64_t GuideFlag() const {
        return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_GUIDE_FLAG, EPD::PROP_ACTOR_GUIDE_FLAG2);
    }
    void SetGuideFlag(int64_t flags);
    int64_t Exp() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_EXP, EPD::PROP_ACTOR_EXP2); }
    int64_t MaxExp() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_MAX_EXP, EPD::PROP_ACTOR_MAX_EXP2); }
    int64_t Coin() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_COIN); }
    int64_t BindCoin() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_BIND_COIN, EPD::PROP_ACTOR_BIND_COIN2); }
    uint32_t YuanBao() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_YUANBAO); }
    uint32_t Bind_YuanBao() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_BIND_YUANBAO); }
    uint32_t BattlePower() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_BATTLE_POWER); }
    static constexpr int BattleValue = 0; // nothing raises it; scripts read it

protected:
    bool ApplyAttribute(int id) override;
    void Forget() override;

private:
    template <class... Args>
    bool Operate(EStateEvent evt, const Args&... args) {
        if (evt != EStateEvent::evObjectAppear)
            ForgetNextWalk();
        Value values[sizeof...(Args) + 1] = {Value(args)...};
        return m_operations && m_operations->OnEvent(evt, Arguments(values, sizeof...(Args)));
    }
    bool SendTo(const Vector3& target, int sceneId, const Value& action);
    void ShowGoal(const Vector3& point);
    void HideGoal();

    // Notes the new value, and tells the windows when it is another one.
    template <uint32_t XAttrMainPlayer::*value, int event>
    void Note(uint32_t now) {
        if (std::exchange(this->*value, now) != now)
            SendEvent(event);
    }

    std::unique_ptr<IMainPlayerOperations> m_operations;
    std::unique_ptr<IMainPlayerWays> m_ways;
    Callback<void()> m_next; // has him go once his blow has landed
    Ref<SceneObject> m_MainCameraPos;
    bool m_bEntered = false; // his body has stood since he signed in
    bool m_hasQuestMark = false;
    MuCoord m_lastUpdatedPoint; // the last cell that was told
    int m_level = 0, m_circle = 0;
    uint32_t m_battlePower = 0;
    XDynamicAttrMgr m_former; // what the last changes have replaced
};

} // namespace client
