// The pages of the guild's window (5075). A page is a view around a copy of its template, which the window asks for
// when the page is first needed. It makes itself known from its own file, by its state and the number of its template:
//
//     const GuildPage<XGuildMember> g_page(EGuildState::GuildMember, 6046);
//
// The window calls OnCreate once, then SetShow whenever the page comes or goes, and Destroy at the end. Whoever wants a
// page sends its state:
//
//     SendEvent(EEvent::GuildStateChange, EGuildState::GuildCheck);
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/guild/GuildStates.h"
#include "client/ui/XUIBase.h"

namespace client {

class XGuildPage : public XUIBase {
    DESCRIBED(XGuildPage, XUIBase)

public:
    // Its object is there.
    bool IsMade() const { return static_cast<bool>(m_root); }
    bool IsShown() const { return m_root && m_root->IsActive(); }
    void Hide() override;

    Callback<void()> onHidden; // also when it has closed itself
};

struct GuildPageEntry {
    EGuildState state;
    uint32_t templateId;
    std::unique_ptr<XGuildPage> (*make)();

    static std::vector<GuildPageEntry>& All();
    static const GuildPageEntry* Of(EGuildState state); // none when nobody has made it known
};

template <class Page>
class GuildPage {
public:
    GuildPage(EGuildState state, uint32_t templateId) {
        GuildPageEntry::All().push_back(
            {state, templateId, []() -> std::unique_ptr<XGuildPage> { return std::make_unique<Page>(); }});
    }
};

} // namespace client
