// A number on its way off a board over a head:
//
//     FlyingNumber number(m_healing.Get());
//     if (number) {
//         number.Write("+12");
//         number.Fly();
//     }
//
// The template of a board holds a sample of each kind, with its text and the curves that move it. What flies are
// copies. They wait for the next blow in pools that go by the samples' names, so that all boards share them.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class FlyingNumber {
public:
    // Hides the sample and has some copies ready.
    static void Prepare(SceneObject* sample);

    // Like its sample, and where that stands. None without a sample.
    explicit FlyingNumber(const SceneObject* sample);
    explicit operator bool() const { return m_number != nullptr; }
    SceneObject& operator*() const { return *m_number; }

    bool IsOnRightSide() const; // of the screen
    // To where the main camera sees a point of the world.
    void MoveTo(const Vector3& point);
    void SetCurveOn(int curve, bool isOn);
    void Write(const std::string& text);
    void Fly(); // unless a story plays
    // For those that fly in another way.
    static void GiveBack(SceneObject& number);

private:
    SceneObject* m_number;
};

} // namespace client
