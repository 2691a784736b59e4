// A screen with a root for widgets, and the pictures of the packed game.
#pragma once

#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "tests/client/presentation/Figures.h"

namespace client {

// Makes a camera and a root with UIRoot and Panel in the constructor, so that a derived test can
// hang widgets under root from its first line, mostly through Add. The destructor resets the input
// events, which outlive the single test.
class ChatTextTest : public FiguresTest {
protected:
    ChatTextTest() {
        SceneObject::Make("camera")->AddComponent<UICamera>();
        root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        root->AddComponent<Panel>();
    }
    ~ChatTextTest() override { InputEvents::Reset(); }

    template <class T>
    static T* Add(const char* name, SceneObject* parent) {
        return SceneObject::Make(name, parent)->AddComponent<T>();
    }

    SceneObject* root;
};

} // namespace client
