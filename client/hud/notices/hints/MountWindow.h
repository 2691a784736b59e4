// How the player makes and catches mounts: a large button, and a line between him and the monster while he catches it.
#pragma once

#include "client/core/Prelude.h"
#include "client/presentation/effects/X3dEffect.h"
#include "engine/objects/SceneObject.h"

namespace client {

enum MountWinType { MountWinType_None, MountWinType_Create, MountWinType_Catch };
enum MountStatus { MountStatus_NotGot, MountStatus_Active, MountStatus_None, MountStatus_Idle, MountStatus_Protect };

class MountWindow : public Component {
    DESCRIBED(MountWindow, Component)

public:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override { EndEffects(); }
    void OpenMountWin(bool isOpen, uint8_t winType);

    // In the list of what an activity asks for.
    static void ShowMountLeftInfo(bool isFinished);

private:
    void SetButton(const std::string& picture);
    void OnClick(SceneObject*);
    void Catch();
    void InvokeCatchMount();
    void EndEffects();

    int curMountWinType = MountWinType_None; // also after it has closed
    double mountTick = 0;                    // of the last blink, by the game's clock
    Ref<X3dEffect> m_line, mountEffect;
};

// Where it is celebrated.
class MountSucceed : public Component {
    DESCRIBED(MountSucceed, Component)

public:
    void Celebrate();
};

// On a line that reaches from the nearest monster to the player.
class CatchLine : public Component {
    DESCRIBED(CatchLine, Component)

public:
    void OnFrame() override;
};

} // namespace client
