#include "client/boot/StartUpdate.h"

#include "client/boot/ScriptedUpdate.h"

namespace client {

namespace {

std::unique_ptr<IStartUpdate>& Place() {
    static std::unique_ptr<IStartUpdate> update = std::make_unique<ScriptedUpdate>();
    return update;
}

} // namespace

IStartUpdate& IStartUpdate::Instance() {
    return *Place();
}

void IStartUpdate::SetInstance(std::unique_ptr<IStartUpdate> update) {
    Place() = std::move(update);
}

} // namespace client
