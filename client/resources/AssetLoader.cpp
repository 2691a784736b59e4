/*
 * Builds a table of bundle records from a manifest and opens bundles out of it, each after the
 * ones it needs. Loading at once recurses through DependFiles; loading in the background puts the
 * same walk into a task queue, which moves on only when Update is called. Both ways share the
 * fields Loading, m_task and m_request of a record, so one can meet the other halfway. The table
 * has to be filled by LoadConfig or LoadXmlByte before a name can be found.
 */
#include "client/resources/AssetLoader.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/LoadTasks.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/ResourceFolders.h"
#include "engine/base/Clock.h"
#include "engine/base/Unicode.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/files/Files.h"

namespace client {

namespace {

// Records live for the whole run, or that of a test: others keep pointers to them.
std::vector<std::unique_ptr<AssetData>> g_assets;
std::unordered_map<std::string_view, AssetData*> g_byName; // names stand in the records

// Background requests in the order they began. Update takes one out when its queue is empty.
std::vector<std::shared_ptr<BundleRequest>> g_requests;

} // namespace

// Fills the table; the names of needed bundles become records when all are known.
class TableBuilder {
public:
    bool Run(std::span<const uint8_t> bytes) {
        ByteSource begin{bytes};
        FileHeader header;
        header.Load(begin);
        if (header.name != FileHeader::expectedName) {
            Helper::LogError("check assetbundle FileHeader error");
            return false;
        }
        ManifestReader reader;
        reader.onAsset = [this](const TypeHeader& type, const AssetHeader& asset) { AddAsset(type, asset); };
        reader.onDependency = [this](const DepHeader& dependency) { AddDependency(dependency); };
        // The reader gets the bytes from their start again, since the header check used up a
        // source of its own. Connect runs even after a failed reading: the records made so far
        // stay in the table and must be free of circles too.
        bool whole = reader.Read({bytes});
        Connect();
        return whole;
    }

    int AssetCount() const { return m_assetCount; }

private:
    AssetData& RecordOf(std::string_view fileName, bool& isNew) {
        auto found = g_byName.find(fileName);
        isNew = found == g_byName.end();
        if (!isNew)
            return *found->second;
        // Makes room in big steps instead of rehashing at each small growth: 1000 names in 1000
        // buckets reserve room for 4000.
        if (g_assets.size() == g_byName.bucket_count())
            g_byName.reserve(g_assets.size() * 4);
        // Each record is allocated by itself, so its address holds while the vector grows.
        AssetData& data = *g_assets.emplace_back(std::make_unique<AssetData>());
        data.FileName = fileName;
        // The key must view the record's own string, which lives as long as the entry; the text
        // behind the parameter belongs to the caller.
        g_byName.emplace(data.FileName, &data);
        return data;
    }

    // A name met earlier as a dependency already has a record; its provisional "shared" data are
    // overwritten here, and links to it stay valid.
    void AddAsset(const TypeHeader& type, const AssetHeader& asset) {
        bool isNew;
        AssetData& data = RecordOf(asset.fileName, isNew);
        data.xType = type.name;
        data.ObjName = asset.objName;
        data.MD5 = asset.md5;
        data.FileSize = asset.size;
        data.TotalSize = asset.totalSize;
        // The same name can come again when a second manifest is read into the table; without this
        // its links would be added to the old ones.
        data.DependFiles.clear();
        // Dependencies that follow are linked to this record, so the reader has to report an asset
        // before what it needs.
        m_current = &data;
        ++m_assetCount;
    }

    void AddDependency(const DepHeader& dependency) {
        bool isNew;
        AssetData& data = RecordOf(dependency.fileName, isNew);
        // Only a new record takes its data from the dependency entry. One that is known keeps what
        // it has, which may come from its full asset entry.
        if (isNew) {
            data.xType = "shared";
            data.ObjName = dependency.objName;
            data.MD5 = dependency.md5;
            data.FileSize = data.TotalSize = dependency.size;
        }
        m_current->DependFiles.push_back(&data);
    }

