// Hands on to the guild's window what concerns it while it is seen.
#pragma once

#include "client/core/Listening.h"
#include "client/features/guild/window/XGuildUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTGuild : public Controller<XGuildUI> {
    DESCRIBED(XUTGuild, XUICtrlTemplate)

public:
    XUTGuild();
    void OnShow() override;
    void OnHide() override;

    // Some of what the guild always offers, for the player's contribution.
    void showGuildStoreExchangePanel(uint16_t goodId);
    // Where an object stands within the window's contents.
    static Vector3 GetRelateRootPos(const SceneObject* root);

private:
    void onGuildStateChange(EGuildState state) { LogicUI()->refreshInfo(state); }
    void OnGuild();
    void OnPay() { LogicUI()->refreshMenberFlag(); }
    void OnHall();

    Listening m_listening;
};

} // namespace client
