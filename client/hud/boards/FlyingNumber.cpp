/*
 * Lends copies of a board's sample from a pool, lets them fly and takes them back. The constructor
 * pops or makes a copy, the caller places and writes it, and Fly hands it to FlyRoot, where the
 * end of its curve returns it. The FlyingNumber itself is just a handle and may be gone long
 * before the flight ends.
 */
#include "client/hud/boards/FlyingNumber.h"

#include "client/core/ask/Stories.h"
#include "client/core/pools/PoolManager.h"
#include "client/hud/HUDRoot.h"
#include "client/ui/widgets/MeshText.h"
#include "engine/widgets/motion/CurveAnimation.h"
#include "engine/widgets/motion/Tween.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr int pooledNumbers = 20, numbersAhead = 5;

} // namespace

void FlyingNumber::Prepare(SceneObject* sample) {
    if (!sample)
        return;
    sample->SetActive(false);
    // Boards whose samples have the same name come here again and find the pool made.
    if (!PoolManager::SP().HasPool(sample->Name()))
        PoolManager::SP().CreatePool(sample->Name(), pooledNumbers, numbersAhead, sample, nullptr);
}

// What waits in the pool may be the copy of another board's sample, and has the end of its last flight on it.
FlyingNumber::FlyingNumber(const SceneObject* sample) : m_number(nullptr) {
    if (!sample)
        return;
    if (PoolManager::SP().HasPool(sample->Name()))
        m_number = PoolManager::SP().Pop(sample->Name());
    if (m_number) {
        m_number->SetParentKeepLocal(sample->Parent());
        // A pooled copy that can't be made like this sample is destroyed, and a fresh one takes
        // its place.
        if (RestoreCopy(*m_number, *sample))
            return;
        m_number->Destroy();
    }
    m_number = Copy(*sample);
}

bool FlyingNumber::IsOnRightSide() const {
    return m_number->Position().x > 0;
}

void FlyingNumber::MoveTo(const Vector3& point) {
    Vector3 place = HUDRoot::OnScreen(point);
    m_number->SetPosition({place.x, place.y, 0});
}

void FlyingNumber::SetCurveOn(int curve, bool isOn) {
    if (auto* flight = m_number->GetComponent<CurveAnimation>())
        flight->SetCurveOn(curve, isOn);
}

void FlyingNumber::Write(const std::string& text) {
    if (auto* glyphs = m_number->GetComponent<MeshText>())
        glyphs->SetText(text);
    else if (auto* label = m_number->GetComponent<Label>())
        label->SetText(text);
}

void FlyingNumber::GiveBack(SceneObject& number) {
    // A sample that never went through Prepare may have no pool, so its copies are destroyed.
    if (PoolManager::SP().HasPool(number.Name()))
        PoolManager::SP().Push(number.Name(), &number);
    else
        number.Destroy();
}

void FlyingNumber::Fly() {
    if (ask::isStoryPlaying())
        return GiveBack(*m_number); // it would cross the speech bubbles
    m_number->SetParentKeepWorld(HUDRoot::FlyRoot.Get());
    if (auto* flight = m_number->GetComponent<CurveAnimation>()) {
        // The object must outlive its flight, or the pool would get one that is being destroyed.
        flight->destroysAtEnd = false;
        flight->onFinished.Set([](CurveAnimation* ended) { GiveBack(ended->Owner()); });
    }
    m_number->SetActive(true);
    if (auto* fade = m_number->GetComponent<Tween>())
        fade->Restart();
}

} // namespace client
