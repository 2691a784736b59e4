// Moves and shakes the camera of the world for stories. It stands on the camera itself; where there is none, nothing
// moves, and who waits for the end hears of it at once.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Callback.h"

namespace client {

class CameraControl : public Component {
    DESCRIBED(CameraControl, Component)

public:
    static CameraControl* Instance();

    // Remembers where the camera is, for `NormalCamera`.
    static void StoryStart();
    // Back there, and to the player's side with the next frame. A move that goes on stops without a word.
    static void NormalCamera();
    // Gently to a place in the world and to these angles, each within its time. One that goes on isn't turned away: who
    // asks meanwhile hears of its end, too.
    static void CameraDamp(const Vector3& _position, const Vector3& _rotation, float _moveTime, float _rotateTime,
                           Callback<void()> OnDone = {});
    // For so many seconds; by so many degrees, and by `distance` at first. The last third fades by `decay` in each
    // frame. Several shakes are averaged.
    static void Shake(float numberOfShakes, const Vector3& shakeAmount, const Vector3& rotationAmount, float distance,
                      float speed, float decay, bool multiplyByTimeScale, Callback<void()> callback = {});
    // As the fields below say.
    static void Shake(Callback<void()> callback = {});
    // At once, or gently within so many seconds. Nobody hears of it.
    static void CancelShake(float time = 0);
    static bool isShaking() { return Instance() && Instance()->IsShaking(); }
    static bool isCancelling() { return Instance() && Instance()->IsCancelling(); }

    float numberOfShakes = 1.5f; // seconds
    Vector3 shakeAmount{1, 1, 0};
    Vector3 rotationAmount{1, 1, 0}; // degrees
    float distance = 0.1f;
    float speed = 30; // of the wave, in radians a second
    float decay = 0.2f;
    bool multiplyByTimeScale = true;

    CallbackList<void()> cameraShakeStarted;       // the first of several
    CallbackList<void()> allCameraShakesCompleted; // the last of them

    static constexpr int NONE = 0, CAMERA_DAMP = 2;
    int CurrentState() const { return m_isMoving ? CAMERA_DAMP : NONE; }
    // From the first move of a story until `NormalCamera`: nobody else may move the camera.
    bool HoldsCamera() const { return m_holdsCamera; }
    bool IsShaking() const { return !m_shakes.empty() || IsCancelling(); }
    bool IsCancelling() const { return m_cancelTime > 0; }

    void OnCreate() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    struct Move {
        Vector3 position{0}, angles{0};
        float moveTime = 0, rotateTime = 0;
        double begin = 0;
        CallbackList<void()> done;
        Vector3 moveSpeed{0}, rotateSpeed{0};
    };
    struct ShakeState {
        float length, distance, speed, decay, scale;
        Vector3 amount, rotationAmount, signs;
        double begin;
        Callback<void()> done;
        float strength = 1; // of the rotation
        Vector3 shakePosition{0};
        Quaternion shakeRotation{1, 0, 0, 0};

        bool IsOver() const;
        void Sway();
    };

    void MoveOn();
    void ShakeOn();
    void FadeOut();
    // The picture moves; the camera's object stays where it is.
    void ShowShaken(const Vector3& offset, const Quaternion& rotation);

    Ref<Camera> m_camera;
    Vector3 m_normalPosition{0}, m_normalRotation{0}; // local ones

    bool m_holdsCamera = false;
    bool m_isMoving = false;
    Move m_move;

    std::vector<ShakeState> m_shakes;
    Vector3 m_shownOffset{0};
    Quaternion m_shownRotation{1, 0, 0, 0};
    float m_cancelTime = 0, m_cancelled = 0; // seconds that the end of all shakes takes, and took by now
};

} // namespace client
