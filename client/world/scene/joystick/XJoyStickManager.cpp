#include "client/world/scene/joystick/XJoyStickManager.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

const Answers g_isStickPushed(ask::isStickPushed, [] { return XJoyStickManager::SP().IsJoyStickPushed(); });

void Move(const Vector2& direction) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->KeyMove(direction);
}

} // namespace

void XJoyStickManager::Steer(const Vector2& direction) {
    if (!m_canHold) {
        m_canHold = GlobalData::G_ServerTime() > m_barEnd;
        return;
    }
    m_movedir = direction;
    m_isPushed = true;
    Move(direction);
    m_onMove(direction);
}

void XJoyStickManager::Stop() {
    m_movedir = Vector2(0);
    m_isPushed = false;
    Move(m_movedir);
}

void XJoyStickManager::SetJoyStickCanHold(bool canHold, int seconds) {
    if (seconds > 0)
        m_barEnd = GlobalData::G_ServerTime() + seconds;
    m_canHold = canHold;
    if (!canHold && m_isPushed)
        Stop();
}

DESCRIBE(XJoyStickManager) {
    METHOD(Sp);
    self.Property<&Self::MoveDir>("MoveDir");
    self.Property<&Self::IsJoyStickPushed>("IsJoyStickPushed");
    METHOD(SetJoyStickCanHold);
}

} // namespace client
