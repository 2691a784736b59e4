// One line of what an activity tells its players, such as how many monsters are left.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

struct ActivityRole {
    std::string FormatStr; // with a place for the number
    double Desc = 0;

    static void Describe(ClassBuilder<ActivityRole>& self);
};

} // namespace client
