// What fingers do with slots: taps, and things that are carried from one to another.
#include "client/slots/ShopSlots.h"
#include "client/slots/ShowSlots.h"
#include "client/slots/XDragMgr.h"
#include "client/toolbox/GlobalData.h"
#include "engine/graphics/Display.h"
#include "tests/client/slots/packed/Cells.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// Presses, moves and releases fingers on cells of a list and checks what the slots and XDragMgr
// make of it. Noted slots write clicks, takes and drops into one shared string, in order, such as
// "take0 drop0on6 ". Heard hands that string over and empties it, so a check sees what came since
// the last one. The string is static and outlives a test, hence the clearing in SetUp. The last
// two tests use real kinds of slots and listen to their events instead.
class Noted : public XBaseActionIcon {
public:
    void ClickIcon(SceneObject* icon) override { Note("click", icon); }
    void DropIcon(SceneObject* icon, SceneObject* dragged) override {
        Note("drop" + dragged->Name() + "on", icon);
        EXPECT_FALSE(XDragMgr::SP().IsDraging);
    }
    void OnStartDragIcon(SceneObject* icon, const Vector2&) override { Note("take", icon); }

    static inline std::string s_heard;

private:
    static void Note(const std::string& what, const SceneObject* icon) { s_heard += what + icon->Name() + " "; }
};

class SlotTouch : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        cells.emplace();
        Noted::s_heard.clear();
    }
    void TearDown() override {
        cells.reset();
        // The display outlives the fixture, so a size set by one test would carry over into the
        // next.
        Display::SetSize(1280, 720);
    }
    // The look matters: a cell without a thing in it can't be picked up.
    Noted& AddFilled(int index) {
        Noted& slot = cells->Add<Noted>(ActionIcon_Type::ActionIcon_Bag, index);
        slot.SetSprite({.atlas = 1001, .sprite = "skill_1001", .count = 3});
        return slot;
    }
    // As a finger would: by design pixels, whatever the screen.
    static Vector2 OnScreen(float x, float y) { return Vector2(x, y) * static_cast<float>(Display::Height()) / 720.0f; }
    // Leaves the finger down; the caller has to release it.
    static void Hold(int cell, double seconds) {
        WidgetDriver::Press(Cells::Path(cell));
        StepFor(seconds);
    }
    static std::string Heard() { return std::exchange(Noted::s_heard, ""); }
    static bool IsCursorShown() { return XUIManager::SP().IsShow(EUIPanel::eCursor); }

    std::optional<Cells> cells;
};

TEST_F(SlotTouch, OnlyWhatIsHeldStillIsPickedUp) {
    AddFilled(0);
    const struct {
        float before;
        double held;
        float way;
        const char* heard;
    } cases[] = {
        {0, 0.4, 5, "click0 "}, {0, 0.6, 1, "take0 "}, {0, 0.6, 19, "take0 "}, {0, 0.6, 21, ""}, {25, 0.6, 1, ""}};
    for (auto [width, height] : {std::pair(1280, 720), std::pair(3200, 1440)}) {
        Display::SetSize(width, height);
        StepFor(0.1);
        // Moves add up from where the finger is. The hold has to last somewhere between 0.4 and
        // 0.6 seconds, and the finger may stray 19 pixels but not 21. Straying 25 before the time
        // is up spoils the hold, and then neither a take nor a click is heard.
        for (const auto& [before, held, way, heard] : cases) {
            WidgetDriver::Press(Cells::Path(0));
            if (before)
                WidgetDriver::Move(OnScreen(before, 0));
            StepFor(held);
            WidgetDriver::Move(OnScreen(way, 0));
            WidgetDriver::Release();
            EXPECT_EQ(Heard(), heard) << height << " lines, held " << held << ", moved " << before << " and " << way;
            EXPECT_FALSE(XDragMgr::SP().IsDraging) << "it ends with the press";
            StepFor(0.5); // or it would be a double tap
        }
    }
}

