/*
 * Renders a model into a picture and has it play the step's action. Show keeps the step and, for a
 * new model id, asks the avatar to load it; OnBodyStands then scales it, puts it into the picture,
 * places the camera and starts the action. The step is held as a plain pointer, so its row has to
 * outlive its use here.
 */
#include "client/features/tutorial/TalkingModel.h"

#include "client/presentation/assets/XAnimationManager.h"

namespace client {

namespace {

constexpr float usualSize = 1.5f;
const Vector3 place{0, 0, -5}; // of the model, from the corner in which it stands

// The camera's place, its rotation in degrees, and its size.
struct View {
    Vector3 position{0}, rotation{0};
    float size = usualSize;
};

View ViewOf(const XCfgGuide& step) {
    auto numbers = step.showModelParam();
    // With fewer than seven numbers none of them is used: the camera stays at the origin,
    // unrotated, with size 1.5.
    if (numbers.size() < 7)
        return {};
    return {{numbers[0], numbers[1], numbers[2]}, {numbers[3], numbers[4], numbers[5]}, numbers[6]};
}

} // namespace

void TalkingModel::Show(const XCfgGuide& step, TextureWidget* picture) {
    m_step = &step;
    m_picture = picture;
    // A model that is already there isn't loaded again. Id 0 also comes this way before anything
    // was loaded, which is why PlaceCamera and Play check for null.
    if (step.showModelId() == m_ModelId) {
        PlaceCamera();
        return Play(false);
    }
    m_ModelId = step.showModelId();
    if (!m_avatar) {
        m_avatar = std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Base, nullptr);
        m_rtt = std::make_unique<X3dModelRTT>();
        m_rtt->SetPosition(place);
    }
    m_rtt->CameraSize = ViewOf(step).size;
    m_avatar->mainModelLoaded = {this, &TalkingModel::OnBodyStands};
    m_avatar->HandleEvent(EAvatarEvent::evtModelID, static_cast<uint32_t>(m_ModelId));
}

void TalkingModel::OnBodyStands(X3dAvatar*) {
    m_rtt->SetScale(Vector3(m_step->showModelScale()));
    m_rtt->ShowModel(m_avatar->Master(), m_picture.Get(), false);
    PlaceCamera();
    Play(true);
}

void TalkingModel::PlaceCamera() {
    Camera* camera = m_rtt ? m_rtt->RTT_Camera() : nullptr;
    if (!camera)
        return;
    View view = ViewOf(*m_step);
    camera->Owner().SetLocalPosition(view.position);
    camera->Owner().SetLocalEuler(view.rotation);
}

void TalkingModel::Play(bool thenIdle) {
    auto clip = static_cast<EAnimName>(m_step->ModelAction());
    if (!m_avatar || engine::EnumOf<EAnimName>().NameOf(m_step->ModelAction()).empty())
        return;
    m_avatar->HandleEvent(EAvatarEvent::evtAnimation, clip, 1.0f, true);
    if (thenIdle)
        m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::Idle, 1.0f, true);
}

void TalkingModel::End() {
    if (m_avatar)
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    m_avatar = nullptr;
    m_rtt = nullptr;
    // Without this, the next Show of the same model would take it for loaded.
    m_ModelId = 0;
}

DESCRIBE(TalkingModel) {}

} // namespace client
