#include "client/toolbox/Define.h"

namespace client {

DESCRIBE(Define) {
    FIELD(MainCameraYCurve);
    FIELD(MainCameraRotateSpeed);
    FIELD(MainCameraCurveSpeed);
    FIELD(MainCameraScrollSpeed);
}

DESCRIBE(tagPlayerList) {
    FIELD(enLookEquip);
    FIELD(enPrivateChat);
    FIELD(enJoinTeam);
    FIELD(enDirectTrade);
    FIELD(enCount);
}

} // namespace client
