// Chance, for the main thread. Tests seed it.
#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Math.h"

namespace engine {

class Random {
public:
    static void Seed(uint64_t seed);

    static int Range(int from, int to);       // from `from` to below `to`; `from` when there is nothing between
    static float Range(float from, float to); // both ends included
    static float Unit();                      // 0 to 1
    static Vector3 InSphere();                // within a distance of 1
    static Vector2 InDisc();

    // A text that no other call gives, for example "3f1c…": 32 hexadecimal digits.
    static std::string UniqueId();
};

} // namespace engine
