// A character in a window, or after him his weapon with its glow, placed by a list of numbers, as scripts use it.
#pragma once

#include <memory>
#include <vector>

#include "client/presentation/avatar/X3dAvatar.h"
#include "client/presentation/previews/X3dModelRTT.h"

namespace client {

class XModelShower : public Object {
    DESCRIBED(XModelShower, Object)

public:
    ~XModelShower() override { Clear(); }

    Ref<TextureWidget> ModelTexture; // where both are shown, the newer one in front

    // The first call shows the character, the next one his weapon; what is 0 is left out. The numbers: one that nobody
    // reads, three degrees, a place from the camera, a scale. The weapon takes the degree of the camera's view after
    // its place. Those that are missing have usual values.
    void UpdateUIModel(uint32_t actorId, uint32_t weaponId, uint32_t effectId, const std::vector<float>& showParams);
    void Clear();

    void OnAvatarLoaded(X3dAvatar* avatar);
    void OnWeaponLoadDone(X3dAsset* asset);

private:
    void ShowActor(uint32_t actorId);
    void PlaceWeapon(X3dModel& weapon);

    std::shared_ptr<X3dAvatar> m_avatar;
    std::unique_ptr<X3dModelRTT> m_rtt, m_weaponRTT;
    Ref<X3dModel> m_weaponModel;
    Ref<EffectHandle> m_weaponEffect;
    uint32_t m_EffectId = 0;
    std::vector<float> m_showParams;
};

} // namespace client
