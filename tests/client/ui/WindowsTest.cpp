/*
 * Runs the window system as a whole, from XUIManager and its events down to the scripts behind the
 * windows. A test asks for a panel by sending an event such as UI_Show, lets frames pass while it
 * loads, and then looks at the manager, at the anchors where windows hang, or at what a script has
 * noted. Much of it concerns awkward moments: requests during loading, windows that close
 * themselves, templates that are damaged or can't be had. Templates, modes and static settings are
 * shared, so tests that alter a template put it back.
 */
#include "client/core/ask/Guild.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Program.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XBtnListUI.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/ui/windows/loading/XLoadSceneUI.h"
#include "client/ui/windows/waiting/XReadTip.h"
#include "client/ui/XCommLuaUI.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/phone/Device.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

// Some tests write this number out inside script text and resource names as 61101, so those places
// have to change along with it.
constexpr int alert = 61101;

using Windows = GameTest;

TEST_F(Windows, TheWorkbenchOpensEachByATap) {
    std::vector<int> panels = XUIManager::SP().Panels();
    ASSERT_GE(panels.size(), 7u);
    for (int panel : panels) {
        if (panel == workbench || panel == EUIPanel::eSkillOpenUI) // nobody has learned a skill
            continue;
        std::string row = "Workbench/Windows/Content/Grid/" + std::to_string(panel);
        // A tap reaches only what is in view, so the row is scrolled to the middle and given half
        // a second to get there.
        WidgetDriver::Find("Workbench/Windows/Content").GetComponent<ScrollView>()->CenterOn(WidgetDriver::Find(row));
        StepFor(0.5);
        WidgetDriver::Tap(row);
        EXPECT_TRUE(Shows(panel)) << panel;
        Send(EEvent::UI_Destory, panel);
        StepFor(0.1);
        EXPECT_FALSE(XUIManager::SP().IsShow(panel)) << panel;
        if (panel == EUIPanel::eSettingUI) // the workbench is one of its pages, and went with it
            Send(EEvent::UI_Show, workbench);
    }
}

TEST_F(Windows, AScriptHearsTheLifeOfItsWindow) {
    // Each function is wrapped before the window exists, so that the very first call is noted, and
    // the wrapper still passes on to the original. The name Start is wrapped, too, but is absent
    // from the expected text. Showing the window a second time brings OnEnable and Show without
    // another Init or Awake, because hiding keeps the window.
    ScriptRuntime::Current()->Run(R"(
        heard = ""
        for _, name in ipairs { "Init", "Awake", "Start", "OnEnable", "Show", "OnDisable", "Hide" } do
            local own = Alert[name]
            Alert[name] = function(...) heard = heard .. name .. " "; if own then own(...) end end
        end)");
    OpenWindow(alert);
    StepFor(0.1);
    Send(EEvent::UI_Hide, alert);
    Send(EEvent::UI_Show, alert);
    EXPECT_EQ(ScriptRuntime::Current()->Global("heard").ToText(),
              "Init Awake OnEnable Show OnDisable Hide OnEnable Show ");
}

TEST_F(Windows, AScriptedOneGetsTheTitleOfAll) {
    SceneObject* window = SceneObject::Make("window");
    // The view finds its title by name below WinBg, so both names matter here.
    auto* title = SceneObject::Make("WinTitle2", SceneObject::Make("WinBg", window))->AddComponent<Label>();
    auto* view = window->AddComponent<XCommLuaUI>();
    StepFor(0.1);
    EXPECT_EQ(view->titleLogo, title);
    EXPECT_EQ(title->Text(), XStringManager::SP().GetString(11540));
    // Guards against a table without text 11540: the title would then equal what the table gives
    // for a number it doesn't have.
    EXPECT_NE(title->Text(), XStringManager::SP().GetString(-1));
}

TEST_F(Windows, AnExclusiveOneClosesTheOthersAndTheBackKeyClosesIt) {
    constexpr int a = EUIPanel::eMessageValidateUI, b = alert;
    // UI_MODE_DYNAMIC is what makes a window exclusive. Both have it, so opening b closes a for
    // good, and after the back key has closed b nothing is left. The second press therefore asks
    // to leave the game.
    XUIManager& manager = XUIManager::SP();
    for (int panel : {a, b})
        manager.setLuaUIMode(panel, {UI_MODE_DYNAMIC});
    OpenWindow(a);
    // Forgets the sound of opening a, so that the count of 1 belongs to b alone.
    s_sounds.clear();
    OpenWindow(b);
    EXPECT_FALSE(manager.IsShow(a));
    EXPECT_EQ(Count(XUIManager::openSound), 1);

    static int exits;
    exits = 0;
    ask::exitGame.AnswerWith([] { ++exits; });
    PressBack();
    EXPECT_FALSE(manager.IsShow(b));
    EXPECT_EQ(Count(XUIManager::closeSound), 1);
    EXPECT_EQ(exits, 0);
    PressBack();
    EXPECT_EQ(exits, 1);
}

