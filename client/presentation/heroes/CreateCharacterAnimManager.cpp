/*
 * Shows heroes in the character scene in two ways, told apart by IsCreate: a new one of some
 * class, who leaps in through Character, or a chosen one with weapons, wings and a weapon effect.
 * InitManager has to find the scene first; until then neither kind is loaded. LookThrough keeps
 * track of the lit camera for both. Models and pieces finish loading in their own order, so their
 * callbacks go through SP() and line up the weapons afterwards. BreathLogic, meant for every
 * frame, moves the leap on and turns the chosen hero.
 */
#include "client/presentation/heroes/CreateCharacterAnimManager.h"

#include "client/app/XLogicWorld.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/textures/ScreenPicture.h"
#include "engine/input/Input.h"
#include "engine/objects/Random.h"
#include "engine/physics/Physics.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

void End(Ref<X3dModel>& model) {
    if (model)
        model->DestroyObject(true);
    // The caller's own Ref is emptied, so a second call finds nothing to destroy.
    model = nullptr;
}

// A picture that begins in the middle of the screen.
void ShowBackdrop(SceneObject* backdrop) {
    auto* picture = backdrop ? backdrop->GetComponent<ScreenPicture>() : nullptr;
    if (!picture)
        return;
    picture->position = {Display::Width() / 2, Display::Height() / 2};
    backdrop->SetActive(true);
}

} // namespace

// --- The place ---

void CreateCharacterAnimManager::InitManager() {
    // While a scene is held nothing is searched, so repeated calls cost little and leave the
    // heroes alone.
    SceneObject* scene = m_actorScene ? nullptr : SceneObject::FindActive(XLogicWorld::CharsSceneName);
    if (!scene)
        return;
    ClearManager(); // the scene may have gone without a word
    m_actorScene = scene;
    m_actorNode = scene->Find("Actor");
    m_cameraNode = scene->Find("Camera");
    m_cameraMain = scene->Find("Camera_All");
    m_CameLookChoose = scene->Find("Camera_000");
    for (const Ref<SceneObject>& camera : {m_cameraMain, m_CameLookChoose}) {
        if (camera)
            camera->SetActive(false);
    }
    // Both cameras were just switched off, so this lights the one that fits the mode.
    LookThrough((IsCreate ? m_cameraMain : m_CameLookChoose).Get());
    m_CreateActor = std::make_unique<Character>(m_cameraNode.Get(), m_actorNode.Get());
    ShowBackdrop(scene->Find("Camera/CameraBC"));
}

// The last camera shows the place until the next one has somebody to look at: without any, the screen would be black.
void CreateCharacterAnimManager::LookThrough(SceneObject* camera) {
    if (!camera)
        return;
    // The camera already shown isn't switched off and on again when it is asked for twice.
    if (m_shownCamera && m_shownCamera != camera)
        m_shownCamera->SetActive(false);
    m_shownCamera = camera;
    camera->SetActive(true);
}

void CreateCharacterAnimManager::ResetManager() {
    if (m_CreateActor)
        m_CreateActor->Clear();
    m_CurSelect = -1;
    ResetChoose();
}

void CreateCharacterAnimManager::ClearManager() {
    // Comes before m_CreateActor is let go, since it still has to clear the hero in there.
    ResetManager();
    m_CreateActor = nullptr;
    m_actorScene = m_actorNode = m_cameraNode = m_cameraMain = m_CameLookChoose = nullptr;
}

// --- Somebody new ---

void CreateCharacterAnimManager::TiggerCreatePanelEvent() {
    ResetChoose();
    SendEvent(EEvent::CharOper_SelectClassSex, RandomActor(), true);
}

int CreateCharacterAnimManager::RandomActor() {
    return Random::Range(0, classCount);
}

void CreateCharacterAnimManager::TriggerCreateActorEvent(int id) {
    // Picking the class that is there already does nothing, so its leap isn't cut short.
    if (!m_CreateActor || id == m_CurSelect || id < 0 || id >= classCount)
        return;
    m_CurSelect = id;
    SendEvent(EEvent::Hide_CharacterDetail, true);
    // Classes count from 0 here and from 1 in Character: id 0 becomes index 1, whose model is
    // "Avatar_101".
    m_CreateActor->SetModelID(id + 1);
}

