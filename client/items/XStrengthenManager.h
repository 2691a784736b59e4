// What strengthening brings, and the gems that are worn outside the boxes.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"
#include "tables/XCfgStrongAttr.h"

namespace client {

class XStrengthenManager : public XSingleton<XStrengthenManager> {
    DESCRIBED(XStrengthenManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;

    // What the levels of all worn gear bring together: the row that the sum has reached, or the first one of the
    // vocation, and the next one. None beyond the last.
    const XCfgStrongAttr* GetFrontStrongCfg(uint32_t vocation, uint32_t level) const;
    const XCfgStrongAttr* GetNextStrongCfg(uint32_t vocation, uint32_t level) const;
    // All of them, in the order of the table; and the one of exactly that sum, or none.
    std::vector<const XCfgStrongAttr*> GetStrongCfgList(uint32_t vocation) const;
    const XCfgStrongAttr* GetStrongCfg(uint32_t vocation, uint32_t level) const;
    // The row of a line and a level, of which the lowest byte counts; none when there is none.
    const XCfgStrengthen* GetStrengthenCfg(uint32_t vocation, uint32_t strengId, uint32_t level) const;
    // Which thing the forge shows when it opens; -1 is none.
    void SetStrongItemInfo(int nBox, int nIndex);
    int GetStrongItemBox() const { return m_nBox; }
    int GetStrongItemIndex() const { return m_nIndex; }

    // --- Gems that he wears, by their location. One that is taken keeps its gem. ---
    void AddDiamondList(uint8_t pos, const Item& item);
    void TakeOffDiamond(uint64_t handle);
    Item GetDiamondItem(uint8_t pos) const;
    void UpgradeResult(uint8_t result); // tells what has become of an upgrade
    void Reset();                       // forgets them

private:
    // As scripts see rows.
    using ScriptRow = std::shared_ptr<XLuaRow>;
    template <auto lookUp>
    ScriptRow ScriptStrongCfg(uint32_t vocation, uint32_t level) const;
    std::vector<ScriptRow> ScriptStrongCfgList(uint32_t vocation) const;
    ScriptRow ScriptStrengthenCfg(uint32_t vocation, uint32_t strengId, uint32_t level) const;

    std::map<uint8_t, Item> m_DiamondList;
    int m_nBox = -1, m_nIndex = -1;
};

} // namespace client
