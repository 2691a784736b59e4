// What the player does as soon as the server has brought him somewhere else:
//
//     LogicFunction::cEnterScene(scene, x, z);
//     Arrival::SP().Await(scene, [] { … });
//
// It also comes when there is nothing to load. Should he come to another place first, or the server not bring him, it
// is forgotten, or else he would walk off by himself some day.
#pragma once

#include "client/core/Singleton.h"
#include "engine/objects/Callback.h"

namespace client {

class Arrival : public XSingleton<Arrival> {
    DESCRIBED(Arrival, Object)

public:
    Arrival();

    // The newest one counts: he can only go to one place at a time.
    void Await(int sceneId, Callback<void()> step);
    void Forget() { m_step = {}; }

private:
    void OnSceneLoadDone(int sceneId);
    void Act();

    int m_sceneId = 0;
    double m_until = 0;
    Callback<void()> m_step;
};

} // namespace client
