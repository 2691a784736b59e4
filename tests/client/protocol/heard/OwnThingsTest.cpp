// What the player has, as the server's messages tell it, with the things and buffs of the sample game.
#include <numeric>

#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XStrengthenManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Bag.h"
#include "protocol/Buff.h"
#include "protocol/Equip.h"
#include "protocol/Skill.h"
#include "protocol/Storage.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgItem.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using testing::ElementsAre;
using Item = XItemManager::Item;

// The number 999 is in neither the item nor the buff tables and stands for whatever the client
// doesn't know.
constexpr int sword = 20101, robe = 20322, charm = 22501, ruby = 30101, potion = 40001, nothing = 999;

// Notes the numbers that fly off a fighter.
class Board : public XObjectHead {
    DESCRIBED(Board, XObjectHead)

public:
    // Both kinds of numbers go into one list, so their order can be checked across kinds; colour
    // and place are dropped.
    void MonsterFlyString(MonsterFlyStringType, const std::string& text, const Vector3&) override {
        numbers.push_back(text);
    }
    void NewFlyString(tagDropFlyType, const std::string& text, const Vector3&) override { numbers.push_back(text); }
    std::vector<std::string> numbers;
};
DESCRIBE(Board) {}

// The player starts with 40 open cells and vocation 1. Nine kinds of events are noted by number
// only, so what they carry has to be checked on the things themselves.
class OwnThingsTest : public testing::Test {
protected:
    OwnThingsTest() {
        UsePackedGame();
        sandbox::GameData::LoadTables();
        FakeBody::Provide();
        ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
        // The hooks look for the main player when they are asked, not when they are set, so they
        // may be set before he is registered below.
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get()->DynGet(id); });
        // Texts become their own number and a gap for a name, so a notice like "4038 Training
        // Sword" shows both which text was used and what was filled in.
        ask::text.AnswerWith([](int id) { return std::to_string(id) + " %s"; });
        // The manager is shared by all tests; a gem left from an earlier one would otherwise be
        // found here.
        XStrengthenManager::SP().Reset();
        XObjectManager::SP().SetMainPlayer(&player);
        player.ID = 1;
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 40);
        player.DynSet(EPD::PROP_ACTOR_VOCATION, 1);
        XEventManager::SP().AddHandler([this](int event, Arguments) { sent.push_back(event); },
                                       {EEvent::Bag_SetSprite, EEvent::Bag_AddItem, EEvent::Bag_CountChange,
                                        EEvent::Equip_TakeOn, EEvent::Equip_TakeOff, EEvent::Item_ItemDataChange,
                                        EEvent::Buff_AddBuff, EEvent::Buff_RemoveBuff, EEvent::buff_ChangeCount});
    }
    // The id comes first here, while the sandbox wants the number first. Tests that don't look
    // things up by number can leave it at 0.
    static std::vector<uint8_t> Record(int id, uint64_t number = 0, int count = 1) {
        return sandbox::ItemRecord({number, id, count});
    }
    template <class Message>
    void Hears(const Message& message) {
        sent.clear();
        Hear<Message>::Tell(message);
    }
    // Takes pairs of id and location. The id also serves as the item's number, so the same id
    // twice would give two things with one number.
    void Wears(const std::vector<std::pair<int, uint8_t>>& items) {
        std::vector<SEquipUserEquipBack::EquipArr_t> list;
        for (auto [id, location] : items)
            list.push_back({.location = location, .userItemData = Record(id, static_cast<uint64_t>(id))});
        Hears(SEquipUserEquipBack{.EquipArr = list});
    }
    void HasInBag(const std::vector<std::vector<uint8_t>>& records) {
        std::vector<SBagInitBag::ItemArr_t> list;
        for (const auto& record : records)
            list.push_back({.data = record});
        Hears(SBagInitBag{.ItemArr = list});
    }
    // An empty cell gives 0, which no id used here has.
    int IdAt(int box, int pos) {
        Item item = things.GetItem(box, pos);
        return item ? item->wItemId : 0;
    }

    // The order matters: things refers into player, so player has to be there first and go after
    // it.
    CleanWorld world;
    XMainPlayer player;
    XItemManager& things = player.ItemManager();
    std::vector<int> sent;
    ToldNotices told;
};

