// Real money: nobody pays twice, and everybody gets once what he has paid for, whatever a client says and whoever is
// away or restarted meanwhile.
#include <algorithm>
#include <map>
#include <random>
#include <set>

#include <gmock/gmock.h>

#include "engine/data/Json.h"
#include "engine/web/WebRequest.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/web/Products.h"
#include "sandbox/world/Character.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

namespace {

using engine::WebRequest;

constexpr int stone = 10078, warriorsSword = 20121, magesStaff = 20122;

// Each test starts with a fresh sandbox and the warrior Ada. Orders and payments go through the
// web gate as a client would send them, while the characters are read directly from the game's
// state.
class PaymentsTest : public testing::Test {
protected:
    PaymentsTest() {
        engine::UsePackedGame();
        Begin();
        ada = Make("Ada", warrior);
    }

    void Begin() {
        // The new Sandbox is built before the assignment destroys the old one, and Open runs only
        // afterwards. The hook belongs to the game object, so each new game needs it again.
        sandbox = std::make_unique<Sandbox>();
        sandbox->Open();
        sandbox->game.onMustKeep = [this] { kept = sandbox->game.state.Save(); };
    }
    // Nothing is left of the first run but what it had written down by itself.
    void Crash() {
        // The copy is needed because Begin installs a hook that writes to kept, which could
        // overwrite the saved state before Load has read it.
        std::string saved = kept;
        Begin();
        ASSERT_TRUE(sandbox->game.Load(saved));
    }
    // The name serves both as the account and as the character, and the character is made in the
    // account's home on server 1.
    uint32_t Make(const std::string& name, int vocation) {
        auto& accounts = sandbox->game.Part<Accounts>();
        uint32_t character = 0;
        accounts.Create(accounts.Of(*accounts.Open(name)).At(1), name, vocation, character);
        return character;
    }
    // Look the character up afresh each time: Crash replaces the whole game, and a reference from
    // before it would dangle.
    Character& Of(uint32_t character) { return sandbox->game.state.Of<Character>(character); }
    void Run(const std::string& command) { EXPECT_EQ(RunCommand(sandbox->game, command), ""); }
    void Step() {
        for (int i = 0; i < 3; ++i)
            sandbox->Step();
    }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.1, [this] { sandbox->Step(); });
    }

    // This returns without waiting, so a test can have several requests under way together.
    WebRequest Ask(const std::string& page) const {
        return WebRequest({.address = sandbox->resources.Web().Address() + "/gate/" + page});
    }
    // However long that takes, the game's clock stands still.
    void Await(const WebRequest& request) const {
        EXPECT_TRUE(engine::StepUntil([&] { return request.IsDone(); },
                                      [this] {
                                          sandbox->Step();
                                          // A step of zero keeps the request moving without
                                          // letting a delay such as "payments late 1" run out
                                          // during the wait.
                                          engine::Frame::Step(0);
                                      }));
    }
    // An order number; empty when he gets none.
    std::string Order(uint64_t character, const std::string& product, const std::string& more = "") {
        // The extra text is appended as it stands, so it has to begin with an ampersand.
        WebRequest request = Ask(fmt::format("getOrderNumber.php?userid={}&productId={}{}", character, product, more));
        Await(request);
        return (*engine::ReadJson(request.Text()))["orderId"].ToText();
    }
    // True means that the gate accepted the payment, not that it has been credited; with "payments
    // late" the goods follow later.
    bool Pay(const std::string& order) {
        WebRequest request = Ask("pay.php?order=" + order);
        Await(request);
        Step();
        return request.Error().empty();
    }

    static constexpr int warrior = 1, mage = 2;
    client::CleanWorld world;
    std::unique_ptr<Sandbox> sandbox;
    std::string kept;
    uint32_t ada = 0;
};

TEST_F(PaymentsTest, TheGateTakesOnlyItsOwnWord) {
    // The client's own amounts and prices must have no effect. The product is worth 60 and the
    // first purchase doubles it to 120; the second adds a plain 60, which makes 180.
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.60", "&coinNum=999999&price=0&FloatPrice=0&buyNum=50")));
    EXPECT_EQ(Of(ada).yuanbao, 120) << "as much again for the first time";
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.60")));
    EXPECT_EQ(Of(ada).yuanbao, 180);
    // No order is given for a character that does not exist, an unknown product or an empty one.
    EXPECT_EQ(Order(ada + 100, "yuanbao.60"), "");
    EXPECT_EQ(Order(ada, "yuanbao.61"), "");
    EXPECT_EQ(Order(ada, ""), "");
    EXPECT_FALSE(Pay("1"));
    EXPECT_FALSE(Pay(""));
}

