/*
 * Builds the meshes of a place, one square cell at a time: ground with slabs, grass, flowers and
 * pebbles on it, and water with foam and ripples. Heights samples the height field once into a
 * grid that answers quick height and slope queries. The Land constructor mixes its noise fields
 * and lays the slabs of the whole place; after that, Ground and Water cut a flat net of triangles
 * along the zeros of fields, lift and colour it, and add the small things. Chance is seeded from
 * the cell's corner and a number from the place, so a cell can be built again, in whatever order,
 * with the same result.
 */
#include "tools/places/Land.h"

#include <algorithm>
#include <cmath>
#include <map>

#include <fmt/format.h>

#include "engine/data/Digest.h"
#include "tools/places/Workers.h"

namespace tools {

using engine::MeshData;
using engine::Vector4;

namespace {

// Net uses it as the side of its squares and Heights as the distance between samples, so changing
// it alters both the meshes and the height lookups.
constexpr float spacing = 0.5f; // of the net

// Shares outside 0 to 1 are clamped, and callers rely on that: they pass noise scaled past both
// ends to get wholly dark and wholly light areas between the blends.
Vector3 Mix(const Vector3& from, const Vector3& to, float share) {
    return from + (to - from) * std::clamp(share, 0.0f, 1.0f);
}

// The corner is cut down to whole numbers, so corners that differ only in their fraction share a
// seed. Corner (1, 2) with seed 3 gives 7919 + 209458 + 3 = 217380. Negative sums wrap around in
// the unsigned result, which is well defined.
uint64_t SeedOf(Vector2 corner, int seed) {
    return static_cast<uint64_t>(static_cast<int64_t>(corner.x) * 7919 + static_cast<int64_t>(corner.y) * 104729 +
                                 seed);
}

// Positions and colours grow together, so one index serves both. The index returned is that of the
// new corner; several shapes below count on from it.
uint32_t AddCorner(MeshData& mesh, const Vector3& position, const Vector4& color) {
    mesh.positions.push_back(position);
    mesh.colors.push_back(color);
    return static_cast<uint32_t>(mesh.positions.size() - 1);
}

// Turned so that it is seen from there.
void AddTriangle(MeshData& mesh, uint32_t a, uint32_t b, uint32_t c, const Vector3& from) {
    // `from` is a direction towards the viewer, not a position. If the triangle's normal points
    // away from it, swapping two corners turns the normal round, so callers may pass corners in
    // either order.
    const std::vector<Vector3>& p = mesh.positions;
    if (glm::dot(glm::cross(p[b] - p[a], p[c] - p[a]), from) < 0)
        std::swap(b, c);
    // The mesh must already have its first part; Ground and Water add it before anything is drawn.
    mesh.parts[0].indices.insert(mesh.parts[0].indices.end(), {a, b, c});
}

// A net of triangles that can be cut where fields pass through 0. Each piece belongs to the last field that it is in.
class Net {
public:
    // Corners are flat map points, x and z. Height comes in only when AddNet places them.
    struct Triangle {
        Vector2 corners[3];
        int zone = 0; // 0 is in none of the fields
    };

    Net(Vector2 corner, float size) {
        // Rounded, so that a tiny error in the division doesn't lose a row. The size should be a
        // multiple of the spacing, as otherwise the net ends short of the cell's edge or past it.
        int count = static_cast<int>(std::lround(size / spacing));
        for (int i = 0; i < count; ++i) {
            for (int k = 0; k < count; ++k) {
                auto at = [&](int x, int z) {
                    return corner + Vector2(static_cast<float>(i + x), static_cast<float>(k + z)) * spacing;
                };
                Vector2 a = at(0, 0), b = at(1, 0), c = at(0, 1), d = at(1, 1);
                // The diagonal changes direction from square to square like a chessboard, so that
                // slopes and cuts don't all show a grain in one direction.
                if ((i + k) % 2 == 0) {
                    m_triangles.push_back({{a, c, b}});
                    m_triangles.push_back({{b, c, d}});
                } else {
                    m_triangles.push_back({{a, c, d}});
                    m_triangles.push_back({{a, d, b}});
                }
            }
        }
    }

