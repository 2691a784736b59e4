#include "client/features/activities/Arrival.h"

#include <utility>

#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

const Forgets g_arrival([] { Arrival::SP().Forget(); });

// The server answers at once, and slow phones load a place meanwhile. After that, he comes by himself.
constexpr double patience = 60;

} // namespace

Arrival::Arrival() {
    XEventManager::SP().AddHandler(Unpacked(this, &Arrival::OnSceneLoadDone), {EEvent::Scene_LoadDone});
    // A mended line brings him to his place anew, which is no arrival.
    XEventManager::SP().AddHandler(Unpacked(this, &Arrival::Forget), {EEvent::Network_SessionStart});
}

void Arrival::Await(int sceneId, Callback<void()> step) {
    m_sceneId = sceneId;
    m_step = std::move(step);
    m_until = Frame::Time() + patience;
}

void Arrival::OnSceneLoadDone(int sceneId) {
    if (sceneId != m_sceneId || Frame::Time() > m_until)
        Forget();
    else if (m_step && XLogicWorld::SP().HasShowLoading)
        XSceneManager::m_onLoadFinish.Add({this, &Arrival::Act});
    else
        Act();
}

void Arrival::Act() {
    std::exchange(m_step, {})();
}

DESCRIBE(Arrival) {}

} // namespace client
