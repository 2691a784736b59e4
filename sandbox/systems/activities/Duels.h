// The Duelling Ring, where players fight each other.
#pragma once

namespace sandbox {

bool IsForDuels(int place);

} // namespace sandbox
