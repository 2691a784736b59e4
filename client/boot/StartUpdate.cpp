#include "client/boot/StartUpdate.h"

#include <stdexcept>

namespace client {

namespace {

std::unique_ptr<IStartUpdate>& Place() {
    static std::unique_ptr<IStartUpdate> update;
    return update;
}

} // namespace

IStartUpdate& IStartUpdate::Instance() {
    if (!Place())
        throw std::logic_error("no update is in place");
    return *Place();
}

void IStartUpdate::SetInstance(std::unique_ptr<IStartUpdate> update) {
    Place() = std::move(update);
}

} // namespace client
