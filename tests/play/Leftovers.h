// What windows could leave behind when they close:
//
//     Leftovers::ExpectNoneOf([] { … opens and closes it … });
#pragma once

#include <functional>
#include <ostream>

#include <gtest/gtest.h>

#include "client/core/XEventManager.h"
#include "client/program/way_in/WayIn.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "engine/objects/Scene.h"

namespace client {

struct Leftovers {
    size_t handlers = 0, objects = 0;
    int renderTextures = 0;

    // The first time may leave something for all others.
    static void ExpectNoneOf(const std::function<void()>& openAndClose, int times = 20) {
        openAndClose();
        Leftovers first = Await();
        for (int i = 1; i < times; ++i)
            openAndClose();
        EXPECT_EQ(Await(), first);
    }

    // Once notices and effects have passed, too, and nothing has changed for a while.
    static Leftovers Await() {
        constexpr double pause = 0.2;
        constexpr int calm = 25; // pauses: numbers fly for long over heads
        Leftovers all;
        int unchanged = 0;
        WayIn::Await("calm", [&] {
            WayIn::StepFor(pause);
            Leftovers now = Count();
            unchanged = now == all ? unchanged + 1 : 0;
            all = now;
            return unchanged == calm;
        });
        return all;
    }
    bool operator==(const Leftovers&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Leftovers& all) {
        return out << all.handlers << " handlers, " << all.objects << " objects, " << all.renderTextures
                   << " render textures";
    }

private:
    static Leftovers Count() {
        Leftovers all{.handlers = XEventManager::SP().HandlerCount(), .renderTextures = RenderTexture::TakenCount()};
        for (const SceneObject* root : Scene::Roots())
            all.objects +=
                root->Name() == "PoolManager" ? 0 : WithAllBelow(*root); // pools grow and shrink as they like
        return all;
    }
    static size_t WithAllBelow(const SceneObject& object) {
        size_t count = 1;
        for (const SceneObject* child : object.Children())
            count += WithAllBelow(*child);
        return count;
    }
};

} // namespace client