TEST_F(OwnThingsTest, ARecordIsReadFieldByField) {
    std::vector<uint8_t> record(XUserItem::recordSize);
    // Byte i holds i, so each value read tells where its field lies and in which order its bytes
    // count. The id, for instance, is 0x0908: bytes 8 and 9, the lower one first.
    std::iota(record.begin(), record.end(), uint8_t{0});
    // The luck is a signed byte: 0xfd has to read as -3, not 253. The 69 that stood there couldn't
    // have shown the difference.
    record[69] = 0xfd;
    XUserItem item;
    item.Init(record);
    EXPECT_EQ(item.series, 0x0706050403020100u);
    EXPECT_EQ(item.wItemId, 0x0908);
    EXPECT_THAT(item.wHoles, ElementsAre(0x1110, 0x1312, 0x1514, 0x1716));
    EXPECT_EQ(item.smithAttrs[3], 0x2b2a2928);
    EXPECT_EQ(item.legendAttrs[0], 0x39383736);
    EXPECT_EQ(item.btCount, 0x4342);
    EXPECT_EQ(item.btLuck, -3);
    EXPECT_EQ(item.btStrongExp, 0x4f4e4d4cu);
    EXPECT_EQ(item.extpamar4, 0x63626160);
    // These 66 bytes end right after the third legend value, in bytes 62 to 65. The count would
    // follow at 66 and becomes 0, although the same item held 0x4342 from the first reading.
    item.Init(std::span(record).first(66));
    EXPECT_EQ(item.legendAttrs[2], 0x41403f3e);
    EXPECT_EQ(item.btCount, 0);
}

TEST_F(OwnThingsTest, ABagListLeavesNoGapIsTidiedAndEndsWithTheBag) {
    // Put on before the lists come, to see below that they leave worn things alone.
    Wears({{sword, 1}});
    std::vector<uint8_t> cutOff = Record(potion);
    cutOff.pop_back();
    world.Expect("HandleInitBag item id not find  cfgitem999");
    world.Expect("HandleInitBag item record of 99 bytes");
    // The unknown thing and the short record are skipped without leaving cells empty. The robe
    // came last but lies first, so the bag was sorted after filling.
    HasInBag({Record(potion), Record(nothing), cutOff, Record(robe)});
    EXPECT_EQ(IdAt(XItemManager::Bag, 0), robe);
    EXPECT_EQ(IdAt(XItemManager::Bag, 1), potion);
    EXPECT_EQ(ask::itemCountInBag(potion), 1);

    world.Expect("more items than fit");
    // Of 103 potions 100 stay, although only 40 cells are open: a list from the server isn't held
    // to the open cells, only to the size of the bag. It also replaces the former list, or the
    // robe would still take a cell.
    HasInBag(std::vector(103, Record(potion)));
    EXPECT_EQ(ask::itemCountInBag(potion), 100);
    EXPECT_EQ(IdAt(XItemManager::Equip, 0), sword);
}

TEST_F(OwnThingsTest, WhatIsWornLiesWhereItsTypeBelongs) {
    world.Expect("of type 25 can't be worn");
    // Three ways to go: the robe for location 3 lies in place 2 of the equipment, the charm is
    // refused and doesn't slip into the bank, and the ruby goes to the strengthening under its
    // location 22.
    Wears({{robe, 3}, {charm, 62}, {ruby, 22}});
    EXPECT_EQ(IdAt(XItemManager::Equip, 2), robe);
    EXPECT_EQ(IdAt(XItemManager::Bank, 0), 0);
    EXPECT_TRUE(XStrengthenManager::SP().GetDiamondItem(22));
}

TEST_F(OwnThingsTest, NewThingsTakeOnlyOpenCells) {
    player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 1);
    Hears(SBagAddItem{.userItemData = Record(potion, 1)});
    EXPECT_THAT(sent, ElementsAre(EEvent::Bag_SetSprite, EEvent::Bag_AddItem, EEvent::Bag_CountChange));
    // The only open cell is taken, so the sword is turned away. The count event comes even so, but
    // nothing can be found under number 2.
    Hears(SBagAddItem{.userItemData = Record(sword, 2)});
    EXPECT_THAT(sent, ElementsAre(EEvent::Bag_CountChange));
    EXPECT_EQ(things.GetItemByGUID(2), nullptr);
    // The change is made by number, not by cell. The count adds up pieces: one cell with 5 potions
    // gives 5.
    Hears(SBagitemCountChange{.guid = 1, .newCount = 5});
    EXPECT_EQ(ask::itemCountInBag(potion), 5);
    Hears(SBagDelItem{.itemGuid = 1});
    EXPECT_EQ(ask::itemCountInBag(potion), 0);
}

