// What the server says about the guild.
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/hud/status/XMsgManager.h"
#include "protocol/Bag.h"

namespace client {

namespace {

constexpr int notTakenText = 11373;

// The manager's method hears its message.
template <auto method>
struct Keeps;
// Reads the message type off the method's signature, so each line below names a method alone. It
// must be a non-const member that returns void and takes one const reference; anything else meets
// the undefined template above and doesn't compile.
template <class Message, void (GuildManager::*method)(const Message&)>
struct Keeps<method> {
    // SP() is called when a message comes, not when these static objects are built, so the manager
    // needn't exist before them.
    Hear<Message> hear{[](const Message& message) { (GuildManager::SP().*method)(message); }};
};

const Keeps<&GuildManager::CreateGuildResult> g_founded;
const Keeps<&GuildManager::GuildInfoResp> g_info;
const Keeps<&GuildManager::ApplyJoinGuildResp> g_applicants;
const Keeps<&GuildManager::GetGuildListResp> g_guilds;
const Keeps<&GuildManager::GuildGroupMsg> g_accepted;
const Keeps<&GuildManager::AddOrDelMemInfo> g_joinedOrLeft;
const Keeps<&GuildManager::EventLogResp> g_log;
const Keeps<&GuildManager::GetGuildStoreListResp> g_store;
const Keeps<&GuildManager::SetGuildActivityLeftTime> g_activities;
const Keeps<&GuildManager::SetGuildWarDonationRank> g_warRanks;

// The message is only a signal: the record is asked for anew and arrives through GuildInfoResp.
const Hear<SGuildUpdateGuildInfo> g_infoChanged([](const SGuildUpdateGuildInfo&) { GuildFunction::GuildInfoReq(); });
// The list is stored first, so that whoever hears the event finds the new members.
const Hear<SGuildMemberListResp> g_members([](const SGuildMemberListResp& message) {
    GuildManager::SP().MemberListResp(message);
    SendEvent(EEvent::ReSetActorNameShow);
});
// The applicant isn't added to the manager's list here, for ApplyJoinGuildResp replaces that as a
// whole. NoteApplicantsAsSeen and Forget clear the flag again.
const Hear<SGuildActorApplyJoinGuildMsg> g_applies([](const SGuildActorApplyJoinGuildMsg& message) {
    GuildFunction::ShowUserJoinGuildApply();
    GuildManager::SP().isHasNewJoin = true;
    XMsgManager::SP().ApplyJoinGuild(std::string(message.name), message.handle, message.id);
});
const Hear<SGuildLeaveGuild> g_left([](const SGuildLeaveGuild& message) {
    // With another result nothing is forgotten, and he stays in the guild as far as the client
    // knows.
    constexpr uint8_t done = 1;
    GuildManager::SP().OnLeaveGuild(message.result == done);
});
const Hear<SGuildAutoJoinGuildResp> g_takesAll([](const SGuildAutoJoinGuildResp& message) {
    GuildManager::SP().SetGuildAutoCheckFlag(message.autoJoinGuild);
});

// --- The warehouse ---

const Hear<SGuildGetGuildStoreResp> g_storeChanged([](const SGuildGetGuildStoreResp&) {
    // The contents aren't taken from this message; GetGuildStoreListResp receives them.
    GuildFunction::GetGuildStoreItemListReq();
});
const Hear<SGuildRemoveToBagFail> g_notTaken([](const SGuildRemoveToBagFail&) {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, notTakenText);
});
const Hear<SGuildDonateEquipResultResp> g_given([](const SGuildDonateEquipResultResp& message) {
    if (message.result > 0)
        BagFunction::QueryItem();
});

// --- What the guild does together ---

const Hear<SGuildSendGuildWarStart> g_warBegins([](const SGuildSendGuildWarStart&) { GuildManager::StartGuildWar(); });
const Hear<SGuildSendGuildWarEnd> g_warEnds([](const SGuildSendGuildWarEnd&) { GuildManager::EndGuildWar(); });
const Hear<SGuildgetOffLineTimeBack> g_pay([](const SGuildgetOffLineTimeBack& message) {
    GuildManager::SP().SetOffLineTime(message.result);
});
const Hear<SGuildsendGuildBossChallenging> g_boss([](const SGuildsendGuildBossChallenging& message) {
    GuildManager::SP().SetGuildBossState(message.state);
});

} // namespace

} // namespace client
