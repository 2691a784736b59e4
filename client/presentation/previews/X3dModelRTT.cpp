/*
 * Draws a model into a texture by standing it before a camera of its own in a separate corner of
 * the scene, then puts that texture on a widget. The constructors build the corner hidden; a show
 * accepts the model, places it below the corner, sets the camera up from the public settings and
 * hands the texture over. Settings changed later count from the next show on. A model loaded by
 * number takes the same steps once it arrives in OnModelLoaded. After Destory the camera reference
 * is empty, which makes every later show return early.
 */
#include "client/presentation/previews/X3dModelRTT.h"

#include <algorithm>

#include "client/app/LogicApp.h"
#include "client/toolbox/GlobalData.h"

namespace client {

namespace {

constexpr int textureSize = 1024;
constexpr float cameraDepth = 2; // between the world's and that of the widgets
constexpr float farthest = 20, farthestInPlace = 80;
constexpr float between = 10; // corners, along x

// From before the figure, so that its face is bright.
const Light::Values daylight{Normalized(Vector3(-0.35f, -0.5f, 0.8f)), {0.72f, 0.68f, 0.62f}, {0.56f, 0.55f, 0.56f}};

} // namespace

// --- Its corner of the scene ---

X3dModelRTT::X3dModelRTT() : Layer(Global3dDefine::Layer_ModelRTT) {
    MakeCorner("", Global3dDefine::Layer_ModelRTT);
    m_rttCamera->layers = 1u << Global3dDefine::Layer_ModelRTT;
    m_rttCamera->farClip = farthest;
}

X3dModelRTT::X3dModelRTT(bool, int layers) : Layer(Global3dDefine::Layer_NpcModelRTT) {
    MakeCorner("Npc", Global3dDefine::Layer_NpcModelRTT);
    m_rttCamera->layers = static_cast<uint32_t>(layers);
    m_rttCamera->farClip = farthestInPlace;
}

// The texture and the corner carry the same number in their names, such as "RTTTexture_0" and
// "ModelRTT_0". The counter is shared by all previews, so no two of them get the same pair.
void X3dModelRTT::MakeCorner(const std::string& prefix, int layer) {
    std::string number = std::to_string(s_runID++);
    m_rt = RenderTexture::Take(textureSize, textureSize, prefix + "RTTTexture_" + number);
    m_rttGO = SceneObject::Make(prefix + "ModelRTT_" + number, LogicApp::SP() ? &LogicApp::SP()->Owner() : nullptr);
    m_rttGO->SurviveSceneLoads();
    m_rttCamera = SceneObject::Make("Camera", m_rttGO.Get())->AddComponent<Camera>();
    m_rttCamera->depth = cameraDepth;
    m_rttCamera->background = BackgroundColor;
    m_rttCamera->light = daylight;
    // Comes after the camera was made, so that its object gets the layer too. The corner then
    // stays inactive until a show.
    m_rttGO->SetLayerOfAll(layer);
    m_rttGO->SetActive(false);
}

// Takes a fresh number at each show. The first preview uses 0 for its names and 1 for its first
// show, so it stands at x = 10; a second one made then takes 2 and 3 and stands at x = 30.
void X3dModelRTT::PlaceCorner() {
    m_rttGO->SetLocalPosition({between * static_cast<float>(s_runID++), 0, 0});
}

void X3dModelRTT::SetVisible(bool visible) {
    if (m_rttGO)
        m_rttGO->SetActive(visible);
}

// The texture is taken only in MakeCorner. After this, a show still places its model, but
// ShowTexture leaves the widget as it is.
void X3dModelRTT::Release() {
    if (m_rt)
        m_rt->GiveBack();
    m_rt = nullptr;
}

// Each reference is emptied as its object goes, so the destructor finds nothing left to do when a
// script has called this before. The first widget is hidden; the second one is only let go.
void X3dModelRTT::Destory() {
    if (TextureWidget* widget = std::exchange(m_uiTex, nullptr).Get())
        widget->Owner().SetActive(false);
    m_uiTexDown = nullptr;
    Release();
    DropOwnModel();
    if (SceneObject* corner = std::exchange(m_rttGO, nullptr).Get())
        corner->Destroy();
    m_rttCamera = nullptr;
    m_model = nullptr;
}

// --- Showing ---

bool X3dModelRTT::Take(X3dAsset* model, TextureWidget* uiTex) {
    // Checked before anything changes, so a refused call leaves the present picture standing.
    if (!model || !model->IsValid || !uiTex || !m_rttCamera)
        return false;
    // A model that the preview loaded itself ends when another one is shown, but stays if it is
    // the one handed in.
    if (m_ownModel != model)
        DropOwnModel();
    m_model = model;
    m_uiTex = uiTex;
    uiTex->Owner().SetActive(true);
    return true;
}

void X3dModelRTT::DropOwnModel() {
    if (X3dModel* model = std::exchange(m_ownModel, nullptr).Get())
        model->DestroyObject(true);
}

void X3dModelRTT::ShowModel(X3dAsset* model, TextureWidget* uiTex, bool useCameraCom) {
    if (!Take(model, uiTex))
        return;
    m_rttGO->SetActive(true);
    PlaceCorner();
    PlaceModel(Layer);
    if (m_rt)
        m_rt->name = "Rtt_" + std::to_string(model->ID());
    SetUpCamera();
    ShowTexture(*uiTex);
    // Has to follow SetUpCamera, which sets halfHeight back to CameraSize and would undo the wider
    // view.
    if (useCameraCom)
        AdjustRttCamera();
}

void X3dModelRTT::ShowModel(X3dAsset* model, TextureWidget* uiTex, TextureWidget* uiTexDown, bool useCameraCom) {
    ShowModel(model, uiTex, useCameraCom);
    // The other overload returns nothing, so m_model tells whether it took the model. Both widgets
    // then share one texture, and the camera draws only once for them.
    if (m_model != model || !model || !uiTexDown)
        return;
    m_uiTexDown = uiTexDown;
    ShowTexture(*uiTexDown);
}

void X3dModelRTT::ShowModel(uint32_t modelId, TextureWidget* uiTex) {
    if (!uiTex || !m_rttCamera)
        return;
    DropOwnModel();
    m_uiTex = uiTex;
    uiTex->Owner().SetActive(true);
    // What is in memory is told at once, so the model has to be known before it is asked for its number.
    m_ownModel = new X3dModel("ModelRTT_Model", 0, 0, EBehaviourType::e_BehaviourType_MainPlayer);
    m_ownModel->RefreshDynObject(modelId, {this, &X3dModelRTT::OnModelLoaded});
}

void X3dModelRTT::OnModelLoaded(X3dAsset* asset) {
    auto* model = dynamic_cast<X3dModel*>(asset);
    // Loading may end after the preview did; then the camera and the widget are gone and there is
    // nothing to show on.
    if (!model || !model->IsValid || !m_rttCamera || !m_uiTex)
        return;
    m_model = model;
    if (!model->SelfObject || !model->SelfObject->GetComponentBelow<CapsuleCollider>(true))
        return;
    PlaceModel(Layer);
    // Needs PlaceModel first, since the head's height is read in the world. With a Position whose
    // y is 0 and a corner at height 0, a head at 1.6 puts the model at -1.6, which brings the head
    // to 0, level with the camera.
    if (const SceneObject* head = model->GetSkeleton(ESkeleton::eHeadCenter))
        model->SetLocalPosition({m_texPos.x, -head->Position().y, m_texPos.z});
    if (m_rt)
        m_rt->name = "Rtt_" + std::to_string(model->ID());
    SetUpCamera();
    ShowTexture(*m_uiTex);
    PlaceCorner();
    m_rttGO->SetActive(true);
}

void X3dModelRTT::ShowNpcModel(X3dAsset* model, TextureWidget* uiTex, float fov, bool) {
    if (!Take(model, uiTex))
        return;
    // Kept in the field, so a later ShowModel uses this angle too unless FOV is set again.
    FOV = fov;
    m_rttGO->SetActive(true);
    // The corner goes to its parent's origin instead of a numbered place along x, and the model
    // gets the layer for people whatever Layer says.
    m_rttGO->SetLocalPosition(Vector3(0));
    PlaceModel(Global3dDefine::Layer_NpcModelRTT);
    SetUpCamera();
    ShowTexture(*uiTex);
}

void X3dModelRTT::PlaceModel(int layer) {
    // The parent comes first, because the place, direction and scale below are meant from the
    // corner.
    m_model->SetParent(m_rttGO.Get());
    m_model->SetLayer(layer);
    m_model->SetLocalPosition(m_texPos);
    m_model->SetDirection(m_texDir);
    m_model->SetScale(m_texScale);
    if (auto* figure = dynamic_cast<X3dModel*>(m_model.Get()))
        figure->PlayAnimation(EAnimName::Idle, 1, false);
}

void X3dModelRTT::SetUpCamera() {
    if (m_rt)
        m_rttCamera->target = m_rt;
    m_rttCamera->background = BackgroundColor;
    // An FOV of 0 or less gives a view without depth, where a CameraSize of 0.2 shows 0.4 units
    // from bottom to top. With a positive one, fieldOfView decides.
    m_rttCamera->orthographic = FOV <= 0;
    m_rttCamera->halfHeight = CameraSize;
    if (FOV > 0)
        m_rttCamera->fieldOfView = FOV;
}

void X3dModelRTT::ShowTexture(TextureWidget& widget) {
    if (!m_rt)
        return;
    constexpr int anisotropy = 6;
    constexpr float rim = 4.0f / textureSize; // else its lower edge shimmers through at the upper one
    m_rt->SetFilter(TextureFilter::Smooth);
    m_rt->SetWrap(TextureWrap::Repeat);
    m_rt->SetAnisotropy(anisotropy);
    widget.SetTexture(m_rt.Get());
    // Leaves out 4 pixels at each edge, so the widget shows the middle 1016 of 1024, a share of
    // about 0.992.
    widget.SetPart({rim, rim, 1 - 2 * rim, 1 - 2 * rim});
}

// --- While it is shown ---

void X3dModelRTT::AdjustRttCamera() {
    if (!m_model || !m_rttCamera)
        return;
    // Begins with a small box at the model's place, so that one without jointed meshes has bounds
    // as well.
    Bounds bounds = Bounds::Around(m_model->Position(), Vector3(0.1f));
    if (m_model->SelfObject && dynamic_cast<X3dModel*>(m_model.Get())) {
        for (JointedMeshRenderer* renderer : m_model->SelfObject->GetComponentsBelow<JointedMeshRenderer>())
            bounds.Add(renderer->WorldBounds());
    }
    Vector3 size = bounds.Size(), place = m_model->LocalPosition();
    // Lowers the model by half its height, so that one whose origin is at its feet stands centred
    // on the camera's height. The bounds are those from before this move.
    m_model->SetLocalPosition({place.x, -size.y / 2, place.z});
    float top = bounds.max.y - m_rttCamera->Owner().Position().y;
    // The larger of width and depth counts, so that the model still fits when it is turned. At 3
    // by 1 units half of it is 1.5, and with a square picture halfHeight becomes at least 1.5.
    float halfWidth = std::max(size.x, size.z) / 2;
    // Only ever widens the view: what CameraSize asks for stays the least.
    m_rttCamera->halfHeight = std::max({m_rttCamera->halfHeight, top, halfWidth / m_rttCamera->Aspect()});
}

void X3dModelRTT::Turn(float degrees) {
    // Turns the model itself and not the Direction setting, so the next show begins at Direction
    // again.
    if (m_model && m_model->IsValid)
        m_model->SetDirection(m_model->Direction() + Vector3(0, degrees, 0));
}

DESCRIBE(X3dModelRTT) {
    using Show = void (Self::*)(X3dAsset*, TextureWidget*, bool);
    using ShowTwice = void (Self::*)(X3dAsset*, TextureWidget*, TextureWidget*, bool);
    using Load = void (Self::*)(uint32_t, TextureWidget*);
    self.Constructor<>();
    self.Constructor<TextureWidget*>();
    self.Constructor<bool>();
    self.Constructor<bool, int>();
    FIELD(CameraSize);
    FIELD(FOV);
    FIELD(BackgroundColor);
    FIELD(Layer);
    PROPERTY(Position, Position, SetPosition);
    PROPERTY(Direction, Direction, SetDirection);
    PROPERTY(Scale, Scale, SetScale);
    PROPERTY(Visible, Visible, SetVisible);
    self.Property<&Self::RTT_Camera>("RTT_Camera");
    OVERLOAD(ShowModel, Show);
    OVERLOAD(ShowModel, ShowTwice);
    OVERLOAD(ShowModel, Load);
    METHOD(ShowNpcModel);
    METHOD(ShowItemModel);
    METHOD(AdjustRttCamera);
    METHOD(RotLeft);
    METHOD(RotRight);
    METHOD(Release);
    METHOD(Destory);
}

DESCRIBE(XModelRTTMgr) {
    METHOD(Sp);
    FIELD(m_rttList);
}

} // namespace client
