// Events that clips have passed in this frame. They are called when all models are posed, so that a handler may do
// anything, even to the model it stands on.
#pragma once

#include <cstddef>

namespace engine {

class Animation;
class Clip;

class ClipEvents {
public:
    static void Note(Animation& animation, Clip& clip, size_t event);
    static void CallAll();
};

} // namespace engine
