/*
 * Cuts particles off by giving them copies of their materials that carry a clipping shader and the
 * panel's visible rectangle. Requests gather in a static queue, and a frame later each goes to the
 * component on the panel around it, which is added if there is none. The component owns its
 * copies, one for each source material, and updates their rectangle in late frames while it has
 * some. The static list of components lets one panel recognise copies that another has made.
 * Source materials have to be back on the particles before the copies are freed.
 */
#include "client/presentation/effects/ClipParticle.h"

#include <algorithm>

#include "client/presentation/assets/X3dModel.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Routine.h"

namespace client {

namespace {

// The shared scroll material lends its shader if there is one; otherwise the shader is looked up
// by name.
Shader* ClippingShader() {
    const Material* shared = X3dModel::GetAdditiveScrollMaterial();
    return shared ? shared->GetShader() : Shader::Find("Particles/Additive ScrollView");
}

} // namespace

// --- Whoever asks for it ---

void ClipParticle::StaticClipParticle(SceneObject* go) {
    if (!go)
        return;
    std::erase_if(m_StaticClipGo, [](const Ref<SceneObject>& waiting) { return !waiting; });
    // Only a request that finds the queue empty orders the call; those that follow go along with
    // it.
    if (m_StaticClipGo.empty())
        Frame::CallAfter(1, Callback<void()>(ClipQueued));
    m_StaticClipGo.push_back(go);
}

void ClipParticle::ClipQueued() {
    // The queue is taken out whole, so a request made during the loop starts a new queue with a
    // call of its own.
    for (const Ref<SceneObject>& go : std::exchange(m_StaticClipGo, {})) {
        Panel* panel = go ? Panel::Of(*go) : nullptr;
        if (!panel || !panel->VisibleArea())
            continue;
        auto* clip = panel->GetComponent<ClipParticle>();
        if (!clip) {
            clip = panel->Owner().AddComponent<ClipParticle>();
            // Only for a new component: Init on one at work would give back all that it clips
            // already.
            clip->Init();
        }
        clip->Clip(go.Get(), false);
    }
}

// --- The panel's component ---

void ClipParticle::OnCreate() {
    s_all.push_back(this);
}

void ClipParticle::OnDestroy() {
    GiveBack();
    std::erase(s_all, this);
}

void ClipParticle::Init() {
    GiveBack();
    _panel = GetComponent<Panel>();
    // There is nothing to follow yet; Clip enables it once there is a copy.
    SetEnabled(false);
}

// What has left the panel goes on without it.
void ClipParticle::GiveBack() {
    for (const Ref<SceneObject>& go : std::exchange(mGOs, {})) {
        if (!go)
            continue;
        for (ParticleSystem* particles : go->GetComponentsBelow<ParticleSystem>(true)) {
            for (const Copy& copy : materialDic) {
                if (particles->FirstMaterial() == copy.clipped.get())
                    particles->SetFirstMaterial(copy.source.Get());
            }
        }
    }
    // Clearing frees the copies, so it comes after the loop that takes them off the particles.
    materialDic.clear();
}

void ClipParticle::Clip(SceneObject* go, bool turnsMeshes) {
    if (!_panel)
        return;
    if (!go)
        go = &Owner();
    std::erase_if(mGOs, [](const Ref<SceneObject>& known) { return !known; });
    if (std::find(mGOs.begin(), mGOs.end(), go) == mGOs.end())
        mGOs.push_back(go);
    for (ParticleSystem* particles : go->GetComponentsBelow<ParticleSystem>()) {
        if (turnsMeshes)
            particles->look = ParticleLook::Billboard;
        // A copy is traced back to its source first, so particles that come from another panel get
        // this panel's copy, not a copy of a copy.
        if (Material* source = SourceOf(particles->FirstMaterial()))
            particles->SetFirstMaterial(CopyOf(*source));
    }
    // A due refresh keeps the component enabled even without copies, since OnLateFrame is what
    // carries it out.
    SetEnabled(m_isRefreshDue || !materialDic.empty());
}

void ClipParticle::ClipParticleInThisNew(SceneObject* go) {
    bClipParticleInThisNew = true;
    Clip(go, false);
}

// Of a copy that this panel or another one has made, what it was made from.
Material* ClipParticle::SourceOf(Material* material) {
    for (const ClipParticle* clip : s_all) {
        for (const Copy& copy : clip->materialDic) {
            // When the source is gone, the copy stands for itself; CopyOf finds it again by its
            // clipped material if it belongs to this panel.
            if (copy.clipped.get() == material)
                return copy.source ? copy.source.Get() : material;
        }
    }
    return material;
}

Material* ClipParticle::CopyOf(Material& source) {
    for (const Copy& copy : materialDic) {
        if (copy.source == &source || copy.clipped.get() == &source)
            return copy.clipped.get();
    }
    Copy& copy = materialDic.emplace_back(Copy{&source, Material::Copy(source)});
    copy.clipped->SetShader(ClippingShader());
    // Without copies the panel was not followed, so the stored rectangle may be old by now.
    if (materialDic.size() == 1)
        FollowPanel();
    // FollowPanel does nothing when the rectangle is unchanged, so a new copy has to be given it
    // here.
    ShowRectangle(*copy.clipped);
    return copy.clipped.get();
}

// --- Its rectangle ---

void ClipParticle::OnLateFrame() {
    if (std::exchange(m_isRefreshDue, false))
        ClipAgain();
    FollowPanel();
    SetEnabled(!materialDic.empty());
}

// Lists scroll, and windows grow while they open.
void ClipParticle::FollowPanel() {
    constexpr float everywhere = 1e9f;
    // Without a visible area these bounds remain, and they are too wide to cut anything.
    Vector4 rectangle(-everywhere, -everywhere, everywhere, everywhere);
    if (std::optional<ClipRectangle> area = _panel ? _panel->VisibleArea() : std::nullopt) {
        // Opposite corners from centre and size: centre (0, 0) and size (200, 100) give (-100,
        // -50) and (100, 50) on the panel, which are then turned into world coordinates.
        Vector3 low = Owner().PointToWorld(Vector3(area->center - area->size / 2.0f, 0));
        Vector3 high = Owner().PointToWorld(Vector3(area->center + area->size / 2.0f, 0));
        rectangle = {low.x, low.y, high.x, high.y};
    }
    if (rectangle == m_rectangle)
        return;
    m_rectangle = rectangle;
    for (const Copy& copy : materialDic)
        ShowRectangle(*copy.clipped);
}

void ClipParticle::ShowRectangle(Material& material) const {
    material.SetNumber("_MinX", m_rectangle.x);
    material.SetNumber("_MinY", m_rectangle.y);
    material.SetNumber("_MaxX", m_rectangle.z);
    material.SetNumber("_MaxY", m_rectangle.w);
}

void ClipParticle::Refresh(float latetime) {
    StartRoutine(RefreshLater(latetime));
}

Routine ClipParticle::RefreshLater(float seconds) {
    co_await Seconds(seconds);
    // Only marks the refresh; the clipping itself happens in the next late frame, for which the
    // component must be enabled.
    m_isRefreshDue = true;
    SetEnabled(true);
}

void ClipParticle::ClipAgain() {
    if (bClipParticleInThisNew) {
        // Loops over a copy of the list, because Clip erases from mGOs and may add to it.
        for (const Ref<SceneObject>& go : std::vector(mGOs)) {
            if (go)
                Clip(go.Get(), false);
        }
    }
    Clip(nullptr, true);
}

DESCRIBE(ClipParticle) {
    self.Field<&Self::_panel>("_panel").readOnly = true;
    METHOD(Init);
    METHOD(ClipParticleInThis);
    METHOD(ClipParticleInThisNew);
    METHOD(Refresh);
    METHOD(StaticClipParticle);
}

} // namespace client
