// The window that the player meets first: account and server, the list of servers, and in Korea the terms. It turns
// touches into events and shows what XUTLoginUI decides.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/net/ServerParams.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XLoginUI : public XUIBaseLogic {
    DESCRIBED(XLoginUI, XUIBaseLogic)

public:
    // --- Account and server ---
    Ref<TextInput> InputAccount;
    Ref<Label> LoginUIUserNameInputText;
    Ref<SceneObject> SelectServer;
    Ref<engine::Button> SwitchServerBtn, EnterGameBtn, StartBtn;
    Ref<Label> ServerName, ServerName_Disable, StatusName;
    Ref<Sprite> ServerState;
    Ref<SceneObject> LoginPanel, m_loginPart, WaitPanel, LoginLogo;
    Ref<TextureWidget> _texLogo;

    // --- The list of servers ---
    Ref<SceneObject> ServerPanel, ServerGrid, ServerIntervalGrid;
    Ref<engine::Button> BackBtn;
    Ref<Grid> ServerPanelGrid, ServerListGrid;
    Ref<Label> titleLogo;

    // --- The terms ---
    Ref<SceneObject> ClausePanel, ClauseShow_bg, ToggleGroup;
    Ref<engine::Button> Confirm_btn, Examine_btnOne, Examine_btnTwo, Back_btn;
    Ref<Label> head_Lable, clause_Lable;
    Ref<engine::Toggle> ToggleItem_all;
    std::array<Ref<engine::Toggle>, 4> ToggleItem;
    std::array<Ref<engine::Toggle>, 2> ToggleCanBeSure; // nobody plays without these
    int onToggleCount = 0;                              // 0 when all are ticked, below it by each that isn't
    int onToggleCount_Two = 0;                          // the same of the needed ones
    int KoreanConsent = 0;                              // 1 since they were accepted in this run

    // The account was signed in elsewhere; told at the next Show.
    static inline bool IsDinghao = false;

    // The platform signs the player in; otherwise he types the account's name.
    static bool UsesPlatform();

    bool Init() override;
    void Show() override;

    void SetLoginPartEnabled(bool isEnabled);
    void SetUserName(const std::string& name);
    std::string GetUserName() const;
    // The window asks for none: it is a setting of the build.
    std::string GetPassword() const;
    void SetShowSelectServerPanel(bool isShown);
    // Asks the platform to sign the player in where that is still to be done.
    void RefreshLoginShow();
    // There is none to choose: the list is on its way, or a tap asks for it again.
    void SetNullServerParam(bool isUnderway);
    void SetServerParam(const ServerParams& server);
    void ShowLoginLogo();

    // --- The list of servers; XLoginServerGrid is on each entry ---
    void UpdateServerList(bool isShown, int count, const std::vector<std::string>& names);
    void SetSelectedServerListGrid(int section);
    void UpdateServerPanel(bool isShown, int section, int count);
    void ShowServeDataByIndex(int index, const ServerParams& server, int tipType);
    void SetSelectedServerByIndex(int index);
    void CloseServerListPage();
    void OnClickBackLoginPage();

    // --- For templates and scripts ---
    void SetPlatformSdkUiVisable(bool isVisible) { SelectServer->SetActive(isVisible); }
    void OnClickRefreshBtn();
    void InitLoginUI() {}
    void SetCameraAction();
    void SetCameraMove();
    void OnCameraMoveFinished();

private:
    void OnPress(engine::Button& button, void (XLoginUI::*action)());
    void ShowAccountInput(bool isShown);
    void OnPressStart();
    void OnPressLogin();
    void OnPressServer(SceneObject* box, bool isPressed);
    void OpenServerList();
    void InitClause();
    void Toggle_allChange(engine::Toggle* toggle, bool isOn);
    void Toggle_ItemSelect(engine::Toggle* toggle, bool isOn);
    void Toggle_Item_Two(engine::Toggle* toggle, bool isOn);
    void OnClickExamPanel(SceneObject* button);
    void OnClickBackBtn(SceneObject* button);
    void OnClickCloseClause(SceneObject* button);
    Routine LoadLogo();

    Ref<Camera> m_loginCamera;
    Owned<Texture> m_logo;
};

} // namespace client
