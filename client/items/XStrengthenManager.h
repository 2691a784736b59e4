// What strengthening brings, and the gems that are worn outside the boxes.
#pragma once

#include <cstdint>

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"

namespace client {

class XStrengthenManager : public XSingleton<XStrengthenManager> {
    DESCRIBED(XStrengthenManager, Object)

public:
    // The row of a line and a level, of which the lowest byte counts; none when there is none.
    const XCfgStrengthen* GetStrengthenCfg(uint32_t vocation, uint32_t strengId, uint32_t level) const;
    // Which thing the forge shows when it opens; -1 is none.
    void SetStrongItemInfo(int nBox, int nIndex);
    int GetStrongItemBox() const { return m_nBox; }
    int GetStrongItemIndex() const { return m_nIndex; }

private:
    int m_nBox = -1, m_nIndex = -1;
};

} // namespace client
