// A cut-scene: its steps run one after another, while the world around the player is out of sight.
#pragma once

#include "client/core/StateMachine.h"
#include "client/core/XEventManager.h"

namespace client {

class Story : public Object, public StateMachine {
    DESCRIBED(Story, Object)

public:
    enum class StoryState { Normal, Start, Update, End }; // Normal: never played; Start: playing

    Story(int id, bool loop) : id(id), loop(loop) {}

    const int id;
    const bool loop; // it may be played again and again
    StoryState state = StoryState::Normal;

    bool IsPlaying() const { return state == StoryState::Start; }
    bool IsEmpty() const { return m_StateUpdate.empty(); }

    void StoryPlay();
    void Update() override;
    // After the last step, or in the middle of it all.
    void MachineEnd() override;
    void StorySkip(int evt, Arguments args);
    // Ends it at once, with all that only its last steps would have brought back.
    void BreakOff();

private:
    static void NormalScene();
};

} // namespace client
