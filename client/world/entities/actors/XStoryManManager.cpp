/*
 * Keeps actors by name, has them live each frame and frees them late. Removal moves an actor from
 * m_AllObject to m_RemoveObject; the next Breathe destroys and frees him before the others take
 * their turn.
 */
#include "client/world/entities/actors/XStoryManManager.h"

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"

namespace client {

namespace {

const Turn g_made(WorldMade::XStoryManManager, [] { XLogicWorld::SP().storyManManager = &XStoryManManager::SP(); });
const Turn g_breathe(WorldFrame::XStoryManManager, [] { XStoryManManager::SP().Breathe(); });
const Forgets g_clear(Forgetting::Actors, [] { XStoryManManager::SP().RemoveAllObject(); });

} // namespace

bool XStoryManManager::AddMan(const std::string& name, std::unique_ptr<XStoryMan>&& man) {
    // try_emplace moves from the pointer only when it inserts, so a taken name leaves the caller's
    // actor whole.
    if (!m_AllObject.try_emplace(name, std::move(man)).second) {
        Helper::LogError("has a same story man in list : " + name);
        return false;
    }
    return true;
}

XStoryMan* XStoryManManager::FindMan(const std::string& name) const {
    auto found = m_AllObject.find(name);
    return found == m_AllObject.end() ? nullptr : found->second.get();
}

void XStoryManManager::RemoveMan(const std::string& name) {
    auto found = m_AllObject.find(name);
    if (found == m_AllObject.end())
        return;
    m_RemoveObject.push_back(std::move(found->second));
    m_AllObject.erase(found);
}

// Somebody may still be in one of their functions: the next frame frees them.
void XStoryManManager::RemoveAllObject() {
    for (auto& [name, man] : std::exchange(m_AllObject, {}))
        m_RemoveObject.push_back(std::move(man));
    // Goes by index, which stays valid if Destroy leads to more removals. Breathe calls Destroy on
    // these again, so it must bear a second call.
    for (size_t i = 0; i < m_RemoveObject.size(); ++i)
        m_RemoveObject[i]->Destroy();
}

void XStoryManManager::Breathe() {
    // The list is taken out first: whoever is removed meanwhile lands in a fresh one and waits for
    // the next frame.
    for (const std::unique_ptr<XStoryMan>& man : std::exchange(m_RemoveObject, {}))
        man->Destroy();
    // Actors may add or remove others while they breathe, so the map itself isn't walked.
    // RemoveMan only moves an actor, which keeps him alive through this loop.
    std::vector<Ref<XStoryMan>> men;
    for (const auto& [name, man] : m_AllObject)
        men.emplace_back(man.get());
    for (const Ref<XStoryMan>& man : men)
        man->Breathe();
}

DESCRIBE(XStoryManManager) {
    METHOD(Sp);
    METHOD(FindMan);
    METHOD(RemoveMan);
}

} // namespace client
