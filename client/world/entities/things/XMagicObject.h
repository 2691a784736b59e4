// The ornament that floats beside a character and flies after him.
#pragma once

#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/avatar/MagicObject.h"

namespace client {

class XMagicObject final : public Object, public IMagicObject {
    DESCRIBED(XMagicObject, Object)

public:
    XMagicObject(int id, Callback<void()> loaded);
    ~XMagicObject() override;

    void SetTargetPos(const Vector3& position) override;
    void SetMoveSpeed(float speed) override { m_fSpeed = speed; }
    void doLevelLoaded() override;
    void Breathe() override;
    bool Visible() const override { return m_bVisible; }
    void SetVisible(bool visible) override;

private:
    void OnMagicEquipLoadDone(X3dAsset* asset);
    void FlyTo(float x, float z); // above the ground there

    int m_id;
    Callback<void()> m_callback;
    Ref<X3dModel> m_magicEquipModel;
    Ref<SceneObject> m_go; // carries the model, once that has been loaded
    Vector3 m_targetPos{0};
    float m_fSpeed = 0;
    bool m_bVisible = true;
};

} // namespace client
