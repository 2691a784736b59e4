#include "client/resources/ResourceManager.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/core/pools/PoolManager.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/AssetNodeManager.h"
#include "engine/base/ThreadPool.h"
#include "engine/base/Unicode.h"

namespace client {

namespace {

std::vector<void (*)()> g_clearPools;

} // namespace

IResourceLoader& ResourceManager::Loader() {
    static AssetLoader loader;
    return loader;
}

std::string ResourceManager::Complete(std::string_view fileName) {
    std::string name(fileName);
    return name.ends_with(AssetExt) ? name : name + AssetExt;
}

void ResourceManager::LoadConfig(std::function<void(bool)> callback) {
    RunOnMainThread([callback = std::move(callback)] {
        bool success = Loader().LoadConfig();
        if (callback)
            callback(success);
    });
}

void ResourceManager::LoadObjectsType(std::string_view type, std::function<void(std::vector<Object*>)> callback) {
    Loader().LoadObjectsType(type, std::move(callback));
}

SceneObject* ResourceManager::LoadTemplate(std::string_view fileName, AssetLoadType loadType) {
    std::string name = Complete(fileName);
    SceneObject* loaded = Loader().LoadTemplate(name, loadType);
    Loader().UpdateAssetNode(loaded, name);
    return loaded;
}

Object* ResourceManager::LoadObject(std::string_view fileName, AssetLoadType loadType) {
    std::string name = Complete(fileName);
    Object* loaded = Loader().LoadObject(name, loadType);
    Loader().UpdateAssetNode(loaded, name);
    return loaded;
}

bool ResourceManager::LoadTemplateAsync(std::string_view fileName, std::function<void(SceneObject*)> callback,
                                        AssetLoadType loadType) {
    std::string name = Complete(fileName);
    auto arrived = [name, callback = std::move(callback)](SceneObject* loaded) {
        Loader().UpdateAssetNode(loaded, name);
        if (callback)
            callback(loaded);
    };
    return Loader().LoadTemplateAsync(name, std::move(arrived), loadType);
}

bool ResourceManager::LoadObjectAsync(std::string_view fileName, std::function<void(Object*)> callback,
                                      AssetLoadType loadType) {
    std::string name = Complete(fileName);
    auto arrived = [name, callback = std::move(callback)](Object* loaded) {
        Loader().UpdateAssetNode(loaded, name);
        if (callback)
            callback(loaded);
    };
    return Loader().LoadObjectAsync(name, std::move(arrived), loadType);
}

bool ResourceManager::LoadSceneAsync(std::string_view fileName, std::function<void(std::string)> callback,
                                     AssetLoadType loadType) {
    return Loader().LoadSceneAsync(Complete(fileName), std::move(callback), loadType);
}

bool ResourceManager::LoadObjectsAsync(std::string_view fileName, std::function<void(std::vector<Object*>)> callback) {
    return Loader().LoadObjectsAsync(Complete(fileName), std::move(callback));
}

Object* ResourceManager::GetAssetObject(std::string_view fileName) {
    return Loader().GetObject(Complete(fileName));
}

AssetData* ResourceManager::FindAssetData(std::string_view fileName) {
    return AssetLoader::FindAssetData(Lowered(Complete(fileName)));
}

SceneObject* ResourceManager::CloneTemplate(const SceneObject* templateObject) {
    if (!templateObject || templateObject->IsDestroyed())
        return nullptr;
    return CloneWithLife(*templateObject); // one of its components counts the copies
}

void ResourceManager::OnDestroyObject(std::string_view fileName) {
    Loader().OnDestroyObject(Lowered(Complete(fileName)));
}

void ResourceManager::ReleaseLater(std::string_view fileName) {
    AssetData* data = FindAssetData(fileName);
    if (data && data->LoadType != AssetLoadType::ALT_FOREVER)
        AssetNodeManager::UnloadAsset2Tick(*data);
}

void ResourceManager::Update() {
    AssetLoader::Update();
}

ScenePool::ScenePool(void (*clear)()) {
    g_clearPools.push_back(clear);
}

void ResourceManager::SceneClear() {
    for (void (*clearPool)() : g_clearPools)
        clearPool();
}

} // namespace client