TEST_F(OwnThingsTest, GearGoesFromTheBagOntoHimAndOff) {
    HasInBag({Record(potion, 1), Record(sword, 2), Record(sword, 3), Record(charm, 4), Record(ruby, 5)});
    std::vector<SStorageInitStorage::ItemArr_t> stored{{.userItemData = Record(robe, 9)}};
    Hears(SStorageInitStorage{.ItemArr = stored});
    // The second sword goes on over the first without a take-off in between. A worn thing is no
    // longer found by GetItemByGUID; GetEquipByGUID finds it, as below.
    for (uint64_t number : {2, 3}) {
        Hears(SEquipsTakeOnEquip{.ItemHandle = number, .nLocation = 1});
        EXPECT_THAT(sent, ElementsAre(EEvent::Bag_SetSprite, EEvent::Equip_TakeOn));
        EXPECT_EQ(things.GetItemByGUID(number), nullptr);
        EXPECT_EQ(things.GetItem(XItemManager::Equip, 0)->series, number);
    }
    // Asked with a sword that nobody owns, the answer is the one he wears, number 3.
    EXPECT_EQ(ask::wornInstead(Value(std::make_shared<XUserItem>(20101))).As<Item>()->series, 3u);
    world.Expect("of type 25 can't be worn");
    // The charm has no place to be worn, so the bag changes but no take-on is told.
    Hears(SEquipsTakeOnEquip{.ItemHandle = 4, .nLocation = 62});
    EXPECT_THAT(sent, ElementsAre(EEvent::Bag_SetSprite));
    EXPECT_EQ(IdAt(XItemManager::Bank, 0), robe) << "a type without a place takes none from the bank";
    Hears(SEquipsTakeOnEquip{.ItemHandle = 5, .nLocation = 30});
    EXPECT_TRUE(XStrengthenManager::SP().GetDiamondItem(30));

    std::vector<uint8_t> stronger = Record(sword, 3);
    // Byte 11 of the record is the strength. The changed record carries number 3, and by that the
    // worn sword is found and updated.
    stronger[11] = 7;
    Hears(SBagItemDataChange{.data = stronger});
    EXPECT_EQ(things.GetEquipByGUID(3)->btStrong, 7);
    // Taking off empties the place and gives a notice. Nothing is added to the bag by this
    // message.
    Hears(SEquipsTakeOffEquip{.Itemhandle = 3});
    EXPECT_THAT(sent, ElementsAre(EEvent::Equip_TakeOff));
    EXPECT_EQ(told.Last(), "4038 Training Sword");
    EXPECT_EQ(IdAt(XItemManager::Equip, 0), 0);
}

TEST_F(OwnThingsTest, ALegendIsKnownOnceItIsAwake) {
    std::vector<uint8_t> legends{1, 2};
    Hears(SEquipLegendEquipInfo{.LegendInfo = legends});
    // Code 0 is a failure, so the 7 isn't taken over and index 0 keeps its 1. Code 1 puts 8 in the
    // place of the 2 at index 1.
    Hears(SEquipActiveLegendEquipResult{.RusultCode = 0, .LegendEquipIndex = 0, .LegendEquipId = 7});
    Hears(SEquipActiveLegendEquipResult{.RusultCode = 1, .LegendEquipIndex = 1, .LegendEquipId = 8});
    EXPECT_THAT(*XEquipManager::SP().GetLegendEquipData(), ElementsAre(1, 8));
}

TEST_F(OwnThingsTest, TheBankIsListedOnce) {
    std::vector<SStorageInitStorage::ItemArr_t> stored{{.userItemData = Record(robe, 1)}};
    SStorageInitStorage list{.ItemArr = stored};
    Hears(list);
    Hears(SStorageStorageAddItem{.userItemData = Record(sword, 2)});
    Hears(SStorageStorageDelItem{.ItemGuid = 1});
    // The robe is gone by now, and the sword hasn't moved up into its cell. Listing again must not
    // bring the robe back, so the repeated list is ignored until InitBuffAndItem.
    Hears(list);
    EXPECT_EQ(IdAt(XItemManager::Bank, 0), 0);
    EXPECT_EQ(IdAt(XItemManager::Bank, 1), sword);
    player.InitBuffAndItem();
    Hears(list);
    EXPECT_EQ(IdAt(XItemManager::Bank, 0), robe) << "of whoever signs in next";
}

TEST_F(OwnThingsTest, AfterAPotionAllOfItsKindHaveToWait) {
    const XCfgItem& row = *XCfgItemMgr::SP().GetConfig(potion);
    // With no waiting time the end would simply be now, and the check below would prove nothing.
    ASSERT_GT(row.CDTime(), 0);
    HasInBag({Record(potion, 1), Record(sword, 2)});
    // The message names the kind, not a single thing, so the potion waits and the sword doesn't.
    // The table counts in milliseconds and the end in seconds, hence the division by 1000.
    Hears(SBagUseItemBack{.itemId = potion, .result = 1});
    EXPECT_DOUBLE_EQ(things.GetItemByGUID(1)->CDEndTick, Frame::Time() + row.CDTime() / 1000.0);
    EXPECT_EQ(things.GetItemByGUID(2)->CDEndTick, 0);
    EXPECT_EQ(told.Last(), "4029 Small Healing Potion");
    // Otherwise the notice of the successful use would still be the last one, and the silence
    // after a failed use couldn't be seen.
    told.Forget();
    Hears(SBagUseItemBack{.itemId = potion, .result = 0});
    EXPECT_EQ(told.Last(), "");
}

