// A component that writes its steps into one text and can do anything inside them.
#pragma once

#include <functional>
#include <map>
#include <string>

#include <gtest/gtest.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

class Diary : public Component {
    DESCRIBED(Diary, Component)

public:
    static inline std::string text;

    std::string mark;
    std::map<char, std::function<void()>> during; // by the letter of the step

    void OnCreate() override { Write('c'); }
    void OnEnable() override { Write('e'); }
    void OnStart() override { Write('s'); }
    void OnFrame() override { Write('f'); }
    void OnLateFrame() override { Write('l'); }
    void OnDisable() override { Write('d'); }
    void OnDestroy() override { Write('x'); }
    void OnSceneLoaded() override { Write('L'); }
    void OnQuit() override { Write('Q'); }
    void Write(char step);

    static std::string Take() { return std::exchange(text, {}); }
};

// Leaves nothing behind for the next test.
class ObjectsTest : public testing::Test {
protected:
    ObjectsTest() { Diary::text.clear(); }
    ~ObjectsTest() override {
        Scene::Clear();
        Frame::Reset();
    }

    static Diary* Write(std::string mark, SceneObject* parent = nullptr) {
        auto* diary = SceneObject::Make(mark, parent)->AddComponent<Diary>();
        diary->mark = mark;
        Diary::text.clear();
        return diary;
    }
};

} // namespace engine
