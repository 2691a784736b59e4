// Plays the clips of a model. There is no state machine: whoever wants a clip asks for it, and may fade to it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Animation;

// One clip of an Animation, playing or not.
class ClipState : public Object {
    DESCRIBED(ClipState, Object)

public:
    const std::string& Name() const { return m_name; }
    Clip* GetClip() const { return m_clip.Get(); }
    float Length() const { return m_clip ? m_clip->length : 0; }

    float speed = 1; // 0 freezes, below 0 runs back
    WrapMode wrap = WrapMode::Once;

    // In seconds, from 0 to the length; a finished one-shot stands at 0. Setting it poses the model at once, and
    // playing goes on from there.
    float Time() const { return m_time; }
    void SetTime(float time);
    // The same from 0 to 1.
    float NormalizedTime() const { return Length() > 0 ? m_time / Length() : 0; }
    void SetNormalizedTime(float time) { SetTime(time * Length()); }

    // Also while it fades away.
    bool IsPlaying() const { return m_playing; }

private:
    friend class Animation;

    // The node that a track of the clip moves.
    struct Binding {
        Ref<SceneObject> node;
        size_t key = 0; // where the last search ended
    };

    ClipState(Animation& animation, Clip& clip, std::string_view name);

    void Start();
    void Stop();
    // Moves the time on and notes the events on the way. A one-shot that comes to its end stops playing there.
    void Advance(float delta);
    void NoteEvents(float from, float to, bool withEnd);
    // Blends the clip's pose into the model's, by this share.
    void Pose(float share);
    bool IsBound() const;
    void Bind();

    Animation& m_animation;
    Ref<Clip> m_clip;
    std::string m_name;
    std::vector<Binding> m_bindings; // one for each track
    bool m_playing = false;
    bool m_returning = false; // the way back of a ping-pong
    bool m_shown = false;     // takes part in the pose: playing, or finished and fading away
    float m_time = 0;
    float m_weight = 0;
};

class Animation : public Component, private LatePose {
    DESCRIBED(Animation, Component)

public:
    std::vector<Ref<Clip>> clips; // each under its own name; the first one is the usual one
    bool playsByItself = true;    // the usual one, whenever the object is shown

    // None when there is no such clip.
    ClipState* State(std::string_view name);
    // In the order of `clips`, then in that in which they were added.
    std::vector<ClipState*> States();
    // Adds a clip, also under another name than its own.
    ClipState* AddClip(Clip& clip, std::string_view name = {});

    // Each is false when there is no such clip. A clip that plays already goes on without a jerk; others start where
    // their time stands, which is the beginning unless it was set.
    bool Play(std::string_view name = {}); // the others stop at once
    bool CrossFade(std::string_view name, float seconds = 0.3f);
    // After all that plays has ended; nothing ends a loop but another call.
    bool Queue(std::string_view name, float fadeSeconds = 0.3f);

    // Back to the beginning, the pose stays.
    void Stop();
    void Stop(std::string_view name);
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name);

    void OnEnable() override;
    void OnDisable() override;
    ~Animation() override;

private:
    friend class ClipState;

    struct Queued {
        ClipState* state;
        float fadeSeconds;
    };

    static void RunAll();
    void Update(float delta);
    void Start(ClipState& state, float fadeSeconds);
    void StopOthers(const ClipState* state);
    void Fade(float delta);
    // While nobody sees the model, its clips only move their time on.
    void PoseWhenAsked();
    void Pose();
    void TakePose() override { Pose(); }
    float Reach() const override { return m_reach; }
    void MakeStates();

    std::vector<ClipState*> m_states; // owned
    size_t m_madeStates = 0;          // of `clips`
    ClipState* m_wanted = nullptr;    // the one that the others make room for
    float m_fadeSpeed = 0;            // share for each second
    std::vector<Queued> m_queue;
    bool m_movesItself = false; // a clip moves the owner, and not only what is below it
    float m_reach = 0;
};

} // namespace engine