// Here alert alone is exclusive, so the window below, lacking that mode, stays open beneath it.
// The back key works from the newest to the oldest: the first press takes alert, the second the
// one below.
TEST_F(Windows, TheBackKeyClosesWhatAnExclusiveOneHasLeftOpen) {
    constexpr int below = EUIPanel::eMessageValidateUI;
    XUIManager& manager = XUIManager::SP();
    manager.setLuaUIMode(alert, {UI_MODE_DYNAMIC});
    for (int panel : {below, alert}) {
        Send(EEvent::UI_Show, panel);
        ASSERT_TRUE(Shows(panel));
    }
    PressBack();
    EXPECT_FALSE(manager.IsShow(alert));
    EXPECT_TRUE(manager.IsShow(below));
    PressBack();
    EXPECT_FALSE(manager.IsShow(below));
}

TEST_F(Windows, AnExclusiveOneThatStillLoadsGivesWay) {
    XUIManager& manager = XUIManager::SP();
    for (int panel : {EUIPanel::eMessageValidateUI, alert})
        manager.setLuaUIMode(panel, {UI_MODE_DYNAMIC});
    // Sent without waiting, so this window is still loading when alert opens. The second that
    // passes afterwards would let it appear late if its request had not been withdrawn.
    Send(EEvent::UI_Show, EUIPanel::eMessageValidateUI);
    OpenWindow(alert);
    StepFor(1);
    EXPECT_FALSE(manager.IsShow(EUIPanel::eMessageValidateUI));
}

TEST_F(Windows, OneThatCannotBeHadCanBeAskedForAgain) {
    constexpr int missing = 61199;
    XUIManager& manager = XUIManager::SP();
    // Registers a panel that has no template to load. A failed attempt must clear both IsLoading
    // and the wish to be shown; if either stayed set, the second round would not start a new load
    // and its two expected errors would be missing.
    manager.AddLuaUILogic(missing);
    manager.AddLuaUIPostion(missing, EUIAnchor::eCenter);
    for (int attempt = 0; attempt < 2; ++attempt) {
        world.Expect("uipanel_61199");
        world.Expect("uipanel_61199");
        Send(EEvent::UI_Show, missing);
        ASSERT_TRUE(StepUntil([&] { return !manager.GetUIControl(missing)->IsLoading; }));
        EXPECT_FALSE(manager.GetUIControl(missing)->IsLogicShow);
    }
}

TEST_F(Windows, OneMayCloseItselfAtAnyMoment) {
    // The last column tells whether the window is gone soon after being asked for. It is false for
    // Hide and OnDisable, which run when the window is already closing, so until then it stays
    // open.
    const struct {
        const char* moment;
        const char* event;
        bool hidesAtOnce;
    } cases[] = {{"Alert.new", "UI_Destory", true},   {"UIManager.CreateUI", "UI_Destory", true},
                 {"Alert.Init", "UI_Destory", true},  {"Alert.Show", "UI_Destory", true},
                 {"Alert.Hide", "UI_Destory", false}, {"Alert.OnEnable", "UI_Hide", true},
                 {"Alert.Show", "UI_Hide", true},     {"Alert.OnDisable", "UI_Hide", false},
                 {"Alert.Hide", "UI_Hide", false}};
    for (const auto& [moment, event, hidesAtOnce] : cases) {
        SCOPED_TRACE(std::string(event) + " in " + moment);
        // The original is kept in the global own and its result is returned, which matters for
        // functions that create something, such as Alert.new. After the round the same global puts
        // it back, or the next case would wrap a wrapper.
        ScriptRuntime::Current()->Run(std::string("own = ") + moment + "; " + moment +
                                      " = function(...) XEventManager.Sp():SendEvent(EEvent." + event +
                                      ", { 61101 }) return own and own(...) end");
        Send(EEvent::UI_Show, alert);
        StepFor(0.5);
        EXPECT_NE(XUIManager::SP().IsShow(alert), hidesAtOnce);
        Send(EEvent::UI_Hide, alert);
        StepFor(0.1);
        // For the cases where the event is sent from within closing, this is the moment that
        // counts: a request to close made during closing must neither loop nor leave the window
        // shown.
        EXPECT_FALSE(XUIManager::SP().GetUIControl(alert)->IsShow());
        ScriptRuntime::Current()->Run(std::string(moment) + " = own");
        Send(EEvent::UI_Destory, alert);
        Send(EEvent::UI_Show, alert);
        EXPECT_TRUE(Shows(alert)) << "and open again";
        Send(EEvent::UI_Destory, alert);
    }
}

