#include "client/features/tutorial/XGuideUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/WithLines.h"
#include "client/core/XEventManager.h"
#include "client/features/tutorial/Halt.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/Parts.h"
#include "client/world/entities/AutoFight.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Frame.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/WidgetTouches.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int skipText = 621001;
constexpr float patience = 8; // seconds for a button that doesn't come
constexpr float untilNextQuestion = 0.2f;
constexpr float untilNextWayOut = 2;
constexpr float untilNextTap = 0.5f;
constexpr float blink = 0.5f; // the dark stays so long from one step to the next
constexpr float usualBox = 200;
constexpr float rightEdge = 540;
constexpr float reach = 0.7f; // of the way from the middle of a button to its end
constexpr float modelFlight = 0.5f;

// Where it takes taps: the parts of some buttons stand apart from their object.
Vector3 MiddleOf(const SceneObject& button) {
    auto* box = button.GetComponent<Collider>();
    return box ? box->WorldBounds().Center() : button.Position();
}

// Its middle, at least.
bool IsOnScreen(const SceneObject& widget) {
    const Camera* camera = Camera::Of(widget.Layer());
    Vector3 point = camera ? camera->WorldToViewport(MiddleOf(widget)) : Vector3(0.5f);
    return std::min(point.x, point.y) >= 0 && std::max(point.x, point.y) <= 1;
}

float At(const TableList<float>& list, size_t place, float otherwise = 0) {
    return place < list.size() ? list[place] : otherwise;
}

Vector3 Place(const TableList<float>& list) {
    return {At(list, 0), At(list, 1), 0};
}

Vector3 Mirrored(float corner) {
    float x = (corner > 0 && corner <= 1) || corner > 2 ? -1 : 1;
    return {x, corner > 1 ? -1 : 1, 1};
}

// What the step points at; nothing if nobody has told it yet.
GuideFunc ButtonOf(const XCfgGuide& step) {
    const GuideFunc* button = XGuideManager::SP().GetGuideFun(step.groupID(), step.groupInnderID());
    return button ? *button : GuideFunc();
}

void Press(SceneObject& button, bool isPressed) {
    Value argument(isPressed);
    WidgetTouches::Tell(button, "OnPress", {&argument, 1});
}

Routine LetGo(Ref<SceneObject> button) {
    co_await NextFrame();
    if (button)
        Press(*button, false);
}

// Some buttons act while they are held, so that a finger which let go in the same frame would do nothing.
void Tap(const GuideFunc& button) {
    if (button.Fun)
        return button.Fun(button.go.Get());
    if (!button.go)
        return;
    Press(*button.go, true);
    CoroutineManager::StartCoroutine(LetGo(button.go));
    if (button.go)
        WidgetTouches::Click(*button.go);
}

} // namespace

bool XGuideUI::Init() {
    XUIBaseLogic::Init();
    OnTap(m_skipBtn, {this, &XGuideUI::OnClickSkip});
    if (auto* word = m_skipBtn->GetComponentBelow<Label>(true))
        word->SetText(ask::text(skipText));
    OnTap(m_clickSp, {this, &XGuideUI::OnClickBtn});
    if (m_maskSp)
        m_maskColor = m_maskSp->GetColor();
    return true;
}

void XGuideUI::Show() {
    XUIBaseLogic::Show();
    SetGuideUIShowState(true);
    m_skipBtn->SetActive(true);
    SetShown(m_ModelTexture, false);
}

// A script that ends the tutorial has the button tapped that it points at.
void XGuideUI::Hide() {
    GuideFunc tapped = m_guideCfg && XGuideManager::SP().IsEndedByScript() ? ButtonOf(*m_guideCfg) : GuideFunc();
    Clear();
    m_model.End();
    XUIBaseLogic::Hide();
    Tap(tapped);
}

void XGuideUI::SetGuideUIShowState(bool state) {
    if (auto* blocker = m_maskSp ? m_maskSp->Owner().GetComponent<Collider>() : nullptr)
        blocker->SetEnabled(state); // it keeps all other touches away
    const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg();
    if (state) {
        ask::noteOwnAction(); // or automatic combat would strike before the finger is there
        m_searched = m_untilQuestion = 0;
        m_untilWayOut = untilNextWayOut;
        m_untilSearch = step ? step->delayTime() : 0;
        if (m_maskSp && m_untilSearch > blink) // he shall see what the last step has done
            m_maskSp->SetColor({m_maskColor.r, m_maskColor.g, m_maskColor.b, 0});
    } else if (m_contentTip) {
        m_contentTip->SetActive(false);
    }
}

void XGuideUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    m_untilTap -= Frame::Delta();
    Follow(XGuideManager::SP().GetCurGudieCfg());
}

// The current step may have become another one, which shows nothing by itself.
void XGuideUI::Follow(const XCfgGuide* step) {
    if (step != m_guideCfg) {
        ResetGuideBtnData();
        m_guideCfg = step;
        m_untilQuestion = 0;
    }
    if (!step || (m_untilSearch -= Frame::Delta()) > 0)
        return;
    SceneObject* target = XGuideManager::SP().GetGuideBtn(step->groupID(), step->groupInnderID());
    if (target && !(target->IsActiveInTree() && IsOnScreen(*target)))
        target = nullptr;
    if (m_target.IsRaised() && m_target.Get() == target && target)
        return PlaceAt(*target);
    if (m_target.IsRaised())
        LoseTarget();
    Search(*step, target);
}

