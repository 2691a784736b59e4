/*
 * Runs background loads through ResourceManager and gives them back when their handle is
 * destroyed. Handle and callback share one Load: Finish marks it as arrived and passes the result
 * on, while OnDestroy drops the callback. If the load is still pending then, Finish releases it on
 * arrival.
 */
#include "client/resources/LoadHandles.h"

#include "client/resources/ResourceManager.h"

namespace client {

// The handle's own load type isn't passed on by any Start; only Finish looks at it.
template <>
bool LoadHandle<std::string>::Start(const std::string& fileName, Finished finished) {
    return ResourceManager::LoadSceneAsync(fileName, std::move(finished), AssetLoadType::ALT_NONE);
}
template <>
bool LoadHandle<SceneObject*>::Start(const std::string& fileName, Finished finished) {
    return ResourceManager::LoadTemplateAsync(fileName, std::move(finished), AssetLoadType::ALT_REF);
}
template <>
bool LoadHandle<Object*>::Start(const std::string& fileName, Finished finished) {
    return ResourceManager::LoadObjectAsync(fileName, std::move(finished), AssetLoadType::ALT_NONE);
}
template <>
bool LoadHandle<std::vector<Object*>>::Start(const std::string& fileName, Finished finished) {
    return ResourceManager::LoadObjectsAsync(fileName, std::move(finished));
}

// Several may wait for one template; whoever gives it back first must not take it from the others.
template <class Result>
void LoadHandle<Result>::Release(const std::string& fileName) {
    if constexpr (std::is_same_v<Result, SceneObject*>)
        ResourceManager::ReleaseLater(fileName);
    else
        ResourceManager::OnDestroyObject(fileName);
}

template <class Result>
LoadHandle<Result>::LoadHandle(std::string fileName, Finished onFinish, AssetLoadType loadType)
    : m_load(std::make_shared<Load>(Load{std::move(fileName), std::move(onFinish), loadType})) {
    std::shared_ptr<Load> load = m_load;
    // The callback holds its own share of the load, so it can arrive after the handle is gone.
    if (Start(load->fileName, [load](Result result) { Finish(load, std::move(result)); }))
        return;
    m_load = nullptr; // there is nothing to give back
    // Keeps Finish from releasing a load that never started, even if the handle was made with
    // ALT_IMM.
    load->type = AssetLoadType::ALT_NONE;
    Finish(load, Result());
}

template <class Result>
void LoadHandle<Result>::Finish(const std::shared_ptr<Load>& load, Result result) {
    load->isPending = false;
    if (Finished onFinish = std::exchange(load->onFinish, nullptr))
        onFinish(std::move(result));
    if (load->type == AssetLoadType::ALT_IMM || load->isGivenBack)
        Release(load->fileName);
}

template <class Result>
void LoadHandle<Result>::OnDestroy() {
    std::shared_ptr<Load> load = std::exchange(m_load, nullptr);
    if (!load)
        return;
    // The owner may be gone when the load arrives, so nothing may be called then.
    load->onFinish = nullptr;
    load->isGivenBack = true;
    if (!load->isPending)
        Release(load->fileName);
}

// The member bodies stand above, so another result type needs its own line here and its own Start.
template class LoadHandle<std::string>;
template class LoadHandle<SceneObject*>;
template class LoadHandle<Object*>;
template class LoadHandle<std::vector<Object*>>;

} // namespace client
