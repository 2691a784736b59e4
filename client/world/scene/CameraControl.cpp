/*
 * Moves the camera object toward a story's target and sways the picture on top of it. The static
 * calls find the one instance and mostly note what is wanted in m_move, m_shakes and m_cancelTime;
 * OnLateFrame then carries it out, frame by frame. Moves change the object's own position and
 * angles, while shakes and their fading change only the view matrix, so the two can run together.
 */
#include "client/world/scene/CameraControl.h"

#include <glm/gtc/matrix_transform.hpp>

#include "client/core/Helper.h"
#include "engine/animation/Damping.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace {

Ref<CameraControl> g_instance;

// The same angle, at most half a turn away from where the camera looks.
float NearestAngle(float angle, float current) {
    // With the camera at 10 degrees and a target of 350, 340 / 360 rounds to 1 and the target
    // becomes -10: a turn of 20 degrees instead of 340.
    return angle - 360 * std::round((angle - current) / 360);
}

Quaternion Average(const std::vector<Quaternion>& rotations) {
    constexpr float tooShort = 0.0001f;
    Quaternion sum(0, 0, 0, 0);
    // A quaternion and its negative are the same rotation, so each is flipped to the side of the
    // sum; otherwise like ones could cancel out. The first meets a zero sum and is subtracted,
    // which changes nothing about its rotation.
    for (const Quaternion& rotation : rotations)
        sum = glm::dot(sum, rotation) > 0 ? sum + rotation : sum - rotation;
    // Too short a sum has no usable direction. The fallback needs at least one rotation in the
    // list.
    return glm::length(sum) > tooShort ? glm::normalize(sum) : rotations.front();
}

} // namespace

CameraControl* CameraControl::Instance() {
    return g_instance.Get();
}

void CameraControl::OnCreate() {
    g_instance = this;
    m_camera = GetComponent<Camera>();
}

// The application takes it along when it ends; on its own, the camera must never go.
void CameraControl::OnDestroy() {
    if (!Owner().Parent())
        Helper::LogError(" this is a log, main camera destroyed");
}

void CameraControl::OnLateFrame() {
    if (!m_camera)
        return;
    // The move comes first, because a shake builds on the view from where the camera then stands.
    if (m_isMoving)
        MoveOn();
    if (IsCancelling())
        FadeOut();
    else if (!m_shakes.empty())
        ShakeOn();
}

// --- Moves ---

void CameraControl::StoryStart() {
    CameraControl* control = Instance();
    if (!control)
        return;
    control->m_normalPosition = control->Owner().LocalPosition();
    control->m_normalRotation = control->Owner().LocalEuler();
}

void CameraControl::NormalCamera() {
    CameraControl* control = Instance();
    if (!control)
        return;
    control->Owner().SetLocalEuler(control->m_normalRotation);
    control->Owner().SetLocalPosition(control->m_normalPosition);
    // The callbacks of a stopped move stay in m_move until the next CameraDamp replaces it whole.
    control->m_isMoving = control->m_holdsCamera = false;
}

void CameraControl::CameraDamp(const Vector3& _position, const Vector3& _rotation, float _moveTime, float _rotateTime,
                               Callback<void()> OnDone) {
    CameraControl* control = Instance();
    if (!control)
        return OnDone();
    // A running move keeps its target and times; a later request adds only its callback. A new one
    // also starts with zero speeds.
    if (!control->m_isMoving)
        control->m_move = {_position, _rotation, _moveTime, _rotateTime, Frame::Time()};
    control->m_move.done.Add(std::move(OnDone));
    control->m_isMoving = control->m_holdsCamera = true;
}

// The times shrink, so that it closes in ever faster.
void CameraControl::MoveOn() {
    auto passed = static_cast<float>(Frame::Time() - m_move.begin);
    auto delta = static_cast<float>(Frame::Delta());
    SceneObject& camera = Owner();
    // The longer time decides. The end is set exactly, as damping only approaches it.
    if (passed >= std::max(m_move.moveTime, m_move.rotateTime)) {
        camera.SetPosition(m_move.position);
        camera.SetEuler(m_move.angles);
        m_isMoving = false;
        // The flag is cleared and the list taken out before the calls, so a callback that asks for
        // another move starts a fresh one instead of joining this one.
        CallbackList<void()> done = std::move(m_move.done); // may begin the next
        return done();
    }
    Vector3 current = camera.Euler(), target = m_move.angles;
    for (int axis = 0; axis < 3; ++axis)
        target[axis] = NearestAngle(target[axis], current[axis]);
    // With 1 second to move and 3 to rotate, the move has -1 left after 2 seconds, hence the floor
    // at 0.
    camera.SetPosition(
        Damp(camera.Position(), m_move.position, m_move.moveSpeed, std::max(m_move.moveTime - passed, 0.0f), delta));
    camera.SetEuler(Damp(current, target, m_move.rotateSpeed, std::max(m_move.rotateTime - passed, 0.0f), delta));
}

// --- Shakes ---

void CameraControl::Shake(Callback<void()> callback) {
    if (CameraControl* own = Instance())
        Shake(own->numberOfShakes, own->shakeAmount, own->rotationAmount, own->distance, own->speed, own->decay,
              own->multiplyByTimeScale, std::move(callback));
    else
        callback();
}

