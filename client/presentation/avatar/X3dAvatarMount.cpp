// From calling a mount to getting off. One number chooses it: a mount of the table is greeted first, the rider jumps on
// when it is there; a ride is simply sat on.
#include "client/app/LogicApp.h"
#include "client/core/ask/Camera.h"
#include "client/core/ask/Mounts.h"
#include "client/presentation/assets/Makers.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/toolbox/GlobalData.h"
#include "engine/widgets/UICamera.h"
#include "tables/XCfgMount.h"
#include "tables/XCfgRide.h"

namespace client {

namespace {

using enum ESkeleton;

constexpr int mountCacheCount = 3, effectCacheCount = 10;
constexpr uint32_t getOnEffect = 24389, getOffEffect = 24325;
constexpr float effectDelay = 0.125f;
constexpr float footShadow = 1.5f, mountShadow = 2;

const XCfgMount* MountRow(uint16_t index) {
    return XCfgMountMgr::SP().GetConfig(index);
}
const XCfgRide* RideRow(uint16_t index) {
    return XCfgRideMgr::SP().GetConfig(index);
}

// While it exists, neither windows nor the ground take taps.
class TapPause {
public:
    // Tied to a lifetime, so the taps return however the welcome ends. It doesn't nest: the
    // destructor turns them on without asking whether another pause still runs.
    TapPause() { Take(false); }
    ~TapPause() { Take(true); }
    TapPause(const TapPause&) = delete;
    TapPause& operator=(const TapPause&) = delete;

private:
    static void Take(bool takes) {
        GlobalData::CanMouseDown = takes;
        const LogicApp* app = LogicApp::SP();
        // Without an application, a camera or its component, only the flag for the ground changes.
        if (auto* windows = app && app->UICamera ? app->UICamera->GetComponent<UICamera>() : nullptr)
            windows->SetEnabled(takes);
    }
};

Routine PlayLater(Ref<X3dModel> model, uint32_t effect) {
    // The model may be gone when the delay is over, hence the test after it.
    co_await Seconds(effectDelay);
    if (model)
        model->Attach3dEffect(eBottom, ask::newEffect(effect, true, effectCacheCount), Vector3(0), Vector3(0));
}

// Not by the model, which does nothing while it is hidden.
Routine CastLater(Ref<X3dModel> rider, float delay, uint16_t skill) {
    co_await Seconds(delay);
    if (rider)
        ask::castMountSkill(skill);
}

// A template, because the rows of mounts and rides are separate types that share these two
// columns.
template <class Row>
void ShowEffectsOf(const Row* row, X3dModel& mount) {
    // The columns belong together by index, point i with effect i, so lists of unequal length show
    // nothing.
    if (!row || row->Skeleton().size() != row->EffectId().size())
        return;
    for (size_t i = 0; i < row->Skeleton().size(); ++i) {
        auto point = static_cast<ESkeleton>(row->Skeleton()[i]);
        uint32_t effect = row->EffectId()[i];
        if (effect != 0 && mount.GetSkeleton(point))
            mount.Attach3dEffect(point, ask::newEffect(effect, false, effectCacheCount), Vector3(0), Vector3(0));
    }
}

} // namespace

void X3dAvatar::doMountIndex(uint16_t mountIndex, int vocation) {
    m_Vocation = vocation;
    // During a welcome only the latest wish is kept: 5 and then 7 leaves 7, which FinishWelcome
    // carries out.
    if (m_isWelcoming) {
        m_nextMount = mountIndex;
        return;
    }
    // The index alone wouldn't do, since DropMount leaves it as it was; the same mount can be
    // called again after it is gone.
    if (m_mountModel && mountIndex == m_mountIndex)
        return;
    GetOff();
    m_mountIndex = mountIndex;
    const XCfgMount* mount = MountRow(mountIndex);
    const XCfgRide* ride = mount ? nullptr : RideRow(mountIndex);
    // The index is looked up among the mounts first, then among the rides. In neither, or with
    // model 0, the call only means getting off.
    uint32_t model = mount ? mount->ModelId() : ride ? ride->ModelId() : 0;
    if (model == 0)
        return _ReFindHeadPos(m_mainModel.Get());
    // Stays false until Ride. ResumeMounting reads it to see whether the welcome is still due.
    m_mountLoadFinish = false;
    X3dModel::InitPool(model, mountCacheCount);
    // Model 12 loads as "_mount_12" or "_ride_12". The handler decides what follows: a mount is
    // welcomed, a ride is sat on at once.
    LoadPiece(m_mountModel, ((mount ? "_mount_" : "_ride_") + std::to_string(model)).c_str(), model,
              EBehaviourType::e_BehaviourType_Mount,
              mount ? &X3dAvatar::OnMountWelcome : &X3dAvatar::OnMountModelLoadDone);
}

// Where its rider stands.
void X3dAvatar::ShowMount(float scale) {
    // Needs both the mount and the body; the load handlers make sure of that through IsAwaited.
    X3dModel& mount = *m_mountModel;
    mount.SelfObject->SetTag("Player");
    mount.SetParent(m_mainModel->Parent());
    mount.SetPosition(m_mainModel->Position());
    mount.SetModelDirection(m_mainModel->ModelDirection());
    mount.SetScale(Vector3(scale));
    mount.SetVisible(m_mainModel->Visible());
    doMountSetting(true, mount);
}

// Turns away a load that ended too late, after another mount took the field, and a second seating
// on a mount already ridden. One that comes before the body is refused too and gets its turn in
// ResumeMounting.
bool X3dAvatar::IsAwaited(const X3dAsset* mount) const {
    return mount && mount == m_mountModel && HasMount() && BodyStands() && !m_ridden;
}

// --- The welcome ---

void X3dAvatar::OnMountWelcome(X3dAsset* asset) {
    const XCfgMount* row = MountRow(m_mountIndex);
    if (!IsAwaited(asset) || m_isWelcoming || !row)
        return;
    X3dModel& mount = *m_mountModel;
    ShowMount(row->MountScalNew());
    mount.PlayAnimation(EAnimName::MountWelcome, 1, false);

    // From here until EndWelcome, doMountIndex only notes down what is asked.
    m_isWelcoming = true;
    if (IsMainPlayer()) {
        // The field has to be empty here: the new pause is made before an old one is destroyed,
        // and the old one's destructor would turn the taps on again.
        m_tapPause = std::make_shared<TapPause>();
        m_listener->StopMove();
        CoroutineManager::StartCoroutine(CastLater(m_mainModel, row->XPDelayTime(), row->XPSkillID()));
    }
    CoroutineManager::StartCoroutine(JumpOn(this, &mount, row->ActorDelayJump()));
    // Runs beside JumpOn and not after it. A clip of 2 seconds gives a delay of 1.99, just short
    // of its end.
    CoroutineManager::StartCoroutine(FinishWelcome(this, &mount, mount.AnimLength(EAnimName::MountWelcome) - 0.01f));
}

Routine X3dAvatar::JumpOn(Ref<X3dAvatar> self, Ref<X3dModel> mount, float delay) {
    co_await Seconds(delay);
    // Captures copies, because the jump's callback still uses it when this routine is over.
    auto isStillCalled = [=] { return self && mount && self->m_mountModel == mount && self->BodyStands(); };
    if (!isStillCalled())
        co_return;
    CoroutineManager::PlayAnimEndCallFunction(self->m_mainModel->GetAnimation(), EAnimName::Jump, [=] {
        // Asked again, since the mount may have been changed or sat on during the jump.
        if (isStillCalled() && !self->m_ridden)
            self->Sit();
    });
}

Routine X3dAvatar::FinishWelcome(Ref<X3dAvatar> self, Ref<X3dModel> mount, float delay) {
    co_await Seconds(delay);
    if (!self || self->m_mountModel != mount || !self->m_isWelcoming)
        co_return;
    // Copied out first, because EndWelcome clears it.
    std::optional<uint16_t> next = self->m_nextMount;
    // Must come before doMountIndex below, which would otherwise just note the number down again.
    self->EndWelcome();
    if (self->HasMount()) // a script may have ended it
        self->Ride();
    // Ride tells others that the mount is there, and they may end the avatar, so it is tested once
    // more.
    if (self && next)
        self->doMountIndex(*next, self->m_Vocation);
}

// However it ends.
void X3dAvatar::EndWelcome() {
    m_isWelcoming = false;
    m_nextMount.reset();
    // Letting go of the pause gives the taps back. Without a welcome all of this changes nothing,
    // so GetOff can call it every time.
    m_tapPause = nullptr;
}

// --- Riding ---

void X3dAvatar::OnMountModelLoadDone(X3dAsset* asset) {
    if (!IsAwaited(asset))
        return;
    // The model's own size stays when neither table gives one. A mount of the table comes here
    // through ResumeMounting, when its welcome is already over.
    float scale = m_mountModel->Scale().x;
    if (const XCfgMount* row = MountRow(m_mountIndex))
        scale = row->MountScale();
    else if (const XCfgRide* ride = RideRow(m_mountIndex); ride && !ride->MountParams().empty())
        scale = ride->MountParams()[0];
    // Before Sit: the mount takes its place from the body, which is afterwards placed relative to
    // the mount.
    ShowMount(scale);
    Sit();
    Ride();
}

void X3dAvatar::Sit() {
    X3dModel& mount = *m_mountModel;
    X3dModel& body = *m_mainModel;
    // Set first, since ReAttachMount does nothing without it.
    m_ridden = &mount;
    // Once for each mount: when a new body sits down on the same one, its effects are already
    // there. DropMount clears the mark.
    if (!std::exchange(m_hasMountEffects, true)) {
        if (const XCfgMount* row = MountRow(m_mountIndex))
            ShowEffectsOf(row, mount);
        else
            ShowEffectsOf(RideRow(m_mountIndex), mount);
    }
    body.SetScale(Vector3(1));
    ReAttachMount();
    MoveShared(body, mount);
    _ReFindHeadPos(&mount);
}

void X3dAvatar::MoveShared(X3dModel& from, X3dModel& to) {
    // Recorded effects find their new carrier by themselves; what else hangs on the shared points
    // is moved one by one.
    HangEffects();
    for (ESkeleton point : m_syncSkeleton)
        to.SyncChildObject(&from, point, point);
    if (m_Half) // it took the layer of the model
        m_Half->Owner().SetLayerOfAll(Global3dDefine::Layer_UI_2D);
}

// The mount takes over the clips of its rider.
void X3dAvatar::Ride() {
    m_mountLoadFinish = true;
    // Only running carries over. Any other clip, such as the jump that brought him up, becomes
    // Idle.
    doAnimation(m_curAnim == EAnimName::Run ? EAnimName::Run : EAnimName::Idle, m_curAnimSpeed, false);
    mountLoaded(m_mountModel.Get());
}

void X3dAvatar::ReAttachMount() {
    if (!m_ridden || !BodyStands())
        return;
    m_mountModel->Attach3dModel(eMount, m_mainModel.Get(), eMainObject);
    // What the body had as its place and direction in the world would now count as an offset from
    // the saddle, so all three are cleared.
    m_mainModel->SetLocalPosition(Vector3(0));
    m_mainModel->SelfObject->SetLocalRotation(Quaternion(1, 0, 0, 0));
    m_mainModel->SetModelDirection(Vector3(0));
    doAnimation(m_curAnim, m_curAnimSpeed, false);
}

// A mount that came before the body, or has outlasted the last one.
void X3dAvatar::ResumeMounting() {
    if (!HasMount() || m_ridden || m_isWelcoming)
        return;
    // A mount whose welcome never finished is greeted now; one that has been ridden, or a ride, is
    // sat on directly.
    if (MountRow(m_mountIndex) && !m_mountLoadFinish)
        OnMountWelcome(m_mountModel.Get());
    else
        OnMountModelLoadDone(m_mountModel.Get());
}

void X3dAvatar::GetOff() {
    // Given the body, not the mount, which is dropped below before the delayed dust appears.
    if (m_isMountSet && BodyStands())
        doMountSetting(false, *m_mainModel);
    if (m_ridden && BodyStands()) {
        // Cleared before the clips and effects are handed back, so that the body no longer counts
        // as riding. The reference stays usable until DropMount.
        X3dModel& mount = *std::exchange(m_ridden, nullptr);
        X3dModel& body = *m_mainModel;
        Vector3 place = mount.Position(), direction = mount.ModelDirection();
        body.SetParent(mount.Parent());
        body.SelfObject->SetLocalRotation(Quaternion(1, 0, 0, 0));
        body.SetPosition(place);
        body.SetModelDirection(direction);
        body.SetScale(Vector3(1));
        PlayOnBody(m_curAnim, m_curAnimSpeed, false);
        // Has to happen before DropMount, or the shared things would still hang on the mount when
        // it goes.
        MoveShared(mount, body);
    }
    EndWelcome();
    DropMount();
    _ReFindHeadPos(m_mainModel.Get());
}

void X3dAvatar::DropMount() {
    // After a GetOff the view is often restored already; the second call then finds 0 and does
    // nothing.
    RestoreView();
    Drop(m_mountModel);
    m_ridden = nullptr;
    m_isMountSet = m_hasMountEffects = false;
}

// The main player sees more from a mount, and from higher up.
void X3dAvatar::WidenView(const X3dModel& mount) {
    // For anyone but the main player the row stays empty and the view as it is.
    const XCfgMount* row = IsMainPlayer() ? MountRow(m_mountIndex) : nullptr;
    if (!row)
        return;
    // Remembered so that RestoreView takes off exactly what was added: 3 now, -3 later.
    m_addedView = static_cast<float>(row->MountCamera()[0]);
    if (m_addedView != 0)
        ask::strengthenCamera(m_addedView);
    SceneObject* eye = mount.GetSkeleton(eCameraBind);
    // If the point is the mount's own object, raising it would lift the whole mount.
    if (eye && eye != mount.SelfObject)
        eye->SetLocalPosition(eye->LocalPosition() + Vector3(0, row->MountCamera()[1], 0));
}

void X3dAvatar::RestoreView() {
    // Sets the field to 0 while reading it, so a repeated call can't take the amount off twice.
    if (float added = std::exchange(m_addedView, 0.0f); added != 0)
        ask::strengthenCamera(-added);
}

// The camera, a burst of dust, and a shadow that fits.
void X3dAvatar::doMountSetting(bool isMount, X3dModel& model) {
    if (!isMount)
        RestoreView();
    else if (!m_isMountSet) // else the next body gets on it
        WidenView(model);
    // Changed only after the test above has read it. WidenView adds to the height of the eye, so
    // running it twice on one mount would raise the eye twice.
    m_isMountSet = isMount;
    CoroutineManager::StartCoroutine(PlayLater(&model, isMount ? getOnEffect : getOffEffect));
    if (Lives(m_shadowEffect))
        m_shadowEffect->SetScale(Vector3(isMount ? mountShadow : footShadow));
}

} // namespace client
