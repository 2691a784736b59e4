// Shows pictures of atlases that are no part of a window: each lies in a bundle of its own and is fetched when needed.
#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XUIDynamicAtlas : public XSingleton<XUIDynamicAtlas> {
    DESCRIBED(XUIDynamicAtlas, Object)

public:
    // At once when the atlas is there already. With `resetSize` the sprite takes the picture's own size. An atlas that
    // can't be had leaves it as it is and calls nobody.
    void SetSprite(Sprite* sprite, int atlasID, const std::string& spriteName) {
        SetSprite(sprite, atlasID, spriteName, false, {});
    }
    void SetSprite(Sprite* sprite, int atlasID, const std::string& spriteName, bool resetSize, Callback<void()> onDone);
    // The atlas stands on `obj`.
    void LoadCompleted(Sprite* sprite, Object* obj, const std::string& spriteName, bool resetSize,
                       Callback<void()> onDone);

    // So that it is there when the first picture is asked for.
    void PreLoadAtlas(uint32_t atlasID);
    // Always none: whoever asks goes on without it.
    Atlas* GetUIAtlas(uint32_t atlasID) { return nullptr; }
};

} // namespace client
