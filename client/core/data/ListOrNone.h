// Lists that scripts know as nil while they are empty.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/description/Value.h"

namespace client {

// One that is made for a script.
template <class List>
Value ListOrNone(const List& list) {
    return list.empty() ? Value() : Value(list);
}

// One of the client's own, not a copy. It has to stay where it is.
//   FIELD(bosses).get = [](const void*) { return LiveListOrNone(SP().bosses); };
template <class List>
Value LiveListOrNone(List& list) {
    return list.empty() ? Value() : Value::Share({std::shared_ptr<void>(), &list}, engine::TypeOf<List>());
}

} // namespace client
