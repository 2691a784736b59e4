// After the player's death: shows what the server offers, and tells it how he wants to get up. The window stays until
// he does, whatever closes it meanwhile.
#pragma once

#include <optional>

#include "client/features/revival/XReliveUI.h"
#include "client/ui/XUICtrlTemplate.h"
#include "protocol/Misc2.h"

namespace client {

class XUTRelive : public Controller<XReliveUI> {
    DESCRIBED(XUTRelive, XUICtrlTemplate)

public:
    XUTRelive();

    void OnShow() override;
    void Breathe() override;
    bool OnBackKey() override; // as the button that leaves
    void Forget() { m_offer.reset(); }

private:
    // As they are sent.
    enum class Way : uint8_t { Here = 1, Leave = 2 };

    void OnMainPlayerDead(int, Arguments args);
    void OnReliveHereCallBack() { Choose(Way::Here); }
    void OnExitFubenCallBack() { Choose(Way::Leave); }
    void OnReliveResultBack(int, Arguments args);
    void OnMainPlayerRevive();
    void OnPurseChange();
    void ShowOffer();
    void ShowCost();
    void Choose(Way way);

    std::optional<SMisc2emsMisc2Relive> m_offer; // none for the living
    int64_t m_wakesAt = 0;                       // by the server's clock
    bool m_hasChosen = false;
};

} // namespace client
