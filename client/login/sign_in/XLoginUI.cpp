/*
 * Runs the login window: the account field, the line with the chosen server, the page with the
 * server list, the terms and the flight of the camera. Presses mostly go out as events, and the
 * controller calls back with servers and sections to show. RefreshLoginShow decides whether the
 * player gets the server line, the platform's login or the terms. The list is built in two steps:
 * UpdateServerPanel makes empty entries, then ShowServeDataByIndex fills them by index.
 */
#include "client/login/sign_in/XLoginUI.h"

#include <memory>

#include "client/app/LoginLog.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/LoginSecrets.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/core/Log.h"
#include "client/login/sign_in/ServerStates.h"
#include "client/login/sign_in/XLoginServerGrid.h"
#include "client/resources/start/AppLoader.h"
#include "client/resources/update/UpdateManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/LocalPicture.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/ScreenAnchor.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr const char* consentKey = "KoreanConsent";
constexpr int noServerText = 614005, againText = 614006, momentText = 614007;

// Paths in the layout with the numbers of their texts, written once by Init. A renamed object has
// to be renamed here as well.
constexpr FixedText fixedTexts[] = {
    {"LoginPanel/Login/anniulv/Label", 614001},
    {"LoginPanel/Login/PutOnRecord", 14571},
    {"SelectServerPanel/bg/Label", 11557},
    {"SelectServerPanel/bg/Tip/shunchang/Label", 11974},
    {"SelectServerPanel/bg/Tip/huobao/Label", 11975},
    {"SelectServerPanel/bg/Tip/weihu/Label", 10032},
    {"ClausePanel/bg/Clause_bg/Label", 15250},
    {"ClausePanel/bg/Clause_bg/Confirm_btn/Label", 969},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_one/cluse_Label", 15250},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_two/cluse_Label", 15251},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_three/cluse_Label", 15301},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_four/cluse_Label", 15302},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_all/cluse_Label", 15303},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_one/examine_btn/Label", 13924},
    {"ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_two/examine_btn/Label", 13924},
    {"ClausePanel/bg/ClauseShow_bg/Back_btn/Label", 728},
};

const Color openColor{0, 1, 0, 1};
const Color closedColor{0.66f, 0.66f, 0.66f, 1};

XLoginServerGrid* MakeEntry(const SceneObject& model, SceneObject& list, int index, const char* ending) {
    SceneObject* entry = Copy(model, &list);
    // The name is the entry's address: XLoginServerGrid::Find looks it up by number and ending,
    // and a tap reads the ending to tell a server from a section.
    entry->SetName(FormatText("{0:00}", index) + ending);
    entry->SetActive(true);
    entry->SetLocalScale(Vector3(1));
    // Starts dark, however the model was left. The entry to be lit is chosen after the list is
    // built.
    XLoginServerGrid::Light(*entry, false);
    return entry->AddComponent<XLoginServerGrid>();
}

// To the start, wherever the content stands in its scroll view.
void ResetScroll(const SceneObject& content) {
    if (auto* view = content.GetComponentAbove<ScrollView>())
        view->ResetPosition();
}

} // namespace

// When false, the window shows its own account field and the server line at once, without waiting
// for a platform login.
bool XLoginUI::UsesPlatform() {
    return AppLoader::m_useSdk && !AppLoader::m_isSimutepay;
}

