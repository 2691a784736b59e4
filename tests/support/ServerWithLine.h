// A server and the client's line to it, for tests of what the client sends:
//
//     ServerWithLine server;
//     …
//     EXPECT_EQ(server.Sent<CBagSellItem>([&] { things.DoRecalaimHandle(); }).size(), 1u);
#pragma once

#include <gtest/gtest.h>

#include "client/net/NetSession.h"
#include "client/protocol/XNetworkManager.h"
#include "protocol/Bag.h"
#include "tests/support/Heard.h"
#include "tests/support/Steps.h"

namespace client {

class ServerWithLine {
public:
    ~ServerWithLine() { NetSession::Instance().Dispose(); }

    // What an action sends, until nothing more comes.
    template <class Message, class Action>
    std::vector<Message> Sent(Action action) {
        if (game.Port() == 0) {
            game.Open();
            network.Init();
            network.ConnectServer("127.0.0.1", game.Port());
        }
        heard.Forget();
        action();
        BagFunction::QueryItem(); // the last word
        EXPECT_TRUE(StepUntil([this] { return !heard.All<CBagQueryItem>().empty(); },
                              [this] {
                                  Frame::Step(1.0 / 30);
                                  network.Breathe();
                                  game.Step();
                              }));
        return heard.All<Message>();
    }

    sandbox::GameServer game;
    Heard heard{game};
    XNetworkManager network;
};

} // namespace client
