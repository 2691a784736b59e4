/*
 * Moves the world's camera in its turn of the frame: a running shake comes first, otherwise a flat
 * place is followed from above and any other at an offset from the player. Zoom, widened view and
 * shake are only noted when somebody asks for them, and the frames that follow carry them out bit
 * by bit. Camera2D and Camera3D set the orthographic flag by which the way of following is chosen.
 * Init looks for the camera, and as long as there is none the frame does nothing.
 */
#include "client/world/scene/XCameraLogic.h"

#include <algorithm>
#include <array>

#include "client/app/LogicApp.h"
#include "client/app/Turns.h"
#include "client/core/ask/Camera.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/screen/MaskEffect.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/CameraControl.h"
#include "engine/animation/Damping.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

const Turn g_init(AppStart::XCameraLogic, [] { XCameraLogic::SP().Init(); });
const Turn g_breathe(AppFrame::XCameraLogic, [] { XCameraLogic::SP().Breathe(); });
const Forgets g_cleared([] { XCameraLogic::SP().Reset(); });

// From the player.
const Vector3 farthest(-8.5f, 10.2f, -8.5f);
const Vector3 nearest(-3.5f, 4.4f, -3.5f);
// This is (5, -5.8, 5), about 9.15 units long, so the whole way takes some 0.6 seconds at
// zoomSpeed.
const Vector3 zoomWay = nearest - farthest;
constexpr float zoomSpeed = 15;   // units a second
constexpr float zoomRaise = 1.5f; // at its far end, as the application's curve has it

// Where a swing is after so many of them: out to 1, over to -1, and back to 0.
float Swing(float swings) {
    // Shifted by a quarter so that it starts in the middle: 0 swings give 0, 0.25 give 1, 0.5 give
    // 0 again and 0.75 give -1. It runs in straight lines, not as a sine.
    float past = swings - 0.25f;
    return std::abs(4 * (past - std::floor(past)) - 2) - 1;
}

} // namespace

void XCameraLogic::Init() {
    if (LogicApp* app = LogicApp::SP())
        mainCamera = app->MainCamera;
    if (!mainCamera)
        return;
    mainCamera->Owner().SurviveSceneLoads(); // wherever it hangs by then
    // StrengthCamera goes back to this value, so it is taken before anything widens the view.
    m_originFOV = mainCamera->fieldOfView;
    ask::shakeForLevel.AnswerWith([] { XCameraLogic::SP().ShakeForLevel(); });
    ask::strengthenCamera.AnswerWith([](float fieldOfView) { XCameraLogic::SP().StrengthCamera(fieldOfView); });
    XEventManager::SP().AddHandler({this, &XCameraLogic::OnEnterGame}, {EEvent::MainPlayer_EnterGame});
}

void XCameraLogic::Breathe() {
    // While a story holds the camera everything here pauses; a shake keeps the time it has left.
    const CameraControl* story = CameraControl::Instance();
    if (!mainCamera || (story && story->HoldsCamera()))
        return;
    auto seconds = static_cast<float>(Frame::Delta());
    if (m_shakeTime < m_shakeEnd)
        Shake(seconds);
    else if (mainCamera->orthographic)
        FollowFlat();
    else
        Follow(seconds);
}

void XCameraLogic::Follow(float seconds) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    ScrollUpdate(seconds);
    FovUpdate(seconds);
    SceneObject& camera = mainCamera->Owner();
    // The old turn is remembered because LookAt overwrites it with the goal. Damp then goes from
    // the one towards the other, while the position follows without any smoothing.
    Vector3 turn = camera.Euler();
    camera.SetPosition(player->Position() + CameraOffset());
    camera.LookAt(player->Position());
    camera.SetEuler(Damp(turn, camera.Euler(), m_curRotate, seconds, seconds));
}

// --- How near it is ---

void XCameraLogic::Scroll(float f) {
    // Only the sign counts. The direction stays set, so one call moves the camera until it reaches
    // an end, and 0 stops it on the way.
    m_scrollDir = f > 0 ? 1 : f < 0 ? -1 : 0;
}

void XCameraLogic::ScrollUpdate(float seconds) {
    m_zoom = std::clamp(m_zoom + seconds * zoomSpeed * m_scrollDir, 0.0f, glm::length(zoomWay));
}

Vector3 XCameraLogic::CameraOffset() const {
    float share = m_zoom / glm::length(zoomWay);
    // The curve lifts the camera off the straight line between the two ends; without an
    // application it stays on that line.
    float raise = LogicApp::SP() ? LogicApp::SP()->UserDefine.MainCameraYCurve.At(share) : 0;
    return farthest + zoomWay * share + Vector3(0, raise * zoomRaise, 0);
}

// --- How much it sees ---

void XCameraLogic::StrengthCamera(float fieldOfView) {
    // Counts from the view of this moment, not from the usual one: 10 asked for at 60 aims at 70,
    // and 10 more asked for at 65 on the way aims at 75.
    if (mainCamera)
        m_strengthFieldOfView = fieldOfView > 0 ? mainCamera->fieldOfView + fieldOfView : m_originFOV;
}

void XCameraLogic::ChangeFOV(float fov) {
    if (mainCamera)
        mainCamera->fieldOfView = fov;
}

