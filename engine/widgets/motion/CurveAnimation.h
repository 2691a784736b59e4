// Numbered curves that move, scale or fade an object together. It starts anew whenever it is enabled, and disables
// itself when the longest of its switched on curves has ended.
#pragma once

#include "engine/animation/Curve.h"
#include "engine/objects/SceneObject.h"

namespace engine {

enum class CurveTarget {
    MoveX, // from where the object stands at the start
    MoveY,
    MoveZ,
    ScaleX,
    ScaleY,
    Scale, // in all directions
    Fade   // the opacity of the widget or panel
};

struct AnimatedCurve {
    static void Describe(ClassBuilder<AnimatedCurve>& self);

    CurveTarget target = CurveTarget::MoveY;
    Curve curve;      // over seconds
    float factor = 1; // the curve's values are multiplied by it
    bool isOn = true;
};

class CurveAnimation : public Component {
    DESCRIBED(CurveAnimation, Component)

public:
    std::vector<AnimatedCurve> curves;
    bool destroysAtEnd = false; // the object
    bool usesRealTime = false;
    CallbackList<void(CurveAnimation*)> onFinished;

    void SetCurveOn(int index, bool on);
    void Restart();

    void OnEnable() override;
    void OnDisable() override;

private:
    void Advance(float seconds);
    void Apply();
    static void RunAll();

    float m_time = 0;
    bool m_isFresh = true;
    Vector3 m_start{0};
};

} // namespace engine
