/*
 * Checks that a script's call to open the customer service page gathers login and character data
 * through the ask functions and passes them on as one record.
 */
#include "client/script/Platform.h"
#include "client/script/PlatformRecords.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(ScriptPlatform, TheCustomerServiceIsToldTheAccount) {
    CleanWorld world;
    ScriptRuntime scripts{{}};
    // Static, so the answering lambda can fill it without a capture.
    static PlatformExtraGameData told;
    ask::login.AnswerWith([] { return ask::Login{.actorId = 12, .accountName = "ada", .serverId = 3}; });
    ask::customer.AnswerWith([] { return ask::Customer{.name = "Ada", .level = 40, .vipLevel = 2, .ingots = 5}; });
    ask::openCustomerService.AnswerWith([](const PlatformExtraGameData& data) { told = data; });
    scripts.Run("LuaStaticTools.OpenCustomerServicePage()");
    // The name is that of the account, "ada", not the character's "Ada".
    EXPECT_EQ(told.roleName, "ada");
    EXPECT_EQ(told.roleID, "12");
    EXPECT_EQ(told.moneyNum, 5);
}

} // namespace

} // namespace client
