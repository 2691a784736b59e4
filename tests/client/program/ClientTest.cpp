// Starts the client itself, as a player or a script does.
#include <cstdlib>
#include <filesystem>

#include <gtest/gtest.h>
#include <sys/wait.h>

#include "engine/files/Files.h"
#include "engine/readers/Picture.h"
#include "tests/support/PackedGame.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

class ClientProgram : public testing::Test {
protected:
    // Its exit code; what it said is in `output`.
    int Run(const std::string& options) {
        std::string log = folders.Root() + "/output.txt";
        std::string command = "XDG_DATA_HOME=" + folders.Root() + " " + engine::ProgramFolder() + "/client " + options +
                              " >" + log + " 2>&1 </dev/null";
        int status = std::system(command.c_str());
        output = engine::Files::ReadText(log).value_or("");
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

    engine::TemporaryFolders folders;
    std::string output;
};

TEST_F(ClientProgram, BootsToItsEndAndLeavesAPicture) {
    std::string picture = folders.Root() + "/boot.png";
    ASSERT_EQ(Run("--offscreen --until boot --size 640x480 --language 10 --account ada --picture " + picture), 0)
        << output;
    std::optional<engine::Picture> shown = engine::ReadPngFile(picture);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->width, 640);
    EXPECT_EQ(shown->height, 480);
    EXPECT_NE(output.find("dll module load ok."), std::string::npos) << output;
    EXPECT_FALSE(engine::Files::List(folders.Root() + "/client/logs").empty() &&
                 engine::Files::List(folders.Root() + "/client/Data/logs").empty());
    std::string kept = engine::Files::ReadText(folders.Root() + "/client/preferences.json").value_or("");
    EXPECT_NE(kept.find("\"ada\""), std::string::npos) << "the login window has the account: " << kept;
}

TEST_F(ClientProgram, SaysSoWhenItHasNoDataFolder) {
    std::filesystem::create_symlink("client", folders.Root() + "/client"); // leads nowhere but to itself
    EXPECT_EQ(Run("--offscreen --until boot --language 10"), 1);
    EXPECT_NE(output.find("please check if the disk has enough space"), std::string::npos) << output;
}

TEST_F(ClientProgram, GoesOnWhenNobodyReadsItsLog) {
    std::string picture = folders.Root() + "/boot.png";
    Run("--offscreen --until boot --picture " + picture + " 2>&1 | true");
    EXPECT_TRUE(engine::Files::Exists(picture));
}

TEST_F(ClientProgram, TellsWhatItDoesNotUnderstand) {
    EXPECT_EQ(Run("--help"), 0);
    EXPECT_EQ(output.rfind("usage: client", 0), 0u);
    for (const char* options : {"--size 12", "--size 0x5", "--until noon", "--language", "--language x", "--fast"})
        EXPECT_EQ(Run(options), 2) << options;
    EXPECT_EQ(Run("--size 9000x1"), 2);
    EXPECT_NE(output.find("8192x8192"), std::string::npos) << "the limits are named";
    EXPECT_EQ(Run("--offscreen --until picture --picture /dev/null/boot.png"), 1);
    EXPECT_EQ(Run("--offscreen --until picture --scene Nowhere"), 1);
}

} // namespace client
