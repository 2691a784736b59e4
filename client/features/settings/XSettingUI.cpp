#include "client/features/settings/XSettingUI.h"

#include "client/app/PlatformSDKInterface.h"
#include "client/app/XLogicWorld.h"
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/slots/chooser/ChooseItemUI.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/phone/Device.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/Chat.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int titleText = 11566;
constexpr int changeRoleText = 3302, changeServerText = 3303, resetText = 3304, okText = 3000;
constexpr int communityText = 12458;
constexpr int titleHintText = 11245, contentHintText = 11246, missingText = 11248;
constexpr int feedbackPicture = 4019;

constexpr FixedText fixedTexts[] = {
    {"static/Sprite", titleText},
    {"setting-bg/Grid/basic-btn/Label", 11727},
    {"setting-bg/Grid/protect-btn/Label", 11728},
    {"setting-bg/Grid/fankui-btn/Label", 11729},
    {"setting-bg/basic-page/static/Sprite1/Label", 11742},
    {"setting-bg/basic-page/static/Sprite2/Label", 11743},
    {"setting-bg/basic-page/static/Sprite3/Label", 11744},
    {"setting-bg/basic-page/chooserole-btn/Label", 11745},
    {"setting-bg/basic-page/chooseserver-btn/Label", 11746},
    {"setting-bg/basic-page/reAcount-btn/Label", 11747},
    {"setting-bg/basic-page/reset-btn/Label", 11748},
    {"setting-bg/basic-page/quit-btn/Label", 11749},
    {"setting-bg/basic-page/person-btn/Label", 11834},
    {"setting-bg/protect-page/static/Sprite1/Label", 11750},
    {"setting-bg/protect-page/static/Sprite2/Label", 11751},
    {"setting-bg/fankui-page/title", 11243},
    {"setting-bg/fankui-page/content", 11244},
    {"setting-bg/fankui-page/btn/Label", 11247},
    {"setting-bg/Galvessa-page/static/Sprite1/Label", 12499},
    {"setting-bg/Galvessa-page/static/Sprite2/Label", 12500},
    {"setting-bg/Galvessa-page/Btn_1/Label", 12460},
    {"setting-bg/Galvessa-page/Btn_2/Label", 12459},
    {"setting-bg/Galvessa-page/Btn_3/Label", 12461},
};

} // namespace

bool XSettingUI::Init() {
    XUIBaseLogic::Init();
    SetLabel();
    InitialPageBtn();
    InitialCheckItem();
    InitialSlider();
    InitGalvessaBtn();
    InitAccountBtn();
    InitFeedback();
    ShowEdition();
    if (SceneObject* levels = Owner().Find("setting-bg/pickup-page/popuplist"))
        m_popList = levels->GetOrAddComponent<PopupList>();
    if (SceneObject* choice = Owner().Find("setting-bg/protect-page/tipBox"))
        choice->GetOrAddComponent<ChooseItemUI>();
    OnTap(m_closeBtn, {this, &XSettingUI::OnClickClose});
    return true;
}

void XSettingUI::Show() {
    XUIBaseLogic::Show();
    OnClickPage(m_basicBtn.Get());
}

void XSettingUI::SetLabel() {
    UITools::SetLabels(&Owner(), fixedTexts);
}

void XSettingUI::OnClickClose(SceneObject*) {
    SendEvent(EEvent::UI_Destory, EUIPanel::eSettingUI);
}

// In Korea the publisher has a page, and hears suggestions there.
void XSettingUI::ShowEdition() {
    bool isKorean = AppLoader::IsKorean();
    const SceneObject* buttons = Owner().Find("setting-bg/Grid");
    for (auto [name, isShown] : {std::pair("Galvessa-btn", isKorean), std::pair("fankui-btn", !isKorean)}) {
        SetShown(buttons ? buttons->Find(name) : nullptr, isShown);
    }
    if (isKorean) {
        UITools::SetLabel(&Owner(), "setting-bg/Grid/Galvessa-btn/Label", communityText);
        SetShown(m_activity_2, AppLoader::m_PayType == "StorePay");
    }
}

// --- The account ---

void XSettingUI::InitAccountBtn() {
    for (Button* button : {m_chooseRoleBtn.Get(), m_changeServerBtn.Get(), m_resetBtn.Get()})
        button->onClick.Set({this, &XSettingUI::ShowMessageBox});
    m_reAcountBtn->onClick.Set({this, &XSettingUI::OnClickSwitchAccount});
    m_quitBtn->onClick.Set({this, &XSettingUI::OnClickQuitGame});
    if (TheDevice().kind == DeviceKind::Iphone) { // which has its own ways
        m_reAcountBtn->Owner().SetActive(false);
        m_quitBtn->Owner().SetActive(false);
    }
}

void XSettingUI::ShowMessageBox(SceneObject* button) {
    saveClickBtn = button;
    int question = button == &m_resetBtn->Owner()          ? resetText
                   : button == &m_changeServerBtn->Owner() ? changeServerText
                                                           : changeRoleText;
    AskPlayer(ask::text(question), {this, &XSettingUI::OnClickConfirm}, ask::text(okText));
}

