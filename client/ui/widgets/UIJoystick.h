// A stick on the screen: a thumb that the player drags about within a circle. It tells how far and where to, as an axis
// that reads (1, 0) fully to the right and (0, 1) fully up, and is nearly transparent while nobody holds it.
//
// Several may lock it, each with a key of his own; it works again when all have unlocked it.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/Sprite.h"

namespace client {

class UIJoystick : public Component {
    DESCRIBED(UIJoystick, Component)

public:
    // Of all sticks. The start comes again with each movement of the finger, the holding in each frame.
    static inline CallbackList<void(UIJoystick*)> On_JoystickMoveStart;
    static inline CallbackList<void(UIJoystick*)> On_JoystickHolding;
    static inline CallbackList<void(UIJoystick*)> On_JoystickMoveEnd;

    const std::string& JoystickName() const { return joystickName; }
    bool IsLimitInCircle() const { return isLimitInCircle; }
    int32_t Radius() const { return radius; }
    float MinAlpha() const { return minAlpha; }
    const Vector2& JoystickAxis() const { return joystickAxis; } // stays after the release
    const Vector2& LastJoystickAxis() const { return lastJoystickAxis; }
    bool IsForBid() const { return !keys.empty(); }
    bool IsHolding() const { return isHolding; }

    // 0 is straight up, a quarter turn to the right.
    float Axis2Angle(bool inDegree) const { return Axis2Angle(joystickAxis, inDegree); }
    static float Axis2Angle(const Vector2& axis, bool inDegree);

    // Locks it, and answers the key that unlocks it.
    std::string ForbidJosystick();
    void ActivizeJosystick(const std::string& key);

    // The size of the pictures; how far the thumb goes stays as it is.
    void SetJoystickSize(int32_t size);
    // A point of the screen as the camera of the current touch sees it.
    static Vector3 ScreenPos_to_UIPos(const Vector2& point);
    // Lets go, as if the finger had left.
    void Reset();

    void OnCreate() override;
    void OnFrame() override;

    void OnPress(bool pressed);
    void OnDrag();

protected:
    // Who derives another stick from this one may tell others instead.
    virtual void TellMoveStart() { On_JoystickMoveStart(this); }
    virtual void TellHolding() { On_JoystickHolding(this); }
    virtual void TellMoveEnd() { On_JoystickMoveEnd(this); }

    std::string joystickName = "stick"; // which its object takes
    bool isLimitInCircle = true;
    int32_t radius = 100; // of the thumb's way, in design pixels
    float minAlpha = 0.3f;
    Ref<Sprite> bg;
    Ref<Sprite> thumb;

private:
    void Light(float alpha);
    void OnFadeOutTween(float alpha);
    void CalculateAxis();

    Ref<Widget> root;
    Vector2 joystickAxis{0, 0};
    Vector2 lastJoystickAxis{0, 0};
    bool isHolding = false;
    std::vector<std::string> keys;
};

} // namespace client
