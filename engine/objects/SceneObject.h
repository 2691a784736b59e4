// A node of the scene: a name, a place in space, components and children. Templates are trees of the same kind
// that live outside the scene: they can be searched, changed and copied, but nothing on them ever runs.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Math.h"
#include "engine/objects/Object.h"

namespace engine {

class SceneObject;

// Hears at once when a watched object changes its local pose, or its place in the tree, or is destroyed. There is one
// watcher, for the widgets: thousands that rest must cost nothing.
class SceneWatcher {
public:
    virtual void OnPoseChanged(SceneObject& object) = 0;
    virtual void OnPlaceChanged(SceneObject& object) = 0;

protected:
    ~SceneWatcher() = default;
};

// Moves what is below an object only when somebody asks where it is, as clips do with the nodes of their model: of the
// figures that nobody sees nobody asks.
class LatePose {
public:
    virtual void TakePose() = 0;
    // How far from the object the things below it may get, whatever their pose.
    virtual float Reach() const = 0;

protected:
    ~LatePose() = default;
};

class SceneObject : public Object {
    DESCRIBED(SceneObject, Object)

public:
    // A new active object at the root of the scene, or as the last child.
    static SceneObject* Make(std::string_view name = {}, SceneObject* parent = nullptr);
    // The root of a template: belongs to whoever made it, until Destroy.
    static SceneObject* MakeTemplate(std::string_view name = {});

    const std::string& Name() const { return m_name; }
    void SetName(std::string_view name) { m_name = name; }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string_view tag) { m_tag = tag; }
    int Layer() const { return m_layer; }
    void SetLayer(int layer); // 0 to 31
    void SetLayerOfAll(int layer);

    // The object's own flag, and whether all above it are active too.
    bool IsActive() const { return m_active; }
    bool IsActiveInTree() const { return m_activeInTree; }
    void SetActive(bool active);
    bool IsTemplate() const { return m_template; }
    bool IsDestroyed() const { return m_destroyed; }
    // False from the moment in which it or one above it was destroyed: it then is neither drawn nor hit.
    bool IsInScene() const;

    // The object leaves its parent at once; it and what then still hangs below it go at the end of the frame.
    void Destroy();
    // The next scene load leaves this object and everything below it alone.
    void SurviveSceneLoads() { m_survives = true; }

    // --- The tree ---
    SceneObject* Parent() const { return m_parent; }
    std::span<SceneObject* const> Children() const { return m_children; }
    int ChildCount() const { return static_cast<int>(m_children.size()); }
    SceneObject* Child(int index) const; // none outside the range
    int IndexInParent() const;
    bool IsBelow(const SceneObject& other) const; // itself counts

    // The new child stands last. Null is the root of the scene. A cycle is refused with an error line.
    void SetParentKeepLocal(SceneObject* parent);
    void SetParentKeepWorld(SceneObject* parent);
    void MakeFirst();
    void MakeLast();
    void SetIndexInParent(int index);

    // --- Searching: inactive ones included, first match in child order, none when a step is missing ---
    SceneObject* Find(std::string_view path) const;      // "a/b/c" below this one; "" is itself
    SceneObject* FindBelow(std::string_view name) const; // by name at any depth, its own children first
    static SceneObject* FindActive(std::string_view name);
    std::string Path(const SceneObject* root = nullptr) const; // names from below the root to here

    // --- Components ---
    template <class T>
    T* AddComponent() {
        static_assert(std::is_same_v<typename T::Self, T>, "DESCRIBED(Class, Base) is missing in the class");
        auto* component = new T;
        Attach(*component);
        return component;
    }
    // None when it is no component. A disabled one is created, but rests until it is enabled.
    Component* AddComponent(const ClassInfo& info, bool isEnabled = true);
    Component* AddComponent(std::string_view className); // none, with an error line, when it is not described
    std::span<Component* const> Components() const { return m_components; }

    template <class T>
    T* GetComponent() const {
        return static_cast<T*>(GetComponent(ClassOf<T>()));
    }
    Component* GetComponent(const ClassInfo& kind) const;
    Component* GetComponent(std::string_view className) const;
    template <class T>
    T* GetOrAddComponent() {
        T* component = GetComponent<T>();
        return component ? component : AddComponent<T>();
    }

    // Depth first, this object first.
    template <class T>
    T* GetComponentBelow(bool alsoInactive = false) const {
        return static_cast<T*>(GetComponentBelow(ClassOf<T>(), alsoInactive));
    }
    Component* GetComponentBelow(const ClassInfo& kind, bool alsoInactive = false) const;
    template <class T>
    std::vector<T*> GetComponentsBelow(bool alsoInactive = false) const {
        std::vector<T*> found;
        VisitComponentsBelow(ClassOf<T>(), alsoInactive, [&](Component& c) { found.push_back(static_cast<T*>(&c)); });
        return found;
    }
    template <class Visitor>
    void VisitComponentsBelow(const ClassInfo& kind, bool alsoInactive, Visitor&& visitor) const {
        if (!alsoInactive && !m_activeInTree && !m_template)
            return;
        for (Component* component : m_components) {
            if (component->Class().IsA(kind))
                visitor(*component);
        }
        for (SceneObject* child : m_children)
            child->VisitComponentsBelow(kind, alsoInactive, visitor);
    }
    // The nearest one, on this object or above.
    template <class T>
    T* GetComponentAbove() const {
        return static_cast<T*>(GetComponentAbove(ClassOf<T>()));
    }
    Component* GetComponentAbove(const ClassInfo& kind) const;

