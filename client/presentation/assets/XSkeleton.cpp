/*
 * Makes, finds and retires the scene objects that mark places on a model. Init makes the first
 * points and places them by the capsule, AddPoint makes or moves others, and GetPoint looks among
 * these before it asks the bone table. m_trans holds what was made here, m_hidden what ShowPoints
 * switched off; OnDestory empties both and sends five kinds of points to a pool that every
 * skeleton shares. Init comes first, as the other methods rest on the model's object and bone
 * table that it stores.
 */
#include "client/presentation/assets/XSkeleton.h"

#include "client/core/pools/PoolManager.h"

namespace client {

namespace {

const std::string SkeletonObj = "SkeletonObj"; // the pool of all made points
constexpr int poolSize = 200;
constexpr int initialSize = 50;

// eMainObject and eCapsuleBottom are both 0, and eCount is 51, so 0 to 50 pass.
bool IsPoint(ESkeleton s) {
    return s >= ESkeleton::eMainObject && s < ESkeleton::eCount;
}

bool IsPooled(ESkeleton s) {
    using enum ESkeleton;
    return s == eCapsuleBottom || s == eCapsuleTop || s == eCapsuleHalf || s == eRealWeapon || s == eBottom;
}

SceneObject* TakePoint(std::string_view name) {
    PoolManager& pools = PoolManager::SP();
    // GiveBack makes the pool, so until a first point has come back a new object is made here.
    SceneObject* point = pools.HasPool(SkeletonObj) ? pools.Pop(SkeletonObj) : nullptr;
    if (!point)
        return SceneObject::Make(name);
    // A point hidden by ShowPoints is still switched off when it goes back.
    point->SetActive(true);
    point->SetName(name);
    return point;
}

void GiveBack(SceneObject& point) {
    // Each round takes the first child anew, so the loop ends only if Destroy takes it off its
    // parent at once. The same holds for the components below.
    while (point.ChildCount() > 0)
        point.Child(0)->Destroy();
    while (!point.Components().empty())
        DestroyNow(*point.Components().front());
    point.SetLayer(0);
    point.SetTag("");
    PoolManager& pools = PoolManager::SP();
    if (pools.HasPool(SkeletonObj)) {
        pools.Push(SkeletonObj, &point);
        return;
    }
    // The first point to come back founds the pool and is destroyed afterwards; only later ones
    // are pushed.
    pools.CreatePool(SkeletonObj, poolSize, initialSize, &point, nullptr);
    point.Destroy();
}

} // namespace

void XSkeleton::Init(SceneObject& selfObject, SceneObject& gameObject, CapsuleCollider* charCtrl, EBehaviourType) {
    using enum ESkeleton;
    m_skeletonPoints = gameObject.GetComponent<SkeletonPoint>();
    // This drops references, not points. Those of an earlier Init go back only through OnDestory,
    // which has to run before another Init.
    m_trans.clear();
    m_hidden.clear();
    m_mainTran = &selfObject;
    if (charCtrl) {
        const Vector3& center = charCtrl->Center();
        // With a height of 2 and a center at 1, the top lies at 2 * 0.5 + 1 = 2 and the half at 1.
        MakePoint(eCapsuleTop, "CapsuleTop", selfObject, {0, charCtrl->Height() * 0.5f + center.y, 0});
        MakePoint(eCapsuleHalf, "CapsuleHalf", selfObject, {0, center.y, 0});
        // This one hangs on the collider's owner. Where that is not the model's own object,
        // ShowPoints passes it by.
        MakePoint(eRealWeapon, "RealWeapon", charCtrl->Owner(), Vector3(0));
        MakePoint(eCameraBind, "CameraBind", selfObject, {0, 1.2f, 0});
    }
    MakePoint(eCapsuleBottom, "CapsuleBottom", selfObject, Vector3(0));
    MakePoint(eBottom, "Bottom", selfObject, Vector3(0));
}

SceneObject* XSkeleton::MakePoint(ESkeleton s, std::string_view name, SceneObject& parent, const Vector3& position) {
    SceneObject* point = TakePoint(name);
    point->SetParentKeepLocal(&parent);
    point->SetLocalPosition(position);
    point->SetLocalRotation(Quaternion(1, 0, 0, 0));
    point->SetLocalScale(Vector3(1));
    m_trans[s] = point;
    return point;
}

SceneObject* XSkeleton::GetPoint(ESkeleton s) const {
    if (!IsPoint(s))
        return nullptr;
    // A made point that has died meanwhile is skipped, and the bone table is asked instead.
    if (auto made = m_trans.find(s); made != m_trans.end() && made->second)
        return made->second.Get();
    SceneObject* bone = m_skeletonPoints ? m_skeletonPoints->GetPoint(static_cast<int>(s)) : nullptr;
    return bone ? bone : m_mainTran.Get();
}

void XSkeleton::AddPoint(ESkeleton s, SceneObject* trans) {
    if (!IsPoint(s) || !trans)
        return;
    auto made = m_trans.find(s);
    SceneObject* point = made != m_trans.end() ? made->second.Get() : nullptr;
    if (!point) {
        SceneObject* bottom = GetPoint(ESkeleton::eCapsuleBottom);
        if (!bottom)
            return;
        point = MakePoint(s, Value(s).ToText(), *bottom, Vector3(0));
    }
    // These are world values, set after the parent, so the point lands exactly there and from then
    // on moves with the bottom point.
    point->SetPosition(trans->Position());
    point->SetRotation(trans->Rotation());
}

void XSkeleton::ShowPoints(bool isShown) {
    if (isShown) {
        for (const Ref<SceneObject>& point : std::exchange(m_hidden, {})) {
            if (point)
                point->SetActive(true);
        }
        return;
    }
    for (const auto& [s, point] : m_trans) {
        // Points that are already off are not listed, so hiding twice lists nothing twice, and
        // what somebody else switched off stays off. Points below the bottom one vanish with it.
        if (s == ESkeleton::eCameraBind || !point || !point->IsActive() || point->Parent() != m_mainTran.Get())
            continue;
        point->SetActive(false);
        m_hidden.push_back(point);
    }
}

void XSkeleton::OnDestory() {
    // The bottom point has key 0 and comes first. GiveBack destroys its children, among them those
    // of AddPoint, which is why later entries are asked whether they still live.
    for (const auto& [s, point] : std::exchange(m_trans, {})) {
        if (point && !point->IsDestroyed())
            IsPooled(s) ? GiveBack(*point) : point->Destroy();
    }
    m_hidden.clear();
    m_mainTran = nullptr;
    m_skeletonPoints = nullptr;
}

DESCRIBE_ENUM(ESkeleton) {
    MEMBER(eMainObject);
    MEMBER(eCapsuleBottom);
    MEMBER(eHeadCenter);
    MEMBER(eChest);
    MEMBER(eWaist);
    MEMBER(eLeftHand);
    MEMBER(eRightHand);
    MEMBER(eLeftFoot);
    MEMBER(eRightFoot);
    MEMBER(eLeftForwardFoot);
    MEMBER(eRightForwardFoot);
    MEMBER(eCapsuleTop);
    MEMBER(eCapsuleHalf);
    MEMBER(eMountZuo);
    MEMBER(eMountFei);
    MEMBER(eMountZhan);
    MEMBER(eWeapon);
    MEMBER(eMount);
    MEMBER(eCameraBind);
    MEMBER(eSlotBillBoard);
    MEMBER(eBottom);
    MEMBER(eWing);
    MEMBER(eTail);
    MEMBER(eRealWeapon);
    MEMBER(eWingLeft);
    MEMBER(eWingRight);
    MEMBER(eslot_mount_001);
    MEMBER(eslot_mount_002);
    MEMBER(eslot_mount_003);
    MEMBER(eslot_mount_004);
    MEMBER(eslot_mount_005);
    MEMBER(eslot_mount_006);
    MEMBER(eDazzleLight);
    MEMBER(eLeftWeapon);
    MEMBER(eTemp33);
    MEMBER(eTemp34);
    MEMBER(eTemp35);
    MEMBER(eTemp36);
    MEMBER(eTemp37);
    MEMBER(eTemp38);
    MEMBER(eTemp39);
    MEMBER(eTemp40);
    MEMBER(eTemp41);
    MEMBER(eTemp42);
    MEMBER(eTemp43);
    MEMBER(eTemp44);
    MEMBER(eTemp45);
    MEMBER(eTemp46);
    MEMBER(eTemp47);
    MEMBER(eTemp48);
    MEMBER(eTemp49);
    MEMBER(eTemp50);
    MEMBER(eCount);
}

} // namespace client
