/*
 * Switches a window between its world page and its area page. OnCreate fills the fields from the
 * paths in DESCRIBE, connects the taps and opens the world page. As both pages carry both buttons,
 * each page handler is connected twice; all of them end in SetWorldMapShow, which shows one page
 * and hides the other.
 */
#include "client/ui/widgets/helpers/UWorldPanelUI.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"

namespace client {

void UWorldPanelUI::OnCreate() {
    // Must come first, since the buttons connected below are found here.
    FillFromChildren(*this, Owner());
    OnTap(area_worldBtn, {this, &UWorldPanelUI::OnClickWorldBtn});
    OnTap(world_worldBtn, {this, &UWorldPanelUI::OnClickWorldBtn});
    OnTap(area_areaBtn, {this, &UWorldPanelUI::OnClickAreaBtn});
    OnTap(world_areaBtn, {this, &UWorldPanelUI::OnClickAreaBtn});
    OnTap(closeBtn, {this, &UWorldPanelUI::OnClickCloseBtn});
    SetWorldMapShow(true);
}

void UWorldPanelUI::SetWorldMapShow(bool world) {
    if (worldMapShowObj)
        worldMapShowObj->SetActive(world);
    if (areaMapShowObj)
        areaMapShowObj->SetActive(!world);
}

void UWorldPanelUI::OnClickCloseBtn(SceneObject*) {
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
