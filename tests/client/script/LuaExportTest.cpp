/*
 * Checks the copying of script tables, the register of keys that are not flushed, and a wrapper
 * that gives C++ access to one script table. The source tables are written as Lua code, run in the
 * fixture's runtime, handed to the C++ helpers and then read back from either side. The register
 * is shared by the whole program, so the test that fills it must also clear it.
 */
#include "client/script/helpers/LuaExport.h"
#include "client/script/helpers/LuaTableWrapper.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using Table = std::shared_ptr<ScriptTable>;

class LuaExportTest : public testing::Test {
protected:
    CleanWorld world;
    // Declared after world, so the runtime is built later and destroyed first.
    ScriptRuntime scripts{{}};
};

TEST_F(LuaExportTest, TablesAreCopiedWithWhatStandsInThem) {
    Value source = scripts.Run("inner = {5} return {['1'] = 'a', x = 'b', y = inner, z = inner, [0] = 'null'}");
    scripts.SetGlobal("copy", LuaExport::PushLuaData(source));
    // The text key '1' becomes the number 1 and the number key 0 becomes the text '0', which gives
    // "a", "b", "5" and "null". The last part is false because copy.y is a new table, not inner
    // itself.
    EXPECT_EQ(scripts.Run("return copy[1] .. copy.x .. copy.y[1] .. copy['0'] .. tostring(copy.y == inner)"),
              Value("ab5nullfalse"));
    EXPECT_EQ(LuaExport::PushLuaData(7), Value(7));

    // A table that contains itself and one nested 100000 deep both give none, so the copying must
    // end by itself on either.
    for (const char* code :
         {"local t = {} t.self = {t, t} return t", "local t = {} for i = 1, 100000 do t = {t} end return t"})
        EXPECT_TRUE(LuaExport::PushLuaData(scripts.Run(code)).IsNone()) << code;
    // Each of the 90 levels holds the one below twice, which makes 2^90 paths but only 91 tables.
    // Copying by path would never end.
    Value wide = scripts.Run("local t = {} for i = 1, 90 do t = {t, t} end return t");
    EXPECT_FALSE(LuaExport::PushLuaData(wide).IsNone()) << "each table is copied once";

    Table target = scripts.NewTable();
    // The text key "12" is stored under the number 12. An empty value is refused with false.
    EXPECT_TRUE(LuaExport::PushLuaData(target, "12", source));
    EXPECT_TRUE(target->Get(12, TypeOf<Value>()).Is<Table>());
    EXPECT_FALSE(LuaExport::PushLuaData(target, "12", Value()));
}

TEST_F(LuaExportTest, OnlyTheFirstKeyIsKept) {
    LuaExport::AddNotLuaFlushKey("bag", "items");
    LuaExport::AddNotLuaFlushKey("bag", "count");
    EXPECT_TRUE(LuaExport::IsContainsNotFlushLuaKey("bag", "items"));
    EXPECT_FALSE(LuaExport::IsContainsNotFlushLuaKey("bag", "count"));
    EXPECT_FALSE(LuaExport::IsContainsNotFlushLuaKey("box", "items"));
    LuaExport::NotFlushLuaTabAndKey.Clear();
}

TEST_F(LuaExportTest, AWrapperReadsFillsAndCallsItsTable) {
    LuaTableWrapper table(scripts
                              .Run("return {list = {}, Sum = function(a, b) return (a or 0) + (b or 0) end, "
                                   "Fail = function() error 'torn' end, size = 3}")
                              .As<Table>());
    table.SetData("name", "bag");
    table.SetData(2, 8);
    table.SetData("", 1);
    table.SetData(0, 1);
    // A vector fills the table that already stands under its key. "size" holds the number 3, so
    // the second call leaves it as it is.
    table.SetData("list", std::vector<Value>{4, 5});
    table.SetData("size", std::vector<Value>{4, 5});
    EXPECT_EQ(table.GetData("name"), Value("bag"));
    EXPECT_EQ(table.GetData(2), Value(8.0));
    EXPECT_TRUE(table.GetData(0).IsNone() && table.GetData("").IsNone());
    EXPECT_EQ(table.GetData("list").As<Table>()->Read<int>(2), 5);
    EXPECT_EQ(table.GetData("size"), Value(3.0));

    AnyCallback sum, fail;
    EXPECT_EQ(table.CallMethod(sum, "Sum", 2, 3), Value(5.0));
    // The first call stored Sum in the callback, so the name "Missing" is not looked up: Sum(2,
    // nil) gives 2 + 0.
    EXPECT_EQ(table.CallMethod(sum, "Missing", std::vector<Value>{2}), Value(2.0)) << "it is kept";
    world.Expect("torn");
    EXPECT_TRUE(table.CallMethod(fail, "Fail").IsNone());
    // A function that fails is not kept, so the next call with this callback looks up its own
    // name. "size" is a number and can't be called.
    EXPECT_FALSE(fail);
    EXPECT_TRUE(table.CallMethod(fail, "size").IsNone());
}

} // namespace

} // namespace client
