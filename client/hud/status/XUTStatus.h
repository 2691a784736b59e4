// Turns what the game tells into what the status bar shows.
#pragma once

#include "client/hud/status/XStatusUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTStatus : public Controller<XStatusUI> {
    DESCRIBED(XUTStatus, XUICtrlTemplate)

public:
    XUTStatus();

    void OnShow() override;

private:
    struct Entry {
        int event;
        void (*show)(XStatusUI& bar, Arguments args);
    };
    static const Entry held[];    // these wait until there is a bar
    static const Entry passing[]; // these don't

    void OnEvent(int evt, Arguments args);
};

} // namespace client
