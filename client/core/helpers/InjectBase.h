// Fields that fill themselves from the children of their names. The mark of such a field is CHILD in the description
// of its class.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class InjectBase : public Object {
    DESCRIBED(InjectBase, Object)

public:
    Ref<SceneObject> root;

    // Fills the fields from the tree below the root, inactive children included.
    virtual void OnCreate(SceneObject& m_root);
    virtual void Destroy() {}
    virtual void Reset() {}

    void AutoInject();
};

// The same for the static fields of a class.
class InjectHandle {
public:
    static void AutoInject(SceneObject& root, const ClassInfo& type);
};

} // namespace client
