/*
 * Collects the messages of all systems and finds them by number or by name. Each SystemLayout adds
 * a copy of itself to one list, and the first Find builds the index from that list once. Systems
 * made later appear in All but are not found.
 */
#include "client/protocol/layout/MessageLayout.h"

#include <unordered_map>
#include <vector>

namespace client {

namespace {

std::vector<SystemLayout>& Systems() {
    // Made at the first call, so layouts that are built during static initialization find it ready
    // in whatever order they come.
    static std::vector<SystemLayout> systems;
    return systems;
}

uint32_t BodyKey(char sender, uint8_t systemId, uint8_t subType) {
    // Each part has its own bits: 'C' (0x43), system 2 and sub-type 5 give 0x430205.
    return static_cast<uint32_t>(sender) << 16 | static_cast<uint32_t>(systemId) << 8 | subType;
}

struct Index {
    std::unordered_map<uint32_t, const MessageLayout*> byBody;
    std::unordered_map<std::string_view, const MessageLayout*> byName;

    Index() {
        for (const SystemLayout& system : Systems()) {
            for (const MessageLayout& message : system.messages) {
                // The first message of a name stays, as emplace doesn't replace.
                byName.emplace(message.name, &message);
                // Messages of a system behind another are found by name only.
                if (!system.isBehindAnother)
                    byBody.emplace(BodyKey(message.name[0], message.systemId, message.subType), &message);
            }
        }
    }
};

const Index& TheIndex() {
    static const Index index;
    return index;
}

template <class Map, class Key>
const MessageLayout* FindIn(const Map& map, const Key& key) {
    auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}

} // namespace

SystemLayout::SystemLayout(std::string_view name, std::span<const MessageLayout> messages, bool isBehindAnother)
    : name(name), messages(messages), isBehindAnother(isBehindAnother) {
    Systems().push_back(*this);
}

std::span<const SystemLayout> SystemLayout::All() {
    // The view points into the list, and another SystemLayout may move that; don't keep it across
    // one.
    return Systems();
}

const MessageLayout* MessageLayout::Find(char sender, uint8_t systemId, uint8_t subType) {
    return FindIn(TheIndex().byBody, BodyKey(sender, systemId, subType));
}

const MessageLayout* MessageLayout::Find(std::string_view name) {
    return FindIn(TheIndex().byName, name);
}

} // namespace client
