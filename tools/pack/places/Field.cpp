/*
 * Builds fields, which are functions of a position on the ground that give a number. The makers
 * here wrap a lambda through Make; some compute from the position alone, others hold pointers to
 * further fields, so a place's shape becomes a tree of them. Asking the outermost field with At
 * asks those below it in turn, and nothing is remembered between calls. Curve prepares lines for
 * such fields, and Chance supplies the numbers of Noise.
 */
#include "tools/pack/places/Field.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace tools {

using engine::Vector2;

namespace {

template <class Function>
class Simple : public Field {
public:
    explicit Simple(Function function) : m_function(std::move(function)) {}
    float At(float x, float z) const override { return m_function(x, z); }

private:
    Function m_function;
};

// Lets the compiler deduce the lambda's type, which cannot be written out, and hides it behind the
// common base.
template <class Function>
FieldPointer Make(Function function) {
    return std::make_shared<Simple<Function>>(std::move(function));
}

struct Nearest {
    float distance = std::numeric_limits<float>::infinity();
    float along = 0;
};

// Takes the nearest point of each segment and keeps the best. For the line (0,0) (10,0) (10,10)
// and the point (12,5), the second segment wins with share 0.5: the distance is 2 and along is 10
// + 5 = 15. An empty line gives an infinite distance and along 0.
Nearest FindNearest(const std::vector<Vector2>& line, Vector2 point) {
    Nearest result;
    if (line.size() == 1)
        return {glm::distance(line[0], point), 0};
    float best = std::numeric_limits<float>::infinity();
    float before = 0;
    for (size_t i = 1; i < line.size(); ++i) {
        Vector2 way = line[i] - line[i - 1];
        float squared = glm::dot(way, way);
        float length = std::sqrt(squared);
        // The clamp keeps the nearest point between the segment's ends. Two equal points in a row
        // have no direction, so share 0 treats them as a point instead of dividing by zero.
        float share = squared > 0 ? std::clamp(glm::dot(point - line[i - 1], way) / squared, 0.0f, 1.0f) : 0;
        Vector2 away = point - line[i - 1] - way * share;
        float distance = glm::dot(away, away);
        // Squares are compared, and the only root for a distance is taken at the end. At equal
        // distance the earlier segment stays, which decides what along gives there.
        if (distance < best) {
            best = distance;
            result.along = before + share * length;
        }
        before += length;
    }
    result.distance = std::sqrt(best);
    return result;
}

} // namespace

FieldPointer Constant(float value) {
    return Make([value](float, float) { return value; });
}

FieldPointer EastOf() {
    return Make([](float x, float) { return x; });
}

FieldPointer NorthOf() {
    return Make([](float, float z) { return z; });
}

FieldPointer DistanceTo(std::vector<Vector2> line) {
    return Make([line = std::move(line)](float x, float z) { return FindNearest(line, {x, z}).distance; });
}

FieldPointer AlongLine(std::vector<Vector2> line) {
    return Make([line = std::move(line)](float x, float z) { return FindNearest(line, {x, z}).along; });
}

// Gives the distance to the outline, positive inside and negative outside: in a square from 0 to
// 10, (3,5) gives 3 and (12,5) gives -2. The corners may run either way round and need not repeat
// the first one.
FieldPointer Inside(std::vector<Vector2> corners) {
    return Make([corners = std::move(corners)](float x, float z) {
        bool inside = false;
        // Starts with the edge from the last corner to the first, which closes the shape.
        for (size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
            Vector2 a = corners[i], b = corners[before];
            // Counts the edges met on the way towards greater x; an odd number means inside. A
            // Vector2 holds z in its y. As one end must lie above z and the other not, a corner
            // shared by two edges is not counted twice, and a level edge is skipped before its
            // height could divide by zero.
            if ((a.y > z) != (b.y > z) && x < (b.x - a.x) * (z - a.y) / (b.y - a.y) + a.x)
                inside = !inside;
        }
        std::vector<Vector2> outline = corners;
        outline.push_back(corners[0]);
        float distance = FindNearest(outline, {x, z}).distance;
        return inside ? distance : -distance;
    });
}

