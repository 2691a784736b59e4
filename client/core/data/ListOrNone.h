// A list that scripts know as nil while it is empty:
//   FIELD(bosses).get = [](const void*) { return ListOrNone(SP().bosses); };
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/description/Value.h"

namespace client {

// The list itself, not a copy. It has to stay where it is.
template <class List>
Value ListOrNone(List& list) {
    return list.empty() ? Value() : Value::Share({std::shared_ptr<void>(), &list}, engine::TypeOf<List>());
}

} // namespace client
