/*
 * Keeps at most one effect standing in a window, 50 units nearer on z than its place, and also
 * starts one-shot effects that nobody holds on to.
 */
#include "client/presentation/effects/WindowEffect.h"

#include "client/toolbox/GlobalData.h"

namespace client {

namespace {

constexpr int waiting = 10; // used instances, for the next time

void Place(X3dEffect& effect, SceneObject& parent, const Vector3& place) {
    constexpr float inFront = -50;
    effect.SetParent(&parent);
    effect.SetLocalPosition(place + Vector3(0, 0, inFront));
    effect.SetScale(Vector3(1));
    effect.SetLayer(Global3dDefine::Layer_UI_2D);
}

} // namespace

void WindowEffect::Show(uint32_t id, SceneObject& parent, const Vector3& place) {
    if (m_effect)
        return;
    m_effect = new X3dEffect(id, false, waiting);
    Place(*m_effect, parent, place);
}

void WindowEffect::SetVisible(bool isVisible) {
    if (m_effect)
        m_effect->SetEffectShow(isVisible);
}

void WindowEffect::End() {
    if (m_effect)
        m_effect->DestroyObject(true);
    m_effect = nullptr;
}

void WindowEffect::Play(uint32_t id, SceneObject& parent, const Callback<void(X3dEffect*)>& ended) {
    // Nothing here keeps the new effect: with autoDestory on, its own clock ends it and `ended` is
    // told then.
    Place(*new X3dEffect(ended, id, true), parent, Vector3(0));
}

} // namespace client
