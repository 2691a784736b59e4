// A box that starts a story when the player walks into it. While a place is loading or another story plays, it waits,
// as long as he stays inside.
#pragma once

#include "client/core/Prelude.h"
#include "engine/physics/Collider.h"

namespace client {

class StoryTrigger : public Component {
    DESCRIBED(StoryTrigger, Component)

public:
    int StoryID = 0;

    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void OnTriggerEnter(Collider* other);
    void OnStoryEnd(int evt, Arguments args);

    Ref<Collider> m_waiting; // of the player, from when he came in until the story was asked for
    bool m_Trigger = false;  // its story plays
};

} // namespace client
