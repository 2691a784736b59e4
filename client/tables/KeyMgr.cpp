/*
 * Keeps a table's blob and answers for its rows by position or key. Init only stores the blob; the
 * first question that needs the rows runs Settle, which registers the column heads and has the
 * subclass build its index through IndexKeys. From then on m_confidIndex marks the table as
 * settled. Key lookups yield a row position, and LuaGetOneRow turns that into a cached script row.
 */
#include "client/tables/KeyMgr.h"

#include "client/tables/CenterConfigMgr.h"
#include "client/tables/XLuaRow.h"
#include "engine/base/Log.h"
#include "engine/objects/description/Class.h"

namespace client {

KeyMgr::KeyMgr() = default;
KeyMgr::~KeyMgr() = default;

bool KeyMgr::Init(std::span<const uint8_t> data, std::string_view cfgName, std::shared_ptr<const void> memory) {
    std::string_view kind = Class().Name();
    if (!data.data()) {
        LogError("[ERROR] Failed to init TabManager:{}, text is null, table {}", kind, cfgName);
        return false;
    }
    bool isSettled = m_confidIndex >= 0;
    // Once settled, a new blob is only checked and never stored, because the index and the rows
    // already given out rely on positions in m_file. A code other than 0 means refusal.
    if (int code = isSettled ? DbcFile::Check(data) : m_file.readFile(data, std::move(memory))) {
        LogError("[ERROR] Failed to init TabManager:{}, retCode ={}, table {}", kind, code, cfgName);
        return false;
    }
    m_cfgName = cfgName;
    return true;
}

bool KeyMgr::Settle() {
    if (!m_file.IsLoaded())
        return false;
    // Must come before IndexKeys: that asks GetRowCount, which would call Settle again, without
    // end, while m_confidIndex is still -1.
    m_confidIndex = CenterConfigMgr::SP().InitTableHead(m_file, m_cfgName);
    IndexKeys();
    return true;
}

// Signed types are widened with their sign, so an int8 cell of -1 becomes 0xFFFFFFFF, the same
// number that GetRowId makes of the int -1.
uint32_t KeyMgr::KeyAt(size_t row, int column) const {
    int place = static_cast<int>(row);
    switch (m_file.getFieldType(column)) {
    case DataType::dtChar:
        return static_cast<uint32_t>(m_file.Get<int8_t>(place, column));
    case DataType::dtByte:
        return m_file.Get<uint8_t>(place, column);
    case DataType::dtShort:
        return static_cast<uint32_t>(m_file.Get<int16_t>(place, column));
    case DataType::dtWord:
        return m_file.Get<uint16_t>(place, column);
    case DataType::dtInt:
        return static_cast<uint32_t>(m_file.Get<int32_t>(place, column));
    case DataType::dtUint:
        return m_file.Get<uint32_t>(place, column);
    case DataType::dtInt64:
        // Keeps the lower 32 bits: 0x100000005 counts as 5, and an earlier row with key 5 would
        // hide it.
        return static_cast<uint32_t>(m_file.Get<int64_t>(place, column));
    default:
        return 0;
    }
}

std::shared_ptr<XLuaRow> KeyMgr::LuaGetOneRow(int nRow) {
    // GetRowCount also settles the table, so an XLuaRow made below copies a ConfigIndex that is
    // already set. Checking the range first keeps bad positions out of m_luaRows.
    if (nRow < 0 || nRow >= GetRowCount())
        return nullptr;
    std::shared_ptr<XLuaRow>& row = m_luaRows[nRow];
    if (!row)
        row = std::make_shared<XLuaRow>(*this, nRow);
    return row;
}

void Lua1KeyMgr::IndexKeys() {
    m_index.Build(static_cast<size_t>(GetRowCount()), [this](size_t row) { return KeyIndex<1>::Key{KeyAt(row, 0)}; });
}

std::shared_ptr<XLuaRow> Lua1KeyMgr::LuaGetConfig(int nKey) {
    // The qualified call bypasses the override below, so a missing key, position -1, gives null
    // without a log line.
    return KeyMgr::LuaGetOneRow(GetRowId(nKey));
}

std::shared_ptr<XLuaRow> Lua1KeyMgr::LuaGetOneRow(int nRow) {
    std::shared_ptr<XLuaRow> row = KeyMgr::LuaGetOneRow(nRow);
    if (!row)
        LogMessage("ConfigName = {},LuaGetOneRow{} row not found", Name(), nRow);
    return row;
}

void Lua2KeyMgr::IndexKeys() {
    m_index.Build(static_cast<size_t>(GetRowCount()), [this](size_t row) {
        return KeyIndex<2>::Key{KeyAt(row, 0), KeyAt(row, 1)};
    });
}

std::shared_ptr<XLuaRow> Lua2KeyMgr::LuaGetConfig(int nKey, int nKey2) {
    // A miss passes -1 on, which the range check turns into null.
    return LuaGetOneRow(GetRowId(nKey, nKey2));
}

const ClassInfo& IConfigManager::Class() const {
    return ClassOf<IConfigManager>();
}
DESCRIBE(IConfigManager) {
    self.Method<&IConfigManager::InitFromScript>("Init");
}

const ClassInfo& KeyMgr::Class() const {
    return ClassOf<KeyMgr>();
}
DESCRIBE(KeyMgr) {
    METHOD(GetRowCount);
    METHOD(LuaGetOneRow);
    METHOD(SetCols);
    METHOD(op_Len);
    // A second script name for the same method. It is virtual, so a Lua1KeyMgr still answers with
    // its own logging version.
    self.Method<&KeyMgr::LuaGetOneRow>("getItem");
}

const ClassInfo& Lua1KeyMgr::Class() const {
    return ClassOf<Lua1KeyMgr>();
}
DESCRIBE(Lua1KeyMgr) {
    METHOD(GetRowId);
    METHOD(LuaGetConfig);
}

const ClassInfo& Lua2KeyMgr::Class() const {
    return ClassOf<Lua2KeyMgr>();
}
DESCRIBE(Lua2KeyMgr) {
    METHOD(GetRowId);
    METHOD(LuaGetConfig);
}

const ClassInfo& LuaListMgr::Class() const {
    return ClassOf<LuaListMgr>();
}
DESCRIBE(LuaListMgr) {}

} // namespace client
