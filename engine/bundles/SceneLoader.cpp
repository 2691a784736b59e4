/*
 * Swaps the running scene for a copy of one that lies in an open bundle. A load is handed to the
 * main thread, which looks the scene up, copies its tree and lets the copy's children go as roots
 * of the new scene. The asset keeps its own tree and can be loaded again.
 */
#include "engine/bundles/SceneLoader.h"

#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

std::string g_currentName;
int g_loadCount = 0;

void LoadNow(const std::string& name, const Answer<bool>& answer) {
    SceneAsset* scene = Bundle::FindObject<SceneAsset>(name);
    if (!scene || !scene->root) {
        LogError("there is no scene {} in the open bundles", name);
        answer.Give(false);
        return;
    }
    g_currentName = name; // whoever hears of the load asks for it
    ++g_loadCount;
    Scene::Replace([scene] {
        // Copied as one tree, so that its parts find each other; they come to life when they reach the scene.
        scene->root->SetActive(false);
        SceneObject* whole = Copy(*scene->root);
        // The first child each time, as letting it go shortens the list.
        while (whole->ChildCount() > 0)
            whole->Child(0)->SetParentKeepLocal(nullptr);
        whole->Destroy();
    });
    answer.Give(true);
}

const AssetKind g_scene("scene", ClassOf<SceneAsset>(), nullptr,
                        [](BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void>) -> Object* {
                            auto* scene = new SceneAsset;
                            scene->name = context.ObjectName();
                            scene->root = ReadTemplateBytes(bytes, context);
                            return scene;
                        });

} // namespace

SceneAsset::~SceneAsset() {
    // The tree belongs to the asset; scenes made from it are copies and stay.
    if (root)
        root->Destroy();
}

Answer<bool> SceneLoader::Load(std::string_view name) {
    Answer<bool> answer;
    // The name is copied, since the caller's text may be gone when this runs.
    RunOnMainThread([name = std::string(name), answer] { LoadNow(name, answer); });
    return answer;
}

const std::string& SceneLoader::CurrentName() {
    return g_currentName;
}
int SceneLoader::LoadCount() {
    return g_loadCount;
}

DESCRIBE(SceneAsset) {
    FIELD(name);
    FIELD(root);
}

} // namespace engine
