/*
 * Checks when the red dot for a higher rank is lit. A small table of four ranks is filled in, and
 * for each case the player gets a rank, a power and two piles in his bag; then the page checks
 * itself and the dot's count is read from the tip manager. One player, page and manager serve all
 * cases, so a dot lit by one case has to go out again in the next.
 */
#include <gtest/gtest.h>

#include "client/features/character/ranks/XUITouxianPage.h"
#include "client/items/OwnThings.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgItem.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(RankDot, ShinesOnceThePlayerCanRise) {
    constexpr uint16_t stone = 10078, starIron = 41003;
    CleanWorld world;
    test::FillTable<XCfgItem>("Index int\tPileAmount int\n10078\t99\n41003\t99\n");
    // Row 3 names two things but only one count, so the star iron isn't asked for. Row 4 has no
    // next rank and can't shine, whatever he owns.
    test::FillTable<XCfgTouxian>(R"(
Id int	NextId int	NeedFight int	CostItemId int[]	CostItemCount int[]
1	2	500	10078,41003	2,1
2	3	500
3	4	500	10078,41003	2
4		500	10078	1
)");
    FakeBody::Provide();
    XMainPlayer player;
    XObjectManager::SP().SetMainPlayer(&player);
    ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
    XIconTipManager::SP().Init();
    XUITouxianPage page;

    struct {
        const char* what;
        int rank, power, stones, starIrons;
        bool shines;
    } cases[] = {
        {"no rank", 0, 900, 9, 9, false},
        {"all that it takes", 1, 500, 2, 1, true},
        {"too little power", 1, 499, 2, 1, false},
        {"too few stones", 1, 500, 1, 1, false},
        {"too little star iron", 1, 500, 2, 0, false},
        {"nothing but power is needed", 2, 500, 0, 0, true},
        {"that power is missing", 2, 499, 0, 0, false},
        {"a thing without a count", 3, 500, 2, 0, true},
        {"no higher rank", 4, 500, 2, 0, false},
    };
    for (const auto& expected : cases) {
        player.DynSet(EPD::PROP_ACTOR_TOUXIAN_ID, expected.rank);
        // 500 is enough where 500 is needed; 499 is not.
        player.DynSet(EPD::PROP_ACTOR_BATTLE_POWER, expected.power);
        int place = 0;
        for (auto [item, count] : {std::pair(stone, expected.stones), {starIron, expected.starIrons}}) {
            // A count of 0 puts null into the place, which also removes the pile that the case
            // before left there.
            auto pile = count > 0 ? std::make_shared<XUserItem>(item) : nullptr;
            if (pile)
                pile->btCount = static_cast<uint16_t>(count);
            player.ItemManager().SetItem(XItemManager::Bag, place++, pile);
        }
        page.CheckRed();
        EXPECT_EQ(XIconTipManager::SP().GetIconTipBy(tagIconTip::enTouxianUp)->GetRef() > 0, expected.shines)
            << expected.what;
    }
}

} // namespace

} // namespace client
