// A steady clock that goes on while the device sleeps.
#pragma once

namespace engine {

// Seconds since any moment. In tests it stands still with the other clocks.
double SecondsWithSleep();

} // namespace engine
