#include "client/presentation/stage/StageCast.h"

#include "client/app/LogicApp.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/Places.h"
#include "client/presentation/assets/Makers.h"
#include "client/presentation/assets/MapObject.h"
#include "client/presentation/assets/SceneryPiece.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"

namespace client {

namespace {

constexpr float walkSpeed = 3, crowdRadius = 22;
constexpr int64_t fullLife = 100;
constexpr float cameraFar = 4; // a thing between it and the middle stands so far away

Vector3 OnGround(const Vector3& place) {
    return {place.x, ask::terrainHeight(place.x, place.z), place.z};
}

// Where one can stand, if that is easily found.
Vector3 SomewhereAround(const Vector3& middle) {
    Vector3 place = middle;
    for (int tries = 0; tries < 10; ++tries) {
        Vector2 shift = Random::InDisc() * crowdRadius;
        place = middle + Vector3(shift.x, 0, shift.y);
        if (ask::isCellWalkable(place.x, place.z))
            break;
    }
    return place;
}

} // namespace

// --- One of them ---

class StageCast::Figure : public Object, public IAvatarListener {
public:
    Figure(EBehaviourType kind, const Vector3& place)
        : avatar(std::make_shared<X3dAvatar>(kind, this)), m_place(place), m_goal(place) {
        bool isMonster = kind == EBehaviourType::e_BehaviourType_Monster;
        avatar->HandleEvent(EAvatarEvent::evtPosition, place);
        avatar->HandleEvent(EAvatarEvent::evtHeadBoardType, isMonster ? EHeadBoard_Type::EHeadBoard_Type_Monster
                                                                      : EHeadBoard_Type::EHeadBoard_Type_Player);
    }

    Object& ListeningObject() override { return *this; }
    int ObjLevel() const override { return 1; }
    bool IsMainPlayer() const override { return false; } // a greeted mount would keep taps from the window

    // To places that lie in a straight line before him.
    void Walk(float seconds, const Vector3& middle) {
        Vector3 way = m_goal - m_place;
        way.y = 0;
        float length = glm::length(way), step = walkSpeed * seconds;
        if (length <= step) {
            m_goal = SomewhereAround(middle);
            return;
        }
        Vector3 next = m_place + way * (step / length);
        if (!ask::isCellWalkable(next.x, next.z)) {
            m_goal = m_place;
            return;
        }
        m_place = OnGround(next);
        avatar->HandleEvent(EAvatarEvent::evtPosition, m_place);
        avatar->HandleEvent(EAvatarEvent::evtDirection, Vector3(0, glm::degrees(std::atan2(way.x, way.z)), 0));
    }

    std::shared_ptr<X3dAvatar> avatar;

private:
    Vector3 m_place, m_goal;
};

// --- Where they stand ---

// On the ground, where the main camera looks.
Vector3 StageCast::Middle() {
    const Camera* camera = LogicApp::SP() ? LogicApp::SP()->MainCamera.Get() : nullptr;
    if (!camera)
        return Vector3(0);
    Vector3 eye = camera->Owner().Position(), forward = camera->Owner().Forward();
    Vector3 place = eye;
    for (int i = 0; i < 4 && forward.y < -0.01f; ++i) // the height there is known only there
        place = eye + forward * ((ask::terrainHeight(place.x, place.z) - eye.y) / forward.y);
    return OnGround(place);
}

Vector3 StageCast::PlaceAt(float right, float behind) const {
    Vector3 middle = Middle();
    const Camera* camera = LogicApp::SP() ? LogicApp::SP()->MainCamera.Get() : nullptr;
    if (!camera)
        return middle;
    Vector3 forward = camera->Owner().Forward();
    forward.y = 0;
    return OnGround(middle + right * camera->Owner().Right() + behind * glm::normalize(forward));
}

Vector3 StageCast::TowardsCamera() {
    const Camera* camera = LogicApp::SP() ? LogicApp::SP()->MainCamera.Get() : nullptr;
    return {0, camera ? camera->Owner().Euler().y + 180 : 0, 0};
}

// --- The cast ---

X3dAvatar* StageCast::Enter(EBehaviourType kind, const std::string& name, float right, float behind) {
    m_figures.push_back(std::make_unique<Figure>(kind, PlaceAt(right, behind)));
    X3dAvatar* avatar = m_figures.back()->avatar.get();
    avatar->HandleEvent(EAvatarEvent::evtDirection, TowardsCamera());
    avatar->HandleEvent(EAvatarEvent::evtName, name);
    avatar->HandleEvent(EAvatarEvent::evtMaxHp, fullLife);
    avatar->HandleEvent(EAvatarEvent::evtHp, fullLife);
    avatar->HandleEvent(EAvatarEvent::evtShowBlood, true);
    return avatar;
}

void StageCast::Leave(X3dAvatar* avatar) {
    std::erase_if(m_figures, [&](const std::unique_ptr<Figure>& figure) { return figure->avatar.get() == avatar; });
}

void StageCast::Crowd(int count, const std::vector<uint32_t>& bodies, const std::vector<uint32_t>& weapons,
                      const std::vector<uint32_t>& wings) {
    m_crowd.clear();
    Vector3 middle = Middle();
    for (size_t i = 0; i < static_cast<size_t>(std::max(count, 0)) && !bodies.empty(); ++i) {
        Vector3 place = OnGround(SomewhereAround(middle));
        m_crowd.push_back(std::make_unique<Figure>(EBehaviourType::e_BehaviourType_OtherPlayer, place));
        X3dAvatar& avatar = *m_crowd.back()->avatar;
        avatar.HandleEvent(EAvatarEvent::evtModelID, bodies[i % bodies.size()]);
        if (!weapons.empty())
            avatar.HandleEvent(EAvatarEvent::evtWeaponID, weapons[i % weapons.size()]);
        if (!wings.empty() && i % 3 == 0)
            avatar.HandleEvent(EAvatarEvent::evtWingpeidai, wings[i / 3 % wings.size()], true);
        avatar.HandleEvent(EAvatarEvent::evtAnimation, EAnimName::Run, 1.0f, false);
    }
}

void StageCast::Build(uint32_t thing) {
    if (m_thing)
        m_thing->DestroyObject(true);
    m_thing = nullptr;
    if (thing == 0)
        return;
    MapObject record{.position = PlaceAt(0, -cameraFar), .modelID = thing, .sceneID = ask::loadedSceneId()};
    m_thing = ask::newSceneryPiece(record, &X3dAvatar::ObjectParent(), nullptr, 1);
}

void StageCast::OnFrame() {
    Vector3 middle = m_crowd.empty() ? Vector3(0) : Middle();
    for (const std::unique_ptr<Figure>& figure : m_crowd)
        figure->Walk(static_cast<float>(Frame::Delta()), middle);
    for (const std::unique_ptr<Figure>& figure : m_figures) {
        figure->avatar->Breathe();
        figure->avatar->OnStep();
    }
}

void StageCast::OnDisable() {
    m_figures.clear();
    m_crowd.clear();
    Build(0);
}

DESCRIBE(StageCast) {
    METHOD(Enter);
    METHOD(Leave);
    METHOD(Crowd);
    METHOD(Build);
}

} // namespace client
