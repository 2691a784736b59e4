/*
 * Fills tables with one and with two keys from small blobs and looks rows up by key, by position
 * and through the rows that scripts get. A table takes blobs until the first lookup that finds one
 * in place; from then on it keeps its rows, and later blobs change nothing. Damaged blobs and odd
 * columns are checked by the lines they leave in the log.
 */
#include "client/tables/KeyMgr.h"

#include <gmock/gmock.h>

#include "client/tables/CenterConfigMgr.h"
#include "client/tables/XLuaRow.h"
#include "tests/client/tables/Blob.h"
#include "tests/support/LogNotes.h"

using namespace client;
using namespace client::test;
using testing::ElementsAre;

namespace {

TEST(KeyMgr, FindsTheFirstRowWithAKey) {
    Lua1KeyMgr table;
    // The key 5 stands in rows 0 and 2, and the earlier row wins. The keys -1 and 0 are ordinary
    // ones, although -1 is also the answer for a key that isn't there.
    ASSERT_TRUE(table.Init(Numbers({"id", "value"}, {{5, 1}, {7, 2}, {5, 3}, {-1, 4}, {0, 5}}), "Five"));
    EXPECT_EQ(table.GetRowCount(), 5);
    EXPECT_EQ(table.GetRowId(5), 0);
    EXPECT_EQ(table.GetRowId(7), 1);
    EXPECT_EQ(table.GetRowId(-1), 3);
    EXPECT_EQ(table.GetRowId(0), 4);
    EXPECT_EQ(table.GetRowId(6), -1);

    Lua2KeyMgr pairs;
    ASSERT_TRUE(pairs.Init(Numbers({"a", "b"}, {{1, 1}, {1, 2}, {1, 2}}), "Pairs"));
    EXPECT_EQ(pairs.GetRowId(1, 2), 1);
    // The order of the two keys counts: there is a row with 1 and 2 but none with 2 and 1.
    EXPECT_EQ(pairs.GetRowId(2, 1), -1);
}

TEST(KeyMgr, TakesKeysOfAnyWholeNumber) {
    Blob blob;
    blob.columns = {{"id", DataType::dtByte, 0}};
    blob.rows = {Bytes(uint8_t{200}), Bytes(uint8_t{3})};
    Lua1KeyMgr bytes;
    ASSERT_TRUE(bytes.Init(blob.Build(), "Bytes"));
    // Read as a signed byte, the key would be -56 and 200 would not be found.
    EXPECT_EQ(bytes.GetRowId(200), 0);

    blob.columns = {{"id", DataType::dtUint, 0}};
    blob.rows = {Bytes(4000000000u)};
    Lua1KeyMgr large;
    ASSERT_TRUE(large.Init(blob.Build(), "Large"));
    // Keys are asked for as int, so this one is looked up as -294967296 and the table has to
    // convert its cells in the same way.
    EXPECT_EQ(large.GetRowId(static_cast<int>(4000000000u)), 0);
}

TEST(KeyMgr, IsEmptyUntilItsBlobArrivesAndThenStays) {
    Lua1KeyMgr table;
    EXPECT_EQ(table.GetRowCount(), 0);
    // Asking before there is a blob must not settle the table as empty, or the blobs below would
    // come too late.
    EXPECT_EQ(table.GetRowId(1), -1);
    EXPECT_EQ(table.LuaGetOneRow(0), nullptr);

    EXPECT_TRUE(table.Init(Numbers({"id"}, {{1}}), "Late"));
    EXPECT_TRUE(table.Init(Numbers({"id"}, {{2}}), "Late")) << "nobody has asked yet";
    EXPECT_EQ(table.GetRowId(2), 0);
    // The blob is ignored, yet the answer is true: coming too late is no failure.
    EXPECT_TRUE(table.Init(Numbers({"id"}, {{3}}), "Late"));
    EXPECT_EQ(table.GetRowId(2), 0);
    EXPECT_EQ(table.GetRowId(3), -1);
}

TEST(KeyMgr, RefusesADamagedBlobAndNamesTheTable) {
    LogNotes log{LogNotes::Quiet};
    Lua2KeyMgr table;
    // One byte less than the head of a table needs, hence the code -2.
    std::vector<uint8_t> damaged(23);
    EXPECT_TRUE(table.Init(Numbers({"a", "b"}, {{1, 2}}), "Pairs"));
    EXPECT_FALSE(table.Init(damaged, "Pairs"));
    EXPECT_EQ(table.GetRowId(1, 2), 0);
    // The table has been asked by now and takes no more blobs, but a damaged one is still refused
    // and reported.
    EXPECT_FALSE(table.Init(damaged, "Pairs"));
    EXPECT_FALSE(table.Init({}, "Pairs"));
    std::string line = "[ERROR] Failed to init TabManager:Lua2KeyMgr, retCode =-2, table Pairs";
    EXPECT_THAT(log.Errors(),
                ElementsAre(line, line, "[ERROR] Failed to init TabManager:Lua2KeyMgr, text is null, table Pairs"));
}

TEST(KeyMgr, TellsOfPositionsOutsideATableWithOneKey) {
    Lua1KeyMgr table;
    Lua2KeyMgr pairs;
    ASSERT_TRUE(table.Init(Numbers({"id"}, {{5}}), "Items"));
    ASSERT_TRUE(pairs.Init(Numbers({"a", "b"}, {{1, 1}}), "Pairs"));
    EXPECT_TRUE(table.LuaGetOneRow(0));

    // The notes begin only after the tables are filled, so the list below holds nothing but what
    // the lookups say.
    LogNotes log;
    EXPECT_FALSE(table.LuaGetOneRow(-1));
    EXPECT_FALSE(table.LuaGetConfig(6)) << "a missing key is nothing to tell of";
    EXPECT_FALSE(pairs.LuaGetOneRow(-1));
    EXPECT_THAT(log.All(), ElementsAre("ConfigName = Items,LuaGetOneRow-1 row not found"));
}

TEST(KeyMgr, ShowsScriptsCellsByColumnName) {
    LogNotes log{LogNotes::Quiet};
    Blob blob;
    blob.texts = "sword";
    // Two columns are called id, and the first keeps the name. The vector would fit into the 12
    // bytes of the row, so its cell is empty below because of its type and not for want of bytes.
    blob.columns = {{"id", DataType::dtInt, 0},
                    {"name", DataType::dtString, 4},
                    {"id", DataType::dtByte, 0},
                    {"place", DataType::dtVctor3, 0}};
    // The key 7, then the text's position 0 and length 5, which is the whole of "sword".
    blob.rows = {Bytes(7, 0, 5)};
    Lua1KeyMgr table;
    ASSERT_TRUE(table.Init(blob.Build(), "Items"));
    std::shared_ptr<XLuaRow> row = table.LuaGetConfig(7);
    ASSERT_TRUE(row);
    EXPECT_THAT(log.Errors(),
                ElementsAre("InitTableHead exist column id,configname=Items,i=2,nColumnCount=4,nRowCount=1"));
    EXPECT_EQ(row, table.LuaGetOneRow(0)) << "scripts get the same row each time";
    EXPECT_EQ(row->GetKey1(), 7);
    EXPECT_EQ(row->op_luaIndex("id"), Value(7));
    EXPECT_EQ(row->op_luaIndex("name"), Value("sword"));
    EXPECT_TRUE(row->op_luaIndex("price").IsNone());
    EXPECT_EQ(row->op_Len(), 4);
    ASSERT_EQ(row->data().size(), 4u);
    EXPECT_TRUE(row->data()[3].IsNone()) << "scripts expect no vectors";
    // Reading by name goes through the same cells that data gives out, so a script sees what it
    // has written there.
    row->data()[1] = "axe";
    EXPECT_EQ(row->op_luaIndex("name"), Value("axe"));

    DataType type;
    // The answer is the column's position, or -2 for an unknown name and -1 for an unknown table.
    EXPECT_EQ(CenterConfigMgr::SP().GetColumnInfo(row->ConfigIndex, "name", type), 1);
    EXPECT_EQ(type, DataType::dtString);
    EXPECT_EQ(CenterConfigMgr::SP().GetColumnInfo(row->ConfigIndex, "price", type), -2);
    EXPECT_EQ(CenterConfigMgr::SP().GetColumnInfo(-1, "name", type), -1);
    EXPECT_EQ(type, DataType::dtNull);
}

} // namespace
