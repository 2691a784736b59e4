// The world's own dice: the same seed brings the same course of events.
#pragma once

#include <cstdint>
#include <random>

#include "engine/objects/Math.h"

namespace sandbox {

class Chance {
public:
    explicit Chance(uint64_t seed) : m_engine(seed) {}

    // 0 to below 1. Drawn by hand, since the standard library's distributions differ from machine to machine.
    float Unit() { return static_cast<float>(m_engine() >> 40) / static_cast<float>(1 << 24); }
    bool Happens(float share) { return Unit() < share; }
    float Between(float from, float to) { return from + Unit() * (to - from); }
    // Both ends included.
    int64_t Whole(int64_t from, int64_t to) {
        return to <= from ? from : from + static_cast<int64_t>(m_engine() % static_cast<uint64_t>(to - from + 1));
    }
    engine::Vector2 Direction() {
        float angle = Between(0, 6.2831853f);
        return {std::sin(angle), std::cos(angle)};
    }

private:
    std::mt19937_64 m_engine;
};

} // namespace sandbox
