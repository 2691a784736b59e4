// What the server lays on the ground of a place, such as the rings of light around a gathering. Each is known by its
// index from the moment it is asked for, also while it is still being loaded.
#pragma once

#include <map>

#include "client/core/Singleton.h"
#include "client/presentation/effects/X3dEffect.h"
#include "protocol/ActivitySystem.h"

namespace client {

class MapEffects : public XSingleton<MapEffects> {
    DESCRIBED(MapEffects, Object)

public:
    using Effect = SActivitySystemSendMapEffectStatus::effect_t;

    ~MapEffects() override { Clear(); }

    // One that is there already only comes out of hiding.
    void Show(const Effect& effect);
    void Hide(int index);
    void Remove(int index);

    // Those of the scene before go; what is shown from now on belongs to this one.
    void EnterScene(int sceneId);
    void Clear();

private:
    static SceneObject& Holder();

    int m_sceneId = 0;
    std::map<int, Ref<X3dEffect>> m_effects; // by index
};

} // namespace client
