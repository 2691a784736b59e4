/*
 * Runs the clips of all active animations once a frame. RunAll calls Update on each, which moves
 * the clips' times on, shifts weight to the wanted clip, asks for a pose and, once the wanted clip
 * has ended, starts the next queued one or stops. Play, CrossFade and Queue choose the wanted clip
 * and how fast the others give way. While any state is shown, m_wanted is set, and PoseWhenAsked
 * relies on that.
 */
#include "engine/animation/Animation.h"

#include <algorithm>

#include "engine/animation/ClipEvents.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// RunAll walks this list, so nothing that Update calls may enable or disable an Animation.
// Handlers of clip events may, as they run after the loop.
std::vector<Animation*> g_animations; // the active ones

// How far the last joint is from the object when all of them are stretched out.
float Stretched(const SceneObject& object) {
    float reach = 0;
    for (const SceneObject* child : object.Children())
        reach = std::max(reach, glm::length(child->LocalPosition()) + Stretched(*child));
    return reach;
}

} // namespace

Animation::~Animation() {
    for (ClipState* state : m_states)
        delete state;
}

void Animation::OnEnable() {
    static const JoinsFrame joined(Stage::Clips, RunAll);
    g_animations.push_back(this);
    if (playsByItself && !IsPlaying())
        Play();
}

void Animation::OnDisable() {
    std::erase(g_animations, this);
    // A pose that was put off is taken while the weights still stand; Stop sets them to 0, and
    // nothing would be left to blend.
    Owner().TakeLatePose();
    Stop();
}

void Animation::MakeStates() {
    // Counts the entries done, empty ones too, so a later call makes states only for clips
    // appended since.
    for (; m_madeStates < clips.size(); ++m_madeStates) {
        if (Clip* clip = clips[m_madeStates].Get())
            m_states.push_back(new ClipState(*this, *clip, clip->name));
    }
}

ClipState* Animation::State(std::string_view name) {
    MakeStates();
    auto found = std::find_if(m_states.begin(), m_states.end(), [name](ClipState* s) { return s->Name() == name; });
    return found == m_states.end() ? nullptr : *found;
}

std::vector<ClipState*> Animation::States() {
    MakeStates();
    return m_states;
}

ClipState* Animation::AddClip(Clip& clip, std::string_view name) {
    MakeStates();
    m_states.push_back(new ClipState(*this, clip, name.empty() ? clip.name : name));
    return m_states.back();
}

bool Animation::Play(std::string_view name) {
    return CrossFade(name, 0);
}

bool Animation::CrossFade(std::string_view name, float seconds) {
    MakeStates();
    ClipState* state = name.empty() && !m_states.empty() ? m_states.front() : State(name);
    if (!state)
        return false;
    m_queue.clear();
    Start(*state, seconds);
    return true;
}

bool Animation::Queue(std::string_view name, float fadeSeconds) {
    ClipState* state = State(name);
    if (!state)
        return false;
    if (m_wanted)
        m_queue.push_back({state, fadeSeconds});
    else
        Start(*state, fadeSeconds);
    return true;
}

void Animation::Start(ClipState& state, float fadeSeconds) {
    // Has to come before m_shown is set below: a state that is shown but has finished begins anew,
    // while a resting one keeps the time that was set.
    state.Start();
    bool alone = std::none_of(m_states.begin(), m_states.end(),
                              [&](const ClipState* other) { return other != &state && other->m_shown; });
    // Resting clips go back to 0, so a time set on one of them is lost when another clip starts.
    for (ClipState* other : m_states) {
        if (other != &state && !other->m_shown)
            other->Stop();
    }
    state.m_shown = true;
    m_wanted = &state;
    if (alone || fadeSeconds <= 0) {
        StopOthers(&state);
        state.m_weight = 1;
    }
    m_fadeSpeed = fadeSeconds > 0 ? 1 / fadeSeconds : 0;
}

void Animation::StopOthers(const ClipState* state) {
    for (ClipState* other : m_states) {
        if (other != state)
            other->Stop();
    }
}

