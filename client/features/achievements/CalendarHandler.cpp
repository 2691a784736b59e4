// What the server says about its days: since it opened and since it was merged last. It does so when a player comes in
// and at every midnight.
#include "client/core/XEventManager.h"
#include "client/protocol/Hear.h"
#include "client/toolbox/GlobalData.h"
#include "protocol/Misc.h"

namespace client {

namespace {

void KeepCalendar(const SMiscSendOpenServerTime& message) {
    GlobalData::G_SeverOpenTime = message.openServerTime;
    GlobalData::OpenServerActivityLastDay = message.Days;
    GlobalData::SetOpenDay(message.OpenDays);
    GlobalData::SetCombineDays(message.CombineDays);
    GlobalData::ServerCombineCnt = message.ServerCombineCount;
    GlobalData::SetG_ServerTime(message.servertime);
    GlobalData::OpenCombineActivityLastDay = message.LastCombineDays;
    GlobalData::G_CombineOpenTime = message.openCombineTime;
}

const Hear<SMiscSendOpenServerTime> g_newDay([](const SMiscSendOpenServerTime& message) {
    KeepCalendar(message);
    SendEvent(EEvent::NewDayArrive);
});

} // namespace

} // namespace client
