// Runs queued jobs a few at a time, with a pause before new ones start.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"

namespace client {

class QueueService;

enum class QueueItemState {
    QIS_Normal = 0, // not queued
    QIS_Queue = 1,
    QIS_Begin = 2,
    QIS_End = 3 // the job itself says so when its work is done
};

// A job. Its index tells it apart within its service.
class QueueItemInterface : public Object {
    DESCRIBED(QueueItemInterface, Object)

public:
    QueueItemState QueueState = QueueItemState::QIS_Normal;
    int Index = -1;
    QueueService* Service = nullptr;
    Callback<void()> StartFunc;
    Callback<void()> EndFunc; // after it has left the queue
};

class QueueService {
public:
    QueueService(std::string name, int runningCount, float spaceTime);

    // A second job with a queued index is refused.
    void Add(QueueItemInterface* job);
    void Remove(QueueItemInterface* job);
    bool Find(const QueueItemInterface& job) const { return Find(job.Index) != nullptr; }
    QueueItemInterface* Find(int index) const;
    // Drops all jobs without telling them.
    void Cleanup();

    // Once per frame, by the owner.
    void Update();

    int QueueCount() const { return static_cast<int>(m_Queue.size()); }
    // The jobs in order of arrival, and by their indices.
    const std::vector<Ref<QueueItemInterface>>& QueueList() const { return m_Queue; }
    std::map<int, Ref<QueueItemInterface>> QueueDic() const;
    const std::string& Name() const { return m_name; }

private:
    std::string m_name;
    size_t m_RunningCount;
    float m_SpaceTime;
    double m_CurrentTime = 0; // since the queue became busy or since the last job left it
    std::vector<Ref<QueueItemInterface>> m_Queue;
};

} // namespace client
