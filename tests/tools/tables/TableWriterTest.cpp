/*
 * Writes tables as tab-separated text, packs them with TableWriter and reads the result back
 * through DbcFile, so that writer and reader are tested together. WriteText prepares the input,
 * Pack reads a good table back and MistakesOf collects what a bad one is blamed for. Tables that
 * refer to others need those written first, since all are looked up in the same folder.
 */
#include "tools/tables/TableWriter.h"

#include <fstream>

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "tools/tables/TableError.h"

using namespace tools;
using client::DbcFile;
using client::TableList;
using testing::ElementsAre;

namespace {

// The process number in the folder's name keeps test programs that run side by side apart; within
// one process the destructor empties the folder before the next test.
class TableWriterTest : public testing::Test {
protected:
    TableWriterTest() : m_folder(std::filesystem::temp_directory_path() / ("tables" + std::to_string(getpid()))) {
        std::filesystem::create_directories(m_folder);
    }
    ~TableWriterTest() override { std::filesystem::remove_all(m_folder); }

    // Writing the same table again replaces it, which lets one test go through many cases.
    void WriteText(const std::string& asset, const std::string& text) {
        std::ofstream(m_folder / (asset + ".tsv")) << text;
    }

    // readFile gives 0 on success. A mistake in the text throws TableError out of here and fails
    // the test.
    DbcFile Pack(const std::string& asset) {
        DbcFile file;
        EXPECT_EQ(file.readFile(TableWriter(m_folder).Write(asset)), 0);
        return file;
    }

    // What is wrong, without the folder.
    std::string MistakesOf(const std::string& asset) {
        // Empty means that the table was packed without a mistake.
        try {
            TableWriter(m_folder).Write(asset);
            return "";
        } catch (const TableError& error) {
            return WithoutFolder(error.what());
        }
    }
    std::string WithoutFolder(std::string text) const {
        // The one more character is the separator after the folder, so "folder/Words.tsv:2"
        // becomes "Words.tsv:2". It repeats because one text may hold several mistakes, each with
        // its path.
        for (size_t at; (at = text.find(m_folder.string())) != std::string::npos;)
            text.erase(at, m_folder.string().size() + 1);
        return text;
    }

