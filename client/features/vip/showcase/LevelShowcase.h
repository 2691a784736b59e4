// Beside the lines of a VIP level: a picture that floats, with words on it, or a figure that a finger turns. Below it
// stands what the level's title is worth. The table XCfgVip tells which it is and where.
#pragma once

#include <array>
#include <memory>

#include "client/features/vip/VipParts.h"
#include "client/features/vip/VipShowcase.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/presentation/previews/X3dModelRTT.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class LevelShowcase : public Object, public VipShowcase {
    DESCRIBED(LevelShowcase, Object)

public:
    enum ShowType { Picture = 1, Figure = 2 };
    // Of a picture its scale and its place; of a figure half of the height that is seen, in units, and the camera's
    // place. The last one counts for nothing.
    using Params = std::array<float, 4>;

    explicit LevelShowcase(SceneObject& levels);
    ~LevelShowcase() override;

    void Show(const XCfgVip& level) override;
    // Others than the two show nothing.
    void ShowVipTheme(int showType, const std::string& showId, const Params& params, const std::string& textSprite);
    // "1|0|-20|0". Fewer than four are none.
    static Params GetShowParamsArray(std::string_view text);
    void ClearModel();

    // A second figure, if there is a texture for it.
    void AttachWeapon(uint32_t modelId);

private:
    void SetPicSprite(const std::string& picture, const Params& params, const std::string& textSprite);
    void SetPicTweenPosParams();
    Routine SetScale(float scale);

    void ShowModel(const std::string& showId, const Params& params);
    void UpdateUIModel(uint32_t modelId, const Params& params);
    void OnAvatarLoaded(X3dAvatar*);
    void OnDragClickPanel(SceneObject*, Vector2 way);
    void OnWeaponLoadDone(X3dAsset* asset);

    Ref<Sprite> picSprite, textSprite;
    Ref<TextureWidget> m_texture, m_weaponMT;
    Ref<Label> vipTitleAttackLabel;

    std::shared_ptr<X3dAvatar> m_avatar; // from the first figure on
    std::unique_ptr<X3dModelRTT> m_rtt, m_weaponRTT;
    Ref<X3dItemModel> m_weaponModel;
    bool m_isLoading = false; // the body
    RoutineHandle m_scaling;
};

} // namespace client
