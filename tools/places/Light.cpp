/*
 * Works out how bright each point of a place is, and reads the models that throw shade on it.
 * LightOn passes its points to Look, which draws the blockers' triangles into a depth picture for
 * each direction and asks how much of each point stays uncovered; LightOn then mixes these shares
 * with the sun's colours and adds the lamps. A View serves one direction and needs a fixed order:
 * Frame fits the picture to the points, Draw fills it, Sees reads it. Depth grows towards the
 * light, so the greatest value in a pixel covers the rest.
 */
#include "tools/places/Light.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Digest.h"

namespace tools {

using engine::Bounds;
using engine::Matrix4;
using engine::Vector4;

namespace {

constexpr int sunViews = 8, skyViews = 48;

// What a far eye in one direction sees of some points, and what stands before them.
class View {
public:
    // The direction points towards the light and must have length 1, as depth is measured along
    // it. The cell is the width of a pixel in the world; the slack is how far a point may lie
    // behind the nearest surface and still be seen, or surfaces would shade themselves.
    View(const Vector3& direction, float cell, float slack)
        : m_direction(direction), m_cell(cell), m_slack(slack),
          m_side(engine::Normalized(glm::cross(direction, Vector3(0.31f, 0.2f, 0.93f)))),
          m_up(glm::cross(direction, m_side)) {}

    // Makes room for the points.
    void Frame(const std::vector<Vector3>& points) {
        Vector2 low(1e9f), high(-1e9f);
        m_flat.resize(points.size());
        m_lowest = 1e9f;
        for (size_t i = 0; i < points.size(); ++i) {
            m_flat[i] = ToFlat(points[i]);
            low = glm::min(low, Vector2(m_flat[i]));
            high = glm::max(high, Vector2(m_flat[i]));
            m_lowest = std::min(m_lowest, m_flat[i].z);
        }
        // The spare pixels around the points let Sees read four neighbours without checks. With x
        // from 3.4 to 7.2, m_low is 1 and the width 10; the last point falls on column 5 and reads
        // 5 and 6.
        m_low = glm::floor(low) - 2.0f;
        m_width = static_cast<int>(std::ceil(high.x) - m_low.x) + 3;
        m_height = static_cast<int>(std::ceil(high.y) - m_low.y) + 3;
        m_nearest.assign(static_cast<size_t>(m_width) * static_cast<size_t>(m_height), -1e9f);
    }

    // Needs Frame first. Things beside the picture, or wholly farther from the light than the
    // farthest point, cannot cover anything asked about and are dropped before their triangles are
    // touched.
    void Draw(const Standing& thing) {
        Bounds box;
        for (int i = 0; i < 8; ++i)
            box.Add(ToFlat({i & 1 ? thing.bounds.min.x : thing.bounds.max.x,
                            i & 2 ? thing.bounds.min.y : thing.bounds.max.y,
                            i & 4 ? thing.bounds.min.z : thing.bounds.max.z}));
        Vector2 end = m_low + Vector2(m_width, m_height);
        if (box.max.x < m_low.x || box.max.y < m_low.y || box.min.x > end.x || box.min.y > end.y ||
            box.max.z < m_lowest)
            return;
        // Straight from the model to the picture.
        glm::mat3 axes = glm::transpose(glm::mat3(m_side / m_cell, m_up / m_cell, m_direction));
        glm::mat3 turn = axes * glm::mat3(thing.toWorld);
        Vector3 move = axes * Vector3(thing.toWorld[3]) - Vector3(m_low, 0);
        const std::vector<Vector3>& corners = thing.model->solid;
        for (size_t i = 0; i + 2 < corners.size(); i += 3)
            DrawTriangle(turn * corners[i] + move, turn * corners[i + 1] + move, turn * corners[i + 2] + move);
    }

    // The share of a point that is seen.
    float Sees(size_t point) const {
        // The four nearest pixels are weighed by closeness, and one counts only if nothing in it
        // is nearer to the light than the point with its slack. At u = 0.25 and v = 0, with just
        // the left pixel open, 0.75 is seen.
        Vector3 flat = m_flat[point];
        float x = flat.x - m_low.x - 0.5f, y = flat.y - m_low.y - 0.5f, own = flat.z + m_slack;
        int column = static_cast<int>(x), row = static_cast<int>(y);
        float u = x - static_cast<float>(column), v = y - static_cast<float>(row);
        const float* at =
            &m_nearest[static_cast<size_t>(row) * static_cast<size_t>(m_width) + static_cast<size_t>(column)];
        return (own >= at[0] ? (1 - u) * (1 - v) : 0) + (own >= at[1] ? u * (1 - v) : 0) +
               (own >= at[m_width] ? (1 - u) * v : 0) + (own >= at[m_width + 1] ? u * v : 0);
    }

private:
    Vector3 ToFlat(const Vector3& point) const {
        return {glm::dot(point, m_side) / m_cell, glm::dot(point, m_up) / m_cell, glm::dot(point, m_direction)};
    }

