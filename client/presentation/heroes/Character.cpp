// The hero of a class: how he comes, and what goes with it.
#include "client/core/XEventManager.h"
#include "client/presentation/heroes/CreateCharacterAnimManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/objects/Frame.h"

namespace client {

using Character = CreateCharacterAnimManager::Character;

// The same index again changes nothing, so a leap under way isn't begun anew. Index 2 asks for
// "Avatar_201" and model 10012; the rest happens in LoadCreateCharModel once that is loaded.
void Character::SetModelID(int index) {
    if (index == m_index)
        return;
    // Clear sets m_index to -1, so the new index is stored after it, yet before the model is made,
    // whose callback builds names from it.
    Clear();
    m_index = index;
    constexpr uint32_t firstModel = 10010;
    // It calls nobody back once it was destroyed, which this one does at its own end.
    m_MainModel = new X3dModel(
        "Avatar_" + std::to_string(index) + "01", firstModel + static_cast<uint32_t>(index), m_ModelRootGo.Get(),
        [this](X3dAsset* model) { LoadCreateCharModel(model); }, 0, EBehaviourType::e_BehaviourType_MainPlayer);
    m_MainModel->SetLayer(Global3dDefine::Layer_UI);
    m_MainModel->SetPosition(Vector3(0)); // his clips take him to where he belongs
    m_MainModel->SetDirection({0, -180, 0});
}

void Character::Clear() {
    if (m_MainModel)
        m_MainModel->DestroyObject(true);
    m_MainModel = nullptr;
    m_CameraGameObejct = nullptr;
    m_ActorAnimation = m_CamAnimation = nullptr;
    m_ActorAnimClip = m_CamAnimClip = {};
    m_EffectPool = {};
    m_ActorAnimState = EnumAnimationState::StayAtCamera;
    m_index = -1;
}

void Character::LoadCreateCharModel(X3dAsset* asset) {
    // Set here as well, so that what follows finds the model even if the callback comes before the
    // constructor has returned.
    m_MainModel = dynamic_cast<X3dModel*>(asset);
    SceneObject* body = Body();
    if (!body)
        return;
    const std::string number = std::to_string(m_index);
    SceneObject* camera = m_CameraRootGo ? m_CameraRootGo->Find("camera_" + number + "01") : nullptr;
    std::vector<SceneObject*> effects = FindObjectWithTag(*body, "Trans");
    // Only effects whose names begin with the class number stay: for class 2, a name beginning
    // with "2".
    std::erase_if(effects, [&](const SceneObject* effect) { return !effect->Name().starts_with(number); });
    Init(*m_MainModel, camera, effects);
    TriggerMyJump();
}

void Character::Init(X3dModel& model, SceneObject* cameraNode, const std::vector<SceneObject*>& effects) {
    for (SceneObject* effect : effects) {
        effect->SetActive(false);
        // The last character of the name picks the group: '1' gives 0 and '3' gives 2. Any other
        // that falls outside the pool leaves the effect switched off. The name can't be empty,
        // since it begins with the class number.
        int group = effect->Name().back() - '1';
        if (group >= 0 && group < std::ssize(m_EffectPool))
            m_EffectPool[static_cast<size_t>(group)].push_back(effect);
    }
    m_CameraGameObejct = cameraNode;
    m_ActorAnimation = model.GetAnimation();
    m_CamAnimation = cameraNode ? cameraNode->GetComponent<Animation>() : nullptr;
    // With either animation missing no clips are noted. PlayAnimation then does nothing, and
    // UpdateState ends the leap at its first call, as the length counts as 0.
    if (!m_ActorAnimation || !m_CamAnimation)
        return;
    std::vector<ClipState*> states = m_ActorAnimation->States();
    // The hero's clips are matched to camera flights by their order: for class 2 the first belongs
    // to "camear_201@0001". A clip without such a flight leaves its pair incomplete, and
    // PlayAnimation passes it over.
    for (size_t i = 0; i < std::min(states.size(), m_ActorAnimClip.size()); ++i) {
        m_ActorAnimClip[i] = states[i]->GetClip();
        // Spelt like this in the scene.
        std::string flight = "camear_" + std::to_string(m_index) + "01@000" + std::to_string(i + 1);
        if (ClipState* state = m_CamAnimation->State(flight)) {
            m_CamAnimClip[i] = state->GetClip();
            // The first pair runs once, so that the second one, which PlayAnimation queues, can
            // follow it.
            if (i == 0)
                state->wrap = states[i]->wrap = WrapMode::Once;
        }
    }
}

std::vector<SceneObject*> Character::FindObjectWithTag(SceneObject& root, std::string_view tag) {
    std::vector<SceneObject*> found;
    DeepFind(root, tag, found);
    return found;
}

// What hangs below such an object belongs to it.
void Character::DeepFind(SceneObject& from, std::string_view tag, std::vector<SceneObject*>& found) {
    if (from.Tag() == tag) {
        found.push_back(&from);
        return;
    }
    for (SceneObject* child : from.Children())
        DeepFind(*child, tag, found);
}

// --- The leap ---

void Character::Show(bool isShown) {
    // Without a camera even the model's visibility stays as it is. Hiding him doesn't switch the
    // camera off; that waits until LookThrough gets another one.
    if (!m_MainModel || !m_CameraGameObejct)
        return;
    m_MainModel->SetVisible(isShown);
    if (isShown)
        SP().LookThrough(m_CameraGameObejct.Get());
}

void Character::TriggerMyJump() {
    Show(true);
    // Set before PlayAnimation, because PlayEffect reads it to decide whether all groups are
    // hidden first.
    m_ActorAnimState = EnumAnimationState::JumpToCamera;
    PlayAnimation(0);
    ResetTime();
}

void Character::TriggerStayNearCamera() {
    ResetTime();
    Show(true);
    m_ActorAnimState = EnumAnimationState::StayAtCamera;
}

void Character::PlayAnimation(int index) {
    auto pairAt = [this](int number) {
        // A negative number becomes a huge one here and fails the size test, so -1 is refused like
        // an index past the end.
        auto i = static_cast<size_t>(number);
        return i < m_ActorAnimClip.size() && m_ActorAnimClip[i] && m_CamAnimClip[i];
    };
    if (!pairAt(index))
        return;
    auto now = static_cast<size_t>(index);
    m_ActorAnimation->Play(m_ActorAnimClip[now]->name);
    PlayEffect(index);
    m_CamAnimation->Play(m_CamAnimClip[now]->name);
    // The following pair is queued on both sides or on neither, which keeps hero and camera in
    // step.
    if (pairAt(index + 1)) {
        m_ActorAnimation->Queue(m_ActorAnimClip[now + 1]->name);
        m_CamAnimation->Queue(m_CamAnimClip[now + 1]->name);
    }
}

void Character::PlayEffect(int index) {
    auto show = [](const std::vector<Ref<SceneObject>>& group, bool isShown) {
        for (const Ref<SceneObject>& effect : group) {
            if (effect)
                effect->SetActive(isShown);
        }
    };
    // A leap starts with every group hidden, so nothing of an earlier one is still to be seen.
    // Later clips leave the other groups alone.
    if (m_ActorAnimState == EnumAnimationState::JumpToCamera) {
        for (const auto& group : m_EffectPool)
            show(group, false);
    }
    const auto& group = m_EffectPool.at(static_cast<size_t>(index));
    show(group, false); // shown again, they begin anew
    show(group, true);
}

void Character::UpdateState() {
    if (!m_MainModel || !m_MainModel->LoadDone)
        return;
    if (m_ActorAnimState == EnumAnimationState::StayAtCamera)
        return ResetTime();
    // Real time is added up, so the leap also ends while the game's time is slowed or stopped.
    // With a first clip of 2.5 seconds, it ends in the first frame that brings the sum to 2.5.
    FlyTime += Frame::RealDelta();
    if (FlyTime < (m_ActorAnimClip[0] ? m_ActorAnimClip[0]->length : 0))
        return;
    // This changes the state, so the event below is sent once for each leap.
    TriggerStayNearCamera();
    SendEvent(EEvent::Hide_CharacterDetail, true);
}

} // namespace client
