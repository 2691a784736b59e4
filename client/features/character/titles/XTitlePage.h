// The titles that the player has, or has a card for, with what they add all together; and behind a second tab all
// titles of the game by their groups. A tap on a title tells more about it.
#pragma once

#include "client/features/character/RolePages.h"
#include "client/features/character/RolePropTopButton.h"
#include "client/features/character/titles/TitleCards.h"
#include "client/features/character/titles/TitleItemInit.h"
#include "client/features/character/titles/TitleTips.h"
#include "engine/widgets/lists/Table.h"

namespace client {

class XTitlePage : public XRolePage {
    DESCRIBED(XTitlePage, XRolePage)

public:
    // What the window shows beside the page, with the title over the player's figure. It comes before OnCreate.
    void SetEquipPanel(SceneObject* panel);

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void ShowMove() override;
    void Breathe(); // once a frame

    // What he has, what he wears, or his cards have changed: with the next frame it shows.
    void RefreshLater() { m_isOld = true; }
    void ShowOwn(); // the first tab

private:
    using Titles = std::vector<const XCfgTitle*>;

    struct AttrItemWidget {
        uint8_t attribute; // a row of XCfgAttrID
        Ref<Label> Val;
    };

    void Refresh();
    static void SortTitle(Titles& titles, const TitleCards& cards);
    void InitShow(const Titles& titles);
    void InitAttrRows(const Titles& titles);
    void InitGroupTitlePanel();
    TitleItemInit& AddRow(std::vector<std::unique_ptr<TitleItemInit>>& rows, const SceneObject* pattern,
                          SceneObject* parent, const XCfgTitle& title);
    void SetTitleInfo(const TitleCards& cards);
    void SetGroupTitlePanel(const TitleCards& cards);
    void SetTitleIcon(int titleId);
    void SetAttrInfo();
    void CheckRed(const TitleCards& cards);
    void ClearItem();

    void Choose(bool isAll);
    void ShowHint(); // that he has none
    void OnClickTitleEquip(int titleId);

    Ref<SceneObject> GainTitlePanel, AllTitlePanel, TitleAtt, TitleItem, GroupTitleItem, TitlePanel, TipsPanel, Non;
    Ref<SceneObject> m_acquireTab, m_allTab;
    Ref<Grid> GainTitelGrid, PropertyGrid;
    Ref<Table> AllTitleTable;
    RolePropTopButton AcquireBtn, AlltitleBtn;
    Ref<SceneObject> playerAttr; // his name, level and power, in whose place the title stands
    Ref<Sprite> TitleIcon;
    TitleTips Tip;

    Titles TitleCfg; // as the rows stand
    std::vector<std::unique_ptr<TitleItemInit>> TitleWidgetList;
    std::vector<std::unique_ptr<TitleItemInit>> TitleList; // of all; none until somebody looks there
    std::vector<AttrItemWidget> AttrWidgetList;
    bool m_isOld = false;
};

} // namespace client
