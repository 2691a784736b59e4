// One purchase for real money, from the tap to the payment:
//
//     Purchase purchase;                  // in a routine, which keeps it to its end
//     if (!purchase.IsGoingOn())
//         co_return Purchase::TellBusy(); // another one is under way
//     co_await purchase.Pay(order);
//
// Only one is under way at a time, and it rests a little after the platform has got the payment, or two quick taps
// would pay twice. It is over when the player's character leaves, and when the web gate takes too long: what comes
// later is dropped. What was paid, the game server credits; the client does nothing about it.
#pragma once

#include "client/core/Prelude.h"
#include "client/script/PlatformRecords.h"
#include "engine/objects/Routine.h"
#include "engine/web/WebRequest.h"

namespace client {

class Purchase {
public:
    static constexpr double patience = 15; // seconds from the beginning until there is an order number
    static constexpr double rest = 2;      // seconds after a payment

    Purchase();
    ~Purchase();
    Purchase(const Purchase&) = delete;
    Purchase& operator=(const Purchase&) = delete;

    bool IsGoingOn() const { return s_current == this; }

    // `co_await purchase.AnswerTo(request);` Afterwards it is over, and the player told, if that took too long.
    Routine AnswerTo(WebRequest request);
    // Gets a number for the order from the web gate, tells the game server, and has the player pay.
    Routine Pay(PlatformPayParams order);

    void Refuse(); // ends it, with a word to the player
    static void TellBusy();

    // The character leaves.
    static void End() { s_current = nullptr; }

private:
    static inline Purchase* s_current = nullptr;
    double m_endsAt = 0; // by the frame's clock, unless there is an order number
};

} // namespace client
