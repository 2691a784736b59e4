// A tile of a painted place, and the job that brings or takes its picture. It is seen only while it has one.
#pragma once

#include <string>

#include "client/resources/LoadHandles.h"
#include "client/resources/QueueService.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/objects/Routine.h"

namespace client {

class Scene2DItem : public QueueItemInterface {
    DESCRIBED(Scene2DItem, QueueItemInterface)

public:
    Scene2DItem(const SceneObject& tile, SceneObject& parent);
    ~Scene2DItem() override;

    Ref<SceneObject> Object;
    Ref<MeshRenderer> Render;
    int TextureID = 0;
    bool HasPicture() const { return Render && Render->IsEnabled(); }

    // --- Steps of its jobs ---
    void LoadTexture();
    void UnloadTexture();

    // Also while it loads.
    void UnloadFunc();
    void StopLoad();

private:
    std::string FileName() const;
    void Read();
    Routine Show(std::span<const uint8_t> png, std::shared_ptr<const void> memory);
    void EndJob() { QueueState = QueueItemState::QIS_End; }

    Owned<Texture> m_texture;
    G3DObject m_load;
};

} // namespace client
