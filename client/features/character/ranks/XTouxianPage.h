// What the player's rank adds and what the next one would, what it takes to rise, and the button that does it.
#pragma once

#include <array>

#include "client/features/character/RolePages.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgTouxian.h"

namespace client {

class XTouxianPage : public XRolePage {
    DESCRIBED(XTouxianPage, XRolePage)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    bool IsSeen() const { return m_root && m_root->IsActive(); }

    void ShowData(int id); // a row of XCfgTouxian
    // What he has of what the rise takes.
    void ShowOwned();

private:
    // A thing that it takes.
    struct Cell {
        Ref<SceneObject> root;
        Ref<Sprite> mItemQuality, mItemSp;
        Ref<Label> mItemName, mItemCount;
    };

    void ShowCell(const XCfgTouxian& rank, size_t number);
    static void ShowBonuses(Grid* grid, const SceneObject* row, const XCfgTouxian& rank);
    void ShowItemTip(size_t number);
    void OnClickUp(SceneObject*);
    void OnClickTisheng(SceneObject*);

    Ref<Sprite> mPicNow, mPicNext;
    Ref<SceneObject> nextObj, dingjiObj, rowItem, nextrowItem, mTishengObj, m_costs, m_upButton;
    Ref<Grid> mGrid1, mGrid2, mItemGrid;
    Ref<Label> mFightValue;
    std::array<Cell, 2> m_cells;
};

} // namespace client
