// How windows show the status of a server.
#pragma once

namespace client {

constexpr int notOpenYet = 2; // a status

struct ServerState {
    const char* icon;
    int text;
};

inline const ServerState& StateOf(int status) {
    static constexpr ServerState states[] = {
        {"Icon_dld1", 11408}, {"Icon_dld2", 11410}, {"Icon_dld2", 11410}, {"Icon_dld3", 11973}, {"Icon_dld3", 11410}};
    return states[status >= 0 && status < 4 ? status : 4];
}

} // namespace client
