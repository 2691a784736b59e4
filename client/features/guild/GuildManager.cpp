#include "client/features/guild/GuildManager.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/hud/items/ItemFunc.h"
#include "client/ui/services/XBtnListUI.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

[[maybe_unused]] const bool g_joins = [] {
    ask::isGuildStoreOpen.AnswerWith([] { return GuildManager::SP().IsGuildStoreOpen(); });
    ask::guildStoreItem.AnswerWith([](int index) { return Value(GuildManager::SP().GetStoreData(index)); });
    ask::isGuildsOwnGood.AnswerWith(&GuildManager::IsDefaultGood);
    ask::isGuildMemberOnline.AnswerWith([](uint32_t actorId) { return GuildManager::SP().isMemOnLine(actorId); });
    ask::guildLeader.AnswerWith([] {
        std::vector<GuildManager::Member> leaders = GuildManager::SP().GetMemberItemByPos(GuildMemberPos::GuildLeader);
        return leaders.empty() ? 0 : leaders[0].id;
    });
    XUIManager::OnReset(XUIManager::ResetStep::Guild, [] { GuildManager::SP().Reset(); });
    return true;
}();

} // namespace

GuildManager::GuildManager() {
    XEventManager::SP().AddHandler(Unpacked(this, &GuildManager::OnGuildCheckUpdate), {EEvent::Guild_ClickCheckBox});
}

void GuildManager::Reset() {
    m_memberList.clear();
    m_storeDataDic.clear();
    m_showDataList.clear();
    m_packDataDic.clear();
    m_isGuildStoreOpen = false;
}

// --- Members ---

void GuildManager::MemberListResp(const SGuildMemberListResp& message) {
    m_memberList.assign(message.memeberAttr.begin(), message.memeberAttr.end());
    SendEvent(EEvent::MyGuildMemberListUpdate);
}

std::vector<GuildManager::Member> GuildManager::GetMemberItemByPos(GuildMemberPos pos) const {
    std::vector<Member> members;
    std::ranges::copy_if(m_memberList, std::back_inserter(members),
                         [pos](const Member& member) { return member.socialStatus == static_cast<int>(pos); });
    return members;
}

bool GuildManager::isMemOnLine(uint32_t id) const {
    constexpr int online = 1;
    auto member = std::ranges::find(m_memberList, id, &Member::id);
    return member != m_memberList.end() && member->state == online;
}

std::string GuildManager::getCutLeaderName() const {
    std::vector<Member> leaders = GetMemberItemByPos(GuildMemberPos::GuildLeader);
    return leaders.empty() ? std::string() : std::string(leaders[0].name);
}

bool GuildManager::IsMe(uint32_t actorID) {
    XMainPlayer* player = XMainPlayer::Get();
    return player && player->DynamicAttrs().GetUInt(EPD::PROP_ENTITY_ID) == actorID;
}

bool GuildManager::IsHeInMyGuild(XGameObject* pChar) {
    XMainPlayer* player = XMainPlayer::Get();
    int guild = player ? player->DynGet(EPD::PROP_ACTOR_GUILD_ID) : 0;
    return pChar && guild != 0 && pChar->DynGet(EPD::PROP_ACTOR_GUILD_ID) == guild;
}

const GuildManager::Member* GuildManager::Me() const {
    auto me = std::ranges::find_if(m_memberList, [](const Member& member) { return IsMe(member.id); });
    return me == m_memberList.end() ? nullptr : &*me;
}

uint8_t GuildManager::GetMeSocial() const {
    const Member* me = Me();
    return me ? me->socialStatus : 0;
}

bool GuildManager::IsMeLeader() const {
    return GetMeSocial() >= static_cast<int>(GuildMemberPos::GuildAssistLeader);
}

bool GuildManager::IsMeGuildMainLeader() const {
    return GetMeSocial() == static_cast<int>(GuildMemberPos::GuildLeader);
}

DESCRIBE_ENUM(GuildMemberPos) {
    MEMBER(GuildCommon);
    MEMBER(GuildQiShiTuanZhang);
    MEMBER(GuildJinWeiDuiZhang);
    MEMBER(GuildDaZhangLao);
    MEMBER(GuildAssistLeader);
    MEMBER(GuildLeader);
}

DESCRIBE_ENUM(EGuildState) {
    MEMBER(InitialGuild);
    MEMBER(CreateGuild);
    MEMBER(AddGuild);
    MEMBER(MyGuildInfo);
    MEMBER(GuildMember);
    MEMBER(GuildCheck);
    MEMBER(GuildEvent);
    MEMBER(GuildStore);
    MEMBER(GuildActivity);
    MEMBER(GuildMatches);
    MEMBER(GuildHall);
    MEMBER(none);
}

DESCRIBE(GuildStoreData) {
    FIELD(item);
    FIELD(playerId);
    FIELD(nType);
    FIELD(nMoney);
    FIELD(playerName);
}

DESCRIBE(GuildManager) {
    METHOD(Sp);
    self.Method<&GuildManager::Sp>("Instance");
    METHOD(Reset);
    METHOD(MemberListResp);
    METHOD(GetMemberList);
    METHOD(IsMeInGuild);
    METHOD(GetMemberItemByPos);
    METHOD(isMemOnLine);
    METHOD(getCutLeaderName);
    METHOD(IsMe);
    METHOD(IsHeInMyGuild);
    METHOD(GetMeSocial);
    METHOD(IsMeLeader);
    METHOD(IsMeGuildMainLeader);
    METHOD(GetGuildStoreListResp);
    METHOD(ReSetShowStoreList);
    METHOD(GetStoreData);
    METHOD(getGuildDefaultGood);
    METHOD(IsGuildStoreOpen);
    METHOD(SetGuildStoreOpen);
    self.Field<&GuildManager::m_isGuildStoreOpen>("m_isGuildStoreOpen");
    METHOD(SetGuildList);
    METHOD(GetPackData);
    METHOD(GetPackDataDic);
    METHOD(GetPackCount);
    METHOD(ClearPackDic);
    METHOD(UpdatePackItem);
}

} // namespace client