// Its window has closed or slid away, or shows something else there. It may come back.
void XGuideUI::LoseTarget() {
    ResetGuideBtnData();
    m_finger.Hide();
    m_searched = m_untilQuestion = 0;
    SetShown(m_contentTip, false);
}

void XGuideUI::Search(const XCfgGuide& step, SceneObject* target) {
    if (target)
        return Dress(step, *target);
    if ((m_untilQuestion -= Frame::Delta()) <= 0) {
        m_untilQuestion = untilNextQuestion;
        SendEvent(EEvent::PlayerGuide_StepStart, step.id()); // scripts may find their button by now
    }
    if (step.oper_type() == XGuideManager::CloseTopCommon && (m_untilWayOut -= Frame::Delta()) <= 0) {
        m_untilWayOut = untilNextWayOut;
        SendEvent(EEvent::TriggerTopCommonGuide, 1);
    }
    if (step.isShowPanel() != 1 && (m_searched += Frame::Delta()) > patience)
        OnClickSkip();
}

void XGuideUI::Dress(const XCfgGuide& step, SceneObject& target) {
    m_target.Raise(target);
    m_arrow->SetActive(true);
    PlaceAt(target);

    auto box = step.offsetPos();
    m_clickSp->SetWidth(static_cast<int>(At(box, 2, usualBox)));
    m_clickSp->SetHeight(static_cast<int>(At(box, 3, usualBox)));
    m_clickSp->Owner().SetLocalPosition(Place(box));
    // At the end of a button, since its word stands in the middle.
    Vector3 tip = Place(box) + Vector3(At(box, 2, usualBox) / 2, 0, 0) * reach;
    if (m_hand)
        m_hand->SetLocalPosition(tip);
    m_skipBtn->SetActive(step.canSkip() != 0);
    if (m_maskSp && step.maskGray() > 0)
        m_maskSp->SetColor({m_maskColor.r, m_maskColor.g, m_maskColor.b, static_cast<float>(step.maskGray()) / 255});

    ShowWords(step);
    HaltPlayer([&step] { return XGuideManager::SP().GetCurGudieCfg() == &step; }, true);
    if (step.addparam() == "0")
        CloseTalk();
    m_finger.Show(*m_arrow, step.fingerPos().empty() ? tip : Place(step.fingerPos()));
}

void XGuideUI::ShowWords(const XCfgGuide& step) {
    if (m_contentTip) {
        auto place = step.showConPos();
        m_contentTip->SetActive(!step.showContent().empty());
        m_content->SetText(WithLines(std::string(step.showContent()), "<BR>"));
        m_contentTip->SetLocalPosition(Place(place));
        m_contentBg->SetLocalScale(Mirrored(At(place, 2)));
    }
    SetShown(m_ModelTexture, step.showModelId() > 0);
    if (m_ModelTexture && step.showModelId() > 0) {
        auto place = step.showModelPos();
        SceneObject& picture = m_ModelTexture->Owner();
        picture.SetLocalScale({place.size() > 2 ? -1 : 1, 1, 1});
        PositionTween::Begin(picture, modelFlight, Place(place));
        m_model.Show(step, m_ModelTexture.Get());
    }
    if (step.voiceId() != 0) {
        XAudioManager::SP().StopPlay(m_preVovice);
        XAudioManager::SP().PlayAudio(step.voiceId());
        m_preVovice = step.voiceId();
    }
}

// At the right edge the finger comes from the left.
void XGuideUI::PlaceAt(SceneObject& target) {
    Vector3 place = MiddleOf(target);
    m_arrow->SetPosition(place);
    m_arrow->SetLocalScale({m_arrow->LocalPosition().x > rightEdge ? -1 : 1, 1, 1});
    m_ClickBoxTr->SetPosition(place);
}

void XGuideUI::ResetGuideBtnData() {
    m_target.Lower();
    SetShown(m_arrow, false);
}

void XGuideUI::Clear() {
    ResetGuideBtnData();
    SetGuideUIShowState(false);
    m_guideCfg = nullptr;
    m_finger.Hide();
}

// What the button does may end the step, or begin another one; only the step that was tapped is done.
void XGuideUI::OnClickBtn() {
    const XCfgGuide* step = m_guideCfg;
    if (!step || !m_target.IsRaised() || m_untilTap > 0)
        return;
    m_untilTap = untilNextTap;
    GuideFunc tapped = ButtonOf(*step);
    Clear();
    Tap(tapped);
    if (XGuideManager::SP().GetCurGudieCfg() == step)
        XGuideManager::SP().TriggerByFinishedPrefixGuide();
}

void XGuideUI::OnClickSkip() {
    Clear();
    XGuideManager::SP().TriggerByFinishedGuide();
}

DESCRIBE(XGuideUI) {
    CHILD(m_contentTip).At("panel/contentBg").Optional();
    CHILD(m_contentBg).At("panel/contentBg/bg").Optional();
    CHILD(m_content).At("panel/contentBg/content").Optional();
    CHILD(m_skipBtn).At("panel/skipBtn");
    CHILD(m_arrow).At("arrow");
    CHILD(m_hand).At("arrow/hand").Optional();
    CHILD(m_ClickBoxTr).At("click");
    CHILD(m_clickSp).At("click/Sprite");
    CHILD(m_ModelTexture).At("click/Texture").Optional();
    CHILD(m_maskSp).At("sprite").Optional();
    METHOD(AutoClickGuide);
}

} // namespace client
