// Points at the button of the tutorial's current step: the screen grows dark around it, an arrow and a finger show it,
// and somebody may say a word. Only that button can be tapped, or the one that skips the lesson.
//
// A tap does what the button does, and the next step begins. Whatever else hides the window taps nothing.
#pragma once

#include <memory>

#include "client/features/tutorial/RaisedTarget.h"
#include "client/features/tutorial/TalkingModel.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgGuide.h"

namespace client {

class XGuideUI : public XUIBaseLogic {
    DESCRIBED(XGuideUI, XUIBaseLogic)

public:
    // Where the bubble's tip points, by the third number of a step's showConPos.
    enum ShowPos { BottomRight = 1, BottomLeft, TopRight, TopLeft };

    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    void SetGuideUIShowState(bool state); // looks for the current step's button
    void ResetGuideBtnData();             // the button is as it was
    void AutoClickGuide() { OnClickBtn(); }
    void OnClickBtn();
    void OnClickSkip();
    bool CanSkip() const { return m_skipBtn->IsActive(); }

private:
    void Follow(const XCfgGuide* step);
    void LoseTarget();
    void Search(const XCfgGuide& step, SceneObject* target);
    void Dress(const XCfgGuide& step, SceneObject& target);
    void ShowWords(const XCfgGuide& step);
    void PlaceAt(SceneObject& target);
    void Clear();

    Ref<SceneObject> m_contentTip, m_contentBg, m_arrow, m_hand, m_skipBtn, m_ClickBoxTr;
    Ref<Label> m_content;
    Ref<Sprite> m_clickSp, m_maskSp;
    Ref<TextureWidget> m_ModelTexture;

    const XCfgGuide* m_guideCfg = nullptr; // the step that is shown
    RaisedTarget m_target;
    TalkingModel m_model;
    WidgetEffect m_finger{83};
    Color m_maskColor;
    uint32_t m_preVovice = 0;
    float m_untilSearch = 0; // seconds
    float m_searched = 0, m_untilQuestion = 0, m_untilWayOut = 0;
    float m_untilTap = 0; // a second tap on its heels does nothing
};

} // namespace client
