// A band along points that always shows the camera its broad side: the shape of lines and trails.
#pragma once

#include <vector>

#include "engine/graphics/RectangleBuffer.h"
#include "engine/graphics/View.h"

namespace engine {

struct RibbonPoint {
    Vector3 position;
    float width;
    Color color;
    float along; // the texture's coordinate
};

void FillRibbon(const std::vector<RibbonPoint>& points, const View& view, std::vector<BatchVertex>& corners);

} // namespace engine