bool XLoginUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetLabels(&Owner(), fixedTexts);
    InputAccount->placeholder = ask::text(6089);
    // The window starts with its parts hidden. SetLoginPartEnabled, SetShowSelectServerPanel, Show
    // and RefreshLoginShow bring them up when their turn comes.
    SetUserName("");
    SelectServer->SetActive(false);
    m_loginPart->SetActive(false);
    LoginPanel->SetActive(false);
    SetShown(Owner().Find("LoginPanel/Login/PutOnRecord"), !AppLoader::IsGangTai());

    OnPress(*EnterGameBtn, &XLoginUI::OnPressLogin);
    OnPress(*SwitchServerBtn, &XLoginUI::OpenServerList);
    TouchListener::Of(*SelectServer).onPress.Add({this, &XLoginUI::OnPressServer});
    OnPress(*BackBtn, &XLoginUI::OnClickBackLoginPage);
    OnPress(*StartBtn, &XLoginUI::OnPressStart);
    InitClause();

    // Without an update manager both labels are emptied.
    const UpdateManager* update = UpdateManager::Instance();
    std::string version = update ? XStringManager::SP().Format(11519, update->internalApkVersion()) : "";
    for (const char* name : {"CurrentVersionCode", "NewVersionCode"}) {
        SceneObject* child = m_loginPart->Find(name);
        if (auto* label = child ? child->GetComponent<Label>() : nullptr)
            label->SetText(version);
    }
    CoroutineManager::StartCoroutine(LoadLogo());
    return true;
}

void XLoginUI::OnPress(engine::Button& button, void (XLoginUI::*action)()) {
    // The listener reports press and release alike, so the action runs on the press alone. The Ref
    // covers a listener that outlives the window.
    TouchListener::Of(button.Owner()).onPress.Add([self = Ref(this), action](SceneObject*, bool isPressed) {
        if (isPressed && self)
            (self.Get()->*action)();
    });
}

void XLoginUI::Show() {
    XUIBaseLogic::Show();
    // The flag is cleared as it is read, so the message comes up once for each time that it was
    // set.
    if (std::exchange(IsDinghao, false))
        TellInBox(ask::text(11406));
    ShowAccountInput(!UsesPlatform());
    if (!UsesPlatform())
        SelectServer->SetActive(true);
}

Routine XLoginUI::LoadLogo() {
    Ref<XLoginUI> self = this; // the routine outlives the window
    // Shared with the fetch, so the place for the result lives as long as either side needs it.
    auto picture = std::make_shared<Owned<Texture>>();
    co_await FetchPicture({"gamelogo.png", "Textures/Textures_5000.png"}, picture);
    // After the wait the window or its logo may be gone, or no picture may have come. Then the
    // logo stays as it is.
    if (!self || !_texLogo || !*picture)
        co_return;
    // The window owns the texture; the widget gets a bare pointer, so m_logo has to hold it first.
    m_logo = std::move(*picture);
    _texLogo->SetTexture(m_logo.get());
}

// --- Account and server ---

void XLoginUI::OnPressStart() {
    SendEvent(EEvent::Login_ShowUi);
}

void XLoginUI::OnPressLogin() {
    SendEvent(EEvent::Login_LoginAccount);
    LoginLog::getLogger().sendLog(1, 1);
}

void XLoginUI::OnPressServer(SceneObject*, bool isPressed) {
    if (isPressed)
        OpenServerList();
}

void XLoginUI::OpenServerList() {
    // The news icon is hidden while the list is up. CloseServerListPage brings it back, so leave
    // the page through that method.
    SendEvent(EEvent::Notice_HideIcon);
    SendEvent(EEvent::ServerList_ShowPanel, true);
    LoginLog::getLogger().sendLog(1, 2);
}

void XLoginUI::OnClickRefreshBtn() {
    SendEvent(EEvent::ServerList_ShowPanel, true);
}

// Without it the rest of the line moves into the middle.
void XLoginUI::ShowAccountInput(bool isShown) {
    constexpr float halfInput = 156;
    InputAccount->Owner().SetActive(isShown);
    // A shift by 156 to the left while the field is hidden, back to 0 when it is shown. The place
    // is set outright, so repeated calls don't add up.
    m_loginPart->SetLocalPosition({isShown ? 0 : -halfInput, 0, 0});
    ScreenAnchor::ApplyAll();
}

void XLoginUI::SetLoginPartEnabled(bool isEnabled) {
    m_loginPart->SetActive(isEnabled);
}

void XLoginUI::SetUserName(const std::string& name) {
    InputAccount->SetText(name);
}

std::string XLoginUI::GetUserName() const {
    return InputAccount->Text();
}