    // Splits the triangles along the line where the field is 0 and gives the parts above 0 the new
    // zone. Later cuts override earlier ones, so the order of calls decides which field wins where
    // they overlap.
    void Cut(const Field& field, int zone) {
        // Most corners are shared by several triangles. Keeping the values saves asking the field
        // again and gives every triangle at a corner the same sign there.
        std::map<std::pair<float, float>, float> known;
        auto valueAt = [&](Vector2 point) {
            auto [entry, isNew] = known.try_emplace({point.x, point.y}, 0.0f);
            if (isNew) {
                float value = field.At(point.x, point.y);
                // Values close to 0 are pushed just above it. No corner then lies exactly on the
                // line, each has a clear side, and the divisions below never get two zeros.
                entry->second = std::abs(value) < 1e-4f ? 1e-4f : value;
            }
            return entry->second;
        };
        std::vector<Triangle> result;
        result.reserve(m_triangles.size() + 64);
        for (const Triangle& triangle : m_triangles) {
            float values[3];
            int above = 0;
            for (int i = 0; i < 3; ++i) {
                values[i] = valueAt(triangle.corners[i]);
                above += values[i] > 0;
            }
            if (above == 0 || above == 3) {
                result.push_back(triangle);
                if (above == 3)
                    result.back().zone = zone;
                continue;
            }
            // One corner has a side for itself.
            int alone = 0;
            // With one corner above 0 this looks for the positive one, with two above for the
            // negative one. As the signs are mixed, it stops before the index reaches 3.
            while ((values[alone] > 0) != (above == 1))
                ++alone;
            int second = (alone + 1) % 3, third = (alone + 2) % 3;
            Vector2 a = triangle.corners[alone], b = triangle.corners[second], c = triangle.corners[third];
            // The field is taken as straight along the side. With 0.3 at the lone corner and -0.1
            // at the other, the cut lies at 0.3 / (0.3 + 0.1) = 0.75 of the way. The two values
            // have opposite signs, so the divisor can't be 0.
            Vector2 ab = a + (b - a) * (values[alone] / (values[alone] - values[second]));
            Vector2 ac = a + (c - a) * (values[alone] / (values[alone] - values[third]));
            int inner = above == 1 ? zone : triangle.zone, outer = above == 1 ? triangle.zone : zone;
            // The lone corner keeps a small triangle, and the four-sided rest is split in two. The
            // part below 0 keeps the zone it had.
            result.push_back({{a, ab, ac}, inner});
            result.push_back({{ab, b, c}, outer});
            result.push_back({{ab, c, ac}, outer});
        }
        m_triangles = std::move(result);
    }