    std::filesystem::path m_folder;
};

TEST_F(TableWriterTest, PacksWhatHasBeenTranslated) {
    WriteText("Translations", "text string\tzh string\tko string\n"
                              "Leave for {0}?\t去下游的{0}吗？游戏里只有3只狼。\t{0} 갈까요?\n"
                              "Name\t名字\t\n"
                              "★Hero;Name\t★英雄;名字\t\n");
    WriteText("Signs", "id int\ttext string\tpicture string\ttabs string\n"
                       "1\tLeave for {0}?\tName\t★Hero;Name\n"
                       "2\tName\tname_2\n"
                       "3\tNot yet\t\n");
    // Joins the text column of all three rows, then the picture and the tabs of the first row.
    auto packed = [this](const Language& language) {
        Translations translations(m_folder, language);
        DbcFile file;
        EXPECT_EQ(file.readFile(TableWriter(m_folder, &translations).Write("Signs")), 0);
        std::string texts;
        for (int row = 0; row < 3; ++row)
            texts += std::string(file.Get<std::string_view>(row, 1)) + "|";
        return fmt::format("{}{}|{}", texts, file.Get<std::string_view>(0, 2), file.Get<std::string_view>(0, 3));
    };
    // "Not yet" has no translation and stays as it is. "Name" is translated as a text but not as a
    // picture, though both cells hold the same word.
    EXPECT_EQ(packed({6, "zh"}), "去下游的{0}吗？游戏里只有3只狼。|名字|Not yet|Name|★英雄;名字")
        << "a picture's name stays";
    // The flag turns the same zh column into traditional characters, by context and not sign by
    // sign: of the two 只 in the sentence, the one that counts wolves becomes 隻, the other stays.
    EXPECT_EQ(packed({40, "zh", true}), "去下游的{0}嗎？遊戲裡只有3隻狼。|名字|Not yet|Name|★英雄;名字");
    // Where the ko cell is empty, the original text is kept.
    EXPECT_EQ(packed({23, "ko"}), "{0} 갈까요?|Name|Not yet|Name|★Hero;Name");

    // The translation has lost its {0}, so loading the translations must already fail.
    WriteText("Translations", "text string\tzh string\tko string\nLeave for {0}?\t去吗？\t\n");
    EXPECT_THROW(Translations(m_folder, {6, "zh"}), TableError);
}

TEST_F(TableWriterTest, PacksColumnsWhereTheClientExpectsThem) {
    // The text has four columns in an order of its own, the packed table six in the client's. The
    // comment, the empty line and the carriage return must leave no trace.
    WriteText("XCfgSetting", "# a comment\n"
                             "itemid int\tid int\tjob int = 3\tzhuan int =\n"
                             "0\t1\n"
                             "\n"
                             "\t2\tzhuan=5\tjob=1\r\n");
    DbcFile file = Pack("XCfgSetting");
    EXPECT_EQ(file.GetRowColumn(), std::pair(2, 6));
    EXPECT_EQ(file.GetFiledName(1), "itemclass");
    auto row = [&file](int row) {
        std::vector<int> cells;
        for (int column = 0; column < 6; ++column)
            cells.push_back(file.Get<int>(row, column));
        return cells;
    };
    // job comes from the default 3 in its head; columns that the text doesn't have are 0.
    EXPECT_THAT(row(0), ElementsAre(1, 0, 0, 3, 0, 0));
    // Named cells find their column wherever they stand, and job=1 goes before the default. The
    // empty itemid becomes 0.
    EXPECT_THAT(row(1), ElementsAre(2, 0, 0, 1, 0, 5));
}

TEST_F(TableWriterTest, PacksEveryTypeOfATableForScripts) {
    WriteText("Weather",
              "id ushort\tname string\tlong long\tsmall sbyte\tshare float\tdays byte[]\ttimes long[]\tf float[]\n"
              "7\t\\sa\\tb\\\\\\n雨\t-9000000000\t-1\t0.1\t0,255\t-9000000000\t0.5,2\n"
              "8\n");
    DbcFile file = Pack("Weather");
    EXPECT_EQ(file.Get<uint16_t>(0, 0), 7);
    EXPECT_EQ(file.Get<std::string_view>(0, 1), " a\tb\\\n雨");
    EXPECT_EQ(file.Get<int64_t>(0, 2), -9'000'000'000);
    EXPECT_EQ(file.Get<int8_t>(0, 3), -1);
    EXPECT_EQ(file.Get<float>(0, 4), 0.1f);
    // The last argument is there just to choose T; its value isn't used.
    auto list = [&file]<class T>(int row, int column, T) {
        TableList<T> list = file.Get<TableList<T>>(row, column);
        return std::vector<T>(list.begin(), list.end());
    };
    EXPECT_THAT(list(0, 5, uint8_t()), ElementsAre(0, 255));
    EXPECT_THAT(list(0, 6, int64_t()), ElementsAre(-9'000'000'000));
    EXPECT_THAT(list(0, 7, float()), ElementsAre(0.5f, 2.0f));
    // The second row ends after its id: missing cells read as an empty list and an empty string.
    EXPECT_TRUE(list(1, 7, float()).empty());
    EXPECT_EQ(file.Get<std::string_view>(1, 1), "");
}

TEST_F(TableWriterTest, TellsEveryMistakeWithItsLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "XCfgSetting.tsv:1: the heads of the columns are missing"},
        {"id\tlevel int", "XCfgSetting.tsv:1: a column is headed by its name and type, not by \"id\""},
        {"id int\tid int", "XCfgSetting.tsv:1: there are two columns id"},
        {"id int\tlevel int = x", "XCfgSetting.tsv:1: level: \"x\" is no int"},
        {"id int\tprice int\tlevel byte", "XCfgSetting.tsv:1: the table has no column price\n"
                                          "XCfgSetting.tsv:1: level is of type int"},
        {"id int\tlevel int\n1x\t2\n2\t3000000000", "XCfgSetting.tsv:2: id: \"1x\" is no int\n"
                                                    "XCfgSetting.tsv:3: level: \"3000000000\" is no int"},
        {"id int\n1\t2\n2\tlevel=3", "XCfgSetting.tsv:2: \"2\" stands in no column and names none\n"
                                     "XCfgSetting.tsv:3: \"level=3\" stands in no column and names none"},
        {"id int\n1\n2\n1", "XCfgSetting.tsv:4: line 2 has the same key"},
        {"id int\titemid int\n1\t40\n2\t41\n3\t0", "XCfgSetting.tsv:3: itemid: Item has no 41"},
    };
    // The item that the last case refers to. 40 is found and 41 is not, while 0 refers to nothing
    // and is no mistake.
    WriteText("XCfgItem", "Index uint\n40\n");
    for (const auto& [text, mistakes] : cases) {
        WriteText("XCfgSetting", text);
        EXPECT_EQ(MistakesOf("XCfgSetting"), mistakes);
    }
    WriteText("Words", "text string\nsaid \\q");
    EXPECT_EQ(MistakesOf("Words"), "Words.tsv:2: text: \"said \\q\" is no string");
}

TEST_F(TableWriterTest, ChecksReferencesToAnyColumnAndOfLists) {
    // Key 1 exists here but StrengthenID 1 does not, so a check against the key instead of the
    // named column would miss the mistake. In the list 9,0 the 0 is passed over; in 9,10 the 10 is
    // told.
    WriteText("XCfgStrengthen", "index int\tStrengthenID uint\n1\t5\n");
    WriteText("XCfgAttrID", "AttrID int\n9\n");
    WriteText("XCfgItem", "Index uint\tStrengthenID uint\tAttrTypes byte[]\n1\t5\t9,0\n2\t1\t9,10\n");
    EXPECT_EQ(MistakesOf("XCfgItem"), "XCfgItem.tsv:3: StrengthenID: Strengthen.StrengthenID has no 1\n"
                                      "XCfgItem.tsv:3: AttrTypes: AttrID has no 10");
}

TEST_F(TableWriterTest, TellsOfModelsEffectsAndSoundsThatAreMissing) {
    WriteText("XCfgMonster",
              "Entityid int\tModelid int\tDieMusicId int\tEffectID uint[]\n1\t401\t7\t5,6\n2\t0\n3\t402\n");
    WriteText("XCfgGameParam", "ID int\tValue float\n9\t61001\n10\t3\n");
    WriteText("Weather", "id int\n1\n");
    std::set<std::string> bundles = {"model/model_401", "effect/effect_5"};
    std::string mistakes =
        TableWriter(m_folder).MissingBundles([&](const std::string& name) { return bundles.contains(name); });
    EXPECT_EQ(WithoutFolder(mistakes), "XCfgGameParam.tsv:2: Value: model has no 61001\n"
                                       "XCfgMonster.tsv:4: Modelid: model has no 402\n"
                                       "XCfgMonster.tsv:2: DieMusicId: audio has no 7\n"
                                       "XCfgMonster.tsv:2: EffectID: effect has no 6\n");
}

} // namespace
