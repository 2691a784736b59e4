// How far the connection to the game server has come.
#pragma once

namespace client {

enum emNetStatus {
    EM_NET_IDLE = 0,
    EM_NET_ENCRYREQ = 1, // the client's salt was sent
    EM_NET_CHECK_KEY = 2,
    EM_NET_NORMAL_COMM = 3, // the key check was sent: packets may leave. Stays after a loss, until the next salt
    EM_NET_ENCRYREQ_DISCONNECT = 4,
    EM_NET_NORMAL_COMM_DISCONNECT = 5,
    EM_NET_MAX_CONNECT = 6
};

} // namespace client
