// What a slot shows of the thing in it.
#include "client/core/ask/Things.h"
#include "client/slots/ShowSlots.h"
#include "client/tables/XStringManager.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/widgets/WidgetTouches.h"
#include "tables/XCfgItem.h"
#include "tests/client/slots/packed/Cells.h"

namespace client {

namespace {

// Puts one slot through changes of its data and reads back the pictures, labels and effects that
// result. SetUp makes a list with a single cell; slot is the logic behind it and icon the widget
// that it drives, and the tests call whichever of the two they are about. Text and Picture look up
// parts by name below cell 0. Many checks come in pairs, first with something shown and then with
// it gone, because a cell is used again for the next thing and must keep nothing of the last.
constexpr int potion = 40001, jade = 40005;
constexpr uint32_t skills = 1001; // an atlas

class SlotLook : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        // Cells asks for the UI anchor as soon as it is made, so it is an optional that is filled
        // after the base has set up the game.
        m_cells.emplace();
        // Add steps the game until the widget has loaded, which is why icon can be fetched right
        // after it. Both pointers belong to m_cells and dangle once that is reset.
        slot = &m_cells->Add();
        icon = slot->GetActionIcon();
    }
    void TearDown() override { m_cells.reset(); }

    static std::string Text(const char* part) { return WidgetDriver::Text(Cells::Path(0) + "/" + part); }
    // A hidden part gives an empty string, so "shows nothing" can be compared like a picture name.
    static std::string Picture(const char* part) {
        std::string path = Cells::Path(0) + "/" + part;
        return WidgetDriver::IsVisible(path) ? WidgetDriver::Picture(path) : "";
    }
    // Most need no grid for them.
    int Stars() const {
        // Without a grid there are no stars. Counting what is active in the tree also gives 0 when
        // the grid itself is hidden.
        const SceneObject* grid = icon->Owner().Find("StarGrid/grid");
        return grid ? static_cast<int>(std::ranges::count_if(grid->Children(), &SceneObject::IsActiveInTree)) : 0;
    }
    // Starts from a plain filled look with a count of one, so a test names just the fields it is
    // about.
    XActionIcon::Look With(auto change) const {
        XActionIcon::Look look{.atlas = skills, .sprite = "skill_1001", .count = 1};
        change(look);
        return look;
    }

    std::optional<Cells> m_cells;
    XBagActionIcon* slot = nullptr;
    XActionIcon* icon = nullptr;
};

TEST_F(SlotLook, CountsAreShortenedAndOneNeedsNone) {
    const struct {
        int64_t count;
        std::string text;
    } cases[] = {{0, ""}, {1, ""}, {2, "2"}, {9999, "9999"}, {10000, "10K"}, {25000, "25K"}};
    // 9999 is the last count written out. From 10000 on it is thousands with a K: 25000 / 1000
    // gives 25K.
    for (const auto& [count, text] : cases) {
        icon->SetItemNum(count);
        EXPECT_EQ(Text("countLab"), text) << count;
    }
}

TEST_F(SlotLook, AnEmptyOneShowsNothingOfTheLastThing) {
    icon->SetSprite(With([](auto& look) {
        look.quality = 3;
        look.count = 12;
        look.strengthenLevel = 12;
        look.state = 1;
        look.isBound = true;
        look.canUse = false;
        look.stars = 2;
    }));
    ASSERT_TRUE(StepUntil([&] { return Picture("imageSprite") == "skill_1001"; }));
    // Two labels in one string: the count 12, then the strengthening +12.
    EXPECT_EQ(Text("countLab") + Text("strongLab"), "12+12");
    EXPECT_EQ(icon->StrongLab->Owner().LocalPosition(), XActionIcon::mOrgPos);
    EXPECT_EQ(Picture("ItemBG"), "QualityBack3");
    EXPECT_EQ(Picture("wupinkuang"), "itembg_normal");
    EXPECT_EQ(Picture("signImg"), "cpts");
    EXPECT_NE(Picture("bindImg"), "");
    EXPECT_NE(Picture("NotUseImg"), "");
    EXPECT_EQ(Stars(), 2);
    EXPECT_TRUE(icon->IsChange());

    icon->Reset();
    EXPECT_EQ(Text("countLab") + Text("strongLab"), "");
    EXPECT_EQ(Picture("wupinkuang"), "itembg_gray");
    // Includes parts that were not switched on above, such as CDImg and tyrant; Reset has to leave
    // those hidden too.
    for (const char* part : {"imageSprite", "ItemBG", "signImg", "bindImg", "NotUseImg", "CDImg", "newItem", "tyrant"})
        EXPECT_EQ(Picture(part), "") << part;
    EXPECT_EQ(Stars(), 0);
    EXPECT_TRUE(icon->IsChange()) << "it has shown something before";
}

