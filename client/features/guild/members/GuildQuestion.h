// A panel over a page of the guild that asks before something happens. "confirm-btn" does it, "cancel-btn" and
// "close-btn" only close it.
#pragma once

#include "client/ui/XUIBase.h"

namespace client {

class GuildQuestion : public XUIBase {
    DESCRIBED(GuildQuestion, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    virtual void OnClickConfirm(SceneObject*) = 0;
    void OnClickCancelBtn(SceneObject*) { Hide(); }
};

} // namespace client
