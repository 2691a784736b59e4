// The game servers that the web gate lists: one of every kind that clients know. Whichever lets players in leads to the
// same game server, where an account has other characters on each.
#pragma once

#include <string>
#include <vector>

namespace sandbox {

// `homes` are the servers on which the account has characters.
std::string WriteServerList(int gamePort, const std::vector<int>& homes, int language);

} // namespace sandbox