TEST_F(Windows, ADamagedOneStaysAwayAltogether) {
    constexpr int box = EUIPanel::eMessageBox;
    // Opening the box once gets its template loaded, so that GetAssetObject can return it below.
    OpenWindow(box);
    Send(EEvent::UI_Destory, box);
    StepFor(0.1);
    auto* source = dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("uipanel/uipanel_5026"));
    ASSERT_TRUE(source);
    SceneObject* button = source->Find("panel/close-btn");
    // The change is made to the template itself, so copies made from now on lack the button. Both
    // attempts must fail alike: the box is neither valid nor left hanging on its anchor.
    button->SetName("lost");
    for (int attempt = 0; attempt < 2; ++attempt) {
        world.Expect("MessageBox has no child panel/close-btn");
        world.Expect("window 5026 can't begin");
        Send(EEvent::MessageBox, Value(), Value(), "Sell it?");
        StepFor(0.1);
        EXPECT_FALSE(XUIManager::SP().GetUIControl(box)->IsValid) << "half a box would cover all others";
        EXPECT_FALSE(XWeUIRoot::Anchor(EUIAnchor::eCenter)->Find("MessageBox"));
    }
    button->SetName("close-btn"); // other tests use the same template
}

TEST_F(Windows, OfThoseInConflictOneIsSeenAtATime) {
    constexpr int looks = 61103;
    std::vector<std::pair<Panel*, int>> orders; // of templates that other tests use, too
    for (int panel : {alert, looks}) {
        OpenWindow(panel);
        Send(EEvent::UI_Destory, panel);
        Object* source = ResourceManager::GetAssetObject("uipanel/uipanel_" + std::to_string(panel));
        auto* own = dynamic_cast<SceneObject&>(*source).GetComponent<Panel>();
        orders.emplace_back(own, own->SortingOrder());
        // Windows whose panel has the sorting order conflictOrder exclude one another. The order
        // is set on the templates after a first opening has loaded them, so the windows opened
        // next are copied with it.
        own->SetSortingOrder(XUIBaseLogic::conflictOrder);
    }
    for (int panel : {alert, looks, alert}) {
        OpenWindow(panel);
        // Subtracting one from the sum of the two numbers names the other: 61101 + 61103 - 61101 =
        // 61103.
        EXPECT_FALSE(XUIManager::SP().IsShow(alert + looks - panel));
    }
    for (auto [own, order] : orders)
        own->SetSortingOrder(order);
}

TEST_F(Windows, ThereIsNothingToHangOnBeyondTheLastAnchor) {
    // eUnknow is a valid place to hang on, in contrast to eCount and -1, which lie outside the
    // range and must give null instead of reading past the anchors.
    EXPECT_TRUE(XWeUIRoot::Anchor(EUIAnchor::eUnknow));
    for (EUIAnchor anchor : {EUIAnchor::eCount, static_cast<EUIAnchor>(-1)})
        EXPECT_FALSE(XWeUIRoot::Anchor(anchor)) << "scripts may name any";
}

TEST_F(Windows, ABoardOverHeadsThatCannotBeHadCanBeAskedForAgain) {
    constexpr int missing = 61198;
    XUIManager::SP().AddLuaUILogic(missing);
    XUIManager::SP().AddLuaUIPostion(missing, EUIAnchor::eUnknow);
    // The errors are expected afresh in each round, so a failure that was remembered as still
    // loading would show up as a missing error in the second.
    for (int attempt = 0; attempt < 2; ++attempt) {
        world.Expect("uipanel_61198");
        world.Expect("uipanel_61198");
        Send(EEvent::UI_ShowBillboard, missing, Value());
        StepFor(0.3);
    }
}

