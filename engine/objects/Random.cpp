/*
 * Draws numbers, points and ids from one shared 64-bit generator, so each draw moves on the
 * sequence that a seed fixes.
 */
#include "engine/objects/Random.h"

#include <random>

#include <fmt/format.h>

namespace engine {

namespace {

std::mt19937_64 g_generator{std::random_device{}()};

} // namespace

void Random::Seed(uint64_t seed) {
    g_generator.seed(seed);
}

int Random::Range(int from, int to) {
    if (to <= from)
        return from;
    // Counted in 64 bits, as the full range of int is 4294967295 wide and would overflow an int.
    uint64_t width = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    return static_cast<int>(from + static_cast<int64_t>(g_generator() % width));
}

float Random::Unit() {
    // Keeps the upper 24 bits, which a float holds exactly; the largest, 16777215, gives 1.
    return static_cast<float>(g_generator() >> 40) / static_cast<float>((1 << 24) - 1);
}
float Random::Range(float from, float to) {
    return from + (to - from) * Unit();
}

Vector3 Random::InSphere() {
    for (;;) {
        Vector3 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        // Drawing again for points in the corners keeps the spread even.
        if (glm::dot(point, point) <= 1)
            return point;
    }
}

Vector2 Random::InDisc() {
    for (;;) {
        Vector2 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        if (glm::dot(point, point) <= 1)
            return point;
    }
}

std::string Random::UniqueId() {
    return fmt::format("{:016x}{:016x}", g_generator(), g_generator());
}

} // namespace engine
