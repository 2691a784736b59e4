// Shows a model inside a window: a corner of the scene of its own, with a camera that draws it into a texture.
//
//     m_rtt = std::make_unique<X3dModelRTT>();
//     m_rtt->CameraSize = 1.2f;
//     m_rtt->SetPosition({0, -1, 2});
//     m_rtt->SetDirection({0, 180, 0});              // facing the player
//     m_rtt->ShowModel(avatar->Master(), texture, false); // once the body is loaded: X3dAvatar::mainModelLoaded
//
// The model stays its maker's. It is lit alike at every hour and place, and costs nothing while nobody sees the widget.
#pragma once

#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/presentation/assets/X3dModel.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class X3dModelRTT : public Object {
    DESCRIBED(X3dModelRTT, Object)

public:
    X3dModelRTT();
    explicit X3dModelRTT(TextureWidget*) : X3dModelRTT() {}
    explicit X3dModelRTT(bool moreRT) : X3dModelRTT() {}
    // For people of the place: the camera sees these layers (bits), and farther. Use ShowNpcModel with it.
    X3dModelRTT(bool moreRT, int layers);
    ~X3dModelRTT() override { Destory(); }

    // --- What counts from the next show on ---
    float CameraSize = 0.2f; // half of the height that the camera sees, in units
    float FOV = 0;           // in degrees; 0 is a view without depth, as CameraSize says
    Color BackgroundColor{0, 0, 0, 0};
    int Layer;

    // Of the model, from the camera.
    const Vector3& Position() const { return m_texPos; }
    void SetPosition(const Vector3& position) { m_texPos = position; }
    const Vector3& Direction() const { return m_texDir; } // degrees
    void SetDirection(const Vector3& degrees) { m_texDir = degrees; }
    const Vector3& Scale() const { return m_texScale; }
    void SetScale(const Vector3& scale) { m_texScale = scale; }

    // --- Showing. Without a widget, or a model that can be shown, nothing happens. ---
    // With `useCameraCom` the camera makes room for all of the model.
    void ShowModel(X3dAsset* model, TextureWidget* uiTex, bool useCameraCom);
    void ShowModel(X3dAsset* model, TextureWidget* uiTex, TextureWidget* uiTexDown, bool useCameraCom);
    // Loads one that goes with the preview, or when the next model comes. Its head is as high as the camera.
    void ShowModel(uint32_t modelId, TextureWidget* uiTex);
    void ShowNpcModel(X3dAsset* model, TextureWidget* uiTex, float fov, bool useCameraCom);
    void ShowItemModel(X3dAsset*, TextureWidget*, bool) {}

    // --- While it is shown ---
    Camera* RTT_Camera() const { return m_rttCamera.Get(); }
    bool Visible() const { return m_rttGO && m_rttGO->IsActive(); }
    void SetVisible(bool visible);
    void AdjustRttCamera();
    void RotLeft() { Turn(5); }
    void RotRight() { Turn(-5); }

    // Gives only the texture back.
    void Release();
    // Ends the preview, with all that stands in it.
    void Destory();

private:
    void MakeCorner(const std::string& prefix, int layer);
    void OnModelLoaded(X3dAsset* asset);
    bool Take(X3dAsset* model, TextureWidget* uiTex);
    void DropOwnModel();
    void PlaceModel(int layer);
    void PlaceCorner();
    void ShowTexture(TextureWidget& widget);
    void SetUpCamera();
    void Turn(float degrees);

    static inline uint64_t s_runID = 0; // each corner and each show has a number, so that none stands beside another

    Ref<X3dAsset> m_model;
    Ref<X3dModel> m_ownModel;
    Ref<SceneObject> m_rttGO;
    Ref<Camera> m_rttCamera;
    Ref<RenderTexture> m_rt;
    Ref<TextureWidget> m_uiTex, m_uiTexDown;
    Vector3 m_texPos{0}, m_texDir{0}, m_texScale{1};
};

// For scripts that share previews. Nobody else adds any.
class XModelRTTMgr : public XSingleton<XModelRTTMgr> {
    DESCRIBED(XModelRTTMgr, Object)

public:
    std::vector<Ref<X3dModelRTT>> m_rttList;
};

} // namespace client
