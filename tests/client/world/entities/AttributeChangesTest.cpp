/*
 * Checks that OfAttribute lets a handler run only for events whose changes hold its attribute, and
 * that an equal wrapper removes it.
 */
#include "client/world/entities/AttributeChanges.h"

#include <gtest/gtest.h>

#include "core/EPD.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

struct Purse : Object {
    void Count() { ++changes; }
    int changes = 0;
};

TEST(AttributeChangesTest, AHandlerMindsItsOwnAttributeUntilItIsTakenBack) {
    CleanWorld world;
    Purse purse;
    // Wraps anew on each call, so adding twice and removing work by equality and not by identity.
    auto coins = [&purse] { return OfAttribute(EPD::PROP_ACTOR_COIN, {&purse, &Purse::Count}); };
    XEventManager& events = XEventManager::SP();
    events.AddHandler(coins(), {EEvent::Main_PropMoney});
    events.AddHandler(coins(), {EEvent::Main_PropMoney}); // the same, which counts once

    XDynamicAttrMgr changes;
    changes.Set(EPD::PROP_ACTOR_YUANBAO, 5);
    SendEvent(EEvent::Main_PropMoney, &changes);
    SendEvent(EEvent::Main_PropMoney);
    EXPECT_EQ(purse.changes, 0);
    // A value of 0 counts as well: what matters is that the attribute is in the set.
    changes.Set(EPD::PROP_ACTOR_COIN, 0);
    SendEvent(EEvent::Main_PropMoney, &changes);
    EXPECT_EQ(purse.changes, 1);

    // Same object and method, another attribute: this must remove nothing.
    events.DelHandler(OfAttribute(EPD::PROP_ACTOR_YUANBAO, {&purse, &Purse::Count}), EEvent::Main_PropMoney);
    SendEvent(EEvent::Main_PropMoney, &changes);
    EXPECT_EQ(purse.changes, 2);
    events.DelHandler(coins(), EEvent::Main_PropMoney);
    SendEvent(EEvent::Main_PropMoney, &changes);
    EXPECT_EQ(purse.changes, 2);
}

} // namespace

} // namespace client
