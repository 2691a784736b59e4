/*
 * Holds the story that plays and the effects registered for it, which can be looked up by name.
 * StoryStart clears what is left before it takes the new story; StoryEnd lets go of the story and
 * destroys the effects, except loaded ones that end by themselves.
 */
#include "client/stories/StoryItemManager.h"

#include "client/core/Helper.h"
#include "client/stories/Story.h"

namespace client {

void StoryItemManager::StoryStart(Story& played) {
    if (story)
        Helper::LogError("storyitemmanager error,may be no clean");
    StoryEnd();
    story = &played;
}

void StoryItemManager::StoryEnd() {
    story = nullptr;
    // Both containers are emptied before anything is destroyed, so a call back into this class
    // meets no half-cleared list.
    std::vector<Ref<X3dEffect>> effects = std::exchange(m_nameless, {});
    for (const auto& [name, effect] : std::exchange(m_StoryEffects, {}))
        effects.push_back(effect);
    for (const Ref<X3dEffect>& effect : effects) {
        if (effect && !(effect->AutoDestory() && effect->LoadDone))
            effect->OnEffectDestroy();
    }
}

void StoryItemManager::AddStoryEffect(const std::string& name, X3dEffect* effect) {
    if (!effect || effect->HasEnded())
        return;
    Ref<X3dEffect>* named = name.empty() ? nullptr : &m_StoryEffects[name];
    // An ended effect frees its name; a running one keeps it, and the newcomer goes to m_nameless.
    bool isTaken = named && *named && !(*named)->HasEnded();
    if (isTaken)
        Helper::LogError("has same effect in dictionary : " + name);
    if (!named || isTaken)
        m_nameless.emplace_back(effect);
    else
        *named = effect;
}

X3dEffect* StoryItemManager::FindStoryEffect(const std::string& name) const {
    auto found = m_StoryEffects.find(name);
    if (found != m_StoryEffects.end() && found->second && !found->second->HasEnded())
        return found->second.Get();
    Helper::LogError("no this effect in dictionary : " + name);
    return nullptr;
}

void StoryItemManager::RemoveStoryEffect(const std::string& name) {
    if (m_StoryEffects.erase(name) == 0)
        Helper::LogError("has not this name in effects dictionary : " + name);
}

DESCRIBE(StoryItemManager) {}

} // namespace client
