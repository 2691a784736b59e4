#include "client/resources/QueueService.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "engine/objects/Frame.h"

namespace client {

QueueService::QueueService(std::string name, int runningCount, float spaceTime)
    : m_name(std::move(name)), m_RunningCount(static_cast<size_t>(std::max(1, runningCount))),
      m_SpaceTime(std::max(0.0f, spaceTime)) {}

QueueItemInterface* QueueService::Find(int index) const {
    for (const Ref<QueueItemInterface>& job : m_Queue) {
        if (job && job->Index == index)
            return job.Get();
    }
    return nullptr;
}

std::map<int, Ref<QueueItemInterface>> QueueService::QueueDic() const {
    std::map<int, Ref<QueueItemInterface>> jobs;
    for (const Ref<QueueItemInterface>& job : m_Queue) {
        if (job)
            jobs.emplace(job->Index, job);
    }
    return jobs;
}

void QueueService::Add(QueueItemInterface* job) {
    if (!job)
        return;
    if (Find(job->Index)) {
        Helper::LogError("error index");
        return;
    }
    job->Service = this;
    job->QueueState = QueueItemState::QIS_Queue;
    m_Queue.push_back(job);
}

void QueueService::Remove(QueueItemInterface* job) {
    if (job && std::erase(m_Queue, Ref<QueueItemInterface>(job)) == 0)
        Helper::LogErrorFormat("remove error index{0}", job->Index);
}

void QueueService::Cleanup() {
    m_Queue.clear();
}

void QueueService::Update() {
    std::erase_if(m_Queue, [](const Ref<QueueItemInterface>& job) { return !job; });
    if (m_Queue.empty()) {
        m_CurrentTime = 0;
        return;
    }
    m_CurrentTime += Frame::Delta();
    std::vector<Ref<QueueItemInterface>> running(
        m_Queue.begin(), m_Queue.begin() + static_cast<ptrdiff_t>(std::min(m_RunningCount, m_Queue.size())));
    std::vector<Ref<QueueItemInterface>> ended;
    for (const Ref<QueueItemInterface>& job : running) {
        if (m_CurrentTime >= m_SpaceTime && job) {
            if (!job->StartFunc.Node()) {
                Helper::LogError("StartFunc error");
                job->QueueState = QueueItemState::QIS_Normal;
                ended.push_back(job);
            } else if (job->QueueState == QueueItemState::QIS_Queue) {
                job->QueueState = QueueItemState::QIS_Begin;
                job->StartFunc();
            }
        }
        if (job && job->QueueState == QueueItemState::QIS_End)
            ended.push_back(job);
    }
    for (const Ref<QueueItemInterface>& job : ended) {
        if (!job)
            continue;
        Remove(job.Get());
        job->EndFunc();
    }
    if (!ended.empty())
        m_CurrentTime = 0;
}

DESCRIBE(QueueItemInterface) {
    FIELD(Index);
    FIELD(StartFunc);
    FIELD(EndFunc);
}

} // namespace client
