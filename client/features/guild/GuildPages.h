// The pages of the guild's window (5075). A page is a view around a copy of its template, which the window asks for
// when the page is first needed:
//
//     const GuildPages::Known<XGuildMember> g_page(EGuildState::GuildMember, {6046, "6046"});
//
// The window calls OnCreate once, then SetShow whenever the page comes or goes, and Destroy at the end. Whoever wants a
// page sends its state:
//
//     SendEvent(EEvent::GuildStateChange, EGuildState::GuildCheck);
#pragma once

#include "client/features/guild/GuildStates.h"
#include "client/ui/pages/Page.h"
#include "client/ui/pages/Pages.h"

namespace client {

class XGuildPage : public XPageView {
    DESCRIBED(XGuildPage, XPageView)

public:
    void Hide() override;

    Callback<void()> onHidden; // also when it has closed itself
};

using GuildPages = Pages<XGuildPage, EGuildState>;

} // namespace client
