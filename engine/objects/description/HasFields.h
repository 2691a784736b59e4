// Which records have their described fields at their place, one by one. Those of a shared record stand elsewhere, or
// nowhere: its pointer can only be read and written as a whole.
#pragma once

#include "engine/objects/description/Class.h"

namespace engine {

inline bool IsShared(const TypeInfo& type) {
    return type.kind == ValueKind::Record && type.name.starts_with("std::shared_ptr<"); // as TypeName writes it
}

inline bool HasFields(const TypeInfo& type) {
    return type.kind == ValueKind::Record && type.described && !IsShared(type);
}

} // namespace engine