TEST_F(SlotTouch, TheSlotUnderTheFingerHearsWhereTheThingComesFrom) {
    // 18 cells make six rows, more than the four in sight, so the list has room to scroll. The
    // first gets 70000, which is carried as 70000 - 65536 = 4464.
    for (int i = 0; i < 18; ++i)
        AddFilled(i ? i : 70000);
    const Vector3 top = cells->list->LocalPosition();
    Hold(0, 0.6);
    // A hold alone picks nothing up; it takes this small move after it.
    WidgetDriver::Move(OnScreen(0, -1));
    XDragMgr& drag = XDragMgr::SP();
    EXPECT_TRUE(drag.IsDraging);
    EXPECT_EQ(drag.IconData, 4464u) << "the lower 16 bits";
    ASSERT_TRUE(StepUntil(IsCursorShown));
    // Together with the 1 before, the finger is now 200 below cell 0. Cell 6 is two rows of 100
    // further down, so that is the one under it.
    WidgetDriver::Move(OnScreen(0, -199), 10);
    EXPECT_EQ(cells->list->LocalPosition(), top) << "the list stands still";
    StepUntil([] { return WidgetDriver::Picture("Cursor/Held/Thing/Icon") == "skill_1001"; });
    EXPECT_EQ(WidgetDriver::Picture("Cursor/Held/Thing/Icon"), "skill_1001");
    EXPECT_EQ(WidgetDriver::Text("Cursor/Held/Thing/Count"), "3");
    Vector3 way = WidgetDriver::Find("Cursor/Held").Position() - WidgetDriver::Find(Cells::Path(6)).Position();
    EXPECT_LT(glm::length(way), 0.01f) << "under the finger";

    WidgetDriver::Press(Cells::Path(1), 1); // a second finger
    StepFor(0.6);
    WidgetDriver::Move(OnScreen(2, 0), 1, 1);
    EXPECT_EQ(Heard(), "take0 ") << "one thing at a time";
    // 102 to the right of cell 1 is cell 2, a slot that would take a drop if this finger held
    // anything.
    WidgetDriver::Move(OnScreen(100, 0), 5, 1);
    WidgetDriver::Release(1);
    EXPECT_EQ(Heard(), "") << "nor does that finger drop what the other one holds";
    EXPECT_TRUE(drag.IsDraging);

    WidgetDriver::Release();
    EXPECT_EQ(Heard(), "drop0on6 ");
    EXPECT_EQ(drag.IconType, ActionIcon_Type::ActionIcon_Bag) << "the source stays known";
    EXPECT_FALSE(IsCursorShown());

    WidgetDriver::Drag(Cells::Path(0), {0, 150});
    EXPECT_NE(cells->list->LocalPosition(), top) << "and the list scrolls again";
}

TEST_F(SlotTouch, AnEmptyCellScrollsHoweverLongItIsHeld) {
    for (int i = 0; i < 18; ++i)
        AddFilled(i);
    // Reset must also make the cell count as empty for the touch, or the hold below would pick up
    // what is gone.
    cells->slots[0]->Reset(); // it was full once
    const Vector3 top = cells->list->LocalPosition();
    Hold(0, 0.6);
    WidgetDriver::Move(OnScreen(0, 150), 10);
    EXPECT_FALSE(XDragMgr::SP().IsDraging);
    EXPECT_NE(cells->list->LocalPosition(), top);
    WidgetDriver::Release();
}

TEST_F(SlotTouch, LetGoAnywhereElseItIsOver) {
    AddFilled(0);
    AddFilled(1).IsCanDrop = false;
    // With the 1 moved first, these end on cell 1, which takes no drops, at 451, beyond the list,
    // and at 4 and 3, still on cell 0 itself.
    for (Vector2 way : {OnScreen(100, 0), OnScreen(450, 0), OnScreen(3, 3)}) {
        Hold(0, 0.6);
        WidgetDriver::Move(OnScreen(1, 0));
        WidgetDriver::Move(way);
        EXPECT_TRUE(XDragMgr::SP().IsDraging);
        WidgetDriver::Release();
        EXPECT_EQ(Heard(), "take0 ") << "no drop, and no tap either";
        EXPECT_FALSE(XDragMgr::SP().IsDraging);
        EXPECT_FALSE(IsCursorShown());
    }
    Hold(0, 0.6);
    WidgetDriver::Move(OnScreen(1, 0));
    // The source of the drag is destroyed while it is carried. The drag has to end without a
    // release, and the late release below must find nothing to drop.
    cells.reset(); // the window closes
    StepFor(0.1);
    EXPECT_FALSE(XDragMgr::SP().IsDraging);
    WidgetDriver::Release();
}

