/*
 * Carries changes in the object tree and the work of a frame to widgets and panels. The two alpha
 * functions multiply opacities on the way up through the parents. JoinFrame installs one watcher
 * for the whole program: a pose change marks the widgets below, while a change of place makes them
 * look for their panel again. It also gives Drawing a way to ask for a panel's order and joins the
 * layout stage, where panels update after the layouts, edges and scroll views.
 */
#include "engine/widgets/WidgetTree.h"

#include "engine/graphics/Drawing.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/lists/ScrollView.h"

namespace engine {

float AlphaAt(const SceneObject* object) {
    float alpha = 1;
    for (; object; object = object->Parent()) {
        if (auto* widget = object->GetComponent<Widget>())
            alpha *= widget->Alpha();
        if (auto* panel = object->GetComponent<Panel>())
            alpha *= panel->Alpha();
    }
    return alpha;
}

float AlphaBetween(const Widget& widget, const Panel& panel) {
    float alpha = 1;
    // The step to the parent comes before the reading, so the widget's own alpha stays out and a
    // widget on the panel's object counts. Two parents at 0.5 each give 0.25.
    for (const SceneObject* object = &widget.Owner(); object && object != &panel.Owner();) {
        object = object->Parent();
        if (auto* above = object ? object->GetComponent<Widget>() : nullptr)
            alpha *= above->Alpha();
    }
    return alpha;
}

void WatchAbove(SceneObject& object) {
    for (SceneObject* above = &object; above; above = above->Parent())
        above->Watch();
}

// A panel's own moves need nothing: the panel is asked for its pose whenever it is drawn.
class TreeWatcher final : public SceneWatcher {
public:
    void OnPoseChanged(SceneObject& object) override {
        Panel* panel = object.GetComponent<Panel>();
        if (!panel || !panel->IsRunning())
            VisitWidgets(object, [](Widget& widget) { widget.MarkMovedInPanel(); });
    }
    void OnPlaceChanged(SceneObject& object) override {
        Panel::s_ranksStale = true;
        VisitWidgets(object, [](Widget& widget) { widget.FindPanel(); });
    }
};

void JoinFrame() {
    // The static makes this run once, however many panels and widgets call it.
    static const bool joined = [] {
        static TreeWatcher watcher;
        SceneObject::SetWatcher(&watcher);
        Drawing::SetPlacing([](const SceneObject& object) -> std::optional<Drawing::Place> {
            Panel* panel = Panel::Of(object);
            if (!panel)
                return {};
            return Drawing::Place{panel->BlockOrder(), panel->QueueInFront()};
        });
        Frame::Join(Stage::Layout, [] {
            Layout::RunMarked();
            Widget::FollowAllEdges();
            ScrollView::FollowContents();
            Panel::UpdateAll();
            Widget::TellDrawn();
        });
        return true;
    }();
    (void)joined;
}

} // namespace engine
