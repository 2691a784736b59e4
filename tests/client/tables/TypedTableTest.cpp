/*
 * Lays typed records over small tables and checks what they read, how they are found and what is
 * said about columns that don't fit. A record reads its cells by their position in the schema, and
 * the manager hands out one record for a row, so pointers can be compared. Tables are filled
 * through GetBase before records are asked for; asking earlier gives nothing and does no harm.
 */
#include "client/tables/TypedTable.h"

#include <gmock/gmock.h>

#include "tables/XCfgMainViewIconPos.h"
#include "tests/client/tables/Blob.h"
#include "tests/support/LogNotes.h"

using namespace client;
using namespace client::test;
using testing::ElementsAre;

namespace {

// The order matters: the numbers given to Cell below are positions in this list.
constexpr TableColumn g_columns[] = {
    {"index", DataType::dtInt}, {"Price", DataType::dtInt}, {"Page", DataType::dtInt}, {"Days", DataType::dtIntList}};

// Managers live as long as the program, and a kind of record has one manager, so each test takes kinds of its own.
template <int test>
class Goods : public TableRecord<Goods<test>> {
public:
    using TableRecord<Goods>::TableRecord;

    // The base depends on the template's parameter, so the compiler has to be told that Cell is a
    // template.
    int index() const { return this->template Cell<int>(0); }
    int Price() const { return this->template Cell<int>(1); }
    int Page() const { return this->template Cell<int>(2); }
    TableList<int> Days() const { return this->template Cell<TableList<int>>(3); }

    static constexpr TableSchema schema{"Goods", nullptr, 1, g_columns, nullptr};
};

template <int test>
class GoodsMgr : public TypedTable<GoodsMgr<test>, Goods<test>, Lua1KeyMgr> {};

class TypedTableTest : public testing::Test {
protected:
    // Lives as long as the test, so it also has the complaints about columns that some tables lack
    // on purpose.
    LogNotes log{LogNotes::Quiet};
};

TEST_F(TypedTableTest, GivesTheSameRecordForARow) {
    auto& goods = GoodsMgr<1>::SP();
    EXPECT_EQ(goods.GetConfig(5), nullptr) << "no blob yet";
    ASSERT_TRUE(goods.GetBase().Init(Numbers({"index", "Price"}, {{5, 10}, {7, 20}, {5, 30}}), "Goods"));
    const Goods<1>* good = goods.GetConfig(5);
    ASSERT_TRUE(good);
    // Two rows have the key 5, and the price 10 belongs to the earlier one.
    EXPECT_EQ(good->Price(), 10);
    EXPECT_EQ(good, goods.GetOneRow(0));
    EXPECT_EQ(good, goods.GetConfig(5));
    EXPECT_EQ(goods.GetConfig(6), nullptr);
    EXPECT_EQ(goods.GetOneRow(-1), nullptr);
    // The rows are 0 to 2, so the count of 3 is the first position outside.
    EXPECT_EQ(goods.GetOneRow(goods.GetRowCount()), nullptr);
}

TEST_F(TypedTableTest, FindsAllRecordsWithAValueInRowOrder) {
    auto& goods = GoodsMgr<2>::SP();
    // This empty answer must not be remembered, as the same question finds three records once the
    // blob is there.
    EXPECT_TRUE(goods.Where<&Goods<2>::Page>(1).empty()) << "no blob yet";
    ASSERT_TRUE(goods.GetBase().Init(
        Numbers({"index", "Price", "Page"}, {{1, 10, 1}, {2, 20, 0}, {3, 30, 1}, {4, 10, 1}}), "Goods"));
    auto indexes = [](std::span<const Goods<2>* const> records) {
        std::vector<int> indexes;
        for (const Goods<2>* record : records)
            indexes.push_back(record->index());
        return indexes;
    };
    EXPECT_THAT(indexes(goods.Where<&Goods<2>::Page>(1)), ElementsAre(1, 3, 4));
    EXPECT_THAT(indexes(goods.Where<&Goods<2>::Page>(0)), ElementsAre(2));
    // Each field is searched on its own: the price 10 finds rows 1 and 4 after the same table was
    // asked for pages.
    EXPECT_THAT(indexes(goods.Where<&Goods<2>::Price>(10)), ElementsAre(1, 4));
    EXPECT_TRUE(goods.Where<&Goods<2>::Page>(2).empty());
}

TEST_F(TypedTableTest, ReadsMissingAndWrongColumnsAsNothingAndSaysSoOnce) {
    auto& goods = GoodsMgr<3>::SP();
    // Columns go by position, so the names a and b raise no complaint. The last is a plain int
    // where the schema wants a list; its 3 could pass for a list's length if the type weren't
    // checked.
    ASSERT_TRUE(goods.GetBase().Init(Numbers({"index", "a", "b", "c"}, {{1, 10, 0, 3}, {2, 20, 0, 3}}), "Goods"));
    auto& few = GoodsMgr<4>::SP();
    ASSERT_TRUE(few.GetBase().Init(Numbers({"index", "a"}, {{1, 10}}), "Goods"));
    for (int id : {1, 2}) {
        EXPECT_TRUE(goods.GetConfig(id)->Days().empty());
        // Reading past the end of the empty list gives 0, so callers needn't check its length
        // first.
        EXPECT_EQ(goods.GetConfig(id)->Days()[3], 0);
    }
    // Four reads of the wrong column in two records leave a single line.
    EXPECT_THAT(log.Errors(), ElementsAre("table Goods: column 3 (Days) is of type 5, not 13"));
    log.Clear();
    // Only Page is read, yet Days is reported too. The columns are compared as a whole on first
    // use and not in Init, since the lines come after the log was cleared.
    EXPECT_EQ(few.GetConfig(1)->Page(), 0);
    EXPECT_THAT(log.Errors(),
                ElementsAre("table Goods: column 2 (Page) is missing", "table Goods: column 3 (Days) is missing"));
}

TEST_F(TypedTableTest, IsEmptyWithoutABlob) {
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetRowCount(), 0);
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetConfig(1), nullptr);
    // Without a blob there are no keys, so the answer is the same -1 as for a missing one.
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetRowId(1), -1);
}

} // namespace
