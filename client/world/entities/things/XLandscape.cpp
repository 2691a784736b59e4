/*
 * A countdown below the name is kept as its length and its start by the game's clock, and the
 * seconds left are worked out from these whenever asked. Breathe redraws the name when that number
 * changes, and takes the scenery out of sight below 0.
 */
#include "client/world/entities/things/XLandscape.h"

#include "client/core/ask/GameText.h"
#include "client/core/time/TimeUtils.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr int untilItGoes = 3235; // text behind the time
constexpr float nameHeight = 70;

const EntityKind<XLandscape> g_scenery(tagEntityType::enLandscape);

} // namespace

XLandscape::XLandscape(uint64_t handle) : XGameObject(handle) {
    EntityType = EBehaviourType::e_BehaviourType_Landscape;
}

// --- The countdown ---

void XLandscape::StartTick(int tick, const std::string& name) {
    if (tick == 0)
        return;
    m_tickName = name;
    m_ticks = tick;
    m_startedAt = Frame::Time();
    SetLeftTime(tick);
}

int XLandscape::DisAppearTick() const {
    // The time passed is cut to whole seconds: of 10, after 3.7 seconds, 7 are left. 0 stays for a
    // full second, and -1 comes at 11.
    return m_ticks == 0 ? 0 : m_ticks - static_cast<int>(Frame::Time() - m_startedAt);
}

void XLandscape::SetLeftTime(int seconds) {
    m_shownTick = seconds;
    SplitNames(m_tickName + "\n[b][ff0000]" + TimeUtils::FormatBy_HHMMSS(seconds) + ask::text(untilItGoes));
}

void XLandscape::Breathe() {
    // Without a countdown both are 0, so the name is left alone.
    if (int tick = DisAppearTick(); tick != m_shownTick) {
        SetLeftTime(tick);
        if (tick < 0)
            DisAppear();
    }
    XGameObject::Breathe();
}

// --- In sight ---

bool XLandscape::OnServerAppear(const SLogicEntityAppear& message) {
    StartTick(message.nAux1, std::string(message.entityName));
    return XGameObject::OnServerAppear(message);
}

// Once its time was over, the server gives it another.
void XLandscape::OnServerReappear(const SLogicEntityAppear& message) {
    if (DisAppearTick() < 0) {
        // StartTick does nothing for 0. Without this reset the old, expired countdown would go on
        // and remove the scenery again.
        m_ticks = m_shownTick = 0;
        StartTick(message.nAux1, std::string(message.entityName));
    }
    XGameObject::OnServerReappear(message);
}

void XLandscape::Appear() {
    XGameObject::Appear();
    Trigger(EAvatarEvent::evtNameHeight, nameHeight);
}

DESCRIBE(XLandscape) {
    self.Property<&XLandscape::DisAppearTick>("DisAppearTick");
    METHOD(StartTick);
}

} // namespace client