std::string XLoginUI::GetPassword() const {
    return LoginSecrets::password;
}

// The login panel and the server page take turns, and the waiting panel goes in both cases.
void XLoginUI::SetShowSelectServerPanel(bool isShown) {
    ServerPanel->SetActive(isShown);
    LoginPanel->SetActive(!isShown);
    WaitPanel->SetActive(false);
}

// Chooses what the player sees next. Without the platform it is the server line. With it, a
// finished login shows the server line; otherwise the platform's login starts, except that a
// Korean build asks for the terms first until consent is stored.
void XLoginUI::RefreshLoginShow() {
    ShowAccountInput(!UsesPlatform());
    if (!UsesPlatform()) {
        SelectServer->SetActive(true);
        return;
    }
    try {
        if (XLogicWorld::SP().HasSdkLogin)
            SelectServer->SetActive(true);
        else if (!AppLoader::IsKorean() || XSharedPrefs::GetInt(consentKey) != 0)
            PlatformSDKInterface::Instance().Login();
        else
            ClausePanel->SetActive(true);
    } catch (const std::exception& error) {
        // An error is logged and goes no further, so a caller such as OnClickCloseClause still
        // finishes its own steps.
        Log::Except(error);
    }
}

void XLoginUI::SetServerParam(const ServerParams& server) {
    // Both labels get the name, and the status decides which of the two is seen: status 0 shows
    // ServerName, the others ServerName_Disable.
    ServerName->SetText(server.name);
    ServerName_Disable->SetText(server.name);
    bool isOpen = server.status == 0;
    ServerName->Owner().SetActive(isOpen);
    ServerName_Disable->Owner().SetActive(!isOpen);
    // StateOf gives its last entry for a status outside the table. A status of 7 would thus change
    // the text but leave the picture alone.
    const auto& [icon, text] = StateOf(server.status);
    if (server.status >= 0 && server.status <= 4) // of one that nobody knows it stays as it was
        ServerState->SetPictureName(icon);
    StatusName->SetText(ask::text(text));
    StatusName->SetColor(isOpen ? openColor : closedColor);
}

// Fills the server line when there is no server to show. While the list is being fetched it asks
// for a moment; otherwise it says that there is none and offers another try.
void XLoginUI::SetNullServerParam(bool isUnderway) {
    constexpr int closed = 1;
    ServerName->SetText("");
    // Both labels are on here, but this one is empty, so the message in ServerName_Disable is what
    // can be read. SetServerParam goes back to showing one of them.
    ServerName->Owner().SetActive(true);
    ServerName_Disable->SetText(ask::text(isUnderway ? momentText : noServerText));
    ServerName_Disable->Owner().SetActive(true);
    ServerState->SetPictureName(StateOf(closed).icon);
    StatusName->SetText(isUnderway ? "" : ask::text(againText));
    StatusName->SetColor(ServerName_Disable->GetColor());
}

void XLoginUI::ShowLoginLogo() {
    LoginLogo->SetActive(true);
    SendEvent(EEvent::ShowNoice);
    SendEvent(EEvent::Login_ShowUi);
}

// --- The list of servers ---

// The last section stands first: where the player has characters, then what is recommended.
void XLoginUI::UpdateServerList(bool isShown, int count, const std::vector<std::string>& names) {
    if (!ServerListGrid)
        return;
    SceneObject& list = ServerListGrid->Owner();
    XUtil::DestoryChildren(&list);
    // The old entries are gone by now, so hiding, or a count that doesn't match the names, leaves
    // the list empty.
    if (!isShown || count != static_cast<int>(names.size()))
        return;
    constexpr float slideTime = 0.1f, slideStep = 0.05f;
    for (int key = count - 1; key >= 0; --key) {
        XLoginServerGrid* entry = MakeEntry(*ServerIntervalGrid, list, key, XLoginServerGrid::sectionEnding);
        entry->serverListGridIndex = key;
        SceneObject* panel = entry->Owner().Find("Panel");
        Write(panel, "fuwuqiqujian", names[static_cast<size_t>(key)]);
        // The panel slides in from the side within its entry, so the place that the grid gives to
        // the entry isn't disturbed.
        panel->SetLocalPosition({500, 0, 0});
        // The delay grows with the key: of six sections, key 0 starts at once and key 5 after 0.25
        // seconds, so the slide begins at the lower end of the list.
        PositionTween::Begin(*panel, slideTime, Vector3(0))->delay = slideStep * static_cast<float>(key);
    }
    ServerListGrid->Reposition();
    ResetScroll(list);
}

