// A pet at somebody's heels. A tap on it does nothing.
#include "client/world/entities/XCharacter.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgPetEffect.h"

namespace client {

// Wears the effects that the table lists for its kind, on top of what the base class does when it
// appears. A pet without a row gets none here.
class XPetObject : public XCharacter {
    DESCRIBED(XPetObject, XCharacter)

public:
    explicit XPetObject(uint64_t id) : XCharacter(id) { EntityType = EBehaviourType::e_BehaviourType_Npc; }

    // Scripts read the ObjectId under this name; Appear uses it as the key to the table.
    int KindIndex() const { return ObjectId; }

    void Appear() override {
        XCharacter::Appear();
        if (const XCfgPetEffect* row = XCfgPetEffectMgr::SP().GetConfig(KindIndex()))
            WearEffects(row->BindId(), row->EffectId());
    }
};

namespace {

const EntityKind<XPetObject> g_pets(tagEntityType::enPet);

} // namespace

DESCRIBE(XPetObject) {
    self.Property<&XPetObject::KindIndex>("KindIndex");
}

} // namespace client