TEST_F(SlotLook, QualityAndStarsBeyondAllHaveALookToo) {
    const struct {
        int quality, stars;
        const char* ground;
        int starsShown;
    } cases[] = {{-1, 0, "QualityBack0", 0}, {5, 3, "QualityBack5", 3}, {7, 255, "QualityBack4", 0}};
    // A quality below the range takes the ground of 0. One above it falls back to 4, although 5
    // has a ground of its own. 255 stars count as none.
    for (const auto& [quality, stars, ground, starsShown] : cases) {
        icon->SetSprite(With([&](auto& look) { look.quality = quality, look.stars = stars; }));
        EXPECT_EQ(Picture("ItemBG"), ground);
        EXPECT_TRUE(StepUntil([&] { return Stars() == starsShown; })) << stars; // their template may still load
    }
    // The last argument is the frame for filled slots. As it is empty, the frame part takes the
    // quality picture, where the test above found itembg_normal.
    icon->SetIsUseDefaultBoardBg(true, "itembg_gray", "");
    icon->SetSprite(With([](auto& look) { look.quality = 2; }));
    EXPECT_EQ(Picture("wupinkuang"), "QualityBack2") << "without a frame for filled slots";
}

TEST_F(SlotLook, AClosedOneOpensWithItsOwnBack) {
    std::string back = Picture("GOODS");
    slot->ShowUnOpen(false); // before its first frame
    StepFor(0.1);
    EXPECT_EQ(Picture("GOODS"), "Lock1");
    slot->ShowUnOpen(true);
    EXPECT_EQ(Picture("GOODS"), back);

    XActionIcon& second = *icon->Owner().AddComponent<XActionIcon>();
    // The lock goes on first, so Lock1 is what the second widget finds in the shared part when it
    // binds. Opening must bring back the name it was given before BindParts, not the lock.
    slot->ShowUnOpen(false);
    second.OriginalBKName = "itembg_gray"; // by a window that binds the parts itself
    second.BindParts();
    StepFor(0.1);
    second.ShowUnOpen(true);
    EXPECT_EQ(Picture("GOODS"), "itembg_gray");
}

TEST_F(SlotLook, ACoolDownRunsOutAndThenCostsNothing) {
    // 5 seconds in all with 2 left: 2 / 5 covers 0.4 of the picture. A second later it is 1 / 5,
    // and after 2.1 seconds the time is over, so the cover is hidden and the icon stops running.
    icon->SetCoolTime(5, 2);
    Sprite& cover = *icon->CDImg;
    EXPECT_NEAR(cover.FillAmount(), 0.4f, 0.001f);
    EXPECT_TRUE(cover.Owner().IsActive());
    StepFor(1);
    EXPECT_NEAR(cover.FillAmount(), 0.2f, 0.02f);
    EXPECT_TRUE(icon->IsRunning());
    StepFor(1.1);
    EXPECT_FALSE(cover.Owner().IsActive());
    EXPECT_FALSE(icon->IsRunning());

    icon->SetCoolTime(5, 3);
    icon->SetCoolTime(5, -1); // of the next thing in the same cell
    EXPECT_FALSE(cover.Owner().IsActive());
}

TEST_F(SlotLook, AJadeTellsHowFullItIs) {
    const XCfgItem& row = *XCfgItemMgr::SP().GetConfig(jade);
    XUserItem item(jade);
    uint32_t full = row.Dura();
    const struct {
        uint32_t stored;
        const char* picture;
        int text;
    } cases[] = {{0, "", 0},
                 {full, "full-bg", 3326},
                 {full + (1 << 16), "ing_bg", 3327},
                 {1 << 16, "ing_bg", 3327},
                 {0, "", 0}}; // the mark goes again
    // The low 16 bits go to wDura, the high ones to wDuraMax. A jade is full if wDura reaches the
    // table's value while wDuraMax is 0; a 1 in wDuraMax shows the other mark, whatever wDura
    // holds.
    for (const auto& [stored, picture, text] : cases) {
        item.wDura = static_cast<uint16_t>(stored);
        item.wDuraMax = static_cast<uint16_t>(stored >> 16);
        icon->SetFullBgShow(row, item);
        EXPECT_EQ(Picture("FullImg"), picture) << stored;
        if (text)
            EXPECT_EQ(Text("FullImg/Label"), XStringManager::SP().GetString(text));
    }
}

