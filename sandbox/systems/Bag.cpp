#include "protocol/Bag.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CBagQueryItem> g_query([](Session& session, const CBagQueryItem&) {
    std::vector<SBagInitBag::ItemArr_t> items;
    for (const Item& item : session.player->Kept().bag)
        items.push_back({.data = ItemRecord(item)});
    session.Send(SBagInitBag{.ItemArr = items});
});

} // namespace

} // namespace sandbox
