// Effects as scripts make and hang them.
#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/script/Offer.h"

namespace client {

namespace {

void Attach(X3dModel* model, int point, uint32_t effectId, const Vector3& position, const Vector3& rotation,
            bool autoDestory) {
    // Tested before the effect is made: without a model, or with number 0, no X3dEffect is
    // created.
    if (model && effectId)
        model->Attach3dEffect(static_cast<ESkeleton>(point), new X3dEffect(effectId, autoDestory, 10), position,
                              rotation);
}

const Offer<LuaStaticTools::NewX3dEffect> g_make([](uint32_t effectId, bool autoDestory,
                                                    const X3dEffect::OnEffectLoadedEvent& loaded) {
    return new X3dEffect(effectId, autoDestory, loaded, 2, true);
});

// Takes an effect that the script has already made. The point is left unnamed and unused, as the
// effect goes to eMainObject with the given position and rotation. Without a model the effect is
// left untouched.
const Offer<LuaStaticTools::Attach3dEffect> g_attach([](X3dModel* model, int, X3dEffect* effect,
                                                        const Vector3& position, const Vector3& rotation) {
    if (model)
        model->Attach3dEffect(ESkeleton::eMainObject, effect, position, rotation);
});
// The shortest of the three forms that take an effect's number: no offset, no turn, and
// autoDestory false.
const Offer<LuaStaticTools::Attach3dEffect> g_attachNumber([](X3dModel* model, int point, uint32_t effectId) {
    Attach(model, point, effectId, Vector3(0), Vector3(0), false);
});
// Like the one before, but the script chooses autoDestory.
const Offer<LuaStaticTools::Attach3dEffect> g_attachEnding([](X3dModel* model, int point, uint32_t effectId,
                                                              bool autoDestory) {
    Attach(model, point, effectId, Vector3(0), Vector3(0), autoDestory);
});
// The full form, in which the script also gives position and rotation; all three end in Attach and
// share its tests.
const Offer<LuaStaticTools::Attach3dEffect>
    g_attachTurned([](X3dModel* model, int point, uint32_t effectId, const Vector3& position, const Vector3& rotation,
                      bool autoDestory) { Attach(model, point, effectId, position, rotation, autoDestory); });

const Offer<LuaStaticTools::DestroyObjectForEffect> g_destroy([](X3dEffect* effect, bool all) {
    // A script may pass no effect at all, and then nothing happens.
    if (effect)
        effect->DestroyObject(all);
});

} // namespace

} // namespace client