// Lights the entry but doesn't record it: the caller sets preServerListGridIndex itself.
// SetSelectedServerByIndex below does both for servers.
void XLoginUI::SetSelectedServerListGrid(int section) {
    if (SceneObject* entry = XLoginServerGrid::Find(ServerListGrid->Owner(), section, XLoginServerGrid::sectionEnding))
        XLoginServerGrid::Light(*entry, true);
}

void XLoginUI::UpdateServerPanel(bool isShown, int, int count) {
    SceneObject& list = ServerPanelGrid->Owner();
    XUtil::DestoryChildren(&list);
    if (!isShown)
        return;
    // Made from the highest index down, so in a section sorted by opening the newest server comes
    // first. The entries carry just their index until ShowServeDataByIndex fills them.
    for (int index = count - 1; index >= 0; --index)
        MakeEntry(*ServerGrid, list, index, XLoginServerGrid::serverEnding)->serverIndex = index;
    ServerPanelGrid->Reposition();
    ResetScroll(list);
}

void XLoginUI::ShowServeDataByIndex(int index, const ServerParams& server, int tipType) {
    SceneObject* entry = XLoginServerGrid::Find(ServerPanelGrid->Owner(), index, XLoginServerGrid::serverEnding);
    if (auto* grid = entry ? entry->GetComponent<XLoginServerGrid>() : nullptr)
        grid->InitData(server, tipType);
}

void XLoginUI::SetSelectedServerByIndex(int index) {
    // Recorded even when there is no such entry. The next tap then finds nothing to dim and lights
    // its own.
    XLoginServerGrid::preServerIndex = index;
    if (SceneObject* entry = XLoginServerGrid::Find(ServerPanelGrid->Owner(), index, XLoginServerGrid::serverEnding))
        XLoginServerGrid::Light(*entry, true);
}

void XLoginUI::CloseServerListPage() {
    SendEvent(EEvent::ServerList_ShowPanel, false);
    SendEvent(EEvent::Notice_ShowIcon);
}

void XLoginUI::OnClickBackLoginPage() {
    CloseServerListPage();
    LoginLog::getLogger().sendLog(2, 5);
}

// --- The terms ---

void XLoginUI::InitClause() {
    // The counters start at minus the number of toggles and reach 0 when all of them are on. With
    // two needed for the button, the first tap gives -1 and the second 0. This expects the toggles
    // to start switched off.
    onToggleCount = -static_cast<int>(ToggleItem.size());
    onToggleCount_Two = -static_cast<int>(ToggleCanBeSure.size());
    ToggleItem_all->onChange.Add({this, &XLoginUI::Toggle_allChange});
    for (size_t i = 0; i < ToggleItem.size(); ++i) {
        // The toggles are found by their order: item i is child i of the group, and its box is the
        // first child of that. Moving objects in the layout changes which terms are needed.
        SceneObject* item = ToggleGroup->Child(static_cast<int>(i));
        SceneObject* box = item ? item->Child(0) : nullptr;
        ToggleItem[i] = box ? box->GetComponent<engine::Toggle>() : nullptr;
        if (!ToggleItem[i])
            continue;
        ToggleItem[i]->onChange.Add({this, &XLoginUI::Toggle_ItemSelect});
        // The first toggles, as many as ToggleCanBeSure holds, are the ones that the confirm
        // button waits for. Those after them count towards the toggle for all, but not for the
        // button.
        if (i >= ToggleCanBeSure.size())
            continue;
        ToggleCanBeSure[i] = ToggleItem[i];
        ToggleItem[i]->onChange.Add({this, &XLoginUI::Toggle_Item_Two});
    }
    Confirm_btn->SetEnabled(false);
    Confirm_btn->onClick.Add({this, &XLoginUI::OnClickCloseClause});
    Examine_btnOne->onClick.Add({this, &XLoginUI::OnClickExamPanel});
    Examine_btnTwo->onClick.Add({this, &XLoginUI::OnClickExamPanel});
    Back_btn->onClick.Add({this, &XLoginUI::OnClickBackBtn});
}