    // Leaves out what would close a circle or make a chain too long: loading and counting follow these links down.
    void Connect() {
        // Marks from an earlier reading would make Visit skip records whose links have just been
        // replaced.
        for (const auto& data : g_assets) {
            data->m_visit = AssetData::Visit::Ahead;
            data->m_depth = 0;
        }
        for (const auto& data : g_assets)
            Visit(*data);
        if (m_tooDeep > 0)
            Helper::LogErrorFormat("{0} bundles stand at the end of chains of more than {1}, and are left out there",
                                   m_tooDeep, longestChain);
    }

    // Deeper ones first. The way down is a list, since a damaged manifest can make it longer than the stack bears.
    void Visit(AssetData& first) {
        // Each entry holds a record and the index of the link to look at next, as a stack frame of
        // a recursive walk would.
        std::vector<std::pair<AssetData*, size_t>> way;
        auto enter = [&way](AssetData& data) {
            data.m_visit = AssetData::Visit::Inside;
            way.emplace_back(&data, 0);
        };
        if (first.m_visit == AssetData::Visit::Ahead)
            enter(first);
        while (!way.empty()) {
            // Both names refer into the last entry of the list. They must not be used after enter,
            // which may move the list in memory.
            auto& [data, next] = way.back();
            if (next == data->DependFiles.size()) {
                data->m_visit = AssetData::Visit::Done;
                way.pop_back();
            } else if (AssetData& dependency = *data->DependFiles[next];
                       dependency.m_visit == AssetData::Visit::Ahead) {
                // The index stays where it is: once the dependency is done, the same link is
                // looked at again, this time with a known depth.
                enter(dependency);
            } else if (IsSound(*data, dependency)) {
                // A record without links has depth 0. One that needs records of depth 2 and 0 gets
                // 3.
                data->m_depth = std::max(data->m_depth, dependency.m_depth + 1);
                ++next;
            } else {
                // Erasing moves the following link to this index, so the index isn't raised.
                data->DependFiles.erase(data->DependFiles.begin() + static_cast<ptrdiff_t>(next));
            }
        }
    }

    bool IsSound(const AssetData& data, const AssetData& dependency) {
        // Inside means that the dependency is still on the way down to this record, so the link
        // would lead back up. This also catches a record that names itself.
        if (dependency.m_visit == AssetData::Visit::Inside) {
            Helper::LogErrorFormat("{0} and {1} need each other; the one is left out", data.FileName,
                                   dependency.FileName);
            return false;
        }
        // A dependency of depth 99 is accepted and gives its user depth 100; one of depth 100 is
        // refused. No record gets deeper than longestChain, which bounds the recursion in
        // LoadAssetBundle, AddTasks and the counting of copies.
        bool isTooDeep = dependency.m_depth >= longestChain;
        m_tooDeep += isTooDeep;
        return !isTooDeep;
    }

    static constexpr int longestChain = 100;