void XSettingUI::OnClickConfirm(SceneObject*) {
    const SceneObject* asked = saveClickBtn.Get();
    if (!asked)
        return;
    if (asked == &m_resetBtn->Owner()) {
        XSettingManager::SP().RestoreDefaults();
        ResetCheckFlag();
        ResetSliderValue();
    } else {
        bool isRole = asked == &m_chooseRoleBtn->Owner();
        StopActorRun();
        if (isRole)
            XLogicWorld::SP().ReStartRole();
        else
            XLogicWorld::SP().ReturnSelServer();
    }
    PlatformSDKInterface::Instance().ClearLastTypeData();
}

void XSettingUI::OnClickSwitchAccount(SceneObject*) {
    XLogicWorld::SP().OnRequestSwitchAccount();
    PlatformSDKInterface::Instance().ClearLastTypeData();
}

void XSettingUI::OnClickQuitGame(SceneObject*) {
    XLogicWorld::SP().ExitGame();
}

void XSettingUI::StopActorRun() {
    if (XAutoFightManager::SP().IsAutoFight())
        XAutoFightManager::SP().SetIsAutoFight(false);
    if (XMainPlayer* player = XMainPlayer::Get())
        player->StopAutoMove();
    SendEvent(EEvent::Quest_ForceStop, true);
}

// --- Suggestions ---

void XSettingUI::InitFeedback() {
    UITools::SetUITexture(m_feedbackGround.Get(), feedbackPicture, false);
    titleInput->placeholder = ask::text(titleHintText);
    contentInput->placeholder = ask::text(contentHintText);
    OnTap(m_submitBtn, {this, &XSettingUI::OnClickbtnSub});
}

void XSettingUI::OnClickbtnSub(SceneObject*) {
    if (titleInput->Text().empty() || contentInput->Text().empty())
        return Tell(ENotice_Type::ENoitce_Type_GetResMoney, missingText);
    ChatFunction::SubmitSuggestion(contentInput->Text(), titleInput->Text());
}

void XSettingUI::SubBack() {
    titleInput->SetText("");
    contentInput->SetText("");
}

// --- The publisher's page ---

void XSettingUI::InitGalvessaBtn() {
    for (SceneObject* button : {m_personBtn.Get(), m_activity_1.Get(), m_activity_2.Get()}) {
        if (button)
            TouchListener::Of(*button).onPress.Add({this, &XSettingUI::OnPressGalvessaBtn});
    }
}

void XSettingUI::OnPressGalvessaBtn(SceneObject* button, bool isPressed) {
    PlatformSDKInterface& platform = PlatformSDKInterface::Instance();
    if (!isPressed)
        return;
    if (button == m_personBtn.Get()) {
        platform.ShowAccountCenter();
    } else if (button == m_activity_1.Get()) {
        Helper::LogError("community");
        platform.ShowThirdActivity("communityActivity");
    } else {
        Helper::Log("bus");
        platform.ShowThirdActivity("openStoreAchievements");
    }
}

DESCRIBE(XSettingUI) {
    CHILD(m_closeBtn).At("setting-bg/close-btn");
    CHILD(m_chooseRoleBtn).At("setting-bg/basic-page/chooserole-btn").FirstBelow();
    CHILD(m_changeServerBtn).At("setting-bg/basic-page/chooseserver-btn").FirstBelow();
    CHILD(m_quitBtn).At("setting-bg/basic-page/quit-btn").FirstBelow();
    CHILD(m_reAcountBtn).At("setting-bg/basic-page/reAcount-btn").FirstBelow();
    CHILD(m_resetBtn).At("setting-bg/basic-page/reset-btn").FirstBelow();
    CHILD(titleInput).At("setting-bg/fankui-page/Input_title");
    CHILD(contentInput).At("setting-bg/fankui-page/Input_content");
    CHILD(m_feedbackGround).At("setting-bg/fankui-page/bg");
    CHILD(m_submitBtn).At("setting-bg/fankui-page/btn");
    CHILD(m_personBtn).At("setting-bg/Galvessa-page/Btn_1").Optional();
    CHILD(m_activity_1).At("setting-bg/Galvessa-page/Btn_2").Optional();
    CHILD(m_activity_2).At("setting-bg/Galvessa-page/Btn_3").Optional();
    METHOD(SetLabel);
    METHOD(InitialCheckItem);
    METHOD(InitialSlider);
    METHOD(InitialPageBtn);
    METHOD(AddCheckItem);
    METHOD(ResetCheckFlag);
    METHOD(ResetSliderValue);
    METHOD(StopActorRun);
    METHOD(SubBack);
    METHOD(SetActorInfo);
    METHOD(ShowMessageBox);
    METHOD(OnClickConfirm);
    METHOD(OnClickSwitchAccount);
    METHOD(OnClickQuitGame);
    METHOD(OnClickbtnSub);
}

} // namespace client
