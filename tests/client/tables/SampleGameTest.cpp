// The tables of the sample game, packed, loaded in frames and read by the client and by scripts.
#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/tables/KeyMgr.h"
#include "client/tables/TableLoader.h"
#include "client/tables/TableSchema.h"
#include "client/tables/XDBConfigManager.h"
#include "client/tables/XStringManager.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgHuntShop.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgSkillLevel.h"
#include "tests/client/tables/Blob.h"
#include "tests/support/LogNotes.h"
#include "tools/tables/TableWriter.h"

using namespace client;
using namespace client::test;

namespace {

// Runs the routine to its end and answers what it reported.
bool Load(std::vector<TableBlob> blobs) {
    // It stays empty until the routine reports, so a load that never ends differs from one that
    // failed.
    std::optional<bool> result;
    // Routines run on a component, so one is made just to carry this one.
    Component* host = SceneObject::Make("tables")->AddComponent<Component>();
    host->StartRoutine(LoadTables(std::move(blobs), [&result](bool isLoaded) { result = isLoaded; }));
    for (int frame = 0; frame < 1000 && !result; ++frame)
        Frame::Step(0.03);
    // If nothing was reported within 1000 frames, value() throws and the test fails instead of
    // passing off a made-up answer.
    return result.value();
}

// All tests share what was loaded, as the parts of the client do.
class SampleGame : public testing::Test {
protected:
    // Runs once before the first test of the suite. The managers have to be there before the
    // blobs, because a blob goes to the manager that has its name; that is why the script adds
    // ScriptWeather before anything is loaded.
    static void SetUpTestSuite() {
        LogNotes log{LogNotes::Quiet};
        XDBConfigManager::SP().Init();
        ScriptRuntime scripts([](auto) { return std::nullopt; });
        scripts.Run("XDBConfigManager.Sp():AddLuaConfigManager('ScriptWeather', ECfgKeyType.eByte)");

        tools::TableWriter writer("content/tables");
        for (const std::string& asset : writer.Assets())
            s_packed[asset] = writer.Write(asset);
        s_packed["XCfgHuntShop"] = {1, 2, 3}; // nobody knows this name
        // The key 5 comes twice, in rows 0 and 2, so the script test can tell a lookup by key from
        // one by position.
        s_packed["ScriptWeather"] = Numbers({"id", "rain"}, {{5, 1}, {7, 2}, {5, 3}});
        // Puts a blob that is too short in place of the good one packed above. One bad table must
        // not keep the others from loading.
        s_packed["XCfgPrison"] = std::vector<uint8_t>(23);
        std::vector<TableBlob> blobs;
        for (const auto& [asset, blob] : s_packed)
            blobs.push_back({asset, blob});
        s_isLoaded = Load(blobs);
        // The notes end with this method, so the errors are kept for the test that looks at them.
        s_errors = log.Errors();
    }

