// What nearly every file of the client needs and what seldom changes, since each change of it builds the whole client
// anew.
#pragma once

#include "cmake/Precompiled.h"

#include <chrono>
#include <cmath>
#include <deque>
#include <map>
#include <mutex>
#include <ranges>
#include <set>

#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/protocol/Message.h"
#include "client/tables/TypedTable.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TouchListener.h"
