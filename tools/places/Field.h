// A number for each point of a map: how far a river is, how high a hill. Place texts put them together from a few basic
// ones. What is above 0 counts as inside, so the edge of a road is where its field passes through 0.
#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Math.h"

namespace tools {

class Field {
public:
    virtual ~Field() = default;
    virtual float At(float x, float z) const = 0;

    uint64_t digest = 0; // of all that it is made from: equal ones give equal values
};

using FieldPointer = std::shared_ptr<const Field>;

FieldPointer Constant(float value);
FieldPointer EastOf();  // x itself
FieldPointer NorthOf(); // z itself
// How far the nearest point of a line lies, and how far along the line that point is.
FieldPointer DistanceTo(const std::vector<engine::Vector2>& line);
FieldPointer AlongLine(const std::vector<engine::Vector2>& line);
// How far inside the nearest of several lines a point lies; below 0 beside them.
struct WideLine {
    float half; // of its width
    std::vector<engine::Vector2> points;
};
FieldPointer InsideLines(const std::vector<WideLine>& lines);
// How far inside the corners' outline a point lies; below 0 outside.
FieldPointer Inside(const std::vector<engine::Vector2>& corners);
// Soft hills between -1 and 1, each about `size` wide.
FieldPointer Noise(float size, int seed);

enum class FieldOperation { Add, Subtract, Multiply, Divide, Least, Most };
FieldPointer Combine(FieldOperation operation, FieldPointer a, FieldPointer b);
FieldPointer Absolute(FieldPointer field);
// Rises softly from 0 to 1 between two values of a field; falls when the first value is the larger one.
FieldPointer Step(float low, float high, FieldPointer field);

// A soft line through points.
std::vector<engine::Vector2> Curve(const std::vector<engine::Vector2>& points, int steps = 8);

// The same values in each run and on each machine.
class Chance {
public:
    explicit Chance(uint64_t seed) : m_state(seed * 0x9E3779B97F4A7C15u + 0x2545F4914F6CDD1Du) {}

    uint32_t Next();
    float Between(float low, float high) { return low + (high - low) * static_cast<float>(Next() >> 8) / 16777216.0f; }

private:
    uint64_t m_state;
};

} // namespace tools
