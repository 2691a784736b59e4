// Everything that the client shows or runs comes out of a bundle, and every bundle is asked for here, by its name:
// a prefix for the kind and a number.
//
//     ResourceManager::LoadTemplateAsync(AssetFilePrx::xUipanel + std::to_string(5001), [](SceneObject* window) {
//         SceneObject* copy = ResourceManager::CloneTemplate(window);
//     }, AssetLoadType::ALT_REF);
//
// How requests are answered is told at IResourceLoader.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/resources/AssetData.h"
#include "engine/objects/SceneObject.h"

namespace client {

class IResourceLoader;

// What stands before the number in a bundle's name.
struct AssetFilePrx {
    static inline const std::string xModel = "model/model_";
    static inline const std::string xSceneModel = "scenemodel/scenemodel_";
    static inline const std::string xScenemodelsdata = "scenemodelsdata/scenemodelsdata_";
    static inline const std::string xAudio = "audio/audio_";
    static inline const std::string xEffect = "effect/effect_";
    static inline const std::string xPng = "png/png_";
    static inline const std::string xAssetText = "textasset/textasset"; // all tables, no number
    static inline const std::string xItem = "item/item_";
    static inline const std::string xMaterial = "material/material_";
    static inline const std::string xTemplate = "prefab/prefab_";
    static inline const std::string xScene = "scene/scene_";
    static inline const std::string xScene2D = "scene2d/scene2d_"; // a tile of a painted place
    static inline const std::string xTerrain = "terrain/terrain_";
    static inline const std::string xUiatlas = "uiatlas/uiatlas_";
    static inline const std::string xUipanel = "uipanel/uipanel_";
    static inline const std::string xLuas = "luas"; // no name, but the manifest type of all scripts
};

class ResourceManager {
public:
    static inline const std::string AssetExt = ".asset"; // added to names that lack it

    // First of all: reads the manifest. No bundle can be found before.
    static void LoadConfig(std::function<void(bool)> callback);
    static void LoadObjectsType(std::string_view type, std::function<void(std::vector<Object*>)> callback);

    static SceneObject* LoadTemplate(std::string_view fileName, AssetLoadType loadType);
    static Object* LoadObject(std::string_view fileName, AssetLoadType loadType);

    // False: the request can't be started and is never answered.
    static bool LoadTemplateAsync(std::string_view fileName, std::function<void(SceneObject*)> callback,
                                  AssetLoadType loadType);
    static bool LoadObjectAsync(std::string_view fileName, std::function<void(Object*)> callback,
                                AssetLoadType loadType);
    static bool LoadSceneAsync(std::string_view fileName, std::function<void(std::string)> callback,
                               AssetLoadType loadType);
    static bool LoadObjectsAsync(std::string_view fileName, std::function<void(std::vector<Object*>)> callback);

    // The main object if it was loaded before.
    static Object* GetAssetObject(std::string_view fileName);
    static AssetData* FindAssetData(std::string_view fileName);

    // A copy that keeps the template's bundle open as long as it lives, even if it is never shown.
    static SceneObject* CloneTemplate(const SceneObject* templateObject);
    // Asks for a bundle's release. Nothing happens while copies of it live.
    static void OnDestroyObject(std::string_view fileName);
    // The same in a while, as when the last copy goes: others may wait for the very bundle.
    static void ReleaseLater(std::string_view fileName);

    // Once per frame.
    static void Update();
    // Empties the pools of models and effects; before each scene.
    static void SceneClear();

private:
    static IResourceLoader& Loader();
    static std::string Complete(std::string_view fileName);
};

// A pool that is emptied then: `const ScenePool g_pool(X3dEffect::ClearPool);`
class ScenePool {
public:
    explicit ScenePool(void (*clear)());
};

} // namespace client
