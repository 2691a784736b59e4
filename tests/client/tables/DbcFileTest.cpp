/*
 * Builds blobs by hand, reads them with DbcFile and compares cells, both as plain types and as
 * Values. The first tests cover the types and lists that are read properly; the later ones cover
 * cells that run past their row or the strings, and blobs that are refused as a whole. What can't
 * be read comes back as zero, empty or none, while a refused blob gives a negative code and leaves
 * the former table in place.
 */
#include "client/tables/DbcFile.h"

#include <gmock/gmock.h>

#include "engine/objects/description/Value.h"
#include "tests/client/tables/Blob.h"

using namespace client;
using namespace client::test;
using engine::Value;
using testing::ElementsAre;

namespace {

DbcFile Read(const Blob& blob) {
    DbcFile file;
    EXPECT_EQ(file.readFile(blob.Build()), 0);
    return file;
}

TEST(DbcFile, ReadsEveryTypeInAnyOrderAndWithGaps) {
    Blob blob;
    // The two dots move the text to position 2, so a reader that ignores the position would show
    // them.
    blob.texts = "..剑客";
    // The columns stand in another order than their offsets, and the last has a type number that
    // the reader doesn't know.
    blob.columns = {
        {"char", DataType::dtChar, 50},     {"byte", DataType::dtByte, 51},  {"short", DataType::dtShort, 5},
        {"word", DataType::dtWord, 3},      {"int", DataType::dtInt, 9},     {"uint", DataType::dtUint, 13},
        {"float", DataType::dtFloat, 17},   {"long", DataType::dtInt64, 21}, {"text", DataType::dtString, 30},
        {"vector", DataType::dtVctor3, 38}, {"none", DataType::dtNull, 0},   {"later", static_cast<DataType>(25), 0}};
    // The dots are gaps: three bytes, then the word at 3, the short at 5, two more, then the int
    // at 9. The text cell at 30 is the pair 2 and 6, its position and its length in bytes, as each
    // of the two characters takes three bytes in UTF-8.
    blob.rows = {Bytes("...", uint16_t{65535}, int16_t{-2}, "..", -3, 4000000000u, 0.1f, int64_t{-5'000'000'000}, ".",
                       2, 6, 1.0f, 2.0f, 3.0f, int8_t{-1}, uint8_t{255}, "..")};
    DbcFile file = Read(blob);

    EXPECT_EQ(file.Get<int8_t>(0, 0), -1);
    EXPECT_EQ(file.Get<uint8_t>(0, 1), 255);
    EXPECT_EQ(file.Get<int16_t>(0, 2), -2);
    EXPECT_EQ(file.Get<uint16_t>(0, 3), 65535);
    EXPECT_EQ(file.Get<int32_t>(0, 4), -3);
    EXPECT_EQ(file.Get<uint32_t>(0, 5), 4000000000u);
    EXPECT_EQ(file.Get<float>(0, 6), 0.1f);
    EXPECT_EQ(file.Get<int64_t>(0, 7), -5'000'000'000);
    EXPECT_EQ(file.Get<std::string_view>(0, 8), "剑客");
    EXPECT_EQ(file.getData(0, 0), Value(int8_t{-1}));
    EXPECT_EQ(file.getData(0, 8), Value("剑客"));
    EXPECT_THAT(file.getData(0, 9).As<std::vector<float>>(), ElementsAre(1, 2, 3));
    EXPECT_TRUE(file.getData(0, 10).IsNone());
    EXPECT_TRUE(file.getData(0, 11).IsNone());
    // An unknown type is turned into dtNull on reading, so callers don't meet the number 25.
    EXPECT_EQ(file.getFieldType(11), DataType::dtNull);
    EXPECT_EQ(file.GetFiledName(8), "text");

    // Nothing stands outside, and a type is read only as itself.
    EXPECT_TRUE(file.getData(-1, 0).IsNone());
    EXPECT_TRUE(file.getData(1, 0).IsNone());
    EXPECT_TRUE(file.getData(0, 12).IsNone());
    EXPECT_EQ(file.GetFiledName(12), "");
    // The cell is a word of 65535. Its bytes would make -1 as a short, so the 0 shows that the
    // type was checked.
    EXPECT_EQ(file.Get<int16_t>(0, 3), 0);
}

template <class T>
void ExpectList(DataType type) {
    std::string elements;
    // The values run from -100 to 154. They wrap in the narrow types, but the expectations below
    // use the same cast and wrap alike.
    for (int i = 0; i < 255; ++i)
        elements += Bytes(static_cast<T>(i - 100));
    Blob blob;
    blob.columns = {{"short", type, 0}, {"long", type, 1}};
    // A list is a byte with its length and then its elements, so 255 is the longest there is. The
    // first byte is an empty list. The elements of the second begin at offset 2, which is no
    // multiple of 4 or 8, so wide types have to be read unaligned.
    blob.rows = {Bytes(uint8_t{0}, uint8_t{255}, elements)};
    DbcFile file = Read(blob);

    EXPECT_TRUE(file.Get<TableList<T>>(0, 0).empty());
    TableList<T> list = file.Get<TableList<T>>(0, 1);
    ASSERT_EQ(list.size(), 255u);
    EXPECT_EQ(list[0], static_cast<T>(-100));
    EXPECT_EQ(list[254], static_cast<T>(154));
    EXPECT_EQ(list[255], T(0)) << "an entry past the end reads as 0";
    EXPECT_EQ(file.getData(0, 1).As<std::vector<T>>(), std::vector<T>(list.begin(), list.end()));
}

TEST(DbcFile, ReadsListsOfEveryType) {
    ExpectList<int8_t>(DataType::dtCharList);
    ExpectList<uint8_t>(DataType::dtByteList);
    ExpectList<int16_t>(DataType::dtShortList);
    ExpectList<uint16_t>(DataType::dtWordList);
    ExpectList<int32_t>(DataType::dtIntList);
    ExpectList<uint32_t>(DataType::dtUintList);
    ExpectList<float>(DataType::dtFloatList);
    ExpectList<int64_t>(DataType::dtInt64List);
}

TEST(DbcFile, ReadsWhatRunsPastTheEndAsNothing) {
    Blob blob;
    blob.texts = "0123456789";
    blob.columns = {{"int", DataType::dtInt, 0},      {"cut", DataType::dtInt, 2},
                    {"list", DataType::dtIntList, 0}, {"far", DataType::dtByte, 65535},
                    {"text", DataType::dtString, 4},  {"negative", DataType::dtString, 8}};
    // Read from offset 4, the text begins at 8 and has 50 bytes, more than all the strings
    // together. Read from offset 8, it begins at 50 and has the length -1.
    blob.rows = {Bytes(3, 8, 50, -1)}; // the list begins with its length: 3
    DbcFile file = Read(blob);
    EXPECT_EQ(file.Get<int>(0, 0), 3);
    EXPECT_EQ(file.Get<uint8_t>(0, 3), 0);
    EXPECT_EQ(file.Get<std::string_view>(0, 4), "") << "the text ends behind the texts";
    EXPECT_EQ(file.Get<std::string_view>(0, 5), "");

    // The row is the six bytes 02 FF FF FF FF 07. The int at offset 2 takes the last four, lowest
    // byte first. The list has two elements: the first fills offsets 1 to 4, and the second would
    // need 5 to 8, of which only 5 is in the row.
    blob.rows = {Bytes(uint8_t{2}, int16_t{-1}, int16_t{-1}, uint8_t{7})};
    file = Read(blob);
    EXPECT_EQ(file.Get<int>(0, 1), static_cast<int>(0x07FFFFFF)) << "the last four bytes still fit";
    EXPECT_THAT(file.getData(0, 2).As<std::vector<int>>(), ElementsAre(-1, 0)) << "the second is cut off";
}

TEST(DbcFile, RefusesDamagedBlobsAndKeepsTheEarlierOne) {
    std::vector<uint8_t> good = Numbers({"id", "value"}, {{1, 10}, {2, 20}});
    // Overwrites one number of the head, four bytes wide, in a copy of the good blob.
    auto changed = [&good](size_t offset, uint32_t value) {
        std::vector<uint8_t> blob = good;
        std::memcpy(blob.data() + offset, &value, sizeof(value));
        return blob;
    };
    std::vector<uint8_t> longer = good;
    longer.push_back(0);
    std::vector<uint8_t> emptyRows(24);
    // Rows without any bytes would fit a blob of 24 bytes however many the head claims, so the
    // length alone can't give this one away.
    std::memcpy(emptyRows.data(), Bytes(52186u, 2u, 0xFFFFFFFFu, 0u, 0u, 0u).data(), 24);
    // Its rows take 2^32 bytes, which is 0 to a careless reader.
    std::vector<uint8_t> wrapping(24);
    std::memcpy(wrapping.data(), Bytes(52186u, 2u, 0x80000000u, 0u, 2u, 0u).data(), 24);

    // One file goes through all the cases, so each refusal is tested against the good table read
    // before it.
    DbcFile file;
    EXPECT_EQ(file.readFile({}), -2);
    ASSERT_EQ(file.readFile(good), 0);
    // The codes are -2 for a blob shorter than the head of 24 bytes, -4 for a wrong first number
    // and -3 for counts and sizes that don't fit the blob.
    const std::pair<std::vector<uint8_t>, int> cases[] = {
        {std::vector<uint8_t>(23), -2}, {longer, -3},    {changed(0, 52187), -4}, {changed(8, 3), -3},
        {changed(12, 0x15555556), -3},  {emptyRows, -3}, {wrapping, -3},
    };
    for (const auto& [blob, code] : cases) {
        EXPECT_EQ(file.readFile(blob), code);
        EXPECT_EQ(file.GetRowColumn(), std::pair(2, 2));
        EXPECT_EQ(file.Get<int>(1, 1), 20);
    }
    EXPECT_EQ(file.readFile(changed(4, 3)), 0) << "the version is not looked at";
    // An empty table is a success, so unlike the refused blobs it replaces the rows from before.
    EXPECT_EQ(file.readFile(Blob().Build()), 0) << "a table may be empty";
    EXPECT_EQ(file.GetRowColumn(), std::pair(0, 0));
}

} // namespace
