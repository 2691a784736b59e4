// Blobs of configuration tables, as the client and its scripts read them.
#include "client/core/Singleton.h"
#include "client/tables/KeyMgr.h"
#include "client/tables/XLuaRow.h"
#include "client/tables/XStringManager.h"
#include "tests/client/tables/Blob.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

using client::DataType;
using client::test::Bytes;

std::vector<std::string> Seeds() {
    client::test::Blob blob;
    blob.texts = "text";
    for (int type = 0; type <= static_cast<int>(DataType::dtVctor3); ++type)
        blob.columns.push_back({"c" + std::to_string(type), static_cast<DataType>(type), static_cast<uint16_t>(type)});
    blob.rows = {Bytes(1, 2, 3, 4, 5, 6, 7, 8), Bytes(0, 4, 0, 4, 0, 4, 0, 4)};
    std::vector<uint8_t> everything = blob.Build();
    std::vector<uint8_t> numbers = client::test::Numbers({"id", "second"}, {{5, 1}, {7, 2}, {5, 3}});
    return {{everything.begin(), everything.end()}, {numbers.begin(), numbers.end()}};
}

static void ReadTable(std::span<const uint8_t> input) {
    client::XStringManager texts;
    texts.Init(input, "fuzz");
    texts.GetString(5);
    texts.Format(5, 7);

    client::Lua2KeyMgr table;
    if (!table.Init(input, "fuzz"))
        return;
    table.GetRowId(5, 1);
    table.File().Get<client::TableList<float>>(0, 15)[255];
    // The first and the last rows: in between nothing is different.
    int rows = table.GetRowCount();
    for (int row : {0, 1, rows - 1}) {
        if (std::shared_ptr<client::XLuaRow> cells = table.LuaGetOneRow(row))
            cells->data();
    }
}

void Read(std::span<const uint8_t> input) {
    ReadTable(input);
    client::Managers::DestroyAll(); // one of them remembers the columns of every table
}

} // namespace fuzz
