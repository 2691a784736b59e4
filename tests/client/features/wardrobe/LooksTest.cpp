// Which looks the wardrobe offers, and in which order.
#include <gmock/gmock.h>

#include "client/features/wardrobe/Looks.h"
#include "client/items/OwnThings.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgItem.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

constexpr int warrior = 1, mage = 2, hat = 901, staff = 902;

// The player is a mage with a wardrobe table in which models 11 and 12 have several rows that
// differ in their duration. What he owns comes from the server's answer, which Own plays.
class LooksTest : public testing::Test {
protected:
    LooksTest() {
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
        player.Vocation = mage;
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        // A row without a duration is for good. Row 8 is for the other class, and row 9 is a
        // weapon with the same model number, 12, as the clothes in rows 4 and 5.
        test::FillTable<XCfgAlmirah>(R"(
index int	type int	sortRank int	id int	job int	itemid int	effect int	duration int
1	1	5	11	2	800		30
2	1	5	11	2	801
3	1	5	11	2	802		90
4	1	4	12	2	803		7
5	1	4	12	2	804		30
6	1	3	13	2	901
7	1	2	14	2	806
8	1	1	15	1	807
9	0	1	12	2	902	5
)");
        test::FillTable<XCfgItem>(R"(
Index uint	ItemType ushort	UseVocation byte	UseLevel short
901	13	2	10
902	14	2	10
)");
    }
    // The player owns the hat, used so often, and the staff.
    static void Own(uint32_t uses) {
        using Wardrobe = SAlmirahSystemInitDressesDataResp;
        // The count says how often the thing was used already, not how many there are.
        const std::vector<Wardrobe::consumeArray_t> clothes{{.nModelId = 13, .nItemId = hat, .nCount = uses}};
        const std::vector<Wardrobe::weaponArray_t> weapons{{.nModelId = 12, .nItemId = staff, .nCount = 1}};
        XEquipManager::SP().HandleInitDressesDataResp(clothes, weapons, {}, {});
    }
    static std::vector<int> Rows(int kind) {
        std::vector<int> rows;
        for (const XCfgAlmirah* row : Looks::ForPlayer(kind))
            rows.push_back(row->index());
        return rows;
    }

    CleanWorld world;
    XMainPlayer player;
};

TEST_F(LooksTest, EachModelIsThereOnceAndOwnOnesComeFirst) {
    // One row stands for each model: 2, for good, wins over 30 and 90 days, and 5 with 30 days
    // over 4 with 7. They then follow sortRank upwards.
    EXPECT_THAT(Rows(Looks::Clothes), ElementsAre(7, 6, 5, 2)) << "what stays for good or longer";
    Own(1);
    // Row 6 shows the hat's model, 13, so it passes row 7 in spite of its higher sortRank.
    EXPECT_THAT(Rows(Looks::Clothes), ElementsAre(6, 7, 5, 2));
    EXPECT_THAT(Rows(Looks::SecondWeapon), ElementsAre());
    player.Vocation = warrior;
    EXPECT_THAT(Rows(Looks::Clothes), ElementsAre(8));
}

TEST_F(LooksTest, AWeaponIsKnownByItsModelAndItsEffect) {
    Own(1);
    uint32_t key = Looks::KeyOf(*XCfgAlmirahMgr::SP().GetConfig(9));
    // The effect stands in the upper 16 bits and the model in the lower: 5 * 65536 + 12 = 327692.
    EXPECT_EQ(key, 5u << 16 | 12);
    ASSERT_TRUE(Looks::Find(Looks::Weapon, key));
    EXPECT_EQ(Looks::Find(Looks::Weapon, key)->nItemId, static_cast<uint32_t>(staff));
    // Owning the staff doesn't make clothes of the same model number owned.
    EXPECT_FALSE(Looks::Find(Looks::Clothes, 12));
}

TEST_F(LooksTest, AThingIsOfUseThreeTimes) {
    // The hat must lie in the bag, as UsefulItems is asked for things that can still be used.
    player.ItemManager().SetItem(XItemManager::Bag, 0, std::make_shared<XUserItem>(static_cast<uint16_t>(hat)));
    const struct {
        int uses, vocation, level;
        size_t useful;
    } cases[] = {{1, mage, 10, 1}, {2, mage, 10, 1}, {3, mage, 10, 0}, {1, warrior, 10, 0}, {1, mage, 9, 0}};
    for (const auto& one : cases) {
        Own(static_cast<uint32_t>(one.uses));
        player.Vocation = one.vocation;
        player.DynApply(EPD::PROP_CREATURE_LEVEL, one.level);
        EXPECT_EQ(Looks::UsefulItems(Looks::Clothes).size(), one.useful) << one.uses << " " << one.level;
    }
    EXPECT_FALSE(Looks::HasDeposit());
}

} // namespace

} // namespace client
