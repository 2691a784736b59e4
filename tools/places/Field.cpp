#include "tools/places/Field.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <span>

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

// All that a field is made from, mixed into one number.
class Digest {
public:
    template <class... Parts>
    explicit Digest(std::string_view kind, const Parts&... parts) {
        Add(kind.data(), kind.size());
        (AddPart(parts), ...);
    }
    operator uint64_t() const { return m_value; }

private:
    void AddPart(const FieldPointer& field) { AddPart(field->digest); }
    template <class T>
    void AddPart(const std::vector<T>& list) {
        for (const T& part : list)
            AddPart(part);
    }
    void AddPart(const WideLine& line) {
        AddPart(line.half);
        AddPart(line.points);
    }
    template <class T>
    void AddPart(const T& part) {
        Add(&part, sizeof(part));
    }

    void Add(const void* data, size_t size) {
        for (size_t i = 0; i < size; ++i)
            m_value = (m_value ^ static_cast<const uint8_t*>(data)[i]) * 1099511628211u;
    }

    uint64_t m_value = 14695981039346656037u;
};

template <class Function>
FieldPointer Make(Digest digest, Function function) {
    auto field = std::make_shared<Simple<Function>>(std::move(function));
    field->digest = digest;
    return field;
}

// Lines that are asked for their nearest point millions of times. For each square of the map they know the few pieces
// that can be the nearest ones there.
class Lines {
public:
    struct Nearest {
        float inside = -std::numeric_limits<float>::infinity(); // half the line's width less the distance to it
        float along = 0;
    };

    explicit Lines(const std::vector<WideLine>& lines) {
        for (const WideLine& line : lines) {
            float before = 0;
            for (size_t i = 0; i < line.points.size(); ++i) {
                Vector2 way = i + 1 < line.points.size() ? line.points[i + 1] - line.points[i] : Vector2(0);
                float length = glm::length(way);
                if (length > 0 || line.points.size() == 1)
                    m_pieces.push_back({line.points[i], way, length, before, line.half});
                before += length;
            }
        }
        if (m_pieces.size() <= 2)
            return;
        constexpr float corner = width * 0.7072f; // from the middle of a square
        m_squares.resize(count * count);
        std::vector<float> values(m_pieces.size());
        for (int i = 0; i < count * count; ++i) {
            Vector2 middle = low + (Vector2(i / count, i % count) + 0.5f) * width;
            float most = -std::numeric_limits<float>::infinity();
            for (size_t n = 0; n < m_pieces.size(); ++n) {
                values[n] = Find({&m_pieces[n], 1}, middle).inside;
                most = std::max(most, values[n]);
            }
            for (size_t n = 0; n < m_pieces.size(); ++n) {
                if (values[n] >= most - 2 * corner)
                    m_squares[static_cast<size_t>(i)].push_back(m_pieces[n]);
            }
        }
    }

    Nearest At(float x, float z) const {
        float column = (x - low) / width, row = (z - low) / width;
        bool isKnown = !m_squares.empty() && column >= 0 && row >= 0 && column < count && row < count;
        return Find(isKnown ? m_squares[static_cast<size_t>(static_cast<int>(column) * count + static_cast<int>(row))]
                            : m_pieces,
                    {x, z});
    }

private:
    struct Piece {
        Vector2 start, way;
        float length, before; // before: along the line up to here
        float half;
    };

    static Nearest Find(std::span<const Piece> pieces, Vector2 point) {
        Nearest nearest;
        for (const Piece& piece : pieces) {
            Vector2 away = point - piece.start;
            float share = piece.length > 0
                              ? std::clamp(glm::dot(away, piece.way) / (piece.length * piece.length), 0.0f, 1.0f)
                              : 0;
            float inside = piece.half - glm::length(away - piece.way * share);
            if (inside > nearest.inside)
                nearest = {inside, piece.before + share * piece.length};
        }
        return nearest;
    }

    static constexpr float low = -24, width = 6;
    static constexpr int count = 50;

    std::vector<Piece> m_pieces;
    std::vector<std::vector<Piece>> m_squares;
};

} // namespace

FieldPointer Constant(float value) {
    return Make(Digest("constant", value), [value](float, float) { return value; });
}

FieldPointer EastOf() {
    return Make(Digest("east"), [](float x, float) { return x; });
}

