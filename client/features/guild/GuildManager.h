// What the client knows of the player's guild: its members, the warehouse that they share, and what of his things it
// would take. The server decides; windows, item tips and scripts ask here.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/guild/CheckItem.h"
#include "client/features/guild/GuildStates.h"
#include "client/items/IndexItem.h"
#include "protocol/Guild.h"

namespace client {

class XGameObject;

// A thing in the warehouse. What the guild always offers has no giver.
struct GuildStoreData {
    std::shared_ptr<XUserItem> item;
    uint32_t playerId = 0; // who gave it
    uint8_t nType = 0;     // as the server sends them
    int nMoney = 0;
    std::string playerName;

    static void Describe(ClassBuilder<GuildStoreData>& self);
};

class GuildManager : public XSingleton<GuildManager> {
    DESCRIBED(GuildManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;
    using Member = SGuildMemberListResp::memeberAttr_t;

    GuildManager();
    void Reset(); // another character comes

    // --- Members ---
    void MemberListResp(const SGuildMemberListResp& message);
    const std::vector<Member>& GetMemberList() const { return m_memberList; }
    bool IsMeInGuild() const { return !m_memberList.empty(); }
    std::vector<Member> GetMemberItemByPos(GuildMemberPos pos) const;
    bool isMemOnLine(uint32_t id) const;
    std::string getCutLeaderName() const; // empty without one

    static bool IsMe(uint32_t actorID);
    static bool IsHeInMyGuild(XGameObject* pChar);
    uint8_t GetMeSocial() const; // the player's GuildMemberPos; common for who isn't in the list
    bool IsMeLeader() const;     // or his assistant
    bool IsMeGuildMainLeader() const;

    // --- The warehouse ---
    // It comes in pages of 200 things, the first of which begins it anew.
    void GetGuildStoreListResp(const SGuildGetGuildStoreListResp& message);
    void ReSetShowStoreList();
    // As it is shown: first what the guild always offers, then the gear of its members in the order of a tidy bag.
    const std::vector<GuildStoreData>& ShowDataList() const { return m_showDataList; }
    Item GetStoreData(int index) const; // none beyond the end
    int getStoreLength() const { return static_cast<int>(m_showDataList.size()); }
    static std::vector<int> getGuildDefaultGood(); // the kinds of things that it always offers
    static bool IsDefaultGood(int itemId);
    // What a ticked box leaves over.
    static bool Passes(const XCfgItem& row, GuildStoreCheckFlag filter);

    // While its page is seen, slots and item tips deal with the guild and not with the player's own bank.
    bool IsGuildStoreOpen() const { return m_isGuildStoreOpen; }
    void SetGuildStoreOpen(bool isOpen) { m_isGuildStoreOpen = isOpen; }

    // --- What he could give: unbound gear from his bag that is good enough ---
    struct Floor {
        int equipLevel, quality;
    };
    static std::optional<Floor> GivenFloor(); // none when the tables lack it, and nothing is good enough
    void SetGuildList();                      // looks into his bag again
    IndexItem GetPackData(int index) const;   // without an item beyond the end
    const std::vector<IndexItem>& GetPackDataDic() const { return m_packDataDic; }
    int GetPackCount() const { return static_cast<int>(m_packDataDic.size()); }
    void ClearPackDic() { m_packDataDic.clear(); }
    void UpdatePackItem(const Item& data); // a new record of a thing that is in the list

private:
    void OnGuildCheckUpdate(int box);
    const Member* Me() const;

    std::vector<Member> m_memberList;
    std::map<std::pair<int, size_t>, GuildStoreData> m_storeDataDic; // by page and place
    std::vector<GuildStoreData> m_showDataList;
    std::vector<IndexItem> m_packDataDic;
    bool m_isGuildStoreOpen = false;
};

} // namespace client