void CameraControl::Shake(float numberOfShakes, const Vector3& shakeAmount, const Vector3& rotationAmount,
                          float distance, float speed, float decay, bool multiplyByTimeScale,
                          Callback<void()> callback) {
    CameraControl* control = Instance();
    if (!control)
        return callback();
    // Asked before the shake is added. A fade counts as shaking, so a shake that begins during one
    // doesn't raise cameraShakeStarted.
    bool isFirst = !control->IsShaking();
    float scale = multiplyByTimeScale ? static_cast<float>(Frame::TimeScale()) : 1;
    Vector3 signs = glm::sign(Random::InSphere() - 0.5f);
    control->m_shakes.push_back({numberOfShakes, distance, speed, std::clamp(decay, 0.0f, 1.0f), scale, shakeAmount,
                                 rotationAmount, signs, Frame::Time(), std::move(callback)});
    if (isFirst)
        control->cameraShakeStarted();
}

// Time ends a shake, and so does either part once it has faded. By the default distance 0.1 and
// decay 0.2, the shift gets there after 21 fading frames, the rotation after 31. A distance of 0
// doesn't count as faded, so that a shake may only rotate.
bool CameraControl::ShakeState::IsOver() const {
    constexpr float minShakeValue = 0.001f, minRotationValue = 0.001f;
    const Vector3 none(0);
    return Frame::Time() - begin >= length || (rotationAmount != none && strength <= minRotationValue) ||
           (amount != none && distance != 0 && std::abs(distance) <= minShakeValue);
}

void CameraControl::ShakeState::Sway() {
    constexpr float fadesFrom = 0.7f; // of its length
    auto passed = static_cast<float>(Frame::Time() - begin);
    float sine = std::sin(passed * speed), cosine = std::cos(passed * speed);
    shakePosition = signs * Vector3(sine, cosine, sine) * amount * distance * scale;
    shakeRotation = FromEuler(signs * Vector3(cosine, sine, cosine) * rotationAmount * strength * scale);
    if (passed > fadesFrom * length) {
        distance *= 1 - decay;
        strength *= 1 - decay;
    }
}

void CameraControl::ShakeOn() {
    // Callbacks wait until the list and the view are settled, since one may start a shake and so
    // change m_shakes.
    std::vector<Callback<void()>> ended;
    std::erase_if(m_shakes, [&](const ShakeState& shake) {
        if (shake.IsOver())
            ended.push_back(shake.done);
        return shake.IsOver();
    });
    Vector3 offset(0);
    std::vector<Quaternion> rotations;
    for (ShakeState& shake : m_shakes) {
        shake.Sway();
        // Each shake adds its share: shifts of 0.1 and 0.3 give an offset of -0.2.
        offset -= shake.shakePosition / static_cast<float>(m_shakes.size());
        rotations.push_back(shake.shakeRotation);
    }
    if (m_shakes.empty()) {
        m_camera->HandBackViewMatrix();
        allCameraShakesCompleted();
    } else {
        ShowShaken(offset, Average(rotations));
    }
    for (const Callback<void()>& done : ended)
        done();
}

void CameraControl::ShowShaken(const Vector3& offset, const Quaternion& rotation) {
    m_shownOffset = offset;
    m_shownRotation = rotation;
    // Without this, the new shift would be put on top of the last shaken matrix, and the shifts
    // would add up from frame to frame.
    m_camera->HandBackViewMatrix();
    Matrix4 shaken = glm::translate(Matrix4(1), offset) * glm::mat4_cast(rotation);
    m_camera->OverrideViewMatrix(shaken * m_camera->ViewMatrix());
}

void CameraControl::CancelShake(float time) {
    CameraControl* control = Instance();
    // During a fade, another cancel is ignored along with its time.
    if (!control || !control->IsShaking() || control->IsCancelling())
        return;
    control->m_shakes.clear();
    control->m_cancelTime = time;
    control->m_cancelled = 0;
    if (time <= 0 && control->m_camera)
        control->m_camera->HandBackViewMatrix();
}

// A shake that begins meanwhile takes over with the next frame.
void CameraControl::FadeOut() {
    // Taken before the time is added, so the fade begins with the full last picture. The division
    // holds because this runs only while m_cancelTime is above 0.
    float share = m_cancelled / m_cancelTime;
    m_cancelled += static_cast<float>(Frame::Delta());
    if (share >= 1 || !m_shakes.empty()) {
        m_cancelTime = 0;
        return m_camera->HandBackViewMatrix();
    }
    Vector3 offset = m_shownOffset;
    Quaternion rotation = m_shownRotation;
    ShowShaken(offset * (1 - share), glm::slerp(rotation, Quaternion(1, 0, 0, 0), share));
    // ShowShaken has overwritten these. Put back, they let each share apply to the picture at the
    // cancel: half way through, an offset of 1 is 0.5, not half of something already reduced.
    m_shownOffset = offset;
    m_shownRotation = rotation;
}

DESCRIBE(CameraControl) {
    METHOD(Instance);
    METHOD(StoryStart);
    METHOD(NormalCamera);
    METHOD(CameraDamp);
    METHOD(CancelShake);
    OVERLOAD(Shake, void (*)(float, const Vector3&, const Vector3&, float, float, float, bool, Callback<void()>));
    METHOD(isShaking);
    METHOD(isCancelling);
    self.Property<&CameraControl::CurrentState>("CurrentState");
    FIELD(numberOfShakes);
    FIELD(shakeAmount);
    FIELD(rotationAmount);
    FIELD(distance);
    FIELD(speed);
    FIELD(decay);
    FIELD(multiplyByTimeScale);
    FIELD(cameraShakeStarted);
    FIELD(allCameraShakesCompleted);
}

} // namespace client
