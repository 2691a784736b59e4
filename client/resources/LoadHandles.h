// One load in the background each, started by the constructor and given back by OnDestroy:
//
//     m_load = G3DGameObject(name, [](SceneObject* found) { … }, AssetLoadType::ALT_REF);
//     …
//     m_load.OnDestroy(); // hears nothing any more, and may let the bundle go
//
// Every load is answered once, with none when it failed or could not even begin. What is there already is answered
// inside the constructor. A handle that nobody keeps still calls back.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/resources/AssetData.h"
#include "engine/objects/SceneObject.h"

namespace client {

template <class Result>
class LoadHandle {
public:
    using Finished = std::function<void(Result result)>;

    LoadHandle() = default;

    void OnDestroy();
    // Until it is given back.
    explicit operator bool() const { return m_load != nullptr; }

protected:
    // With ALT_IMM it gives itself back after the call.
    LoadHandle(std::string fileName, Finished onFinish, AssetLoadType loadType);

private:
    struct Load {
        std::string fileName;
        Finished onFinish;
        AssetLoadType type;
        bool isPending = true;
        bool isGivenBack = false;
    };

    static bool Start(const std::string& fileName, Finished finished);
    static void Finish(const std::shared_ptr<Load>& load, Result result);
    static void Release(const std::string& fileName);

    std::shared_ptr<Load> m_load;
};

// The name under which the scene can now be loaded.
class G3DScene : public LoadHandle<std::string> {
public:
    G3DScene() = default;
    G3DScene(std::string fileName, Finished onFinish, AssetLoadType loadType)
        : LoadHandle(std::move(fileName), std::move(onFinish), loadType) {}
};

// A template. Its copies hold the bundle.
class G3DGameObject : public LoadHandle<SceneObject*> {
public:
    G3DGameObject() = default;
    G3DGameObject(std::string fileName, Finished onFinish, AssetLoadType loadType)
        : LoadHandle(std::move(fileName), std::move(onFinish), loadType) {}
};

class G3DObject : public LoadHandle<Object*> {
public:
    G3DObject() = default;
    G3DObject(std::string fileName, Finished onFinish, AssetLoadType loadType)
        : LoadHandle(std::move(fileName), std::move(onFinish), loadType) {}
};

class G3DObjects : public LoadHandle<std::vector<Object*>> {
public:
    G3DObjects() = default;
    G3DObjects(std::string fileName, Finished onFinish, AssetLoadType loadType)
        : LoadHandle(std::move(fileName), std::move(onFinish), loadType) {}
};

} // namespace client
