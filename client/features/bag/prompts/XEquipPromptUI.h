// What the player has just got, with one button to wear or use it. Icons fly from here to his bag.
#pragma once

#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XEquipPromptUI : public XUIBaseLogic {
    DESCRIBED(XEquipPromptUI, XUIBaseLogic)

public:
    Ref<SceneObject> EquipPromptCell, HandleBtn, CloseBtn;
    Ref<Label> NameLab, PromptLab, BtnLabel, BtnSeconds, PowerLab;
    Ref<XActionIcon> ActionIcon;
    Ref<SceneObject> ItemPromptCell; // copies of it fly

    bool Init() override;
};

} // namespace client
