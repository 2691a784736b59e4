#include "client/world/scene/XFuBenManger.h"

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"

namespace client {

namespace {

const Turn g_made(WorldMade::XFuBenManger, [] {
    XLogicWorld::SP().FuBenManager = &XFuBenManger::SP();
    ask::dungeonId.AnswerWith([] { return XFuBenManger::SP().FubenId; });
});

} // namespace

DESCRIBE(XFuBenManger) {
    METHOD(Sp);
    FIELD(FubenId);
    FIELD(isInStaticScene);
}

} // namespace client
