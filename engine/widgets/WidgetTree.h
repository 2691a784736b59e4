// How widgets and panels find each other in the tree of objects. Only the widgets' layer uses it.
#pragma once

#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

// Visits the running widgets on an object and below it that belong to the same panel as the object.
template <class Visitor>
void VisitWidgets(const SceneObject& object, Visitor&& visitor) {
    for (Component* component : object.Components()) {
        if (component->IsRunning() && component->Class().IsA(ClassOf<Widget>()))
            visitor(static_cast<Widget&>(*component));
    }
    for (const SceneObject* child : object.Children()) {
        Panel* panel = child->GetComponent<Panel>();
        if (!panel || !panel->IsRunning())
            VisitWidgets(*child, visitor);
    }
}

// The opacities of all widgets and panels on an object and above it; 1 for none.
float AlphaAt(const SceneObject* object);
// Those of the widgets above a widget, up to the object of its panel.
float AlphaBetween(const Widget& widget, const Panel& panel);

// Has the panel hear of changes to an object and what is above it.
void WatchAbove(SceneObject& object);

// Joins the widgets' layer to the frame, from the first panel or widget on.
void JoinFrame();

} // namespace engine
