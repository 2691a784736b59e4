// The usual tweens. `Begin` runs one from what the object shows now to a new value.
#pragma once

#include "engine/widgets/motion/Tween.h"

namespace engine {

class PositionTween : public Tween {
    DESCRIBED(PositionTween, Tween)

public:
    Vector3 from{0};
    Vector3 to{0};
    bool inWorld = false; // else in the parent's space

    static PositionTween* Begin(SceneObject& object, float duration, const Vector3& to);

protected:
    void Apply(float share, bool isFinished) override;
};

// Blends the three angles as numbers, so 0 to 360 is a full turn.
class RotationTween : public Tween {
    DESCRIBED(RotationTween, Tween)

public:
    Vector3 from{0};
    Vector3 to{0};

    static RotationTween* Begin(SceneObject& object, float duration, const Vector3& to);

protected:
    void Apply(float share, bool isFinished) override;
};

class ScaleTween : public Tween {
    DESCRIBED(ScaleTween, Tween)

public:
    Vector3 from{1};
    Vector3 to{1};

    static ScaleTween* Begin(SceneObject& object, float duration, const Vector3& to);

protected:
    void Apply(float share, bool isFinished) override;
};

// The opacity of the object's panel, or else of its widget or the first one below, or else of its model.
class AlphaTween : public Tween {
    DESCRIBED(AlphaTween, Tween)

public:
    float from = 1;
    float to = 1;

    static AlphaTween* Begin(SceneObject& object, float duration, float to);

protected:
    void Apply(float share, bool isFinished) override;
};

// Of the object's widget or the first one below, or else of its model.
class ColorTween : public Tween {
    DESCRIBED(ColorTween, Tween)

public:
    Color from;
    Color to;

    static ColorTween* Begin(SceneObject& object, float duration, const Color& to);

protected:
    void Apply(float share, bool isFinished) override;
};

// Width and height of the object's widget.
class SizeTween : public Tween {
    DESCRIBED(SizeTween, Tween)

public:
    Vector2 from{100, 100};
    Vector2 to{100, 100};

    static SizeTween* Begin(SceneObject& object, float duration, const Vector2& to);

protected:
    void Apply(float share, bool isFinished) override;
};

// A number for whoever listens.
class ValueTween : public Tween {
    DESCRIBED(ValueTween, Tween)

public:
    float from = 0;
    float to = 1;
    CallbackList<void(float)> onValue;

    static ValueTween* Begin(SceneObject& object, float duration, float from, float to, Callback<void(float)> onValue);

protected:
    void Apply(float share, bool isFinished) override;
};

// Along points in the parent's space, each part of the way at the same speed.
class PathTween : public Tween {
    DESCRIBED(PathTween, Tween)

public:
    std::vector<Vector3> points;

    static PathTween* Begin(SceneObject& object, float duration, std::vector<Vector3> points);

protected:
    void Apply(float share, bool isFinished) override;
};

} // namespace engine
