// What the server says about its days: since it opened and since it was merged last. It does so when a player comes in
// and at every midnight.
#include "client/core/ask/Functions.h"
#include "client/core/ask/Lessons.h"
#include "client/core/Forgets.h"
#include "client/core/Singleton.h"
#include "client/core/XEventManager.h"
#include "client/protocol/Hear.h"
#include "client/toolbox/GlobalData.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"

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

class CalendarHandler : public XSingleton<CalendarHandler> {
    DESCRIBED(CalendarHandler, Object)

public:
    bool isDayKnown = false; // since the player signed in
};
const Forgets g_day([] { CalendarHandler::SP().isDayKnown = false; });

// It is midnight, and he is still here.
void RenewDay(int openDay) {
    SendEvent(EEvent::OpenServerActivity_Refresh);
    Misc2Function::GetExpRefiningState();
    SendEvent(EEvent::Zero_Refresh_Welfare_View);
    if (openDay == GlobalData::OpenDay())
        return;
    GlobalData::SetOpenDay(openDay);
    ask::guideThroughDay(openDay);
}

const Hear<SMiscSendOpenServerTime> g_newDay([](const SMiscSendOpenServerTime& message) {
    bool isFirst = !std::exchange(CalendarHandler::SP().isDayKnown, true);
    if (!isFirst)
        RenewDay(message.OpenDays);
    KeepCalendar(message);
    if (isFirst)
        ask::forgetOpenFunctions();
    SendEvent(EEvent::NewDayArrive);
});

DESCRIBE(CalendarHandler) {}

const Hear<SMiscsCheckInResult> g_checkIn([](const auto& message) {
    SendEvent(EEvent::Check_In_Result, message.nResult, message.nCheckType, static_cast<int>(message.nTotalSigns),
              static_cast<int>(message.nCheckInValue));
});

} // namespace

} // namespace client
