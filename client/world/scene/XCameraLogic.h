// Keeps the camera of the world at the player's side and looking at him, always from the same direction: far away or
// close by, as he likes it. Mounts widen the view, and it can shake. Flat places are seen from above instead.
#pragma once

#include "client/core/Singleton.h"
#include "client/world/grid/TileMap.h"
#include "engine/graphics/Camera.h"

namespace client {

class XCameraLogic : public XSingleton<XCameraLogic> {
    DESCRIBED(XCameraLogic, Object)

public:
    Ref<Camera> mainCamera;

    void Init();
    void Breathe();

    // All the way to the player when above 0, away from him when below.
    void Scroll(float f);

    // By so many degrees, gently; 0 or less brings the usual view back.
    void StrengthCamera(float fieldOfView);
    // The view stays as wide as it is just now.
    void Reset() { m_strengthFieldOfView = 0; }
    void ChangeFOV(float fov);

    // Swings along the camera's own axes, each so far to both sides and so many times a second. Nothing interrupts it,
    // and the camera doesn't follow meanwhile.
    void SetCameraShake(float shakeTime, float shakeXDelta, float shakeYDelta, float shakeZDelta, float shakeXSpeed,
                        float shakeYSpeed, float shakeZSpeed);

    // At a new level, as the game's parameters say.
    void ShakeForLevel();

    // Lets a colour close in from the edges, and takes it away.
    void AddMaskEffect();
    void RemoveMaskEffect();

    // For a painted place of so many tiles, shifted by some more, over whose edges it doesn't look.
    void Camera2D(int mapHeight, int mapWidth, const Vector2& centerOffset);
    void Camera3D();

private:
    void OnEnterGame(int, Arguments) { Scroll(-1); }
    void Follow(float seconds);
    void FollowFlat();
    void Shake(float seconds);
    void ScrollUpdate(float seconds);
    void FovUpdate(float seconds);
    Vector3 CameraOffset() const; // from the player

    float m_originFOV = 0;
    float m_strengthFieldOfView = 0; // that the view is turning to; 0 is none
    float m_scrollDir = 0;
    float m_zoom = 0;       // how near it has come, in units
    Vector3 m_curRotate{0}; // speed of its turning

    float m_shakeTime = 0; // since it began
    float m_shakeEnd = 0;
    Vector3 m_shakeDelta{0}, m_shakeSpeed{0};

    TileMap m_flatMap;
};

} // namespace client
