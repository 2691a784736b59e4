// What hangs on the points of a model, and stays there when the model changes.
#include <algorithm>

#include "client/core/Helper.h"
#include "client/presentation/assets/Makers.h"
#include "client/presentation/assets/X3dModel.h"
#include "engine/graphics/Camera.h"

namespace client {

namespace {

// Where things wait for the model on which they hang. Below it nothing is seen, however active it is.
SceneObject& Unseen() {
    static Ref<SceneObject> unseen;
    // The static reference can outlast the object it names, so a destroyed one is replaced by a
    // new one before use.
    if (!unseen || unseen->IsDestroyed()) {
        unseen = SceneObject::Make("Waiting for their models");
        unseen->SetActive(false);
    }
    return *unseen;
}

// The parent comes first, since position and rotation are then set relative to it. Scale is not
// set here.
void Put(SceneObject& object, SceneObject& parent, const Vector3& localPosition, const Vector3& localRotation) {
    object.SetParentKeepLocal(&parent);
    object.SetLocalPosition(localPosition);
    object.SetLocalEuler(localRotation);
}

} // namespace

SceneObject* X3dModel::GetSkeleton(ESkeleton ske) const {
    return m_skeleton ? m_skeleton->GetPoint(ske) : nullptr;
}

// Where the things of a point hang. Those of a player who has no such point go with his look: his own object stays
// when he is hidden. Each model has a place of its own for what waits, so that of two that load the last one gets it.
SceneObject& X3dModel::Holder(ESkeleton ske) const {
    SceneObject* point = GetSkeleton(ske);
    // A player's point that is his top object is swapped for the capsule's bottom. If that is
    // missing too, the pointer is null and the thing waits unseen.
    if (IsPlayer() && point && point == m_topObject)
        point = GetSkeleton(ESkeleton::eCapsuleBottom);
    if (point)
        return *point;
    // Made on first need, even from const queries, which is why the member is mutable. The result
    // is thus a valid object even for a point the model lacks.
    if (!m_waiting)
        m_waiting = SceneObject::Make(m_name, &Unseen());
    return *m_waiting;
}

// --- Objects ---

bool X3dModel::IsHeld(const ChildObject& child) const {
    // Compares with the holder noted when it was hung, not with what Holder() gives now, so the
    // answer stays right after the skeleton has changed.
    return child.go && !child.go->IsDestroyed() && child.holder && child.go->Parent() == child.holder.Get();
}

// Notes the holder in the entry itself, because IsHeld() relies on it. The stored offsets are
// applied afresh, so a new look gets the same placement.
void X3dModel::Hang(ChildObject& child) {
    child.holder = &Holder(child.Ske);
    Put(*child.go, *child.holder, child.localPosition, child.localRotation);
}

void X3dModel::AttachGameObject(ESkeleton ske, SceneObject* go, const Vector3& localPosition,
                                const Vector3& localRotation) {
    if (!go || go->IsDestroyed() || m_isEnd)
        return;
    // One object has at most one entry: hanging it again, on this or another point, replaces the
    // old one. Strays are swept out on the way.
    std::erase_if(m_obList, [&](const ChildObject& child) { return child.go == go || !IsHeld(child); });
    go->SetLayerOfAll(Layer());
    m_obList.push_back({ske, go, localPosition, localRotation});
    // Hung through the list's element and not a copy, so that the holder is written where later
    // checks read it.
    Hang(m_obList.back());
}

void X3dModel::ReAttachChildObject() {
    // Does not ask IsHeld(): whatever is listed gets pulled back here, so strays must have been
    // dropped by DetachChildObject() before.
    for (ChildObject& child : m_obList)
        Hang(child);
}

// What is kept is hung on the next look, in the same moment.
void X3dModel::DetachChildObject(bool delChild) {
    // Strays leave the list untouched where they are; held ones go to the root and keep their
    // place in the world. Kept entries fail IsHeld() until ReAttachChildObject() has run, so an
    // AttachGameObject() in between would drop them.
    std::erase_if(m_obList, [&](ChildObject& child) {
        if (!IsHeld(child))
            return true;
        child.go->SetParentKeepWorld(nullptr);
        return delChild;
    });
}

void X3dModel::SyncChildObject(X3dModel* tgtModel, ESkeleton tgtSke, ESkeleton selfSke) {
    if (!tgtModel || !tgtModel->HasSkeleton())
        return;
    std::vector<ChildObject> taken;
    std::erase_if(tgtModel->m_obList, [&](const ChildObject& child) {
        if (!tgtModel->IsHeld(child))
            return true;
        if (child.Ske == tgtSke)
            taken.push_back(child);
        return child.Ske == tgtSke;
    });
    // Hung only after the sweep is over: when both models are the same one, AttachGameObject()
    // changes the very list that was being swept.
    for (const ChildObject& child : taken)
        AttachGameObject(selfSke, child.go.Get(), child.localPosition, child.localRotation);
}

// --- Models ---

void X3dModel::Attach3dModel(ESkeleton srcSke, X3dModel* tgtModel, ESkeleton tgtSke) {
    if (!tgtModel || tgtModel == this || !tgtModel->HasSkeleton() || m_isEnd)
        return;
    // The link is noted on both sides, so that either model can restore it after its own load.
    // Here tgtModel is the father, but the points keep their meaning: srcSke is on the father,
    // tgtSke on the child.
    tgtModel->m_fatherModel = {srcSke, this, tgtSke};
    std::erase_if(m_modelList, [&](const ChildModel& link) { return !link.tgtModel || link.tgtModel == tgtModel; });
    m_modelList.push_back({srcSke, tgtModel, tgtSke});
    ReparentChild(m_modelList.back());
}

void X3dModel::ReparentChild(const ChildModel& link) {
    X3dModel* child = link.tgtModel.Get();
    if (!child)
        return;
    // Without points of its own the father lets the child wait at the unseen place;
    // ReAttachChildModel() comes back to it later.
    if (!HasSkeleton()) {
        child->SetParent(&Holder(link.srcSke));
        return;
    }
    // GetSkeleton() is asked first because Holder() never fails and would hide a missing point
    // behind the waiting place. Holder() still chooses the object, for the sake of the player's
    // swapped point.
    SceneObject* point = GetSkeleton(link.srcSke) ? &Holder(link.srcSke) : nullptr;
    SceneObject* held = child->GetSkeleton(link.tgtSke);
    if (!point || !held) {
        // Logs the father's point if that one is missing, even when both are; otherwise the
        // child's.
        Helper::LogWarningFormat("no skeleton slot, {0}", static_cast<int>(point ? link.tgtSke : link.srcSke));
        return;
    }
    // Clears the offset of the child's own point, then hangs the whole child on the father's.
    held->SetLocalPosition(Vector3(0));
    held->SetLocalRotation(Quaternion(1, 0, 0, 0));
    child->SetParent(point);
}

void X3dModel::ReAttachChildModel() {
    for (const ChildModel& link : m_modelList)
        ReparentChild(link);
}

void X3dModel::ReAttachFatherModel() {
    if (!m_fatherModel)
        return;
    X3dModel* father = m_fatherModel->tgtModel.Get();
    // Run again from the father's side because a new look brings a new point, whose offset must be
    // cleared as well. If the child hangs elsewhere by now, or the father has ended, the link is
    // forgotten.
    if (father && !father->m_isEnd && Parent() == &father->Holder(m_fatherModel->srcSke))
        father->ReparentChild({m_fatherModel->srcSke, this, m_fatherModel->tgtSke});
    else
        m_fatherModel.reset();
}

// Others may have taken it meanwhile.
bool X3dModel::IsHeld(const ChildModel& link) const {
    // Unlike for objects, the holder is worked out now. Ask while the father's old points still
    // stand; after a change, children still on the old points would pass for taken.
    const X3dModel* child = link.tgtModel.Get();
    return child && child->SelfObject && child->HasSkeleton() && child->Parent() == &Holder(link.srcSke);
}

void X3dModel::DetachChildModel() {
    // Links of held children stay listed for ReAttachChildModel(); the others are dropped without
    // moving the child.
    std::erase_if(m_modelList, [&](const ChildModel& link) {
        if (!IsHeld(link))
            return true;
        link.tgtModel->SetParent(nullptr);
        return false;
    });
}

// --- Borrowed points ---

void X3dModel::SyncPoint(const BindSkeleton& point) {
    // Enters the other model's point in this skeleton under the same key, so GetSkeleton() can be
    // asked for it here.
    if (m_skeleton && point.model)
        m_skeleton->AddPoint(point.ske, point.model->GetSkeleton(point.ske));
}

void X3dModel::SyncSkeleton(X3dModel* tgtModel, ESkeleton ske) {
    if (!tgtModel || tgtModel == this || !tgtModel->HasSkeleton() || !HasSkeleton())
        return;
    // Matches point and model together, so several points can be borrowed from one model, each
    // with its own entry.
    auto isSame = [ske](const X3dModel* model) {
        return [ske, model](const BindSkeleton& point) { return point.ske == ske && point.model == model; };
    };
    std::erase_if(m_childSkeleton, isSame(tgtModel));
    std::erase_if(tgtModel->m_fatherSkeleton, isSame(this));
    // If A borrows from B, A lists B in m_childSkeleton and B lists A in m_fatherSkeleton. Each
    // can then renew the loan after its own load.
    m_childSkeleton.push_back({tgtModel, ske});
    tgtModel->m_fatherSkeleton.push_back({this, ske});
    SyncPoint(m_childSkeleton.back());
}

// For the borrower's load: fetches the points again from the lenders. One that has no skeleton at
// this moment is struck off for good.
void X3dModel::ReSyncChildSkeleton() {
    std::erase_if(m_childSkeleton, [](const BindSkeleton& p) { return !p.model || !p.model->HasSkeleton(); });
    for (const BindSkeleton& point : m_childSkeleton)
        SyncPoint(point);
}

void X3dModel::ReSyncFatherSkeleton() {
    std::erase_if(m_fatherSkeleton, [](const BindSkeleton& p) { return !p.model || !p.model->HasSkeleton(); });
    // For the lender's load: the roles are turned, so the borrower takes the point from this
    // model.
    for (const BindSkeleton& point : m_fatherSkeleton)
        point.model->SyncPoint({this, point.ske});
}

// --- Effects ---

// Those that have ended, or hang on another model by now.
void X3dModel::ForgetStrayEffects() {
    // Empty references go as well, which lets FindEffect() read the number without a check.
    std::erase_if(m_AttachEffectList, [this](const Ref<EffectHandle>& effect) {
        return !effect || effect->HasEnded() || effect->Carrier != this;
    });
}

EffectHandle* X3dModel::FindEffect(uint32_t effectId) {
    ForgetStrayEffects();
    auto found = std::find_if(m_AttachEffectList.begin(), m_AttachEffectList.end(),
                              [effectId](const Ref<EffectHandle>& effect) { return effect->ID() == effectId; });
    return found == m_AttachEffectList.end() ? nullptr : found->Get();
}

void X3dModel::Attach3dEffect(ESkeleton ske, EffectHandle* effect, const Vector3& localPosition,
                              const Vector3& localRotation) {
    if (!effect || effect->HasEnded())
        return;
    if (m_isEnd) {
        // An ended model can't carry the effect, so it is ended here and not left to the caller.
        effect->OnEffectDestroy();
        return;
    }
    effect->FollowToModel(this, ske, localPosition, localRotation);
    // Claims the effect. A former carrier may still list it, but will drop it as a stray and not
    // destroy it.
    effect->Carrier = this;
    ForgetStrayEffects();
    if (std::ranges::find(m_AttachEffectList, effect) == m_AttachEffectList.end())
        m_AttachEffectList.push_back(effect);
}

void X3dModel::Attach3dEffect(ESkeleton ske, uint32_t effectId, const Vector3& localPosition,
                              const Vector3& localRotation) {
    // One that is there already keeps its point and offsets; the new ones are ignored.
    if (!FindEffect(effectId))
        Attach3dEffect(ske, ask::newEffect(effectId, true, 10), localPosition, localRotation);
}

void X3dModel::AttachShow3dEffect(ESkeleton ske, uint32_t effectId, const Vector3& localPosition,
                                  const Vector3& localRotation) {
    if (EffectHandle* effect = FindEffect(effectId))
        effect->SetVisible(true);
    else
        Attach3dEffect(ske, ask::newEffect(effectId, false, 10), localPosition, localRotation);
}

void X3dModel::Hide3dEffect(uint32_t effectId) {
    // It stays listed, so AttachShow3dEffect() finds it and shows it again.
    if (EffectHandle* effect = FindEffect(effectId))
        effect->SetVisible(false);
}

void X3dModel::Delete3dEffect(uint32_t effectId) {
    if (EffectHandle* effect = FindEffect(effectId)) {
        std::erase(m_AttachEffectList, effect);
        effect->OnEffectDestroy();
    }
}

void X3dModel::DestroyEffects() {
    // The list is emptied before the first effect ends, so changes to it during the loop can't
    // disturb the walk.
    for (const Ref<EffectHandle>& effect : std::exchange(m_AttachEffectList, {})) {
        if (effect && effect->Carrier == this)
            effect->OnEffectDestroy();
    }
}

// --- Cameras ---

bool X3dModel::AttachCamera(ESkeleton ske, const Vector3& localPosition, SceneObject* camera) {
    // Asks for the real point and not for Holder(): a camera is refused where other things would
    // wait unseen.
    SceneObject* point = GetSkeleton(ske);
    if (!point || !camera)
        return false;
    std::erase_if(m_obList, [&](const ChildObject& child) { return child.go == camera; });
    Put(*camera, *point, localPosition, Vector3(0));
    camera->LookAt(point->Position());
    // The rotation is read after LookAt(), so that hanging it on the next look restores the same
    // view.
    m_obList.push_back({ske, camera, localPosition, camera->LocalEuler(), point, true});
    return true;
}

bool X3dModel::IsMainCameraAttach() const {
    const Camera* camera = Camera::Main();
    return camera && std::any_of(m_obList.begin(), m_obList.end(), [&](const ChildObject& child) {
               // An entry alone is not enough, as the camera may have been moved elsewhere since.
               return child.go == &camera->Owner() && IsHeld(child);
           });
}

} // namespace client
