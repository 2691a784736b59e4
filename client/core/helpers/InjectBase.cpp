/*
 * Fills fields by handing an object, or a class description, to FillFromChildren together with the
 * root.
 */
#include "client/core/helpers/InjectBase.h"

namespace client {

void InjectBase::OnCreate(SceneObject& m_root) {
    // Set first, because AutoInject reads it.
    root = &m_root;
    AutoInject();
}

void InjectBase::AutoInject() {
    FillFromChildren(*this, *root);
}

void InjectHandle::AutoInject(SceneObject& root, const ClassInfo& type) {
    FillFromChildren(type, root);
}

DESCRIBE(InjectBase) {
    FIELD(root);
}

} // namespace client
