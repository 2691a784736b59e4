// The pages of the forge (5028). A page works on one piece that the player wears, which he chooses from the list beside
// it (XUTStrengthenEquipPanel). It is a controller with a view around a copy of the page's template, and makes itself
// known from its own file:
//
//     const ForgePage<XUTStrengthenJewelPage> g_page(ForgePageType::Jewel);
//     …
//     void XUTStrengthenJewelPage::OnShow() {
//         XUTStrengthenPageBase::OnShow();
//         ShowView(m_view, {6023, "JewelPage", "StrengthenJewelPage"});
//     }
//     void XUTStrengthenJewelPage::OnViewShown() { … } // the view is seen: chooses a piece
//
// The window makes the controller when the player first comes to the page. It goes with the window's objects.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/items/XItemManager.h"
#include "client/slots/PageRequest.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTStrengthenEquipPanel;
struct SBagEquipEnhanceRes;

enum class ForgePageType { Strengthen, Jewel, Suit, WashRefine, JingLiang, Count };

class XForgePageView : public XUIBase {
    DESCRIBED(XForgePageView, XUIBase)

public:
    bool IsMade() const { return static_cast<bool>(m_root); }
};

class XUTStrengthenPageBase : public XUICtrlTemplate {
    DESCRIBED(XUTStrengthenPageBase, XUICtrlTemplate)

public:
    using Item = XItemManager::Item;
    using Items = XItemManager::Items;

    // Set before anything else is called.
    Ref<SceneObject> ParentRoot; // the window
    Ref<XUTStrengthenEquipPanel> m_equipPanel;

    // The chosen piece: its box, and its place there.
    int CurrItemType = XItemManager::Equip, CurrItemIndex = 0;
    Item CurrItem() const;

    // Another piece is chosen, or the same one again. Strengthen_SelectedItem has the list mark it.
    virtual void OnUpdateSeleItem(int BoxType, int nIndex);
    // What the list shows: ten entries, of which some are none.
    virtual Items GetEquips();
    // What the server changed or answered while the page is the current one; `item` may be none.
    virtual void OnItemDataChange(int nBox, int nIndex, const Item& item) {}
    virtual void OnResultback(const SBagEquipEnhanceRes& Res) {}
    // Something could be done with it here. The list knows by itself for gems and suits.
    virtual bool CheckRedPoint(const Item& item) { return false; }

protected:
    // What OnShow does: the view comes into sight, at once or when its template has come, unless the player has gone on
    // to another page by then. `view` belongs to the page.
    void ShowView(XForgePageView& view, const PageRequest::Template& from);
    virtual void OnViewShown() {}

private:
    PageRequest m_request;
};

// What he wears of the ten parts, in the order of the list.
XItemManager::Items GearInOrder();
// The same, with none for what is missing until there are ten.
XItemManager::Items GearForList();
// None when he no longer wears it. Pages remember the GUID, since the server replaces the record when it changes a
// piece.
XItemManager::Item WornPiece(uint64_t guid);

struct ForgePageEntry {
    ForgePageType page;
    std::unique_ptr<XUTStrengthenPageBase> (*make)();
    void (*watch)();

    static std::vector<ForgePageEntry>& All();
    static const ForgePageEntry* Of(int page); // none when nobody has made it known
};

// `watch` is called once, at the start of the client, for what has to be known before the page is first opened.
template <class Page>
class ForgePage {
public:
    explicit ForgePage(
        ForgePageType page, void (*watch)() = [] {}) {
        ForgePageEntry::All().push_back(
            {page, []() -> std::unique_ptr<XUTStrengthenPageBase> { return std::make_unique<Page>(); }, watch});
    }
};

} // namespace client
