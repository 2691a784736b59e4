/*
 * Changes the enabled flag and lets LifeCycle react, but only on a real change and once an owner
 * is set; the description names the setter beside the field.
 */
#include "engine/objects/Component.h"

#include "engine/objects/LifeCycle.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (m_enabled == enabled)
        return;
    m_enabled = enabled;
    if (m_owner)
        LifeCycle::Refresh(*this);
}

DESCRIBE(Component) {
    self.Field<&Self::m_enabled, &Self::SetEnabled>("enabled");
    self.Property<&Self::Owner>("object");
    OVERLOAD(StartRoutine, RoutineHandle(Component::*)(Routine));
}

} // namespace engine
