#include "client/resources/QueueService.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"

namespace client {

TEST(QueueService, RunsAFewJobsAtATimeWithAPause) {
    SetLogToConsole(false);
    QueueService service("Load", 2, 0.5f);
    std::string steps;
    std::vector<std::unique_ptr<QueueItemInterface>> jobs;
    for (int i = 0; i < 3; ++i) {
        auto& job = jobs.emplace_back(std::make_unique<QueueItemInterface>());
        job->Index = i;
        job->StartFunc = [&steps, i] { steps += "s" + std::to_string(i) + " "; };
        job->EndFunc = [&steps, i] { steps += "e" + std::to_string(i) + " "; };
        service.Add(job.get());
    }
    QueueItemInterface twin;
    twin.Index = 1;
    service.Add(&twin);
    EXPECT_EQ(service.QueueCount(), 3) << "an index is queued once";
    EXPECT_EQ(service.QueueList()[2], jobs[2].get());
    EXPECT_EQ(service.QueueDic().at(1), jobs[1].get());

    auto step = [&] {
        Frame::Step(0.25);
        service.Update();
        return std::exchange(steps, {});
    };
    EXPECT_EQ(step(), "");
    EXPECT_EQ(step(), "s0 s1 ");
    jobs[0]->QueueState = QueueItemState::QIS_End;
    EXPECT_EQ(step(), "e0 ");
    EXPECT_EQ(step(), "");
    EXPECT_EQ(step(), "s2 ");
    SetLogToConsole(true);
}

} // namespace client
