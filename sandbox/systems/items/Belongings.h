// What somebody gives away, gets and pays, in one go with telling his client.
#pragma once

#include "client/tables/TableList.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

// The 100 bytes as which items travel.
std::vector<uint8_t> ItemRecord(const Item& item);

// The bank, the only depot that players have.
inline constexpr uint8_t ownDepot = 1;

// So many of a pile in his bag. With the last one, the pile is gone.
void Spend(Session& session, Item& pile, int count);
// Of one kind, from wherever they lie in his bag. False, and nothing changed, when he has fewer.
bool SpendKind(Session& session, int item, int count);
// The same of several kinds, as a table lists them.
bool SpendKinds(Session& session, const client::TableList<int>& items, const client::TableList<int>& counts);

// By eMoneyType. Nobody pays what he hasn't got: false, and nothing changed.
bool Pay(Session& session, int money, int64_t amount);
void Earn(Session& session, int money, int64_t amount);
// Coins or yuanbao, of which the bound ones go first.
bool PayBoundFirst(Session& session, int money, int64_t amount);

struct Present {
    int item = 0, count = 1;
    bool isBound = false;
};
// What a table's row gives somebody of that vocation. 0 among the jobs is everybody; without a list of those that are
// bound, all are.
std::vector<Present> PresentsFor(int vocation, const client::TableList<int>& items,
                                 const client::TableList<int>& counts, const client::TableList<int>& jobs,
                                 std::optional<client::TableList<int>> bound = std::nullopt);
// All of them. False, and nothing changed, when his bag is too full.
bool GiveAll(Session& session, const std::vector<Present>& presents);
bool GiveAll(Character& away, const std::vector<Present>& presents);

} // namespace sandbox
