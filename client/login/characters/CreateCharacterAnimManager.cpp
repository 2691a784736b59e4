/*
 * Puts a character's figure on the stage of the login scene and keeps it moving. A choice turns
 * into a list of model numbers, Show loads them all, and the last one to arrive builds the figure
 * and starts its clip. InitManager has to find the stage first, since nothing is shown without it.
 * A request number, raised by each new Show and by a reset, makes late loads of an older choice
 * come to nothing.
 */
#include "client/login/characters/CreateCharacterAnimManager.h"

#include <memory>

#include "client/app/XLogicWorld.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "engine/objects/Random.h"

namespace client {

namespace {

constexpr int classCount = 3;
constexpr float facing = 238; // towards the camera
constexpr const char* greeting = "show";
constexpr const char* rest = "idle";

// Of the first class; those of the others follow.
constexpr int bodies = 61001, weapons = 61011, secondWeapons = 61051;

} // namespace

void CreateCharacterAnimManager::InitManager() {
    if (m_stage)
        return;
    if (SceneObject* scene = SceneObject::FindActive(XLogicWorld::CharsSceneName))
        m_stage = scene->Find("Actor");
}

void CreateCharacterAnimManager::ResetManager() {
    // Loads still under way carry the old number, so none of them can bring a figure back after
    // the reset.
    ++m_request;
    m_class = -1;
    m_greeting = nullptr;
    if (m_figure)
        m_figure->Destroy();
    m_figure = nullptr;
}

void CreateCharacterAnimManager::ClearManager() {
    ResetManager();
    // Without this InitManager would keep the old stage and never look for that of a new scene.
    m_stage = nullptr;
}

void CreateCharacterAnimManager::TiggerChoosePanelEvent(int) {
    IsCreate = false;
    // The figure stays, but the same class can now be chosen again without being turned away as a
    // repeat.
    m_class = -1;
}

void CreateCharacterAnimManager::TiggerCreatePanelEvent() {
    IsCreate = true;
    // The reset comes before the event, or it would wipe out the class chosen in answer to it.
    ResetManager();
    XEventManager::SP().SendEvent(EEvent::CharOper_SelectClassSex, Random::Range(0, classCount), true);
}

void CreateCharacterAnimManager::TriggerCreateActorEvent(int classIndex) {
    if (!m_stage || classIndex == m_class || classIndex < 0 || classIndex >= classCount)
        return;
    // Set before the models arrive, so a repeated choice doesn't load them again. Class 2 loads
    // 61003, 61013 and 61053.
    m_class = classIndex;
    Show({bodies + classIndex, weapons + classIndex, secondWeapons + classIndex}, greeting);
    XEventManager::SP().SendEvent(EEvent::Hide_CharacterDetail, true);
}

void CreateCharacterAnimManager::InitLoadModel(int job, int, int weapon, int, int, int secondWeapon) {
    if (job < 1 || job > classCount) {
        ResetManager();
        return;
    }
    // Jobs count from 1, so job 2 gets body 61002. Weapons come as model numbers already.
    std::vector<int> models{bodies + job - 1};
    for (int worn : {weapon, secondWeapon}) {
        if (worn > 0)
            models.push_back(worn);
    }
    Show(models, rest);
}

// The body comes first; what it wears has the same joints, stands where it stands and moves as it moves.
void CreateCharacterAnimManager::Show(const std::vector<int>& models, const char* clip) {
    if (!m_stage)
        return;
    struct Parts {
        std::vector<Ref<SceneObject>> templates;
        size_t missing;
    };
    // Each load's callback holds the same Parts, which live until the last callback is gone.
    auto parts = std::make_shared<Parts>(Parts{std::vector<Ref<SceneObject>>(models.size()), models.size()});
    auto finish = [this, parts, clip, request = ++m_request] {
        // The count must go down first, even for an outdated request. Of three models only the
        // third to finish gets past this line, and the old figure stands until then.
        if (--parts->missing > 0 || request != m_request || !m_stage)
            return;
        if (m_figure)
            m_figure->Destroy();
        m_figure = SceneObject::Make("Figure", m_stage.Get());
        m_figure->SetLocalEuler({0, facing, 0});
        for (const Ref<SceneObject>& part : parts->templates) {
            if (part)
                ResourceManager::CloneTemplate(part.Get())->SetParentKeepLocal(m_figure.Get());
        }
        Play(clip);
    };
    for (size_t i = 0; i < models.size(); ++i) {
        auto take = [parts, i, finish](SceneObject* model) {
            parts->templates[i] = model;
            finish();
        };
        // A load that doesn't start is counted here, as its place stays empty; otherwise the count
        // would never reach 0.
        if (!ResourceManager::LoadTemplateAsync(AssetFilePrx::xModel + std::to_string(models[i]), take,
                                                AssetLoadType::ALT_REF))
            finish();
    }
}

void CreateCharacterAnimManager::Play(const char* clip) {
    std::vector<Animation*> parts = m_figure->GetComponentsBelow<Animation>(true);
    for (Animation* part : parts)
        part->Play(clip);
    // Compares pointers, not letters, so callers must pass the constants above. The first part's
    // animation stands for all.
    m_greeting = clip == greeting && !parts.empty() ? parts[0] : nullptr;
}

void CreateCharacterAnimManager::OnDrop(const Vector2& movement) {
    if (m_figure)
        m_figure->SetLocalEuler({0, m_figure->LocalEuler().y - movement.x, 0});
}

void CreateCharacterAnimManager::BreathLogic() {
    // Has to be called again and again. Play(rest) empties m_greeting, so the change happens once
    // per greeting.
    if (m_greeting && !m_greeting->IsPlaying())
        Play(rest);
}

DESCRIBE(CreateCharacterAnimManager) {}

} // namespace client