TEST_F(PaymentsTest, AnOrderIsPaidAndCreditedOnce) {
    std::string order = Order(ada, "yuanbao.300");
    // Both requests are made before either is awaited, so they compete for the same order.
    WebRequest first = Ask("pay.php?order=" + order), second = Ask("pay.php?order=" + order);
    Await(first);
    Await(second);
    Step();
    // The two values differ only if exactly one request failed. The balance is 300 plus the
    // first-time bonus of 300; a second credit would have made it 900.
    EXPECT_NE(first.Error().empty(), second.Error().empty()) << "one of them is refused";
    EXPECT_EQ(Of(ada).yuanbao, 600);
    EXPECT_FALSE(Pay(order));
    Run("payments twice");
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.300")));
    // The payment is reported twice but adds 300 once, from 600 to 900.
    EXPECT_EQ(Of(ada).yuanbao, 900);
    Run("payments cancelled");
    order = Order(ada, "yuanbao.300");
    // A cancelled payment leaves both the balance and the order untouched, so the same number can
    // be paid below.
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
    // The payment is accepted but not yet credited, so only what the game wrote down through
    // onMustKeep can bring it back. The first purchase of 680 then gives 1360.
    Crash();
    EXPECT_TRUE(engine::StepUntil([&] {
        sandbox->Step();
        return Of(ada).yuanbao == 1360;
    }));
    EXPECT_FALSE(Pay(order));
    // The second crash checks the opposite danger: the credit must have been kept as well, or the
    // payment would be credited again.
    Crash();
    Step();
    EXPECT_EQ(Of(ada).yuanbao, 1360);
    for (int i = 0; i < 3; ++i)
        numbers.insert(Order(ada, "yuanbao.60"));
    // Two orders before the payment, the paid one and three after the crashes make six, so a
    // restart must not begin the numbers anew.
    EXPECT_EQ(numbers.size(), 6u) << "none comes twice";
}

TEST_F(PaymentsTest, EachCharacterCanBuyAGiftOnce) {
    uint32_t bram = Make("Bram", mage);
    std::string order = Order(ada, "gift.start");
    EXPECT_EQ(Order(ada, "gift.start"), order) << "two windows, one payment";
    Run("payments late 1");
    ASSERT_TRUE(Pay(order));
    // The gift is paid but still on its way. A new order is refused already now, or it could be
    // paid twice in between.
    EXPECT_EQ(Order(ada, "gift.start"), "");
    EXPECT_EQ(Of(ada).CountOf(stone), 0);
    EXPECT_TRUE(engine::StepUntil([&] {
        sandbox->Step();
        return Of(ada).CountOf(stone) == 50;
    }));
    EXPECT_EQ(Order(ada, "gift.start"), "");
    EXPECT_EQ(Of(ada).CountOf(warriorsSword), 1);
    EXPECT_EQ(Of(ada).CountOf(magesStaff), 0);

    Run("payments ok");
    // With a single cell the gift does not fit, and no part of it may be handed over. It still
    // counts as paid, so no second order is given.
    Of(bram).cells = 1;
    ASSERT_TRUE(Pay(Order(bram, "gift.start")));
    EXPECT_TRUE(Of(bram).bag.empty()) << "all of it, or nothing";
    EXPECT_EQ(Order(bram, "gift.start"), "");
    Of(bram).cells = 40;
    EXPECT_TRUE(engine::StepUntil([&] {
        sandbox->Step();
        return Of(bram).CountOf(magesStaff) == 1;
    })) << "it comes once there is room";
}

TEST_F(PaymentsTest, NobodyIsDeletedBeforeHeHasWhatHePaidFor) {
    auto& accounts = sandbox->game.Part<Accounts>();
    Home& home = accounts.Of(*accounts.Open("Ada")).At(1);
    Run("payments late 1");
    ASSERT_TRUE(Pay(Order(ada, "yuanbao.60")));
    // The payment is accepted but not credited, and deleting the character now would lose it. The
    // two seconds below outlast the delay, after which nothing is owed.
    EXPECT_EQ(accounts.Delete(home, ada), CharacterError::IsOwed);
    StepFor(2);
    Order(ada, "yuanbao.60");
    EXPECT_EQ(accounts.Delete(home, ada), CharacterError::None) << "an order that nobody has paid is no reason";
}

