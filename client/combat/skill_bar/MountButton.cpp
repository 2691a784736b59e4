#include "client/combat/skill_bar/MountButton.h"

#include "client/core/ask/Mounts.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"

namespace client {

bool MountButton::CanRide() {
    ask::MountPower power = ask::mountPower();
    return power.current >= power.most && power.gain != 0;
}

void MountButton::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    lack->SetEnabled(true);
    arrow->SetActive(false);
    Hide();
}

void MountButton::Hide() {
    XUIBase::Hide();
    m_full.Hide();
}

// It shrinks at once and grows smoothly.
void MountButton::Update() {
    ask::MountPower power = ask::mountPower();
    float share = power.most > 0 ? static_cast<float>(power.current) / static_cast<float>(power.most) : 0;
    auto growth = static_cast<float>(power.gain * Frame::Delta());
    gauge->SetFillAmount(std::clamp(std::min(share, gauge->FillAmount() + growth), 0.0f, 1.0f));
    lack->SetFillAmount(1 - gauge->FillAmount());
    ban->SetEnabled(lack->FillAmount() > 0);
    if (Frame::Time() - m_lastStep < 1)
        return;
    m_lastStep = Frame::Time();
    Step(power);
}

void MountButton::Step(const ask::MountPower& power) {
    const XMainPlayer* player = XMainPlayer::Get();
    bool isMounted = player && player->IsMounted();
    int now = isMounted ? std::max(power.current - power.cost, 0) : std::min(power.current + power.gain, power.most);
    if (isMounted)
        seconds->SetText(power.cost > 0 ? std::to_string(now / power.cost) : "");
    else if (power.gain > 0)
        seconds->SetText(now < power.most ? std::to_string((power.most - now) / power.gain) : "");
    m_full.SetShown(now == power.most && m_root->IsActive(), gauge->Owner());
    ask::setMountPower(now);
}

DESCRIBE(MountButton) {
    CHILD(gauge).At("skill5_bg");
    CHILD(seconds).At("skill5_bg/countdown");
    CHILD(lack).At("newCD");
    CHILD(ban);
    CHILD(arrow);
}

} // namespace client
