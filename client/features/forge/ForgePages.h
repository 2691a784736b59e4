// The pages of the forge (5028). A page works on one piece that the player wears, which he chooses from the list beside
// it (XUTStrengthenEquipPanel):
//
//     class XUTStrengthenJewelPage : public ForgePage<XUIStrengthenJewelPage> { … };
//     const ForgePages::Known<XUTStrengthenJewelPage> g_page(ForgePageType::Jewel, {6023, …}, {"jewel", …});
//     …
//     void XUTStrengthenJewelPage::OnViewShown() { … } // chooses a piece
//
// The window makes the controller when the player first comes to the page. It goes with the window's objects.
#pragma once

#include "client/items/XItemManager.h"
#include "client/ui/pages/Page.h"
#include "client/ui/pages/Pages.h"

namespace client {

class XEquipItemCell;
class XUTStrengthenEquipPanel;
struct SBagEquipEnhanceRes;

enum class ForgePageType { Strengthen, Jewel, Suit, WashRefine, JingLiang, Count };

class XUTStrengthenPageBase : public XUTPage {
    DESCRIBED(XUTStrengthenPageBase, XUTPage)

public:
    using Item = XItemManager::Item;
    using Items = XItemManager::Items;

    Ref<XUTStrengthenEquipPanel> m_equipPanel; // set before anything else is called

    // The chosen piece: its box, and its place there.
    int CurrItemType = XItemManager::Equip, CurrItemIndex = 0;
    Item CurrItem() const;

    // Another piece is chosen, or the same one again. Strengthen_SelectedItem has the list mark it.
    virtual void OnUpdateSeleItem(int BoxType, int nIndex);
    // What the list shows: ten entries, of which some are none.
    virtual Items GetEquips();
    // What the server changed or answered while the page is the current one; `item` may be none.
    virtual void OnItemDataChange(int nBox, int nIndex, const Item& item) {}
    // All that he wears has come anew, as after a broken line: nothing that the page shows need still be true.
    virtual void OnGearAnew() { OnUpdateSeleItem(CurrItemType, CurrItemIndex); }
    virtual void OnResultback(const SBagEquipEnhanceRes& Res) {}
    // Something could be done with it here.
    virtual bool CheckRedPoint(const Item& item) { return false; }

    // --- Cells of the list ---
    // The texts and marks of one with a piece. Here it is only the piece's name.
    virtual void ShowPiece(XEquipItemCell& cell, const XUserItem& item);
    // The ten parts by their ItemType, in the order in which those that he doesn't wear follow the others.
    virtual std::vector<int> OrderOfMissing(bool wearsAny);
    virtual void ShowMissing(XEquipItemCell& cell, int part);
};

// "+5"; nothing for 0.
std::string PlusLevel(int level);
// A part's name from a text that has those of all, by ItemType.
std::string NameOfPart(int text, int part);
// A condition that he doesn't meet yet stands there in red.
void ShowCondition(XEquipItemCell& cell, bool isMet, const std::string& text);

// The ten parts by their ItemType, in the order of the list.
std::vector<int> PartsInOrder();
// What he wears of them.
XItemManager::Items GearInOrder();
// The same, with none for what is missing until there are ten.
XItemManager::Items GearForList();
// None when he no longer wears it. Pages remember the GUID, since the server replaces the record when it changes a
// piece.
XItemManager::Item WornPiece(uint64_t guid);

template <class View>
using ForgePage = PageWith<View, XUTStrengthenPageBase>;

using ForgePages = Pages<XUTStrengthenPageBase, ForgePageType>;

} // namespace client