TEST_F(Windows, WhoeverAsksWhileOneIsOnItsWayGetsThatOne) {
    static int answers;
    answers = 0;
    // Three toggles ask for open, closed and open again, so an odd number leaves the window
    // wanted. LuaCreateUIPanel then joins the same load: its callback answers once, and a single
    // Alert hangs on the anchor.
    for (int i = 0; i < 3; ++i)
        Send(EEvent::UI_Toggle, alert);
    XUIManager::SP().LuaCreateUIPanel(alert,
                                      [](PanelEvent event) { answers += event.panel == alert && !event.ui.IsNone(); });
    ASSERT_TRUE(Shows(alert));
    StepFor(0.5);
    EXPECT_EQ(answers, 1);
    auto children = XWeUIRoot::Anchor(EUIAnchor::eCenter)->Children();
    EXPECT_EQ(std::count_if(children.begin(), children.end(), [](SceneObject* c) { return c->Name() == "Alert"; }), 1);
}

TEST_F(Windows, OneMadeForAScriptWaitsUnseen) {
    XUIManager::SP().LuaCreateUIPanel(alert, {});
    // Valid means loaded and begun, which is not the same as shown. The copy has to stay hidden
    // until UI_Show comes, and hiding it must not touch the template, whose active state later
    // copies would take over.
    ASSERT_TRUE(StepUntil([] { return XUIManager::SP().GetUIControl(alert)->IsValid; }));
    StepFor(0.2);
    EXPECT_FALSE(WidgetDriver::IsVisible("Center/Alert"));
    Send(EEvent::UI_Show, alert);
    EXPECT_TRUE(Shows(alert));
    auto* source = dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("uipanel/uipanel_61101"));
    ASSERT_TRUE(source);
    EXPECT_TRUE(source->IsActive()) << "others are copied from it";
}

TEST_F(Windows, TheScriptOfOneThatNobodyHasSeenHearsOfItsEnd) {
    constexpr int skills = 61720; // it listens to the world as long as it lives
    // The number of handlers shows whether the script has begun and ended. Creating the window
    // without showing it must add some, and destroying it must remove just as many at once, with
    // no frame in between.
    size_t before = XEventManager::SP().HandlerCount();
    XUIManager::SP().LuaCreateUIPanel(skills, {});
    ASSERT_TRUE(StepUntil([] { return XUIManager::SP().GetUIControl(skills)->IsValid; }));
    EXPECT_GT(XEventManager::SP().HandlerCount(), before);
    Send(EEvent::UI_Destory, skills);
    EXPECT_EQ(XEventManager::SP().HandlerCount(), before);
}

TEST_F(Windows, TheBackKeyPassesOverWhatIsClosed) {
    for (int panel : {EUIPanel::eMessageValidateUI, alert}) {
        OpenWindow(panel);
    }
    // Closed by an event and not by the key, so the manager's order of open windows must not hold
    // on to it. One press has to reach the window below.
    Send(EEvent::UI_Destory, alert);
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageValidateUI));
}

// ShowUI opens the windows of one mode and closes those of others, except for the panel given
// second. With eCount nothing is spared. With spared as the exception it stays as it was: closed
// although its own mode is called up, and later open although another mode is.
TEST_F(Windows, GroupsChangeTogether) {
    XUIManager& manager = XUIManager::SP();
    constexpr int spared = EUIPanel::eMessageValidateUI;
    manager.GetUIControl(alert)->UIMode = ModeBits({UI_MODE_STATIC_NORMAL});
    manager.GetUIControl(spared)->UIMode = ModeBits({UI_MODE_CUTSCENE});
    Send(EEvent::UI_Show, spared);
    Send(EEvent::UI_Show, EUIPanel::eMessageBox);
    ASSERT_TRUE(Shows(spared));
    manager.ShowUI(UI_MODE_STATIC_NORMAL, EUIPanel::eCount);
    EXPECT_TRUE(Shows(alert));
    EXPECT_FALSE(manager.IsShow(spared));
    EXPECT_TRUE(manager.IsShow(EUIPanel::eMessageBox)) << "no change of groups touches it";
    manager.ShowUI(UI_MODE_CUTSCENE, spared);
    EXPECT_FALSE(manager.IsShow(spared)) << "left as it is";
    EXPECT_FALSE(manager.IsShow(alert));
    Send(EEvent::UI_Show, spared);
    manager.ShowUI(UI_MODE_STATIC_NORMAL, spared);
    EXPECT_TRUE(manager.IsShow(spared)) << "left as it is, too";
}

