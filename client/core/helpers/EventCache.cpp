/*
 * Receives the registered events itself, passes them on at once while the owner is ready, and
 * otherwise keeps copies of their arguments until FireEvent delivers them in order of arrival.
 */
#include "client/core/helpers/EventCache.h"

#include <utility>

namespace client {

void EventCache::RegEventAgent_CheckCreated(int evt, XEventManager::XGlobalEventHandler handler) {
    auto [place, isFirst] = m_CheckCreatedHandler.try_emplace(evt);
    // Later handlers join the list of the first, so OnEventCreated is registered once per event.
    if (isFirst)
        XEventManager::SP().AddHandler({this, &EventCache::OnEventCreated}, {evt});
    place->second.Add(std::move(handler));
}

void EventCache::OnEventCreated(int evt, Arguments args) {
    if (m_BoolDelegate())
        m_CheckCreatedHandler[evt](evt, args);
    else
        m_CreatedHandlerHold.push_back({evt, std::vector<Value>(args.begin(), args.end())});
}

void EventCache::FireEvent() {
    // The list is emptied before delivery, so that events held meanwhile don't change the one
    // being walked.
    for (HeldEvent& held : std::exchange(m_CreatedHandlerHold, {})) {
        if (m_BoolDelegate())
            m_CheckCreatedHandler[held.evt](held.evt, held.args);
    }
}

DESCRIBE(EventCache) {}

} // namespace client
