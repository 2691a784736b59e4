// What other players want of this one: a trade, or to be in one team or guild. The status bar shows that somebody asks,
// and keeps the prompt until it is tapped. Scripts may collect prompts in a list here instead; offers to trade are
// refused there when nobody has answered them in time.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/Routine.h"

namespace client {

class XMsgManager : public XSingleton<XMsgManager> {
    DESCRIBED(XMsgManager, Object)

public:
    enum class MsgItemType {
        InviteJoinTeam = 0,
        ApplyJoinTeam = 1,
        DealMsg = 2,
        GuildApply = 3,
        InviteJoinTeamFuben = 4
    };

    // Somebody's prompt. Each constructor fills the fields that it names.
    struct MsgItem {
        using Type = MsgItemType;
        MsgItem(Type type, std::string name, std::string fubenName)
            : m_msgType(type), m_name(std::move(name)), m_fubenName(std::move(fubenName)) {}
        MsgItem(Type type, std::string name) : m_msgType(type), m_name(std::move(name)) {}
        MsgItem(Type type, uint32_t actorID) : m_msgType(type), m_actorID(actorID) {}
        MsgItem(Type type, uint32_t actorID, std::string name, uint8_t level, uint8_t circle)
            : m_msgType(type), m_name(std::move(name)), m_actorID(actorID), m_level(level), m_circle(circle) {}
        MsgItem(Type type, std::string name, uint64_t handle, uint32_t actorID)
            : m_msgType(type), m_name(std::move(name)), m_actorID(actorID), m_handle(handle) {}
        MsgItem(Type type, uint32_t actorID, std::string name, int64_t time)
            : m_addTime(time), m_msgType(type), m_name(std::move(name)), m_actorID(actorID) {}

        int64_t m_addTime = 0; // a ticket of the device's clock
        MsgItemType m_msgType;
        std::string m_name;
        uint32_t m_actorID = 0;
        uint64_t m_handle = 0; // of who offers a trade, by which he is answered
        uint8_t m_level = 0, m_circle = 0;
        std::string m_fubenName;

        static void Describe(ClassBuilder<MsgItem>& self);
    };
    using Item = std::shared_ptr<MsgItem>;

    static constexpr int64_t DEAL_MSG_VALID_TIME = 2; // seconds

    XMsgManager();
    static XMsgManager& Instance() { return SP(); }

    // --- Somebody asks ---
    void InviteDeal(uint64_t actorHandle, const std::string& name);
    void InviteJoinTeam(const std::string& name);
    void ApplyJoinTeam(uint32_t actorID, const std::string& name, uint8_t level, uint8_t circle);
    void ApplyJoinGuild(const std::string& name, uint64_t handle, uint32_t id);

    // --- The list of the scripts ---
    std::vector<Item> m_msgList; // the oldest first
    std::vector<Item> GetMsgItemList() const { return m_msgList; }
    void RemoveItem(const Item& item);
    void RemoveAll();
    void ShowMsg(); // the first one; all others are dropped
    void ShowCenterMsg();

private:
    Routine WatchTime();
    void RefuseLateDeals();

    bool m_bNeedCheckMsg = true;
};

} // namespace client