TEST_F(Windows, TheMainScreenGoesAndComesAsOne) {
    XUIManager& manager = XUIManager::SP();
    manager.setLuaUIMode(alert, {UI_MODE_NOMAL_MAINUI});
    OpenWindow(alert);
    // Hiding the main screen closes its windows without forgetting them, so UI_ShowMainUI can
    // bring back the one that was open.
    Send(EEvent::UI_HideMainUI, true);
    EXPECT_FALSE(manager.IsShow(alert));
    EXPECT_FALSE(manager.IsMainUIShow());
    Send(EEvent::UI_ShowMainUI);
    EXPECT_TRUE(manager.IsShow(alert));

    // One that was still on its way comes, too.
    Send(EEvent::UI_Destory, alert);
    Send(EEvent::UI_Show, alert);
    Send(EEvent::UI_HideMainUI, true);
    Send(EEvent::UI_ShowMainUI);
    EXPECT_TRUE(Shows(alert));

    // This holds back windows of the main screen's mode. The message box has another mode and
    // still opens.
    manager.SetCanShowUI(false);
    Send(EEvent::UI_Hide, alert);
    Send(EEvent::UI_Show, alert);
    EXPECT_FALSE(manager.IsShow(alert));
    Send(EEvent::UI_Show, EUIPanel::eMessageBox);
    EXPECT_TRUE(Shows(EUIPanel::eMessageBox)) << "only the main screen is held back";
}

TEST_F(Windows, ALeftOneStaysOutOfTheNotchWhenScenesChange) {
    TheDevice().notch = true;
    XUIManager::SP().ResetAnchorResolution();
    // A second call must not add the inset or the bar again. The notch is switched off right
    // after, but the anchor keeps the inset it was given.
    XUIManager::SP().ResetAnchorResolution();
    TheDevice().notch = false;
    SceneObject* left = XWeUIRoot::Anchor(EUIAnchor::eLeft);
    float inset = left->LocalPosition().x;
    // Switching scenes slides the anchor out to the left, and Scene_LoadDone brings it back. It
    // must return to the inset place, -640 + 88 = -552, and not to the bare edge.
    Send(EEvent::Scene_ReadySwitch);
    StepFor(1);
    EXPECT_LT(left->LocalPosition().x, inset - 100) << "it is out of sight";
    Send(EEvent::Scene_LoadDone, 1003);
    StepFor(1);
    EXPECT_NEAR(left->LocalPosition().x, -640 + 88, 0.5);
    ASSERT_EQ(left->ChildCount(), 1) << "the bar comes once";

    // A window that uses the bar's atlas, too.
    OpenWindow(EUIPanel::eLevelUpUI);
    Send(EEvent::UI_Destory, EUIPanel::eLevelUpUI);
    StepFor(20); // one bundle a second is closed
    EXPECT_TRUE(left->Children()[0]->GetComponent<Sprite>()->GetAtlas());
}

// --- What windows share ---

TEST_F(Windows, OnAPictureOnlyTheLatestRequestCounts) {
    XUIDynamicAtlas& atlases = XUIDynamicAtlas::SP();
    auto* sprite = SceneObject::Make("sprite")->AddComponent<Sprite>();
    static int done;
    done = 0;
    // Once this first request is done, its atlas is loaded, which lets the third one finish at
    // once while the second is still loading. The second then arrives late: it must neither
    // replace the picture nor run its callback, so done stays at 2.
    atlases.SetSprite(sprite, 1815, "QualityBack0", false, [] { ++done; });
    ASSERT_TRUE(StepUntil([] { return done == 1; }));
    atlases.SetSprite(sprite, 1103, "buff_201", false, [] { ++done; });     // comes later
    atlases.SetSprite(sprite, 1815, "QualityBack0", false, [] { ++done; }); // is there
    EXPECT_EQ(done, 2);
    StepFor(1);
    EXPECT_EQ(sprite->PictureName(), "QualityBack0");
    EXPECT_EQ(done, 2);
}

