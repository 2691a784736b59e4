// What the web gate tells a client about the game servers, and what it takes from it.
#include <gmock/gmock.h>

#include "client/net/ServerParams.h"
#include "engine/data/Digest.h"
#include "engine/data/Json.h"
#include "engine/web/WebRequest.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/systems/login/Accounts.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

namespace {

using client::ServerList;
using client::ServerParams;
using testing::ElementsAre;

class GateTest : public testing::Test {
protected:
    // The folders must be set before the Sandbox is built, so that it finds the packed game from
    // the start.
    GateTest() {
        engine::UsePackedGame();
        sandbox = std::make_unique<Sandbox>();
        sandbox->Open();
    }

    // Server and client share this thread, so the sandbox must be stepped while the request is
    // under way or no answer would ever come. A finished request may still have failed; callers
    // who care look at Error().
    engine::WebRequest Ask(const std::string& page, const std::string& language = "EU") {
        engine::WebRequest request({.address = sandbox->resources.Web().Address() + "/gate/" + page,
                                    .headers = {{"Accept-Language", language}}});
        EXPECT_TRUE(engine::StepUntil([&] {
            sandbox->Step();
            return request.IsDone();
        }));
        return request;
    }

    // Members are destroyed in reverse order, so the sandbox goes before the world it was made in.
    client::CleanWorld world;
    std::unique_ptr<Sandbox> sandbox;
};

TEST_F(GateTest, ListsServersOfEveryKindAndWhereAnAccountHasCharacters) {
    auto& accounts = sandbox->game.Part<Accounts>();
    uint32_t character = 0;
    // One account gets a character on two servers. The account name holds spaces and an ampersand,
    // which the query below has to write as %20 and %26.
    for (int server : {15, 23})
        accounts.Create(accounts.Of(*accounts.Open("ada & co")).At(server), server == 15 ? "Ada" : "Finn", 1,
                        character);
    sandbox->Step();

    ASSERT_TRUE(ServerList::Read(Ask("vkrt_serverlist.php?account=ada%20%26%20co").Text()));
    EXPECT_THAT(ServerParams::HaveCharacterServerList, ElementsAre(15, 23));
    EXPECT_EQ(ServerParams::HaveCharacterServerSpids.size(), 2u);
    EXPECT_EQ(ServerParams::HaveTuiJianFuList.size(), ServerParams::HaveTuiJianFuSpid.size());
    ASSERT_EQ(ServerList::All().size(), 23u);
    // A std::set is sorted and drops repeats, so the comparison below shows that each status from
    // 0 to 5 occurs at least once and no other does.
    std::set<int> kinds;
    for (const ServerParams& server : ServerList::All()) {
        kinds.insert(server.status);
        EXPECT_EQ(server.port, sandbox->game.Port());
        EXPECT_GT(server.seconds, 0);
    }
    EXPECT_THAT(kinds, ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_EQ(ServerList::All().back().status, 0) << "the client suggests it to newcomers";

    // The lists are static and still hold 15 and 23 from the first reading, so this also checks
    // that Read clears them instead of adding to them.
    ASSERT_TRUE(ServerList::Read(Ask("vkrt_serverlist.php?account=bram").Text()));
    EXPECT_TRUE(ServerParams::HaveCharacterServerList.empty());
}

TEST_F(GateTest, SpeaksThePlayersLanguage) {
    const struct {
        const char *language, *greeting, *pile;
    } cases[] = {{"EU", "Welcome to Willowford", "A heap"},
                 {"zh-CN", "欢迎来到柳津镇", "一堆"},
                 {"GangTai", "歡迎來到柳津鎮", "一堆"},
                 {"Korean", "윌로포드", "한 무더기"}};
    // The set keeps distinct versions only, so four languages must leave four entries.
    std::set<std::string> versions;
    for (const auto& [language, greeting, pile] : cases) {
        versions.emplace(Ask("/notice.php?type=ver", language).Text());
        EXPECT_THAT(Ask("/notice.php?type=xml", language).Text(), testing::HasSubstr(greeting));
        std::string goods(Ask(std::string("/product.php?paytype=1&language=") + language).Text());
        EXPECT_THAT(
            engine::ReadJson(goods).value_or(engine::Json())["InitPhpCharge"].Items()[2]["ChargeProductDesc"].ToText(),
            pile);
    }
    EXPECT_EQ(versions.size(), 4u) << "else clients keep the board of their last language";
}

TEST_F(GateTest, LearnsFromSignedReportsWhichLanguageSomebodyReads) {
    auto& accounts = sandbox->game.Part<Accounts>();
    // The reference is read again after every report, so it shows what the server has stored in
    // the meantime.
    const Account& reader = accounts.Of(*accounts.Open("a&b"));
    std::string report = "loginstate.php?account=a%26b&loginstate=1&loginpage=2&sign=";
    // Without a salt the server cannot check a sign. The report is answered without an error, but
    // the language stays at 6 although the request names another.
    EXPECT_EQ(Ask(report + "any", "zh-CN").Error(), "");
    EXPECT_EQ(reader.language, 6) << "as long as nobody has told the server its salt";
    sandbox->resources.SetLoginSalt("salt");
    // The sign is taken over the decoded name "a&b" plus the salt, although the address carries
    // "a%26b".
    EXPECT_EQ(Ask(report + engine::Md5("a&bsalt"), "Korean").Error(), "");
    EXPECT_EQ(reader.language, 23);
    // A sign made without the salt is refused with 403, and the language that came with it must
    // not be stored. The final check for 23 covers this as well as the report without a language.
    EXPECT_THAT(Ask(report + engine::Md5("a&b"), "zh-CN").Error(), testing::HasSubstr("403"));
    EXPECT_EQ(Ask(report + engine::Md5("a&bsalt"), "").Error(), "");
    EXPECT_EQ(reader.language, 23) << "whoever names none keeps his own";
}

} // namespace

} // namespace sandbox
