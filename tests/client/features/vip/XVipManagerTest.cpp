/*
 * Checks the VIP manager against a small privilege table, a table of levels and one of cards. The
 * player's attributes come from a map, so a test sets grade, expiry and used-up counts there and
 * then asks for levels, values or the time left. When an item is refused, the manager sends a tip
 * with a text and a click handler, and the fixture keeps both.
 */
#include "client/features/vip/XVipManager.h"

#include <cstdlib>
#include <ctime>
#include <map>

#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Vip.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "core/EPD.h"
#include "tables/XCfgVip.h"
#include "tables/XCfgVipCard.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Both ids stand in the addparam column, 62900 in row 3 and 3 in row 0, but only row 3 restricts
// the use of items.
constexpr int brick = 62900, someThing = 3;

class VipManager : public testing::Test {
protected:
    VipManager() {
        test::FillTable<XCfgVipPrivilege>(R"(
id int	name string	type int	vip0 float[]	vip1 float[]	vip2 float[]	vip3 float[]	vip4 float[]	vip5 float[]	vip6 float[]	vip7 float[]	vip8 float[]	vip9 float[]	vip10 float[]	vip11 float[]	vip12 float[]	addparam int[]
0	Flights	0	0	1	1	1	1	1	1	1	1	1	1	1	1	3
1	Ring	3	0,0	1,10	2,20	3,30	4,40	5,50	6,60	7,70	8,80	9,90	10,100	11,110	12,120
2	Jade	2	0	0.02	0.04	0.06	0.08	0.1	0.12	0.14	0.16	0.18	0.2	0.22	0.24
3	Bricks	5	0	2	4	6	8	10	12	14	16	18	20	22.9	24	62900,62901
)");
        std::string levels = "level int\tscore int\n";
        for (int level = 0; level <= 12; ++level)
            levels += std::to_string(level) + "\t" + std::to_string(level * 100) + "\n";
        test::FillTable<XCfgVip>("\n" + levels);
        test::FillTable<XCfgVipCard>(R"(
index int	type int	useDays int
1	1	30
2	1	30
4	0	86400
)");
        s_own.clear();
        ask::ownAttribute.AnswerWith([](int id) { return s_own[id]; });
        // The bare placeholders make the tip show its three arguments as they are.
        ask::text.AnswerWith([](int id) { return std::string(id == 3268 ? "Enough" : "{0} {1} {2}"); });
        XEventManager::SP().AddHandler(
            [this](int, Arguments args) {
                told.push_back(args[0].ToText() + ": " + args[2].ToText());
                // Kept so that a test can press the tip's button itself; it stays empty until a
                // tip has been sent.
                help = args[1].As<XVipManager::ClickHandler>();
            },
            {EEvent::GuideTextTip});
    }
    static XVipManager& Vip() { return XVipManager::SP(); }
    // The expiry attribute counts seconds from the zero of CMiniDateTime and not from the Unix
    // epoch, so that zero is taken off before the value goes into an int.
    static void EndsIn(int64_t seconds) {
        auto zero = static_cast<int64_t>(CMiniDateTime().decode().UnixTime());
        s_own[EPD::PROP_ACTOR_VIP_EXPIRETIME] = static_cast<int>(GlobalData::G_ServerTime() + seconds - zero);
    }

    CleanWorld world;
    std::vector<std::string> told;
    XVipManager::ClickHandler help;
    static inline std::map<int, int> s_own;
};

TEST_F(VipManager, KnowsWhatEachLevelBrings) {
    // An index outside the list falls back to the first value: privilege 1 at level 2 holds 2 and
    // 20, and both 2 and -1 as index give 2. An unknown level or privilege gives 0.
    const struct {
        int privilege, level, index;
        float value;
    } cases[] = {
        {1, 2, 0, 2},  {1, 2, 1, 20}, {1, 2, 2, 2}, {1, 2, -1, 2}, {2, 12, 0, 0.24f}, {2, 3, 5, 0.06f},
        {0, 13, 0, 0}, {0, -1, 0, 0}, {4, 1, 0, 0}, {-1, 1, 0, 0}, {3, 11, 0, 22.9f},
    };
    for (const auto& one : cases)
        EXPECT_FLOAT_EQ(Vip().GetVipConf(one.privilege, one.level, one.index), one.value)
            << one.privilege << " at " << one.level << ", " << one.index;
    EXPECT_EQ(Vip().GetVIPMonthCardCount(), 2);
}

