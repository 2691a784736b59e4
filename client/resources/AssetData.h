// One bundle file as the loader knows it: what the manifest says of it, what is loaded of it, who still needs it.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/bundles/Bundle.h"

namespace client {

class BundleRequest;
class BundleTask;
class AssetData;

// How long a requested bundle should stay. The latest request decides.
enum class AssetLoadType {
    ALT_NONE = 0,
    ALT_IMM = 1,    // released by whoever asked, right after the result
    ALT_REF = 2,    // its copies in the scene hold it
    ALT_FOREVER = 3 // explicit release does nothing
};

enum class AssetLoadingState {
    ALT_None = 0,
    ALT_LoadingBundle = 1, // stays so after a load at once
    ALT_BundleFinish = 2,  // opened as a dependency
    ALT_LoadingObject = 3,
    ALT_LoadingFinish = 4 // only now it can be unloaded
};

// Counts the copies of a bundle's template, and of all templates whose bundles need it.
struct AssetNode {
    AssetData* target = nullptr;
    int32_t refCount = 0; // never below 0

    int32_t AddRefCount() { return ++refCount; }
    int32_t DecRefCount() { return refCount > 0 ? --refCount : 0; }
    bool CheckUnload() const { return refCount < 1; }
    void Clear() { refCount = 0; }
};

class AssetData {
public:
    AssetData() { AssetNode.target = this; }
    AssetData(const AssetData&) = delete;
    AssetData& operator=(const AssetData&) = delete;

    std::string xType; // the manifest's group, "shared" for one that only others need
    std::string FileName;
    std::string ObjName; // the main object; of a scene bundle the scene
    std::string MD5;
    int32_t FileSize = 0;
    int32_t TotalSize = 0;               // with all that it needs
    std::vector<AssetData*> DependFiles; // to be opened first, in this order; never in a circle

    AssetLoadingState Loading = AssetLoadingState::ALT_None;
    AssetLoadType LoadType = AssetLoadType::ALT_NONE;
    Ref<engine::Bundle> Bundle;
    client::AssetNode AssetNode;

    // The main object when it was taken before; never loads.
    Object* GetLoadedObject() const;
    void AddLoadedObject(const std::string& name, Object* object) { m_DicLoadedObject[name] = object; }

    // Opens the file at once. Also finishes a load of it that is under way.
    bool LoadBundle();
    // The main object out of the open bundle, at once.
    Object* LoadObject(const ClassInfo& kind);
    // Takes all objects of a kind; they replace what was taken before.
    std::vector<Object*> LoadObjects(const ClassInfo& kind);

    // Ends the objects that were taken, while the bundle stays open for more.
    void OnUnloadAsset();

    // Sets the state here and on all that it needs.
    void DependLoading(AssetLoadingState state);

    // Closes the bundle with its objects. False when something still needs it: copies, or a bundle that is open or
    // being loaded. It then closes when that one does, unless somebody asks for it before.
    bool OnUnload();
    bool IsNeeded() const { return !AssetNode.CheckUnload() || m_users > 0; }

    // Where the file is read from: the data folder, then the package's own folder, then the package.
    std::string GetAssetPath() const;

private:
    friend class AssetLoader;
    friend class AssetNodeManager;
    friend class BundleTask;
    friend class TableBuilder;

    enum class Visit : uint8_t { Ahead, Inside, Done }; // while circles are looked for

    // From the start of a load until the bundle is closed, or could not be opened, what it needs stays.
    void HoldDependencies();
    void ReleaseDependencies();

    std::unordered_map<std::string, Ref<Object>> m_DicLoadedObject;
    std::shared_ptr<BundleTask> m_task;       // while the file is being opened in the background
    std::shared_ptr<BundleRequest> m_request; // while somebody waits for it and all that it needs
    std::vector<AssetData*> m_held;           // DependFiles as they were when the load began
    int m_users = 0;                          // records that hold this one
    bool m_unloadWhenUnused = false;          // it was to be unloaded while another one held it
    bool m_isQueuedToUnload = false;
    Visit m_visit = Visit::Ahead;
    int m_depth = 0; // of the longest chain of bundles that it needs
};

} // namespace client
