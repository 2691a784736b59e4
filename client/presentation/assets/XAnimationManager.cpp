/*
 * Turns clip numbers into the names that models carry, and starts, fades and freezes clips on the
 * Animation it is given. It keeps nothing about a single model: the caller passes in what plays
 * now and what played before, and must record the change itself. The one shared object holds a
 * table of fade times, filled in the constructor and only read afterwards.
 */
#include "client/presentation/assets/XAnimationManager.h"

#include "client/core/Helper.h"
#include "client/toolbox/AnimationNames.h"

namespace client {

namespace {

// The number of a clip is its place here, so the order must be that of EAnimName. Skill1 is 27,
// for instance, and finds "skill_1" at the start of the fourth row.
constexpr std::string_view EAnimString[] = {
    "idle",     "run",      "run",     "jump",      "drop",     "droprun",  "dropstand", "attack_1", "attack_2",
    "attack_3", "attack_4", "case",    "die",       "defence",  "doge",     "ready",     "shoot",    "sit",
    "wood",     "mount",    "mount",   "floatidle", "floatrun", "collect",  "fish",      "dig",      "talk",
    "skill_1",  "skill_2",  "skill_3", "skill_4",   "skill_5",  "attack_5", "hit",       "jump",     "jump_start",
    "jump_end", "attack",   "show",    "stun",      "wakuang",  "skill_6",  "skill_7",   "skill_8",  "skill_9",
    "skill_10", "idle_2",   "run_2",   "idle_3",    "show_2",   "daiji",    "npcshow",   "wingrun",  "skill_4"};
// Catches a missing or surplus name, but not two that have changed places.
static_assert(std::size(EAnimString) == static_cast<size_t>(EAnimName::eAnimNameCount));

// Only an exact 0 is replaced; a negative speed passes through.
float SpeedOf(float asked) {
    return asked == 0 ? 1 : asked;
}

const Answers g_animationName(ask::animationName,
                              [](EAnimName name) { return std::string(XAnimationManager::SP().AnimationName(name)); });

} // namespace

XAnimationManager& XAnimationManager::SP() {
    // Made at the first call, so it is ready even for code that runs while other globals are still
    // being set up.
    static XAnimationManager manager;
    return manager;
}

XAnimationManager::XAnimationManager() {
    using enum EAnimName;
    // A pair that is not set here stays at 0 seconds. The direction counts: Run to Idle takes 0.3,
    // Idle to Run takes 0.
    auto set = [this](EAnimName from, EAnimName to, float seconds) {
        m_AnimCrossTable[static_cast<size_t>(from)][static_cast<size_t>(to)] = seconds;
    };
    set(Run, Idle, 0.3f);
    set(Hit, Idle, 0.2f);
    set(DropRun, Run, 0.1f);
    set(RideIdle, RideRun, 0.2f);
    // Sixteen pairs, each of four attacks with each of four skills. Skill5 is not among them,
    // though it has a fade to Fight below.
    for (EAnimName attack : {Attack1, Attack2, Attack3, Attack4}) {
        for (EAnimName skill : {Skill1, Skill2, Skill3, Skill4})
            set(attack, skill, 0.2f);
    }
    for (EAnimName skill : {Skill1, Skill2, Skill3, Skill4, Skill5})
        set(skill, Fight, 0.15f);
}

std::string_view XAnimationManager::AnimationName(EAnimName eName) const {
    return IsClip(eName) ? EAnimString[static_cast<size_t>(eName)] : std::string_view();
}

void XAnimationManager::PlayAnimation(Animation* animation, EAnimName now, EAnimName next, float fSpeed, bool bIsPush,
                                      EAnimName LastAnim) const {
    // Checked first because `next` is used as a column of the table further down.
    if (!IsClip(next)) {
        Helper::LogErrorFormat("play Animation {0} out of range", static_cast<int>(next));
        return;
    }
    std::string_view name = AnimationName(next);
    ClipState* state = animation ? animation->State(name) : nullptr;
    if (!state)
        return;
    // A one-shot that is asked for again starts anew.
    if (now == next && state->wrap == WrapMode::Once)
        animation->Stop();
    // The recorded clip may not be running, for instance because the model lacks it. If Hit was
    // recorded but Run still plays, the way to Idle takes the 0.3 seconds of Run and not the 0.2
    // of Hit.
    if (!animation->IsPlaying(AnimationName(now)) && animation->IsPlaying(AnimationName(LastAnim)))
        now = LastAnim;
    // If `now` is no clip there is no row for it, and the change is immediate.
    float seconds = IsClip(now) ? m_AnimCrossTable[static_cast<size_t>(now)][static_cast<size_t>(next)] : 0;
    state->speed = SpeedOf(fSpeed);
    if (bIsPush)
        animation->Queue(name, seconds);
    else
        animation->CrossFade(name, seconds);
}

void XAnimationManager::PlayAnimation(Animation* animation, std::string_view animName, float fSpeed) const {
    if (!animation)
        return;
    ClipState* state = animation->State(animName);
    if (!state) {
        Helper::LogError("no animation named :" + std::string(animName));
        return;
    }
    state->speed = SpeedOf(fSpeed);
    animation->Play(animName);
    // Idle waits until the clip has ended, which a looping one does not do.
    // X3dModel::PlayLoopAnimation therefore starts its clip without this method.
    animation->Queue(AnimationName(EAnimName::Idle));
}

void XAnimationManager::StopAnimation(Animation* animation, EAnimName now) const {
    // At speed 0 the clip holds its pose. Playing it again through this class sets the speed anew.
    if (ClipState* state = animation ? animation->State(AnimationName(now)) : nullptr)
        state->speed = 0;
}

// A new clip needs a line here as well as in the enum and in EAnimString; the static_assert does
// not look at this list.
DESCRIBE_ENUM(EAnimName) {
    MEMBER(Idle);
    MEMBER(Walk);
    MEMBER(Run);
    MEMBER(Jump);
    MEMBER(Drop);
    MEMBER(DropRun);
    MEMBER(DropStand);
    MEMBER(Attack1);
    MEMBER(Attack2);
    MEMBER(Attack3);
    MEMBER(Attack4);
    MEMBER(Cast);
    MEMBER(Death);
    MEMBER(Deffence);
    MEMBER(Dodge);
    MEMBER(Fight);
    MEMBER(Shoot);
    MEMBER(Sit);
    MEMBER(Wound);
    MEMBER(RideIdle);
    MEMBER(RideRun);
    MEMBER(FloatIdle);
    MEMBER(FloatRun);
    MEMBER(Pick);
    MEMBER(Fish);
    MEMBER(Dig);
    MEMBER(Specialidle);
    MEMBER(Skill1);
    MEMBER(Skill2);
    MEMBER(Skill3);
    MEMBER(Skill4);
    MEMBER(Skill5);
    MEMBER(Attack5);
    MEMBER(Hit);
    MEMBER(RapidMove);
    MEMBER(RapidMoveStart);
    MEMBER(RapidMoveEnd);
    MEMBER(Attack);
    MEMBER(SHOW);
    MEMBER(Stun);
    MEMBER(Wakuang);
    MEMBER(Skill6);
    MEMBER(Skill7);
    MEMBER(Skill8);
    MEMBER(Skill9);
    MEMBER(Skill10);
    MEMBER(Idle2);
    MEMBER(Run_2);
    MEMBER(Idle3);
    MEMBER(SHOW2);
    MEMBER(Ride_Show);
    MEMBER(NPCSHOW);
    MEMBER(WingRun);
    MEMBER(MountWelcome);
    MEMBER(eAnimNameCount);
}

} // namespace client
