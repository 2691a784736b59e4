// A client without windows: signs in over a line of its own, enters the world with the first character of its account,
// a new one if need be, and shows others where a client would show them.
#pragma once

#include <map>
#include <optional>
#include <set>

#include "client/protocol/BodyReader.h"
#include "client/protocol/layout/MessageJson.h"
#include "core/EPD.h"
#include "engine/data/Json.h"
#include "protocol/Bag.h"
#include "protocol/Chat.h"
#include "protocol/DealSystem.h"
#include "protocol/Equip.h"
#include "protocol/Logic.h"
#include "protocol/Login.h"
#include "protocol/Loot.h"
#include "protocol/Move.h"
#include "protocol/Skill.h"
#include "protocol/Storage.h"
#include "tests/sandbox/systems/Caller.h"

namespace sandbox {

// Keeps a picture of the world made from the server's messages: Hear finds the kind of a message,
// and the Take for that kind changes the fields below. Between messages Step moves everything
// along by itself, as a client would. Tests send requests and then read these fields, which may
// lag behind the server until the next Step.
class Traveller : public Caller {
public:
    using Vector2 = engine::Vector2;

    // Something in sight, or a drop. It is at position and on its way to goal; when the two are
    // equal, it stands still.
    struct Shown {
        std::string name;
        Vector2 position{0};
        Vector2 goal{0};
        std::map<int, uint32_t> properties; // as they came, by EPD
        // Properties hold raw 32 bits, and for this one they are those of a float: 0x40A00000 is
        // 5. It throws if the property hasn't come, so Step asks for it first.
        float Speed() const { return std::bit_cast<float>(properties.at(client::EPD::PROP_CREATURE_MOVEONESLOTTIME)); }
    };

    struct Pile {
        int id = 0;
        int count = 0;
        bool operator==(const Pile&) const = default;
    };

    struct Line {
        int channel = 0; // 0 is a whisper
        std::string sender;
        std::string text;
    };

    // With another player.
    struct Trade {
        // Counts add up when a pile is laid down in several goes. A pile that comes down to zero
        // is erased, so an empty map means that nothing is on offer.
        std::map<uint64_t, int> things; // how many of each pile the other one has laid down
        // The first is his own lock. Neither has an initialiser: trade.emplace() value-initialises
        // the struct, and so both begin as false.
        bool isLocked, isOtherLocked;
    };

    // Starts a chain that goes on by itself while messages are received: the password brings the
    // list of characters, then one is created if there is none, then the login, then the scene.
    // The account's name depends on the number alone, so a second Traveller with the same number
    // comes back to the same character.
    Traveller(GameServer& server, uint32_t number) : Caller(server), m_number(number) {
        std::string account = fmt::format("traveller {}", number);
        Send(client::CLoginCheckPassword{.accountName = account, .rawSrvId = 1});
    }

    // Sets off at once, without waiting for the server to agree; if it doesn't, SLogicSetAvatarPos
    // puts him back. The y of a Vector2 is the z of the messages.
    void WalkTo(Vector2 target) {
        goal = target;
        Send(client::CMoveMoveTo{
            .srcX = position.x, .srcZ = position.y, .tarX = goal.x, .tarZ = goal.y, .sceneId = place});
    }
    // The goal has to become the position, or Step would walk on after the server was told that he
    // stands.
    void Stop() {
        goal = position;
        Send(client::CMoveStop{.x = position.x, .z = position.y, .sceneId = place});
    }
    // Casting ends a walk, too. The place sent along is his own, whatever the target is.
    void Cast(uint16_t skill, uint64_t target) {
        goal = position;
        Send(client::CSkillUseSkill{
            .skillID = skill, .handle = target, .targetXAxis = position.x, .targetYAxis = position.y});
    }

    // What has arrived, and then so much time.
    void Step(double seconds) {
        // Comes first, so that goals which have just arrived already count for this stretch of
        // time.
        Receive();
        auto time = static_cast<float>(seconds);
        // He walks 5 a second: half a second brings him 2.5 further, or to his goal if that is
        // nearer.
        Advance(position, goal, 5 * time);
        for (auto& [handle, one] : shown) {
            // Those whose speed hasn't come stay where they are until a message places them
            // elsewhere.
            if (one.properties.contains(client::EPD::PROP_CREATURE_MOVEONESLOTTIME))
                Advance(one.position, one.goal, one.Speed() * time);
        }
    }

