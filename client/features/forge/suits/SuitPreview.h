// The panel over the suits' page in which the player sees himself in a suit's light. A finger turns him.
#pragma once

#include "client/features/character/RolePreview.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/text/Label.h"

namespace client {

class SuitPreview : public XUIItemBase {
    DESCRIBED(SuitPreview, XUIItemBase)

public:
    ~SuitPreview() override { Close(); }

    void initUI(SceneObject* panel) override;
    void Open(const std::string& suit, uint32_t effect);
    void Close();

private:
    Ref<SceneObject> _showSuitEffectCloseBtn, _showSuitEffectDragObj;
    Ref<Label> _showSuitEffectNameLab;
    Ref<TextureWidget> _showSuitEffectTexture, m_ground;
    RolePreview m_preview{{.size = 3, .feet = 1.1f}};
};

} // namespace client
