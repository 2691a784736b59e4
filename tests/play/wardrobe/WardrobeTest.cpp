// The wardrobe: looks that a player tries on and shows to others, and what he gives away for its points.
#include "client/features/character/RolePages.h"
#include "client/features/character/RolePreview.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "core/EPD.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/ProgressBar.h"
#include "protocol/AlmirahSystem.h"
#include "tables/ItemType.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"
#include "tests/sandbox/systems/Traveller.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr int window = EUIPanel::eRolePropUI;
const std::string page = "FashionPage/MainUI/", list = "FashionPage/FashionListPanel/";
const std::string looks = list + "Scroll View/Grid/", tabs = list + "AllFashionTypeHandle/Grid/";
const std::string chest = "FashionPage/store-bg/";

// By the player's class, from 1.
constexpr int dresses[] = {0, 21301, 62570, 62571}, weapons[] = {0, 21401, 62574, 62575};
constexpr uint32_t festivalDress = 610, festivalWeapon = 630; // models, each with the class added
constexpr uint32_t lanternLight = 61014;

class WardrobePage : public Play {
protected:
    void Enter(const std::string& account) {
        Play::Enter(account);
        Run("level 60"); // above it nobody puts on gear by himself
        WayIn::Await("level 60", [] { return XMainPlayer::Get()->Level() == 60; });
    }
    static int Class() { return XMainPlayer::Get()->Vocation; }
    // As the button of its tip does.
    void Use(int item) {
        Give(item);
        ItemFunc::UseItem(Things().GetItemByID(static_cast<uint32_t>(item)), 1);
        WayIn::Await("it used up", [&] { return !Things().GetItemByID(static_cast<uint32_t>(item)); });
    }
    static void Open() {
        XEquipManager::SP().SetRolePropPage(static_cast<int>(RolePageType::Fashion));
        Send(EEvent::UI_Show, window);
        WayIn::Await("the wardrobe", [] { return WayIn::Sees((page + "titleLabel").c_str()); });
        WayIn::StepFor(0.5); // it slides in
    }
    static void OpenList() {
        Open();
        WidgetDriver::Tap(page + "FashionListBtn");
        WayIn::StepFor(0.1);
    }
    static bool IsDotLit() { return XIconTipManager::SP().GetIconTipBy(tagIconTip::enRoleFasion)->GetRef() > 0; }
};

TEST_F(WardrobePage, WhatAPlayerShowsIsSeenByOthersUntilHeHidesIt) {
    Enter("ada");
    uint32_t own = XMainPlayer::Get()->ModelID(), model = static_cast<uint32_t>(Class());
    Use(dresses[Class()]);
    Use(weapons[Class()]);
    ::sandbox::Traveller visitor(sandbox.game, 2);
    auto sees = [&](uint32_t body, uint32_t weapon) {
        visitor.Step(0.03);
        uint64_t her = visitor.FindShown(XMainPlayer::Get()->Name());
        if (her == 0)
            return false;
        auto& properties = visitor.shown[her].properties;
        return properties[EPD::PROP_ENTITY_MODELID] == body && properties[EPD::PROP_ACTOR_WEAPONAPPEARANCE] == weapon;
    };
    uint32_t shining = lanternLight << 16 | (festivalWeapon + model);
    WayIn::Await("her new look", [&] { return sees(festivalDress + model, shining); });
    EXPECT_EQ(XMainPlayer::Get()->ModelID(), festivalDress + model);

    Open();
    EXPECT_TRUE(WidgetDriver::IsVisible(page + "PrePutInItem/Grid/1/ActionIcon/imageSprite"));
    WidgetDriver::Tap(page + "IsShow");
    WayIn::Await("her armour again", [&] { return sees(own, 0); });
    WidgetDriver::Tap(page + "IsShow");
    WayIn::Await("her look again", [&] { return sees(festivalDress + model, shining); });
    WidgetDriver::Tap(page + "IsShow");
    Send(EEvent::UI_Destory, window);
    WayIn::StepFor(0.1);
    Open();
    EXPECT_FALSE(WidgetDriver::Find(page + "IsShow").GetComponent<Toggle>()->IsOn()) << "it stays as she left it";
}

