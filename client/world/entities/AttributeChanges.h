// What the events about the main player's attributes tell: EEvent::Main_PropBase and its kin.
#pragma once

#include "client/core/XEventManager.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

// None when an event brings none.
XDynamicAttrMgr* ChangesIn(Arguments args);

// A handler that minds only one of them. Two of the same attribute and method are equal.
//
//     m_listening.Add(OfAttribute(EPD::PROP_ACTOR_COIN, {this, &XStore::ShowCoins}), {EEvent::Main_PropMoney});
XEventManager::XGlobalEventHandler OfAttribute(int id, const Callback<void()>& onChange);

} // namespace client
