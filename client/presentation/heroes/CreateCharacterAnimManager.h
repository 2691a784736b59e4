// Who stands behind the character window: the character that was chosen, with all that he wears, or for somebody new
// the hero of a class, who leaps up to the camera. Both turn under the finger.
//
// The scene has an object "1001_Xuanrenjiemian" with the children
//   "Actor"       below which the heroes of classes are put
//   "Camera"      with a camera for each of them, "camera_101" to "camera_301", and its flight
//   "Camera_All"  which shows the place until the first of them is there
//   "Camera_000"  which looks at whoever was chosen
// and the models 10011 to 10013 bring the leaps with them. `content/places/characters.part.lua` and
// `tools/art/creatures/entrances.py` make them.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/effects/X3dEffect.h"
#include "engine/graphics/Camera.h"

namespace client {

class CreateCharacterAnimManager : public XSingleton<CreateCharacterAnimManager> {
    DESCRIBED(CreateCharacterAnimManager, Object)

public:
    enum class EnumAnimationState { JumpToCamera, StayAtCamera };

    // The hero of a class.
    class Character {
    public:
        Character(SceneObject* cameraRoot, SceneObject* actorRoot)
            : m_ModelRootGo(actorRoot), m_CameraRootGo(cameraRoot) {}
        Character(const Character&) = delete;
        ~Character() { Clear(); }

        // From 1 on. He leaps as soon as he is loaded.
        void SetModelID(int index);
        void Clear();
        // Shown, he is seen by his own camera.
        void Show(bool isShown);
        void UpdateState();
        // Each clip is a pair: what he does, and how his camera flies. The next pair follows by itself.
        void PlayAnimation(int index);
        void PlayEffect(int index);

        void TriggerMyJump();
        void TriggerStayNearCamera();
        void ResetTime() { FlyTime = 0; }
        EnumAnimationState CharacterState() const { return m_ActorAnimState; }
        int Index() const { return m_index; } // -1: nobody
        SceneObject* Body() const { return m_MainModel ? m_MainModel->SelfObject.Get() : nullptr; }

    private:
        static constexpr int m_AnimMaxCount = 2;

        void LoadCreateCharModel(X3dAsset* model);
        void Init(X3dModel& model, SceneObject* cameraNode, const std::vector<SceneObject*>& effects);
        static std::vector<SceneObject*> FindObjectWithTag(SceneObject& root, std::string_view tag);
        static void DeepFind(SceneObject& from, std::string_view tag, std::vector<SceneObject*>& found);

        Ref<X3dModel> m_MainModel;
        Ref<SceneObject> m_ModelRootGo, m_CameraRootGo;
        Ref<SceneObject> m_CameraGameObejct;
        Ref<Animation> m_ActorAnimation, m_CamAnimation;
        std::array<Ref<Clip>, m_AnimMaxCount> m_ActorAnimClip, m_CamAnimClip;
        EnumAnimationState m_ActorAnimState = EnumAnimationState::StayAtCamera;
        double FlyTime = 0;
        int m_index = 0;
        std::array<std::vector<Ref<SceneObject>>, 4> m_EffectPool; // by the clip that they belong to
    };

    static constexpr uint32_t DefaultID = 101; // the body of a class that the game's parameters don't tell

    bool IsCreate = false; // somebody new is made
    // No class is chosen yet.
    bool Selected() const { return m_CurSelect < 0; }

    // Finds the place, once for each scene; after `IsCreate` was set.
    void InitManager();
    void ClearManager();
    void ResetManager();

    void TiggerChoosePanelEvent(int actorJob);
    // Tells the window a class that chance chose.
    void TiggerCreatePanelEvent();
    static int RandomActor();
    // From 0 on.
    void TriggerCreateActorEvent(int id);

    // `job` counts from 1. Of the weapon, the lower half is the model and the upper one an effect. What is 0 isn't
    // worn; a body of 0 is the usual one.
    void InitLoadModel(int job, uint32_t modelid, uint32_t weaponid, int windid, int winduse, int secondWeapon);
    static uint32_t GetModelID(int job);

    // Turns the hero, by pixels of the screen.
    void OnDrop(const Vector2& delta);
    void BreathLogic();

private:
    static constexpr int classCount = 3;
    // By class, as the scene is built: about what its hero turns, and where whoever was chosen stands.
    static inline const Vector3 m_CreateModelPos[classCount] = {
        {36.351f, 0, 11.554f}, {39.56f, 0, 11.615f}, {34.502f, 0, 10.742f}};
    static inline const Vector3 m_modelPos[classCount] = {
        {36.7f, 5.5f, 17.86f}, {36.75f, 5.5f, 17.86f}, {36.75f, 5.5f, 17.86f}};

    void LookThrough(SceneObject* camera);
    void ResetChoose();
    X3dModel* LoadPiece(const char* name, uint32_t id, EBehaviourType type, ESkeleton point);
    void LoadWeaponEffect(uint32_t id);
    static Routine AlignWeapons();
    void Spin();

    Ref<SceneObject> m_actorScene, m_actorNode, m_cameraNode;
    Ref<SceneObject> m_cameraMain, m_CameLookChoose;
    Ref<SceneObject> m_shownCamera;
    std::unique_ptr<Character> m_CreateActor;
    int m_CurSelect = -1;

    Ref<X3dModel> m_MainModel, m_curWeapon, m_curSecWeapon, m_windModel;
    Ref<X3dEffect> m_curWeaponEffect;
    bool m_IsActorClicked = false; // he turns with the finger
    Vector2 mousePos{0};
};

} // namespace client
