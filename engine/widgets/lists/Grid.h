// Places its children in equal cells.
#pragma once

#include "engine/widgets/Layout.h"

namespace engine {

enum class GridDirection { Horizontal, Vertical };

class Grid : public Layout {
    DESCRIBED(Grid, Layout)

public:
    // Horizontal fills a row to the right before it begins the next one below; vertical fills columns downwards.
    GridDirection direction = GridDirection::Horizontal;
    int limit = 0; // cells in a row or column; 0 has no end
    float cellWidth = 200;
    float cellHeight = 200;
    // The point of the whole grid that lies on the object. By default the first cell's middle does.
    bool usesPivot = false;
    Vector2 pivot{0.5f, 0.5f};

protected:
    void PlaceChildren(const std::vector<SceneObject*>& children) override;
};

} // namespace engine
