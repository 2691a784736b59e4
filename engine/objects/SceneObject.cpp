#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <utility>

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/matrix_decompose.hpp>

#include "engine/base/Log.h"
#include "engine/objects/LifeCycle.h"

namespace engine {

namespace {

constexpr int layerCount = 32;

SceneWatcher* g_watcher = nullptr;

// One over a scale; nothing for a scale of nothing.
Vector3 Inverse(const Vector3& scale) {
    auto one = [](float s) { return s == 0 ? 0.0f : 1 / s; };
    return {one(scale.x), one(scale.y), one(scale.z)};
}

} // namespace

SceneObject* SceneObject::Make(std::string_view name, SceneObject* parent) {
    auto* object = new SceneObject(name);
    if (parent) {
        object->m_layer = parent->m_layer;
        object->m_template = parent->m_template;
    }
    object->JoinTree(parent);
    LifeCycle::Refresh(*object);
    return object;
}

SceneObject* SceneObject::MakeTemplate(std::string_view name) {
    auto* object = new SceneObject(name);
    object->m_template = true;
    return object;
}

SceneObject::~SceneObject() {
    for (Component* component : m_components)
        delete component;
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer >= layerCount)
        return LogError("\"{}\" can't be on layer {}", m_name, layer);
    m_layer = static_cast<uint8_t>(layer);
}

void SceneObject::SetLayerOfAll(int layer) {
    SetLayer(layer);
    for (SceneObject* child : m_children)
        child->SetLayerOfAll(layer);
}

void SceneObject::SetActive(bool active) {
    if (m_active == active)
        return;
    m_active = active;
    if (!m_destroyed)
        LifeCycle::Refresh(*this);
}

void SceneObject::Destroy() {
    LifeCycle::Destroy(*this);
}

bool SceneObject::IsInScene() const {
    for (const SceneObject* object = this; object; object = object->m_parent) {
        if (object->m_destroyed)
            return false;
    }
    return true;
}

// --- The tree ---

SceneObject* SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? m_children[static_cast<size_t>(index)] : nullptr;
}

std::vector<SceneObject*>& SceneObject::Siblings() {
    return m_parent ? m_parent->m_children : LifeCycle::Roots();
}

int SceneObject::IndexInParent() const {
    const std::vector<SceneObject*>& siblings = const_cast<SceneObject*>(this)->Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->m_parent) {
        if (object == &other)
            return true;
    }
    return false;
}

void SceneObject::JoinTree(SceneObject* parent) {
    m_parent = parent;
    if (parent || !m_template)
        Siblings().push_back(this);
}

void SceneObject::LeaveTree() {
    // The last ones come and go most.
    std::vector<SceneObject*>& siblings = Siblings();
    auto found = std::find(siblings.rbegin(), siblings.rend(), this);
    if (found != siblings.rend())
        siblings.erase(std::next(found).base());
}

void SceneObject::SetParentKeepLocal(SceneObject* parent) {
    if (parent == m_parent || m_destroyed)
        return;
    if (parent && parent->IsBelow(*this))
        return LogError("\"{}\" can't hang below itself", m_name);
    if (parent && parent->m_template != m_template)
        return LogError("\"{}\" can't move between a template and the scene: copy it", m_name);
    LeaveTree();
    JoinTree(parent);
    MarkMoved();
    LifeCycle::Refresh(*this);
    TellPlaceChanged();
}

void SceneObject::SetParentKeepWorld(SceneObject* parent) {
    if (parent == m_parent)
        return;
    Vector3 position = Position();
    Quaternion rotation = Rotation();
    Vector3 scale = WorldScale();
    SetParentKeepLocal(parent);
    if (m_parent != parent)
        return;
    SetPosition(position);
    SetRotation(rotation);
    SetLocalScale(parent ? scale * Inverse(parent->WorldScale()) : scale);
}

