#include "client/world/scene/XViewAngleManager.h"

#include "client/app/Turns.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XCameraLogic.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr double fightTime = 3; // after a skill, when fingers are busy with others

const Turn g_init(AppStart::XViewAngleManager, [] { XViewAngleManager::SP().Init(); });

} // namespace

void XViewAngleManager::Init() {
    Gestures::onPinchIn.AddOnce({this, &XViewAngleManager::OnPinchIn});
    Gestures::onPinchOut.AddOnce({this, &XViewAngleManager::OnPinchOut});
    Gestures::SetEnabled(true);
}

// A finger that holds the stick stands on a widget, too.
void XViewAngleManager::Zoom(const Gesture& gesture, float direction) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (gesture.isOnWidget || !player || Frame::RealTime() - player->LastSkillTime <= fightTime)
        return;
    XCameraLogic::SP().Scroll(direction);
}

DESCRIBE(XViewAngleManager) {}

} // namespace client
