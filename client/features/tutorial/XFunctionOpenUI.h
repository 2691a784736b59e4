// Announces a function that has opened, once he has seen what he has gained. Meanwhile the tutorial goes on to the step
// behind it; the screen comes back with a tap, or by itself after a while.
#pragma once

#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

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
    bool m_waits = false; // unseen
    double m_opened = 0;
};

class XUTFunctionOpen : public Controller<XFunctionOpenUI> {
    DESCRIBED(XUTFunctionOpen, XUICtrlTemplate)

public:
    XUTFunctionOpen();

    // He is rising, or is offered what he has just got.
    bool IsLookingAtGains() const;
    void Breathe() override;

private:
    bool m_hasAnnounced = false; // which the tutorial doesn't know yet
    double m_roseAt = -1000;
};

} // namespace client