    // The dead stay in shown until they disappear, so they have to be passed over here. Of several
    // with one name, the lowest handle is found; 0 means nobody.
    uint64_t FindShown(const std::string& name) const {
        for (const auto& [handle, one] : shown) {
            if (one.name == name && !dead.contains(handle))
                return handle;
        }
        return 0;
    }
    // One entry for each pile, in the order of their series and not of their ids. Two piles of one
    // item give its number twice, which tests with ElementsAre depend on.
    std::vector<int> Carries() const { // numbers of items
        std::vector<int> ids;
        for (const auto& [series, pile] : bag)
            ids.push_back(pile.id);
        return ids;
    }
    // A property that hasn't come counts as 0. Values are widened from unsigned, so large ones
    // don't turn negative.
    int64_t Own(int property) const { return properties.contains(property) ? properties.at(property) : 0; }

    // The latest message of a kind; empty before the first.
    template <class Message>
    engine::Json Last() const {
        // Hear keeps the fields of all kinds, even those without a Take, so a test can ask for
        // SDealSystemsDealRefused although nothing here handles it.
        auto found = m_latest.find({Message::messageId.systemId, Message::messageId.subType});
        if (found == m_latest.end())
            return {};
        const auto* layout = client::MessageLayout::Find('S', found->first.first, found->first.second);
        return *engine::ReadJson(client::FieldsToText(*layout, found->second, client::Secrets::Show));
    }

    uint32_t Account() const { return m_account; }

    uint64_t self = 0;
    uint16_t place = 0;
    Vector2 position{0};
    Vector2 goal{0};
    std::map<int, uint32_t> properties;
    std::map<uint64_t, Shown> shown;
    // Of a Shown, drops use the position and properties[0], which holds the number of the item;
    // the name stays empty.
    std::map<uint64_t, Shown> drops;
    // Handles, which outlast the entries in shown.
    std::set<uint64_t> dead;
    // By series. What he wears is not in the bag: putting it on erases it here.
    std::map<uint64_t, Pile> bag, bank;
    std::set<int> skills; // that he may use
    // Taken from the list that comes on entering a scene, and not counted again afterwards.
    int people = 0;
    int timesPutBack = 0;
    int64_t damageDone = 0;
    std::vector<std::string> told;
    std::vector<Line> chat;
    // The latest one. It stays after the answer and the next request overwrites it, so a test that
    // needs an earlier asker has to save the handle.
    uint64_t tradeAsker = 0; // who has asked for a trade
    // Set from the start of a trade until it is cancelled or complete. The messages about things
    // and locks expect it to be there.
    std::optional<Trade> trade;

private:
    // Goes at most step towards the goal and doesn't overshoot. From (0, 0) to (6, 8) it is 10, so
    // a step of 2.5 leads to (1.5, 2). Standing on the goal gives left = 0, which takes the first
    // branch and so isn't divided by.
    static void Advance(Vector2& position, Vector2 goal, float step) {
        Vector2 way = goal - position;
        float left = glm::length(way);
        position = left <= step ? goal : position + way * (step / left);
    }

    // Reads records of six bytes: two for the id, four for the value. They are packed without
    // padding, hence the memcpy. Properties that aren't in the block keep their values, so it
    // serves for full sets and for changes alike. Of 13 bytes it reads two records and leaves the
    // last byte.
    static void Read(std::map<int, uint32_t>& properties, std::span<const uint8_t> block) {
        for (; block.size() >= 6; block = block.subspan(6)) {
            uint16_t id;
            uint32_t value;
            std::memcpy(&id, block.data(), sizeof id);
            std::memcpy(&value, block.data() + sizeof id, sizeof value);
            properties[id] = value;
        }
    }

