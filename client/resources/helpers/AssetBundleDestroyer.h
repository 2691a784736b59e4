// Collects bundles that are to be closed later, all in one go.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/bundles/Bundle.h"

namespace client {

class AssetBundleDestroyer {
public:
    static void Add(Bundle* bundle) { abs.push_back(bundle); }

    // Their objects stay as long as something refers to them.
    static void DoDestroy() {
        for (const Ref<Bundle>& bundle : std::exchange(abs, {})) {
            if (bundle)
                bundle->Unload(false);
        }
    }

private:
    static inline std::vector<Ref<Bundle>> abs;
};

} // namespace client
