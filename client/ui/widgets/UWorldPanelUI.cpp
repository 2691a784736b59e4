/*
 * Switches a window between two maps, of which one is active at a time. OnCreate finds the objects
 * by the paths in the description at the end, connects the buttons and begins with the world map;
 * later changes go through SetWorldMapShow.
 */
#include "client/ui/widgets/UWorldPanelUI.h"

#include "client/core/XEventManager.h"
#include "engine/widgets/TouchListener.h"

namespace client {

void UWorldPanelUI::OnCreate() {
    FillFromChildren(*this, Owner());
    // Reads the references that FillFromChildren has just set, so it can't run earlier. Buttons
    // that a template lacks are skipped.
    auto listen = [this](const Ref<SceneObject>& button, void (UWorldPanelUI::*handler)(SceneObject*)) {
        if (button)
            TouchListener::Of(*button).onClick.Set({this, handler});
    };
    listen(area_worldBtn, &UWorldPanelUI::OnClickWorldBtn);
    listen(world_worldBtn, &UWorldPanelUI::OnClickWorldBtn);
    listen(area_areaBtn, &UWorldPanelUI::OnClickAreaBtn);
    listen(world_areaBtn, &UWorldPanelUI::OnClickAreaBtn);
    listen(closeBtn, &UWorldPanelUI::OnClickCloseBtn);
    SetWorldMapShow(true);
}

void UWorldPanelUI::SetWorldMapShow(bool world) {
    if (worldMapShowObj)
        worldMapShowObj->SetActive(world);
    if (areaMapShowObj)
        areaMapShowObj->SetActive(!world);
}

void UWorldPanelUI::OnClickCloseBtn(SceneObject*) {
    // Only announces that the main UI is wanted; nothing here hides the window itself.
    SendEvent(EEvent::UI_ShowMainUI);
}

DESCRIBE(UWorldPanelUI) {
    CHILD(areaMapShowObj).At("Container");
    CHILD(worldMapShowObj).At("worldmapshow");
    CHILD(area_worldBtn).At("Container/world-btn");
    CHILD(area_areaBtn).At("Container/area-btn");
    CHILD(world_worldBtn).At("worldmapshow/world-btn");
    CHILD(world_areaBtn).At("worldmapshow/area-btn");
    CHILD(closeBtn).At("closeBtn");
    METHOD(SetWorldMapShow);
    METHOD(OnStateChange);
    METHOD(OnClickWorldBtn);
    METHOD(OnClickAreaBtn);
    METHOD(OnClickCloseBtn);
}

} // namespace client
