// The cart that the player escorts to somebody in another town, within a time limit. With auto-follow on, he stays near
// it: he leads while it is close, waits when it falls behind, and goes back when he has lost it.
//
// Scripts know when an escort begins and ends. They fill this and call Breathe for as long as it goes on
// (content/luas/Escort.lua).
#pragma once

#include <cstdint>

#include "client/core/Singleton.h"
#include "client/world/entities/XGameObject.h"

namespace client {

class XDartTaskManager : public XSingleton<XDartTaskManager> {
    DESCRIBED(XDartTaskManager, Object)

public:
    XDartTaskManager();

    bool isMeDarting = false; // he escorts one now
    uint64_t dartHandle = 0;
    int SrcNpcId = 0, DesNpcId = 0; // rows of the table RefreshNpc
    int DartQuality = -1;
    bool HasBuyDartProtect = false;
    int sceneId = 0, posX = 0, posY = 0; // where the cart was last
    bool isDartTransmit = false;         // he waits to be taken near the one who gives carts away

    // Beyond the first he goes back, below the second he leads on, and from the third on he waits.
    static inline float FindDartDistance = 7, ToDartDistance = 2.8f, StopDistance = 6.5f;

    bool isAutoDarting() const { return m_isAutoDarting; }
    void SetAutoDarting(bool isOn);
    // Seconds left by the server's clock, as shown last. Below 0 the escort is over.
    int DartCountDownTick() const { return m_secondsLeft; }
    void SetDartCountDownTick(int seconds);

    void ClearData(); // it is over
    void Breathe();
    void StartAutoDart(); // one decision where to go
    float GetDartDistance();
    void FindDart();
    void OnStartAutoDart();
    void TalkToNpc(); // goes to the one who gives carts away
    void UpdateCountDown();
    void OnTeleported(bool isThere);

private:
    void onJoyStickMove(Vector2 direction);
    void WalkTo(const Vector3& goal, int scene);
    void EndWalk();

    bool m_isAutoDarting = false, m_isGoingBack = false;
    Ref<XGameObject> m_dart; // none while it is out of sight
    int m_secondsLeft = 0;
    int64_t m_ends = 0;    // by the server's clock
    float CurrentTick = 0; // when the time was shown last, for scripts alone
    // His last walk. Without a scene, there is none.
    Vector3 m_goal{0};
    int m_goalScene = 0;
    double m_walksAgainAt = 0;
};

} // namespace client
