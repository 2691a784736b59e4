// Real money: nobody pays twice, and everybody gets once what he has paid for, whatever a client says and whoever is
// away or restarted meanwhile.
#include <set>

#include <gmock/gmock.h>

#include "engine/data/Json.h"
#include "engine/web/WebRequest.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Accounts.h"
#include "sandbox/world/Character.h"
#include "tests/sandbox/PackedGame.h"
#include "tests/World.h"

namespace sandbox {

namespace {

using engine::WebRequest;

constexpr int stone = 10078, warriorsSword = 20121, magesStaff = 20122;

class PaymentsTest : public testing::Test {
protected:
    PaymentsTest() {
        UsePackedGame();
        Begin();
        ada = Make("Ada", warrior);
    }

    void Begin() {
        sandbox = std::make_unique<Sandbox>();
        sandbox->Open();
        sandbox->game.onMustKeep = [this] { kept = sandbox->game.state.Save(); };
    }
    // Nothing is left of the first run but what it had written down by itself.
    void Crash() {
        std::string saved = kept;
        Begin();
        ASSERT_TRUE(sandbox->game.Load(saved));
    }
    uint32_t Make(const std::string& name, int vocation) {
        auto& accounts = sandbox->game.Part<Accounts>();
        uint32_t character = 0;
        accounts.Create(accounts.Of(*accounts.Open(name)).At(1), name, vocation, character);
        return character;
    }
    Character& Of(uint32_t character) { return sandbox->game.state.Of<Character>(character); }
    void Run(const std::string& command) { EXPECT_EQ(RunCommand(sandbox->game, command), ""); }
    void Step() {
        for (int i = 0; i < 3; ++i)
            sandbox->Step();
    }

    WebRequest Ask(const std::string& page) const {
        return WebRequest({.address = sandbox->resources.Web().Address() + "/gate/" + page});
    }
    // However long that takes, the game's clock stands still.
    void Await(const WebRequest& request) const {
        for (int i = 0; i < 10'000 && !request.IsDone(); ++i) {
            sandbox->Step();
            engine::Frame::Step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(request.IsDone());
    }
    // An order number; empty when he gets none.
    std::string Order(uint64_t character, const std::string& product, const std::string& more = "") {
        WebRequest request = Ask(fmt::format("getOrderNumber.php?userid={}&productId={}{}", character, product, more));
        Await(request);
        return (*engine::ReadJson(request.Text()))["orderId"].ToText();
    }
    bool Pay(const std::string& order) {
        WebRequest request = Ask("pay.php?order=" + order);
        Await(request);
        Step();
        return request.Error().empty();
    }

    static constexpr int warrior = 1, mage = 2;
    client::World world;
    std::unique_ptr<Sandbox> sandbox;
    std::string kept;
    uint32_t ada = 0;
};

TEST_F(PaymentsTest, TheGateTakesOnlyItsOwnWord) {
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.60", "&coinNum=999999&price=0&FloatPrice=0&buyNum=50")));
    EXPECT_EQ(Of(ada).yuanbao, 120) << "as much again for the first time";
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.60")));
    EXPECT_EQ(Of(ada).yuanbao, 180);
    EXPECT_EQ(Order(ada + 100, "yuanbao.60"), "");
    EXPECT_EQ(Order(ada, "yuanbao.61"), "");
    EXPECT_EQ(Order(ada, ""), "");
    EXPECT_FALSE(Pay("1"));
    EXPECT_FALSE(Pay(""));
}

TEST_F(PaymentsTest, AnOrderIsPaidAndCreditedOnce) {
    std::string order = Order(ada, "yuanbao.300");
    WebRequest first = Ask("pay.php?order=" + order), second = Ask("pay.php?order=" + order);
    Await(first);
    Await(second);
    Step();
    EXPECT_NE(first.Error().empty(), second.Error().empty()) << "one of them is refused";
    EXPECT_EQ(Of(ada).yuanbao, 600);
    EXPECT_FALSE(Pay(order));
    Run("payments twice");
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.300")));
    EXPECT_EQ(Of(ada).yuanbao, 900);
    Run("payments cancelled");
    order = Order(ada, "yuanbao.300");
    EXPECT_FALSE(Pay(order));
    EXPECT_EQ(Of(ada).yuanbao, 900);
    Run("payments ok");
    EXPECT_TRUE(Pay(order)) << "he thinks again";
    EXPECT_EQ(Of(ada).yuanbao, 1200);
}

TEST_F(PaymentsTest, WhatIsPaidOutlastsACrash) {
    std::set<std::string> numbers{Order(ada, "yuanbao.60"), Order(ada, "yuanbao.60")};
    Run("payments late 1");
    std::string order = Order(ada, "yuanbao.680");
    ASSERT_TRUE(Pay(order));
    numbers.insert(order);
    Crash();
    EXPECT_TRUE(world.Until([&] {
        sandbox->Step();
        return Of(ada).yuanbao == 1360;
    }));
    EXPECT_FALSE(Pay(order));
    Crash();
    Step();
    EXPECT_EQ(Of(ada).yuanbao, 1360);
    for (int i = 0; i < 3; ++i)
        numbers.insert(Order(ada, "yuanbao.60"));
    EXPECT_EQ(numbers.size(), 6u) << "none comes twice";
}

TEST_F(PaymentsTest, EachCharacterCanBuyAGiftOnce) {
    uint32_t bram = Make("Bram", mage);
    std::string order = Order(ada, "gift.start");
    EXPECT_EQ(Order(ada, "gift.start"), order) << "two windows, one payment";
    Run("payments late 1");
    ASSERT_TRUE(Pay(order));
    EXPECT_EQ(Order(ada, "gift.start"), "");
    EXPECT_EQ(Of(ada).CountOf(stone), 0);
    EXPECT_TRUE(world.Until([&] {
        sandbox->Step();
        return Of(ada).CountOf(stone) == 50;
    }));
    EXPECT_EQ(Order(ada, "gift.start"), "");
    EXPECT_EQ(Of(ada).CountOf(warriorsSword), 1);
    EXPECT_EQ(Of(ada).CountOf(magesStaff), 0);

    Run("payments ok");
    Of(bram).cells = 1;
    ASSERT_TRUE(Pay(Order(bram, "gift.start")));
    EXPECT_TRUE(Of(bram).bag.empty()) << "all of it, or nothing";
    EXPECT_EQ(Order(bram, "gift.start"), "");
    Of(bram).cells = 40;
    EXPECT_TRUE(world.Until([&] {
        sandbox->Step();
        return Of(bram).CountOf(magesStaff) == 1;
    })) << "it comes once there is room";
}

} // namespace

} // namespace sandbox
