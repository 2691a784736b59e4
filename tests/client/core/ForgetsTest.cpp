#include "client/core/Forgets.h"

#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

namespace client {

namespace {

std::string s_heard;

// As they happen to be linked.
const Forgets g_rest([] { s_heard += "rest "; });
const Forgets g_team(Forgetting::Team, [] {
    s_heard += "team ";
    throw std::runtime_error("nobody is in it");
});
const Forgets g_guild(Forgetting::Guild, [] { s_heard += "guild "; });
const Forgets g_way(Forgetting::Way, [] { s_heard += "way "; });

} // namespace

TEST(Forgets, InOrderAndPastWhatFails) {
    Forgets::All(Forgetting::ChargeActivity, Forgetting::Rest);
    EXPECT_EQ(s_heard, "guild team rest ");
    s_heard.clear();
    Forgets::All(Forgetting::Stories, Forgetting::Things);
    EXPECT_EQ(s_heard, "way ");
}

} // namespace client
