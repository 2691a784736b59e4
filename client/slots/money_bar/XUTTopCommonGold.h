// The strip at the top of large windows, with title, help, money and the way out. It is no window of its own: whoever
// has one configures it and shows and hides it together with himself.
//
//     m_money.SetShowConfig(0, &Owner(), "title_bag", help, leave, XUTTopCommonGold::TopShowGoldTypeCoinBind);
//     m_money.OnShow();
#pragma once

#include <array>

#include "client/slots/money_bar/XTopCommonGold.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTTopCommonGold : public XUICtrlTemplate {
    DESCRIBED(XUTTopCommonGold, XUICtrlTemplate)

public:
    using Action = XTopCommonGold::Action;

    // Each bit hides one kind of money. Store points are seen only beside the shop.
    static constexpr int TopShowGoldTypeAll = 0;
    static constexpr int TopShowGoldTypeCoinBind = 1;
    static constexpr int TopShowGoldTypeCoin = 2;
    static constexpr int TopShowGoldTypeGem = 4;
    static constexpr int TopShowGoldTypeGemBind = 8;
    static constexpr int TopShowGoldTypeHideAll = 16;

    XUTTopCommonGold() = default;
    XUTTopCommonGold(int panel, SceneObject* root, const std::string& title, const Action& help, const Action& leave,
                     int showType) {
        SetShowConfig(panel, root, title, help, leave, showType);
    }

    // For the next bar that is made. Without a number of the window (0), the way out needs an action.
    void SetShowConfig(int panel, SceneObject* root, const std::string& title, const Action& help, const Action& leave,
                       int showType);
    // Pictures by their numbers; 0 hides one.
    void SetTexture1(int textureId, bool isPixelPerfect) { SetTexture(1, textureId, isPixelPerfect); }
    void SetTexture2(int textureId, bool isPixelPerfect) { SetTexture(2, textureId, isPixelPerfect); }
    void SetTexture3(int textureId, bool isPixelPerfect) { SetTexture(3, textureId, isPixelPerfect); }
    void SetTexture4(int textureId, bool isPixelPerfect) { SetTexture(4, textureId, isPixelPerfect); }
    void SetTexture3Position(float x, float y, float z);
    void SetExitCallBack(const Action& leave);
    void SetLoadDoneCallback(const Action& done) { loadResCallback = done; } // before it is configured
    // Of the bar that is there; the next one begins as configured.
    void SetTitleSprite(const std::string& picture);
    void SetWenHaoClick(const Action& help);

    XTopCommonGold* Bar() { return m_view.IsObjectDestory() ? nullptr : &m_view; }

    void OnShow() override;
    void OnHide() override;
    void Reset() override { UnRegisterEvent(); }

private:
    void SetTexture(int number, int textureId, bool isPixelPerfect);
    void OnLoad(SceneObject* bar);
    void RegisterEvent();
    void UnRegisterEvent();
    void OnMoneyChange(int, Arguments args);
    void OnTriggerGuide() { m_view.SetTriggerGuide(); }

    XTopCommonGold m_view;
    Ref<SceneObject> Root;
    int showTopGoldType = TopShowGoldTypeCoinBind;
    int panelId = 0;
    Action wenHaoCallback, exitCallback, loadResCallback;
    std::string titleSpriteName;
    std::array<int, 4> textureIds{4042, 4043, 0, 4093};
    Vector3 m_texture3Place{-97, -182, 0};
};

} // namespace client