    // Calls the described method of that name on every component that has one. The last answer comes back;
    // nobody need hear it.
    Value Call(std::string_view method, Arguments arguments = {});

    // --- Space ---
    const Vector3& LocalPosition() const { return Posed().m_localPosition; }
    const Quaternion& LocalRotation() const { return Posed().m_localRotation; }
    const Vector3& LocalScale() const { return Posed().m_localScale; }
    Vector3 LocalEuler() const { return ToEuler(LocalRotation()); }
    void SetLocalPosition(const Vector3& position);
    void SetLocalRotation(const Quaternion& rotation);
    void SetLocalScale(const Vector3& scale);
    void SetLocalEuler(const Vector3& degrees) { SetLocalRotation(FromEuler(degrees)); }

    Vector3 Position() const;
    Quaternion Rotation() const;
    Vector3 Euler() const { return ToEuler(Rotation()); }
    Vector3 WorldScale() const; // as far as one vector can tell below turned parents
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);
    void SetEuler(const Vector3& degrees) { SetRotation(FromEuler(degrees)); }

    Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }
    Vector3 Up() const { return Rotation() * Vector3(0, 1, 0); }
    Vector3 Right() const { return Rotation() * Vector3(1, 0, 0); }

    const Matrix4& LocalToWorld() const;
    Matrix4 WorldToLocal() const; // a scale of 0 gives zeros, never a fault
    Vector3 PointToWorld(const Vector3& point) const;
    Vector3 PointToLocal(const Vector3& point) const;
    Vector3 DirectionToLocal(const Vector3& direction) const;

    void LookAt(const Vector3& target, const Vector3& up = {0, 1, 0});
    void Turn(const Vector3& degrees, bool aboutWorldAxes = false);
    void TurnAround(const Vector3& pivot, const Vector3& axis, float degrees);

    // Rises whenever this object moved in the world; whoever draws or collides compares it with what he knew.
    uint32_t MoveCount() const;

    void Watch() { m_watched = true; }
    bool IsWatched() const { return m_watched; }
    static void SetWatcher(SceneWatcher* watcher);

    // The objects below this one, each of them marked, will take this pose when somebody asks. It is forgotten then.
    void PoseLater(LatePose& pose);
    void MarkPosed() { m_isPosed = true; }
    void TakeLatePose() const;
    const LatePose* WaitingPose() const { return m_latePose; }

private:
    friend class LifeCycle;
    friend class TreeCopier;

    explicit SceneObject(std::string_view name) : m_name(name) {}
    ~SceneObject() override;

    void Attach(Component& component);
    void JoinTree(SceneObject* parent);
    void LeaveTree();
    std::vector<SceneObject*>& Siblings();
    void MarkMoved();
    void ChangePose();
    void TellPlaceChanged();
    // Itself, where the pose of all above it has put it.
    const SceneObject& Posed() const {
        if (m_isPosed && m_matrixStale)
            TakePosesAbove();
        return *this;
    }
    void TakePosesAbove() const;

    std::string m_name;
    std::string m_tag;
    SceneObject* m_parent = nullptr;
    std::vector<SceneObject*> m_children;
    std::vector<Component*> m_components;

    Vector3 m_localPosition{0, 0, 0};
    Quaternion m_localRotation{1, 0, 0, 0};
    Vector3 m_localScale{1, 1, 1};
    mutable Matrix4 m_localToWorld;
    mutable LatePose* m_latePose = nullptr;
    mutable uint32_t m_moveCount = 0;
    mutable bool m_matrixStale = true;

    uint8_t m_layer = 0;
    bool m_active = true;
    bool m_activeInTree = false;
    bool m_template = false;
    bool m_destroyed = false;
    bool m_ended = false; // its destroy steps have run
    bool m_survives = false;
    bool m_watched = false;
    bool m_isPosed = false; // by clips
};

// Copies the whole tree with the authored values of its components; references inside it point into the copy.
// The first form stands beside the source with its local pose (for a template: at the scene root), the second
// under the given parent at local position and rotation zero, with the source's scale.
SceneObject* Copy(const SceneObject& source);
SceneObject* Copy(const SceneObject& source, SceneObject* parent);
// Makes a used copy like its source again, so that it can serve anew: names, places and authored values come back, and
// what was added to it ends. It stays as active as it is. False when parts of it are missing: it is of no more use.
bool RestoreCopy(SceneObject& copy, const SceneObject& source);
// A template out of any tree.
SceneObject* CopyAsTemplate(const SceneObject& source);

template <class T>
T* Component::GetComponent() const {
    return m_owner->GetComponent<T>();
}

} // namespace engine
