// From the number of a window to its view on the screen, and back.
#include "client/boot/GameEntry.h"
#include "client/boot/StringTable.h"
#include "client/core/ask/Boxes.h"
#include "client/core/Helper.h"
#include "client/core/XComponentUtil.h"
#include "client/script/LuaCalls.h"
#include "client/ui/Underway.h"
#include "client/ui/XCommLuaUI.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"
#include "ui/EUIPanelEnum.h"

namespace client {

namespace {

// A template may arrive when the client has ended, with this manager.
using Arrived = Callback<void(SceneObject*)>;

// Turns a window's number into a bundle name, fetches the template, copies it below its anchor and
// adds the view, still hidden. UI_OnCreated then carries the view to OnUICreated, and Begin joins
// it to its controller and shows it if it is still wanted. LuaCreateUIPanel goes to Begin without
// the event, and boards over heads have an event of their own. The controller's IsLoading, IsValid
// and IsLogicShow tell how far a window has come; FailToLoad clears the first and last, so that a
// later request can start again.
std::string BundleOf(int panel) {
    return AssetFilePrx::xUipanel + std::to_string(panel);
}

std::string NameOf(int panel) {
    std::string_view name = EUIPanelEnum::NameOf(panel);
    return name.empty() ? std::to_string(panel) : std::string(name);
}

// Whoever asks for these relies on them at once; the views of others are told of once no scene is being readied.
bool AnswersAtOnce(int panel) {
    constexpr int panels[] = {EUIPanel::eLoginUI,
                              EUIPanel::eMessageBox,
                              EUIPanel::eLoadSceneUI,
                              EUIPanel::eReadTip,
                              EUIPanel::eMessageBoxWithNoCancel,
                              EUIPanel::eChooseCharacterUI};
    return std::find(std::begin(panels), std::end(panels), panel) != std::end(panels);
}

} // namespace

// --- Windows ---

void XUIManager::LoadUI(int panel, XUICtrlBase& controller) {
    // Set before the fetch, because a template already in memory is turned into a view within this
    // very call, and a failure there must be able to clear the flag.
    controller.IsLoading = true;
    if (Object* loaded = ResourceManager::GetAssetObject(BundleOf(panel)))
        CreateUI(loaded, panel);
    else if (!ResourceManager::LoadTemplateAsync(
                 BundleOf(panel), Arrived(this, [this, panel](SceneObject* window) { CreateUI(window, panel); }),
                 AssetLoadType::ALT_REF))
        FailToLoad(panel);
}

// Scripts waiting for the window are dropped without a call. Clearing both flags leaves the
// controller as if nobody had asked.
void XUIManager::FailToLoad(int panel) {
    m_waiting.erase(panel);
    if (XUICtrlBase* controller = GetUIControl(panel)) {
        controller->IsLoading = false;
        controller->IsLogicShow = false;
    }
    if (panel == EUIPanel::eChooseCharacterUI) // nobody gets on without it; the next start fetches what is damaged
        TellInBox(StringTable::STR_82, [] { Frame::Quit(); });
}

SceneObject* XUIManager::Instantiate(Object* windowTemplate, int panel) {
    auto* source = dynamic_cast<SceneObject*>(windowTemplate);
    if (!source)
        return nullptr;
    SceneObject* parent = XWeUIRoot::Anchor(GetUIAnchor(panel));
    // A window needs an entry in m_uiLayout as well as a parent; without either, no copy is made.
    SceneObject* instance = parent && m_uiLayout.contains(panel) ? ResourceManager::CloneTemplate(source) : nullptr;
    if (!instance) {
        Helper::LogErrorFormat("instantiate ui failure,id={0}", panel);
        return nullptr;
    }
    instance->SetParentKeepLocal(parent);
    instance->SetLayerOfAll(parent->Layer());
    return instance;
}

XUIBaseLogic* XUIManager::CreateView(Object* windowTemplate, int panel, bool isForScript) {
    SceneObject* instance = Instantiate(windowTemplate, panel);
    if (!instance)
        return nullptr;
    auto* own = instance->GetOrAddComponent<Panel>();
    own->SetBlock(true);
    // The order comes from the template's own panel and decides the scale: with lowestWindow at
    // 10, a window of order 9 keeps its size and one of order 10 is scaled.
    if (own->SortingOrder() >= lowestWindow) // the main screen keeps its size at the edges of any screen
        instance->SetLocalScale(Vector3(GameEntry::WindowScale()));
    // The cast holds because Instantiate gives an instance only for a template that is a
    // SceneObject. The view's className is taken from this name below.
    instance->SetName(static_cast<SceneObject*>(windowTemplate)->Name());
    instance->SetLocalPosition(Vector3(0));
    // Stays inactive until the controller shows it, so a window that is no longer wanted never
    // appears.
    instance->SetActive(false);
    if (isForScript)
        lua::UIManager::PrepareInitUI(panel, instance);
    auto* view = dynamic_cast<XUIBaseLogic*>(AddScript(panel, instance));
    // Nobody else knows the copy yet, so it must be destroyed here or it would stay below its
    // anchor.
    if (!view) {
        Helper::LogError("UI add script failure");
        instance->Destroy();
        return nullptr;
    }
    view->className = instance->Name();
    view->CurPanel = panel;
    return view;
}

void XUIManager::CreateUI(Object* windowTemplate, int panel) {
    XUIBaseLogic* view = CreateView(windowTemplate, panel, false);
    if (!view)
        FailToLoad(panel);
    else if (AnswersAtOnce(panel))
        SendEvent(EEvent::UI_OnCreated, view, panel, 0u);
    else
        XEventManager::SP().QueueUIEvent(EEvent::UI_OnCreated, view, panel, 0u);
}

// A scripted controller gets the common script view even if a class is listed for its number.
// Without such a controller the listed class is used; if there is none, 5200 still gets the script
// view, but 5199 ends with an error and no view.
Component* XUIManager::AddScript(int panel, SceneObject* instance) {
    auto view = m_uiLogicList.find(panel);
    bool isMadeByScript = dynamic_cast<XUTCommLua*>(GetUIControl(panel));
    if (isMadeByScript || (panel >= firstScriptWindow && view == m_uiLogicList.end()))
        return XComponentUtil::AddComponent(instance, &ClassOf<XCommLuaUI>());
    if (view != m_uiLogicList.end())
        return XComponentUtil::AddComponent(instance, view->second);
    Helper::LogError("AddComponent error:" + NameOf(panel) + " no logic ui");
    return nullptr;
}

void XUIManager::OnUICreated(int, Arguments args) {
    if (args.size() < 3 || args[2].To<int>().value_or(-1) != 0)
        return;
    int panel = args[1].To<int>().value_or(0);
    XUICtrlBase* controller = GetUIControl(panel);
    if (!controller)
        return;
    auto* view = args[0].As<XUIBaseLogic*>();
    if (!view) {
        FailToLoad(panel); // it went away before anybody heard of it
        return;
    }
    lua::UIManager::PrepareInitUI(panel, view);
    Begin(panel, *controller, *view);
}

void XUIManager::Begin(int panel, XUICtrlBase& controller, XUIBaseLogic& view) {
    // Views that were destroyed leave empty keys behind; they are swept out whenever a new view
    // begins.
    std::erase_if(m_uiRunList, [](const auto& running) { return !running.first; });
    m_uiRunList[&view] = &controller;
    // Set before OnCreated, so that code called from there already finds the window valid. The
    // failure branch takes it back.
    controller.IsValid = true;
    try {
        controller.OnCreated(&view);
    } catch (const std::exception& error) {
        // Half a window would lie over the others, with buttons that nobody hears.
        LogException(fmt::format("window {} can't begin", panel), error);
        controller.IsValid = false;
        controller.OnDestroy();
        lua::UIManager::DestroyUI(panel);
        FailToLoad(panel);
        return;
    }
    ShowCreated(panel, controller); // if somebody still wants to see it
    // Comes after showing, and also when the window stays hidden: a script asked to have it ready,
    // not to see it.
    TellWaiting(panel);
}

void XUIManager::ShowCreated(int panel, XUICtrlBase& controller) {
    // Whoever hid the window while it was loading cleared this flag; the view is kept, ready but
    // unseen.
    if (!controller.IsLogicShow)
        return;
    if (IsHeldBack(controller)) {
        // The request is dropped, not put off: allowing windows again with SetCanShowUI does not
        // by itself bring this one up.
        controller.IsLogicShow = false;
        return;
    }
    controller.Show();
    if (GetUIAnchor(panel) != EUIAnchor::eCenter)
        return;
    // Only x and y go to the centre; the depth is kept. Windows at other anchors keep their place
    // and open without this sound.
    controller.SetPos({0, 0, controller.GetPos().z});
    PlayShowWinAudio(panel, openSound);
}

void XUIManager::DestroyUI(int panel) {
    XUICtrlBase* controller = GetUIControl(panel);
    if (!controller || controller->IsClosing) // some destroy themselves when they are hidden
        return;
    // Hide and OnDestroy may lead back here; while the flag is held, the test above ends such a
    // nested call.
    Underway closing(controller->IsClosing);
    // Matters for a window still loading too: when its template arrives, ShowCreated finds the
    // flag off and leaves the view hidden.
    controller->IsLogicShow = false;
    if (controller->IsValid) {
        controller->Hide();
        controller->Reset();
        // Whoever heard of it may have asked for the window once more.
        controller->IsValid = controller->IsLoading = controller->IsViewShow = controller->IsLogicShow = false;
    }
    if (XUIBaseLogic* view = controller->GetLogicUI())
        view->EndUnseen();
    controller->OnDestroy();
    lua::UIManager::DestroyUI(panel);
}

// DestroyUI takes no controller out of the map, so the loop can go on while views are destroyed.
// Windows that are loading or were never opened pass through it as well.
void XUIManager::DestroyHideUI() {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (!controller->IsViewShow)
            DestroyUI(panel);
    }
}

