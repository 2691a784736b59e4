#include "client/world/scene/painted/Scene2DItem.h"

#include "client/core/Helper.h"
#include "client/resources/background/AutoUpdateManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/bundles/Bundle.h"
#include "engine/graphics/textures/TextureData.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/WorkerAnswer.h"

namespace client {

namespace {

constexpr int pixels = 512; // of a picture, each way

// While he walks, one picture in each frame: several would be felt.
int64_t g_lastShown = -1;

bool MayShow() {
    if (g_lastShown == Frame::Number() && MobileUtil::SceneSate == ESceneState::eSceneLoaded)
        return false;
    g_lastShown = Frame::Number();
    return true;
}

} // namespace

Scene2DItem::Scene2DItem(const SceneObject& tile, SceneObject& parent)
    : Object(Copy(tile, &parent)), Render(Object->GetComponentBelow<MeshRenderer>(true)) {
    Render->SetEnabled(false);
}

Scene2DItem::~Scene2DItem() {
    StopLoad();
    if (Object)
        Object->Destroy();
}

std::string Scene2DItem::FileName() const {
    return AssetFilePrx::xScene2D + std::to_string(TextureID);
}

// The update may have left it out until now.
void Scene2DItem::LoadTexture() {
    StopLoad();
    AssetItem file;
    file.AssetName = FileName() + ".asset";
    UpdateStateManager::AddUpdateState(file, [self = Ref<Scene2DItem>(this), id = TextureID](bool isHere) {
        if (!self || self->TextureID != id)
            return;
        if (isHere)
            self->Read();
        else
            self->EndJob();
    });
}

void Scene2DItem::Read() {
    auto arrived = [this](engine::Object* found) {
        if (auto* png = dynamic_cast<DataAsset*>(found); png && Render)
            Render->StartRoutine(Show(png->Bytes(), png->Memory()));
        else
            EndJob(); // the load has told why
    };
    m_load = G3DObject(FileName(), arrived, AssetLoadType::ALT_IMM);
}

Routine Scene2DItem::Show(std::span<const uint8_t> png, std::shared_ptr<const void> memory) {
    auto decoding = AskWorker([png, memory, name = FileName()] { return TextureData::FromPng(png, name); });
    std::optional<TextureData> picture = co_await decoding;
    if (picture && picture->Width() == pixels && picture->Height() == pixels) {
        co_await Until(MayShow);
        m_texture = picture->MakeTexture("tile");
        Render->OwnMaterial()->SetMainTexture(m_texture.get());
        Render->SetEnabled(true);
    } else {
        Helper::LogErrorFormat("{0} is no picture of a tile", FileName());
    }
    EndJob();
}

void Scene2DItem::UnloadTexture() {
    UnloadFunc();
    EndJob();
}

void Scene2DItem::UnloadFunc() {
    StopLoad();
    if (Render)
        Render->SetEnabled(false);
}

void Scene2DItem::StopLoad() {
    m_load.OnDestroy();
    if (QueueState == QueueItemState::QIS_Begin)
        UpdateStateManager::RemoveUpdateReadEvent(FileName() + ".asset");
    if (Render)
        Render->StopAllRoutines();
}

DESCRIBE(Scene2DItem) {
    FIELD(TextureID);
}

} // namespace client
