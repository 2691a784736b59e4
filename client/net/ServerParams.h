// The game servers as the web gate lists them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class ServerParams {
public:
    static void Describe(ClassBuilder<ServerParams>& self);

    int id = 0;
    int status = 0; // 0 lets players in, 2 is not open yet, all others refuse them
    int flag = 0;   // 3 is closed, 4 under maintenance
    int port = 0;
    int seconds = 0; // since 1970, when it opens
    std::string name;
    std::string ip;
    std::string text;
    std::string remark;
    std::string spid; // of the platform
    int examine = 0;
    int orgid = 0; // what merged servers were before

    // Given in seconds since 1970, read as a date on the device's clock. What is no number leaves it at 0.
    void SetOpentime(const std::string& value);
    const std::string& Opentime() const { return m_opentime; }

    std::string GetInfo() const;
    bool CanLogin() const { return flag != 3; }

    // Where the account has characters, and which servers are recommended: ids, and beside them those of the platform.
    static inline std::vector<int> HaveCharacterServerList, HaveTuiJianFuList;
    static inline std::vector<std::string> HaveCharacterServerSpids, HaveTuiJianFuSpid;

    // "12,40", also with gaps and with pieces that are no numbers.
    static std::vector<int> ReadIds(std::string_view text);
    static std::vector<std::string> ReadNames(std::string_view text);

private:
    std::string m_opentime;
};

// The server that the login goes to.
struct ServerInfo {
    int ID = 0;
    std::string IP;
    int Port = 0;
    std::string Name;
    bool IsActive = false;
};

// By `orgid`. Made anew with each answer of the gate.
class ServerList {
public:
    static const std::vector<ServerParams>& All() { return s_all; }

    // False, and the old list stays, when the text is no list of servers. A server without an address is left out, with
    // a line in the log.
    static bool Read(std::string_view text);
    // The oldest first, until the next answer.
    static void SortByOpening();

private:
    friend class LogicApp; // scripts find it there

    static inline std::vector<ServerParams> s_all;
};

} // namespace client
