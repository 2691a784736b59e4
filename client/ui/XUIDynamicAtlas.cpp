/*
 * Puts a picture from a separately loaded atlas on a sprite, at once or when the bundle arrives.
 * Both ways end in the same callback, which hands over to LoadCompleted.
 */
#include "client/ui/XUIDynamicAtlas.h"

#include "client/resources/ResourceManager.h"
#include "client/ui/LatestRequest.h"

namespace client {

void XUIDynamicAtlas::SetSprite(Sprite* sprite, int atlasID, const std::string& spriteName, bool resetSize,
                                Callback<void()> onDone) {
    if (!sprite)
        return;
    // Loading may outlast the sprite's interest in this picture, so the callback holds the request
    // instead of the sprite and goes on only if Take still yields a sprite.
    LatestRequest request = LatestRequest::Begin(*sprite);
    auto show = [this, request, spriteName, resetSize, onDone](Object* atlas) {
        if (auto* latest = dynamic_cast<Sprite*>(request.Take()); latest && atlas)
            LoadCompleted(latest, atlas, spriteName, resetSize, onDone);
    };
    // The number is simply appended: atlas 1603 lies in the bundle xUiatlas followed by 1603.
    std::string bundle = AssetFilePrx::xUiatlas + std::to_string(atlasID);
    if (Object* atlas = ResourceManager::GetAssetObject(bundle))
        show(atlas);
    else if (!ResourceManager::LoadObjectAsync(bundle, show, AssetLoadType::ALT_NONE))
        request.Take(); // nobody will answer
}

void XUIDynamicAtlas::LoadCompleted(Sprite* sprite, Object* obj, const std::string& spriteName, bool resetSize,
                                    Callback<void()> onDone) {
    auto* object = dynamic_cast<SceneObject*>(obj);
    if (!sprite || !object)
        return;
    sprite->SetAtlas(object->GetComponent<Atlas>());
    sprite->SetPictureName(spriteName);
    // After the new picture is set, since the size is to be that picture's.
    if (resetSize)
        sprite->TakeOwnSize();
    onDone();
}

void XUIDynamicAtlas::PreLoadAtlas(uint32_t atlasID) {
    // Builds the same bundle name as SetSprite, which can then find the atlas loaded.
    ResourceManager::LoadObjectAsync(AssetFilePrx::xUiatlas + std::to_string(atlasID), {}, AssetLoadType::ALT_NONE);
}

DESCRIBE(XUIDynamicAtlas) {
    METHOD(Sp);
    METHOD(PreLoadAtlas);
    METHOD(GetUIAtlas);
    OVERLOAD(SetSprite, void(XUIDynamicAtlas::*)(Sprite*, int, const std::string&));
    OVERLOAD(SetSprite, void(XUIDynamicAtlas::*)(Sprite*, int, const std::string&, bool, Callback<void()>));
    METHOD(LoadCompleted);
}

} // namespace client
