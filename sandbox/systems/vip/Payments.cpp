// Purchases for real money. The web gate gives out order numbers, the phone has the player pay one, and the payment
// service reports that. Only then, and once for each order, the game credits what the gate's own list says, also to
// somebody who is away. An order that isn't credited yet outlasts a restart.
#include "sandbox/systems/vip/Payments.h"

#include <algorithm>
#include <random>

#include <fmt/format.h>

#include "protocol/ActivitySystem.h"
#include "protocol/Misc2.h"
#include "protocol/ShopSystem.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/vip/Vip.h"
#include "sandbox/web/GateAnswers.h"
#include "sandbox/web/Products.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/GameData.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgGameParam.h"

namespace sandbox {

namespace {

using namespace client;

struct Order {
    std::string number;
    uint64_t character = 0;
    std::string product, price;
    int yuanbao = 0, goal = 0, gift = 0, contents = 0; // as the gate's list had it
    int64_t madeAt = 0;                                // in seconds since 1970
    int64_t creditAt = 0;                              // 0 until it is paid
    bool isTold = false; // that his bag is too full for the gift, since he came or his line was mended

    static void Describe(engine::ClassBuilder<Order>& self);
};
DESCRIBE(Order) {
    FIELD(number);
    FIELD(character);
    FIELD(product);
    FIELD(price);
    FIELD(yuanbao);
    FIELD(goal);
    FIELD(gift);
    FIELD(contents);
    FIELD(madeAt);
    FIELD(creditAt);
}

// Of the server: what isn't credited yet.
struct Orders {
    std::vector<Order> open;
    int customers = 0;     // who have bought yuanbao
    int64_t since = Now(); // when the charge activities began
    static void Describe(engine::ClassBuilder<Orders>& self);
};
DESCRIBE(Orders) {
    FIELD(open);
    FIELD(customers);
    FIELD(since);
}

// Of a character.
struct Customer {
    std::vector<int> gifts, goals; // that his purchases have brought
    int charged = 0, spent = 0;    // yuanbao
    static void Describe(engine::ClassBuilder<Customer>& self);
};
DESCRIBE(Customer) {
    FIELD(gifts);
    FIELD(goals);
    FIELD(charged);
    FIELD(spent);
}

// What happens to payments from now on.
struct PaymentService {
    explicit PaymentService(GameServer&) {}

