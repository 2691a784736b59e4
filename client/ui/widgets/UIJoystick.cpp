/*
 * Turns the current touch into an axis and tells listeners of start, holding and end. OnPress and
 * OnDrag get the thumb's place and the axis from CalculateAxis, OnFrame repeats the holding call
 * while isHolding is set, and Reset ends the hold, centres the thumb and starts the fade. While a
 * key is left in the list, presses, drags and holding calls are ignored, yet a release still ends
 * the hold.
 */
#include "client/ui/widgets/UIJoystick.h"

#include "engine/graphics/Camera.h"
#include "engine/objects/Random.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/WidgetTouches.h"

namespace client {

void UIJoystick::OnCreate() {
    Owner().SetName(joystickName);
    root = GetComponent<Widget>();
    for (const Ref<Sprite>& part : {bg, thumb}) {
        if (part)
            part->Owner().SetLocalPosition(Vector3(0));
    }
    // A collider that is already there is left as it is; fitting is switched on only without one.
    if (root && !GetComponent<Collider>())
        root->SetKeepColliderFitted(true);
    Light(minAlpha);
    SetEnabled(true);
}

void UIJoystick::OnPress(bool pressed) {
    if (!pressed) {
        // The axis is taken once more before Reset, so the end call and later readers see where
        // the finger left.
        if (isHolding && !IsForBid())
            CalculateAxis();
        return Reset();
    }
    if (IsForBid() || !IsRunning())
        return;
    Light(1);
    // The axis comes before the start call, whose listeners may read it.
    CalculateAxis();
    isHolding = true;
    TellMoveStart();
}

void UIJoystick::OnDrag() {
    if (!isHolding || IsForBid())
        return;
    CalculateAxis();
    TellMoveStart();
}

void UIJoystick::OnFrame() {
    if (isHolding && !IsForBid())
        TellHolding();
}

void UIJoystick::Reset() {
    // This makes Reset harmless at any time and gives one end call for each hold.
    if (!isHolding)
        return;
    constexpr float fadeTime = 0.5f;
    // Cleared before the end call, so that a listener which calls Reset again returns at once.
    isHolding = false;
    TellMoveEnd();
    if (thumb)
        thumb->Owner().SetLocalPosition(Vector3(0));
    ValueTween::Begin(Owner(), fadeTime, 1, minAlpha, {this, &UIJoystick::OnFadeOutTween});
}

void UIJoystick::Light(float alpha) {
    // The fade of the last release would otherwise go on and make the stick pale under the finger.
    if (auto* fade = GetComponent<ValueTween>())
        fade->SetEnabled(false);
    OnFadeOutTween(alpha);
}

void UIJoystick::OnFadeOutTween(float alpha) {
    if (root)
        root->SetAlpha(alpha);
}

Vector3 UIJoystick::ScreenPos_to_UIPos(const Vector2& point) {
    const WidgetTouch* touch = WidgetTouches::Current();
    if (!touch || !touch->camera)
        return Vector3(0);
    return touch->camera->Owner().PointToLocal(touch->camera->ScreenToWorld(Vector3(point, 0)));
}

void UIJoystick::CalculateAxis() {
    const WidgetTouch* touch = WidgetTouches::Current();
    if (!touch || !touch->camera)
        return;
    // The thumb moves in design pixels, the camera sees far larger units.
    Vector3 finger = touch->camera->Owner().PointToWorld(ScreenPos_to_UIPos(touch->position));
    // The finger is compared with this object's local position, so both have to be in the parent's
    // space.
    if (const SceneObject* parent = Owner().Parent())
        finger = parent->PointToLocal(finger);
    Vector2 offset = Vector2(finger) - Vector2(Owner().LocalPosition());
    auto limit = static_cast<float>(radius);
    // With a radius of 100, an offset of (300, 400) is 500 long and becomes (60, 80), which gives
    // the axis (0.6, 0.8).
    if (isLimitInCircle && glm::length(offset) > limit)
        offset = Normalized(offset) * limit;
    if (thumb)
        thumb->Owner().SetLocalPosition(Vector3(offset, 0));
    lastJoystickAxis = joystickAxis;
    // Without the circle limit the axis can be longer than 1: an offset of 150 at radius 100 reads
    // 1.5. A radius of 0 gives no axis instead of a division by zero.
    joystickAxis = radius > 0 ? offset / limit : Vector2(0);
}

float UIJoystick::Axis2Angle(const Vector2& axis, bool inDegree) {
    // x comes before y here, which puts zero at the top: (0, 1) gives 0 degrees, (1, 0) gives 90
    // and (-1, 0) gives -90.
    float angle = std::atan2(axis.x, axis.y);
    return inDegree ? glm::degrees(angle) : angle;
}

std::string UIJoystick::ForbidJosystick() {
    // Each lock gets its own key, so unlocking with one leaves the locks of others in place.
    return keys.emplace_back(Random::UniqueId());
}

void UIJoystick::ActivizeJosystick(const std::string& key) {
    // A key that isn't in the list changes nothing, so unlocking twice does no harm.
    std::erase(keys, key);
}

void UIJoystick::SetJoystickSize(int32_t size) {
    constexpr float thumbShare = 0.4f;
    if (!root)
        return;
    // The size is half a side: 100 asks for a root of 200 by 200, and the thumb takes 0.4 of that,
    // 80 by 80.
    int side = ToInt(2 * static_cast<float>(size));
    root->SetSize(side, side);
    if (thumb)
        thumb->SetSize(ToInt(static_cast<float>(root->Width()) * thumbShare),
                       ToInt(static_cast<float>(root->Height()) * thumbShare));
}

DESCRIBE(UIJoystick) {
    FIELD(joystickName);
    FIELD(isLimitInCircle);
    FIELD(radius);
    FIELD(minAlpha);
    FIELD(bg);
    FIELD(thumb);
    self.Property<&Self::JoystickName>("JoystickName");
    self.Property<&Self::IsLimitInCircle>("IsLimitInCircle");
    self.Property<&Self::Radius>("Radius");
    self.Property<&Self::MinAlpha>("MinAlpha");
    self.Property<&Self::JoystickAxis>("JoystickAxis");
    self.Property<&Self::LastJoystickAxis>("LastJoystickAxis");
    self.Property<&Self::IsForBid>("IsForBid");
    self.Property<&Self::IsHolding>("IsHolding");
    // Two functions share this name, so each is picked by its full type.
    OVERLOAD(Axis2Angle, float(UIJoystick::*)(bool) const);
    OVERLOAD(Axis2Angle, float (*)(const Vector2&, bool));
    METHOD(ForbidJosystick);
    METHOD(ActivizeJosystick);
    METHOD(SetJoystickSize);
    METHOD(Reset);
    METHOD(OnPress);
    METHOD(OnDrag);
}

} // namespace client
