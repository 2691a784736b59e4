// Who makes bodies and what floats beside them. None as long as nobody can show any.
#pragma once

#include <memory>

#include "client/core/Question.h"
#include "engine/objects/Callback.h"

namespace client {

enum class EBehaviourType;
class IAvatarListener;
class IBody;
class IMagicObject;

namespace ask {

// It goes when its owner lets go of it.
inline constinit Question<std::shared_ptr<IBody>(EBehaviourType entityType, IAvatarListener* listener)> newBody{
    "newBody"};
// It calls back once its model floats.
inline constinit Question<std::unique_ptr<IMagicObject>(int magicId, Callback<void()> loaded)> newMagicObject{
    "newMagicObject"};

} // namespace ask

} // namespace client
