// Shows a skill that has just opened: its icon stands in the middle for a moment, flies into its slot on the skill bar,
// and unlocks it. Several come one after the other. Whatever closes the window early unlocks all that still wait.
#pragma once

#include <deque>

#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XSkillOpenUI : public XUIBaseLogic {
    DESCRIBED(XSkillOpenUI, XUIBaseLogic)

public:
    struct NewSkill {
        int slot;
        Ref<Sprite> icon, lock; // on the bar
    };
    // Opens the window, once no other one is open.
    static void Announce(const NewSkill& skill);
    static void ShowWaiting();
    static void UnlockAll();

    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

private:
    void DeQueue();
    void OnClickSelf();
    void Fly(float share);

    static inline std::deque<NewSkill> s_waiting; // the first one is shown

    Ref<Sprite> m_iconSprite;
    Ref<SceneObject> m_bg;
    Vector3 m_start{0};
    double m_curTime = 0; // since it is shown
    float m_flightTime = 0;
    bool m_isRunning = false;
};

class XUTSkillOpen : public Controller<XSkillOpenUI> {
    DESCRIBED(XUTSkillOpen, XUICtrlTemplate)

public:
    void Init() override;
    void Breathe() override;
    bool Hide() override;
    void OnDestroy() override;
};

} // namespace client
