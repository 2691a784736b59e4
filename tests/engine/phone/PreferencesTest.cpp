/*
 * Checks stored settings that are readable as soon as they are set but reach preferences.json only
 * at the end of a frame or on Flush. To prove that a value really came from disk, StartAgain moves
 * the data folder to a copy of the file, so the next read has to load it.
 */
#include "engine/phone/Preferences.h"

#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "tests/support/TemporaryFolders.h"

namespace engine {

namespace {

class PreferencesTest : public testing::Test {
protected:
    // A start of the program finds what lies in the data folder.
    void StartAgain() {
        std::string data = Folders::Data();
        // The file must have been stored by now, so the tests step a frame first.
        Files::Copy(data + "/preferences.json", m_folders.Root() + "/next/preferences.json");
        Folders::Set(m_folders.Root() + "/next", data, data);
    }

    TemporaryFolders m_folders;
};

TEST_F(PreferencesTest, AreReadableAtOnceAndStoredByTheEndOfTheFrame) {
    Preferences::SetInt("GameLang", 10);
    Preferences::SetInt("zero", 0);
    // A whole number may be stored without a fraction, and must still count as a float when read
    // back.
    Preferences::SetFloat("volume", 1);
    Preferences::SetFloat("part", 0.1f);
    Preferences::SetText("AccountName", "东\n\"a\"");
    Preferences::SetText("number", "7");
    EXPECT_EQ(Preferences::GetInt("GameLang"), 10);
    EXPECT_FALSE(Files::Exists(Folders::Data() + "/preferences.json"));
    Frame::Step(0);
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("GameLang"), 10);
    EXPECT_TRUE(Preferences::Has("zero"));
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
    EXPECT_EQ(Preferences::GetFloat("part"), 0.1f);
    EXPECT_EQ(Preferences::GetText("AccountName"), "东\n\"a\"");
    EXPECT_EQ(Preferences::GetText("number"), "7");
}

TEST_F(PreferencesTest, AnswerTheDefaultForWhatIsAbsentOrOfAnotherKind) {
    Preferences::SetText("text", "7");
    // A text is not turned into a number, even if it reads like one; a later SetInt replaces the
    // kind, too.
    EXPECT_EQ(Preferences::GetInt("text", -1), -1);
    EXPECT_EQ(Preferences::GetInt("absent", -1), -1);
    EXPECT_EQ(Preferences::GetText("absent", "none"), "none");
    Preferences::SetInt("text", 8);
    EXPECT_EQ(Preferences::GetInt("text", -1), 8);
}

TEST_F(PreferencesTest, CanBeDeleted) {
    Preferences::SetInt("a", 1);
    Preferences::SetInt("b", 2);
    Preferences::Flush();
    // The file from Flush still holds a, so the deletion has to be written as well.
    Preferences::Delete("a");
    Preferences::Delete("absent");
    EXPECT_FALSE(Preferences::Has("a"));
    Frame::Step(0);
    StartAgain();
    EXPECT_FALSE(Preferences::Has("a"));
    EXPECT_TRUE(Preferences::Has("b"));
    Preferences::DeleteAll();
    EXPECT_FALSE(Preferences::Has("b"));
}

TEST_F(PreferencesTest, StartEmptyWhenTheFileIsDamaged) {
    // The closing brace is missing. The first access finds the damage and starts empty, and the
    // old text survives beside the new file.
    Files::Write(Folders::Data() + "/preferences.json", "{\"a\":1");
    EXPECT_FALSE(Preferences::Has("a"));
    Preferences::SetInt("a", 2);
    EXPECT_EQ(Preferences::GetInt("a"), 2);
    Preferences::Flush();
    EXPECT_EQ(Files::ReadText(Folders::Data() + "/preferences.json.damaged"), "{\"a\":1") << "it is put aside";
}

} // namespace

} // namespace engine