    void DrawTriangle(const Vector3& a, const Vector3& b, const Vector3& c) {
        // Only pixels whose middles lie inside count, hence the halves: from 2.3 to 4.6 gives
        // columns 2 to 4, with middles at 2.5, 3.5 and 4.5.
        int left = std::max(0, static_cast<int>(std::ceil(std::min({a.x, b.x, c.x}) - 0.5f)));
        int right = std::min(m_width - 1, static_cast<int>(std::floor(std::max({a.x, b.x, c.x}) - 0.5f)));
        int bottom = std::max(0, static_cast<int>(std::ceil(std::min({a.y, b.y, c.y}) - 0.5f)));
        int top = std::min(m_height - 1, static_cast<int>(std::floor(std::max({a.y, b.y, c.y}) - 0.5f)));
        if (left > right || bottom > top)
            return;
        float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
        if (area == 0)
            return;
        // The area keeps its sign, so shares come out positive inside for both ways of winding.
        float share = 1 / area;
        for (int y = bottom; y <= top; ++y) {
            float py = static_cast<float>(y) + 0.5f;
            float* line = &m_nearest[static_cast<size_t>(y) * static_cast<size_t>(m_width)];
            for (int x = left; x <= right; ++x) {
                float px = static_cast<float>(x) + 0.5f;
                float ofB = ((px - a.x) * (c.y - a.y) - (py - a.y) * (c.x - a.x)) * share;
                float ofC = ((b.x - a.x) * (py - a.y) - (b.y - a.y) * (px - a.x)) * share;
                if (ofB >= 0 && ofC >= 0 && ofB + ofC <= 1)
                    line[x] = std::max(line[x], a.z + (b.z - a.z) * ofB + (c.z - a.z) * ofC);
            }
        }
    }