TEST_F(Windows, ScriptsUseWhatWindowsShare) {
    // The calls are given nil, a missing child, a slot or anchor out of range and a number beyond
    // 32-bit signed integers. An error in any of them would end the script before quality is set
    // in its last line. Its second half is 3723 = 3600 + 2 * 60 + 3 seconds, or 01:02:03.
    ScriptRuntime::Current()->Run(R"(
        local object = SceneObject.Make("page")
        for _, anchor in ipairs { 3, 11, -1 } do LuaStaticTools.AppendGameObjectToRoot(object, anchor) end
        hangsOn = object.parent and object.parent.name
        UITools.SetLabel(object, "title", 5060)
        UITools.SetLabel(nil, "title", 5060)
        UITools.SetUITexture(nil, 7, true)
        UITools.BeginTweenPosition(nil, 1, Vector3(1, 2, 3))
        XItemTip.ShowItemTip(XTipType.XEquip, nil)
        for slot = 0, 8 do XItemTip.ShowXItemTip(slot, 4000000000, 5) end
        XEventManager.Sp():SendEvent(EEvent.isPlayerForward, { 99, true, false })
        quality = UITools.GetItemQualityString(3) .. UICommonTool.TimeFormattedString(3723))");
    EXPECT_EQ(ScriptRuntime::Current()->Global("hangsOn").ToText(), "Left");
    EXPECT_EQ(ScriptRuntime::Current()->Global("quality").ToText(), "QualityBack301:02:03") << "it ran to its end";
}

TEST_F(Windows, AScriptCanBeginNoneThatIsNotThere) {
    // Passes the running workbench's own view to windows that aren't loaded. pcall turns a refusal
    // into false, so begun stays empty if none of them accepts it. Counting three attempts per
    // window, refused shows that the loop met enough closed windows to prove anything.
    ScriptRuntime::Current()->Run(R"(
        local windows, other = XUIManager.Sp(), XUIManager.Sp():GetUIControl(61100).BaseLogicUI
        local panels = windows:Panels()
        begun, refused = "", 0
        for i = 0, #panels - 1 do
            local panel = panels[i]
            local closed = windows:GetUIControl(panel)
            if not closed:IsResourceLoaded() then
                for _, name in ipairs { "Init", "OnShow", "OnCreated" } do
                    if pcall(closed[name], closed, other) then begun = begun .. panel .. ":" .. name .. " " end
                    refused = refused + 1
                end
            end
        end)");
    EXPECT_EQ(ScriptRuntime::Current()->Global("begun").ToText(), "");
    EXPECT_GT(ScriptRuntime::Current()->Global("refused").To<int>(), 100);
}

TEST_F(Windows, ASmallTemplateComesAsACopyOrAtOnce) {
    SceneObject* parent = SceneObject::Make("parent");
    static SceneObject* copy;
    copy = nullptr;
    auto ask = [&] {
        // The first request has to load, so it returns null and later hands a finished copy to the
        // callback. Once loaded, the template itself is returned at once and the callback isn't
        // called. It has no parent, and the caller must copy it instead of using it directly.
        return XUIManager::SP().GetUiPrefab(
            61103, parent, "Page", [](SceneObject* made) { copy = made; }, false);
    };
    EXPECT_FALSE(ask());
    ASSERT_TRUE(StepUntil([] { return copy != nullptr; }));
    EXPECT_EQ(parent->Find("Page"), copy);
    copy = nullptr;
    SceneObject* source = ask();
    ASSERT_TRUE(source);
    EXPECT_FALSE(source->Parent());
    EXPECT_FALSE(copy) << "whoever gets the template copies it himself";
}

