#include "client/hud/notices/XNoticeManager.h"

#include "client/app/Turns.h"
#include "client/core/ask/Notices.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/hud/notices/hints/XUTSystemHit.h"
#include "client/protocol/Hear.h"
#include "client/script/Offer.h"
#include "client/tables/XStringManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "protocol/ActivitySystem.h"

namespace client {

namespace {

constexpr int quietWindow = 5414; // while it is open, nothing is told

const Turn g_start(AppStart::XNoticeManager, [] { XNoticeManager::SP().Init(); });
const Forgets g_forget([] { XNoticeManager::SP().ForgetPlayer(); });

const Offer<LuaStaticTools::Notice> g_notice([](uint8_t kind, const std::string& text) {
    XNoticeManager::SP().Notice(static_cast<ENotice_Type>(kind), text);
});

const Hear<SActivitySystemLostGraveRefresLeftTime> g_countdown([](const auto& message) {
    XNoticeManager::SP().Notice_RefreshMonster(message.leftTime, std::string(message.tip),
                                               std::string(message.addparam));
    if (message.addparam == "flushiconshow")
        SendEvent(EEvent::Skill_Hide, false);
});
const Hear<SActivitySystemRefreshMonsterTip> g_lineBelow([](const auto& message) {
    XNoticeManager::SP().Notice_RefreshMonsterBellowTip(std::string(message.tips));
});

void Open(int panel) {
    SendEvent(EEvent::UI_Show, panel);
}

XUTSystemHit* Hints() {
    return dynamic_cast<XUTSystemHit*>(XUIManager::SP().GetUIControl(EUIPanel::eSystemHitUI));
}

void OpenHints(const XUTSystemHit& hints) {
    if (!hints.IsLogicShow)
        Open(EUIPanel::eSystemHitUI);
}

// On the screen, if it has its view; else it keeps what it is told until then.
XUTSystemHit* ReadyHints() {
    XUTSystemHit* hints = Hints();
    if (hints && hints->IsResourceLoaded())
        OpenHints(*hints);
    return hints;
}

} // namespace

void XNoticeManager::Init() {
    ask::showNotice.AnswerWith([](ENotice_Type kind, const std::string& text) { SP().Notice(kind, text); });
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XNoticeManager::OnPlayerPowerChange}, {EEvent::UpdateBattlePower});
    events.AddHandler({this, &XNoticeManager::OnPlayerPropertyChange}, {EEvent::Main_PropFight, EEvent::Main_PropHpMp});
}

void XNoticeManager::Notice(ENotice_Type type, const std::string& content, Arguments args) {
    if (XUIManager::SP().IsShow(quietWindow))
        return;
    std::string text = XStringManager::FormatWith(content, args);
    if (type == ENotice_Type::ENotice_Type_SystemMid) {
        MsgList.push_back({text});
        Open(EUIPanel::eSystemNoticeUI);
        return;
    }
    XUTSystemHit* hints = ReadyHints();
    if (!hints)
        return;
    switch (type) {
    case ENotice_Type::ENoitce_Type_CenterRight:
    case ENotice_Type::ENoitce_Type_CenterTip:
        hints->SendCenterTip(text);
        return;
    case ENotice_Type::ENotice_Type_SystemTop:
        hints->SendSystemTopNotice(text);
        return;
    case ENotice_Type::ENoitce_Type_GetResExp:
        hints->SendResExpTip(text);
        return;
    case ENotice_Type::ENoitce_Type_GetResMoney:
        hints->SendResMoneyTip(text);
        return;
    case ENotice_Type::ENotice_Type_CustomPos_Tip:
        if (args.size() >= 2)
            hints->SendCustomPosNotice(content, {args[0].To<float>().value_or(0), args[1].To<float>().value_or(0), 0});
        return;
    default:
        return;
    }
}

void XNoticeManager::Notice_RefreshMonster(int leftTime, const std::string& text, const std::string& extra) {
    if (XUTSystemHit* hints = Hints()) {
        OpenHints(*hints);
        SendEvent(EEvent::LostTip, leftTime, text, extra);
    }
}

void XNoticeManager::Notice_RefreshMonsterBellowTip(const std::string& text) {
    if (XUTSystemHit* hints = Hints()) {
        OpenHints(*hints);
        SendEvent(EEvent::RefreshMonsterTip, text);
    }
}

// --- What makes him stronger ---

void XNoticeManager::OnPlayerPowerChange(int, Arguments args) {
    int64_t power = args.empty() ? 0 : args[0].To<uint32_t>().value_or(0);
    if (int64_t before = std::exchange(LastPowerValue, power); before >= 0)
        NoticPowerChange(power, before);
}

void XNoticeManager::NoticPowerChange(int64_t now, int64_t before) {
    if (XUTSystemHit* hints = ReadyHints())
        hints->OnPowerChange(now, before);
}

// Each message of the server sends an event for each group of attributes in it, always with all of them. The hit points
// alone don't count: they change all the time, the most that he can have doesn't.
void XNoticeManager::OnPlayerPropertyChange(int evt, Arguments args) {
    auto* changes = ChangesIn(args);
    if (!changes)
        return;
    auto isOfFight = [](const auto& change) {
        return EEvent::Main_PropChange + PropertyType::getPropEvent(change.first) == EEvent::Main_PropFight;
    };
    if (evt == EEvent::Main_PropHpMp &&
        (!changes->Has(EPD::PROP_CREATURE_MAXHP) || std::ranges::any_of(changes->AllAttr(), isOfFight)))
        return;
    if (XUTSystemHit* hints = ReadyHints())
        hints->OnPropertyChange(*changes);
}

DESCRIBE_ENUM(ENotice_Type) {
    MEMBER(ENoitce_Type_CenterRight);
    MEMBER(ENotice_Type_SystemTop);
    MEMBER(ENotice_Type_Operator);
    MEMBER(ENotice_Type_Chat);
    MEMBER(ENotice_Type_SystemMid);
    MEMBER(ENoitce_Type_CenterTip);
    MEMBER(ENoitce_Type_GetResExp);
    MEMBER(ENoitce_Type_GetResMoney);
    MEMBER(ENotice_Type_Num);
    MEMBER(ENotice_Type_CustomPos_Tip);
}

DESCRIBE(NoticeMsgVo) {
    FIELD(Message);
    FIELD(Num);
}

DESCRIBE(XNoticeManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(Notice);
    METHOD(Notice_RefreshMonster);
    METHOD(Notice_RefreshMonsterBellowTip);
    METHOD(NoticPowerChange);
    METHOD(OnPlayerPowerChange);
    METHOD(OnPlayerPropertyChange);
    FIELD(MsgList).readOnly = true;
    FIELD(IsShowNotice);
}

} // namespace client
