// Decides, whenever the player comes somewhere, whether the side panel is seen, and keeps what it is told before it is
// there.
#pragma once

#include <string>

#include "client/features/activities/panel/XRightActivityPanelUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTRightActivityPanel : public Controller<XRightActivityPanelUI> {
    DESCRIBED(XUTRightActivityPanel, XUICtrlTemplate)

public:
    XUTRightActivityPanel();

    void Init() override;
    void OnShow() override;
    void Forget(); // what he was told, as he leaves
    void GiveWay(bool toTeam);
    // By the layout of the main screen, once the player has arrived.
    static void SetRightActivityPanelState();

private:
    struct Content {
        std::string rows;
        int page = 0;
        std::string title;
    };

    void ChangeActivityInfo(int, Arguments args);
    void OnSceneChange();
    void OnTabsSlide(bool isAway);
    void Place();
    static Routine ShowThisView();

    Content m_kept; // until the panel is there; no rows are none
    bool m_hasBosses = false;
    bool m_isAside = false;      // with the tabs above it
    bool m_isBehindTeam = false; // which stands there instead
};

} // namespace client