TEST_F(SlotTouch, EachKindTellsItsWindowOfATap) {
    auto item = std::make_shared<XUserItem>(uint16_t{20101});
    std::string heard;
    // Writes an event as its number and then its arguments, with a thing shortened to "item".
    auto note = [&](int event, Arguments args) {
        heard += std::to_string(event);
        for (const Value& value : args)
            heard += value.Is<XBaseActionIcon::Item>() ? " item" : " " + value.ToText();
        heard += "; ";
    };
    using enum ActionIcon_Type;
    XEventManager::SP().AddHandler(note, {EEvent::MarketBagItemClick, EEvent::FriendChat_BagGoods_Click,
                                          EEvent::PopMenu_BuyItem, EEvent::PopMenu_BuyBackItem,
                                          EEvent::Strengthen_ClickGemPageEquip, EEvent::Strengthen_ClickItem});
    cells->Add<XMarketActionIcon>(ActionIcon_Bag, 3).SetItemData(item);
    cells->Add<XChatActionIcon>(ActionIcon_Equip, 4).SetItemData(item);
    cells->Add<XShopActionIcon>(ActionIcon_Shop, 204);
    cells->Add<XShopBackActionIcon>(ActionIcon_ShopBuyBack, 2);
    auto& forge = cells->Add<XStrengthenActionIcon>(ActionIcon_Equip, 0);
    ToldNotices told;
    // A closed slot tells its reason as a notice and sends no event, so the first round of taps
    // hears from four of the five cells.
    forge.SetIsActionIconOpen(false, "From level 40");
    for (size_t i = 0; i < cells->slots.size(); ++i)
        WidgetDriver::Tap(Cells::Path(static_cast<int>(i)));
    // The market and the chat send the type as a number, then the index and the thing. The shop
    // sends its index first and then the type by name.
    EXPECT_EQ(heard, "2118 0 3 item; 2107 1 4 item; 1379 204 ActionIcon_Shop; 1380 2; ");
    EXPECT_EQ(told.Last(), "From level 40");
    heard.clear();
    forge.SetIsActionIconOpen(true, "");
    WidgetDriver::Tap(Cells::Path(4));
    EXPECT_EQ(heard, "1413 1 0 True; ") << "nothing is worn there";
}

TEST_F(SlotTouch, AThingsTipHasTheButtonsThatItsWindowAskedFor) {
    auto& slot = cells->Add<XItemActionIcon>();
    slot.SetItemData(std::make_shared<XUserItem>(uint16_t{20101}));
    ETips_BtnType buttons{};
    bool hasButtons = false;
    std::string selected;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) { buttons = args[2].As<ETips_BtnType>(), hasButtons = args[4].As<bool>(); },
        {EEvent::TipsShow});
    XEventManager::SP().AddHandler([&](int, Arguments args) { selected += args[1].ToText() + " "; },
                                   {EEvent::Deal_ItemSelected});
    slot.NeedShowUserEquip = true;
    // Called directly, without a touch; the slot accepts a null object here.
    slot.ClickIcon(nullptr);
    EXPECT_FALSE(hasButtons);
    slot.TipsBtnType = ETips_BtnType::Bag_BankIn;
    slot.ClickIcon(nullptr);
    EXPECT_TRUE(hasButtons);
    EXPECT_EQ(buttons, ETips_BtnType::Bag_BankIn);
    slot.TipsBtnType = ETips_BtnType::Null;
    slot.NeedShowUserEquip = false;
    // These reach the tip through GlobalData, not through the event's arguments.
    slot.addequipmagic = {1, 2};
    slot.ClickIcon(nullptr);
    EXPECT_EQ(GlobalData::addequipmagic, slot.addequipmagic);
    // One entry for each of the three clicks, with the buttons asked for at that time.
    EXPECT_EQ(selected, "Null Bag_BankIn Null ");
    // Without a thing a click must not report a selection.
    slot.SetItemData(nullptr);
    selected.clear();
    slot.ClickIcon(nullptr);
    EXPECT_EQ(selected, "");
}

} // namespace

} // namespace client
