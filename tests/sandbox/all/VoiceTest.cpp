// Voice messages go from one client to another.
#include <gtest/gtest.h>

#include "sandbox/phone/WebVoice.h"
#include "sandbox/web/ResourceServer.h"
#include "tests/support/CleanWorld.h"

namespace sandbox {

namespace {

TEST(Voice, WhatOneClientSaysAnotherCanPlay) {
    client::CleanWorld world;
    ResourceServer server(world.folders.Root());
    ASSERT_TRUE(server.Start());
    std::string folder = server.Web().Address() + "/gate/voice/", files = world.folders.Root() + "/";
    WebVoice speaker(folder), listener(folder);

    std::string address;
    speaker.StartRecording(files + "said", "");
    // Two seconds of frames pass between start and stop, and the last checks expect playing to
    // take at least as long.
    engine::StepUntil([end = engine::Frame::RealTime() + 2] { return engine::Frame::RealTime() >= end; });
    speaker.StopRecording([&](const std::string& path) {
        // The address stays empty until this runs, which is what the wait below looks for.
        speaker.Upload(path, "7", [&](int, const std::string&, const std::string& at) { address = at; });
    });
    ASSERT_TRUE(engine::StepUntil([&] { return !address.empty(); }));

    auto play = [&](const std::string& what) {
        double start = engine::Frame::RealTime();
        // Starts below zero so that the wait can tell "not ended" from the outcome; 0 is success,
        // and anything higher becomes -1 instead of a time.
        int result = -1;
        // The length of the address goes into the file's name, so the second call writes to
        // another file than the first.
        listener.Play(files + "heard" + std::to_string(what.size()), what, "",
                      [&](int ended, const std::string&) { result = ended; });
        EXPECT_TRUE(engine::StepUntil([&] { return result >= 0; }));
        return result == 0 ? engine::Frame::RealTime() - start : -1;
    };
    EXPECT_GE(play(address), 2);
    EXPECT_EQ(play(address + "0"), -1) << "nobody has said that";
}

} // namespace

} // namespace sandbox
