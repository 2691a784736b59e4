/*
 * Times a single MoveBy of a clipped scroll view whose content is a list that reuses a few rows
 * for many entries. The rows and their parts are made before the list component is added, and one
 * frame passes after its fields are set and before the clock starts.
 */
#include <benchmark/benchmark.h>

#include "client/ui/widgets/UIRecycleListExtend.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/UIRoot.h"

namespace client {

// Scrolls 1000 entries on 8 rows of a dozen parts by a third of a row, without filling them.
static void AStepThroughALongList(benchmark::State& state) {
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    SceneObject* object = SceneObject::Make("view", root);
    object->AddComponent<Panel>()->SetClipRectangle({0, 0}, {300, 480});
    auto* view = object->AddComponent<ScrollView>();
    object->GetComponent<Panel>()->SetClips(true);
    SceneObject* content = SceneObject::Make("content", object);
    // The clip is 480 high and a row 72, so up to 8 rows can be partly in view: with 12 of the
    // first one showing, the other 468 reach into 7 more.
    for (int i = 0; i < 8; ++i) {
        SceneObject* row = SceneObject::Make("row", content);
        for (int part = 0; part < 12; ++part)
            SceneObject::Make("part", row)->AddComponent<Widget>();
    }
    auto* list = content->AddComponent<UIRecycleListExtend>();
    int arrows = 0;
    list->itemSize = 72;
    // The last index, not the count: 0 to 999 makes 1000 entries.
    list->maxIndex = 999;
    // The callback holds a reference to the local arrows, so the list must not call it after this
    // function ends; Scene::Clear comes before that.
    list->onScrollUpdateVisible = [&](uint8_t, bool show) { arrows += show; };
    Frame::Step(0.03);
    float way = 24;
    for (auto _ : state) {
        view->MoveBy({0, way, 0});
        if (float scrolled = view->Owner().LocalPosition().y; scrolled > 71000 || scrolled < 100)
            way = -way;
    }
    benchmark::DoNotOptimize(arrows);
    Scene::Clear();
}
BENCHMARK(AStepThroughALongList)->Unit(benchmark::kMicrosecond);

} // namespace client
