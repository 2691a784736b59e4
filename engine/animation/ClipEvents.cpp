/*
 * Collects the events that clips pass while the animations are updated, and calls them together
 * afterwards on the animations' objects.
 */
#include "engine/animation/ClipEvents.h"

#include <utility>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

struct Noted {
    Ref<Animation> animation;
    Ref<Clip> clip;
    size_t event;
};

std::vector<Noted> g_noted;

} // namespace

void ClipEvents::Note(Animation& animation, Clip& clip, size_t event) {
    g_noted.push_back({&animation, &clip, event});
}

void ClipEvents::CallAll() {
    if (g_noted.empty())
        return;
    // The list is emptied first: events noted by a handler wait for the next call instead of
    // growing the list under the loop.
    for (const Noted& noted : std::exchange(g_noted, {})) {
        if (!noted.animation || !noted.clip || noted.event >= noted.clip->events.size())
            continue;
        // Copied, as the handler may change the clip's events while this one is still in use.
        Clip::Event event = noted.clip->events[noted.event];
        try {
            noted.animation->Owner().Call(event.method, Arguments(&event.argument, event.argument.IsNone() ? 0 : 1));
        } catch (const std::exception& error) {
            LogException("an event of the clip \"" + noted.clip->name + "\" failed", error);
        }
    }
}

} // namespace engine