void XCameraLogic::FovUpdate(float seconds) {
    constexpr float same = 0.001f;
    if (m_strengthFieldOfView == 0)
        return;
    float missing = m_strengthFieldOfView - mainCamera->fieldOfView;
    // Each frame closes a share of the gap, so the turning slows down: with 10 degrees missing, a
    // frame of 0.02 seconds adds 0.2. The cap of 1 keeps a very long frame from overshooting, and
    // close to the goal the goal is dropped.
    if (std::abs(missing) > same)
        mainCamera->fieldOfView += missing * std::min(seconds, 1.0f);
    else
        m_strengthFieldOfView = 0;
}

// --- Shaking ---

void XCameraLogic::SetCameraShake(float shakeTime, float shakeXDelta, float shakeYDelta, float shakeZDelta,
                                  float shakeXSpeed, float shakeYSpeed, float shakeZSpeed) {
    // A second shake is dropped, not queued. At the start both times are 0, which counts as
    // finished.
    if (m_shakeTime < m_shakeEnd)
        return;
    m_shakeTime = 0;
    m_shakeEnd = shakeTime;
    m_shakeDelta = {shakeXDelta, shakeYDelta, shakeZDelta};
    m_shakeSpeed = {shakeXSpeed, shakeYSpeed, shakeZSpeed};
}

void XCameraLogic::ShakeForLevel() {
    constexpr int levelShake = 152; // game parameter: the delay and the seven numbers of a shake, in hundredths
    constexpr size_t count = 8;
    const XCfgGameParam* row = XCfgGameParamMgr::SP().GetConfig(levelShake);
    if (!row || row->Value1().size() < count)
        return;
    std::array<float, count> given{};
    std::ranges::transform(row->Value1(), given.begin(), [](float hundredths) { return hundredths / 100; });
    // The numbers are copied into the function because it runs after this one has returned. If
    // another shake is running by then, this one is dropped.
    CoroutineManager::DelayFunction(given[0], [this, given] {
        SetCameraShake(given[1], given[2], given[3], given[4], given[5], given[6], given[7]);
    });
}

// Each step goes on from the last one, so it wanders about; following puts it back.
void XCameraLogic::Shake(float seconds) {
    m_shakeTime += seconds;
    // With a speed of 2, an eighth of a second makes 0.25 swings, which is the full delta to one
    // side. The rotation then turns this way from the camera's axes into the world's.
    Vector3 swings = m_shakeSpeed * m_shakeTime;
    Vector3 way = m_shakeDelta * Vector3(Swing(swings.x), Swing(swings.y), Swing(swings.z));
    SceneObject& camera = mainCamera->Owner();
    camera.SetPosition(camera.Position() + camera.Rotation() * way);
}

void XCameraLogic::AddMaskEffect() {
    if (mainCamera)
        mainCamera->Owner().GetOrAddComponent<MaskEffect>()->SetEnabled(true);
}

// The component is only switched off, so the next AddMaskEffect finds it and switches it on again.
void XCameraLogic::RemoveMaskEffect() {
    MaskEffect* mask = mainCamera ? mainCamera->GetComponent<MaskEffect>() : nullptr;
    if (mask)
        mask->SetEnabled(false);
}

// --- Flat places ---

void XCameraLogic::Camera2D(int mapHeight, int mapWidth, const Vector2& centerOffset) {
    if (!mainCamera)
        return;
    mainCamera->orthographic = true;
    mainCamera->halfHeight = TileMap::cameraHalfHeight;
    // The camera sits at height 0, level with what it shows, so it has to see behind itself as
    // well; a flat projection allows a negative near plane.
    mainCamera->nearClip = -10;
    mainCamera->farClip = 10;
    mainCamera->Owner().SetLocalPosition(Vector3(0));
    mainCamera->Owner().SetLocalEuler(TileMap::cameraTurn);
    // The map takes the width first, the other way round from this method's parameters.
    m_flatMap = {mapWidth, mapHeight, centerOffset};
}

void XCameraLogic::Camera3D() {
    if (!mainCamera)
        return;
    // Position and turn needn't be put back, since Follow sets both in the next frame that has a
    // player.
    mainCamera->orthographic = false;
    mainCamera->nearClip = 0.01f;
    mainCamera->farClip = 100;
}

void XCameraLogic::FollowFlat() {
    const XMainPlayer* player = XMainPlayer::Get();
    const X3dModel* model = player && player->Avatar() ? player->Avatar()->Master() : nullptr;
    if (!model || !model->SelfObject)
        return;
    // Taken from the displayed model, not from the player; until that is there the camera stays
    // where it is.
    Vector3 place = model->SelfObject->Position();
    Vector2 seen = m_flatMap.CameraFor({place.x, place.z}, mainCamera->Aspect());
    SceneObject& camera = mainCamera->Owner();
    camera.SetPosition({seen.x, 0, seen.y});
    camera.SetLocalEuler(TileMap::cameraTurn);
}

DESCRIBE(XCameraLogic) {
    METHOD(Sp);
    FIELD(mainCamera);
    METHOD(Scroll);
    METHOD(AddMaskEffect);
    METHOD(RemoveMaskEffect);
}

} // namespace client
