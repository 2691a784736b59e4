// What the money bar shows: title, help, what the player owns of each money, and the way out. XUTTopCommonGold makes
// it.
#pragma once

#include <array>

#include "client/ui/XUIBase.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XDynamicAttrMgr;

// One kind of money.
class XMoneyItem {
public:
    void Bind(SceneObject& bar, int index);
    void SetShow(bool isShown);
    // In the picture's own atlas, or in another one by its number. The box stays where it is when the place is zero.
    void SetMoneyItem(int atlasId, const std::string& picture, const Vector3& place, const std::string& count);
    void SetCount(const std::string& count);

    Ref<SceneObject> Item;

private:
    Ref<Label> CountLab;
    Ref<Sprite> MoneySprite;
    Ref<Atlas> OriginAtlas;
};

class XTopCommonGold : public XUIBase {
    DESCRIBED(XTopCommonGold, XUIBase)

public:
    using Action = Callback<void()>;

    void OnCreate(SceneObject* root) override;
    // Which money is hidden, and the window that stands behind the bar; 0 is none.
    void Init(int showType, int panel);
    void Show() override;
    bool IsObjectDestory() const { return !m_root; }

    void SetItem(); // all that the player owns
    void SetItem(XDynamicAttrMgr& changes);
    void SetStorePointItem(bool isShown);

    void SetTexture(int number, int textureId, bool isPixelPerfect); // from 1 to 4; the texture 0 hides it
    void SetTexture3Position(const Vector3& place);
    void SetTitleSprite(const std::string& picture);
    void SetWenHaoCallback(const Action& help);
    void SetExitCallBack(const Action& leave);
    void SetTriggerGuide();

private:
    void OnClickAddMoney(SceneObject* box);
    void ClickWenHao(SceneObject*) { callbackWenhao(); }
    void Exit();
    void ShowExit(bool isShown);

    std::array<XMoneyItem, 4> MoneyItems;
    std::array<Ref<TextureWidget>, 4> textures;
    Ref<Sprite> titleSprite;
    Ref<Label> titleText;
    Ref<SceneObject> exitBtn, wenHao;
    int panelId = 0;
    Action callbackWenhao, exitCallBack;
};

} // namespace client
