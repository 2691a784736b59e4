// Starts the sandbox itself.
#include <cstdlib>
#include <filesystem>

#include <gtest/gtest.h>
#include <sys/wait.h>

#include "engine/files/Files.h"
#include "tests/support/PackedGame.h"
#include "tests/support/TemporaryFolders.h"

namespace sandbox {

using engine::Files;

// Every test works in a temporary folder, where Run also leaves what the program wrote to its
// error stream.
class SandboxProgram : public testing::Test {
protected:
    // Runs a line of the shell, in which $SANDBOX starts the program, and gives the exit code.
    int Run(const std::string& line) {
        // The shell splits $SANDBOX into the program and its options. Port 0 lets the system
        // choose a free one, and the exec sends the errors of all that follows to the file read
        // below.
        std::string whole = "cd " + folders.Root() + "; SANDBOX='" + engine::ProgramFolder() +
                            "/sandbox --port 0 --web-port 0'; exec 2>output; " + line;
        int status = std::system(whole.c_str());
        output = Files::ReadText(folders.Root() + "/output").value_or("");
        // -1 if a signal ended the shell, so it can't be taken for an exit code.
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    std::optional<std::string> Read(const std::string& file) { return Files::ReadText(folders.Root() + "/" + file); }

    engine::TemporaryFolders folders;
    std::string output;
};

TEST_F(SandboxProgram, KeepsASavedGameThatItCantRead) {
    // The first is cut off in the middle; the others are sound JSON with values that a game can't
    // use.
    for (std::string game : {R"({"Purse":)", R"({"Character":{"7":{"level":2147483647}}})",
                             R"({"Character":{"7":{"cells":-1}}})", R"({"Character":{"7":{"x":1e30}}})",
                             R"({"GuildBook":{"0":{"all":[{"number":1,"name":"Oaks"}],"lastNumber":1}}})"}) {
        Files::Write(folders.Root() + "/game", game);
        EXPECT_EQ(Run("echo quit | $SANDBOX --state game"), 0) << output;
        // The old text is set aside unchanged, and the program goes on with an empty game.
        EXPECT_EQ(Read("game.damaged"), game);
        EXPECT_EQ(Read("game"), "{}");
    }
}

// Its input stays open, as behind ./play.
TEST_F(SandboxProgram, SavesWhenASignalEndsIt) {
    // Opening the pipe for both reading and writing neither blocks nor ever reaches its end. The
    // signal waits until the program says that it listens, and wait comes last so that its exit
    // code is the one Run gives.
    EXPECT_EQ(Run("mkfifo typed; $SANDBOX --state game <>typed >said & until grep -q listens said; do sleep 0.01; done;"
                  "kill $!; wait $!"),
              0)
        << output;
    EXPECT_EQ(Read("game"), "{}");
}

TEST_F(SandboxProgram, TellsWhatWentWrong) {
    // /dev/null is no folder, so no file can be made beneath it.
    EXPECT_EQ(Run("echo quit | $SANDBOX --state /dev/null/game"), 1);
    EXPECT_NE(output.find("not saved"), std::string::npos) << output;
    // One more than the highest port. It comes after the --port 0 in $SANDBOX and must win.
    EXPECT_EQ(Run("$SANDBOX --port 65536"), 2);
    EXPECT_NE(output.find("65535"), std::string::npos) << output;
}

} // namespace sandbox
