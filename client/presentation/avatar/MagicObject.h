// What avatars need of the magic object that floats beside a character.
#pragma once

#include <memory>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"

namespace client {

class IMagicObject {
public:
    virtual ~IMagicObject() = default; // with all that it shows

    virtual void SetTargetPos(const Vector3& position) = 0; // where its owner is
    virtual void SetMoveSpeed(float speed) = 0;
    virtual void doLevelLoaded() = 0; // there is another ground below it
    virtual void Breathe() = 0;
    virtual bool Visible() const = 0;
    virtual void SetVisible(bool visible) = 0;
};

} // namespace client
