// What somebody gives away, gets and pays, in one go with telling his client.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// The 100 bytes as which items travel.
std::vector<uint8_t> ItemRecord(const Item& item);

// So many of a pile in his bag. With the last one, the pile is gone.
void Spend(Session& session, Item& pile, int count);
// Of one kind, from wherever they lie in his bag. False, and nothing changed, when he has fewer.
bool SpendKind(Session& session, int item, int count);

// By eMoneyType. Nobody pays what he hasn't got: false, and nothing changed.
bool Pay(Session& session, int money, int64_t amount);
void Earn(Session& session, int money, int64_t amount);
// Coins or yuanbao, of which the bound ones go first.
bool PayBoundFirst(Session& session, int money, int64_t amount);

struct Present {
    int item = 0, count = 1;
    bool isBound = false;
};
// All of them. False, and nothing changed, when his bag is too full.
bool GiveAll(Session& session, const std::vector<Present>& presents);
bool GiveAll(Character& away, const std::vector<Present>& presents);

} // namespace sandbox
