#include "client/resources/LoadTasks.h"

#include "client/core/Helper.h"
#include "client/resources/DamagedBundles.h"
#include "engine/base/Clock.h"

namespace client {

void ITask::TellResult() {
    CallAll(std::exchange(OnResult, {}), *this);
}

void BundleTask::End(Bundle* bundle) {
    if (!bundle) {
        Helper::LogError("load failed,fileName=" + m_CreateFileName);
        return TaskFail();
    }
    m_data.Bundle = bundle;
    ask::checkBundle(m_data);
    TaskOK();
}

void ABCreateTask::OnUpdate() {
    if (!m_isStarted) {
        m_isStarted = true;
        m_Request = Bundle::LoadAsync(m_CreateFileName);
    }
    if (!m_Request.HasArrived())
        return;
    Bundle* bundle = m_Request.Get().Get();
    std::string copy = bundle ? "" : FindPackagedCopy(m_data);
    if (copy.empty() || copy == m_CreateFileName)
        return End(bundle);
    m_CreateFileName = copy;
    m_Request = Bundle::LoadAsync(copy);
}

float ABCreateTask::Progress() const {
    return IsOK() ? 1 : m_isStarted ? Bundle::Progress(m_CreateFileName) : 0;
}

void WebBundleTask::OnUpdate() {
    if (!m_isStarted) {
        m_isStarted = true;
        m_request = WebRequest({.address = "file://" + m_CreateFileName});
    }
    if (!m_request.IsDone())
        return;
    if (!m_request.Error().empty()) {
        Helper::LogErrorFormat("{0}: {1}", m_CreateFileName, m_request.Error());
        return End(nullptr);
    }
    // The bundle's objects stand in the answer.
    auto answer = std::make_shared<const WebRequest>(m_request);
    End(Bundle::Open(answer->Bytes(), m_CreateFileName, answer));
}

TaskQueue::~TaskQueue() {
    for (const auto& task : mTaskList) {
        if (task->OwnerQueue == this)
            task->OwnerQueue = nullptr;
    }
}

bool TaskQueue::Contains(const ITask& task) const {
    for (const auto& queued : mTaskList) {
        if (queued.get() == &task)
            return true;
    }
    return false;
}

void TaskQueue::AddTask(std::shared_ptr<ITask> task) {
    if (Contains(*task))
        return;
    if (!task->OwnerQueue)
        task->OwnerQueue = this;
    mTaskList.push_back(std::move(task));
}

void TaskQueue::Update() {
    while (!mTaskList.empty()) {
        std::shared_ptr<ITask> task = mTaskList.front();
        if (!task->OwnerQueue)
            task->OwnerQueue = this; // its owner is gone
        if (!task->IsDone() && task->OwnerQueue == this) {
            task->OnUpdate();
            if (task->IsDone())
                task->TellResult();
        }
        if (!task->IsDone())
            return;
        mTaskList.pop_front();
    }
}

std::deque<AsyncOpManager::AsyncOpItem>& AsyncOpManager::Items() {
    static std::deque<AsyncOpItem> items;
    return items;
}

void AsyncOpManager::AddAsyncOperation(AssetData& data, const ClassInfo& kind, OnFinish callback) {
    for (AsyncOpItem& item : Items()) {
        if (item.data == &data && item.kind == &kind) {
            item.onFinish.push_back(std::move(callback));
            return;
        }
    }
    Items().push_back({&data, &kind, {std::move(callback)}});
}

void AsyncOpManager::Update() {
    // Making an object can take a while, and hundreds may arrive in one frame.
    constexpr double mostSeconds = 0.003;
    double end = Clock::Seconds() + mostSeconds;
    for (size_t count = Items().size(); count > 0; --count) {
        AsyncOpItem item = std::move(Items().front());
        Items().pop_front();
        item.data->LoadObject(*item.kind);
        if (item.data->Bundle)
            item.data->DependLoading(AssetLoadingState::ALT_LoadingFinish);
        CallAll(item.onFinish);
        if (Clock::Seconds() > end)
            break;
    }
}

bool AsyncOpManager::IsEmpty() {
    return Items().empty();
}

} // namespace client