TEST_F(VipManager, ALevelCountsAsLongAsItIsInForce) {
    // The grade alone is not enough: with no expiry time set, the level counts as 0.
    s_own[EPD::PROP_ACTOR_VIP_GRADE] = 5;
    EXPECT_EQ(Vip().GetVipLevel(), 0);
    EXPECT_FALSE(Vip().isEffectiveVip());
    EndsIn(60);
    EXPECT_EQ(Vip().GetVipLevel(), 5);
    EXPECT_TRUE(Vip().isEffectiveVip());
}

TEST_F(VipManager, CountsATrialInWholeSecondsWhereverThePlayerIs) {
    const char* before = std::getenv("TZ");
    // Copied at once, because the pointer from getenv may no longer hold the old value after
    // setenv.
    std::string kept = before ? before : "";
    // The same seconds must come out in zones behind and ahead of UTC, which would fail if local
    // time slipped into the sum.
    for (const char* zone : {"UTC0", "EST5", "CST-8"}) {
        setenv("TZ", zone, 1);
        tzset();
        for (int seconds : {7200, 5410, 30, 86400}) {
            EndsIn(seconds);
            EXPECT_EQ(Vip().GetTasteVipTimeDown(), seconds) << zone;
        }
        // 90000 seconds are cut to the 86400 of the trial card, the row of type 0, whose useDays
        // column is read as seconds.
        EndsIn(90000);
        EXPECT_EQ(Vip().GetTasteVipTimeDown(), 86400) << "as long as the card lasts";
        EndsIn(-5);
        EXPECT_EQ(Vip().GetTasteVipTimeDown(), 0);
    }
    // The zone belongs to the whole process, so it is put back, or removed if there was none, and
    // tzset makes that take effect.
    before ? setenv("TZ", kept.c_str(), 1) : unsetenv("TZ");
    tzset();
    EndsIn(100);
    // With a month card the trial countdown is 0 even though 100 seconds remain.
    s_own[EPD::PROP_ACTOR_MONTHCARD_TYPE] = 1;
    EXPECT_EQ(Vip().GetTasteVipTimeDown(), 0) << "it is no trial";
}

TEST_F(VipManager, NamesTheNextLevelWhenSomethingIsUsedUp) {
    s_own[EPD::PROP_ENTITY_USE_JINGZHUAN_TIMES] = 1;
    EXPECT_TRUE(ask::vipAllowsItem(brick));
    s_own[EPD::PROP_ENTITY_USE_JINGZHUAN_TIMES] = 0;
    EXPECT_TRUE(ask::vipAllowsItem(someThing)) << "only one privilege forbids things";
    EXPECT_TRUE(told.empty());

    // Grade 0 names level 1 with 2 bricks, and grade 10 names level 11 with 22, the 22.9 being
    // cut. Grades 11 and 12 are refused without a tip. No expiry is set, so the tip goes by the
    // grade and not by the level in force.
    for (int level : {0, 10, 11, 12}) {
        s_own[EPD::PROP_ACTOR_VIP_GRADE] = level;
        EXPECT_FALSE(ask::vipAllowsItem(brick));
    }
    EXPECT_THAT(told, testing::ElementsAre("Enough: 1 1 2", "Enough: 1 11 22"));
    std::vector<int> events;
    XEventManager::SP().AddHandler([&](int event, Arguments) { events.push_back(event); },
                                   {EEvent::UI_Hide, EEvent::UI_Show});
    // The handler comes from the last tip and must cope with a null argument; it closes one window
    // before it opens another.
    help(nullptr);
    EXPECT_THAT(events, testing::ElementsAre(EEvent::UI_Hide, EEvent::UI_Show));
}

} // namespace

} // namespace client
