// Where the player gives away things that his wardrobe can't use any more, for its points. All of them are chosen until
// he taps them.
#pragma once

#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class XFashionStoreUI : public XUIBase {
    DESCRIBED(XFashionStoreUI, XUIBase)

public:
    static constexpr size_t CellCount = 20; // at least, though some may be empty

    void OnCreate(SceneObject* root) override;
    void Show() override;

private:
    struct Cell {
        Ref<XActionIcon> icon;
        Ref<SceneObject> selectImg;
        int itemId = 0; // 0 is an empty one
        bool isChosen = false;
    };

    void MatchCount(size_t count);
    void Fill(Cell& cell, int itemId);
    void Choose(Cell& cell, bool isChosen);
    void OnClickItem(SceneObject* icon);
    void UpdateItem();
    void OnClickHandleBtn(SceneObject*);
    void OnClickExitBtn(SceneObject*) { Hide(); }

    Ref<Label> m_titleLabel, m_tipLabel, m_handleLabel;
    Ref<SceneObject> m_handleBtn, m_exitBtn, m_grid, m_cell;
    Ref<ScrollView> m_scroll;
    std::vector<Cell> fashionShowList;
};

} // namespace client
