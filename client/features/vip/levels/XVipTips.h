// A small button that tells where VIP points come from, in a bubble that the next tap closes.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XVipTips : public Object {
    DESCRIBED(XVipTips, Object)

public:
    void onCreate(SceneObject* root);
    void SetBuffContent();
    void OnClickSelf(SceneObject*);
    void OnClickNullSprite(SceneObject*);

private:
    Ref<SceneObject> m_vipTipRoot, m_buffTip;
    Ref<Label> m_contentLabel;
};

} // namespace client