TEST_F(Windows, AMenuOffersWhatOneMayDoWithAPlayer) {
    auto& menu = *WidgetDriver::Find("Workbench/Player").GetComponent<XBtnListUI>();
    using List = XBtnListUI::BtnListType;
    // Being constexpr, both can be used in the lambdas without a capture.
    constexpr uint32_t self = 7, leader = 8;
    ask::isMainPlayer.AnswerWith([](uint32_t id) { return id == self; });
    ask::guildLeader.AnswerWith([] { return leader; });
    const struct {
        List list;
        uint32_t actor;
        int panel;
        const char* buttons;
    } cases[] = {
        {List::MeIsTeamMember, 9, EUIPanel::eCount, "LookUp PrivateChat "},
        {List::MeIsTeamMember, self, EUIPanel::eCount, "LookUp PrivateChat MoveOutTeam "},
        {List::MeIsTeamCaptain, self, EUIPanel::eCount, "LookUp PrivateChat MoveOutTeam "},
        {List::MeIsGuildLeader, leader, EUIPanel::eGuildUI, "LookUp PrivateChat InviteTeam "},
        {List::MeIsGuildLeader, 9, EUIPanel::eGuildUI, "LookUp PrivateChat InviteTeam AppointLeader MoveOutGuild "}};
    SceneObject* buttons = menu.Owner().Find("listbg");
    for (const auto& [list, actor, panel, expected] : cases) {
        WidgetTouches::SetFocus(nullptr); // somebody else in the list was tapped
        menu.ReSetListItem(list, "Corwen", actor, panel);
        StepFor(0.1);
        std::string found;
        for (SceneObject* button : buttons->Children())
            found += button->Name() == "Sprite" ? "" : button->Name() + " ";
        EXPECT_EQ(found, expected);
    }
    // Both measures belong to the last case with its five buttons: the background grows with their
    // number, and MoveOutGuild is the lowest.
    EXPECT_EQ(buttons->Find("Sprite")->GetComponent<Sprite>()->Height(), 205);
    EXPECT_EQ(buttons->Find("MoveOutGuild")->LocalPosition().y, -182);

    static std::string asked;
    asked.clear();
    XEventManager::SP().AddHandler(XEventManager::XGlobalEventHandler(
                                       [](int, Arguments args) { asked = args[0].ToText() + " " + args[1].ToText(); }),
                                   {EEvent::GuildDeleteMember});
    StepFor(0.3);
    // Pressing moves the focus, and losing it closes the menu. While the finger rests on a button
    // the menu has to stay, or the release would have nothing left to act on.
    WidgetDriver::Press("Workbench/Player/listbg/MoveOutGuild");
    StepFor(1); // however long the finger rests there
    WidgetDriver::Release();
    EXPECT_EQ(asked, "Corwen 9");
    EXPECT_FALSE(menu.Owner().IsActive());
    WidgetTouches::SetFocus(nullptr);
    menu.ReSetListItem(List::OtherPlayer, "Corwen", 9, EUIPanel::eCount);
    StepFor(0.5);
    EXPECT_TRUE(menu.Owner().IsActive());
    WidgetDriver::Tap("Workbench/Try/RaiseTitle");
    StepFor(0.5);
    EXPECT_FALSE(menu.Owner().IsActive()) << "a tap elsewhere closes it";

    WidgetTouches::SetFocus(nullptr);
    // A fresh copy is opened before any frame has run for it. What it does at its start must not
    // close it again.
    auto* fresh = Copy(menu.Owner(), menu.Owner().Parent())->GetComponent<XBtnListUI>();
    fresh->ReSetListItem(List::OtherPlayer, "Corwen", 9, EUIPanel::eCount);
    StepFor(0.1);
    EXPECT_TRUE(fresh->Owner().IsActive()) << "opened before its first frame";
}

TEST_F(Windows, TheWorkbenchLeavesTheRedDotsAsTheyAre) {
    const std::string dot = "Workbench/Dots/System/Dot";
    EXPECT_FALSE(WidgetDriver::Find(dot).IsActive());
    // The count lives in the manager and not in the window, so it has to survive the workbench
    // being destroyed. Opening it again must show the lit dot without adding to the count, as a
    // single DropTitle puts it out.
    XIconTipManager::SP().AddRef(tagIconTip::enRoleTitle);
    EXPECT_TRUE(WidgetDriver::Find(dot).IsActive());
    Send(EEvent::UI_Destory, workbench);
    OpenWindow(workbench);
    EXPECT_TRUE(WidgetDriver::Find(dot).IsActive());
    WidgetDriver::Tap("Workbench/Try/DropTitle");
    EXPECT_FALSE(WidgetDriver::Find(dot).IsActive());
}

TEST_F(Windows, TheMainScreenFollowsTheScene) {
    XMainUIManager& state = XMainUIManager::SP();
    // The type alone doesn't settle the title: scenes 3001 and 4001 share type 3 and still differ,
    // while both allow leaving.
    const struct {
        uint8_t type;
        uint16_t scene;
        const char* title;
        int leaves;
    } cases[] = {{0, 1003, "Quests", 0}, {3, 3001, "Dungeon", 1}, {3, 4001, "Sentence", 1}};
    for (const auto& [type, scene, title, leaves] : cases) {
        state.ChangeScene(type, scene);
        EXPECT_EQ(state.m_btnNameArray[0], title);
        EXPECT_EQ(state.m_leaveBtnState, leaves);
    }
}

