/*
 * Turns a stored press state into one handler call per frame.
 */
#include "client/ui/widgets/RepeatButton.h"

namespace client {

void RepeatButton::OnFrame() {
    if (mIsPress)
        onPressing();
}

DESCRIBE(RepeatButton) {
    FIELD(onPressing);
    METHOD(OnPress);
}

} // namespace client
