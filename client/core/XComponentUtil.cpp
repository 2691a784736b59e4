#include "client/core/XComponentUtil.h"

#include <fmt/format.h>

namespace client {

Component* XComponentUtil::AddComponent(SceneObject* gameObject, const ClassInfo* scriptType) {
    Component* component = GetComponent(gameObject, scriptType);
    return component || !gameObject || !scriptType ? component : gameObject->AddComponent(*scriptType);
}

Component* XComponentUtil::AddComponent(SceneObject* go, std::string_view, std::string_view scriptName) {
    return go ? go->AddComponent(scriptName) : nullptr;
}

Component* XComponentUtil::CopyComponent(const Component* original, SceneObject* destination) {
    Component* copy =
        original && destination ? destination->AddComponent(original->Class(), original->IsEnabled()) : nullptr;
    struct : CopyMap {
    } nothingElseIsCopied;
    if (copy)
        original->Class().CopyFields(copy, original, nothingElseIsCopied);
    return copy;
}

Component* XComponentUtil::GetComponent(SceneObject* object, const ClassInfo* type) {
    return object && type ? object->GetComponent(*type) : nullptr;
}

const ClassInfo* XComponentUtil::GetType(std::string_view classname) {
    const ClassInfo* info = ClassInfo::Find(classname);
    return info && info->IsA(ClassOf<Component>()) ? info : nullptr;
}

Component* XComponentUtil::FindChildComponent(SceneObject* object, std::string_view classname) {
    const ClassInfo* info = GetType(classname);
    return object && info ? object->GetComponentBelow(*info) : nullptr;
}

std::vector<Component*> XComponentUtil::GetChildComponents(SceneObject* object, std::string_view classname) {
    std::vector<Component*> found;
    const ClassInfo* info = GetType(classname);
    if (object && info)
        object->VisitComponentsBelow(*info, false, [&found](Component& component) { found.push_back(&component); });
    return found;
}

SceneObject* XComponentUtil::Find(SceneObject* parent, std::string_view name) {
    return parent && !name.empty() ? parent->Find(name) : nullptr;
}

SceneObject* XComponentUtil::Find(std::string_view name, SceneObject* t) const {
    if (!t || t->Name() == name)
        return t;
    for (SceneObject* child : t->Children()) {
        if (SceneObject* found = Find(name, child))
            return found;
    }
    return nullptr;
}

SceneObject* XComponentUtil::SearchChild(SceneObject* obj, std::string_view childName, int recursivelyDepth) {
    SceneObject* found = Find(obj, childName);
    if (found || !obj || recursivelyDepth == 0 || childName.empty())
        return found;
    for (SceneObject* child : obj->Children()) {
        found = SearchChild(child, childName, recursivelyDepth < 0 ? recursivelyDepth : recursivelyDepth - 1);
        if (found)
            return found;
    }
    return nullptr;
}

namespace {

// From below the window that the object belongs to.
std::string PathInWindow(const SceneObject& object) {
    const SceneObject* window = object.Parent();
    while (window && !window->GetComponent("XUIBaseLogic"))
        window = window->Parent();
    return object.Path(window);
}

} // namespace

std::string XComponentUtil::GetObjectDepth(const SceneObject* obj) {
    return obj ? fmt::format("{} = Owner().Find(\"{}\");", obj->Name(), PathInWindow(*obj)) : "";
}

std::string XComponentUtil::GetComDepth(const SceneObject* obj, const Component* com) {
    if (!obj || !com)
        return "";
    return fmt::format("{} = Owner().Find(\"{}\")->GetComponent<{}>();", obj->Name(), PathInWindow(*obj),
                       com->Class().Name());
}

DESCRIBE(XComponentUtil) {
    self.Constructor<>();
    OVERLOAD(AddComponent, Component * (*)(SceneObject*, const ClassInfo*));
    OVERLOAD(AddComponent, Component * (*)(SceneObject*, std::string_view, std::string_view));
    self.Method<static_cast<Component* (*)(SceneObject*, const ClassInfo*)>(&XComponentUtil::AddComponent)>(
        "EnsureComponent");
    METHOD(CopyComponent);
    METHOD(GetComponent);
    METHOD(GetType);
    OVERLOAD(FindChildComponent, Component * (*)(SceneObject*, std::string_view));
    METHOD(GetChildComponents);
    OVERLOAD(Find, SceneObject * (*)(SceneObject*, std::string_view));
    OVERLOAD(Find, SceneObject * (XComponentUtil::*)(std::string_view, SceneObject*) const);
    METHOD(FindChildTransform);
    METHOD(FindChildObject);
    METHOD(SearchChild);
    METHOD(GetObjectDepth);
    METHOD(GetTransDepth);
    METHOD(GetComDepth);
}

} // namespace client