TEST_F(WardrobePage, TheChosenLookIsTakenOffAndOn) {
    Enter("ada");
    Use(dresses[Class()]);
    OpenList();
    const std::string worn = looks + "0/putinsign", label = list + "save/Label";
    WayIn::Await("what he wears", [&] { return WidgetDriver::IsVisible(worn); });
    EXPECT_TRUE(WidgetDriver::IsVisible(looks + "0/Grid/0/showsprite"));
    EXPECT_FALSE(WidgetDriver::IsVisible(looks + "0/Grid/1/showsprite")) << "it was used once";
    Heard heard(sandbox.game);
    auto model = static_cast<uint16_t>(festivalDress + static_cast<uint32_t>(Class()));

    WidgetDriver::Tap(looks + "0");
    EXPECT_EQ(WidgetDriver::Text(label), "Take off");
    WidgetDriver::Tap(looks + "0");
    EXPECT_EQ(WidgetDriver::Text(label), "Wear") << "a second tap lets go of it";
    EXPECT_EQ(WidgetDriver::Picture(list + "save"), "button3_gray");
    WidgetDriver::Tap(looks + "0");
    EXPECT_EQ(WidgetDriver::Text(label), "Take off");
    EXPECT_EQ(WidgetDriver::Picture(list + "save"), "button4");
    WidgetDriver::Tap(list + "save");
    WayIn::Await("it off", [&] { return !WidgetDriver::IsVisible(worn); });
    auto& picture = *WidgetDriver::Find(list + "RoleModelPanel/RoleModel").GetComponent<TextureWidget>();
    WayIn::Await("himself without it in the picture", [&] {
        Texture* texture = picture.GetTexture();
        return texture && texture->name == "Rtt_" + std::to_string(XMainPlayer::Get()->ModelID());
    });
    ASSERT_EQ(heard.All<CAlmirahSystemTakeOffDressReq>().size(), 1u);
    EXPECT_EQ(heard.All<CAlmirahSystemTakeOffDressReq>()[0].nModelId, model);

    WidgetDriver::Tap(looks + "0");
    WidgetDriver::Tap(list + "save");
    WayIn::Await("it on", [&] { return WidgetDriver::IsVisible(worn); });
    EXPECT_EQ(heard.All<CAlmirahSystemTakeOnDressReq>()[0].nModelId, model);
    EXPECT_EQ(WidgetDriver::Text(label), "Take off") << "it is still chosen";

    WidgetDriver::Tap(tabs + "0");
    WidgetDriver::Tap(looks + "0");
    WidgetDriver::Tap(list + "save"); // the weapon, which he has not
    WayIn::StepFor(0.3);
    EXPECT_EQ(heard.All<CAlmirahSystemTakeOnDressReq>().size(), 1u);
}

