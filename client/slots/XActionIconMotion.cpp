// What moves on a slot: the shade of a cool-down, and effects.
#include "client/presentation/effects/ClipParticle.h"
#include "client/slots/XActionIcon.h"
#include "client/toolbox/GlobalData.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"

namespace client {

// --- The cool-down ---

void XActionIcon::SetCoolTime(float wholeSeconds, float secondsLeft) {
    if (!CDImg)
        return;
    // Must come before SetCoolLeft, which divides by it: 10 whole and 4 left fill 0.4 of the
    // shade.
    m_coolTime = wholeSeconds;
    SetCoolLeft(secondsLeft);
}

void XActionIcon::SetCoolLeft(float seconds) {
    // The last step usually overshoots: 0.01 left less a frame of 0.03 becomes 0, which hides the
    // shade and lets the icon rest.
    m_coolLeft = std::max(seconds, 0.0f);
    if (CDImg && m_coolTime > 0)
        CDImg->SetFillAmount(m_coolLeft / m_coolTime);
    SetShown(CDImg, m_coolLeft > 0);
    WakeOrRest();
}

void XActionIcon::OnFrame() {
    if (m_coolLeft > 0)
        SetCoolLeft(m_coolLeft - static_cast<float>(Frame::Delta()));
    // An effect that was just switched off no longer shines but still has to be hidden; "never"
    // brings it here once more.
    if (m_effect.IsShining() || m_upEffect.IsShining() || m_seenMoves == never)
        ShowEffects();
    WakeOrRest();
}

void XActionIcon::WakeOrRest() {
    // The same conditions as in OnFrame. A new reason to step must be added in both, or the icon
    // is disabled before its work is done.
    SetEnabled(m_coolLeft > 0 || m_effect.IsShining() || m_upEffect.IsShining() || m_seenMoves == never);
}

// --- Effects ---

void XActionIcon::EnableEffect(uint32_t effectId, bool isAutoDestroy, bool isAddEffect) {
    constexpr float inFront = -50;
    if (isAddEffect)
        Play(m_effect, effectId, isAutoDestroy, inFront);
}

void XActionIcon::EnableUpEffect(uint32_t effectId) {
    mUpEffectId = effectId;
    Play(m_upEffect, effectId, false, 0);
}

// It shows or hides with the next frame: a list that is filled anew empties its cells first, and what is in them must
// not begin again.
void XActionIcon::Play(Effect& effect, uint32_t id, bool isAutoDestroy, float depth) {
    if (id == 0 && !effect.isWanted)
        return;
    // Number 0 only marks it unwanted and keeps the handle, so asking for the same number again
    // shows it without loading.
    effect.isWanted = id != 0;
    X3dEffect* shown = effect.handle.Get();
    if (id != 0 && (!shown || !shown->IsValid || shown->ID() != id)) {
        if (shown)
            shown->DestroyObject(true);
        constexpr int waiting = 2; // for the next icon
        auto place = [this, depth](X3dEffect* loaded) {
            if (!loaded)
                return;
            loaded->SetParent(&Owner());
            loaded->SetLocalPosition({0, 0, depth});
            loaded->SetScale(Vector3(1));
            loaded->SetLayer(Global3dDefine::Layer_UI_2D);
        };
        // The handle is set before loading is done; ShowEffects passes over it until LoadDone, and
        // a wanted one keeps the icon awake meanwhile.
        effect.handle = new X3dEffect(id, isAutoDestroy, Callback<void(X3dEffect*)>(this, place), waiting, false);
    }
    m_seenMoves = never;
    WakeOrRest();
}

// The list cuts them off at its edge; in cells that it doesn't show at all they rest.
void XActionIcon::ShowEffects() {
    // The test of the view is repeated only after a move, or when Play has put "never" here.
    if (uint32_t moves = Owner().MoveCount(); moves != m_seenMoves) {
        m_seenMoves = moves;
        m_isInView = IsInView();
    }
    for (Effect* effect : {&m_effect, &m_upEffect}) {
        X3dEffect* shown = effect->handle.Get();
        bool isShown = effect->isWanted && m_isInView;
        if (!shown || !shown->LoadDone || shown->Visible() == isShown)
            continue;
        shown->SetEffectShow(isShown);
        if (isShown)
            ClipParticle::StaticClipParticle(shown->SelfObject.Get());
    }
}

bool XActionIcon::IsInView() const {
    const Panel* panel = Panel::Of(Owner());
    const Widget* cell = IconBK ? IconBK.Get() : Owner().GetComponent<Widget>();
    std::optional<ClipRectangle> area = panel ? panel->VisibleArea() : std::nullopt;
    // Without a panel, a clipped area or a cell to measure, nothing can cut it off, so it counts
    // as seen.
    if (!area || !cell)
        return true;
    // In the panel's own space. The huge depth leaves only width and height to decide, whatever
    // the cell's z.
    Bounds seen = Bounds::Around(Vector3(area->center, 0), Vector3(area->size, 1e9f));
    return seen.Overlaps(cell->LocalBounds().Transformed(panel->Owner().WorldToLocal() * cell->Owner().LocalToWorld()));
}

void XActionIcon::EndEffects() {
    for (Effect* effect : {&m_effect, &m_upEffect}) {
        // Emptied before it is destroyed, so a second call, such as the destructor's, finds
        // nothing to end.
        if (Ref<X3dEffect> ended = std::exchange(*effect, {}).handle)
            ended->DestroyObject(true);
    }
}

} // namespace client
