// The points of a loaded model where weapons, wings, riders, effects, boards and cameras are hung.
#pragma once

#include <map>

#include "client/presentation/assets/XBehaviour.h"
#include "client/toolbox/scene/SkeletonPoint.h"
#include "engine/physics/CapsuleCollider.h"

namespace client {

enum class ESkeleton : int {
    eMainObject = 0,
    eCapsuleBottom = 0,
    eHeadCenter = 1,
    eChest,
    eWaist,
    eLeftHand,
    eRightHand,
    eLeftFoot,
    eRightFoot,
    eLeftForwardFoot,
    eRightForwardFoot,
    eCapsuleTop,
    eCapsuleHalf,
    eMountZuo,
    eMountFei,
    eMountZhan,
    eWeapon,
    eMount,
    eCameraBind,
    eSlotBillBoard,
    eBottom,
    eWing,
    eTail,
    eRealWeapon,
    eWingLeft,
    eWingRight,
    eslot_mount_001,
    eslot_mount_002,
    eslot_mount_003,
    eslot_mount_004,
    eslot_mount_005,
    eslot_mount_006,
    eDazzleLight,
    eLeftWeapon,
    eTemp33,
    eTemp34,
    eTemp35,
    eTemp36,
    eTemp37,
    eTemp38,
    eTemp39,
    eTemp40,
    eTemp41,
    eTemp42,
    eTemp43,
    eTemp44,
    eTemp45,
    eTemp46,
    eTemp47,
    eTemp48,
    eTemp49,
    eTemp50,
    eCount // none
};

class XSkeleton {
public:
    XSkeleton() = default;
    XSkeleton(SceneObject& selfObject, SceneObject& gameObject, CapsuleCollider* charCtrl, EBehaviourType eType) {
        Init(selfObject, gameObject, charCtrl, eType);
    }

    // `selfObject` is the model's own object, `gameObject` the instance with its bone table.
    void Init(SceneObject& selfObject, SceneObject& gameObject, CapsuleCollider* charCtrl, EBehaviourType eType);

    // One that was made, or of the bone table, or else the model's own object. None outside the range.
    SceneObject* GetPoint(ESkeleton s) const;
    // Puts a point of its own where one of another model stands now; it does not follow that one.
    void AddPoint(ESkeleton s, SceneObject* trans);

    // What hangs on made points is hidden with a model that keeps them outside its instance. Cameras stay.
    void ShowPoints(bool isShown);

    // Gives the made points back to the pool, with nothing on them.
    void OnDestory();

private:
    SceneObject* MakePoint(ESkeleton s, std::string_view name, SceneObject& parent, const Vector3& position);

    Ref<SceneObject> m_mainTran;
    std::map<ESkeleton, Ref<SceneObject>> m_trans;
    std::vector<Ref<SceneObject>> m_hidden;
    Ref<SkeletonPoint> m_skeletonPoints;
};

} // namespace client
