// What a hunt has brought: a chest, and the finds that pop up one after another.
#pragma once

#include "client/presentation/effects/WidgetEffect.h"
#include "client/slots/rewards/RewardSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "tables/XCfgHuntType.h"

namespace client {

class XTreasureShowUI : public XUIBase {
    DESCRIBED(XTreasureShowUI, XUIBase)

public:
    static constexpr int mostFinds = 10;

    void OnCreate(SceneObject* root) override;
    void Show() override; // the last hunt
    void ShowYuanbao();
    void ShowMaps();

private:
    void SetPageShow();
    void SetActionList(const XCfgHuntType& kind);
    void OnHuntTreasureResult();
    void ShowFind(size_t place, int itemId, int stars);
    void EnableOperate(bool isOn);
    void HuntAgain(SceneObject*);

    Ref<SceneObject> huntBtn, m_back, itemContainer, effectPoint, m_item;
    Ref<Label> m_btn1Label, KeyCountLab, DiamondCountLab, m_cost;
    Ref<Sprite> m_btn1GemIcon;
    Ref<TextureWidget> m_ground, m_picture;
    const XCfgHuntType* m_huntType = nullptr; // of the shown hunt
    RewardSlots m_iconList;
    size_t m_used = 0; // icons that this kind of hunt can fill
    WidgetEffect boxEffect{24011}, btnEffect{24230}, m_opening{24231, false};
};

} // namespace client
