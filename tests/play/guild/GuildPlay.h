// A player, what the server hears of him, and what he was told last.
#pragma once

#include <string>

#include "client/features/guild/GuildManager.h"
#include "client/tables/XStringManager.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

class GuildPlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Listen();
    }

    // What came before is forgotten.
    void FoundGuild() {
        Run("guild Testers");
        WayIn::Await("his guild", [] { return Known().GetGuildInfo() && Known().IsMeInGuild(); });
        Listen();
    }
    static GuildManager& Known() { return GuildManager::SP(); }
    // After a moment.
    template <class Message>
    std::vector<Message> Asked() {
        StepFor(0.2);
        return heard.All<Message>();
    }
    static std::string TextOf(int id) { return std::string(XStringManager::SP().GetString(id)); }

    Heard heard{sandbox.game};
    ToldNotices told;

private:
    void Listen() {
        heard.Forget();
        told.Listen();
    }
};

} // namespace client