// --- Boards over heads ---

void XUIManager::OnShowBillboard(int, Arguments args) {
    int panel = args.empty() ? 0 : args[0].To<int>().value_or(0);
    XUICtrlBase* controller = GetUIControl(panel);
    // ShowBillboard answers false when it could not show the board, and only then is the template
    // fetched.
    if (controller && !controller->ShowBillboard(args.size() > 1 ? args[1].As<Object*>() : nullptr))
        LoadBillboardUI(panel);
}

void XUIManager::LoadBillboardUI(int panel) {
    if (Object* loaded = ResourceManager::GetAssetObject(BundleOf(panel)))
        CreateBillboardUI(loaded, panel);
    else if (!ResourceManager::LoadTemplateAsync(
                 BundleOf(panel), Arrived(this, [this, panel](SceneObject* board) { CreateBillboardUI(board, panel); }),
                 AssetLoadType::ALT_REF))
        CreateBillboardUI(nullptr, panel);
}

void XUIManager::CreateBillboardUI(Object* windowTemplate, int panel) {
    XUIBaseLogic* view = nullptr;
    if (SceneObject* instance = Instantiate(windowTemplate, panel)) {
        instance->SetActive(false);
        view = dynamic_cast<XUIBaseLogic*>(AddScript(panel, instance));
        if (!view) {
            Helper::LogError("UI add script failure");
            instance->Destroy();
        }
    }
    // Sent with or without a view, and queued even when the template was in memory, so the
    // controller gets its answer later in either case.
    XEventManager::SP().QueueUIEvent(EEvent::UI_OnBillboardCreated, view, panel, 0u);
}

