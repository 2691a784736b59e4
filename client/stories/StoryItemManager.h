// The story that plays, and the effects that it has made: none of them outlives it.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/presentation/effects/X3dEffect.h"

namespace client {

class Story;

class StoryItemManager : public XSingleton<StoryItemManager> {
    DESCRIBED(StoryItemManager, Object)

public:
    Ref<Story> story; // none while nothing plays

    void StoryStart(Story& played);
    void StoryEnd();

    // Without a name, or when that is taken, it can't be found, but still goes with the story. One that ends by itself
    // may play on.
    void AddStoryEffect(const std::string& name, X3dEffect* effect);
    X3dEffect* FindStoryEffect(const std::string& name) const;
    void RemoveStoryEffect(const std::string& name); // the effect stays

private:
    std::map<std::string, Ref<X3dEffect>> m_StoryEffects;
    std::vector<Ref<X3dEffect>> m_nameless;
};

} // namespace client
