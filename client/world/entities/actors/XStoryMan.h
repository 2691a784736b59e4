// An actor of a cut-scene. The server knows nothing of him; stories make, place and move him, and XStoryManManager has
// him live.
#pragma once

#include "client/world/entities/XCharacter.h"

namespace client {

class XStoryMan : public XCharacter {
    DESCRIBED(XStoryMan, XCharacter)

public:
    XStoryMan();
    static std::unique_ptr<XStoryMan> Create(uint32_t modelId);

    Callback<void()> OnModelLoadHook, OnObjectHeadLoadHook;
    void OnModelLoaded() override;
    void OnObjectHeadLoaded() override;

    void Speaking(int textId);
};

} // namespace client
