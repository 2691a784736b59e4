/*
 * A node in the scene carries the ornament's model and follows a target that its owner sets. The
 * constructor starts the loading, and OnMagicEquipLoadDone makes the node, hangs the model on it
 * and calls back. Until then the target, speed and visibility are only remembered, and Breathe
 * does nothing. Afterwards Breathe flies towards the target in each frame and keeps to the height
 * of the ground.
 */
#include "client/world/entities/things/XMagicObject.h"

#include "client/core/ask/Ground.h"
#include "client/presentation/avatar/Makers.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/toolbox/Define.h"
#include "client/toolbox/XUtil.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr int sizes = 112;                 // game parameter: by the ornament
constexpr float height = 1.8f;             // above the ground
constexpr float closeTo = 1.5f, far = 10;  // from its owner: there it rests, and from there it jumps
constexpr float besides = 0.8f, jumps = 1; // where it ends then, along x

float SizeOf(int id) {
    const XCfgGameParam* row = XCfgGameParamMgr::SP().GetConfig(sizes);
    // The two lists go in pairs, an ornament's number and its size as a share of CONFIG_RATE_BASE.
    // The shorter one sets the end, and what is not listed keeps size 1.
    for (size_t i = 0; row && i < std::min(row->rewardType().size(), row->rewardId().size()); ++i) {
        if (row->rewardType()[i] == id)
            return static_cast<float>(row->rewardId()[i]) / Define::CONFIG_RATE_BASE;
    }
    return 1;
}

const Answers g_newMagicObject(ask::newMagicObject,
                               [](int magicId, Callback<void()> loaded) -> std::unique_ptr<IMagicObject> {
                                   return std::make_unique<XMagicObject>(magicId, std::move(loaded));
                               });

} // namespace

XMagicObject::XMagicObject(int id, Callback<void()> loaded) : m_id(id), m_callback(std::move(loaded)) {
    Ref<X3dModel> model =
        new X3dModel("magicObj", static_cast<uint32_t>(id), {this, &XMagicObject::OnMagicEquipLoadDone}, 0,
                     EBehaviourType::e_BehaviourType_Base);
    m_magicEquipModel = model;
}

XMagicObject::~XMagicObject() {
    if (m_magicEquipModel)
        m_magicEquipModel->DestroyObject(true);
    if (m_go)
        m_go->Destroy();
}

void XMagicObject::OnMagicEquipLoadDone(X3dAsset* asset) {
    auto* model = dynamic_cast<X3dModel*>(asset);
    // After a failed load there is neither node nor call back, and the ornament is never seen.
    if (!model || !model->IsValid)
        return;
    m_magicEquipModel = model;
    if (!m_go)
        m_go = SceneObject::Make("magicCenterNode", &X3dAvatar::ObjectParent());
    // Applies to the new node what was asked for while the model was loading.
    SetVisible(m_bVisible);
    model->SetParent(m_go.Get());
    model->SetScale(Vector3(SizeOf(m_id)));
    model->SetLocalPosition(Vector3(0));
    model->PlayAnimation(EAnimName::Idle, 1, false);
    // Comes last, so that whoever is told finds the model placed, scaled and playing.
    m_callback();
}

void XMagicObject::SetVisible(bool visible) {
    m_bVisible = visible;
    if (!m_go)
        return;
    m_go->SetActive(visible);
    if (visible && m_magicEquipModel)
        m_magicEquipModel->PlayAnimation(EAnimName::Idle, 1, false);
}

// --- Where it is ---

void XMagicObject::FlyTo(float x, float z) {
    // The node must exist; both callers check that.
    m_go->SetPosition({x, ask::exactHeight(x, z) + height, z});
}

void XMagicObject::SetTargetPos(const Vector3& position) {
    m_targetPos = position;
    // From 10 away it does not fly but is put beside the target. With the target at x 50 it lands
    // at 51, and as 1 is within closeTo, Breathe lets it rest there.
    if (m_go && XUtil::CalcDistanceXZ(m_go->Position(), position) >= far)
        m_go->SetPosition({position.x + jumps, ask::exactHeight(position.x, position.z) + height, position.z});
}

void XMagicObject::doLevelLoaded() {
    // The ground may lie at another height in the new level, so the same spot is measured again.
    if (m_go)
        FlyTo(m_go->Position().x, m_go->Position().z);
}

void XMagicObject::Breathe() {
    if (!m_go)
        return;
    Vector3 place = m_go->Position();
    Vector3 way = m_targetPos - place;
    // The ornament floats above the ground, and that height must not count as distance.
    way.y = 0;
    float left = glm::length(way);
    if (left <= closeTo)
        return;
    float step = m_fSpeed * static_cast<float>(Frame::Delta());
    // At speed 6 a frame of 0.5 seconds makes a step of 3. With 2 left it would fly past, so it is
    // set down 0.8 beside the target, which is again close enough to rest.
    if (step >= left) {
        float ground = ask::exactHeight(m_targetPos.x, m_targetPos.z);
        m_go->SetPosition({m_targetPos.x + besides, ground + height, m_targetPos.z});
    } else {
        // The way left is more than closeTo here, so the division never meets 0. A step of 0.6
        // with 3 left covers a fifth of the way.
        place += way * (step / left);
        FlyTo(place.x, place.z);
    }
    m_go->SetLocalEuler({0, XUtil::GetRotation(m_go->Position(), m_targetPos), 0});
}

DESCRIBE(XMagicObject) {
    PROPERTY(Visible, Visible, SetVisible);
    METHOD(SetTargetPos);
    METHOD(SetMoveSpeed);
}

} // namespace client