    AssetData* m_current = nullptr;
    int m_assetCount = 0;
    int m_tooDeep = 0;
};

const std::vector<std::unique_ptr<AssetData>>& AssetLoader::All() {
    return g_assets;
}

void AssetLoader::Forget() {
    // The index goes first, since its keys are views into the names of the records.
    g_byName.clear();
    g_assets.clear();
}

// Compares the name exactly as given; the loading methods lower theirs before they ask. The record
// belongs to the table and stays valid until Forget.
AssetData* AssetLoader::FindAssetData(std::string_view fileName) {
    if (fileName.empty()) {
        Helper::LogError("find asset data error,type or filename is null");
        return nullptr;
    }
    auto found = g_byName.find(fileName);
    if (found == g_byName.end()) {
        Helper::LogError("find asset data error,fileName=" + std::string(fileName));
        return nullptr;
    }
    return found->second;
}

bool AssetLoader::LoadConfig() {
    std::string path = FindResource(manifestName);
    if (LoadManifest(path))
        return true;
    std::string packaged = FindPackaged(manifestName);
    // When both paths are the same, a second try would read the same file again. Otherwise the
    // packaged manifest is read over whatever the first one left, and entries of the same name are
    // overwritten.
    return packaged != path && LoadManifest(packaged);
}

bool AssetLoader::LoadManifest(const std::string& path) {
    Helper::Log("read local wwwresource.bytes : " + path);
    std::optional<std::vector<uint8_t>> bytes = Files::Read(path);
    // A file that can't be read becomes an empty span, which LoadXmlByte logs and refuses.
    return LoadXmlByte(bytes ? std::span<const uint8_t>(*bytes) : std::span<const uint8_t>());
}

bool AssetLoader::LoadXmlByte(std::span<const uint8_t> bytes) {
    if (bytes.empty()) {
        Helper::LogError("read assetbundle bytes error");
        return false;
    }
    int64_t begin = Clock::Milliseconds();
    TableBuilder builder;
    if (!builder.Run(bytes))
        return false;
    Helper::LogFormat("InitAssetManifest finish  time{0}", Clock::Milliseconds() - begin);
    // Counts asset entries only; bundles known just as dependencies are not among them.
    Helper::LogFormat("current main asset count:{0}", builder.AssetCount());
    return true;
}

// --- At once ---

bool AssetLoader::LoadAssetBundle(AssetData& data, AssetLoadType loadType) {
    data.LoadType = loadType;
    if (data.Bundle)
        return true;
    // A background request may already be under way for this record. Its state is kept so that a
    // failure here can put it back.
    AssetLoadingState before = data.Loading;
    data.Loading = AssetLoadingState::ALT_LoadingBundle;
    data.HoldDependencies();
    bool opened = true;
    // After the first failure the remaining dependencies are not tried, and neither is the bundle
    // itself.
    for (AssetData* dependency : data.DependFiles)
        opened = opened && LoadAssetBundle(*dependency, loadType);
    opened = opened && data.LoadBundle();
    if (!opened)
        data.Loading = data.m_request ? before : AssetLoadingState::ALT_None;
    // While a task is still there, the dependencies stay held for it; its result event lets them
    // go if it fails as well.
    if (!opened && !data.m_task)
        data.ReleaseDependencies();
    return opened;
}

Object* AssetLoader::LoadNow(std::string_view fileName, const ClassInfo& kind, AssetLoadType loadType) {
    std::string name = Lowered(fileName);
    AssetData* data = FindAssetData(name);
    if (!data) {
        Helper::LogError("no this asset data , filename = " + name);
        return nullptr;
    }
    // Comes before the opening, so that the unload timer can't take the bundle or its dependencies
    // on account of an earlier release.
    AssetNodeManager::RemoveAssetFromTick(*data);
    if (!LoadAssetBundle(*data, loadType)) {
        Helper::LogError("LoadAssetBundle error , filename = " + name);
        return nullptr;
    }
    return data->LoadObject(kind);
}

// Never starts a load: null means an unknown name as well as an object that isn't there yet.
Object* AssetLoader::GetObject(std::string_view fileName) {
    AssetData* data = FindAssetData(Lowered(fileName));
    return data ? data->GetLoadedObject() : nullptr;
}

SceneObject* AssetLoader::LoadTemplate(std::string_view fileName, AssetLoadType loadType) {
    return static_cast<SceneObject*>(LoadNow(fileName, ClassOf<SceneObject>(), loadType));
}

Object* AssetLoader::LoadObject(std::string_view fileName, AssetLoadType loadType) {
    return LoadNow(fileName, ClassOf<Object>(), loadType);
}

// --- In the background ---

template <class Task>
void AssetLoader::AddTasks(AssetData& data, AssetLoadType loadType, TaskQueue& queue) {
    // Walks depth first, so dependencies enter the queue ahead of their users. If A needs B and C,
    // and both need D, the order is D, B, D, C, A, with the same task for D both times.
    data.LoadType = loadType;
    if (data.Bundle)
        return;
    data.HoldDependencies();
    for (AssetData* dependency : data.DependFiles)
        AddTasks<Task>(*dependency, loadType, queue);
    // A record has one task at a time. A second request puts that same task into its own queue
    // instead of opening the file again.
    if (!data.m_task) {
        data.Loading = AssetLoadingState::ALT_LoadingBundle;
        data.m_task = std::make_shared<Task>(data);
        data.m_task->AddResultEvent([&data](ITask& task) {
            // Cleared first, so that a later request after a failure gets a fresh task.
            data.m_task = nullptr;
            if (task.IsFail()) {
                Helper::LogError("asset load error : " + data.FileName);
                data.ReleaseDependencies();
            }
            // Whoever asked for the record itself goes on from here; for others it is a dependency.
            if (!data.m_request)
                data.Loading = task.IsOK() ? AssetLoadingState::ALT_BundleFinish : AssetLoadingState::ALT_None;
        });
    }
    queue.AddTask(data.m_task);
}

template <class Task>
void AssetLoader::OpenLater(AssetData& data, AssetLoadType loadType, Finished finished) {
    // An open bundle answers inside the call, before OpenLater returns.
    if (data.Bundle) {
        data.LoadType = loadType;
        return finished();
    }
    // Further askers join the running request and only add their callback to its list.
    if (!data.m_request) {
        auto request = std::make_shared<BundleRequest>();
        AddTasks<Task>(data, loadType, request->queue);
        data.m_request = request;
        // Stands first in the list, ahead of the askers. A callback that asks for this record
        // again then begins a new request, instead of joining one whose list is already taken.
        request->onFinish.push_back([&data] { data.m_request = nullptr; });
        g_requests.push_back(std::move(request));
    }
    data.m_request->onFinish.push_back(std::move(finished));
}

void AssetLoader::Update() {
    // The count is fixed beforehand: requests begun by callbacks are added at the end and get
    // their first step in the next call.
    for (size_t i = 0, count = g_requests.size(); i < count; ++i) {
        // A share of its own, since callbacks may add to g_requests and so move its elements.
        std::shared_ptr<BundleRequest> request = g_requests[i];
        request->queue.Update();
        if (!request->queue.IsEmpty())
            continue;
        CallAll(std::exchange(request->onFinish, {}));
    }
    // Removal waits until the loop is over, so the indexes hold. A request begun by a callback has
    // at least one task queued and stays.
    std::erase_if(g_requests, [](const auto& request) { return request->queue.IsEmpty(); });
    // Comes last, so object loads begun by the callbacks above get their first step in the same
    // frame.
    AsyncOpManager::Update();
}

bool AssetLoader::LoadLater(std::string_view fileName, const ClassInfo& kind, std::function<void(Object*)> callback,
                            AssetLoadType loadType) {
    AssetData* data = FindAssetData(Lowered(fileName));
    if (!data)
        return false;
    AssetNodeManager::RemoveAssetFromTick(*data);
    // Looks the object up when it answers, not when it is asked. An object of another kind is
    // answered as null. `kind` is held by reference and must outlive the load.
    auto answer = [data, &kind, callback = std::move(callback)] {
        Object* loaded = data->GetLoadedObject();
        if (callback)
            callback(loaded && loaded->Class().IsA(kind) ? loaded : nullptr);
    };
    OpenLater(*data, loadType, [data, &kind, answer = std::move(answer)] {
        // The task's result event leaves the state alone while a request is open, so a failure is
        // written down here.
        if (!data->Bundle)
            data->Loading = AssetLoadingState::ALT_None;
        // The object may have been loaded by someone else while the bundle was opening; then no
        // second operation is needed.
        if (!data->Bundle || data->GetLoadedObject())
            return answer();
        data->DependLoading(AssetLoadingState::ALT_LoadingObject);
        AsyncOpManager::AddAsyncOperation(*data, kind, answer);
    });
    return true;
}

bool AssetLoader::LoadTemplateAsync(std::string_view fileName, std::function<void(SceneObject*)> callback,
                                    AssetLoadType loadType) {
    // LoadLater has tested the kind by then, so the static cast meets a SceneObject or null.
    return LoadLater(
        fileName, ClassOf<SceneObject>(),
        [callback = std::move(callback)](Object* object) {
            if (callback)
                callback(static_cast<SceneObject*>(object));
        },
        loadType);
}

bool AssetLoader::LoadObjectAsync(std::string_view fileName, std::function<void(Object*)> callback,
                                  AssetLoadType loadType) {
    return LoadLater(fileName, ClassOf<Object>(), std::move(callback), loadType);
}

bool AssetLoader::LoadObjectsAsync(std::string_view fileName, std::function<void(std::vector<Object*>)> callback) {
    AssetData* data = FindAssetData(Lowered(fileName));
    if (!data)
        return false;
    AssetNodeManager::RemoveAssetFromTick(*data);
    OpenLater(*data, AssetLoadType::ALT_NONE, [data, callback = std::move(callback)] {
        std::vector<Object*> objects = data->LoadObjects(ClassOf<Object>());
        // Goes by the bundle, not by the objects: an open bundle without any counts as finished
        // too. OnTimerUpdate unloads only records in that state.
        data->Loading = data->Bundle ? AssetLoadingState::ALT_LoadingFinish : AssetLoadingState::ALT_None;
        if (callback)
            callback(std::move(objects));
    });
    return true;
}

bool AssetLoader::LoadSceneAsync(std::string_view fileName, std::function<void(std::string)> callback,
                                 AssetLoadType loadType) {
    AssetData* data = FindAssetData(Lowered(fileName));
    if (!data)
        return false;
    AssetNodeManager::RemoveAssetFromTick(*data);
    // No object is loaded for a scene, so the state goes straight to finished once the bundle is
    // open. A failure gives an empty name.
    OpenLater(*data, loadType, [data, callback = std::move(callback)] {
        if (data->Bundle)
            data->DependLoading(AssetLoadingState::ALT_LoadingFinish);
        else
            data->Loading = AssetLoadingState::ALT_None;
        if (callback)
            callback(data->Bundle ? data->ObjName : std::string());
    });
    return true;
}

bool AssetLoader::WebAssetBundle(std::string_view fileName, std::function<void(bool)> callback,
                                 AssetLoadType loadType) {
    AssetData* data = FindAssetData(Lowered(fileName));
    if (!data)
        return false;
    // Names its own task type, which matters only for records without a task; a request already
    // running is joined as it is.
    OpenLater<WebBundleTask>(*data, loadType, [data, callback = std::move(callback)] {
        if (callback)
            callback(static_cast<bool>(data->Bundle));
    });
    return true;
}

void AssetLoader::LoadObjectsType(std::string_view type, std::function<void(std::vector<Object*>)> callback) {
    struct Collected {
        std::vector<Ref<Object>> objects; // some may be released before the last ones arrive
        size_t missing = 0;
    };
    auto collected = std::make_shared<Collected>();
    std::vector<std::string> names;
    for (const auto& data : g_assets) {
        if (data->xType == type)
            names.push_back(data->FileName);
    }
    // The full number must stand before the first load starts, since open bundles answer inside
    // the call. With three names it goes 3, 2, 1, 0, and only the last arrival calls back.
    collected->missing = names.size();
    if (names.empty())
        return callback({});
    for (const std::string& name : names) {
        auto arrived = [collected, callback](std::vector<Object*> objects) {
            collected->objects.insert(collected->objects.end(), objects.begin(), objects.end());
            if (--collected->missing > 0)
                return;
            std::vector<Object*> alive;
            for (const Ref<Object>& object : collected->objects) {
                if (object)
                    alive.push_back(object.Get());
            }
            callback(std::move(alive));
        };
        // A refused load never answers, so it is counted here with no objects; otherwise the
        // number would never reach 0.
        if (!LoadObjectsAsync(name, arrived))
            arrived({});
    }
}

// --- Keeping ---

void AssetLoader::UpdateAssetNode(Object* object, std::string_view fileName) {
    auto* templateObject = dynamic_cast<SceneObject*>(object);
    // For anything but a SceneObject the name isn't even looked up, so no miss is logged.
    AssetData* data = templateObject ? FindAssetData(fileName) : nullptr;
    if (data)
        AssetNodeManager::OnLoadTemplate(*templateObject, *data);
}

void AssetLoader::OnDestroyObject(std::string_view fileName) {
    AssetData* data = FindAssetData(fileName);
    // Unloads directly, without the queue. Records loaded as ALT_FOREVER are passed over.
    if (data && data->LoadType != AssetLoadType::ALT_FOREVER)
        data->OnUnload();
}

} // namespace client