void XUIManager::OnBillboardCreated(int, Arguments args) {
    XUICtrlBase* controller = args.size() > 1 ? GetUIControl(args[1].To<int>().value_or(0)) : nullptr;
    if (!controller)
        return;
    auto* view = args[0].As<Object*>();
    // Only a real view is entered in the run list, but the controller is told of an empty one too.
    if (view)
        m_uiRunList[view] = controller;
    controller->OnBillboardCreated(view);
}

// --- Small templates ---

SceneObject* XUIManager::GetUiPrefab(uint32_t id, SceneObject* parent, const std::string& name,
                                     Callback<void(SceneObject*)> callback, bool) {
    std::string bundle = AssetFilePrx::xTemplate + std::to_string(id);
    if (Object* loaded = ResourceManager::GetAssetObject(bundle))
        return dynamic_cast<SceneObject*>(loaded);
    // The icons of items are needed everywhere.
    bool stays = id == 6025 || id == 6055;
    // The reference to the parent is empty both when none was given and when it has been
    // destroyed. hasParent tells the two apart: without a parent the copy is still made, with a
    // lost one it is not.
    auto take = [id, parent = Ref<SceneObject>(parent), hasParent = parent != nullptr, name,
                 callback](SceneObject* loaded) {
        if (!loaded) {
            Helper::LogErrorFormat("Load prefab is null: {0} ", id);
            return;
        }
        if (hasParent && !parent)
            return; // the window has gone
        SceneObject* instance = ResourceManager::CloneTemplate(loaded);
        if (!instance)
            return;
        instance->SetName(name);
        instance->SetParentKeepLocal(parent.Get());
        callback(instance);
    };
    // Passing nothing to take only writes the error line. The callback is not called on failure,
    // so a caller must not count on hearing back.
    if (!ResourceManager::LoadTemplateAsync(bundle, take, stays ? AssetLoadType::ALT_FOREVER : AssetLoadType::ALT_REF))
        take(nullptr);
    return nullptr;
}

