// The background side of the loader: a task opens one bundle file; a queue opens all that a request needs, one file
// after the other; the registry takes objects out of open bundles, spread over the frames.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/resources/AssetData.h"
#include "engine/base/Log.h"
#include "engine/web/WebRequest.h"

namespace client {

// Calls all in their order; an error in one is logged and keeps nothing from the others.
template <class... P>
void CallAll(const std::vector<std::function<void(P...)>>& callbacks, std::type_identity_t<P>... arguments) {
    for (const std::function<void(P...)>& callback : callbacks) {
        try {
            callback(arguments...);
        } catch (const std::exception& error) {
            LogException("what was loaded was not welcome", error);
        }
    }
}

class TaskQueue;

class ITask {
public:
    using Result = std::function<void(ITask& task)>;

    virtual ~ITask() = default;
    virtual void OnUpdate() = 0; // one step

    bool IsDone() const { return mState != 0; }
    bool IsOK() const { return mState > 0; }
    bool IsFail() const { return mState < 0; }
    void AddResultEvent(Result result) { OnResult.push_back(std::move(result)); }
    // Calls all that wait for the result, in their order, once.
    void TellResult();

    TaskQueue* OwnerQueue = nullptr; // the one queue that steps it; others wait for it

protected:
    void TaskOK() { mState = 1; }
    void TaskFail() { mState = -1; }

private:
    int mState = 0;
    std::vector<Result> OnResult;
};

// Opens the bundle of a record.
class BundleTask : public ITask {
protected:
    explicit BundleTask(AssetData& data) : m_data(data), m_CreateFileName(data.GetAssetPath()) {}

    void End(Bundle* bundle);

    AssetData& m_data;
    std::string m_CreateFileName;
    bool m_isStarted = false;
};

// From its file.
class ABCreateTask final : public BundleTask {
public:
    explicit ABCreateTask(AssetData& data) : BundleTask(data) {}

    void OnUpdate() override;
    float Progress() const;

private:
    Answer<Ref<Bundle>> m_Request;
};

// By a web request for its file.
class WebBundleTask final : public BundleTask {
public:
    explicit WebBundleTask(AssetData& data) : BundleTask(data) {}

    void OnUpdate() override;
    float Progress() const { return IsOK() ? 1 : static_cast<float>(m_request.Progress()); }

private:
    WebRequest m_request;
};

// Tasks in their order, each once. Only the first is stepped, and only by the queue that owns it.
class TaskQueue {
public:
    ~TaskQueue();

    bool IsEmpty() const { return mTaskList.empty(); }
    bool Contains(const ITask& task) const;
    void AddTask(std::shared_ptr<ITask> task);
    void Update();

private:
    std::deque<std::shared_ptr<ITask>> mTaskList;
};

// What one asynchronous request opens, and who waits for it.
class BundleRequest {
public:
    TaskQueue queue;
    std::vector<std::function<void()>> onFinish; // called once, whether the files could be opened or not
};

// Objects that callers wait for. One entry serves all who want the same object; bundle, name and kind tell it apart.
class AsyncOpManager {
public:
    // The object, if it could be loaded, is now the record's `GetLoadedObject`. Each callback looks for itself, since
    // the one before may have released it.
    using OnFinish = std::function<void()>;

    static void AddAsyncOperation(AssetData& data, const ClassInfo& kind, OnFinish callback);
    // Once per frame: finishes those that were there at its start, as far as the frame has time for them.
    static void Update();
    static bool IsEmpty();

private:
    struct AsyncOpItem {
        AssetData* data;
        const ClassInfo* kind;
        std::vector<OnFinish> onFinish;
    };

    static std::deque<AsyncOpItem>& Items();
};

} // namespace client
