// Blinks between two colours, then gives its object back the colour that it had: to its widget, the first one on it or
// below, to its own model and to its own light.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/materials/Material.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Widget.h"

namespace client {

class TweenColorEx : public Tween {
    DESCRIBED(TweenColorEx, Tween)

public:
    Color from;
    Color to;
    int32_t repeat = 3; // how often it changes colour in a run; it begins with `to`
    Color src;          // in the end; whoever sets another one has all parts take it

    Ref<Widget> mWidget;
    Ref<Material> mMat;
    Ref<Light> mLight;

    // Of the widget, or else of the light, or else of the model; black without any.
    Color GetColor() const;
    // A light without colour goes out.
    void SetColor(const Color& color);

    // A plain change to another colour.
    static ColorTween* Begin(SceneObject& object, float duration, const Color& color);

    void OnCreate() override;

protected:
    void Apply(float share, bool isFinished) override;

private:
    void SetLightColor(const Color& color);
    void Restore();

    // As they were found.
    Color m_color;
    Color m_materialColor;
    Color m_lightColor;
};

} // namespace client
