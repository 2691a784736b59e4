// The user's own character. There is one as long as the program runs, and each sign-in fills it anew.
#pragma once

#include "client/world/entities/XPlayer.h"

namespace client {

class XMainPlayer : public XPlayer {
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
    Vector3 LastMovePos{0}; // where the server put him last

    // --- His life ---
    bool IsEnter() const { return m_bEntered; }
    void OnLogin(); // as if nobody had played before
    void OnMainPlayerAppear();
    void Destroy() override;
    void OnLevelLoaded(int levelId, int sceneType) override;
    void OnModelLoaded() override;
    void OnWeaponLoaded() override;
    void OnTouchDown(const Vector3&) override {} // touching himself does nothing
    void StopMove() override;
    void ForceSetPosition(const Vector3& pos, const Vector3& dir, bool isTransfor) override;
    // The server's answer to his own charge.
    bool OnServerResRapidMove(float x, float z);
    void onHPLost(int64_t lost) override;

    // --- What only he has ---
    int64_t Exp() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_EXP, EPD::PROP_ACTOR_EXP2); }
    int64_t MaxExp() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_MAX_EXP, EPD::PROP_ACTOR_MAX_EXP2); }
    int64_t BindCoin() const { return m_DynamicAttrs.GetLong(EPD::PROP_ACTOR_BIND_COIN, EPD::PROP_ACTOR_BIND_COIN2); }
    uint32_t YuanBao() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_YUANBAO); }
    uint32_t Bind_YuanBao() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_BIND_YUANBAO); }
    uint32_t BattlePower() const { return m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_BATTLE_POWER); }

protected:
    bool ApplyAttribute(int id) override;
    void Forget() override;

private:
    bool m_bEntered = false; // his body has stood since he signed in
    int m_level = 0, m_circle = 0;
    uint32_t m_battlePower = 0;
};

} // namespace client
