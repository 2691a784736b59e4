/*
 * Gives an actor of a story his model and calls the story's hooks once the model and the head have
 * loaded.
 */
#include "client/world/entities/actors/XStoryMan.h"

namespace client {

XStoryMan::XStoryMan() : XCharacter(0) {
    ObjectType = tagEntityType::enStoryMan;
}

std::unique_ptr<XStoryMan> XStoryMan::Create(uint32_t modelId) {
    auto man = std::make_unique<XStoryMan>();
    man->SetModelID(modelId);
    // Set by hand, because no message of the server comes for him.
    man->IsServerInit = true;
    return man;
}

void XStoryMan::OnModelLoaded() {
    XCharacter::OnModelLoaded();
    // The hook comes last, after the base class has done its part.
    OnModelLoadHook();
}

void XStoryMan::OnObjectHeadLoaded() {
    XCharacter::OnObjectHeadLoaded();
    OnObjectHeadLoadHook();
}

void XStoryMan::Speaking(int textId) {
    Trigger(EAvatarEvent::evtMonsterSpeaking, textId);
}

DESCRIBE(XStoryMan) {
    FIELD(OnModelLoadHook);
    FIELD(OnObjectHeadLoadHook);
    METHOD(Speaking);
}

} // namespace client
