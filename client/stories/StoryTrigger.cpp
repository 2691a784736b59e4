/*
 * Turns a player's entry into the box into a request to StoryManager. The enter handler only
 * remembers his collider; OnFrame then tries each frame to begin the story, and forgets him if he
 * leaves first. The StoryEnd event clears both states, so the box can be used again.
 */
#include "client/stories/StoryTrigger.h"

#include "client/app/XLogicWorld.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryManager.h"
#include "engine/graphics/Renderer.h"
#include "engine/physics/BoxCollider.h"

namespace client {

namespace {

constexpr const char* player = "Player"; // a tag

bool IsPlayer(const Collider& collider) {
    const SceneObject& body = collider.Owner();
    // A body without a parent doesn't count, whatever its own tag.
    return body.Parent() && (body.Parent()->Tag() == player || body.Tag() == player);
}

bool MayBegin() {
    const XLogicWorld& world = XLogicWorld::SP();
    return StoryManager::SP().ServerInit && !world.Loading() && !world.HasShowLoading && !StoryItemManager::SP().story;
}

} // namespace

void StoryTrigger::OnCreate() {
    XEventManager::SP().AddHandler({this, &StoryTrigger::OnStoryEnd}, {EEvent::StoryEnd});
}

// A box that a scene brings along may be visible where it is built.
void StoryTrigger::OnEnable() {
    auto* box = GetComponent<BoxCollider>();
    if (!box)
        return Helper::LogError("storytrigger boxcollider null : name" + Owner().Name());
    box->SetTrigger(true);
    box->onEnter.AddOnce({this, &StoryTrigger::OnTriggerEnter});
    if (auto* look = GetComponent<Renderer>())
        look->SetEnabled(false);
}

void StoryTrigger::OnTriggerEnter(Collider* other) {
    if (!m_Trigger && other && IsPlayer(*other))
        m_waiting = other;
}

void StoryTrigger::OnFrame() {
    if (!m_waiting)
        return;
    if (MayBegin()) {
        m_waiting = nullptr;
        // If the story is refused, m_Trigger stays false and m_waiting is already empty, so the
        // player has to come in again for another try.
        m_Trigger = StoryManager::SP().StoryPlay(StoryID);
    } else if (const auto* box = GetComponent<BoxCollider>(); !box || !box->Overlaps(*m_waiting)) {
        m_waiting = nullptr;
    }
}

void StoryTrigger::OnStoryEnd(int, Arguments args) {
    // Each trigger hears the end of every story, so the number in the first argument decides.
    if (args.empty() || args[0].To<int>() != StoryID)
        return;
    m_Trigger = false;
    m_waiting = nullptr; // he has just seen it, from another box
}

DESCRIBE(StoryTrigger) {
    FIELD(StoryID);
}

} // namespace client
