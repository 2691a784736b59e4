// Managers of which the process has one. It is made at the first use, on the main thread, and lives to the end.
#pragma once

#include <type_traits>
#include <utility>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"

namespace client {

// Lets a test end with all managers gone, so that the next one begins with new ones. The game keeps them to its end.
class Managers {
public:
    using Destroy = void (*)();

    static void Made(Destroy destroy) { s_made.push_back(destroy); }
    // The latest first, since it may rely on those before.
    static void DestroyAll() {
        while (!s_made.empty()) {
            Destroy destroy = s_made.back();
            s_made.pop_back();
            destroy();
        }
    }

private:
    static inline std::vector<Destroy> s_made;
};

// The game's managers: `XNoticeManager::SP().Notice(…)`. Scripts know `SP` as `Sp`.
//
//     class XNoticeManager : public XSingleton<XNoticeManager> {
//         DESCRIBED(XNoticeManager, Object)
template <class T>
class XSingleton : public Object {
public:
    static T& SP() {
        if (!s_instance)
            Make();
        return *s_instance;
    }
    static T& Sp() { return SP(); }

private:
    // By its description, so that the constructor is compiled only there, and not in every file that asks for it.
    static void Make() {
        static_assert(std::is_same_v<typename T::Self, T>, "DESCRIBED(Class, Object) is missing in the class");
        s_instance = static_cast<T*>(ClassOf<T>().Create());
        Managers::Made([] { delete std::exchange(s_instance, nullptr); });
    }

    static inline constinit T* s_instance = nullptr;
};

// For classes that nobody else can make: their constructor is private and `Singleton` a friend.
template <class T>
class Singleton {
public:
    static T& Instance() {
        static_assert(!std::is_default_constructible_v<T>, "Non-public ctor() not found!");
        static T* instance = new T;
        return *instance;
    }
};

// A component of which the scene has one, on an object that survives scene loads. The first use finds or makes it,
// also after it was destroyed.
template <class T>
class USingleton : public Component {
public:
    static T& Instance() {
        if (!s_instance)
            s_instance = FindOrMake();
        return *s_instance;
    }

private:
    static T* FindOrMake() {
        std::vector<T*> found = Scene::FindComponents<T>(true);
        if (found.empty())
            return Make();
        if (found.size() > 1)
            LogError("More than 1!");
        else
            LogMessage("Exist instance: {}", found[0]->Owner().Name());
        return found[0];
    }

    static T* Make() {
        std::string_view name = ClassOf<T>().Name();
        LogMessage("Instance Name: {}", name);
        SceneObject* object = SceneObject::FindActive(name);
        if (!object)
            object = SceneObject::Make(name);
        T* made = object->template AddComponent<T>();
        object->SurviveSceneLoads();
        LogMessage("Add New Singleton {} in Game!", name);
        return made;
    }

    static inline Ref<T> s_instance;
};

} // namespace client
