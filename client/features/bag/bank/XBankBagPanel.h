// The player's bank, which stands beside his bag: a scrolling list of slots, and a button to put it in order.
#pragma once

#include "client/features/character/RolePages.h"
#include "client/slots/lines/SlotLines.h"

namespace client {

class XBankBagPanel : public XRolePage {
    DESCRIBED(XBankBagPanel, XRolePage)

public:
    static constexpr int RowCount = 6; // slots in a line

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void Update() override { m_lines.Update(); }
    bool bIsShow() const { return m_root && m_root->IsActive(); }

    void refreshCurShow() { m_lines.RefreshLater(); } // with the next frame

private:
    void FillCell(XBaseActionIcon& cell, int place);

    Ref<SceneObject> ItemList, TidyBtn;
    SlotLines m_lines;
};

} // namespace client
