// The list of gear beside the pages of the forge: a cell for each of the ten parts, in which the page that is seen
// shows what it does to them. A tap on a cell chooses its piece (Strengthen_ClickItem), and the window hands it to the
// page.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/forge/ForgePages.h"
#include "client/features/forge/XUIStrengthenEquipPanel.h"
#include "client/slots/ShowSlots.h"

namespace client {

class XUTStrengthenEquipPanel : public Object {
    DESCRIBED(XUTStrengthenEquipPanel, Object)

public:
    // The parts by their ItemType, in the order of the list.
    static constexpr std::array ItemTypeIndex{1, 2, 3, 8, 4, 5, 9, 7, 6, 10};

    void OnCreated(XUIStrengthenEquipPanel* view);
    void Reset();
    // The page that is seen from now on; none empties the list with the next refresh.
    void SetPage(XUTStrengthenPageBase* page);

    // --- For the pages ---
    void Show() { UpdateEquipCell(); }
    // Fills all cells anew, after the page's own list has changed.
    void UpdateEquipCell();
    // The same for one cell, from what lies in that place.
    void SetCellDate(size_t cell, int box, int index);
    // Marks the cell of a piece.
    void SetSeleCell(int box, int index);
    void ShowSeleCell(); // scrolls to it
    // As if he had tapped it.
    void ClickCell(size_t cell);
    // What it shows: ten entries, of which some are none.
    XItemManager::Items getEquipList() const { return m_page ? m_page->GetEquips() : XItemManager::Items(); }

    void OnItemDataChange(int box, int index);
    void StrengthenAnimatiom(bool isPlay); // the slow turning of its rings

    std::vector<std::unique_ptr<XStrengthenActionIcon>> EquipActionIcon; // the cells' slots

private:
    void OnClickStrengthen() { m_view->rings.TurnFast(); }
    void OnChooseAgain();
    void OnClickSecond();

    std::vector<int> MissingParts(const XItemManager::Items& worn) const;
    void ResetCell(size_t cell);
    void Fill(size_t cell, const XItemManager::Item& item);

    Listening m_listening;
    Ref<XUIStrengthenEquipPanel> m_view;
    Ref<XUTStrengthenPageBase> m_page;
    bool m_isNewPage = false;                 // since the last refresh
    int CurrItemType = -1, CurrItemIndex = 0; // of the marked cell
};

} // namespace client
