/*
 * Keeps a list of notices in memory and writes it as XML in the language asked for. The list
 * starts with three undated notices and grows only at its end, so the last one has the highest
 * date. Both the date of the next notice and the version of the board are derived from that last
 * one. Nothing is locked here; whoever shares a board between threads has to do that.
 */
#include "sandbox/web/Announcements.h"

#include <algorithm>
#include <chrono>

#include <fmt/format.h>

#include "sandbox/world/GameData.h"

namespace sandbox {

namespace {

// Clients compare dates with versions, which have room for the number of a language.
constexpr int64_t languages = 100;

constexpr const char* news =
    "The old quarry road is open again. Whoever walked around it all autumn may now walk through it.<br><br>"
    "[FFCF73]In Willowford[-]<br>"
    "Marten has mended the bridge. He asks everybody to cross it one cart at a time, and means it.<br>"
    "The baker opens an hour earlier. So do the sparrows.<br><br>"
    "[FFCF73]In the woods[-]<br>"
    "Slimes have been seen as far west as the mill. They are slow, but they don't give up.<br>"
    "Wolves hunt in pairs now. Look behind you before you strike.<br><br>"
    "[FFCF73]In the hills[-]<br>"
    "Vhal was heard on three nights. Nobody has seen him and come back to tell how tall he is.<br>"
    "Bandits ask for a toll at the upper ford. There is no toll at the upper ford.<br><br>"
    "[FFCF73]Mended[-]<br>"
    "Herbs no longer grow inside walls.<br>"
    "The well has a bottom again.";

} // namespace

Announcements::Announcements()
    : m_notices{
          {"Rules", "How we live together",
           "Be kind to newcomers. You were one.<br>Keep your password to yourself. None of us will ever ask for it."},
          {"This week", "What happened in the valley", news},
          {"Welcome", "Welcome to Willowford",
           "Your road begins at the well. Elder Rowan stands beside it and knows what to do first."}} {}

void Announcements::Add(std::string text) {
    int64_t now =
        std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch()).count();
    // Dates must rise even within one second or when the clock is set back: after 1000, a notice
    // at 1000 gets 1001. The list is never empty, so back() is there.
    m_notices.push_back({"Just now", "News of the hour", std::move(text), std::max(now, m_notices.back().date + 1)});
}

std::string Announcements::Version(int language) const {
    constexpr int64_t first = 1;
    // An undated board counts as 1, so language 10 gets 110; with the date 1000 it gets 100010. A
    // language of 100 or more would spill into the date.
    return fmt::format("{}", std::max(first, m_notices.back().date) * languages + language);
}

std::string Announcements::WriteBoard(int language) const {
    auto translated = [language](const std::string& english) { return GameData::Translated(english, {}, language); };
    std::string text = "<notices>";
    // Counts down while the list runs from old to new, so the newest notice gets position 1.
    size_t position = m_notices.size();
    for (const Notice& notice : m_notices) {
        text += fmt::format("<notice><position>{}</position><right_name>{}</right_name><title>{}</title>"
                            "<content><![CDATA[{}]]></content><date>{}</date><display>1</display></notice>",
                            position--, translated(notice.label), translated(notice.title), translated(notice.content),
                            notice.date * languages);
    }
    return text + "</notices>";
}

} // namespace sandbox
