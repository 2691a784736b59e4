/*
 * Moves the time of one clip and turns it into a pose. Advance steps the time, notes the events on
 * the way and treats the end by the wrap mode. Pose finds the keys around the time in each track
 * and writes the blended value to the node that Bind has found for it. The Animation decides when
 * a state advances and with what share it is posed.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/Animation.h"
#include "engine/animation/ClipEvents.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// The key at or before the time. Playing goes from key to key, so the search begins where the last one ended.
size_t FindKey(const std::vector<float>& times, float time, size_t key) {
    // A key later than the time means that the clip has gone back, so the search starts over.
    if (key >= times.size() || times[key] > time)
        key = 0;
    // Up to four keys are passed one by one; a longer jump takes a binary search. A time before
    // the first key gives key 0.
    for (int steps = 0; key + 1 < times.size() && times[key + 1] <= time; ++key) {
        if (++steps > 4)
            return static_cast<size_t>(std::upper_bound(times.begin(), times.end(), time) - times.begin()) - 1;
    }
    return key;
}

Quaternion ToQuaternion(const Vector4& v) {
    // The constructor takes w first, while the tracks keep it last.
    return {v.w, v.x, v.y, v.z};
}

// The shorter way round. Close ones need no more than a straight line.
Quaternion Blend(const Quaternion& from, const Quaternion& to, float share) {
    float likeness = glm::dot(from, to);
    // The likeness is the cosine of half the angle between them, so turns of more than about 36
    // degrees take the slerp.
    if (std::abs(likeness) < 0.95f)
        return glm::slerp(from, to, share);
    // With a negative likeness, the negated `to` is the same rotation and lies nearer. The
    // straight line cuts below unit length, hence the normalizing.
    return glm::normalize(from * (1 - share) + to * (likeness < 0 ? -share : share));
}

} // namespace

ClipState::ClipState(Animation& animation, Clip& clip, std::string_view name)
    : wrap(clip.wrap), m_animation(animation), m_clip(&clip), m_name(name) {}

void ClipState::Start() {
    if (m_playing)
        return;
    if (m_shown)
        m_time = 0;
    // Running back begins at the end, unless a time was set.
    if (speed < 0 && m_time <= 0)
        m_time = Length();
    m_playing = true;
    m_returning = false;
}

void ClipState::Stop() {
    // The pose in which it ends stays.
    if (m_shown)
        m_animation.Owner().TakeLatePose();
    m_playing = false;
    m_returning = false;
    m_shown = false;
    m_time = 0;
    m_weight = 0;
}

void ClipState::SetTime(float time) {
    if (!std::isfinite(time))
        return;
    bool repeats = wrap == WrapMode::Loop && Length() > 0 && (time < 0 || time > Length());
    // With a length of 2, a loop turns 5 into 1 and -0.5 into 1.5, while 2 itself stays. Other
    // modes stop at the ends.
    m_time = repeats ? time - std::floor(time / Length()) * Length() : std::clamp(time, 0.0f, Length());
    if (m_shown)
        m_animation.PoseWhenAsked();
    else
        Pose(1);
}

void ClipState::Advance(float delta) {
    float length = Length();
    float step = delta * speed * (m_returning ? -1 : 1);
    if (!m_playing || step == 0 || !std::isfinite(step))
        return;
    float from = m_time;
    float to = from + step;
    if (to > 0 && to < length) {
        NoteEvents(from, to, false);
        m_time = to;
        return;
    }
    float end = step > 0 ? length : 0;
    // A held clip that already stands at its end would otherwise note the events there again in
    // every frame.
    if (from != end || wrap != WrapMode::Hold)
        NoteEvents(from, end, true);
    m_time = end;
    if (wrap == WrapMode::Once)
        m_playing = false;
    if (length <= 0 || wrap == WrapMode::Once || wrap == WrapMode::Hold)
        return;
    // A frame may be longer than the whole clip: its events are still called once only.
    float rest = std::fmod(std::abs(to - end), length);
    // With a length of 2, a step from 1.5 to 2.5 leaves a rest of 0.5: a loop goes on at 0.5, a
    // ping-pong at 1.5 on its way back.
    bool forward = step > 0;
    if (wrap == WrapMode::PingPong) {
        m_returning = !m_returning;
        forward = !forward;
    }
    float begin = forward ? 0 : length;
    m_time = forward ? rest : length - rest;
    NoteEvents(begin, m_time, false);
}

void ClipState::NoteEvents(float from, float to, bool withEnd) {
    if (!m_clip || m_clip->events.empty())
        return;
    for (size_t i = 0; i < m_clip->events.size(); ++i) {
        float time = m_clip->events[i].time;
        // The start counts and the end doesn't: on the way from 0.5 to 1, an event at 1 is left to
        // the next step, which starts there.
        bool passed = from < to ? time >= from && time < to : time <= from && time > to;
        if (passed || (withEnd && time == to))
            ClipEvents::Note(m_animation, *m_clip, i);
    }
}

bool ClipState::IsBound() const {
    // A state without a clip counts as bound, which keeps callers from Bind, where the clip is
    // read.
    return !m_clip || m_bindings.size() == m_clip->tracks.size();
}

void ClipState::Bind() {
    SceneObject& owner = m_animation.Owner();
    m_bindings.clear();
    for (const Clip::Track& track : m_clip->tracks) {
        SceneObject* node = track.node.empty() ? &owner : owner.FindBelow(track.node);
        // Added even when no node was found, so that binding i still belongs to track i in Pose.
        m_bindings.push_back({node});
        if (node)
            node->MarkPosed();
        m_animation.m_movesItself |= node == &owner;
    }
}

void ClipState::Pose(float share) {
    Clip* clip = m_clip.Get();
    if (!clip || share <= 0)
        return;
    if (!IsBound())
        Bind();
    for (size_t i = 0; i < m_bindings.size(); ++i) {
        const Clip::Track& track = clip->tracks[i];
        Binding& binding = m_bindings[i];
        SceneObject* node = binding.node.Get();
        if (!node || track.times.empty())
            continue;
        size_t key = binding.key = FindKey(track.times, m_time, binding.key);
        // At the last key, or in a track with steps, both keys are the same: the value is held,
        // and the division below is skipped.
        size_t next = track.steps || key + 1 == track.times.size() ? key : key + 1;
        float between = next == key ? 0 : (m_time - track.times[key]) / (track.times[next] - track.times[key]);
        // Before the first key the quotient is negative; clamped to 0, it holds the first value.
        between = std::clamp(between, 0.0f, 1.0f);
        if (track.target == Clip::Target::Rotation) {
            Quaternion rotation = Blend(ToQuaternion(track.values[key]), ToQuaternion(track.values[next]), between);
            // A full share overwrites what the node had; a smaller one blends with what earlier
            // states have left there.
            node->SetLocalRotation(share < 1 ? Blend(node->LocalRotation(), rotation, share) : rotation);
            continue;
        }
        Vector3 value = glm::mix(track.values[key], track.values[next], between);
        if (track.target == Clip::Target::Position)
            node->SetLocalPosition(share < 1 ? glm::mix(node->LocalPosition(), value, share) : value);
        else
            node->SetLocalScale(share < 1 ? glm::mix(node->LocalScale(), value, share) : value);
    }
}

DESCRIBE(ClipState) {
    self.Property<&Self::Name>("name");
    self.Property<&Self::GetClip>("clip");
    self.Property<&Self::Length>("length");
    self.Property<&Self::IsPlaying>("isPlaying");
    FIELD(speed);
    FIELD(wrap);
    // Setting either of these goes through SetTime, so it poses the model as well.
    PROPERTY(time, Time, SetTime);
    PROPERTY(normalizedTime, NormalizedTime, SetNormalizedTime);
}

} // namespace engine
