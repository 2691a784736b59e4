// The guild's warehouse as a scrolling list of slots. Officers can also choose many things at once and destroy them.
#pragma once

#include <array>
#include <memory>
#include <unordered_set>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/guild/CheckItem.h"
#include "client/features/guild/warehouse/XPack.h"
#include "client/features/guild/warehouse/XStoreExchangePanel.h"
#include "engine/widgets/inputs/DropDown.h"

namespace client {

class XStore : public XUIBase {
    DESCRIBED(XStore, XUIBase)

public:
    explicit XStore(XPack& pack) : _xpack(&pack) {}

    void OnCreate(SceneObject* root) override;
    void refreshStartView(); // whenever the page comes into sight
    void Hide() override;
    void switchState(GuildStoreState state);
    void showExchangePanel(int goodId);

private:
    using Item = XBaseActionIcon::Item;
    class Cell;

    void PrepareButtons();
    void PrepareLists();
    void OnListUpdate() { refreshCurContent(); }

    void refreshCurContent();
    void FillCell(XBaseActionIcon& cell, int place);
    void ShowContribution();

    // --- Many at once ---
    void BeginToDestroy(SceneObject*);
    void DestroyMarked(SceneObject*);
    bool IsProtected(const XUserItem& item) const;
    void MarkAll(); // that aren't protected
    void Flip(const Item& item);
    bool IsFiltered(const XCfgItem& row) const; // by the ticked boxes
    void SwitchBoth(GuildStoreState state);

    static constexpr size_t listCount = 2;

    Ref<XPack> _xpack;
    Ref<SceneObject> m_list, _logBtn, _lotDestoryBtn, _cancelDestoryBtn, _destoryEquipBtn, _check1Obj, m_popUps,
        m_exchangeRoot;
    Ref<Label> _volumeValueLab, contributeLabel, contributeTitle;
    Ref<DropDown> _popupList1, _popupList2;
    SlotLines m_lines;
    std::vector<std::unique_ptr<CheckItem>> m_checkList;
    std::vector<Item> _filterList; // what the slots stand for
    GuildStoreState curGuildStoreState = GuildStoreState::normal;
    std::array<int, listCount> _filterCondition{}; // what both lists protect
    std::unordered_set<uint64_t> m_marked;         // to be destroyed; what comes in later isn't
    std::unique_ptr<XStoreExchangePanel> _exchangePanel;
    Listening m_listening;
};

} // namespace client
