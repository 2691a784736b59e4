// A band across which the texts of XNoticeManager::MsgList run, one after the other.
#pragma once

#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XSystemNoticeUI : public XUIBaseLogic {
    DESCRIBED(XSystemNoticeUI, XUIBaseLogic)

public:
    static constexpr float DURATION = 15; // seconds on the way

    bool Init() override;
    void OnFrame() override;
    // The text on its way begins anew in the next view.
    void OnDestroy() override;

private:
    void Begin();
    void Move();
    void End();
    void SetTextShown(bool isShown);

    Ref<SceneObject> mBackground;
    Ref<Label> mNoticLabel;
    bool m_isRunning = false;
    double m_start = 0; // by the game's clock, which also runs while the window is hidden
};

class XUTSystemNotice : public XUICtrlTemplate {
    DESCRIBED(XUTSystemNotice, XUICtrlTemplate)

public:
    XUTSystemNotice();

private:
    void onSceneDone(int, Arguments);
};

} // namespace client