    // Static, because the setup runs without a test object and each test gets a new one.
    static inline std::map<std::string, std::vector<uint8_t>> s_packed;
    static inline bool s_isLoaded;
    static inline std::vector<std::string> s_errors;
};

TEST_F(SampleGame, FillsEveryTableThatTheClientReads) {
    EXPECT_TRUE(s_isLoaded);
    EXPECT_THAT(s_errors, testing::ElementsAre(testing::HasSubstr("retCode =-2, table XCfgPrison")));
    LogNotes log{LogNotes::Quiet};
    int tables = 0;
    for (const TableSchema* table : AllTables()) {
        // Tables without an asset, and managers that aren't a KeyMgr, have no rows to count here
        // and are passed over.
        IConfigManager* loaded = table->asset ? XDBConfigManager::SP().GetConfigManager(table->asset) : nullptr;
        auto* rows = dynamic_cast<KeyMgr*>(loaded);
        if (!rows)
            continue;
        ++tables;
        if (std::string_view(table->name) == "Prison") {
            EXPECT_EQ(rows->GetRowCount(), 0);
            continue;
        }
        EXPECT_GE(rows->GetRowCount(), 1) << table->name;
        // Writes an error for a column that the schema names and the file lacks, which the empty
        // log at the end rules out.
        ReportMissingColumns(*table, rows->File());
    }
    // Without this the test would also pass if the loop had skipped all the tables.
    EXPECT_GT(tables, 0);
    EXPECT_TRUE(log.Errors().empty());
}

TEST_F(SampleGame, IsFoundByItsKeys) {
    const XCfgItem* sword = XCfgItemMgr::SP().GetConfig(20101);
    ASSERT_TRUE(sword);
    EXPECT_EQ(sword->Name(), "Training Sword");
    // The two lists belong together entry by entry, so they must be equally long.
    EXPECT_EQ(sword->AttrValues().size(), sword->AttrTypes().size());
    // This table has two keys, the second of which is the level.
    const XCfgSkillLevel* level = XCfgSkillLevelMgr::SP().GetConfig(2002, 3);
    ASSERT_TRUE(level);
    EXPECT_EQ(level->SkillLevel(), 3);
    EXPECT_GT(XCfgHuntShopMgr::SP().GetRowCount(), 0) << "its asset is named XCfghuntShop";
    EXPECT_EQ(XStringManager::SP().GetString(432), "OK");
    EXPECT_EQ(ask::text(432), "OK");
}

TEST_F(SampleGame, IsOpenToScripts) {
    ScriptRuntime scripts([](auto) { return std::nullopt; });
    auto number = [&scripts](const std::string& text) { return scripts.Run("return " + text).To<int>(); };
    // A piece of script that the lines below build on. The # asks for the number of rows, or of
    // cells in a row's data.
    std::string weather = "XDBConfigManager.Sp():GetConfigManager('ScriptWeather')";
    EXPECT_EQ(number("#" + weather), 3);
    // The key 5 finds row 0 with rain 1, not row 2 with rain 3.
    EXPECT_EQ(number(weather + ":LuaGetConfig(5).rain"), 1);
    // Brackets take a position counted from 0, so 1 is the second row, the one with the key 7.
    EXPECT_EQ(number(weather + "[1].rain"), 2);
    EXPECT_EQ(number("#" + weather + "[1].data"), 2);
    EXPECT_EQ(number(weather + ":GetRowId(6)"), -1);
    EXPECT_EQ(number("XDBConfigManager.Sp():GetConfigManager('XCfgItem'):LuaGetConfig(20101).AttrValues[0]"), 6);
    EXPECT_EQ(scripts.Run("return XStringManager.Sp():Format(12760, {3})"), Value("3d"));
}

// The window of stories looks for a colon and a blank behind the speaker's name.
TEST(SampleTexts, SpeakersKeepTheirNamesInEachLanguage) {
    tools::TableText lines = tools::TableText::Read("content/tables/XCfgDialog.tsv");
    auto content = static_cast<size_t>(lines.Find("content"));
    int speakers = 0;
    for (const tools::Language& language : tools::languages) {
        tools::Translations translations("content/tables", language);
        // A line counts only if it is translated and its original has a colon and a blank. The
        // translation has to keep both, even where the language would write another colon.
        for (const tools::TableText::Row& line : lines.rows) {
            const std::string* translation = translations.Find(line.cells[content]);
            if (!translation || line.cells[content].find(": ") == std::string::npos)
                continue;
            ++speakers;
            EXPECT_THAT(*translation, testing::HasSubstr(": ")) << language.column;
        }
    }
    // Guards against texts without any speaker, for which the loop would check nothing.
    EXPECT_GT(speakers, 0);
}

TEST(XDBConfigManager, KeepsTheFirstTableUnderAName) {
    LogNotes quiet{LogNotes::Quiet};
    XDBConfigManager& tables = XDBConfigManager::SP();
    tables.Init();
    EXPECT_EQ(tables.GetConfigManager("GameLang"), &XStringManager::SP());
    EXPECT_TRUE(tables.ContainsConfigManager("XCfghuntShop"));
    EXPECT_FALSE(tables.ContainsConfigManager("XCfgHuntShop"));
    EXPECT_FALSE(tables.ContainsConfigManager("XCfgGameLang"));
    EXPECT_FALSE(tables.ContainsConfigManager("XCfgTotalCost"));
    IConfigManager* items = tables.GetConfigManager("XCfgItem");
    // The name is taken already. Replacing its manager would leave those who hold the old one with
    // a table that no longer gets blobs.
    tables.AddLuaConfigManager("XCfgItem", 2);
    EXPECT_EQ(tables.GetConfigManager("XCfgItem"), items);
    // Each pair is a kind and the number of keys its table should have. Kind 3 makes a table with
    // one key and kind 4 one with two, while -1 and 20 make neither.
    for (auto [kind, keys] : {std::pair(-1, 0), {3, 1}, {4, 2}, {20, 0}}) {
        std::string name = "kind" + std::to_string(kind);
        tables.AddLuaConfigManager(name, kind);
        IConfigManager* made = tables.GetConfigManager(name);
        // A cast of a null pointer gives null, so this also holds for kinds that made no manager
        // at all.
        EXPECT_EQ(dynamic_cast<Lua1KeyMgr*>(made) != nullptr, keys == 1);
        EXPECT_EQ(dynamic_cast<Lua2KeyMgr*>(made) != nullptr, keys == 2);
    }
}

TEST(LoadTables, FailsOnlyWithoutAnyBlob) {
    LogNotes quiet{LogNotes::Quiet};
    EXPECT_FALSE(Load({}));
    std::vector<uint8_t> unknown(3);
    // A blob that no manager wants is passed over, and its three bytes are no reason to fail
    // either.
    EXPECT_TRUE(Load({{"Nobody", unknown}}));
}

} // namespace