TEST_F(SlotLook, EffectsAreCutOffAtTheEdgeOfTheListAndRestBeyondIt) {
    constexpr uint32_t better = 79;
    auto effect = [&] {
        const SceneObject* found = icon->Owner().FindBelow("Better");
        return found && found->IsActiveInTree();
    };
    icon->EnableEffect(better, false, false);
    StepFor(0.5);
    EXPECT_FALSE(icon->Owner().FindBelow("Better")) << "not asked for";
    icon->EnableUpEffect(better);
    icon->EnableUpEffect(0); // while it loads
    StepFor(0.5);
    EXPECT_FALSE(effect()) << "nobody wants it any more";
    EXPECT_FALSE(icon->IsRunning());
    icon->EnableUpEffect(better);
    EXPECT_TRUE(StepUntil(effect));

    auto* view = m_cells->list->GetComponent<ScrollView>();
    // Keeps the view from pulling the list back when it is moved past its end.
    view->restricts = false;
    // The cell's middle is at 150 and the panel's edge at 200. 60 up makes 210, where the edge
    // cuts the effect but part is still in sight. Another 200 makes 410, wholly outside, and the
    // effect rests. 260 down returns it to 150.
    view->MoveBy({0, 60, 0});
    StepFor(0.1);
    EXPECT_TRUE(effect());
    const Material* worn = icon->Owner().FindBelow("Better")->GetComponentBelow<ParticleSystem>()->FirstMaterial();
    EXPECT_FLOAT_EQ(worn->Number("_MaxY"), view->GetComponent<Panel>()->WorldCorners()[2].y);
    view->MoveBy({0, 200, 0});
    StepFor(0.1);
    EXPECT_FALSE(effect());
    view->MoveBy({0, -260, 0});
    StepFor(0.1);
    EXPECT_TRUE(effect());

    auto* particles = icon->Owner().FindBelow("Better")->GetComponentBelow<ParticleSystem>();
    StepFor(1);
    int flying = particles->ParticleCount();
    // With more than two particles in the air, a count that hardly drops after the refill tells a
    // running effect from one that started again at zero.
    ASSERT_GT(flying, 2);
    icon->Reset();
    icon->EnableUpEffect(better);
    StepFor(0.05);
    EXPECT_GE(particles->ParticleCount(), flying - 1) << "it goes on when the cell is filled anew";

    // The object goes away behind the icon's back; asking for the same effect again must load a
    // new one and not rely on the old.
    icon->Owner().FindBelow("Better")->Destroy(); // as the end of its time would
    icon->EndEffects();
    StepFor(0.1);
    icon->EnableUpEffect(better);
    EXPECT_TRUE(StepUntil(effect)) << "a dead one is replaced";
}

TEST_F(SlotLook, AThingOfAHighGradeGlows) {
    constexpr uint16_t sword = 20101;
    auto glows = [&] {
        const SceneObject* found = icon->Owner().FindBelow("Grade");
        return found && found->IsActiveInTree();
    };
    // 0 follows directly on 3, so it has to put out a glow that is burning.
    for (uint8_t grade : {1, 2, 3, 0, 4}) { // the last two are none
        auto item = std::make_shared<XUserItem>(sword);
        item->messieurlv = grade;
        icon->SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_ComDef, false, false);
        bool isGrade = grade >= 1 && grade <= 3;
        EXPECT_TRUE(StepUntil([&] { return glows() == isGrade; })) << int{grade};
        StepFor(0.1);
    }
}

TEST_F(SlotLook, AnyObjectCanBecomeTheSlotOfAThing) {
    auto item = std::make_shared<XUserItem>(static_cast<uint16_t>(potion));
    item->btCount = 3;
    SceneObject* copy = SceneObject::Make("copy", m_cells->list.Get());
    // The slot finds its parts by these names, so they are made before showItem turns the object
    // into one.
    for (const char* part : {"imageSprite", "GOODS", "ItemBG"})
        SceneObject::Make(part, copy)->AddComponent<Sprite>();
    auto* count = SceneObject::Make("countLab", copy)->AddComponent<Label>();
    ask::showItem(copy, item);
    EXPECT_EQ(count->Text(), "3");
    std::vector<Value> tip;
    XEventManager::SP().AddHandler([&](int, Arguments args) { tip.assign(args.begin(), args.end()); },
                                   {EEvent::TipsShow});
    WidgetTouches::Click(*copy);
    // Must stop here if the number is wrong, since the lines below read the second and the fifth
    // argument.
    ASSERT_EQ(tip.size(), 5u);
    EXPECT_EQ(tip[1].As<XBaseActionIcon::Item>(), item);
    EXPECT_FALSE(tip[4].As<bool>()) << "without buttons";
}

} // namespace

} // namespace client