// --- Windows of scripts ---

void XUIManager::AddLuaUILogic(int panel) {
    // The lookup makes an empty entry for a new number, which is filled at once. A controller
    // already there, scripted or not, is kept.
    std::unique_ptr<XUICtrlBase>& controller = m_uiCtrlList[panel];
    if (!controller)
        controller = std::make_unique<XUTCommLua>();
}

void XUIManager::AddLuaUIPostion(int panel, EUIAnchor anchor) {
    // The first anchor stays: a second call for the same window changes nothing.
    m_uiLayout.emplace(panel, anchor);
}

void XUIManager::setLuaUIMode(int panel, const std::vector<int>& modes) {
    if (XUICtrlBase* controller = GetUIControl(panel)) {
        // Each mode is the number of a bit, and the mask keeps the shift within 0 to 31. Modes 1
        // and 3 add 2 and 8, so 10 in all; 33 counts as 1. Bits set before remain.
        for (int mode : modes)
            controller->UIMode |= 1 << (mode & 31);
    }
}

void XUIManager::LuaCreateUIPanel(int panel, Callback<void(PanelEvent)> callback) {
    XUICtrlBase* controller = GetUIControl(panel);
    if (!controller) {
        Helper::LogErrorFormat("nobody has made window {0} known", panel);
        return;
    }
    // Queued before the state is looked at, so a window that is ready, loading or not yet asked
    // for serves the callback through the same list.
    m_waiting[panel].push_back(std::move(callback));
    if (controller->IsValid) {
        TellWaiting(panel);
        return;
    }
    // The load under way ends in Begin, which calls everybody in the list, or in FailToLoad, which
    // drops them.
    if (controller->IsLoading)
        return;
    controller->IsLoading = true;
    Arrived create(this, [this, panel](SceneObject* window) {
        XUICtrlBase* waiting = GetUIControl(panel);
        XUIBaseLogic* view = CreateView(window, panel, true);
        if (!view) {
            FailToLoad(panel);
            return;
        }
        Begin(panel, *waiting, *view);
    });
    if (!ResourceManager::LoadTemplateAsync(BundleOf(panel), create, AssetLoadType::ALT_REF))
        FailToLoad(panel);
}

void XUIManager::TellWaiting(int panel) {
    // The list leaves the map before the first call, so a callback that asks for the same window
    // again starts a new list and does not disturb the one being walked.
    auto waiting = m_waiting.extract(panel);
    if (waiting.empty())
        return;
    for (const Callback<void(PanelEvent)>& callback : waiting.mapped())
        callback(PanelEvent{panel, lua::UIManager::FindUI(panel)});
}

} // namespace client
