// What the player has just got, with one button to wear or use it. Icons fly from here to his bag.
#pragma once

#include "client/hud/items/XActionIcon.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/Button.h"

namespace client {

class XEquipPromptUI : public XUIBaseLogic {
    DESCRIBED(XEquipPromptUI, XUIBaseLogic)

public:
    // The offer.
    struct XEquipPromptCell {
        Ref<SceneObject> Root;
        Ref<Label> NameLab, PromptLab, BtnLabel, BtnSeconds, PowerLab;
        Ref<engine::Button> HandleBtn, CloseBtn;
        Ref<XActionIcon> ActionIcon;
    } EquipPromptCell;
    Ref<SceneObject> ItemPromptCell; // copies of it fly

    bool Init() override;
};

} // namespace client