    int64_t delay = 0; // seconds until the game credits them
    int reports = 1;
    bool isCancelled = false;
};

bool Has(const std::vector<int>& list, int number) {
    return std::ranges::find(list, number) != list.end();
}

// Also when it is paid and still to come.
bool IsBought(State& state, uint64_t character, int gift) {
    return Has(state.Of<Customer>(character).gifts, gift) ||
           std::ranges::any_of(state.Of<Orders>().open, [&](const Order& order) {
               return order.character == character && order.gift == gift && order.creditAt != 0;
           });
}

// --- What clients are told ---

void SendGifts(const Player& player) {
    constexpr int giftBag = 1; // has a message of its own
    std::vector<SMisc2SendChargeGiftBuyStates::StateList_t> states;
    for (const Product& product : Products()) {
        if (product.gift == 0)
            continue;
        bool isBought = IsBought(*player.state, player.id, product.gift);
        if (product.gift == giftBag)
            Session::Of(player)->Send(SMisc2SendBuyGiftStatus{.status = isBought});
        else
            states.push_back({.Chargetype = product.gift, .buyState = isBought});
    }
    Session::Of(player)->Send(SMisc2SendChargeGiftBuyStates{.StateList = states});
}

void SendTotals(const Player& player) {
    State& state = *player.state;
    const auto& customer = state.Of<Customer>(player.id);
    Session::Of(player)->Send(SActivitySystemSendChargeData{.num = state.Of<Orders>().customers,
                                                            .groupBuyCharge = customer.charged,
                                                            .totalChargeCount = customer.charged,
                                                            .totalCostCount = customer.spent});
}

void SendActivities(const Player& player) {
    constexpr int days[] = {30, 7, 14, 14}; // all together, group purchase, total charge, total spending
    auto since = static_cast<int32_t>(player.state->Of<Orders>().since);
    std::vector<SActivitySystemSendChargeOpenTime::data_t> times;
    for (int last : days)
        times.push_back({.openTime = since, .lastTime = last});
    Session::Of(player)->Send(SActivitySystemSendChargeOpenTime{.data = times});
}

// Which gifts he has bought, and how far he is in the charge activities.
void TellPurchases(World&, Player& player) {
    SendGifts(player);
    SendActivities(player);
    SendTotals(player);
    for (Order& order : player.state->Of<Orders>().open) {
        if (order.character == static_cast<uint64_t>(player.id))
            order.isTold = false;
    }
}

const Joins g_returned(when::returned, TellPurchases);
const Joins g_comes(when::joined, [](World& world, Player& player) {
    for (int goal : player.state->Of<Customer>(player.id).goals)
        SetCount(player, static_cast<Deed>(goal), 1); // reached while he was away
    TellPurchases(world, player);
});

// --- Order numbers ---

// Nobody can guess one, and none comes twice.
std::string NewNumber() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

// A gift has one order, which he gets again until it is paid. None when he can't buy the product.
const Order* OrderFor(State& state, uint64_t character, const Product& product) {
    std::vector<Order>& open = state.Of<Orders>().open;
    int64_t now = Now();
    std::erase_if(open, [now](const Order& order) { return order.creditAt == 0 && order.madeAt < now - secondsOfDay; });
    if (product.gift != 0) {
        if (IsBought(state, character, product.gift))
            return nullptr;
        auto same = std::ranges::find_if(
            open, [&](const Order& order) { return order.character == character && order.gift == product.gift; });
        if (same != open.end()) {
            same->madeAt = now;
            return &*same;
        }
    }
    return &open.emplace_back(Order{.number = NewNumber(),
                                    .character = character,
                                    .product = product.id,
                                    .price = product.price,
                                    .yuanbao = product.yuanbao,
                                    .goal = product.goal,
                                    .gift = product.gift,
                                    .contents = product.contents,
                                    .madeAt = now});
}

// Clients put a slash behind the gate's folder, which ends with one.
const GateAnswer g_products("/gate//product.php", [](GameServer&, const WebServer::Request& request) {
    int language = GameData::LanguageNamed(request.Parameter("language"));
    return WebServer::Reply{.body = ListProducts(request.Parameter("paytype"), language)};
});

const GateAnswer g_number("/gate/getOrderNumber.php", [](GameServer& server, const WebServer::Request& request) {
    std::optional<uint64_t> character = engine::ParseNumber<uint64_t>(request.Parameter("userid"));
    const Product* product = FindProduct(request.Parameter("productId"));
    const Order* order = character && product && server.state.Has<Character>(*character)
                             ? OrderFor(server.state, *character, *product)
                             : nullptr;
    return WebServer::Reply{.body = order ? fmt::format(R"({{"orderId":"{}","extension":""}})", order->number) : "{}"};
});

// --- Payments ---

Order* FindOrder(GameServer& server, std::string_view number) {
    std::vector<Order>& open = server.state.Of<Orders>().open;
    auto found = std::ranges::find(open, number, &Order::number);
    return found == open.end() ? nullptr : &*found;
}

// The payment service says that an order was paid, perhaps more than once.
void Report(GameServer& server, std::string_view number, int64_t delay) {
    Order* order = FindOrder(server, number);
    if (!order || order->creditAt != 0)
        return;
    order->creditAt = Now() + delay;
    server.onMustKeep();
}

const GateAnswer g_payment("/gate/pay.php", [](GameServer& server, const WebServer::Request& request) {
    const auto& service = server.Part<PaymentService>();
    std::string number = request.Parameter("order");
    const Order* order = FindOrder(server, number);
    if (!order || !server.state.Has<Character>(order->character))
        return WebServer::Reply{.status = 404, .body = "there is no such order"};
    if (order->creditAt != 0)
        return WebServer::Reply{.status = 409, .body = "it is paid already"};
    if (service.isCancelled)
        return WebServer::Reply{.status = 402, .body = "the player doesn't pay"};
    for (int i = 0; i < service.reports; ++i)
        Report(server, number, service.delay);
    return WebServer::Reply{.body = "paid"};
});

// --- Credit ---

// All that is in it for his vocation, or nothing when his bag is too full. Without tables, as after a start without
// content, nobody knows what is in it.
bool GiveGift(Character& character, Session* session, int row) {
    const XCfgGameParam* contents = XCfgGameParamMgr::SP().GetConfig(row);
    if (!contents)
        return false;
    std::vector<Present> gifts =
        PresentsFor(character.vocation, contents->rewardId(), contents->rewardCount(), contents->job());
    return session ? GiveAll(*session, gifts) : GiveAll(character, gifts);
}

// False when it has to wait.
bool Credit(GameServer& server, Order& order) {
    State& state = server.state;
    if (!state.Has<Character>(order.character)) {
        engine::LogWarning("the order {} of a deleted character was paid, and brings nothing", order.number);
        return true;
    }
    auto& character = state.Of<Character>(order.character);
    auto& customer = state.Of<Customer>(order.character);
    Session* session = server.Part<Sessions>().Find(static_cast<uint32_t>(order.character));
    if (order.gift != 0 && !GiveGift(character, session, order.contents)) {
        constexpr int64_t pause = 1; // seconds until the next try
        order.creditAt = Now() + pause;
        if (session && !std::exchange(order.isTold, true))
            session->IsTold("Your gift waits until your bag has room for it.");
        return false;
    }
    bool isFirst = order.goal != 0 && !Has(customer.goals, order.goal);
    character.yuanbao += order.yuanbao * (isFirst ? 2 : 1);
    state.Of<Orders>().customers += order.yuanbao != 0 && customer.charged == 0;
    customer.charged += order.yuanbao;
    if (order.gift != 0)
        customer.gifts.push_back(order.gift);
    if (isFirst)
        customer.goals.push_back(order.goal);
    AddVipPoints(state, order.character, order.yuanbao);
    if (!session)
        return true;
    Player& player = *session->player;
    player.changes |= Fighter::Money;
    if (isFirst)
        SetCount(player, static_cast<Deed>(order.goal), 1);
    session->Send(SShopSystemSendClientPayMoney{.opid = order.number,
                                                .fMoney = engine::ParseNumber<float>(order.price).value_or(0)});
    SendGifts(player);
    SendTotals(player);
    return true;
}

const EachStep g_credits([](GameServer& server) {
    if (!server.state.Has<Orders>())
        return;
    std::vector<Order>& open = server.state.Of<Orders>().open;
    int64_t now = open.empty() ? 0 : Now();
    for (size_t i = open.size(); i-- > 0;) {
        if (open[i].creditAt == 0 || open[i].creditAt > now || !Credit(server, open[i]))
            continue;
        open.erase(open.begin() + static_cast<ptrdiff_t>(i));
        server.onMustKeep();
    }
});

// --- What people and tests make happen ---

std::string SetPayments(GameServer& server, const Command::Words& words) {
    auto& service = server.Part<PaymentService>();
    std::string way = words.empty() ? "" : words[0];
    if (way != "ok" && way != "late" && way != "twice" && way != "cancelled")
        throw std::invalid_argument("payments can be ok, late, twice or cancelled");
    service.delay = way == "late" ? ReadNumber<uint16_t>(words, 1) : 0;
    service.reports = way == "twice" ? 2 : 1;
    service.isCancelled = way == "cancelled";
    return "";
}

const Command g_payments("payments", "ok | late SECONDS | twice | cancelled",
                         "what happens to payments from now on: credited at once or late, reported twice, or not made",
                         SetPayments);

} // namespace

bool AwaitsPurchase(State& state, uint64_t character) {
    return state.Has<Orders>() && std::ranges::any_of(state.Of<Orders>().open, [character](const Order& order) {
               return order.character == character && order.creditAt != 0;
           });
}

void CountSpending(Session& session, int64_t yuanbao) {
    session.player->state->Of<Customer>(session.player->id).spent += static_cast<int>(yuanbao);
    SendTotals(*session.player);
}

} // namespace sandbox
