// Cuts particles off at the edge of the list in which they stand, as the list does with its widgets. Whoever shows an
// effect in a window asks for it once the effect is shown; where no list is around it, nothing changes:
//
//     ClipParticle::StaticClipParticle(effect->SelfObject.Get());
//
// Particles in lists glow, whatever their material was. The list's panel carries this component, with copies of the
// materials that go with it.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/widgets/Panel.h"

namespace client {

class ClipParticle : public Component {
    DESCRIBED(ClipParticle, Component)

public:
    // Within the next frame, by the panel that is nearest then.
    static void StaticClipParticle(SceneObject* go);

    // --- For windows that put the component on a panel themselves ---
    void Init();
    // What is active below the object, or below the panel; particles that are meshes become pictures.
    void ClipParticleInThis(SceneObject* go) { Clip(go, true); }
    // Leaves them as they are.
    void ClipParticleInThisNew(SceneObject* go);
    // Once more after so many seconds of game time, for a list that was filled anew.
    void Refresh(float latetime);

    void OnCreate() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    struct Copy {
        Ref<Material> source;
        Owned<Material> clipped;
    };

    static void ClipQueued();
    static Material* SourceOf(Material* material);

    void Clip(SceneObject* go, bool turnsMeshes);
    Material* CopyOf(Material& source);
    void GiveBack();
    void ClipAgain();
    void FollowPanel();
    void ShowRectangle(Material& material) const;
    Routine RefreshLater(float seconds);

    static inline std::vector<Ref<SceneObject>> m_StaticClipGo; // wait for the next frame
    static inline std::vector<ClipParticle*> s_all;

    Ref<Panel> _panel;
    std::vector<Copy> materialDic;
    std::vector<Ref<SceneObject>> mGOs; // what it clips
    Vector4 m_rectangle{0};             // in the world: left, bottom, right, top
    bool bClipParticleInThisNew = false;
    bool m_isRefreshDue = false;
};

} // namespace client
