// Opens the window about another player when the server has told what he wears, and lets him stand there.
#pragma once

#include <array>
#include <memory>

#include "client/features/character/RolePreview.h"
#include "client/features/players/XPlayerListUI.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/XUICtrlTemplate.h"
#include "protocol/Equip.h"

namespace client {

class XUTPlayerList : public Controller<XPlayerListUI> {
    DESCRIBED(XUTPlayerList, XUICtrlTemplate)

public:
    XUTPlayerList();

    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    // What outlasts the message, since the window may still have to load.
    struct Seen {
        std::string name, guild;
        int level = 0, circle = 0, vocation = 0, vip = 0;
        uint32_t power = 0, head = 0;
        RolePreview::Gear looks;
        std::array<std::shared_ptr<XUserItem>, XPlayerListUI::equipCells> worn;
        std::shared_ptr<XItemActionIcon::GemData> gems;
        std::vector<uint8_t> addequipmagic;
    };

    void onLookEquip(const SEquipOtherPlayerEquip& message);
    void Fill();

    Seen m_seen;
    std::array<XItemActionIcon, XPlayerListUI::equipCells> EquipItemList;
    RolePreview m_preview{RolePreview::View{.size = 1.85f, .feet = 1.4f}};
};

} // namespace client
