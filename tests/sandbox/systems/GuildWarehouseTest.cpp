// A guild's warehouse: what it takes from members, and what they get for it.
#include "core/EPD.h"
#include "protocol/Guild.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

constexpr int sword = 20121, healing = 40002;
constexpr uint8_t takeOut = 1, exchange = 2;

class GuildWarehouse : public PlayTest {
protected:
    // Members are initialised before this body runs, so ada is already signed in and the command
    // makes her the member.
    GuildWarehouse() { Tell("guild Testers"); }

    static int64_t Contribution(const Traveller& who) { return who.Own(client::EPD::PROP_ACTOR_GUILDEXP); }
    // What series means depends on the request: takeOut names one thing by its own series,
    // exchange names a kind by its item number.
    void Ask(Traveller& who, uint8_t what, uint64_t series, int count = 0) {
        const std::vector<client::CGuildRemoveItemToBag::data_t> wanted{{.series = series, .num = count}};
        who.Send(client::CGuildRemoveItemToBag{.operType = what, .data = wanted});
        Wait();
    }

    Traveller& ada = SignIn(1);
};

TEST_F(GuildWarehouse, GoodGearGoesFromOneToAnother) {
    for (const char* gift : {"give 20121", "give 20121 bound", "give 20101", "give 40001"})
        Tell(gift);
    Wait();
    std::vector<client::CGuildSaveItemToGuildDepot::data_t> all;
    for (const auto& [series, pile] : ada.bag)
        all.push_back({series});
    ada.Send(client::CGuildSaveItemToGuildDepot{.data = all});
    Wait();
    EXPECT_EQ(ada.bag.size(), 3u) << "the bound, the plain and the potion stay";
    EXPECT_EQ(Contribution(ada), 90);

    // The bag is sorted by series, so this counts on the sword given first having the lowest one.
    uint64_t series = all[0].series;
    Traveller& bea = SignIn(2);
    // She has enough contribution before she joins, so only the missing guild can be why she gets
    // nothing.
    Tell("contribution 400");
    Ask(bea, takeOut, series);
    EXPECT_TRUE(bea.bag.empty()) << "she isn't in that guild";
    Tell("contribution 0");
    Tell("guild Testers");
    Ask(bea, takeOut, series);
    EXPECT_TRUE(bea.bag.empty()) << "she has done nothing for the guild";
    Tell("contribution 400");
    Ask(bea, takeOut, series);
    // Drops what the first request told her, so that only the answer to the second is compared.
    bea.told.clear();
    Ask(bea, takeOut, series);
    EXPECT_THAT(bea.told, testing::ElementsAre("It is gone. Somebody was faster."));
    EXPECT_THAT(bea.Carries(), testing::ElementsAre(sword));
    // One sword costs 180, twice the 90 that ada got: 400 - 180 = 220. Paying for both requests
    // would leave 40.
    EXPECT_EQ(Contribution(bea), 220) << "there was only one";
}

TEST_F(GuildWarehouse, ExchangesOnlyWhatItOffersAndHeCanPay) {
    const struct {
        uint64_t item;
        // The cases share one balance, so the one that succeeds must be last: five healing at 10
        // each take all 50, six would need 60.
        int count, left;
    } cases[] = {{sword, 1, 50}, {healing, 0, 50}, {healing, -1, 50}, {healing, 6, 50}, {healing, 5, 0}};
    Tell("contribution 50");
    for (const auto& [item, count, left] : cases) {
        Ask(ada, exchange, item, count);
        EXPECT_EQ(Contribution(ada), left) << item << " x " << count;
        EXPECT_EQ(ada.bag.size(), left == 0 ? 1u : 0u);
    }
}

} // namespace

} // namespace sandbox
