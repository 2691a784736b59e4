// The map window: a page with the world and one with the area, each with a button for either.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class UWorldPanelUI : public Component {
    DESCRIBED(UWorldPanelUI, Component)

public:
    Ref<SceneObject> areaMapShowObj;
    Ref<SceneObject> worldMapShowObj;
    Ref<SceneObject> area_worldBtn;
    Ref<SceneObject> area_areaBtn;
    Ref<SceneObject> world_worldBtn;
    Ref<SceneObject> world_areaBtn;
    Ref<SceneObject> closeBtn;

    void SetWorldMapShow(bool world);
    void OnStateChange() { SetWorldMapShow(true); }

    void OnClickWorldBtn(SceneObject*) { SetWorldMapShow(true); }
    void OnClickAreaBtn(SceneObject*) { SetWorldMapShow(false); }
    // Asks for the main screen; who shows that hides this window.
    void OnClickCloseBtn(SceneObject*);

    void OnCreate() override;
};

} // namespace client
