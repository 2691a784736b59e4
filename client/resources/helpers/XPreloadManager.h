// Loads the three characters of the character selection before they are shown.
#pragma once

#include <vector>

#include "client/core/Singleton.h"
#include "client/resources/X3dAsset.h"

namespace client {

class XPreloadManager : public XSingleton<XPreloadManager> {
    DESCRIBED(XPreloadManager, Object)

public:
    // One after the other, each hidden below the application object. Once is enough.
    void PreLoad();
    const std::vector<Ref<X3dAsset>>& Models() const { return modelist; }

private:
    void LoadNext();
    void LoadChooseCharacters(X3dAsset* model);

    std::vector<Ref<X3dAsset>> modelist;
    Ref<SceneObject> tr; // parent of the models
    uint32_t index = 1;  // of the model to load next
};

} // namespace client
