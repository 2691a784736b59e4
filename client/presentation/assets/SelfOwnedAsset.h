// The base of models, item models, scene models and effects, and the rule of who frees them: they own themselves.
// Such a handle is made with `new`, by code or by a script, and lives until it ends: somebody destroys it, or it was
// told to end by itself, as most effects are. It is freed at the end of that frame. Everybody else, its maker too,
// keeps a Ref, which reads as none from then on. Scripts can't see that, so they keep the handle itself: it is empty,
// does nothing, and shows something again when they ask it for another number.
//
//     Ref<X3dModel> m_weapon;
//     m_weapon = new X3dModel("sword", 401, 0, EBehaviourType::e_BehaviourType_Weapon);
//     …
//     if (m_weapon)
//         m_weapon->DestroyObject(true);
//
// A handle that was only dropped goes on showing its object. That of a sound is its maker's, see X3dAudio.
#pragma once

#include "client/resources/LoadHandles.h"
#include "client/resources/X3dAsset.h"

namespace client {

class SelfOwnedAsset : public X3dAsset {
    DESCRIBED(SelfOwnedAsset, X3dAsset)

public:
    bool HasEnded() const { return m_isEnd; }
    // Nobody waits for its load any more.
    void ReleaseBundle() override;

protected:
    SelfOwnedAsset() = default;
    ~SelfOwnedAsset() override = default;

    // Looks for a template, inside the call when it is in memory. Of several loads only the newest is answered, with
    // none when it failed, and none after the end.
    void LoadTemplate(const std::string& bundleName);
    virtual void LoadCompleted(SceneObject* templateObject) = 0;

    void End();
    // Another number was asked of it, still in the frame of its end.
    void Revive() { m_isEnd = m_isLeftToScripts = false; }
    // Only scripts still have it. Callbacks of theirs may hold the handle, which would then never go.
    virtual void ForgetCallbacks() { _loadDoneEvent = nullptr; }

    bool m_isEnd = false;

private:
    static void FreeEnded();
    bool LeaveToScripts(); // false once none of them holds it

    G3DGameObject m_load;
    uint32_t m_loadNumber = 0;
    bool m_isToBeFreed = false;
    bool m_isLeftToScripts = false;
};

} // namespace client