void CreateCharacterAnimManager::OnDrop(const Vector2& delta) {
    // He can be turned only when he has arrived; during the leap his clip moves him.
    if (!IsCreate || !m_CreateActor || m_CreateActor->CharacterState() != EnumAnimationState::StayAtCamera)
        return;
    SceneObject* body = m_CreateActor->Body();
    int index = m_CreateActor->Index();
    // Index is -1 while there is no hero, and the range test keeps that away from the array. A
    // drag of 10 along x turns him by -10 about the upright axis through his class's spot.
    if (body && index >= 1 && index <= classCount)
        body->TurnAround(m_CreateModelPos[index - 1], {0, 1, 0}, -delta.x);
}

// --- Whoever was chosen ---

void CreateCharacterAnimManager::TiggerChoosePanelEvent(int) {
    if (!m_CreateActor)
        return;
    m_CreateActor->Clear();
    m_CurSelect = -1; // or the same class wouldn't come when it is picked again
    LookThrough(m_CameLookChoose.Get());
}

void CreateCharacterAnimManager::InitLoadModel(int job, uint32_t modelid, uint32_t weaponid, int windid, int winduse,
                                               int secondWeapon) {
    using enum EBehaviourType;
    // Whoever stood there goes even when the next line refuses the new one.
    ResetChoose();
    if (IsCreate || !m_actorScene || job < 1 || job > classCount)
        return;
    m_MainModel = new X3dModel(
        "Avatar_" + std::to_string(job) + "01", modelid == 0 ? GetModelID(job) : modelid, m_actorScene.Get(),
        [](X3dAsset*) { CoroutineManager::StartCoroutine(AlignWeapons()); }, 0, e_BehaviourType_MainPlayer);
    m_MainModel->SetLayer(Global3dDefine::Layer_UI);
    m_MainModel->SetPosition(m_modelPos[job - 1]);
    m_MainModel->SetLocalDirection({0, 180, 0});
    m_MainModel->PlayAnimation(EAnimName::Idle, 1, false);

    // One number carries two: the low 16 bits are the weapon's model, the high 16 its effect.
    // 0x00050012 means model 18 with effect 5.
    m_curWeapon = LoadPiece("roleWeapon", weaponid & 0xFFFF, e_BehaviourType_Weapon, ESkeleton::eRealWeapon);
    // Needs m_curWeapon from the line above, as there is no effect without a weapon.
    LoadWeaponEffect(weaponid >> 16);
    // A negative number becomes 0, for which LoadPiece makes nothing; cast as it is, it would turn
    // into a huge one.
    m_curSecWeapon = LoadPiece("role_secondweapon", static_cast<uint32_t>(std::max(secondWeapon, 0)),
                               e_BehaviourType_Weapon, ESkeleton::eRealWeapon);
    if (winduse > 0)
        m_windModel =
            LoadPiece("role_wing", static_cast<uint32_t>(std::max(windid, 0)), e_BehaviourType_Wing, ESkeleton::eWing);
}

uint32_t CreateCharacterAnimManager::GetModelID(int job) {
    constexpr int rows[classCount] = {9, 11, 13};
    // Each job has its own row: job 2 reads row 11. A job out of range or a missing row gives
    // DefaultID.
    const XCfgGameParam* row =
        job >= 1 && job <= classCount ? XCfgGameParamMgr::SP().GetConfig(rows[job - 1]) : nullptr;
    return row ? static_cast<uint32_t>(row->Value()) : DefaultID;
}

