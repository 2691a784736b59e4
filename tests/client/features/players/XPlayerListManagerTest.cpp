/*
 * Runs the actions offered for a chosen player and checks what the user is told. The fixture makes
 * Ann the main player and chooses Bo; each action then goes to the manager as a plain number.
 * Notices and whispers land in one shared list, which is emptied after each action, while opened
 * windows are gathered from events.
 */
#include "client/features/players/XPlayerListManager.h"

#include <gmock/gmock.h>

#include "client/core/ask/Chat.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

class PlayerActions : public testing::Test {
protected:
    PlayerActions() {
        test::FillTexts("15311\tyourself\n3164\tinvited {0}\n3081\tasked {0}\n6084\tno trade\n11241\t{0} waits\n");
        FakeBody::Provide();
        // The answers capture nothing, so they can write only to a static list; it is cleared
        // below because it outlives a test.
        ask::showNotice.AnswerWith([](ENotice_Type, const std::string& text) { s_told.push_back(text); });
        ask::whisperTo.AnswerWith([](const std::string& name) { s_told.push_back("whisper to " + name); });
        s_told.clear();
        XObjectManager::SP().SetMainPlayer(&player);
        player.SplitNames("Ann");
        players.Choose(12, "Bo");
    }
    // What the player is told of it.
    std::vector<std::string> Do(PlayerAction action) {
        players.Process(static_cast<int>(action));
        // Hands over the list and leaves it empty, so the next action is judged by its own words
        // alone.
        return std::exchange(s_told, {});
    }

    CleanWorld world;
    XMainPlayer player;
    XPlayerListManager& players = XPlayerListManager::SP();
    static inline std::vector<std::string> s_told;
};

TEST_F(PlayerActions, EachTellsWhatItDoes) {
    std::vector<std::string> opened;
    XEventManager::SP().AddHandler([&opened](int, Arguments args) { opened.push_back(args[0].ToText()); },
                                   {EEvent::UI_Show, EEvent::Change_Chat_Table_Outsize});
    EXPECT_THAT(Do(PlayerAction::PrivateChat), ElementsAre("whisper to Bo"));
    EXPECT_THAT(opened, ElementsAre("5007", "3"));
    EXPECT_THAT(Do(PlayerAction::Team), ElementsAre("asked Bo"));
    EXPECT_THAT(Do(PlayerAction::ViewEquipment), ElementsAre());
    // The waiting notice depends on this name being that of the chosen player.
    players.DealInviterName = "Bo";
    EXPECT_THAT(Do(PlayerAction::Trade), ElementsAre("Bo waits"));
    // This is the main player's own name, so viewing and trading are refused with a notice.
    players.Choose(1, "Ann");
    EXPECT_THAT(Do(PlayerAction::ViewEquipment), ElementsAre("yourself"));
    EXPECT_THAT(Do(PlayerAction::Trade), ElementsAre("no trade"));
    // Each opening bracket becomes "[[]" while closing ones stay, so the colour code hidden in the
    // name is shown as text.
    players.Choose(12, "[ff[b]0000]Bo");
    EXPECT_THAT(Do(PlayerAction::Team), ElementsAre("asked [[]ff[[]b]0000]Bo")) << "names are no mark-up";
    // After this number nobody is chosen any more, so a later action needs a new Choose.
    players.Process(9);
    EXPECT_EQ(players.SelectPlayer(), nullptr);
}

} // namespace

} // namespace client
