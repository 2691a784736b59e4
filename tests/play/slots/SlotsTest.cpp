// What taps on the player's own things, and carrying them about, ask of the server.
#include "client/core/ask/Guild.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/items/XItemManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "core/EPD.h"
#include "engine/graphics/Display.h"
#include "protocol/Bag.h"
#include "protocol/Storage.h"
#include "tests/client/slots/packed/Cells.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr int sword = 20101, potion = 40001, tonic = 40004;

class SlotsPlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        heard.Forget();
        XEventManager::SP().AddHandler([this](int, Arguments) { ++tips; }, {EEvent::TipsShow});
    }
    void TearDown() override {
        cells.reset();
        Play::TearDown();
    }

    // Where it lies in his bag then.
    int Give(int item, int count = 1) {
        XItemManager& things = XMainPlayer::Get()->ItemManager();
        int place = things.GetEmptyPosNoPile(XItemManager::Bag);
        Run(fmt::format("give {} {}", item, count));
        WayIn::Await("the thing", [&] { return things.GetItem(XItemManager::Bag, place) != nullptr; });
        things.GetItem(XItemManager::Bag, place)->IsNewItem = false;
        return place;
    }
    template <class Slot = XBagActionIcon>
    void AddSlot(ActionIcon_Type type, int index) {
        if (!cells)
            cells.emplace();
        Slot& slot = cells->Add<Slot>(type, index);
        slot.SetSpriteByXUserItem(XMainPlayer::Get()->ItemManager().GetItem(static_cast<int>(type), index), type, true,
                                  false);
    }
    static void Carry(int from, int to) {
        WidgetDriver::Press(Cells::Path(from));
        StepFor(0.6);
        Vector2 way = WidgetDriver::ScreenPoint(Cells::Path(to)) - WidgetDriver::ScreenPoint(Cells::Path(from));
        WidgetDriver::Move(way, 25); // not so quickly that it scrolls
        WidgetDriver::Release();
        StepFor(0.5);
    }
    template <class Message>
    size_t Count() const {
        return heard.All<Message>().size();
    }

    std::optional<Cells> cells;
    Heard heard{sandbox.game};
    int tips = 0;
};

TEST_F(SlotsPlay, TwoQuickTapsStoreAThingAndSlowOnesShowItsTip) {
    AddSlot(ActionIcon_Type::ActionIcon_Bag, Give(sword));
    for (double pause : {0.3, 0.1}) {
        WidgetDriver::Tap(Cells::Path(0));
        StepFor(pause);
        WidgetDriver::Tap(Cells::Path(0));
        StepFor(0.5);
        EXPECT_EQ(tips, 2) << pause;
        EXPECT_EQ(Count<CStorageDoDeposit>(), pause < 0.2 ? 1u : 0u) << pause;
    }
}

TEST_F(SlotsPlay, AThingIsMergedOrStoredWhereItIsDropped) {
    Display::SetSize(3200, 1440);
    int potions = Give(potion, 3);
    AddSlot(ActionIcon_Type::ActionIcon_Bag, potions);
    AddSlot(ActionIcon_Type::ActionIcon_Bag, Give(tonic)); // which he doesn't put on meanwhile
    AddSlot<XBankActionIcon>(ActionIcon_Type::ActionIcon_Bank, 0);
    while (cells->slots.size() < 6)
        AddSlot(ActionIcon_Type::ActionIcon_Bag, 90);
    AddSlot(ActionIcon_Type::ActionIcon_Bag, Give(potion, 2));
    Carry(0, 1);
    EXPECT_EQ(Count<CBagSendMergeItem>(), 0u) << "a tonic is another kind";
    Carry(0, 6);
    EXPECT_EQ(Count<CBagSendMergeItem>(), 1u) << "two rows below";
    ask::isGuildStoreOpen.AnswerWith([] { return true; });
    Carry(1, 2);
    EXPECT_EQ(Count<CStorageDoDeposit>(), 0u) << "that is the store of his guild";
    ask::isGuildStoreOpen.AnswerWith([] { return false; });
    Carry(1, 2);
    EXPECT_EQ(Count<CStorageDoDeposit>(), 1u);
    EXPECT_EQ(tips, 0);
    Display::SetSize(1280, 720);
}

TEST_F(SlotsPlay, AllClosedCellsUpToTheTappedOneAreOffered) {
    int size = ask::ownAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT);
    ASSERT_GT(size, 0);
    AddSlot(ActionIcon_Type::ActionIcon_Bag, size + 2);
    Callback<void(SceneObject*)> confirm;
    std::string question;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) {
            confirm = args[0].As<Callback<void(SceneObject*)>>();
            question = args[2].ToText();
        },
        {EEvent::MessageBox});
    WidgetDriver::Tap(Cells::Path(0));
    EXPECT_EQ(question, XStringManager::SP().Format(11375, XUtil::GetBagEnlargeNeedItemCount(3, size, 119), 3));
    EXPECT_EQ(Count<CBagSendEnlargeBag>(), 0u);
    confirm(nullptr);
    StepFor(0.2);
    std::vector<CBagSendEnlargeBag> asked = heard.All<CBagSendEnlargeBag>();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].value, 3);
}

} // namespace

} // namespace client
