// Announces a function that has opened. Meanwhile the tutorial goes on to the step behind it; the screen comes back
// with a tap, or by itself after a while.
#pragma once

#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XFunctionOpenUI : public XUIBaseLogic {
    DESCRIBED(XFunctionOpenUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    void OnClickSelf();
    void AutoClickGuide() { OnClickSelf(); }

private:
    void SetInfo();
    void Wait(bool waits);

    Ref<Sprite> m_iconSprite; // scripts fill both
    Ref<Label> m_titleLabel;
    Ref<SceneObject> m_bg;
    WidgetEffect m_effect{24364};
    bool m_waits = false; // for the end of a story, unseen
};

class XUTFunctionOpen : public XUICtrlTemplate {
    DESCRIBED(XUTFunctionOpen, XUICtrlTemplate)

public:
    XFunctionOpenUI* LogicUI() const { return dynamic_cast<XFunctionOpenUI*>(BaseLogicUI.Get()); }
    void Breathe() override;

private:
    bool m_hasAnnounced = false; // which the tutorial doesn't know yet
};

} // namespace client