void Animation::Stop() {
    StopOthers(nullptr);
    m_wanted = nullptr;
    m_queue.clear();
}

void Animation::Stop(std::string_view name) {
    // m_wanted stays. If this was the wanted clip, the next Update finds it ended and turns to the
    // queue or stops the rest.
    if (ClipState* state = State(name))
        state->Stop();
}

bool Animation::IsPlaying() const {
    return std::any_of(m_states.begin(), m_states.end(), [](const ClipState* state) { return state->m_playing; });
}

bool Animation::IsPlaying(std::string_view name) {
    ClipState* state = State(name);
    return state && state->m_playing;
}

// The wanted clip gains weight, the others share what is left in their old proportions.
void Animation::Fade(float delta) {
    float before = m_wanted->m_weight;
    m_wanted->m_weight = std::min(1.0f, before + delta * m_fadeSpeed);
    if (m_wanted->m_weight >= 1)
        return StopOthers(m_wanted);
    // When the wanted weight goes from 0.2 to 0.6, the others shrink by 0.4 / 0.8: 0.5 and 0.3
    // become 0.25 and 0.15, and the sum stays 1. The divisor is above 0, since a weight of 1 has
    // returned already.
    for (ClipState* state : m_states) {
        if (state != m_wanted)
            state->m_weight *= (1 - m_wanted->m_weight) / (1 - before);
    }
}

void Animation::PoseWhenAsked() {
    constexpr float moved = 1.5f; // clips turn joints, and move them a little, too
    if (m_reach == 0)
        m_reach = Stretched(Owner()) * moved;
    // Not left to Pose, since Bind finds out whether the clip moves the owner itself, and the test
    // below needs to know.
    if (!m_wanted->IsBound())
        m_wanted->Bind();
    Owner().PoseLater(*this);
    // Widgets hear at once when what they hang on moves.
    if (m_movesItself || Owner().IsWatched())
        Owner().TakeLatePose();
}

void Animation::Pose() {
    // Each state is blended over those before it by its part of the sum so far. Weights of 0.5,
    // 0.3 and 0.2 give shares of 1, 0.375 and 0.2, which leaves each position with just these
    // weights.
    float sum = 0;
    for (ClipState* state : m_states) {
        if (!state->m_shown || state->m_weight <= 0)
            continue;
        sum += state->m_weight;
        state->Pose(state->m_weight / sum);
    }
}

void Animation::Update(float delta) {
    if (!m_wanted)
        return;
    if (m_wanted->m_weight >= 1) {
        m_wanted->Advance(delta); // the others rest
    } else {
        for (ClipState* state : m_states)
            state->Advance(delta);
        Fade(delta);
    }
    PoseWhenAsked();
    if (m_wanted->m_playing)
        return;
    if (m_queue.empty())
        return Stop();
    Queued next = m_queue.front();
    m_queue.erase(m_queue.begin());
    // A one-shot that ran out is still shown, so the next clip can fade in over its last pose.
    Start(*next.state, next.fadeSeconds);
}

void Animation::RunAll() {
    auto delta = static_cast<float>(Frame::Delta());
    for (Animation* animation : g_animations)
        animation->Update(delta);
    ClipEvents::CallAll();
}

DESCRIBE(Animation) {
    FIELD(clips);
    FIELD(playsByItself);
    METHOD(State);
    METHOD(States);
    METHOD(AddClip);
    METHOD(CrossFade);
    METHOD(Queue);
    METHOD(Play);
    // The casts pick one overload each, as the bare name would be ambiguous.
    self.Method<static_cast<void (Animation::*)()>(&Self::Stop)>("Stop");
    self.Method<static_cast<bool (Animation::*)() const>(&Self::IsPlaying)>("IsPlaying");
    self.Method<static_cast<void (Animation::*)(std::string_view)>(&Self::Stop)>("Stop");
    self.Method<static_cast<bool (Animation::*)(std::string_view)>(&Self::IsPlaying)>("IsPlaying");
}

} // namespace engine
