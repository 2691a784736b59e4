/*
 * Checks the text that the welfare page shows for a privilege at a VIP level, which depends on the
 * privilege's type.
 */
#include "client/features/vip/welfare/WelfarePage.h"

#include <gtest/gtest.h>

#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(WelfarePage, EachKindOfPrivilegeTellsItsValueInItsOwnWay) {
    CleanWorld world;
    test::FillTexts("3042\tone\n3264\ttwo\n3050\tnine\n3263\t times\n3265\t-fold\n3266\t hours\n3267\tpage {0}\n");
    test::FillTable<XCfgVipPrivilege>(R"(
id int	type int	vip1 float[]	vip2 float[]	addparam int[]
0	0	0	1	
1	1	2.5	3	
2	2	0.15	0.005	
3	3	1,10	8,120	
4	4	2.9	3	
5	5	20	0.25	
6	6	2.9	4	
7	7	2	3	5,9
8	7	2	3	
9	8	2	3	
10	3	9,1	-1,1	
)");
    // Type 2 turns 0.15 into +15%. Type 3 stores one less than the factor, so 1 is "two-fold"; 9
    // and -1 have no word and are written as 10 and 0. Types 4 and 6 cut 2.9 to 2. Type 7 adds the
    // first addparam, 2 + 5 = 7, or nothing if there is none. Types 0 and 8 show nothing.
    const struct {
        const char *first, *second;
    } cells[] = {
        {"", ""},
        {"2.5 times", "3 times"},
        {"+15%", "+0.5%"},
        {"two-fold\n10 hours", "nine-fold\n120 hours"},
        {"page 2", "page 3"},
        {"20", "0.25"},
        {"2-fold", "4-fold"},
        {"7 times", "8 times"},
        {"2 times", "3 times"},
        {"", ""},
        {"10-fold\n1 hours", "0-fold\n1 hours"},
    };
    for (size_t row = 0; row < std::size(cells); ++row) {
        const XCfgVipPrivilege& privilege = *XCfgVipPrivilegeMgr::SP().GetOneRow(static_cast<int>(row));
        EXPECT_EQ(WelfarePage::TextOf(privilege, 1), cells[row].first) << row;
        EXPECT_EQ(WelfarePage::TextOf(privilege, 2), cells[row].second) << row;
    }
}

} // namespace

} // namespace client
