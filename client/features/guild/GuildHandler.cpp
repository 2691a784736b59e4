// What the server says about the guild.
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/Hints.h"
#include "protocol/Bag.h"

namespace client {

namespace {

constexpr int notTakenText = 11373;

const Hear<SGuildMemberListResp> g_members([](const SGuildMemberListResp& message) {
    GuildManager::SP().MemberListResp(message);
    SendEvent(EEvent::ReSetActorNameShow);
});

const Hear<SGuildGetGuildStoreResp> g_storeChanged([](const SGuildGetGuildStoreResp&) {
    GuildFunction::GetGuildStoreItemListReq();
});
const Hear<SGuildGetGuildStoreListResp> g_store([](const SGuildGetGuildStoreListResp& message) {
    GuildManager::SP().GetGuildStoreListResp(message);
});
const Hear<SGuildRemoveToBagFail> g_notTaken([](const SGuildRemoveToBagFail&) {
    ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, std::string(XStringManager::SP().GetString(notTakenText)));
});
const Hear<SGuildDonateEquipResultResp> g_given([](const SGuildDonateEquipResultResp& message) {
    if (message.result > 0)
        BagFunction::QueryItem();
});

} // namespace

} // namespace client