void SceneObject::SetIndexInParent(int index) {
    std::vector<SceneObject*>& siblings = Siblings();
    auto from = std::find(siblings.begin(), siblings.end(), this);
    if (from == siblings.end())
        return;
    auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

void SceneObject::MakeFirst() {
    SetIndexInParent(0);
}
void SceneObject::MakeLast() {
    SetIndexInParent(static_cast<int>(Siblings().size()) - 1);
}

// --- Searching ---

SceneObject* SceneObject::Find(std::string_view path) const {
    const SceneObject* object = this;
    while (!path.empty()) {
        size_t slash = path.find('/');
        std::string_view step = path.substr(0, slash);
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        auto found = std::find_if(object->m_children.begin(), object->m_children.end(),
                                  [step](const SceneObject* child) { return child->m_name == step; });
        if (found == object->m_children.end())
            return nullptr;
        object = *found;
    }
    return const_cast<SceneObject*>(object);
}

SceneObject* SceneObject::FindBelow(std::string_view name) const {
    for (SceneObject* child : m_children) {
        if (child->m_name == name)
            return child;
    }
    for (SceneObject* child : m_children) {
        if (SceneObject* found = child->FindBelow(name))
            return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindActive(std::string_view name) {
    auto search = [name](auto& self, SceneObject& object) -> SceneObject* {
        if (!object.m_activeInTree)
            return nullptr;
        if (object.m_name == name)
            return &object;
        for (SceneObject* child : object.m_children) {
            if (SceneObject* found = self(self, *child))
                return found;
        }
        return nullptr;
    };
    for (SceneObject* root : LifeCycle::Roots()) {
        if (SceneObject* found = search(search, *root))
            return found;
    }
    return nullptr;
}

std::string SceneObject::Path(const SceneObject* root) const {
    if (this == root)
        return {};
    if (!m_parent || m_parent == root)
        return m_name;
    return m_parent->Path(root) + "/" + m_name;
}

// --- Components ---

void SceneObject::Attach(Component& component) {
    component.m_owner = this;
    m_components.push_back(&component);
    if (m_activeInTree)
        LifeCycle::Refresh(component);
}

Component* SceneObject::AddComponent(const ClassInfo& info, bool isEnabled) {
    if (!info.IsA(ClassOf<Component>()))
        return nullptr;
    auto* component = static_cast<Component*>(info.Create());
    if (component) {
        component->SetEnabled(isEnabled);
        Attach(*component);
    }
    return component;
}

Component* SceneObject::AddComponent(std::string_view className) {
    const ClassInfo* info = ClassInfo::Find(className);
    Component* component = info ? AddComponent(*info) : nullptr;
    if (!component)
        LogError("\"{}\" can't get a component {}: there is no such class", m_name, className);
    return component;
}

Component* SceneObject::GetComponent(const ClassInfo& kind) const {
    for (Component* component : m_components) {
        if (component->Class().IsA(kind))
            return component;
    }
    return nullptr;
}

Component* SceneObject::GetComponent(std::string_view className) const {
    const ClassInfo* info = ClassInfo::Find(className);
    return info ? GetComponent(*info) : nullptr;
}

Component* SceneObject::GetComponentBelow(const ClassInfo& kind, bool alsoInactive) const {
    if (!alsoInactive && !m_activeInTree && !m_template)
        return nullptr;
    if (Component* component = GetComponent(kind))
        return component;
    for (SceneObject* child : m_children) {
        if (Component* component = child->GetComponentBelow(kind, alsoInactive))
            return component;
    }
    return nullptr;
}

Component* SceneObject::GetComponentAbove(const ClassInfo& kind) const {
    for (const SceneObject* object = this; object; object = object->m_parent) {
        if (Component* component = object->GetComponent(kind))
            return component;
    }
    return nullptr;
}

Value SceneObject::Call(std::string_view method, Arguments arguments) {
    Value answer;
    std::vector<Component*> components = m_components;
    for (Component* component : components) {
        if (!component->Class().FindMethod(method))
            continue;
        try {
            answer = CallMethod(*component, method, arguments);
        } catch (const std::exception& error) {
            LogException(fmt::format("{} of {}", method, component->Class().Name()), error);
        }
    }
    return answer;
}

// --- Space ---

void SceneObject::MarkMoved() {
    // What is stale below a stale one is stale already: nobody has asked since.
    if (m_matrixStale)
        return;
    m_matrixStale = true;
    for (SceneObject* child : m_children)
        child->MarkMoved();
}

void SceneObject::ChangePose() {
    MarkMoved();
    if (m_watched && g_watcher)
        g_watcher->OnPoseChanged(*this);
}

void SceneObject::TellPlaceChanged() {
    if (m_watched && g_watcher)
        g_watcher->OnPlaceChanged(*this);
}

void SceneObject::SetWatcher(SceneWatcher* watcher) {
    g_watcher = watcher;
}

// --- Poses that wait ---

namespace {

bool g_isPosing = false; // poses are made of local values only

} // namespace

void SceneObject::PoseLater(LatePose& pose) {
    if (m_latePose != &pose)
        TakeLatePose();
    m_latePose = &pose;
    for (SceneObject* child : m_children)
        child->MarkMoved();
}

void SceneObject::TakeLatePose() const {
    if (!m_latePose || g_isPosing)
        return;
    g_isPosing = true;
    std::exchange(m_latePose, nullptr)->TakePose();
    g_isPosing = false;
}

void SceneObject::TakePosesAbove() const {
    if (g_isPosing)
        return;
    for (const SceneObject* above = m_parent; above; above = above->m_parent)
        above->TakeLatePose();
}

void SceneObject::SetLocalPosition(const Vector3& position) {
    if (position == LocalPosition())
        return;
    m_localPosition = position;
    ChangePose();
}

void SceneObject::SetLocalRotation(const Quaternion& rotation) {
    if (rotation == LocalRotation())
        return;
    m_localRotation = rotation;
    ChangePose();
}

void SceneObject::SetLocalScale(const Vector3& scale) {
    if (scale == LocalScale())
        return;
    m_localScale = scale;
    ChangePose();
}

const Matrix4& SceneObject::LocalToWorld() const {
    if (m_matrixStale) {
        const Matrix4* above = m_parent ? &m_parent->LocalToWorld() : nullptr;
        if (m_parent)
            m_parent->TakeLatePose();
        Matrix4 local = glm::mat4_cast(m_localRotation);
        local[0] *= m_localScale.x;
        local[1] *= m_localScale.y;
        local[2] *= m_localScale.z;
        local[3] = Vector4(m_localPosition, 1);
        m_localToWorld = above ? *above * local : local;
        m_matrixStale = false;
        ++m_moveCount;
    }
    return m_localToWorld;
}

uint32_t SceneObject::MoveCount() const {
    LocalToWorld();
    return m_moveCount;
}

Matrix4 SceneObject::WorldToLocal() const {
    Vector3 inverseScale = Inverse(LocalScale());
    Matrix4 local = glm::transpose(glm::mat4_cast(m_localRotation));
    for (int column = 0; column < 3; ++column)
        local[column] *= Vector4(inverseScale, 1);
    local[3] = local * Vector4(-m_localPosition, 0) + Vector4(0, 0, 0, 1);
    return m_parent ? local * m_parent->WorldToLocal() : local;
}

Vector3 SceneObject::Position() const {
    return m_parent ? Vector3(LocalToWorld()[3]) : m_localPosition;
}

Quaternion SceneObject::Rotation() const {
    return m_parent ? m_parent->Rotation() * LocalRotation() : m_localRotation;
}

Vector3 SceneObject::WorldScale() const {
    if (!m_parent)
        return m_localScale;
    // The world matrix without the world rotation leaves the scale on its diagonal, signs included.
    glm::mat3 unturned = glm::transpose(glm::mat3_cast(Rotation())) * glm::mat3(LocalToWorld());
    return {unturned[0][0], unturned[1][1], unturned[2][2]};
}

void SceneObject::SetPosition(const Vector3& position) {
    SetLocalPosition(m_parent ? m_parent->PointToLocal(position) : position);
}

void SceneObject::SetRotation(const Quaternion& rotation) {
    SetLocalRotation(m_parent ? glm::inverse(m_parent->Rotation()) * rotation : rotation);
}

Vector3 SceneObject::PointToWorld(const Vector3& point) const {
    return LocalToWorld() * Vector4(point, 1);
}
Vector3 SceneObject::PointToLocal(const Vector3& point) const {
    return WorldToLocal() * Vector4(point, 1);
}

Vector3 SceneObject::DirectionToLocal(const Vector3& direction) const {
    return glm::inverse(Rotation()) * direction;
}

void SceneObject::LookAt(const Vector3& target, const Vector3& up) {
    Vector3 forward = Normalized(target - Position());
    if (forward == Vector3(0))
        return;
    Vector3 right = Normalized(glm::cross(up, forward));
    if (right == Vector3(0))
        right = {1, 0, 0};
    SetRotation(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

void SceneObject::Turn(const Vector3& degrees, bool aboutWorldAxes) {
    Quaternion turn = FromEuler(degrees);
    if (aboutWorldAxes)
        SetRotation(turn * Rotation());
    else
        SetLocalRotation(LocalRotation() * turn);
}

void SceneObject::TurnAround(const Vector3& pivot, const Vector3& axis, float degrees) {
    Quaternion turn = glm::angleAxis(glm::radians(degrees), Normalized(axis));
    Vector3 position = pivot + turn * (Position() - pivot);
    Quaternion rotation = turn * Rotation();
    SetPosition(position);
    SetRotation(rotation);
}

void DestroyNow(Object& object) {
    LifeCycle::DestroyNow(object);
}

namespace {

// Scripts know no default arguments.
SceneObject* MakeAtRoot(std::string_view name) {
    return SceneObject::Make(name);
}

} // namespace

DESCRIBE(SceneObject) {
    self.Field<&Self::m_name>("name");
    self.Field<&Self::m_tag>("tag");
    PROPERTY(layer, Layer, SetLayer);
    PROPERTY(active, IsActive, SetActive);
    PROPERTY(position, LocalPosition, SetLocalPosition);
    PROPERTY(rotation, LocalEuler, SetLocalEuler);
    PROPERTY(scale, LocalScale, SetLocalScale);
    PROPERTY(worldPosition, Position, SetPosition);
    PROPERTY(worldRotation, Euler, SetEuler);
    self.Property<&Self::IsActiveInTree>("activeInTree");
    self.Property<&Self::Parent>("parent");
    self.Property<&Self::ChildCount>("childCount");
    METHOD(Make);
    self.Method<&MakeAtRoot>("Make");
    METHOD(Destroy);
    METHOD(SetActive);
    METHOD(Child);
    METHOD(Find);
    METHOD(FindBelow);
    METHOD(FindActive);
    METHOD(SetLayerOfAll);
    METHOD(SetParentKeepLocal);
    METHOD(SetParentKeepWorld);
    METHOD(MakeFirst);
    METHOD(MakeLast);
    METHOD(LookAt);
    METHOD(PointToWorld);
    METHOD(PointToLocal);
    self.Method<static_cast<Component* (SceneObject::*)(std::string_view)>(&Self::AddComponent)>("AddComponent");
    self.Method<static_cast<Component* (SceneObject::*)(std::string_view) const>(&Self::GetComponent)>("GetComponent");
}

} // namespace engine
