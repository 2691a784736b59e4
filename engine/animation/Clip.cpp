/*
 * Makes clips that have a name, a length and a wrap mode but no tracks or events yet, and
 * describes these three fields.
 */
#include "engine/animation/Clip.h"

namespace engine {

Owned<Clip> Clip::Make(std::string_view name, float length, WrapMode wrap) {
    Owned<Clip> clip(new Clip);
    clip->name = name;
    clip->length = length;
    clip->wrap = wrap;
    return clip;
}

DESCRIBE_ENUM(WrapMode) {
    MEMBER(Once);
    MEMBER(Loop);
    MEMBER(PingPong);
    MEMBER(Hold);
}

DESCRIBE(Clip) {
    FIELD(name);
    FIELD(length);
    FIELD(wrap);
}

} // namespace engine
