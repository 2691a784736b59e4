#include "client/features/guild/GuildPages.h"

#include <algorithm>

namespace client {

std::vector<GuildPageEntry>& GuildPageEntry::All() {
    static std::vector<GuildPageEntry> all;
    return all;
}

const GuildPageEntry* GuildPageEntry::Of(EGuildState state) {
    auto entry = std::ranges::find(All(), state, &GuildPageEntry::state);
    return entry == All().end() ? nullptr : &*entry;
}

void XGuildPage::Hide() {
    XUIBase::Hide();
    onHidden();
}

DESCRIBE(XGuildPage) {}

} // namespace client
