/*
 * Writes points as three columns, all x, then all y, then all z, so that each difference is taken
 * along one axis; reading fills the points in again axis by axis.
 */
#include "engine/bundles/Columns.h"

#include <cmath>

namespace engine {

namespace {

constexpr float steps = 256; // to a unit

} // namespace

void WritePoints(ByteWriter& writer, std::span<const Vector3> points) {
    std::vector<int32_t> column(points.size());
    for (int axis = 0; axis < 3; ++axis) {
        // Rounded to the nearest step: 1.3 becomes 333 and comes back as 1.30078125.
        for (size_t i = 0; i < points.size(); ++i)
            column[i] = static_cast<int32_t>(std::lround(points[i][axis] * steps));
        WriteColumn<int32_t>(writer, column);
    }
}

std::vector<Vector3> ReadPoints(ByteReader& reader) {
    std::vector<Vector3> points;
    for (int axis = 0; axis < 3; ++axis) {
        std::vector<int32_t> column = ReadColumn<int32_t>(reader);
        // The first column sets how many points there are.
        points.resize(axis == 0 ? column.size() : points.size());
        if (column.size() != points.size())
            throw BundleError("its points lack a number");
        for (size_t i = 0; i < points.size(); ++i)
            points[i][axis] = static_cast<float>(column[i]) / steps;
    }
    return points;
}

} // namespace engine
