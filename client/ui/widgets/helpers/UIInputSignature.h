// A text input that scripts can tell from others by its kind.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

class UIInputSignature : public TextInput {
    DESCRIBED(UIInputSignature, TextInput)
};

} // namespace client
