// Monsters, bosses, and images of players who are away (race 16), which count as players. Their looks come from the
// table of monsters once their body stands.
#pragma once

#include "client/world/entities/XCharacter.h"

namespace client {

class XMonster : public XCharacter {
    DESCRIBED(XMonster, XCharacter)

public:
    static constexpr uint32_t MonsterSelectEffect = 300016, BossSelectEffect = 300017;
    static constexpr int offlinePlayer = 16;

    explicit XMonster(uint64_t id);

    bool DenyBeAttack = false; // automatic combat leaves it alone
    uint32_t OfflineActorID = 0;
    int Race() const { return m_nRace; }
    void SetRace(int race);
    bool IsBoss() const;
    // What some boss drops will be his, and the boss is still alive.
    static bool OwnsLoot(const XGameObject& player);
    // All around the player, but for bosses and images of players.
    static void HideAll(bool isHidden);
    EHeadBoard_Type HeadBoardType() const override {
        return m_nRace == offlinePlayer ? EHeadBoard_Type::EHeadBoard_Type_Player
                                        : EHeadBoard_Type::EHeadBoard_Type_Monster;
    }

    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void DisAppear() override;
    void OnModelLoaded() override;
    void OnDeadEvent() override;
    void OnRebornEvent() override { HearTaps(); }
    void OnTouchDown(const Vector3& clickPoint) override;
    void ShowCreatureInfo(const Vector3& click) override;
    void OnCancelSelect() override;
    void BeHit() override;

private:
    const XCfgMonster* Row() const;
    void HearTaps();

    int m_nRace = 0;
    double m_lastHitTime = 0; // that it flinched at
};

} // namespace client
