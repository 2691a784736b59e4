#include "client/tables/KeyMgr.h"

#include "client/tables/CenterConfigMgr.h"
#include "client/tables/XLuaRow.h"
#include "engine/base/Log.h"
#include "engine/objects/Class.h"

namespace client {

namespace {

template <class T>
std::vector<uint32_t> ReadColumn(const DbcFile& file, int column) {
    std::vector<uint32_t> keys(static_cast<size_t>(file.GetRowColumn().first));
    for (size_t row = 0; row < keys.size(); ++row)
        keys[row] = static_cast<uint32_t>(file.Get<T>(static_cast<int>(row), column));
    return keys;
}

} // namespace

KeyMgr::KeyMgr() = default;
KeyMgr::~KeyMgr() = default;

bool KeyMgr::Init(std::span<const uint8_t> data, std::string_view cfgName) {
    std::string_view kind = Class().Name();
    if (!data.data()) {
        LogError("[ERROR] Failed to init TabManager:{}, text is null, table {}", kind, cfgName);
        return false;
    }
    bool isSettled = m_confidIndex >= 0;
    if (int code = isSettled ? DbcFile::Check(data) : m_file.readFile(data)) {
        LogError("[ERROR] Failed to init TabManager:{}, retCode ={}, table {}", kind, code, cfgName);
        return false;
    }
    m_cfgName = cfgName;
    return true;
}

bool KeyMgr::Settle() {
    if (!m_file.IsLoaded())
        return false;
    m_confidIndex = CenterConfigMgr::SP().InitTableHead(m_file, m_cfgName);
    IndexKeys();
    return true;
}

std::vector<uint32_t> KeyMgr::ReadKeys(int column) const {
    switch (m_file.getFieldType(column)) {
    case DataType::dtChar:
        return ReadColumn<int8_t>(m_file, column);
    case DataType::dtByte:
        return ReadColumn<uint8_t>(m_file, column);
    case DataType::dtShort:
        return ReadColumn<int16_t>(m_file, column);
    case DataType::dtWord:
        return ReadColumn<uint16_t>(m_file, column);
    case DataType::dtInt:
        return ReadColumn<int32_t>(m_file, column);
    case DataType::dtUint:
        return ReadColumn<uint32_t>(m_file, column);
    case DataType::dtInt64:
        return ReadColumn<int64_t>(m_file, column);
    default:
        LogError("table {}: key column {} holds no whole numbers", m_cfgName, column);
        return std::vector<uint32_t>(static_cast<size_t>(m_file.GetRowColumn().first));
    }
}

std::shared_ptr<XLuaRow> KeyMgr::LuaGetOneRow(int nRow) {
    if (nRow < 0 || nRow >= GetRowCount())
        return nullptr;
    std::shared_ptr<XLuaRow>& row = m_luaRows[nRow];
    if (!row)
        row = std::make_shared<XLuaRow>(*this, nRow);
    return row;
}

void Lua1KeyMgr::IndexKeys() {
    m_index.Build(ReadKeys(0));
}

std::shared_ptr<XLuaRow> Lua1KeyMgr::LuaGetConfig(int nKey) {
    return KeyMgr::LuaGetOneRow(GetRowId(nKey));
}

std::shared_ptr<XLuaRow> Lua1KeyMgr::LuaGetOneRow(int nRow) {
    std::shared_ptr<XLuaRow> row = KeyMgr::LuaGetOneRow(nRow);
    if (!row)
        LogMessage("ConfigName = {},LuaGetOneRow{} row not found", Name(), nRow);
    return row;
}

void Lua2KeyMgr::IndexKeys() {
    std::vector<uint32_t> first = ReadKeys(0);
    std::vector<uint32_t> second = ReadKeys(1);
    std::vector<uint64_t> pairs(first.size());
    for (size_t row = 0; row < pairs.size(); ++row)
        pairs[row] = Pair(first[row], second[row]);
    m_index.Build(pairs);
}

std::shared_ptr<XLuaRow> Lua2KeyMgr::LuaGetConfig(int nKey, int nKey2) {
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
