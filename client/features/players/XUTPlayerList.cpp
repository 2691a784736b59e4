/*
 * Takes the server's reply about another player's gear, keeps a copy in m_seen and writes it into
 * the window. The reply may come while the window is closed or not yet loaded, so onLookEquip only
 * stores the data and asks for the window, and OnShow then calls Fill. If the window is already
 * open, Fill runs at once. Init ties each slot to the icon of the same number, so both sides have
 * to agree on the cells.
 */
#include "client/features/players/XUTPlayerList.h"

#include "client/features/players/XPlayerListManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

const Window<XUTPlayerList, XPlayerListUI> g_window(EUIPanel::ePlayerListUI, EUIAnchor::eCenter);

// Where gear is shown, by its type from 1 on. Other things have no cell.
constexpr int cells[] = {0, 5, 2, 3, 4, 6, 7, 1, 8, 9, 10, 11};

// Type 1 goes to cell 0, type 2 to cell 5 and type 8 to cell 1. Type 0, or 13 and above, gives -1.
// Types 2 and 12 land in cells 5 and 11, which the window keeps closed.
int CellOf(const XCfgItem& row) {
    int type = row.ItemType();
    return type >= 1 && type <= static_cast<int>(std::size(cells)) ? cells[type - 1] : -1;
}

template <class Bytes>
std::vector<uint8_t> Copied(const Bytes& bytes) {
    return {bytes.begin(), bytes.end()};
}

} // namespace

// Listens from construction on and not from Init, because it is this event that makes the window
// open.
XUTPlayerList::XUTPlayerList() {
    XEventManager::SP().AddHandler(Unpacked(this, &XUTPlayerList::onLookEquip), {EEvent::TargetInfo_LookEquip});
}

void XUTPlayerList::Init() {
    XUICtrlTemplate::Init();
    m_preview.ListenTo(*LogicUI()->ModelPanel);
    for (int cell = 0; cell < XPlayerListUI::equipCells; ++cell)
        EquipItemList[static_cast<size_t>(cell)].SetUIIcon(LogicUI()->Icon(cell));
}

void XUTPlayerList::OnShow() {
    XUICtrlTemplate::OnShow();
    Fill();
}

void XUTPlayerList::OnHide() {
    XUICtrlTemplate::OnHide();
    // Ends the preview with the window; Fill starts it again at the next showing.
    m_preview.End();
}

void XUTPlayerList::onLookEquip(const SEquipOtherPlayerEquip& message) {
    XUIManager::SP().HideIfShown(EUIPanel::eNpcDialog);
    // The buttons of the window act on the manager's player, so his name has to be the one in the
    // reply.
    XPlayerListManager::SP().PlayerName = message.roleName;
    // Replaced as a whole, which also empties worn. Otherwise pieces of the player seen before
    // would remain in cells that the new one leaves empty.
    m_seen = {.name = std::string(message.roleName),
              .guild = std::string(message.guildName),
              .level = message.level,
              .circle = message.circle,
              .vocation = message.vocation,
              .vip = message.vipGrade,
              .power = message.fightPower,
              .head = message.headId,
              .looks = {.model = static_cast<uint32_t>(message.bodyID),
                        .weapon = static_cast<uint32_t>(message.weaponID),
                        .secondWeapon = static_cast<uint32_t>(message.secondWeapon)},
              .gems = std::make_shared<XItemActionIcon::GemData>(Copied(message.gemdata), message.vocation,
                                                                 message.level, message.circle),
              .addequipmagic = Copied(message.addequipmagic)};
    for (const auto& piece : message.equipAttr) {
        if (piece.useritemdata.empty())
            continue;
        // Data that can't be read gives no item, and a type without a cell gives -1; both are
        // passed over. If two pieces have the same cell, the later one stays.
        auto item = XUserItem::Read(piece.useritemdata, "onLookEquip", LogKind::Warning);
        int cell = item ? CellOf(*item->CfgItem()) : -1;
        if (cell >= 0)
            m_seen.worn[static_cast<size_t>(cell)] = item;
    }
    if (IsViewShow)
        Fill();
    else
        SendEvent(EEvent::UI_Show, EUIPanel::ePlayerListUI);
}

void XUTPlayerList::Fill() {
    XPlayerListUI* view = LogicUI();
    // Without a view there is nothing to fill yet, and m_seen waits for OnShow.
    if (!view)
        return;
    view->SetName(m_seen.name);
    view->SetFightPower(m_seen.power);
    view->SetHead(m_seen.head);
    view->SetLevel(m_seen.level, m_seen.circle);
    view->SetGuild(m_seen.guild);
    view->SetVipLevel(m_seen.vip);
    view->SetJob(XUtil::GetVocationName(m_seen.vocation));
    // Goes through all the cells, the empty ones too, so that nothing of the last player is left.
    // The slots share one set of gem data, and SetEquip comes last to decide on the background.
    for (size_t cell = 0; cell < EquipItemList.size(); ++cell) {
        XItemActionIcon& slot = EquipItemList[cell];
        slot.NeedCompare = false; // it isn't offered to him
        slot.gemdata = m_seen.gems;
        slot.addequipmagic = m_seen.addequipmagic;
        slot.SetItemData(m_seen.worn[cell]);
        view->SetEquip(static_cast<int>(cell), m_seen.worn[cell] != nullptr);
    }
    if (m_seen.looks.model != 0)
        m_preview.Show(m_seen.looks, view->ModelTexture.Get(), nullptr);
    else
        m_preview.End(); // or the last one would stand there
}

DESCRIBE(XUTPlayerList) {}

} // namespace client
