// The rows of one loaded table, by position and by key: what typed managers and scripts look into.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "client/tables/DbcFile.h"
#include "client/tables/IConfigManager.h"
#include "client/tables/KeyIndex.h"

namespace client {

class XLuaRow;

// What tables with one key, with two and without have in common. A table may be asked before its blob has arrived
// and is empty until then. Once rows were asked for, they stay for good: a later blob is no longer taken.
class KeyMgr : public IConfigManager {
    LIGHTLY_DESCRIBED(KeyMgr, IConfigManager)

public:
    KeyMgr();
    ~KeyMgr() override;

    bool Init(std::span<const uint8_t> data, std::string_view cfgName,
              std::shared_ptr<const void> memory = nullptr) override;

    int GetRowCount() { return InitLuaData() ? m_file.GetRowColumn().first : 0; }

    // The row at a position from 0, as scripts see it: the same one each time, none outside the table.
    virtual std::shared_ptr<XLuaRow> LuaGetOneRow(int nRow);

    // Settles the rows at the first question. False while there is no blob.
    bool InitLuaData() { return m_confidIndex >= 0 || Settle(); }

    const DbcFile& File() const { return m_file; }
    // The asset that the blob came from.
    const std::string& Name() const { return m_cfgName; }
    // The table's place in CenterConfigMgr.
    int ConfigIndex() const { return m_confidIndex; }

protected:
    virtual void IndexKeys() {}
    // The number in a key column by its lower 32 bits; what is no whole number counts as 0.
    uint32_t KeyAt(size_t row, int column) const;

    // The row's position. Nothing is found before the rows are settled, so only a miss has to ask for that.
    template <class Index>
    int Find(const Index& index, typename Index::Key key) {
        int row = index.Find(key);
        return row < 0 && m_confidIndex < 0 && Settle() ? index.Find(key) : row;
    }

private:
    bool Settle();
    int op_Len() { return GetRowCount(); }
    // Does nothing; scripts call it.
    void SetCols(const std::vector<int>&) {}

    DbcFile m_file;
    std::string m_cfgName;
    int m_confidIndex = -1;
    std::unordered_map<int, std::shared_ptr<XLuaRow>> m_luaRows; // those that scripts have asked for
};

// Rows with a key in column 0. Of rows with the same key the first is found.
class Lua1KeyMgr : public KeyMgr {
    LIGHTLY_DESCRIBED(Lua1KeyMgr, KeyMgr)

public:
    // The row's position, -1 for none.
    int GetRowId(int key) { return Find(m_index, {static_cast<uint32_t>(key)}); }
    std::shared_ptr<XLuaRow> LuaGetConfig(int nKey);

    // Writes a line for a position outside the table, since scripts ask only for rows that they have counted.
    std::shared_ptr<XLuaRow> LuaGetOneRow(int nRow) override;

private:
    void IndexKeys() override;

    KeyIndex<1> m_index;
};

// Rows with keys in columns 0 and 1.
class Lua2KeyMgr : public KeyMgr {
    LIGHTLY_DESCRIBED(Lua2KeyMgr, KeyMgr)

public:
    int GetRowId(int key1, int key2) {
        return Find(m_index, {static_cast<uint32_t>(key1), static_cast<uint32_t>(key2)});
    }
    std::shared_ptr<XLuaRow> LuaGetConfig(int nKey, int nKey2);

private:
    void IndexKeys() override;

    KeyIndex<2> m_index;
};

// Rows without a key.
class LuaListMgr : public KeyMgr {
    LIGHTLY_DESCRIBED(LuaListMgr, KeyMgr)
};

} // namespace client
