// Keeps what item slots are copied from: the usual slot, and parts that few of them need.
#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "engine/objects/Routine.h"

namespace client {

class XActionIconManager : public XSingleton<XActionIconManager> {
    DESCRIBED(XActionIconManager, Object)

public:
    static constexpr uint32_t commonItem = 6055; // the template of the usual slot

    // Loads them at the first question.
    bool HasAskedForParts();
    // Part of the start, before any window with things.
    Routine PreLoadPrefab();
    // A copy below the parent; none when there is no such part.
    SceneObject* GetInstance(const std::string& name, SceneObject* parent);

private:
    void Keep(SceneObject* parts);

    Ref<SceneObject> m_Pfb;
    bool m_isAsked = false;
    RoutineHandle m_loading;
};

} // namespace client