// A toggle that a handler sets tells nobody, so only the one that was touched counts.
void XLoginUI::Toggle_allChange(engine::Toggle*, bool isOn) {
    for (const Ref<engine::Toggle>& toggle : ToggleItem) {
        if (toggle)
            toggle->SetOn(isOn);
    }
    // Set outright, because the toggles changed above don't call the handlers that would count
    // them.
    onToggleCount = isOn ? 0 : -static_cast<int>(ToggleItem.size());
    onToggleCount_Two = isOn ? 0 : -static_cast<int>(ToggleCanBeSure.size());
    Confirm_btn->SetEnabled(isOn);
}

void XLoginUI::Toggle_ItemSelect(engine::Toggle*, bool isOn) {
    onToggleCount += isOn ? 1 : -1;
    // Follows the single toggles: on when the last one is switched on, off as soon as one is
    // switched off. As this doesn't call Toggle_allChange, the others keep their state.
    ToggleItem_all->SetOn(onToggleCount == 0);
}

void XLoginUI::Toggle_Item_Two(engine::Toggle*, bool isOn) {
    onToggleCount_Two += isOn ? 1 : -1;
    // Switching a needed toggle off again takes the count below 0 and locks the button.
    Confirm_btn->SetEnabled(onToggleCount_Two == 0);
}

void XLoginUI::OnClickExamPanel(SceneObject* button) {
    // Both buttons share this handler, and the one that was pressed picks the heading and the
    // text.
    bool isFirst = button == &Examine_btnOne->Owner();
    head_Lable->SetText(ask::text(isFirst ? 15250 : 15251));
    clause_Lable->SetText(ask::text(isFirst ? 15252 : 15253));
    ClauseShow_bg->SetActive(true);
    // The label is shared by both texts, so without this the second would open where the first was
    // left.
    ResetScroll(clause_Lable->Owner());
}

void XLoginUI::OnClickBackBtn(SceneObject*) {
    ClauseShow_bg->SetActive(false);
}

void XLoginUI::OnClickCloseClause(SceneObject*) {
    KoreanConsent = 1;
    // Must be stored before RefreshLoginShow, which reads it back. Otherwise the terms would be
    // asked for again instead of starting the platform's login.
    XSharedPrefs::SaveInt(consentKey, 1);
    RefreshLoginShow();
    SendEvent(EEvent::Notice_ShowIcon);
    ClausePanel->SetActive(false);
}

// --- The camera of the login scene ---

void XLoginUI::SetCameraAction() {
    // Keeps the camera once found. When there is none yet, a later call looks again.
    if (m_loginCamera)
        return;
    if (SceneObject* camera = SceneObject::FindActive("Main_Camera"))
        m_loginCamera = camera->GetComponent<Camera>();
}

void XLoginUI::SetCameraMove() {
    SetCameraAction();
    if (!m_loginCamera)
        return;
    constexpr float speed = 50; // units a second
    SceneObject& camera = m_loginCamera->Owner();
    // A tween already on the camera is switched off, so that two don't set its position at the
    // same time.
    if (auto* flight = camera.GetComponent<PositionTween>())
        flight->SetEnabled(false);
    std::vector<Vector3> way{{55.9f, 22.65f, 76.9f}, {22.34f, 33.81f, 76.9f}, {5.33f, 32.99f, 77.49f}};
    float length = 0;
    // The time follows from the way, so the speed stays the same if the points change. The two
    // legs are about 35.4 and 17.0 units, together 52.4, which takes about 1.05 seconds at 50 a
    // second.
    for (size_t i = 1; i < way.size(); ++i)
        length += glm::distance(way[i - 1], way[i]);
    // The flight may end after the window is gone, hence the Ref.
    PathTween::Begin(camera, length / speed, way)->onFinished.Set([self = Ref(this)](Tween*) {
        if (self)
            self->OnCameraMoveFinished();
    });
}

