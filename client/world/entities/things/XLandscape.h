// Scenery that the server puts into a place, for ever or for as long as the countdown below its name runs.
#pragma once

#include "client/world/entities/XGameObject.h"

namespace client {

class XLandscape : public XGameObject {
    DESCRIBED(XLandscape, XGameObject)

public:
    explicit XLandscape(uint64_t handle);

    // Seconds, from there down to 0 and a last one for that; 0 starts none. It goes on while nobody sees it.
    void StartTick(int tick, const std::string& name);
    int DisAppearTick() const; // seconds left; below 0 it is over

    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void OnServerReappear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void Breathe() override;

private:
    void SetLeftTime(int seconds);

    std::string m_tickName;
    int m_ticks = 0; // that it began with; 0 is none
    double m_startedAt = 0;
    int m_shownTick = 0;
};

} // namespace client
