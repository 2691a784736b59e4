// From the first word to the end of the Sunken Crypt, as strangers play.
#include "tests/play/Stranger.h"

namespace client {

namespace {

class Newcomer : public Stranger, public testing::WithParamInterface<Habit> {};

TEST_P(Newcomer, PlaysFromElderRowanToTheEndOfTheCrypt) {
    constexpr int weapon = 1, firstHerbs = 3003, beforeCrypt = 3012, crypt = 3013;
    ASSERT_NO_FATAL_FAILURE(Begin(GetParam()));
    for (int done = 0; done < crypt;) {
        ASSERT_NO_FATAL_FAILURE(Live());
        ASSERT_FALSE(Player().IsDead() && LastQuest() < beforeCrypt) << Situation();
        // In the crypt he may meet one of its lords before its captain. He can go on from there, too.
        if (Player().IsDead())
            return WayIn::Await("a way to get up", [] { return WayIn::Sees("ReliveUI/anniuhong"); });
        if (LastQuest() == done)
            continue;
        done = LastQuest();
        EXPECT_GT(Player().Level(), done - 3000);
        EXPECT_TRUE(done < firstHerbs || Things().GetEquipByType(weapon)) << "he has no weapon on";
    }
}

INSTANTIATE_TEST_SUITE_P(Strangers, Newcomer,
                         testing::Values(Habit{"WarriorQuick", 1, false, 1}, Habit{"MageReads", 2, false, 4},
                                         Habit{"ArcherSlow", 3, false, 15}, Habit{"WarriorByHandReads", 1, true, 4},
                                         Habit{"MageByHandSlow", 2, true, 15}, Habit{"ArcherByHandQuick", 3, true, 1}),
                         [](const auto& info) { return info.param.name; });

} // namespace

} // namespace client
