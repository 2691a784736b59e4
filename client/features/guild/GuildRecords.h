// The records that GuildManager keeps.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/items/XUserItem.h"

namespace client {

struct SGuildGuildInfoResp;

// The player's guild, as the server last described it.
struct GuildBaseInfo {
    int8_t m_isExist = 0; // 1 is none; only scripts write that
    uint32_t m_rank = 0;
    int8_t m_status = 0; // the player's GuildMemberPos
    int m_leaderID = 0;
    std::string m_guildName;
    uint32_t m_guildID = 0;
    std::string m_leaderName, m_founderName;
    std::string m_innterNotice, m_outerNotice; // for members, and for everybody else
    int8_t m_maxLevel = 0;
    int m_maxMemberCount = 0, m_curMemberCount = 0;
    int m_totalDonation = 0;
    std::string m_chatGroupId;
    int8_t m_yuyinType = 0;
    std::string m_yuyinChannelId, m_yuyinChannelDeclaration;
    int m_zhaojilingNum = 0, m_jijielingNum = 0;
    int m_isAutoJoin = 0; // 1: whoever wants to join is taken in
    int8_t m_titleID = 0;
    std::string m_notice;
    int m_contribute = 0;
    int m_level = 0;
    int m_exp = 0;
    int m_tanheNum = 0; // who want another leader
    int m_leaderLogoutDay = 0;
    int m_joinNeedLevel = 0, m_joinNeedPower = 0;
    int m_guildFund = 0;
    int m_todayMyDonateCoin = 0, m_todayMyDonateYB = 0;

    GuildBaseInfo() = default;
    explicit GuildBaseInfo(const SGuildGuildInfoResp& message);
    static void Describe(ClassBuilder<GuildBaseInfo>& self);
};

// A thing in the warehouse. What the guild always offers has no giver.
struct GuildStoreData {
    std::shared_ptr<XUserItem> item;
    uint32_t playerId = 0; // who gave it
    uint8_t nType = 0;     // as the server sends them
    int nMoney = 0;
    std::string playerName;

    static void Describe(ClassBuilder<GuildStoreData>& self);
};

// Who has just joined and waits to be greeted.
struct MemberNode {
    std::string Name;
    int Vocat = 0;
    int Circle = 0, Level = 0;
    int FightValue = 0;

    static void Describe(ClassBuilder<MemberNode>& self);
};

} // namespace client
