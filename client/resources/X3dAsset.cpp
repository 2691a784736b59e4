#include "client/resources/X3dAsset.h"

namespace client {

bool X3dAsset::Visible() const {
    if (SelfObject)
        m_3dParam.visible = SelfObject->IsActive();
    return m_3dParam.visible;
}

void X3dAsset::SetVisible(bool visible) {
    m_3dParam.visible = visible;
    if (SelfObject)
        SelfObject->SetActive(visible);
}

Vector3 X3dAsset::Scale() const {
    if (SelfObject)
        m_3dParam.scale = SelfObject->LocalScale();
    return m_3dParam.scale;
}

void X3dAsset::SetScale(const Vector3& scale) {
    m_3dParam.scale = scale;
    if (SelfObject)
        SelfObject->SetLocalScale(scale);
}

Vector3 X3dAsset::Position() const {
    if (SelfObject)
        m_3dParam.position = SelfObject->Position();
    return m_3dParam.position;
}

void X3dAsset::SetPosition(const Vector3& position) {
    m_3dParam.position = position;
    if (SelfObject)
        SelfObject->SetPosition(position);
}

Vector3 X3dAsset::LocalPosition() const {
    SceneObject* parent = Parent();
    return parent ? parent->PointToLocal(Position()) : Position();
}

void X3dAsset::SetLocalPosition(const Vector3& position) {
    SceneObject* parent = Parent();
    SetPosition(parent ? parent->PointToWorld(position) : position);
}

Vector3 X3dAsset::Direction() const {
    if (SelfObject)
        m_3dParam.rotation = SelfObject->Euler();
    return m_3dParam.rotation;
}

void X3dAsset::SetDirection(const Vector3& degrees) {
    m_3dParam.rotation = degrees;
    if (SelfObject)
        SelfObject->SetEuler(degrees);
}

Vector3 X3dAsset::LocalDirection() const {
    SceneObject* parent = Parent();
    return parent ? Direction() - parent->Euler() : Direction();
}

void X3dAsset::SetLocalDirection(const Vector3& degrees) {
    SceneObject* parent = Parent();
    SetDirection(parent ? parent->Euler() + degrees : degrees);
}

void X3dAsset::SetLocalDirectionX(const Vector3& degrees) {
    SceneObject* parent = Parent();
    if (SelfObject)
        SelfObject->SetEuler(parent ? parent->Euler() + degrees : degrees);
}

SceneObject* X3dAsset::Parent() const {
    if (SelfObject)
        m_3dParam.parent = SelfObject->Parent();
    return m_3dParam.parent.Get();
}

void X3dAsset::SetParent(SceneObject* parent) {
    m_3dParam.parent = parent;
    if (SelfObject)
        SelfObject->SetParentKeepLocal(parent);
}

int X3dAsset::Layer() const {
    if (SelfObject)
        m_3dParam.layer = SelfObject->Layer();
    return m_3dParam.layer;
}

void X3dAsset::SetLayer(int layer) {
    m_3dParam.layer = layer;
    if (SelfObject)
        SelfObject->SetLayerOfAll(layer);
}

void X3dAsset::Init3dObject() {
    if (!SelfObject)
        return;
    // Setters and getters refresh what is kept, so it is taken as it was.
    X3dParam kept = m_3dParam;
    SelfObject->SetParentKeepLocal(kept.parent.Get());
    SelfObject->SetLocalPosition(Vector3(0));
    SelfObject->SetLocalRotation(Quaternion(1, 0, 0, 0));
    SetPosition(kept.position);
    SetDirection(kept.rotation);
    SetScale(kept.scale);
    SetVisible(kept.visible);
    SetLayer(kept.layer);
}

void X3dAsset::DestroyObject(bool) {
    SelfObject = nullptr;
}

DESCRIBE(X3dAsset) {
    PROPERTY(Visible, Visible, SetVisible);
    PROPERTY(Scale, Scale, SetScale);
    PROPERTY(Position, Position, SetPosition);
    PROPERTY(LocalPosition, LocalPosition, SetLocalPosition);
    PROPERTY(Direction, Direction, SetDirection);
    PROPERTY(LocalDirection, LocalDirection, SetLocalDirection);
    PROPERTY(LocalDirectionX, LocalDirection, SetLocalDirectionX);
    PROPERTY(Parent, Parent, SetParent);
    PROPERTY(Layer, Layer, SetLayer);
    FIELD(LoadDone);
    FIELD(IsValid);
    FIELD(SelfObject);
    FIELD(AssetObject);
    METHOD(Init3dObject);
    METHOD(Destroy);
    METHOD(DestroyObject);
    METHOD(RefreshDynObject);
    METHOD(ReleaseBundle);
}

} // namespace client
