// What is gathered by hand: herbs, what quests ask for, and the statues of guild wars. While a quest wants it, it
// offers itself to a player who is close, or is gathered at once. How long that takes is the server's business.
#pragma once

#include "client/world/entities/XCharacter.h"

namespace client {

class XGatherObject : public XCharacter {
    DESCRIBED(XGatherObject, XCharacter)

public:
    explicit XGatherObject(uint64_t id);

    // The main player is gathering, or has asked to. A request that nobody answers lapses.
    static inline bool IsGathering = false;
    // By the number in the table of monsters; none while it is out of sight.
    static XGatherObject* GetByStaticId(int id);

    bool IsGathered = false; // scripts say so: it offers itself no more
    uint32_t VestGuildID = 0;
    bool IsGuildWarMon() const { return m_bIsGuildWarMon; }
    void SetIsGuildWarMon(bool isStatue);
    // At its foot.
    void AttachEffect(uint32_t effectId);
    void DeleteEffect(uint32_t effectId);

    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void OnModelLoaded() override;
    void OnDead() override;
    void Breathe() override;
    float GetClickDistance() const override;
    void OnTouchDown(const Vector3& clickPoint) override;

private:
    void ShowBoard();
    void OfferItself();
    bool IsOwnStatue() const;
    void ShowButton(float range);

    static inline double s_lapsesAt = 0; // by the real clock, as the other

    double m_nextCheck = 0;
    bool m_bIsGuildWarMon = false;
};

} // namespace client
