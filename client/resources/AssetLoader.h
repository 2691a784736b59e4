// Finds bundles by the manifest's names and loads them with all that they need, at once or in the background. Game
// code asks it through ResourceManager.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/resources/AssetData.h"
#include "engine/objects/SceneObject.h"

namespace client {

struct AssetHeader;
struct DepHeader;
struct TypeHeader;

// What ResourceManager needs of a loader. Every accepted request answers exactly once, with none when it failed; one
// that can't start returns false and never answers. What is loaded already is answered inside the call.
class IResourceLoader {
public:
    virtual ~IResourceLoader() = default;

    virtual bool LoadConfig() = 0;
    virtual void LoadObjectsType(std::string_view type, std::function<void(std::vector<Object*>)> callback) = 0;
    virtual Object* GetObject(std::string_view fileName) = 0;
    virtual SceneObject* LoadTemplate(std::string_view fileName, AssetLoadType loadType) = 0;
    virtual Object* LoadObject(std::string_view fileName, AssetLoadType loadType) = 0;
    virtual bool LoadTemplateAsync(std::string_view fileName, std::function<void(SceneObject*)> callback,
                                   AssetLoadType loadType) = 0;
    virtual bool LoadObjectAsync(std::string_view fileName, std::function<void(Object*)> callback,
                                 AssetLoadType loadType) = 0;
    virtual bool LoadSceneAsync(std::string_view fileName, std::function<void(std::string)> callback,
                                AssetLoadType loadType) = 0;
    virtual bool LoadObjectsAsync(std::string_view fileName, std::function<void(std::vector<Object*>)> callback) = 0;
    virtual void UpdateAssetNode(Object* object, std::string_view fileName) = 0;
    virtual void OnDestroyObject(std::string_view fileName) = 0;
};

class AssetLoader final : public IResourceLoader {
public:
    // Reads the manifest, from the data folder or else out of the package, and builds the table of all bundles. A
    // damaged one in the data folder gives way to the packaged one.
    bool LoadConfig() override;
    static bool LoadXmlByte(std::span<const uint8_t> bytes);

    // All objects of all bundles of a manifest type, in one list.
    void LoadObjectsType(std::string_view type, std::function<void(std::vector<Object*>)> callback) override;

    Object* GetObject(std::string_view fileName) override;
    SceneObject* LoadTemplate(std::string_view fileName, AssetLoadType loadType) override;
    Object* LoadObject(std::string_view fileName, AssetLoadType loadType) override;
    bool LoadTemplateAsync(std::string_view fileName, std::function<void(SceneObject*)> callback,
                           AssetLoadType loadType) override;
    bool LoadObjectAsync(std::string_view fileName, std::function<void(Object*)> callback,
                         AssetLoadType loadType) override;
    // Gives the name under which the scene can now be loaded.
    bool LoadSceneAsync(std::string_view fileName, std::function<void(std::string)> callback,
                        AssetLoadType loadType) override;
    bool LoadObjectsAsync(std::string_view fileName, std::function<void(std::vector<Object*>)> callback) override;
    void UpdateAssetNode(Object* object, std::string_view fileName) override;
    void OnDestroyObject(std::string_view fileName) override;

    // Opens a bundle and all that it needs by web requests for their files, then tells whether it is open.
    static bool WebAssetBundle(std::string_view fileName, std::function<void(bool)> callback, AssetLoadType loadType);

    // One step of all requests; once per frame.
    static void Update();

    // The record of a file name as the manifest writes it. A miss is logged.
    static AssetData* FindAssetData(std::string_view fileName);
    // Lets a test begin with an empty table. No bundle may be open or being loaded.
    static void Forget();
    // In the manifest's order.
    static const std::vector<std::unique_ptr<AssetData>>& All();

private:
    using Finished = std::function<void()>;

    static bool LoadManifest(const std::string& path);
    static Object* LoadNow(std::string_view fileName, const ClassInfo& kind, AssetLoadType loadType);
    static bool LoadAssetBundle(AssetData& data, AssetLoadType loadType);
    static bool LoadLater(std::string_view fileName, const ClassInfo& kind, std::function<void(Object*)> callback,
                          AssetLoadType loadType);
    // Opens a bundle after all that it needs, one file after the other; then calls back, opened or not.
    template <class Task = class ABCreateTask>
    static void OpenLater(AssetData& data, AssetLoadType loadType, Finished finished);
    template <class Task>
    static void AddTasks(AssetData& data, AssetLoadType loadType, class TaskQueue& queue);
};

} // namespace client
