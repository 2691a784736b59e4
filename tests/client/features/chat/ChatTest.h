// Ann, who talks, and a server that hears what she sends.
#pragma once

#include <gmock/gmock.h>

#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/XChatManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Chat.h"
#include "tables/XCfgChatShutUp.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ServerWithLine.h"

namespace client {

// The members are built in the order they stand, before the constructor's body runs, so world is
// there first and is destroyed last. The body then gives each test the same start: seven texts,
// two patterns for marked words, a player named Ann, the clock at 1000 and the world channel
// chosen.
class ChatTest : public testing::Test {
protected:
    using Message = XChatManager::Message;

    ChatTest() {
        test::FillTexts("11281\tWorld\n11282\tGuild\n11284\tWhisper\n8078\tParty\n11305\twait\n5042\tto whom?\n"
                        "1045\tsay something\n");
        test::FillTable<XCfgChatShutUp>("id int\tcontent string\n1\tcheap\n2\t\\\\d{8,}\n");
        FakeBody::Provide();
        ask::showNotice.AnswerWith([](ENotice_Type kind, const std::string& text) {
            s_told.push_back(std::to_string(static_cast<int>(kind)) + " " + text);
        });
        // s_told is static and outlives the fixture, so what the last test was told must go first.
        s_told.clear();
        XObjectManager::SP().SetMainPlayer(&player);
        player.SplitNames("Ann");
        // Tests that wait for a channel to open again count from this 1000, as in 1010 and 1011.
        GlobalData::SetG_ServerTime(1000);
        chat.SendType = ChatType::ciChannelWorld;
    }

    CleanWorld world;
    XMainPlayer player;
    XChatManager& chat = XChatManager::SP();
    ServerWithLine server;
    static inline std::vector<std::string> s_told; // notices, each behind the number of its place
};

} // namespace client