    void Hear(uint8_t system, uint8_t type, std::span<const uint8_t> fields) override {
        // Copied before any Take runs, so that the latest message is kept whether or not it is
        // handled.
        m_latest[{system, type}].assign(fields.begin(), fields.end());
        (Hear<client::SLoginRetActors>(system, type, fields) ||
         Hear<client::SLoginRetCreateActor>(system, type, fields) ||
         Hear<client::SLogicSelfCreate>(system, type, fields) || Hear<client::SLogicEnterScene>(system, type, fields) ||
         Hear<client::SLogicEntityAppear>(system, type, fields) ||
         Hear<client::SLogicEntityDisappear>(system, type, fields) ||
         Hear<client::SLogicEntityMove>(system, type, fields) || Hear<client::SLogicEntityStop>(system, type, fields) ||
         Hear<client::SLogicActorTransport>(system, type, fields) ||
         Hear<client::SLogicSetAvatarPos>(system, type, fields) ||
         Hear<client::SLogicAvatarProps>(system, type, fields) ||
         Hear<client::SLogicEntityPropsChanged>(system, type, fields) ||
         Hear<client::SLogicEntityDie>(system, type, fields) || Hear<client::SLootDropItem>(system, type, fields) ||
         Hear<client::SLootDelDropItem>(system, type, fields) || Hear<client::SBagAddItem>(system, type, fields) ||
         Hear<client::SBagDelItem>(system, type, fields) || Hear<client::SBagitemCountChange>(system, type, fields) ||
         Hear<client::SEquipsTakeOnEquip>(system, type, fields) ||
         Hear<client::SStorageInitStorage>(system, type, fields) ||
         Hear<client::SStorageStorageAddItem>(system, type, fields) ||
         Hear<client::SStorageStorageDelItem>(system, type, fields) ||
         Hear<client::SStoragesendItemChange>(system, type, fields) ||
         Hear<client::SBagInitBag>(system, type, fields) || Hear<client::SSkillInitPlayerSkill>(system, type, fields) ||
         Hear<client::SSkillActiveSkill>(system, type, fields) ||
         Hear<client::SSkillDamageToTargetByAvator>(system, type, fields) ||
         Hear<client::SChatSystemMsg>(system, type, fields) || Hear<client::SChatChatContent>(system, type, fields) ||
         Hear<client::SChatPrivateChat>(system, type, fields) ||
         Hear<client::SDealSystemsDealRequest>(system, type, fields) ||
         Hear<client::SDealSystemsStartDeal>(system, type, fields) ||
         Hear<client::SDealSystemsTargetAddDealItem>(system, type, fields) ||
         Hear<client::SDealSystemsTargetDeleteDealItem>(system, type, fields) ||
         Hear<client::SDealSystemsLockDeal>(system, type, fields) ||
         Hear<client::SDealSystemsDealCanceled>(system, type, fields) ||
         Hear<client::SDealSystemsDealComplete>(system, type, fields));
    }
    // Compares the numbers before it reads, so that fields aren't parsed by the layout of another
    // message. True ends the chain of || above; a new kind of message needs both a Take of its own
    // and a link in that chain.
    template <class Message>
    bool Hear(uint8_t system, uint8_t type, std::span<const uint8_t> fields) {
        if (Message::messageId.systemId != system || Message::messageId.subType != type)
            return false;
        client::BodyReader reader(fields);
        Take(reader.Read<Message>());
        return true;
    }

