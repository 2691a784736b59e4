// The settings window while it is closed: it hears whether the server took a suggestion.
#pragma once

#include "client/features/settings/XSettingUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTSetting : public Controller<XSettingUI> {
    DESCRIBED(XUTSetting, XUICtrlTemplate)

public:
    XUTSetting();

    void SubBack(int evt, Arguments args);

private:
    void OnOtherHidden(Object* window);
};

} // namespace client
