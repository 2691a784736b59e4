#include "client/features/forge/suits/SuitPreview.h"

#include "client/features/forge/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

constexpr int hint = 14401, ground = 4158; // a text and a picture

} // namespace

void SuitPreview::initUI(SceneObject* panel) {
    XUIItemBase::initUI(panel);
    FillFromChildren(*this, *panel);
    UITools::SetLabel(panel, "Bg/Label", hint);
    UITools::SetUITexture(m_ground.Get(), ground, false);
    OnTap(_showSuitEffectCloseBtn, [this] { Close(); });
    m_preview.ListenTo(*_showSuitEffectDragObj);
    setActive(false);
}

void SuitPreview::Open(const std::string& suit, uint32_t effect) {
    setActive(true);
    if (!XMainPlayer::Get())
        return;
    _showSuitEffectNameLab->SetText(suit);
    m_preview.Show(RolePreview::Gear::TriedOn(0, 0, 0), _showSuitEffectTexture.Get(), nullptr);
    SLogicAddEffect light;
    light.skillType = 5;
    light.effectId = effect;
    light.bindskeleton = static_cast<int>(ESkeleton::eChest);
    m_preview.Avatar()->HandleEvent(EAvatarEvent::evtBuffEffect, light);
}

void SuitPreview::Close() {
    setActive(false);
    m_preview.End();
    if (_showSuitEffectTexture)
        _showSuitEffectTexture->SetTexture(nullptr);
}

DESCRIBE(SuitPreview) {
    CHILD(_showSuitEffectCloseBtn).At("CloseBtn");
    CHILD(_showSuitEffectDragObj).At("RoleModelDrag");
    CHILD(_showSuitEffectNameLab).At("SuitName");
    CHILD(_showSuitEffectTexture).At("Texture");
    CHILD(m_ground).At("Bg");
}

} // namespace client
