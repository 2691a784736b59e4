// An empty screen of 1280 × 720 with a root and a camera for widgets.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace engine {

// Each test gets a new fixture, but scene, input and frame clock are shared by the whole program,
// so the destructor has to put them back for the next test.
class WidgetTest : public testing::Test {
protected:
    WidgetTest() {
        SceneObject::Make("camera")->AddComponent<UICamera>();
        root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        panel = root->AddComponent<Panel>();
    }
    ~WidgetTest() override {
        Scene::Clear();
        InputEvents::Reset();
        Frame::Reset();
    }

    static SceneObject* Make(std::string_view name, SceneObject* parent, float x = 0, float y = 0) {
        SceneObject* object = SceneObject::Make(name, parent);
        object->SetLocalPosition({x, y, 0});
        return object;
    }

    // A widget of 100 × 100.
    template <class T = Sprite>
    T* Add(std::string_view name, SceneObject* parent, float x = 0, float y = 0) {
        // The position is set before the component is added, so the widget starts in its place.
        T* widget = Make(name, parent, x, y)->template AddComponent<T>();
        // Holds for Sprite itself only: a class derived from it gets neither atlas nor picture and
        // must be given them by the test.
        if constexpr (std::is_same_v<T, Sprite>) {
            widget->SetAtlas(GetAtlas());
            widget->SetPictureName("plain");
        }
        return widget;
    }

    // One picture "plain" of 8 × 4 pixels, and "framed" with borders of 2.
    Atlas* GetAtlas(int number = 0) {
        // Kept for the whole run and shared by the tests. These are templates, not objects of the
        // scene, and later tests use them again after Scene::Clear.
        static std::vector<SceneObject*> atlases;
        // Numbers count from 0 and gaps are filled: asking first for 2 makes atlases 0, 1 and 2.
        while (static_cast<int>(atlases.size()) <= number) {
            auto* atlas = atlases.emplace_back(SceneObject::MakeTemplate("atlas"))->AddComponent<Atlas>();
            atlas->SetTexture(Texture::Make(Picture(16, 16)).release());
            atlas->SetPictures({{"plain", 0, 0, 8, 4}, {"framed", 8, 0, 8, 8, 2, 2, 2, 2}});
        }
        return atlases[static_cast<size_t>(number)]->GetComponent<Atlas>();
    }

    // Where a point of the design lies on the screen.
    static Vector2 ToScreen(float x, float y) { return {640 + x, 360 + y}; }

    // Both are set in the constructor body, so members of derived fixtures can use them in their
    // initializers, but not after the scene is cleared.
    SceneObject* root;
    Panel* panel;
};

} // namespace engine
