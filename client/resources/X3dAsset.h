// The handle through which game code shows a loaded thing: a model, an effect, a sound. It is there at once; what is
// set on it before its object arrives is kept and applied then.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"

namespace client {

// Where and how an asset is shown, while its object is not there.
struct X3dParam {
    Vector3 position{0};
    Vector3 rotation{0}; // degrees
    Vector3 scale{1};
    Ref<SceneObject> parent;
    int layer = 0;
    bool visible = true;

    void Reset() { *this = {}; }
};

class X3dAsset : public Object {
    DESCRIBED(X3dAsset, Object)

public:
    using OnAssetLoadDone = Callback<void(X3dAsset* asset)>;

    // While the object is there, setters act on it at once and getters tell how it stands now.
    virtual bool Visible() const;
    virtual void SetVisible(bool visible);
    virtual Vector3 Scale() const;
    virtual void SetScale(const Vector3& scale);

    Vector3 Position() const;
    void SetPosition(const Vector3& position);
    Vector3 LocalPosition() const;
    void SetLocalPosition(const Vector3& position);
    Vector3 Direction() const; // degrees, in the world
    void SetDirection(const Vector3& degrees);
    Vector3 LocalDirection() const;
    void SetLocalDirection(const Vector3& degrees);
    // Turns the object, if it is there, and keeps nothing.
    void SetLocalDirectionX(const Vector3& degrees);
    SceneObject* Parent() const;
    void SetParent(SceneObject* parent);
    int Layer() const;
    void SetLayer(int layer);

    // Applies all that was kept to an object that has arrived.
    void Init3dObject();
    void Destroy() { DestroyObject(false); }
    virtual void DestroyObject(bool bDestroyAll);
    // Shows another asset through the same handle.
    virtual void RefreshDynObject(uint32_t id, OnAssetLoadDone loadDone) {}
    virtual void ReleaseBundle() {}

    uint32_t ID() const { return m_ID; }

    bool LoadDone = false;
    bool IsValid = false;
    Ref<SceneObject> SelfObject;
    Ref<Object> AssetObject; // the template that the object was copied from

protected:
    uint32_t m_ID = 0;
    int m_maxCache = 0; // how many objects of this id stay in the pool
    OnAssetLoadDone _loadDoneEvent;
    mutable X3dParam m_3dParam; // getters refresh it from the object
};

} // namespace client