TEST_F(PaymentsTest, AGiftThatNoTableKnowsIsKeptForBetterTimes) {
    const std::string known = R"("contents":123)", unknown = R"("contents":999999)";
    // The state is saved with the gift still owed, edited as text and loaded through Crash. The
    // ASSERT guards the replace, which would throw if the text were not found.
    auto restartWith = [this](const std::string& from, const std::string& to) {
        kept = sandbox->game.state.Save();
        ASSERT_NE(kept.find(from), std::string::npos);
        kept.replace(kept.find(from), from.size(), to);
        Crash();
        StepFor(3);
    };
    // The delay keeps the gift undelivered until the state is saved; otherwise there would be
    // nothing owed to edit.
    Run("payments late 1");
    ASSERT_TRUE(Pay(Order(ada, "gift.start")));
    restartWith(known, unknown);
    EXPECT_TRUE(Of(ada).bag.empty());
    EXPECT_EQ(Order(ada, "gift.start"), "") << "it is paid";
    restartWith(unknown, known);
    EXPECT_EQ(Of(ada).CountOf(stone), 50);
}

TEST_F(PaymentsTest, NoOrderOfEventsLosesOrDoublesAPayment) {
    struct Made {
        uint32_t character;
        const Product* product;
    };
    std::vector<uint32_t> players{ada, Make("Bram", mage)};
    std::vector<std::pair<std::string, Made>> orders;
    // This is the expected result, built up beside the game: an entry is made only when the gate
    // has accepted a payment.
    std::map<uint32_t, std::vector<const Product*>> paid;
    // The fixed seed gives the same events on every run, so a failure can be repeated.
    std::mt19937 chance(29);
    // The list must not be empty, since the remainder by a size of zero is undefined; hence the
    // test of orders before a payment.
    auto any = [&chance](const auto& list) -> const auto& { return list[chance() % std::size(list)]; };
    constexpr const char* ways[] = {"ok", "late 1", "late 3", "twice", "cancelled"};
    // A crash may come before the game has written anything down by itself, and both players must
    // survive it.
    kept = sandbox->game.state.Save();
    for (int i = 0; i < 400; ++i) {
        // Of 20 numbers, 0 to 7 place an order, 8 to 15 pay one, 16 and 17 change how payments
        // behave, 18 lets a second pass and 19 crashes. While there are no orders, 8 to 15 change
        // the behaviour too.
        uint32_t what = chance() % 20;
        if (what < 8) {
            Made made{any(players), &any(Products())};
            if (std::string number = Order(made.character, made.product->id); !number.empty())
                orders.emplace_back(number, made);
        } else if (what < 16 && !orders.empty()) {
            // Orders stay in the list after payment, so the same one is also tried again and must
            // then be refused.
            auto [number, made] = any(orders);
            if (Pay(number))
                paid[made.character].push_back(made.product);
        } else if (what < 18) {
            Run(std::string("payments ") + any(ways));
        } else if (what == 18) {
            StepFor(1);
        } else {
            Crash();
        }
    }
    // Payments that are still under way get time to arrive, and five seconds outlast the longest
    // delay, "late 3".
    StepFor(5);
    for (uint32_t player : players) {
        // Each product gives its bonus once, however often it was bought. Paying for 60 twice and
        // 300 once is worth 420, and the bonus of 60 and 300 makes it 780.
        std::set<const Product*> kinds(paid[player].begin(), paid[player].end());
        int64_t yuanbao = 0;
        for (const Product* product : paid[player])
            yuanbao += product->yuanbao;
        for (const Product* product : kinds)
            yuanbao += product->yuanbao; // the bonus
        EXPECT_EQ(Of(player).yuanbao, yuanbao);
        // Without this, a run in which nobody paid for any yuanbao would pass as well.
        EXPECT_GT(yuanbao, 0);
        for (const Product& product : Products()) {
            // The comparison is by address, so the pointers in paid must come from the same list
            // that Products() gives here.
            if (product.gift != 0)
                EXPECT_EQ(std::ranges::count(paid[player], &product), 1) << product.id;
        }
        // The weapon depends on the vocation, so the sum over both must be one: the gift arrived,
        // and only once.
        EXPECT_EQ(Of(player).CountOf(magesStaff) + Of(player).CountOf(warriorsSword), 1);
    }
}

} // namespace

} // namespace sandbox