void XLoginUI::OnCameraMoveFinished() {
    Helper::Log("finished");
}

DESCRIBE(XLoginUI) {
    CHILD(InputAccount).At("LoginPanel/Login/LoginUIUserNameInput");
    CHILD(LoginUIUserNameInputText).At("LoginPanel/Login/LoginUIUserNameInput/LoginUIUserNameInputText");
    CHILD(SelectServer).At("LoginPanel/Login/TextBg");
    CHILD(EnterGameBtn).At("LoginPanel/Login/anniulv");
    CHILD(SwitchServerBtn).At("LoginPanel/Login/TextBg/SwitchServerBtn");
    CHILD(BackBtn).At("SelectServerPanel/RecommendServer/BackLoginPanelBtn");
    CHILD(StartBtn).At("WaitPanel/startbtn");
    CHILD(Confirm_btn).At("ClausePanel/bg/Clause_bg/Confirm_btn");
    CHILD(Examine_btnOne).At("ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_one/examine_btn");
    CHILD(Examine_btnTwo).At("ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_two/examine_btn");
    CHILD(Back_btn).At("ClausePanel/bg/ClauseShow_bg/Back_btn");
    CHILD(ServerName).At("LoginPanel/Login/TextBg/ServerName");
    CHILD(StatusName).At("LoginPanel/Login/TextBg/SwitchServerBtn/Label");
    CHILD(ServerName_Disable).At("LoginPanel/Login/TextBg/ServerName_Disable");
    CHILD(ServerPanel).At("SelectServerPanel");
    CHILD(LoginPanel);
    CHILD(WaitPanel);
    CHILD(ClausePanel);
    CHILD(ClauseShow_bg).At("ClausePanel/bg/ClauseShow_bg");
    CHILD(ToggleGroup).At("ClausePanel/bg/Clause_bg/ToggleGroup");
    CHILD(ServerGrid).At("SelectServerPanel/ServerList/ServerPanelPage/ServerGrid");
    CHILD(ServerIntervalGrid).At("SelectServerPanel/ServerList/ServerListPage/ServerIntervalGrid");
    CHILD(ServerPanelGrid).At("SelectServerPanel/ServerList/ServerPanelPage/ServerPanelScrollView/Grid");
    CHILD(ServerListGrid).At("SelectServerPanel/ServerList/ServerListPage/ServerListScrollView/Grid");
    CHILD(ServerState).At("LoginPanel/Login/TextBg/Sprite");
    CHILD(LoginLogo).At("logo");
    // The same object as LoginLogo: that one switches it on, this one gives it its texture.
    CHILD(_texLogo).At("logo");
    CHILD(m_loginPart).At("LoginPanel/Login");
    CHILD(titleLogo).At("SelectServerPanel/bg/Label");
    CHILD(head_Lable).At("ClausePanel/bg/ClauseShow_bg/Head_Label");
    CHILD(clause_Lable).At("ClausePanel/bg/ClauseShow_bg/Scroll View/Label");
    CHILD(ToggleItem_all).At("ClausePanel/bg/Clause_bg/ToggleGroup/ToggleItem_all/Toggle");
    FIELD(onToggleCount);
    FIELD(onToggleCount_Two);
    FIELD(KoreanConsent);
    FIELD(IsDinghao);
    METHOD(SetPlatformSdkUiVisable);
    METHOD(OnClickRefreshBtn);
    METHOD(InitLoginUI);
    METHOD(SetCameraAction);
    METHOD(SetCameraMove);
    METHOD(OnCameraMoveFinished);
}

} // namespace client
