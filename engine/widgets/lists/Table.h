// Places its children in rows and columns that are as large as their widgets need.
#pragma once

#include "engine/widgets/Layout.h"

namespace engine {

class Table : public Layout {
    DESCRIBED(Table, Layout)

public:
    int columns = 0;       // 0: all in one row
    Vector2 padding{0, 0}; // around each cell
    bool growsUp = false;
    // The point of the whole table that lies on the object, from (0, 0) at the bottom left.
    Vector2 pivot{0, 1};

protected:
    void PlaceChildren(const std::vector<SceneObject*>& children) override;
};

} // namespace engine
