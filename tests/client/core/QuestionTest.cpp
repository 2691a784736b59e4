#include "client/core/Question.h"

#include "tests/support/CleanWorld.h"

namespace client {

namespace {

constinit Question<int(int)> g_double{"double"};
constinit Question<int(int)> g_same{"same", [](int number) { return number; }};

TEST(QuestionTest, SaysOnceThatNobodyAnswers) {
    CleanWorld world;
    EXPECT_EQ(g_double(4), 0);
    EXPECT_EQ(g_double(4), 0);
    EXPECT_EQ(g_same(4), 4);
    EXPECT_EQ(world.log.All(), (std::vector<std::string>{"Nobody answers ask::double", "Nobody answers ask::same"}));
}

TEST(QuestionTest, AnswersOfATestGoWithItsWorld) {
    {
        CleanWorld world;
        g_double.AnswerWith([](int number) { return 2 * number; });
        EXPECT_EQ(g_double(4), 8);
    }
    EXPECT_EQ(g_double(4), 0);
}

TEST(QuestionDeathTest, TwoPlacesThatAnswerTheSameStopTheStart) {
    EXPECT_EXIT(Answers(g_same, [](int number) { return number; });
                Answers(g_same, [](int number) { return -number; }), testing::ExitedWithCode(1), "ask::same");
}

} // namespace

} // namespace client
