/*
 * Remembers the object's colours when it is created, switches hard between two others during the
 * run and puts the remembered ones back at the end. Reading takes the first part that exists,
 * while writing goes to each part there is, so material and light are also remembered one by one.
 */
#include "client/ui/widgets/TweenColorEx.h"

#include <cmath>

#include "engine/graphics/Renderer.h"

namespace client {

void TweenColorEx::OnCreate() {
    auto* renderer = GetComponent<Renderer>();
    mWidget = Owner().GetComponentBelow<Widget>(true);
    mMat = renderer ? renderer->OwnMaterial() : nullptr;
    mLight = GetComponent<Light>();
    if (mMat)
        m_materialColor = mMat->MainColor();
    if (mLight)
        m_lightColor = mLight->color;
    // Without a part to read, src keeps the value it already has.
    if (mWidget || mMat || mLight)
        src = GetColor();
    m_color = src;
}

Color TweenColorEx::GetColor() const {
    if (mWidget)
        return mWidget->GetColor();
    if (mLight)
        return mLight->color;
    return mMat ? mMat->MainColor() : Color{0, 0, 0, 1};
}

void TweenColorEx::SetColor(const Color& color) {
    if (mWidget)
        mWidget->SetColor(color);
    if (mMat)
        mMat->SetMainColor(color);
    SetLightColor(color);
}

void TweenColorEx::SetLightColor(const Color& color) {
    constexpr float dark = 0.01f;
    if (!mLight)
        return;
    mLight->color = color;
    mLight->SetEnabled(color.r + color.g + color.b > dark);
}

void TweenColorEx::Restore() {
    SetColor(src);
    // An unchanged src means that no other end colour was asked for, so material and light get
    // back their own colours, which may differ from the widget's.
    if (src != m_color)
        return;
    if (mMat)
        mMat->SetMainColor(m_materialColor);
    SetLightColor(m_lightColor);
}

void TweenColorEx::Apply(float share, bool isFinished) {
    if (isFinished)
        return Restore();
    // With repeat at 3, a share of 0.2 gives 0 and shows `to`, 0.5 gives 1 and shows `from`, and
    // 0.8 gives 2 and shows `to` again.
    bool isOdd = std::fmod(std::floor(share * static_cast<float>(repeat)), 2.0f) != 0;
    SetColor(isOdd ? from : to);
}

ColorTween* TweenColorEx::Begin(SceneObject& object, float duration, const Color& color) {
    return ColorTween::Begin(object, duration, color);
}

DESCRIBE(TweenColorEx) {
    FIELD(from);
    FIELD(to);
    FIELD(repeat);
    FIELD(src);
    FIELD(mWidget);
    FIELD(mMat);
    FIELD(mLight);
    PROPERTY(color, GetColor, SetColor);
    METHOD(Begin);
}

} // namespace client
