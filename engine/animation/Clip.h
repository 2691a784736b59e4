// A recorded movement of a model's nodes, which it finds by name. An Animation plays it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/description/Class.h"
#include "engine/objects/Object.h"

namespace engine {

enum class WrapMode {
    Once,
    Loop,
    PingPong,
    Hold // stays at the end, and goes on playing
};

class Clip : public Object {
    DESCRIBED(Clip, Object)

public:
    static Owned<Clip> Make(std::string_view name, float length, WrapMode wrap = WrapMode::Once);

    enum class Target { Position, Rotation, Scale };

    // The values of one node at rising times; those of a rotation are x, y, z, w.
    struct Track {
        std::string node; // empty: the object of the Animation itself
        Target target = Target::Position;
        bool steps = false; // holds each value until the next one
        std::vector<float> times;
        std::vector<Vector4> values;
    };

    // Calls a described method on the Animation's object as the clip passes the time.
    struct Event {
        float time = 0;
        std::string method;
        Value argument; // none: the method takes nothing
    };

    std::string name;
    float length = 0;
    WrapMode wrap = WrapMode::Once;
    std::vector<Track> tracks;
    std::vector<Event> events;
};

} // namespace engine