    Vector3 m_direction;
    float m_cell, m_slack;
    Vector3 m_side, m_up;
    Vector2 m_low{0};
    int m_width = 0, m_height = 0;
    float m_lowest = 0;
    std::vector<Vector3> m_flat;
    std::vector<float> m_nearest;
};

// Over the upper half, closer together above, so that each direction brings as much light to flat ground.
Vector3 SkyDirection(int number) {
    // The root spreads directions evenly over the flat disc below the dome, which crowds them
    // towards the top: number 0 lies 0.10 out from the middle, number 47 lies 0.99 out. The added
    // 0.05 keeps the outermost above the horizon.
    float i = static_cast<float>(number) + 0.5f, out = std::sqrt(i / skyViews), turn = i * 2.39996f;
    return engine::Normalized(Vector3(out * std::cos(turn), std::sqrt(1 - out * out) + 0.05f, out * std::sin(turn)));
}

// How much of the sun and the sky each point sees.
struct Seen {
    float sun = 1, sky = 1;
};

std::vector<Seen> Look(const std::vector<LitPoint>& points, const Vector3& sun,
                       const std::vector<const Standing*>& blockers) {
    std::vector<Seen> seen(points.size());
    if (blockers.empty())
        return seen;
    std::vector<Vector3> asked(points.size());
    for (size_t i = 0; i < points.size(); ++i)
        asked[i] = points[i].position + points[i].normal * points[i].lift;
    auto look = [&](View view, auto use) {
        view.Frame(asked);
        for (const Standing* blocker : blockers)
            view.Draw(*blocker);
        for (size_t i = 0; i < points.size(); ++i)
            use(i, view.Sees(i));
    };
    // The default of full light was for places without blockers; from here on shares are summed up
    // from 0.
    for (Seen& one : seen)
        one = {0, 0};
    Chance chance(3);
    for (int i = 0; i < sunViews; ++i) {
        constexpr float softness = 0.06f;
        Vector3 aside(chance.Between(-1, 1), chance.Between(-1, 1), chance.Between(-1, 1));
        look(View(engine::Normalized(sun + aside * softness), 0.06f, 0.03f),
             [&](size_t point, float share) { seen[point].sun += share / sunViews; });
    }
    // The sky counts as much as the surface faces it.
    std::vector<float> weights(points.size());
    for (int i = 0; i < skyViews; ++i) {
        Vector3 direction = SkyDirection(i);
        look(View(direction, 0.12f, 0.06f), [&](size_t point, float share) {
            // A surface that faces the direction counts 1, one edge-on 0.4, one turned away 0.02.
            // That floor keeps the sum above 0, by which the sky is divided below.
            float weight = std::max(0.02f, glm::dot(points[point].normal, direction) * 0.6f + 0.4f);
            weights[point] += weight;
            seen[point].sky += weight * share;
        });
    }
    for (size_t i = 0; i < points.size(); ++i)
        seen[i].sky /= weights[i];
    return seen;
}

} // namespace

std::vector<Vector3> LightOn(const std::vector<LitPoint>& points, const PlaceText::Sun& sun,
                             const std::vector<Lamp>& lamps, const std::vector<const Standing*>& blockers) {
    Vector3 toSun = engine::Normalized(sun.sun);
    std::vector<Seen> seen = Look(points, toSun, blockers);
    std::vector<Vector3> light(points.size());
    for (size_t i = 0; i < points.size(); ++i) {
        const LitPoint& point = points[i];
        // With a wrap of 0.12, a surface edge-on to the sun still gets 0.12 / 1.12, about 0.11.
        float facing = std::clamp((glm::dot(point.normal, toSun) + point.wrap) / (1 + point.wrap), 0.0f, 1.0f);
        float up = point.normal.y;
        float sky = sun.depth + (1 - sun.depth) * seen[i].sky; // light finds its way into corners, too
        // The sky's part falls from 1 on ground that faces up to 0.48 on what faces down; the
        // bounce is strongest on upright walls and 0 on flat ground.
        light[i] = facing * seen[i].sun * sun.color + sky * (0.74f + 0.26f * up) * sun.sky +
                   sky * (1 - std::abs(up)) * sun.bounce;
        for (const Lamp& lamp : lamps) {
            Vector3 way = lamp.position - point.position;
            float far = glm::length(way) / lamp.reach;
            if (far >= 1)
                continue;
            // Squared twice, so that a lamp fades out without an edge: 0.56 at half its reach, 0
            // at the whole.
            float near = (1 - far * far) * (1 - far * far);
            float turned = std::clamp(glm::dot(point.normal, engine::Normalized(way)) * 0.75f + 0.25f, 0.0f, 1.0f);
            // Lamps throw no shade; places that see little sky get less of them instead, down to
            // 0.4 when sky is 0.
            light[i] += near * turned * (0.4f + 0.6f * sky) * lamp.color;
        }
    }
    return light;
}

std::shared_ptr<const SceneModel> SceneModel::Read(const std::vector<uint8_t>& bytes, const std::string& file) {
    std::optional<engine::ModelData> data = engine::ReadGltf(bytes, file);
    if (!data)
        return nullptr;
    auto model = std::make_shared<SceneModel>();
    model->digest = engine::Md5(bytes);
    // World matrices of the nodes by index. A node takes its parent's from here, so parents must
    // come before children in the list; nodes without a mesh are entered too, or the numbers would
    // shift.
    std::vector<Matrix4> places;
    for (const engine::ModelData::Node& node : data->nodes) {
        Matrix4 own = glm::mat4_cast(node.rotation);
        for (int axis = 0; axis < 3; ++axis)
            own[axis] *= node.scale[axis];
        own[3] = Vector4(node.position, 1);
        places.push_back(node.parent < 0 ? own : places[static_cast<size_t>(node.parent)] * own);
        if (node.mesh < 0)
            continue;
        const engine::MeshData& mesh = data->meshes[static_cast<size_t>(node.mesh)];
        std::vector<Corner>& corners = model->pieces.emplace_back();
        for (size_t i = 0; i < mesh.positions.size(); ++i) {
            Corner corner;
            corner.position = Vector3(places.back() * Vector4(mesh.positions[i], 1));
            if (i < mesh.normals.size())
                corner.normal = engine::Normalized(glm::mat3(places.back()) * mesh.normals[i]);
            if (i < mesh.coordinates.size()) { // counted from the bottom there, from the top in the file
                corner.shine = mesh.coordinates[i].x;
                corner.lift = 1 - mesh.coordinates[i].y;
            }
            model->bounds.Add(corner.position);
            corners.push_back(corner);
        }
        // Indices count within the mesh, and corners has one entry for each of its positions, so
        // they fit without an offset. Transparent parts are lit but throw no shade; a part without
        // a material counts as solid.
        for (const engine::MeshData::Part& part : mesh.parts) {
            if (part.material >= 0 && data->materials[static_cast<size_t>(part.material)].transparent)
                continue;
            for (uint32_t index : part.indices)
                model->solid.push_back(corners[index].position);
        }
    }
    return model;
}

} // namespace tools