TEST_F(Windows, TheWaitRingTurnsNoFasterWhenShownTwice) {
    auto turned = [](int shows) {
        for (int i = 0; i < shows; ++i)
            Send(EEvent::UI_Show, EUIPanel::eReadTip);
        Shows(EUIPanel::eReadTip);
        SceneObject& ring = WidgetDriver::Find("ReadTip/loadingimage");
        // The first number is w, so this is the rotation by nothing, and the angle read 0.4
        // seconds later is just what the ring has turned meanwhile.
        ring.SetLocalRotation(Quaternion(1, 0, 0, 0));
        StepFor(0.4);
        float degrees = glm::degrees(glm::angle(ring.LocalRotation()));
        Send(EEvent::UI_Hide, EUIPanel::eReadTip);
        return degrees;
    };
    EXPECT_NEAR(turned(1), 80, 21);
    // If three requests each turned the ring, it would go 240 degrees, which can also be read as
    // 120. Both lie outside the accepted 59 to 101.
    EXPECT_NEAR(turned(3), 80, 21);
}

TEST_F(Windows, AWaitMayEndByItself) {
    static int ended;
    ended = 0;
    // Both settings serve one wait and are used up by it, so they must be set before the window
    // opens. After 2 seconds the callback runs and the window closes; the second wait finds no
    // limit and stays.
    XReadTip::Interval = 2;
    XReadTip::WaitCallbackEvent = [] { ++ended; };
    OpenWindow(EUIPanel::eReadTip);
    StepFor(4);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eReadTip));
    Send(EEvent::UI_Show, EUIPanel::eReadTip);
    StepFor(4);
    EXPECT_EQ(ended, 1) << "the next one has no end of its own";
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eReadTip));
}

// --- The loading screen ---

TEST_F(Windows, TheLoadingBarFillsBeforeTheSceneIsShown) {
    static bool holds;
    holds = false;
    // The bar asks the scene loader to wait while it catches up with the reports, because the
    // scene would otherwise appear before the bar is full.
    ask::holdSceneLoader.AnswerWith([](bool hold) { holds = hold; });
    OpenWindow(EUIPanel::eLoadSceneUI);
    auto* view = WidgetDriver::Find("LoadSceneUI").GetComponent<XLoadSceneUI>();
    float last = 0;
    for (float report : {0.05f, 0.1f, 0.85f, 0.9f, 1.f}) {
        Send(EEvent::LoadScene_Progress, report);
        // 14 frames of 1/30 second give the bar 0.47 seconds per report. It may never fall back,
        // and the loader stays held even through the frames after the report of 1; the release
        // follows within the next 0.1 seconds.
        for (int i = 0; i < 14; ++i) {
            Frame::Step(1.0 / 30);
            EXPECT_GE(view->SliderLoadProgress->Value(), last);
            last = view->SliderLoadProgress->Value();
            EXPECT_TRUE(holds);
        }
    }
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text("LoadSceneUI/LoadPanel/progress"), "Loading 100.0%");
    EXPECT_FALSE(holds);

    // What the loader still says of this load is not for the next.
    Send(EEvent::UI_Destory, EUIPanel::eLoadSceneUI);
    // Sent while no loading screen is open. If the value were kept, the next screen would begin
    // with a full bar.
    Send(EEvent::LoadScene_Progress, 1.f);
    OpenWindow(EUIPanel::eLoadSceneUI);
    StepFor(0.5);
    EXPECT_FALSE(WidgetDriver::IsVisible("LoadSceneUI/LoadPanel/progressbar"));
}

TEST_F(Windows, ALoadingScreenThatGoesEarlyHoldsNobody) {
    static bool holds;
    ask::holdSceneLoader.AnswerWith([](bool hold) { holds = hold; });
    // The plus turns each lambda into a plain function pointer, since a braced list needs a single
    // type. The screen can go through its own event or together with other windows, and both ways
    // must let the loader go on, or the next scene would wait forever.
    for (auto close :
         {+[] { Send(EEvent::UI_Destory, EUIPanel::eLoadSceneUI); }, +[] { XUIManager::SP().ClosePopUI(); }}) {
        OpenWindow(EUIPanel::eLoadSceneUI);
        Send(EEvent::LoadScene_Progress, 0.5f);
        StepFor(0.2);
        ASSERT_TRUE(holds);
        close();
        StepFor(0.1);
        EXPECT_FALSE(holds);
    }
}

} // namespace

} // namespace client