    const std::vector<Triangle>& Triangles() const { return m_triangles; }

private:
    std::vector<Triangle> m_triangles;
};

// Adds triangles with shared corners. `paint` gives the colour at a point of a zone, `place` lifts it.
template <class Place, class Paint>
void AddNet(MeshData& mesh, const Net& net, int firstZone, Place place, Paint paint) {
    // The zone is part of the key: a point on the border between two zones gets a corner for each,
    // so that their colours meet in a sharp edge instead of blending.
    std::map<std::tuple<int, float, float>, uint32_t> known;
    for (const Net::Triangle& triangle : net.Triangles()) {
        if (triangle.zone < firstZone)
            continue;
        uint32_t corners[3];
        for (int i = 0; i < 3; ++i) {
            Vector2 point = triangle.corners[i];
            auto [entry, isNew] = known.try_emplace({triangle.zone, point.x, point.y}, 0u);
            if (isNew)
                entry->second = AddCorner(mesh, place(point), paint(point, triangle.zone));
            corners[i] = entry->second;
        }
        // A cut very near a corner can round to the corner itself. Such a triangle has no area and
        // is left out.
        if (corners[0] != corners[1] && corners[1] != corners[2] && corners[0] != corners[2])
            AddTriangle(mesh, corners[0], corners[1], corners[2], {0, 1, 0});
    }
}

// Points all over a cell, each with a chance of `where` to be kept.
template <class Use>
void Scatter(Vector2 corner, float thick, const Field& where, Chance& chance, Use use) {
    // `thick` is the number of tries per unit of area, not of things that end up there.
    int count = static_cast<int>(thick * Land::cell * Land::cell);
    for (int i = 0; i < count; ++i) {
        Vector2 place = corner + Vector2(chance.Between(0, Land::cell), chance.Between(0, Land::cell));
        // A field of 0 or less keeps nothing, and 1 or more keeps everything, because the draw is
        // at least 0 and stays below 1. `use` may draw from the same Chance, so keeping one more
        // place shifts all that follow in the cell.
        if (chance.Between(0, 1) < where.At(place.x, place.y))
            use(place);
    }
}

} // namespace

// --- Heights ---

Heights::Heights(const PlaceText& place) : m_low(-PlaceText::beyond - 1, -PlaceText::beyond - 1) {
    // The grid reaches one unit further than `beyond` on each side, so that lookups near the edge
    // still have samples around them.
    Vector2 size = place.size + 2 * (PlaceText::beyond + 1);
    m_columns = static_cast<int>(size.x / spacing) + 2;
    m_rows = static_cast<int>(size.y / spacing) + 2;
    m_values.resize(static_cast<size_t>(m_columns) * static_cast<size_t>(m_rows));
    auto rows = static_cast<size_t>(m_rows);
    // Each call writes only the values of its own column, so the columns can be filled in any
    // order or at the same time.
    ForEach(static_cast<size_t>(m_columns), [&](size_t column) {
        float x = m_low.x + static_cast<float>(column) * spacing;
        for (size_t row = 0; row < rows; ++row)
            m_values[column * rows + row] = place.height->At(x, m_low.y + static_cast<float>(row) * spacing);
    });
}

float Heights::At(float x, float z) const {
    // The limit lies just under the last column, so that the next column read below still exists.
    // Points outside the grid get the height at its edge.
    float i = std::clamp((x - m_low.x) / spacing, 0.0f, static_cast<float>(m_columns) - 1.001f);
    float k = std::clamp((z - m_low.y) / spacing, 0.0f, static_cast<float>(m_rows) - 1.001f);
    int column = static_cast<int>(i), row = static_cast<int>(k);
    float u = i - static_cast<float>(column), v = k - static_cast<float>(row);
    const float* at = &m_values[static_cast<size_t>(column * m_rows + row)];
    // Blends the four samples around the point. Values lie column by column, so at[1] is the next
    // one in z and at[m_rows] the next one in x. A point 0.2 past a column has u = 0.4.
    return (at[0] * (1 - u) + at[m_rows] * u) * (1 - v) + (at[1] * (1 - u) + at[m_rows + 1] * u) * v;
}

Vector3 Heights::NormalAt(float x, float z) const {
    constexpr float step = 0.15f;
    // Built from the height differences across the point in x and z. Where the ground rises 0.3
    // over the 0.3 between the samples in x, this is (-0.3, 0.3, 0) before scaling, which leans 45
    // degrees to the west.
    return engine::Normalized(Vector3(At(x - step, z) - At(x + step, z), 2 * step, At(x, z - step) - At(x, z + step)));
}

// --- Land ---

Land::Land(const PlaceText& place, const Heights& heights)
    : m_place(place), m_heights(heights), m_right(engine::FromEuler({0, place.Heading(), 0}) * Vector3(1, 0, 0)),
      m_toCamera(m_right.z * 0.7071f, 0.7f, -m_right.x * 0.7071f) {
    // The shares 0.65 and 0.35 add up to 1, so the sum stays between -1 and 1 like the noise it is
    // made from.
    auto waves = [](float size, int seed) {
        return Combine(FieldOperation::Add, Combine(FieldOperation::Multiply, Noise(size, seed), Constant(0.65f)),
                       Combine(FieldOperation::Multiply, Noise(size * 0.45f, seed + 1), Constant(0.35f)));
    };
    m_patches = waves(5.5f, 40);
    m_waves = waves(1.3f, 8);
    m_rim = Noise(0.7f, 5);
    for (const PlaceText::Slabs& slabs : place.slabs)
        LaySlabs(slabs);
}

// Above 0 under water, below 0 on dry ground. Without water it is -1, which every depth test here
// takes as dry.
float Land::DepthAt(float x, float z) const {
    return m_place.water ? m_place.water->level - m_heights.At(x, z) : -1;
}

// Looks at points half a unit apart, both edges included. Ground up to 0.05 above the level counts
// too, so a shore between two points is less easily missed; Water may still return an empty mesh
// for such a cell.
bool Land::HasWater(Vector2 corner) const {
    for (float x = 0; m_place.water && x <= cell; x += 0.5f) {
        for (float z = 0; z <= cell; z += 0.5f) {
            if (DepthAt(corner.x + x, corner.y + z) > -0.05f)
                return true;
        }
    }
    return false;
}

// Sums up what Ground is made from. A new setting that changes the ground has to be added here
// too, or two different places would give the same digest.
std::string Land::Digest() const {
    std::string parts =
        fmt::format("{} {} {} {}", m_place.size.x, m_place.size.y, m_place.Heading(), m_place.height->digest);
    auto add = [&parts](const auto&... values) {
        auto one = [&parts](const auto& value) {
            // A field goes in by its own digest, as its address would differ from run to run. A
            // missing field counts as 0.
            if constexpr (std::is_same_v<std::decay_t<decltype(value)>, FieldPointer>)
                parts += fmt::format(" {}", value ? value->digest : 0);
            else if constexpr (std::is_same_v<std::decay_t<decltype(value)>, Vector3>)
                parts += fmt::format(" {},{},{}", value.x, value.y, value.z);
            else
                parts += fmt::format(" {}", value);
        };
        (one(values), ...);
    };
    for (const PlaceText::Layer& layer : m_place.ground)
        add(layer.where, layer.light, layer.dark);
    for (const PlaceText::Slabs& s : m_place.slabs) {
        add(s.where, s.light, s.dark, s.wide, s.deep, s.heading, s.gap, s.seed);
        if (s.middle)
            add(s.middle->x, s.middle->y);
    }
    for (const PlaceText::Grass& g : m_place.grass)
        add(g.where, g.thick, g.low, g.high, g.height, g.width, g.count, g.lean, g.rows, g.seed);
    for (const PlaceText::Flowers& f : m_place.flowers)
        add(f.where, f.thick, f.color, f.heart, f.size, f.height, f.seed);
    for (const PlaceText::Pebbles& p : m_place.pebbles)
        add(p.where, p.thick, p.color, p.size, p.seed);
    return engine::Md5(parts);
}

MeshData Land::Ground(Vector2 corner) const {
    MeshData mesh;
    mesh.parts.emplace_back();
    Net net(corner, cell);
    // Starts at 1 because the first layer lies wherever no other does; its `where` is not used
    // here. Later layers cover earlier ones.
    for (size_t i = 1; i < m_place.ground.size(); ++i)
        net.Cut(*m_place.ground[i].where, static_cast<int>(i));
    AddNet(
        mesh, net, 0, [&](Vector2 point) { return Vector3(point.x, m_place.height->At(point.x, point.y), point.y); },
        [&](Vector2 point, int zone) {
            const PlaceText::Layer& layer = m_place.ground[static_cast<size_t>(zone)];
            // Noise from -1 to 1 becomes -0.4 to 1.4, and Mix clamps it: above about 0.56 the
            // ground is fully light, below about -0.56 fully dark.
            return Vector4(Mix(layer.dark, layer.light, m_patches->At(point.x, point.y) * 0.9f + 0.5f), 1);
        });
    AddSlabs(mesh, corner);
    for (const PlaceText::Grass& grass : m_place.grass)
        AddGrass(mesh, corner, grass);
    for (const PlaceText::Flowers& flowers : m_place.flowers)
        AddFlowers(mesh, corner, flowers);
    for (const PlaceText::Pebbles& pebbles : m_place.pebbles)
        AddPebbles(mesh, corner, pebbles);
    return mesh;
}

// Upright blades of one triangle each. They show their flat side to the camera, which always looks the same way.
void Land::AddGrass(MeshData& mesh, Vector2 corner, const PlaceText::Grass& grass) const {
    Chance chance(SeedOf(corner, grass.seed));
    // Grows one tuft: `count` blades around a root, each leaning outwards. With height 0.4 and
    // lean 0.5 a tip stands 0.4 up and 0.2 out, before chance scales both by 0.7 to 1.3.
    auto grow = [&](Vector2 place) {
        Vector3 root = OnGround(place);
        for (int i = 0; i < grass.count; ++i) {
            float angle = chance.Between(0, 6.283f);
            Vector3 out(std::cos(angle), 0, std::sin(angle));
            Vector3 foot = root + out * 0.07f;
            Vector3 side = m_right * (grass.width / 2);
            Vector3 tip = foot + (out * grass.lean + Vector3(0, 1, 0)) * (grass.height * chance.Between(0.7f, 1.3f));
            float tone = chance.Between(0.92f, 1.08f);
            uint32_t left = AddCorner(mesh, foot - side, Vector4(grass.low * tone, 1));
            uint32_t top = AddCorner(mesh, tip, Vector4(grass.high * tone, 1));
            uint32_t right = AddCorner(mesh, foot + side, Vector4(grass.low * tone, 1));
            AddTriangle(mesh, left, top, right, m_toCamera);
        }
    };
    // `rows` is the distance between rows. Returning here for 0 or less also keeps the divisions
    // below from dividing by 0.
    if (grass.rows <= 0) {
        Scatter(corner, grass.thick, *grass.where, chance, grow);
        return;
    }
    // Rows run away from the camera; `right` counts across them.
    constexpr float turn = 0.70711f;
    float across = grass.rows, on = grass.rows * 0.42f;
    // These are the smallest and largest values of (x - z) * turn in the cell, an axis at 45
    // degrees to the map's. The other axis, (x + z) * turn, is bounded the same way below.
    float first = (corner.x - corner.y - cell) * turn, last = (corner.x + cell - corner.y) * turn;
    // Starts at a whole multiple of the distance, counted from the map's origin and not from the
    // cell, so rows carry on in the next cell. With rows 0.8 apart and `first` at -3, the first
    // row is at -2.4.
    for (float right = std::ceil(first / across) * across; right < last; right += across) {
        float near = (corner.x + corner.y) * turn, far = near + 2 * cell * turn;
        for (float away = std::ceil(near / on) * on; away < far; away += on) {
            float r = right + chance.Between(-0.08f, 0.08f), a = away + chance.Between(-0.11f, 0.11f);
            Vector2 place((r + a) * turn, (a - r) * turn);
            // The turned square around the cell has twice its area, so about half of the places
            // fall outside and are dropped.
            bool isHere =
                place.x >= corner.x && place.y >= corner.y && place.x < corner.x + cell && place.y < corner.y + cell;
            if (isHere && chance.Between(0, 1) < grass.where->At(place.x, place.y))
                grow(place);
        }
    }
}

void Land::AddFlowers(MeshData& mesh, Vector2 corner, const PlaceText::Flowers& flowers) const {
    // The added 1000, and 2000 for pebbles, keep kinds with the same seed in the text from landing
    // on the same spots.
    Chance chance(SeedOf(corner, flowers.seed + 1000));
    Scatter(corner, flowers.thick, *flowers.where, chance, [&](Vector2 place) {
        Vector3 middle = OnGround(place) + Vector3(0, flowers.height, 0);
        uint32_t heart = AddCorner(mesh, middle, Vector4(flowers.heart, 1));
        for (int i = 0; i < 5; ++i) {
            // A fifth of a full turn. The outer points stand a little higher than the heart, which
            // makes a shallow cup.
            float angle = static_cast<float>(i) * 1.2566f;
            AddCorner(mesh, middle + Vector3(std::cos(angle), 0.2f, std::sin(angle)) * flowers.size,
                      Vector4(flowers.color, 1));
        }
        for (uint32_t i = 0; i < 5; ++i)
            AddTriangle(mesh, heart, heart + 1 + i, heart + 1 + (i + 1) % 5, m_toCamera);
    });
}

void Land::AddPebbles(MeshData& mesh, Vector2 corner, const PlaceText::Pebbles& pebbles) const {
    Chance chance(SeedOf(corner, pebbles.seed + 2000));
    Scatter(corner, pebbles.thick, *pebbles.where, chance, [&](Vector2 place) {
        Vector3 foot = OnGround(place);
        float size = pebbles.size * chance.Between(0.6f, 1.4f), flat = chance.Between(0.45f, 0.75f);
        Vector3 color = pebbles.color * chance.Between(0.85f, 1.1f);
        constexpr uint32_t sides = 6;
        uint32_t top = AddCorner(mesh, foot + Vector3(0, size * flat, 0), Vector4(color * 1.05f, 1));
        // The upper ring is narrower and raised, the lower one lies at the foot's height. The
        // ring's number is also added to the angle, which twists the two against each other by
        // 0.25.
        for (float ring : {0.75f, 1.0f}) {
            for (uint32_t i = 0; i < sides; ++i) {
                float angle = static_cast<float>(i) * 1.0472f + ring;
                Vector3 out(std::cos(angle), 0, std::sin(angle));
                // In the upper ring this runs from 0.6 in the east to 1 in the west; the lower
                // ring is 0.15 darker.
                float lit = 0.8f + 0.2f * (-out.x) - (ring == 1.0f ? 0.15f : 0.0f); // the sun stands in the west
                AddCorner(mesh, foot + out * (size * ring) + Vector3(0, ring == 1.0f ? 0 : size * flat * 0.75f, 0),
                          Vector4(color * lit, 1));
            }
        }
        // Corners top + 1 to top + 6 are the upper ring and the next six the lower. Each side has
        // one triangle to the top and two down to the foot; the remainder closes the ring.
        for (uint32_t i = 0; i < sides; ++i) {
            uint32_t a = top + 1 + i, b = top + 1 + (i + 1) % sides;
            AddTriangle(mesh, top, a, b, m_toCamera);
            AddTriangle(mesh, a, a + sides, b, m_toCamera);
            AddTriangle(mesh, b, a + sides, b + sides, m_toCamera);
        }
    });
}

// --- Slabs ---

namespace {

struct Slab {
    Vector2 corners[4];
};

// Around a middle.
std::vector<Slab> RingsOf(const PlaceText::Slabs& slabs, float reach, Chance& chance) {
    std::vector<Slab> rings;
    // `deep` must be above 0, as the loop steps by it. The first ring starts half a slab out,
    // which leaves a round opening in the middle.
    for (float near = slabs.deep * 0.5f; near < reach; near += slabs.deep) {
        float far = near + slabs.deep;
        // The length of the ring halfway between its edges, divided by the width of a slab. From
        // 0.5 to 1.5 with slabs 1 wide that is 6.28, so 6 slabs; small rings get at least 5.
        int count = std::max(5, static_cast<int>(3.14159f * (near + far) / slabs.wide));
        float turn = chance.Between(0, 1);
        auto at = [&](float radius, int n) {
            float angle = (static_cast<float>(n) + turn) * 6.28319f / static_cast<float>(count);
            return *slabs.middle + Vector2(std::cos(angle), std::sin(angle)) * radius;
        };
        for (int i = 0; i < count; ++i)
            rings.push_back({{at(near, i), at(near, i + 1), at(far, i + 1), at(far, i)}});
    }
    return rings;
}

std::vector<Slab> RowsOf(const PlaceText::Slabs& slabs, Vector2 middle, float reach, Chance& chance) {
    float angle = glm::radians(slabs.heading), c = std::cos(angle), s = std::sin(angle);
    // Turns the rows' own axes by the heading. At 0 degrees `b` runs north, at 90 degrees it runs
    // east.
    auto at = [&](float a, float b) { return middle + Vector2(c * a + s * b, c * b - s * a); };
    std::vector<Slab> rows;
    for (float z = -reach; z < reach; z += slabs.deep) {
        // Each row starts up to one slab early, so that the joints of neighbouring rows don't line
        // up.
        for (float x = -reach + chance.Between(-slabs.wide, 0); x < reach;) {
            float end = x + slabs.wide * chance.Between(0.75f, 1.3f);
            rows.push_back({{at(x, z), at(end, z), at(end, z + slabs.deep), at(x, z + slabs.deep)}});
            x = end;
        }
    }
    return rows;
}

} // namespace

void Land::LaySlabs(const PlaceText::Slabs& slabs) {
    Chance chance(static_cast<uint64_t>(slabs.seed) + 77);
    constexpr float beyond = PlaceText::beyond;
    // Half the diagonal: 25 for a place of 30 by 40. Rows add 1.5 times `beyond`, more than the
    // 1.414 times that a corner needs, so they cover the place and its surroundings at any
    // heading.
    float reach = glm::length(m_place.size) / 2;
    std::vector<Slab> cells = slabs.middle ? RingsOf(slabs, reach + beyond, chance)
                                           : RowsOf(slabs, m_place.size / 2.0f, reach + beyond * 1.5f, chance);
    FieldPointer patches = Noise(3.6f, slabs.seed);
    for (const Slab& slab : cells) {
        PaintedSlab painted;
        painted.middle = (slab.corners[0] + slab.corners[1] + slab.corners[2] + slab.corners[3]) / 4.0f;
        // The middle alone decides, so slabs are laid whole or not at all and are never cut by the
        // edge of the field.
        if (slabs.where->At(painted.middle.x, painted.middle.y) <= 0)
            continue;
        for (int i = 0; i < 4; ++i) {
            Vector2 here = slab.corners[i], before = slab.corners[(i + 3) % 4], after = slab.corners[(i + 1) % 4];
            float cut = chance.Between(0.04f, 0.13f);
            // Cuts each corner off with two points, first on the side towards the corner before,
            // then towards the one after. The eight points so run round the slab in order, as
            // AddSlabs needs. Each is then drawn in by `gap` to open the joints.
            for (int n = 0; n < 2; ++n) {
                Vector2 point = here + ((n ? after : before) - here) * cut;
                painted.rim[i * 2 + n] = point - engine::Normalized(point - painted.middle) * slabs.gap;
            }
        }
        float tone = patches->At(painted.middle.x, painted.middle.y) * 0.8f + 0.5f + chance.Between(-0.3f, 0.3f);
        painted.color = Mix(slabs.dark, slabs.light, tone);
        m_slabs.push_back(painted);
    }
}

void Land::AddSlabs(MeshData& mesh, Vector2 corner) const {
    for (const PaintedSlab& slab : m_slabs) {
        Vector2 inside = slab.middle - corner;
        // A slab belongs to the cell its middle is in, even if it sticks out over the border.
        // Taking the lower edges in and leaving the upper ones out gives a middle on a border to
        // one cell only.
        if (inside.x < 0 || inside.y < 0 || inside.x >= cell || inside.y >= cell)
            continue;
        uint32_t first = static_cast<uint32_t>(mesh.positions.size());
        // Each point follows the ground by itself, and the small lift keeps the ground from
        // showing through.
        for (Vector2 point : slab.rim)
            AddCorner(mesh, OnGround(point) + Vector3(0, 0.02f, 0), Vector4(slab.color, 1));
        // A fan of six triangles from the first of the eight points.
        for (uint32_t i = 1; i < 7; ++i)
            AddTriangle(mesh, first, first + i, first + i + 1, m_toCamera);
    }
}

// --- Water ---

MeshData Land::Water(Vector2 corner) const {
    MeshData mesh;
    if (!m_place.water)
        return mesh;
    const PlaceText::Water& water = *m_place.water;
    mesh.parts.emplace_back();
    class Depth : public Field {
    public:
        explicit Depth(const Land& land, bool isRim) : m_land(land), m_isRim(isRim) {}
        float At(float x, float z) const override {
            // Takes the height straight from the field, as Ground does for its corners, and not
            // from the samples in Heights.
            float depth = m_land.m_place.water->level - m_land.m_place.height->At(x, z);
            // The noise moves the inner edge of the foam between depths of 0.03 and 0.11, so it
            // always stays inside the waterline.
            return m_isRim ? depth - 0.07f - 0.04f * m_land.m_rim->At(x, z) : depth;
        }

    private:
        const Land& m_land;
        bool m_isRim;
    };
    Net net(corner, cell);
    // The order matters: the first cut marks everything under water, the second takes the deeper
    // part out of it. What is left in zone 1 is the band of foam, and zone 0 is dry and skipped by
    // AddNet.
    net.Cut(Depth(*this, false), 1);
    net.Cut(Depth(*this, true), 2);
    AddNet(
        mesh, net, 1, [&](Vector2 point) { return Vector3(point.x, water.level, point.y); },
        [&](Vector2 point, int zone) {
            if (zone == 1)
                return Vector4(water.foam, 0.85f);
            float depth = std::clamp((DepthAt(point.x, point.y) - 0.05f) / 0.45f, 0.0f, 1.0f);
            // Eases the change from shallow to deep between depths of 0.05 and 0.5. A depth of
            // 0.275 gives 0.5, so a share of 0.45, give or take 0.1 for the waves. The same share
            // makes deep water less clear.
            depth = depth * depth * (3 - 2 * depth);
            float share = std::clamp(depth * 0.9f + 0.1f * m_waves->At(point.x, point.y), 0.0f, 1.0f);
            return Vector4(Mix(water.shallow, water.deep, share), water.clear + (0.96f - water.clear) * share);
        });
    if (!mesh.positions.empty())
        AddRipples(mesh, corner);
    return mesh;
}

// Thin bows of light, level in the picture.
void Land::AddRipples(MeshData& mesh, Vector2 corner) const {
    Chance chance(SeedOf(corner, 3));
    const Vector3 back(-m_right.z, 0, m_right.x);
    // The field is 1, so every try is kept; only the depth test below drops ripples near the
    // shore.
    static const FieldPointer everywhere = Constant(1);
    Scatter(corner, 0.5f, *everywhere, chance, [&](Vector2 place) {
        if (DepthAt(place.x, place.y) < 0.3f)
            return;
        Vector3 middle(place.x, m_place.water->level + 0.01f, place.y);
        float length = chance.Between(0.25f, 0.6f);
        float bow = chance.Between(0.05f, 0.12f) * (chance.Next() & 1 ? 1.0f : -1.0f);
        constexpr int parts = 5;
        uint32_t first = static_cast<uint32_t>(mesh.positions.size());
        for (int i = 0; i <= parts; ++i) {
            // Runs from -1 to 1 along the bow, so `length` is half of its extent. The factor 1 - t
            // * t is 0 at both ends, where the bow comes back to its line and narrows to a point.
            float t = static_cast<float>(i) / parts * 2 - 1;
            Vector3 point = middle + m_right * (t * length) + back * (bow * (1 - t * t));
            for (float edge : {-0.028f, 0.028f})
                AddCorner(mesh, point + back * (edge * (1 - t * t)), Vector4(m_place.water->foam, 0.5f));
        }
        // The corners come in pairs, one for each edge, so each step joins two pairs with two
        // triangles.
        for (uint32_t i = 0; i < parts; ++i) {
            uint32_t a = first + i * 2;
            AddTriangle(mesh, a, a + 1, a + 2, m_toCamera);
            AddTriangle(mesh, a + 2, a + 1, a + 3, m_toCamera);
        }
    });
}

} // namespace tools
