// The clips of models by number, and how they follow each other.
#pragma once

#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/animation/Animation.h"

namespace client {

enum class EAnimName : int {
    Idle,
    Walk,
    Run,
    Jump,
    Drop,
    DropRun,
    DropStand,
    Attack1,
    Attack2,
    Attack3,
    Attack4,
    Cast,
    Death,
    Deffence,
    Dodge,
    Fight,
    Shoot,
    Sit,
    Wound,
    RideIdle,
    RideRun,
    FloatIdle,
    FloatRun,
    Pick,
    Fish,
    Dig,
    Specialidle,
    Skill1,
    Skill2,
    Skill3,
    Skill4,
    Skill5,
    Attack5,
    Hit,
    RapidMove,
    RapidMoveStart,
    RapidMoveEnd,
    Attack,
    SHOW,
    Stun,
    Wakuang,
    Skill6,
    Skill7,
    Skill8,
    Skill9,
    Skill10,
    Idle2,
    Run_2,
    Idle3,
    SHOW2,
    Ride_Show,
    NPCSHOW,
    WingRun,
    MountWelcome,
    eAnimNameCount // no clip itself
};

class XAnimationManager {
public:
    static XAnimationManager& SP();

    // As the models carry it; several numbers share one. Empty outside the range.
    std::string_view AnimationName(EAnimName eName) const;
    static bool IsClip(EAnimName eName) { return eName >= EAnimName::Idle && eName < EAnimName::eAnimNameCount; }

    // Fades from the clip that plays to the next one, as long as the two need. `LastAnim` is what played before `now`,
    // which may still be fading in. Pushed, it waits until all that plays has ended. A speed of 0 is taken for 1.
    void PlayAnimation(Animation* animation, EAnimName now, EAnimName next, float fSpeed, bool bIsPush,
                       EAnimName LastAnim) const;
    // At once, and then back to "idle".
    void PlayAnimation(Animation* animation, std::string_view animName, float fSpeed) const;
    // Freezes the clip.
    void StopAnimation(Animation* animation, EAnimName now) const;

private:
    XAnimationManager();

    static constexpr size_t count = static_cast<size_t>(EAnimName::eAnimNameCount);
    float m_AnimCrossTable[count][count] = {}; // seconds from one (row) to the other
};

} // namespace client