TEST_F(WardrobePage, WhatIsOfNoUseBecomesPoints) {
    Enter("ada");
    EXPECT_FALSE(IsDotLit());
    int other = Class() % 3 + 1;
    Give(dresses[other]);
    Give(weapons[other]);
    Give(weapons[other]);
    Give(dresses[Class()]); // which he may still want
    WayIn::Await("the dot", IsDotLit);
    WayIn::Await("three offers", [] { return XEquipManager::SP().GetAllFashionItemList()->size() == 3; });
    Open();
    EXPECT_TRUE(WidgetDriver::IsVisible(page + "putinbtn/RedPoint"));
    WidgetDriver::Tap(page + "putinbtn");
    EXPECT_EQ(WidgetDriver::Find(chest + "Scroll View/Grid").ChildCount(), 20u);
    EXPECT_EQ(WidgetDriver::Text(chest + "tipLabel"), "Worth to your wardrobe: 75");
    WidgetDriver::Tap(chest + "Scroll View/Grid/" + std::to_string(dresses[other]));
    EXPECT_EQ(WidgetDriver::Text(chest + "tipLabel"), "Worth to your wardrobe: 50");
    WidgetDriver::Tap(chest + "HandleBtn");
    WayIn::Await("a level", [] { return WidgetDriver::Text(page + "titleLabel") == "LV.1"; });
    EXPECT_EQ(WidgetDriver::Text(page + "progress/Label"), "0/100");
    EXPECT_EQ(WidgetDriver::Text(page + "attr_0"), "Health：100");
    auto* bar = WidgetDriver::Find(page + "progress").GetComponent<ProgressBar>();
    WayIn::Await("the bar to fill", [&] { return bar->Value() > 0.5; });
    WayIn::Await("the bar to begin anew", [&] { return bar->Value() == 0; });
    EXPECT_TRUE(IsDotLit()) << "the dress is still there";

    WidgetDriver::Tap(page + "putinbtn");
    WidgetDriver::Tap(chest + "HandleBtn");
    WayIn::Await("more points", [] { return WidgetDriver::Text(page + "progress/Label") == "25/100"; });
    WayIn::Await("no dot", [] { return !IsDotLit(); });
    EXPECT_EQ(Things().GetItemCountByType(ItemType::itFashionDress), 1) << "his own";
}

TEST_F(WardrobePage, BelongsToWhoeverPlaysNow) {
    Enter("bea");
    Use(dresses[Class()]);
    Give(dresses[Class()]);
    WayIn::Await("her dot", IsDotLit);
    SignOut();

    Enter("ada");
    WayIn::Await("his wardrobe", [] { return XEquipManager::SP().GetConsumeArray() != nullptr; });
    EXPECT_TRUE(XEquipManager::SP().GetConsumeArray()->empty());
    EXPECT_FALSE(IsDotLit());
    EXPECT_EQ(XEquipManager::SP().GetShowState(), 1);
    SignOut();

    Enter("bea");
    WayIn::Await("her dot again", IsDotLit);
    EXPECT_EQ(XEquipManager::SP().GetConsumeArray()->size(), 1u);
}

TEST_F(WardrobePage, WhomAQuestHasChangedIsHimselfInThePicture) {
    constexpr uint32_t guard = 301, somethingElse = 62571;
    Enter("ada");
    Use(weapons[Class()]);
    XMainPlayer& player = *XMainPlayer::Get();
    WayIn::Await("the weapon", [&] { return player.WeaponModelID() != 0; });
    RolePreview::Gear own = RolePreview::Gear::TriedOn(0, 0, 0);
    EXPECT_EQ(own.weapon, player.WeaponModelID());
    ScriptRuntime::Current()->Run("QuestManager = { CIsChangeModel = function() return true end }");
    player.SetModelID(guard);
    player.SetWeaponModelID(0);
    EXPECT_EQ(RolePreview::Gear::TriedOn(0, 0, 0), own);
    RolePreview::Gear tried = RolePreview::Gear::TriedOn(0, 0, somethingElse);
    EXPECT_EQ(std::tuple(tried.model, tried.weapon, tried.secondWeapon),
              std::tuple(own.model, own.weapon, somethingElse));
}

TEST_F(WardrobePage, LeavesNothingBehind) {
    Enter("ada");
    auto openAndClose = [] {
        OpenList();
        auto& picture = *WidgetDriver::Find(list + "RoleModelPanel/RoleModel").GetComponent<TextureWidget>();
        WayIn::Await("his picture", [&] { return picture.GetTexture() != nullptr; });
        Ref<Texture> texture = picture.GetTexture();
        WidgetDriver::Tap(list + "CloseBtn");
        Send(EEvent::UI_Hide, window);
        WayIn::StepFor(0.3);
        EXPECT_FALSE(texture);
    };
    Leftovers::ExpectNoneOf(openAndClose);
}

} // namespace

} // namespace client