// Random values sit on a grid of 64 by 64 points that lie size apart, and a position blends the
// four around it. The pattern therefore repeats after 64 * size in both directions. The same seed
// gives the same field.
FieldPointer Noise(float size, int seed) {
    constexpr int width = 64;
    std::array<float, width * width> table;
    Chance chance(static_cast<uint64_t>(seed) + 1);
    for (float& value : table)
        value = chance.Between(-1, 1);
    return Make([size, table](float x, float z) {
        x = x / size + 17.3f;
        z = z / size + 11.7f;
        float i = std::floor(x), k = std::floor(z);
        float u = x - i, v = z - k;
        // Smooths the weight so that it is level at both ends, otherwise creases would show along
        // the grid's lines: 0.25 becomes 0.15625, while 0, 0.5 and 1 stay.
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        auto at = [&](int di, int dk) {
            // The mask wraps the index round the table, also below zero: 64 becomes 0 and -1
            // becomes 63. It works only while width is a power of two.
            int column = (static_cast<int>(i) + di) & (width - 1);
            int row = (static_cast<int>(k) + dk) & (width - 1);
            return table[static_cast<size_t>(column * width + row)];
        };
        return (at(0, 0) * (1 - u) + at(1, 0) * u) * (1 - v) + (at(0, 1) * (1 - u) + at(1, 1) * u) * v;
    });
}

FieldPointer Combine(FieldOperation operation, FieldPointer a, FieldPointer b) {
    switch (operation) {
    case FieldOperation::Add:
        return Make([a, b](float x, float z) { return a->At(x, z) + b->At(x, z); });
    case FieldOperation::Subtract:
        return Make([a, b](float x, float z) { return a->At(x, z) - b->At(x, z); });
    case FieldOperation::Multiply:
        return Make([a, b](float x, float z) { return a->At(x, z) * b->At(x, z); });
    case FieldOperation::Divide:
        return Make([a, b](float x, float z) {
            float divisor = b->At(x, z);
            // A divisor of exactly zero gives 0, so no infinity spreads into the fields above.
            return divisor == 0 ? 0 : a->At(x, z) / divisor;
        });
    case FieldOperation::Least:
        return Make([a, b](float x, float z) { return std::min(a->At(x, z), b->At(x, z)); });
    case FieldOperation::Most:
        return Make([a, b](float x, float z) { return std::max(a->At(x, z), b->At(x, z)); });
    }
    return a;
}

FieldPointer Absolute(FieldPointer field) {
    return Make([field](float x, float z) { return std::abs(field->At(x, z)); });
}

FieldPointer Step(float low, float high, FieldPointer field) {
    return Make([low, high, field](float x, float z) {
        float share = std::clamp((field->At(x, z) - low) / (high - low), 0.0f, 1.0f);
        return share * share * (3 - 2 * share);
    });
}

// A Catmull-Rom spline, which passes through the given points. Each stretch between two points
// gives steps points and the end is added once, so 3 points with 4 steps give 9.
std::vector<Vector2> Curve(const std::vector<Vector2>& points, int steps) {
    std::vector<Vector2> result;
    // Counts from 1, so that i - 1 in the loop cannot fall below zero in an unsigned type. Beyond
    // either end the outermost point is repeated, which gives the first and last stretch the
    // neighbour they lack.
    auto at = [&](size_t i) { return points[std::clamp<size_t>(i, 1, points.size()) - 1]; };
    for (size_t i = 1; i < points.size(); ++i) {
        Vector2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // t stops short of 1, because that point is the start of the next stretch.
        for (int step = 0; step < steps; ++step) {
            float t = static_cast<float>(step) / static_cast<float>(steps);
            result.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                                     (3.0f * b - a - 3.0f * c + d) * t * t * t));
        }
    }
    result.push_back(points.back());
    return result;
}

uint32_t Chance::Next() {
    // splitmix64
    m_state += 0x9E3779B97F4A7C15u;
    // Only a copy is mixed. The state itself moves on by a fixed step and wraps at 64 bits, and
    // the upper half of the mixed value is the result.
    uint64_t value = m_state;
    value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9u;
    value = (value ^ value >> 27) * 0x94D049BB133111EBu;
    return static_cast<uint32_t>((value ^ value >> 31) >> 32);
}

} // namespace tools