FieldPointer NorthOf() {
    return Make(Digest("north"), [](float, float z) { return z; });
}

FieldPointer DistanceTo(const std::vector<Vector2>& line) {
    return Make(Digest("distance", line),
                [lines = Lines({{0, line}})](float x, float z) { return -lines.At(x, z).inside; });
}

FieldPointer AlongLine(const std::vector<Vector2>& line) {
    return Make(Digest("along", line), [lines = Lines({{0, line}})](float x, float z) { return lines.At(x, z).along; });
}

FieldPointer InsideLines(const std::vector<WideLine>& lines) {
    return Make(Digest("lines", lines), [lines = Lines(lines)](float x, float z) { return lines.At(x, z).inside; });
}

FieldPointer Inside(const std::vector<Vector2>& corners) {
    std::vector<Vector2> outline = corners;
    outline.push_back(corners[0]);
    return Make(Digest("inside", corners), [corners, lines = Lines({{0, outline}})](float x, float z) {
        bool inside = false;
        for (size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
            Vector2 a = corners[i], b = corners[before];
            if ((a.y > z) != (b.y > z) && x < (b.x - a.x) * (z - a.y) / (b.y - a.y) + a.x)
                inside = !inside;
        }
        float distance = -lines.At(x, z).inside;
        return inside ? distance : -distance;
    });
}

FieldPointer Noise(float size, int seed) {
    constexpr int width = 64;
    std::array<float, width * width> table;
    Chance chance(static_cast<uint64_t>(seed) + 1);
    for (float& value : table)
        value = chance.Between(-1, 1);
    return Make(Digest("noise", size, seed), [size, table](float x, float z) {
        x = x / size + 17.3f;
        z = z / size + 11.7f;
        float i = std::floor(x), k = std::floor(z);
        float u = x - i, v = z - k;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        auto at = [&](int di, int dk) {
            int column = (static_cast<int>(i) + di) & (width - 1);
            int row = (static_cast<int>(k) + dk) & (width - 1);
            return table[static_cast<size_t>(column * width + row)];
        };
        return (at(0, 0) * (1 - u) + at(1, 0) * u) * (1 - v) + (at(0, 1) * (1 - u) + at(1, 1) * u) * v;
    });
}

FieldPointer Combine(FieldOperation operation, FieldPointer a, FieldPointer b) {
    Digest digest("combine", operation, a, b);
    switch (operation) {
    case FieldOperation::Add:
        return Make(digest, [a, b](float x, float z) { return a->At(x, z) + b->At(x, z); });
    case FieldOperation::Subtract:
        return Make(digest, [a, b](float x, float z) { return a->At(x, z) - b->At(x, z); });
    case FieldOperation::Multiply:
        return Make(digest, [a, b](float x, float z) { return a->At(x, z) * b->At(x, z); });
    case FieldOperation::Divide:
        return Make(digest, [a, b](float x, float z) {
            float divisor = b->At(x, z);
            return divisor == 0 ? 0 : a->At(x, z) / divisor;
        });
    case FieldOperation::Least:
        return Make(digest, [a, b](float x, float z) { return std::min(a->At(x, z), b->At(x, z)); });
    case FieldOperation::Most:
        return Make(digest, [a, b](float x, float z) { return std::max(a->At(x, z), b->At(x, z)); });
    }
    return a;
}

FieldPointer Absolute(FieldPointer field) {
    return Make(Digest("absolute", field), [field](float x, float z) { return std::abs(field->At(x, z)); });
}

FieldPointer Step(float low, float high, FieldPointer field) {
    return Make(Digest("step", low, high, field), [low, high, field](float x, float z) {
        float share = std::clamp((field->At(x, z) - low) / (high - low), 0.0f, 1.0f);
        return share * share * (3 - 2 * share);
    });
}

std::vector<Vector2> Curve(const std::vector<Vector2>& points, int steps) {
    std::vector<Vector2> result;
    auto at = [&](size_t i) { return points[std::clamp<size_t>(i, 1, points.size()) - 1]; };
    for (size_t i = 1; i < points.size(); ++i) {
        Vector2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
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
    uint64_t value = m_state;
    value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9u;
    value = (value ^ value >> 27) * 0x94D049BB133111EBu;
    return static_cast<uint32_t>((value ^ value >> 31) >> 32);
}

} // namespace tools
