// What all client code includes first: the engine's names stand in the client's namespace too.
#pragma once

namespace engine {}

namespace client {
using namespace engine;
}