    void Take(const client::SLoginRetActors& message) {
        // Has to be kept now: the answer to creating a character brings no account that is read
        // here, and the login after it needs one.
        m_account = message.accoundId;
        std::string name = fmt::format("Newcomer {}", m_number);
        if (message.actorList.empty())
            Send(client::CLoginCreateActor{.actorName = name, .vocation = 1});
        else
            Send(client::CLogicLogin{.accountID = m_account, .actorid = message.actorList[0].actorid});
    }
    void Take(const client::SLoginRetCreateActor& message) {
        Send(client::CLogicLogin{.accountID = m_account, .actorid = message.actorId});
    }
    void Take(const client::SLogicSelfCreate& message) {
        self = message.entityHandle;
        Read(properties, message.properties);
    }
    void Take(const client::SLogicEnterScene& message) {
        place = message.sceneId;
        // The old goal belongs to the scene he has left, and so do the others and the drops
        // cleared below; without this he would walk on towards it.
        position = goal = {message.x, message.y};
        people = static_cast<int>(message.npcList.size());
        shown.clear();
        drops.clear();
        Send(client::CLogicC2SSendSenceDoneOver{.SceneId = place});
    }
    void Take(const client::SLogicEntityAppear& message) {
        Shown& one = shown[message.entityHandle];
        // Replaces the whole entry, so that a handle seen before doesn't keep its old properties.
        // Position and goal are equal: it stands.
        one = {std::string(message.entityName), {message.posX, message.posY}, {message.posX, message.posY}, {}};
        Read(one.properties, message.properties);
    }
    void Take(const client::SLogicEntityDisappear& message) { shown.erase(message.entityHandle); }
    void Take(const client::SLogicEntityMove& message) {
        // Throws for a handle that hasn't appeared, so a server that moves someone unseen doesn't
        // go unnoticed.
        Shown& one = shown.at(message.handle);
        // Small differences from his own reckoning are let be. At (10, 0), a message saying (11.5,
        // 0) changes nothing, while (13, 0) moves the position there.
        if (glm::length(one.position - Vector2(message.curX, message.curY)) > 2)
            one.position = {message.curX, message.curY};
        one.goal = {message.posX, message.posY};
    }
    // Changes the goal alone: the rest of the way is still walked, not jumped.
    void Take(const client::SLogicEntityStop& message) { shown.at(message.handle).goal = {message.posX, message.posY}; }
    void Take(const client::SLogicActorTransport& message) {
        Shown& one = shown.at(message.handle);
        one.position = one.goal = {message.x, message.y};
    }
    void Take(const client::SLogicSetAvatarPos& message) {
        // The goal goes with the position, which ends the walk that was refused.
        position = goal = {message.posX, message.posY};
        ++timesPutBack;
    }
    void Take(const client::SLogicAvatarProps& message) { Read(properties, message.props); }
    void Take(const client::SLogicEntityPropsChanged& message) {
        Read(shown.at(message.entityHandle).properties, message.properties);
    }
    void Take(const client::SLogicEntityDie& message) { dead.insert(message.entityHandle); }
    void Take(const client::SLootDropItem& message) {
        drops[message.ItemHandle].position = {message.posX, message.posY};
        drops[message.ItemHandle].properties[0] = message.ItemID;
    }
    void Take(const client::SLootDelDropItem& message) { drops.erase(message.ItemHandle); }
    // The record of an item, the same for bag, bank and trade: the series in bytes 0 to 7, the id
    // at 8, the count at 66, so it needs at least 68 bytes. A series that is already in the box is
    // overwritten.
    static void TakeItem(std::map<uint64_t, Pile>& box, std::span<const uint8_t> record) {
        uint64_t series;
        uint16_t id, count;
        std::memcpy(&series, record.data(), sizeof series);
        std::memcpy(&id, record.data() + 8, sizeof id);
        std::memcpy(&count, record.data() + 66, sizeof count);
        box[series] = {id, count};
    }
    void Take(const client::SBagAddItem& message) { TakeItem(bag, message.userItemData); }
    void Take(const client::SBagInitBag& message) {
        // The message lists the whole bag, so piles it doesn't name must go.
        bag.clear();
        for (const auto& item : message.ItemArr)
            TakeItem(bag, item.data);
    }
    void Take(const client::SBagDelItem& message) { bag.erase(message.itemGuid); }
    void Take(const client::SBagitemCountChange& message) { bag.at(message.guid).count = message.newCount; }
    void Take(const client::SEquipsTakeOnEquip& message) { bag.erase(message.ItemHandle); }
    void Take(const client::SStorageInitStorage& message) {
        for (const auto& item : message.ItemArr)
            TakeItem(bank, item.userItemData);
    }
    void Take(const client::SStorageStorageAddItem& message) { TakeItem(bank, message.userItemData); }
    void Take(const client::SStorageStorageDelItem& message) { bank.erase(message.ItemGuid); }
    void Take(const client::SStoragesendItemChange& message) {
        bank.at(static_cast<uint64_t>(message.guid)).count = message.count;
    }
    void Take(const client::SSkillInitPlayerSkill& message) {
        for (const auto& skill : message.skillData) {
            if (skill.isActive)
                skills.insert(skill.skillID);
        }
    }
    void Take(const client::SSkillActiveSkill& message) { skills.insert(message.skillID); }
    void Take(const client::SSkillDamageToTargetByAvator& message) { damageDone += message.damage; }
    void Take(const client::SChatSystemMsg& message) { told.emplace_back(message.massage); }
    void Take(const client::SChatChatContent& message) {
        chat.push_back({message.ChannelID, std::string(message.PlayerName), std::string(message.ChatContent)});
    }
    void Take(const client::SChatPrivateChat& message) {
        chat.push_back({0, std::string(message.PlayerName), std::string(message.Content)});
    }
    void Take(const client::SDealSystemsDealRequest& message) { tradeAsker = message.handle; }
    void Take(const client::SDealSystemsStartDeal&) { trade.emplace(); }
    void Take(const client::SDealSystemsTargetAddDealItem& message) {
        // A box for one record, so that TakeItem can read it; its count is then added to what
        // already lies there: 3 and 2 make 5.
        std::map<uint64_t, Pile> added;
        TakeItem(added, message.userItemData);
        trade->things[added.begin()->first] += added.begin()->second.count;
    }
    void Take(const client::SDealSystemsTargetDeleteDealItem& message) {
        std::map<uint64_t, Pile> taken;
        TakeItem(taken, message.userItemData);
        // The message tells how many are taken back, not how many remain.
        if ((trade->things[taken.begin()->first] -= taken.begin()->second.count) == 0)
            trade->things.erase(taken.begin()->first);
    }
    void Take(const client::SDealSystemsLockDeal& message) {
        trade->isLocked = message.sMeLockDeal;
        trade->isOtherLocked = message.sOtherLockDeal;
    }
    void Take(const client::SDealSystemsDealCanceled&) { trade.reset(); }
    void Take(const client::SDealSystemsDealComplete&) { trade.reset(); }

    uint32_t m_number;
    uint32_t m_account = 0;
    std::map<std::pair<uint8_t, uint8_t>, std::vector<uint8_t>> m_latest; // by system and type
};

} // namespace sandbox