X3dModel* CreateCharacterAnimManager::LoadPiece(const char* name, uint32_t id, EBehaviourType type, ESkeleton point) {
    if (id == 0)
        return nullptr;
    auto hang = [point](X3dAsset* piece) {
        // The body is asked for when the piece has loaded, not when it was requested, because it
        // may have been ended or replaced in between.
        if (!SP().m_MainModel)
            return;
        piece->SetScale(SP().m_MainModel->Scale());
        SP().m_MainModel->Attach3dModel(point, static_cast<X3dModel*>(piece), ESkeleton::eMainObject);
        // Started after the body and after each piece, since any of them may be the last to load.
        // Runs that come too early skip what isn't there yet.
        CoroutineManager::StartCoroutine(AlignWeapons());
    };
    auto* piece = new X3dModel(name, id, hang, 0, type);
    piece->SetLayer(Global3dDefine::Layer_UI);
    return piece;
}

void CreateCharacterAnimManager::LoadWeaponEffect(uint32_t id) {
    if (id == 0 || !m_curWeapon)
        return;
    // It isn't ended by time, so it stays until ResetChoose ends it.
    m_curWeaponEffect = new X3dEffect(id, false, nullptr, 2, true);
    m_curWeaponEffect->SetLayer(Global3dDefine::Layer_UI);
    m_MainModel->Attach3dEffect(ESkeleton::eWeapon, m_curWeaponEffect.Get(), Vector3(0), Vector3(0));
}

// Weapons have joints of their own, which move as those of the body do.
Routine CreateCharacterAnimManager::AlignWeapons() {
    // Clips that were just started have their times only then.
    co_await EndOfFrame();
    co_await EndOfFrame();
    // Read only after the waiting, because the hero may have changed during those two frames.
    X3dModel* body = SP().m_MainModel.Get();
    for (X3dModel* weapon : {SP().m_curWeapon.Get(), SP().m_curSecWeapon.Get()}) {
        if (!body || !body->LoadDone || !weapon || !weapon->LoadDone)
            continue;
        weapon->PlayAnimation(body->CurAnimName, body->CurAnimSpeed, false);
        // The clip is started first and then moved to the body's time, so that body and weapon run
        // in step from there.
        weapon->SetAnimaTime(body->CurAnimName, body->GetAnimaTime(body->CurAnimName));
    }
}

void CreateCharacterAnimManager::ResetChoose() {
    // The effect goes before the models, because it hangs on the body that is destroyed next.
    if (m_curWeaponEffect)
        m_curWeaponEffect->OnEffectDestroy();
    m_curWeaponEffect = nullptr;
    // Pointers are listed, not copies, so that End empties the members themselves.
    for (Ref<X3dModel>* model : {&m_MainModel, &m_curWeapon, &m_curSecWeapon, &m_windModel})
        End(*model);
    m_IsActorClicked = false;
}

// --- Every frame ---

void CreateCharacterAnimManager::BreathLogic() {
    if (m_CreateActor)
        m_CreateActor->UpdateState();
    Spin();
}

void CreateCharacterAnimManager::Spin() {
    constexpr float reach = 1000, degreesPerPixel = 4;
    auto* camera = m_CameLookChoose ? m_CameLookChoose->GetComponent<Camera>() : nullptr;
    if (Input::WasPressed() && !m_IsActorClicked && camera && (!IsCreate || !m_cameraMain)) {
        std::optional<RayHit> hit = Physics::CastRay(camera->RayThrough(Input::Pointer()), Physics::usualLayers, reach);
        // A drag begins only when the press hits something with a capsule collider; a press beside
        // the hero turns nothing.
        m_IsActorClicked = hit && hit->Object().GetComponent<CapsuleCollider>();
        mousePos = Input::Pointer();
    }
    if (m_IsActorClicked && m_MainModel && m_MainModel->SelfObject) {
        // The step since the last frame counts, as mousePos moves along below. From 500 to 490 is
        // 10 pixels, which makes 40 degrees.
        m_MainModel->SelfObject->Turn({0, (mousePos.x - Input::Pointer().x) * degreesPerPixel, 0});
        mousePos = Input::Pointer();
    }
    // Looked at last, so the movement in the frame of the release still turns him.
    if (Input::WasReleased())
        m_IsActorClicked = false;
}

DESCRIBE(CreateCharacterAnimManager) {}

} // namespace client
