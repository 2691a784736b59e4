// A trap on the ground: it bears no name, and whom it hurts is the server's business.
#include "client/world/entities/XObjectManager.h"

namespace client {

class XTrap : public XGameObject {
    DESCRIBED(XTrap, XGameObject)

public:
    explicit XTrap(uint64_t handle) : XGameObject(handle) { EntityType = EBehaviourType::e_BehaviourType_Trap; }

    void OnModelLoaded() override {
        XGameObject::OnModelLoaded();
        Trigger(EAvatarEvent::evtShowBlood, false);
        Trigger(EAvatarEvent::evtShowName, false);
    }
};

namespace {

const EntityKind<XTrap> g_traps(tagEntityType::enTrap);

} // namespace

DESCRIBE(XTrap) {}

} // namespace client
