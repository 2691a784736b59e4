// What places the objects below it: a base for grids and tables. A layout that was marked runs once, before the frame
// is drawn, inner ones before outer ones.
#pragma once

#include <functional>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

enum class LayoutOrder { AsTheyStand, ByName, ByFunction };

class Layout : public Component {
    DESCRIBED(Layout, Component)

public:
    // Inactive children keep their place free unless they are skipped.
    bool skipInactive = true;
    // Names that differ in a number are in the order of the number.
    LayoutOrder order = LayoutOrder::AsTheyStand;
    // For the order by function: whether the first comes before the second.
    std::function<bool(const SceneObject&, const SceneObject&)> isBefore;
    // After the children have been placed.
    CallbackList<void(Layout*)> onPlaced;

    // Now, also while hidden; or at the latest in this frame.
    void Reposition();
    void RepositionLater();

    void OnStart() override { Reposition(); }
    void OnEnable() override { RepositionLater(); }

    static void RunMarked();

protected:
    virtual void PlaceChildren(const std::vector<SceneObject*>& children) = 0;

private:
    std::vector<SceneObject*> ChildrenInOrder() const;

    bool m_marked = false;
};

// By text, but with numbers in the order of their value: "item 9" before "item 10".
bool IsNameBefore(std::string_view a, std::string_view b);

} // namespace engine
