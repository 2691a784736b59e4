// A few skills for tests, some of them with mistakes in their levels.
#pragma once

#include "client/core/Question.h"
#include "client/world/entities/skills/SkillManager.h"
#include "tests/client/tables/TextTable.h"

namespace client {

// Creating one fills both skill tables and then runs SkillManager's Init, so a test needs it
// before it asks for skills.
struct SkillTables {
    static constexpr uint16_t slash = 5, thrust = 6, whirl = 9, toughness = 20, otherPassive = 21, stampede = 30;
    static constexpr uint16_t gap = 7, lateGap = 8;

    SkillTables() {
        // A column headed with "=" has a default that a row overrides by name: 5 gets LevelLimit
        // 3, 9 gets 2. The 9 stands here twice, with different classes.
        test::FillTable<XCfgSkillBase>(R"(
SkillID int	SkillClass int	Vocation byte	CD int	SkillTime float = 1	AttackAnim int = 7	AttackFrameRate float =	LevelLimit ushort = 3	CanMove byte =
5	13			AttackFrameRate=0.4
6	13			AttackFrameRate=0.4
9	1		1500	SkillTime=2	AttackAnim=8	CanMove=1	LevelLimit=2
9	0
20	0
21	0	3
30	14
7	1
8	1
)");
        // The levels of gap stand as 1, 3, 2, 4, those of lateGap as 1, 2, 4, 3.
        test::FillTable<XCfgSkillLevel>(R"(
SkillID int	SkillLevel int	UseCondId ushort[]	UseCondValue int[]	UseCondConsume byte[]	UpdateCondId ushort[]	UpdateCondValue int[]	JumpDis short =	UpdateCondNum int[] = 0,2,0,0
5	1	13	0
6	1
9	1	13,8	12,20	0,1	1,1	20,25	JumpDis=350
9	2	13,28	15,5000	0,1	1,23	30,5000
20	1
21	1
30	1
30	2				3	40001	UpdateCondNum=2
30	3				53	1
7	1
7	3
7	2
7	4
8	1
8	2
8	4
8	3
)");
        SkillManager::SP().Init();
    }
};

} // namespace client
