/*
 * Loads the money bar for a window and keeps the window's wishes until the bar is there.
 * SetShowConfig stores them, OnShow asks for the template, and OnLoad hands everything stored to
 * the view and shows it. Once the bar exists, the setters pass values straight on and OnShow shows
 * it without loading. Between OnShow and OnHide it listens to events, so that changed money
 * reaches the bar.
 */
#include "client/slots/money_bar/XUTTopCommonGold.h"

#include "client/core/XEventManager.h"
#include "client/slots/XActionIconManager.h"
#include "client/ui/pages/PageRequest.h"
#include "client/world/entities/AttributeChanges.h"

namespace client {

namespace {

constexpr uint32_t barTemplate = 6016;

} // namespace

void XUTTopCommonGold::SetShowConfig(int panel, SceneObject* root, const std::string& title, const Action& help,
                                     const Action& leave, int showType) {
    // Nothing is passed on here; OnLoad reads these values, so they must be set before the bar
    // arrives.
    panelId = panel;
    Root = root;
    titleSpriteName = title;
    wenHaoCallback = help;
    exitCallback = leave;
    showTopGoldType = showType;
}

void XUTTopCommonGold::SetTexture(int number, int textureId, bool isPixelPerfect) {
    // Stored as well as passed on: a call before loading isn't lost, as OnLoad applies all stored
    // ids. The number runs from 1 to 4.
    textureIds[static_cast<size_t>(number) - 1] = textureId;
    if (XTopCommonGold* view = Bar())
        view->SetTexture(number, textureId, isPixelPerfect);
}

void XUTTopCommonGold::SetTexture3Position(float x, float y, float z) {
    m_texture3Place = {x, y, z};
    if (XTopCommonGold* view = Bar())
        view->SetTexture3Position(m_texture3Place);
}

void XUTTopCommonGold::SetTitleSprite(const std::string& picture) {
    // This reaches a loaded bar and isn't stored; for a bar still to come, the title given to
    // SetShowConfig counts.
    if (XTopCommonGold* view = Bar())
        view->SetTitleSprite(picture);
}

void XUTTopCommonGold::SetWenHaoClick(const Action& help) {
    if (XTopCommonGold* view = Bar())
        view->SetWenHaoCallback(help);
}

void XUTTopCommonGold::SetExitCallBack(const Action& leave) {
    exitCallback = leave;
    if (XTopCommonGold* view = Bar())
        view->SetExitCallBack(leave);
}

// --- Showing ---

void XUTTopCommonGold::OnShow() {
    if (XTopCommonGold* view = Bar())
        view->Show();
    else
        MakeOf(barTemplate, Root.Get(), "TopCommonGold", {this, &XUTTopCommonGold::OnLoad});
    // Events may come before the bar has loaded, which is why OnMoneyChange asks for the view each
    // time.
    RegisterEvent();
}

void XUTTopCommonGold::OnLoad(SceneObject* bar) {
    // Loading may end after a second OnShow has asked again. The first bar stays bound to the view
    // and the later one is destroyed.
    if (Bar())
        return bar->Destroy(); // it was asked for twice
    m_view.OnCreate(bar);
    m_view.Init(showTopGoldType, panelId);
    // Called between Init and the settings below, so what it stores through SetTexture,
    // SetTexture3Position or SetExitCallBack still gets applied. A title or help set directly on
    // the view here is overwritten by the next two lines.
    loadResCallback();
    m_view.SetTitleSprite(titleSpriteName);
    m_view.SetWenHaoCallback(wenHaoCallback);
    m_view.SetExitCallBack(exitCallback);
    // An id of 0 hides its texture, so the loop also switches off the ones without a picture.
    for (int number = 1; number <= static_cast<int>(textureIds.size()); ++number)
        m_view.SetTexture(number, textureIds[static_cast<size_t>(number) - 1], false);
    m_view.SetTexture3Position(m_texture3Place);
    m_view.Show();
}

void XUTTopCommonGold::OnHide() {
    // Each OnShow registers again, so the handlers must go with each hide.
    UnRegisterEvent();
    m_view.Hide();
}

// --- Events ---

void XUTTopCommonGold::RegisterEvent() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTTopCommonGold::OnMoneyChange}, {EEvent::Main_PropMoney, EEvent::Main_PropNumber});
    events.AddHandler(Unpacked(this, &XUTTopCommonGold::OnTriggerGuide), {EEvent::TriggerTopCommonGuide});
}

void XUTTopCommonGold::UnRegisterEvent() {
    XEventManager& events = XEventManager::SP();
    // A handler is named by the same object and method as in RegisterEvent; an event added there
    // needs its counterpart here.
    for (int event : {EEvent::Main_PropMoney, EEvent::Main_PropNumber})
        events.DelHandler({this, &XUTTopCommonGold::OnMoneyChange}, event);
    events.DelHandler(Unpacked(this, &XUTTopCommonGold::OnTriggerGuide), EEvent::TriggerTopCommonGuide);
}

void XUTTopCommonGold::OnMoneyChange(int, Arguments args) {
    auto* changes = ChangesIn(args);
    XTopCommonGold* view = Bar();
    // Arguments without attribute changes, or a bar that isn't loaded, end here; when loaded, the
    // bar reads the full amounts in Show.
    if (changes && view)
        view->SetItem(*changes);
}

DESCRIBE(XUTTopCommonGold) {
    self.Constructor<>();
    self.Constructor<int, SceneObject*, const std::string&, const Action&, const Action&, int>();
    FIELD(TopShowGoldTypeAll);
    FIELD(TopShowGoldTypeCoinBind);
    FIELD(TopShowGoldTypeCoin);
    FIELD(TopShowGoldTypeGem);
    FIELD(TopShowGoldTypeGemBind);
    FIELD(TopShowGoldTypeHideAll);
    METHOD(SetShowConfig);
    METHOD(SetTexture1);
    METHOD(SetTexture2);
    METHOD(SetTexture3);
    METHOD(SetTexture4);
    METHOD(SetTexture3Position);
    METHOD(SetTitleSprite);
    METHOD(SetWenHaoClick);
    METHOD(SetExitCallBack);
    METHOD(SetLoadDoneCallback);
    // Scripts get the view itself under this name, and nothing as long as there is no bar.
    self.Method<&XUTTopCommonGold::Bar>("GetLogicUI");
    METHOD(OnShow);
    METHOD(Init);
    METHOD(Reset);
    METHOD(OnHide);
}

} // namespace client
