/*
 * Shows, hides and removes ground effects as the server's status messages ask, each under its
 * index. A hidden effect stays in m_effects and can be shown again without loading, while a
 * removed one is destroyed. All hang from one holder below the application's object, and leaving
 * or changing the scene clears them.
 */
#include "client/world/scene/MapEffects.h"

#include "client/app/LogicApp.h"
#include "client/core/Forgets.h"

namespace client {

namespace {

constexpr float height = 0.476f; // whatever the ground is there
constexpr int cacheCount = 2;

const Forgets g_left([] { MapEffects::SP().Clear(); });

const Hear<SActivitySystemSendMapEffectStatus> g_status([](const SActivitySystemSendMapEffectStatus& message) {
    enum Status : uint8_t { hide = 0, show = 1, remove = 2 };
    MapEffects& effects = MapEffects::SP();
    for (const MapEffects::Effect& effect : message.effect) {
        if (message.status == show)
            effects.Show(effect);
        else if (message.status == hide)
            effects.Hide(effect.effectIndex);
        else if (message.status == remove)
            effects.Remove(effect.effectIndex);
    }
});

} // namespace

SceneObject& MapEffects::Holder() {
    constexpr const char* name = "Map_EffectManager";
    SceneObject& app = LogicApp::SP()->Owner();
    if (SceneObject* holder = app.Find(name))
        return *holder;
    SceneObject* holder = SceneObject::Make(name, &app);
    holder->SetPosition(Vector3(0));
    return *holder;
}

void MapEffects::Show(const Effect& effect) {
    // Refused before the lookup below, which would create an entry for the index.
    if (effect.effectID <= 0 || !std::isfinite(effect.xPos) || !std::isfinite(effect.yPos))
        return;
    Ref<X3dEffect>& known = m_effects[effect.effectIndex];
    // A living effect keeps its first place and effectID, even if the message names others. One
    // that has ended is replaced.
    if (known && !known->HasEnded()) {
        known->SetVisible(true);
        return;
    }
    // The text is captured by value, since loading may finish after Show has returned.
    auto name = [name = "effect_" + std::to_string(effect.effectIndex)](X3dEffect* loaded) {
        if (loaded && loaded->SelfObject)
            loaded->SelfObject->SetName(name);
    };
    known = new X3dEffect(static_cast<uint32_t>(effect.effectID), false, cacheCount, name);
    known->SetParent(&Holder());
    // Half a unit leads to the middle of the cell: 12 and 7 become 12.5 and 7.5, with yPos along
    // z.
    known->SetPosition({effect.xPos + 0.5f, height, effect.yPos + 0.5f});
}

void MapEffects::Hide(int index) {
    auto known = m_effects.find(index);
    if (known != m_effects.end() && known->second)
        known->second->SetVisible(false);
}

void MapEffects::Remove(int index) {
    auto known = m_effects.extract(index);
    if (known && known.mapped())
        known.mapped()->DestroyObject(true);
}

void MapEffects::EnterScene(int sceneId) {
    if (sceneId != std::exchange(m_sceneId, sceneId))
        Clear();
}

void MapEffects::Clear() {
    // Remove takes the entry out of the map, so the loop starts from the beginning each time
    // instead of keeping an iterator.
    while (!m_effects.empty())
        Remove(m_effects.begin()->first);
}

DESCRIBE(MapEffects) {}

} // namespace client
