#include "client/core/InjectBase.h"

namespace client {

void InjectBase::OnCreate(SceneObject& m_root) {
    root = &m_root;
    AutoInject();
}

void InjectBase::AutoInject() {
    FillFromChildren(*this, *root);
}

void InjectHandle::AutoInject(SceneObject& root, const ClassInfo& type) {
    for (const FieldInfo& field : type.Fields()) {
        SceneObject* child = field.filledByChild && field.fixedPlace ? root.FindBelow(field.name) : nullptr;
        if (!child)
            continue;
        if (field.type->described == &ClassOf<SceneObject>())
            field.Set(nullptr, Value(child));
        else
            field.Set(nullptr, Value(child->GetComponent(*field.type->described)));
    }
}

DESCRIBE(InjectBase) {
    FIELD(root);
}

} // namespace client
