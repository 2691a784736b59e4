// What pages tell newcomers about guilds. "GuideBtn" opens and closes it, a tap beside it closes it, too.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/text/Label.h"

namespace client {

class GuildGuide : public Object {
    DESCRIBED(GuildGuide, Object)

public:
    // Around the children of that object.
    void Bind(SceneObject& root);
    void OnClickGuideBtn(SceneObject*);
    void OnClickGuideBG(SceneObject*);

private:
    Ref<SceneObject> StrongNoticeRoot, m_button, m_ground;
    Ref<Label> m_text;
};

} // namespace client