TEST_F(OwnThingsTest, BuffsComeAreRefreshedAndGo) {
    Hears(SBuffAddBuff{.Handle = 1, .BuffId = 302, .RestTime = 0, .valueAddTimes = 1});
    XBuffOper::Buff stun = player.BuffOper().GetBuff(302);
    EXPECT_EQ(stun->endTime, XBuff::forever);
    // The same buff again changes the one that is there: stun was fetched before and sees the new
    // end and the 2. A rest of 0, as above, means without end, not already over.
    Hears(SBuffAddBuff{.Handle = 1, .BuffId = 302, .RestTime = 30, .valueAddTimes = 2});
    EXPECT_DOUBLE_EQ(stun->endTime, Frame::Time() + 30);
    EXPECT_EQ(stun->valueAddTimes, 2);
    Hears(SBuffAddBuff{.Handle = 1, .BuffId = 201, .RestTime = 5, .valueAddTimes = 1});
    EXPECT_THAT(player.BuffOper().GetBuffList(), ElementsAre(201, 302));
    Hears(SBuffDeleteBuff{.Handle = 1, .Id = 201});
    EXPECT_THAT(sent, ElementsAre(EEvent::Buff_RemoveBuff, EEvent::buff_ChangeCount));

    // One was never there, the other has just been removed; neither may cause an event. The cast
    // is needed because braces don't let an int narrow to the 16-bit field.
    for (int unknown : {nothing, 201}) {
        Hears(SBuffDeleteBuff{.Handle = 1, .Id = static_cast<uint16_t>(unknown)});
        EXPECT_TRUE(sent.empty());
    }
    std::vector<SBuffEntityBuffListResp::buffData_t> all{{.buffId = 203, .restTime = 9}, {.buffId = nothing}};
    Hears(SBuffEntityBuffListResp{.handle = 7, .buffData = all});
    EXPECT_TRUE(sent.empty()) << "nobody is there";
    // Handle 0 means the player himself, though his ID is 1. The list replaces what he had, so 302
    // goes without a remove event of its own, and the unknown 999 is skipped. One change of count
    // comes before the new buff and one after it.
    Hears(SBuffEntityBuffListResp{.handle = 0, .buffData = all});
    EXPECT_THAT(sent, ElementsAre(EEvent::buff_ChangeCount, EEvent::Buff_AddBuff, EEvent::buff_ChangeCount));
    EXPECT_THAT(player.BuffOper().GetBuffList(), ElementsAre(203));
}

TEST_F(OwnThingsTest, EachBlowHasANumberOfItsOwn) {
    constexpr uint64_t wolf = uint64_t{1} << 32 | 7;
    std::vector<SLogicEntityAppear::buffs_t> buffs{{.buffId = 302, .resetTime = 3}};
    XObjectManager::SP().EntityAppear({.entityHandle = wolf, .entityName = "Wolf", .buffs = buffs});
    auto* target = dynamic_cast<XCharacter*>(XObjectManager::SP().GetObject(wolf));
    EXPECT_EQ(target->BuffOper().GetBuffCount(), 1);
    auto* board = SceneObject::Make("board")->AddComponent<Board>();
    // The wolf's body is the last one made, so this has to come after his appearance.
    FakeBody::s_all.back()->head = board;
    SSkillDamageToTargetByAvator blow{.handle = wolf, .damage = 5};
    Hears(blow);
    EXPECT_TRUE(board->numbers.empty()) << "nobody to be seen";
    XObjectManager::SP().HaveMonsterVisible = true;
    Hears(blow);
    // The marks stay on from blow to blow, so the last one has bWeiShe 2 and bCrit 1 together and
    // shows the text for a critical hit. Four visible blows leave three numbers on the board.
    blow.bWeiShe = 1;
    Hears(blow);
    blow.bWeiShe = 2;
    Hears(blow);
    blow.bCrit = 1;
    Hears(blow);
    EXPECT_THAT(board->numbers, ElementsAre("-5", "!-5", GlobalData::FlyStrs[1] + "-5"));
}

} // namespace

} // namespace client
