#include "client/resources/LoadTasks.h"

#include "client/core/Helper.h"
#include "engine/base/Clock.h"

namespace client {

void ITask::End() {
    std::vector<Result> results = std::move(OnResult);
    OnResult.clear();
    for (const Result& result : results) {
        try {
            result(*this);
        } catch (const std::exception& error) {
            LogException("a loaded bundle was not welcome", error);
        }
    }
}

void ABCreateTask::OnUpdate() {
    if (!m_isStarted) {
        m_isStarted = true;
        m_Request = Bundle::LoadAsync(m_CreateFileName);
    }
    if (!m_Request.HasArrived())
        return;
    if (Bundle* bundle = m_Request.Get().Get()) {
        m_data.Opened(bundle);
        TaskOK();
    } else {
        Helper::LogError("load failed,fileName=" + m_CreateFileName);
        TaskFail();
    }
}

float ABCreateTask::Progress() const {
    return IsOK() ? 1 : m_isStarted ? Bundle::Progress(m_CreateFileName) : 0;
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
                task->End();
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
        Object* object = item.data->LoadObject(*item.kind);
        item.data->DependLoading(AssetLoadingState::ALT_LoadingFinish);
        for (const OnFinish& callback : item.onFinish) {
            try {
                callback(object);
            } catch (const std::exception& error) {
                LogException("a loaded object was not welcome", error);
            }
        }
        if (Clock::Seconds() > end)
            break;
    }
}

bool AsyncOpManager::IsEmpty() {
    return Items().empty();
}

} // namespace client
