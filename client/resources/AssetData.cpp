/*
 * Opens one bundle, hands out its objects and closes it again. Objects that were taken are
 * remembered by name, and LoadObject looks there before it asks the bundle. Each held dependency
 * counts its holders in m_users; OnUnload refuses while that count or the node's is above zero,
 * and ReleaseDependencies makes up for a refused unload.
 */
#include "client/resources/AssetData.h"

#include "client/core/Helper.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/DamagedBundles.h"
#include "client/resources/LoadTasks.h"
#include "client/resources/ResourceFolders.h"
#include "engine/objects/SceneObject.h"

namespace client {

Object* AssetData::GetLoadedObject() const {
    auto found = m_DicLoadedObject.find(ObjName);
    return Bundle && found != m_DicLoadedObject.end() ? found->second.Get() : nullptr;
}

bool AssetData::LoadBundle() {
    if (!Bundle) {
        Bundle = engine::Bundle::Load(GetAssetPath());
        // The second place is only looked up when the first gave no bundle; an empty path skips
        // the attempt.
        if (std::string copy = Bundle ? "" : FindPackagedCopy(*this); !copy.empty())
            Bundle = engine::Bundle::Load(copy);
        if (Bundle)
            ask::checkBundle(*this);
    }
    return static_cast<bool>(Bundle);
}

void AssetData::HoldDependencies() {
    // A second call must not count this user twice.
    if (!m_held.empty())
        return;
    m_held = DependFiles;
    for (AssetData* dependency : m_held)
        ++dependency->m_users;
}

void AssetData::ReleaseDependencies() {
    // The list is emptied first, so a repeated call releases nothing twice.
    for (AssetData* dependency : std::exchange(m_held, {})) {
        if (--dependency->m_users == 0 && dependency->m_unloadWhenUnused)
            AssetNodeManager::UnloadAsset2Tick(*dependency);
    }
}

Object* AssetData::LoadObject(const ClassInfo& kind) {
    if (!Bundle)
        return nullptr;
    Object* object = GetLoadedObject();
    if (!object) {
        // Asked for as any Object, so it is remembered whatever its class; a wrong kind only makes
        // this call return null.
        object = Bundle->Get(ObjName, ClassOf<Object>());
        if (object)
            AddLoadedObject(ObjName, object);
    }
    return object && object->Class().IsA(kind) ? object : nullptr;
}

std::vector<Object*> AssetData::LoadObjects(const ClassInfo& kind) {
    std::vector<Object*> objects = Bundle ? Bundle->GetAll(kind) : std::vector<Object*>();
    if (!objects.empty())
        m_DicLoadedObject.clear();
    for (Object* object : objects)
        AddLoadedObject(GetField(*object, "name").ToText(), object);
    return objects;
}

void AssetData::OnUnloadAsset() {
    for (const auto& [name, object] : std::exchange(m_DicLoadedObject, {})) {
        if (object)
            DestroyNow(*object);
    }
}

void AssetData::DependLoading(AssetLoadingState state) {
    Loading = state;
    // Ends because dependencies form no circle.
    for (AssetData* dependency : DependFiles)
        dependency->DependLoading(state);
}

bool AssetData::OnUnload() {
    if (IsNeeded()) {
        // Copies alone don't set this: with two copies and no holder, somebody must ask again.
        m_unloadWhenUnused = m_users > 0;
        return false;
    }
    // True here says that nothing needs it, not that it was closed.
    if (Loading != AssetLoadingState::ALT_LoadingFinish)
        return true;
    if (Bundle)
        Bundle->Unload(true);
    Bundle = nullptr;
    ReleaseDependencies();
    m_DicLoadedObject.clear();
    Loading = AssetLoadingState::ALT_None;
    AssetNode.Clear();
    m_unloadWhenUnused = false;
    return true;
}

std::string AssetData::GetAssetPath() const {
    return FindResource(FileName);
}

} // namespace client
