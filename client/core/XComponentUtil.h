// Finds children and components in the tree of scene objects, and adds components. A missing object, an empty name and
// a class that is not described all answer none.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XComponentUtil {
public:
    // --- Adding components ---
    // The one that the object has, else a new one.
    static Component* AddComponent(SceneObject* gameObject, const ClassInfo* scriptType);
    // A new one. The assembly is only the first part of the full name by which scripts know the class.
    static Component* AddComponent(SceneObject* go, std::string_view assembly, std::string_view scriptName);
    template <class T>
    static T* EnsureComponent(SceneObject* go) {
        return go ? go->GetOrAddComponent<T>() : nullptr;
    }
    // A new one of exactly that class, with the values of the described fields.
    static Component* CopyComponent(const Component* original, SceneObject* destination);

    // --- Finding components ---
    static Component* GetComponent(SceneObject* object, const ClassInfo* type);
    static const ClassInfo* GetType(std::string_view classname);
    // On the object or below it, where it is active.
    static Component* FindChildComponent(SceneObject* object, std::string_view classname);
    static std::vector<Component*> GetChildComponents(SceneObject* object, std::string_view classname);
    // Of the child with that path.
    template <class T>
    static T* FindChildComponent(SceneObject* parent, std::string_view childName) {
        SceneObject* child = Find(parent, childName);
        return child ? child->GetComponent<T>() : nullptr;
    }

    // --- Finding children ---
    // By path.
    static SceneObject* Find(SceneObject* parent, std::string_view name);
    // By name at any depth, depth first; the object itself may be it.
    SceneObject* Find(std::string_view name, SceneObject* t) const;
    SceneObject* FindChildTransform(SceneObject* go, std::string_view name) const { return Find(name, go); }
    SceneObject* FindChildObject(SceneObject* go, std::string_view name) const { return Find(name, go); }
    // By path from the object or from one of those so many levels below it; any number of them when negative. Never
    // the object itself.
    static SceneObject* SearchChild(SceneObject* obj, std::string_view childName, int recursivelyDepth);

    // --- Lines of code with which a window reaches one of its parts, for developers ---
    static std::string GetObjectDepth(const SceneObject* obj);
    static std::string GetTransDepth(const SceneObject* obj) { return GetObjectDepth(obj); }
    static std::string GetComDepth(const SceneObject* obj, const Component* com);

    static void Describe(ClassBuilder<XComponentUtil>& self);
};

} // namespace client
