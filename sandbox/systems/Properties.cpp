/*
 * Gathers the functions that write a player's private attributes: constructors enter their objects
 * in one list, AddAll runs those whose bits match the changes, and Tell runs its own and sends the
 * result.
 */
#include "sandbox/systems/Properties.h"

#include "protocol/Logic.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

constexpr uint32_t comes = 1u << 31; // no change of its own: set only when he is told everything

// Built on first use, so it exists for constructors in other files, whatever order those are
// initialized in.
std::vector<const OwnProperties*>& All() {
    static std::vector<const OwnProperties*> all;
    return all;
}

} // namespace

OwnProperties::OwnProperties(uint32_t changes, Function add) : m_changes(changes | comes), m_add(add) {
    All().push_back(this);
}

void OwnProperties::AddAll(const Player& player, uint32_t changes, Properties& properties) {
    for (const OwnProperties* own : All()) {
        if (changes & own->m_changes)
            own->m_add(player, properties);
    }
}

void OwnProperties::Tell(const Player& player) const {
    Session* session = Session::Of(player);
    if (!session)
        return;
    Properties properties;
    m_add(player, properties);
    session->Send(client::SLogicAvatarProps{.props = properties.Bytes()});
}

} // namespace sandbox
