// The forge's red dots for strengthening, gems and suits: whether there is something to do for what the player wears.
// They shine whether the window is open or not. The other two pages keep their own (XEquipManager::SetIconTip).
#pragma once

#include "client/core/XEventManager.h"
#include "engine/objects/Routine.h"

namespace client {

class ForgeDots : public Object {
    DESCRIBED(ForgeDots, Object)

public:
    ForgeDots(); // hears of all that matters from then on

    void Check();
    Callback<void()> onChecked;

private:
    void CheckSoon();
    Routine CheckLater();

    RoutineHandle m_check;
};

} // namespace client
