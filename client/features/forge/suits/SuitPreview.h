// The panel over the suits' page in which the player sees himself in a suit's light. A finger turns him.
#pragma once

#include <memory>

#include "client/presentation/avatar/X3dAvatar.h"
#include "client/presentation/previews/X3dModelRTT.h"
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
    void OnBodyStands(X3dAvatar*);
    void PutOnLayer(X3dModel* piece) const;
    void OnDragClickPanel(SceneObject*, Vector2 way);

    Ref<SceneObject> _showSuitEffectCloseBtn, _showSuitEffectDragObj;
    Ref<Label> _showSuitEffectNameLab;
    Ref<TextureWidget> _showSuitEffectTexture, m_ground;
    std::shared_ptr<X3dAvatar> m_avatar; // while it is open
    std::unique_ptr<X3dModelRTT> m_rtt;
};

} // namespace client
