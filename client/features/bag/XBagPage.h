// The player's bag, the view of XUIBagPage: a scrolling list of slots with filters above, and buttons to put it in
// order and to sell.
#pragma once

#include <array>
#include <vector>

#include "client/features/character/RolePages.h"
#include "client/features/character/RolePropTopButton.h"
#include "client/slots/lines/SlotLines.h"
#include "engine/widgets/inputs/Button.h"

namespace client {

class XBagPage : public XRolePage {
    DESCRIBED(XBagPage, XRolePage)

public:
    static constexpr int RowCount = 5; // slots in a line

    // What is shown. BagShowItem_ChangedType carries these numbers.
    enum Type { All = 0, Equipment = 1, Other = 4 };

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void Update() override { m_lines.Update(); }

    void refreshCurShow(); // with the next frame
    void ResetScroll();

private:
    void Choose(Type type);
    void ShowTabs();
    void ScrollToWanted();
    void FillCell(XBaseActionIcon& cell, int place);
    void CollectShown();

    void onSellBtn(SceneObject*);
    void onTidyBtn(SceneObject*);
    void onTunshi(SceneObject*);

    Ref<SceneObject> ItemList, sellBtn, tidyBtn, tunshi;
    std::array<RolePropTopButton, 3> m_tabs;
    SlotLines m_lines;
    Type m_ChangedType = All;
    std::vector<int> mTempItemList; // the places in the bag of what passes the filter, unless that is All
    bool m_HasChanged = true;       // it must be made anew
};

} // namespace client
