// Has all that is shown below its object drawn at one place in the order, whatever its materials say. Nothing changes
// before UpdateQueue.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/graphics/Renderer.h"

namespace client {

class RenderQueueSetting : public Component {
    DESCRIBED(RenderQueueSetting, Component)

public:
    int SortOrder = 10;
    int RenderQueue = 3100;

    void UpdateQueue();

    void OnStart() override { FindRenderers(); }

private:
    void FindRenderers();

    std::vector<Ref<Renderer>> m_render; // those that were there at the beginning
};

} // namespace client
