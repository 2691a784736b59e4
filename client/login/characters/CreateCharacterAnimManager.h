// The figure on the stage of the character window: whom the player would play, or the class that he could become. It
// greets, stands, and turns under the finger.
#pragma once

#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/animation/Animation.h"

namespace client {

class CreateCharacterAnimManager : public XSingleton<CreateCharacterAnimManager> {
    DESCRIBED(CreateCharacterAnimManager, Object)

public:
    bool IsCreate = false; // a new character is made
    // No class is chosen yet.
    bool Selected() const { return m_class < 0; }

    // Finds the stage, once per scene.
    void InitManager();
    void ClearManager();
    void ResetManager();

    void TiggerChoosePanelEvent(int classIndex);
    // Chooses a class by chance, and tells of it.
    void TiggerCreatePanelEvent();
    // From 0 on.
    void TriggerCreateActorEvent(int classIndex);
    // `job` counts from 1. What is 0 isn't worn.
    void InitLoadModel(int job, int model, int weapon, int wings, int wingsUsed, int secondWeapon);

    // By pixels of the screen.
    void OnDrop(const Vector2& movement);
    void BreathLogic();

private:
    void Show(const std::vector<int>& models, const char* clip);
    void Play(const char* clip);

    Ref<SceneObject> m_stage;  // where the figure stands
    Ref<SceneObject> m_figure; // body and weapons
    Ref<Animation> m_greeting; // until it is over
    int m_class = -1;
    int m_request = 0; // an older one that is still loading comes to nothing
};

} // namespace client
