// Attaches the game to the boot object once everything is up to date.
#pragma once

#include "client/core/Singleton.h"

namespace client {

class ModuleLoader : public XSingleton<ModuleLoader> {
    DESCRIBED(ModuleLoader, Object)

public:
    // The application object starts in here and takes over.
    void Load();
    bool _loadModule = false; // all parts are attached
};

} // namespace client
