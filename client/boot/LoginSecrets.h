// Settings of the boot scene that nobody but the login may read. The boot object hands them over before any script
// runs.
#pragma once

#include <string>

namespace client {

struct LoginSecrets {
    static inline std::string password; // of accounts that no platform signs in
    static inline std::string salt;     // proves the client's reports to the web gate
};

} // namespace client
