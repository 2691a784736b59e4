#include "client/hud/notices/hints/MountWindow.h"

#include "client/core/ask/GameText.h"
#include "client/hud/notices/hints/XUTSystemHit.h"
#include "client/protocol/Hear.h"
#include "client/protocol/SendToServer.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/base/FormatText.h"
#include "engine/graphics/meshes/LineRenderer.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Sprite.h"
#include "protocol/MountsSystem.h"

namespace client {

namespace {

constexpr uint32_t lineEffect = 24342, caughtEffect = 24358, successEffect = 24359;
constexpr float reach = 500;

} // namespace

void MountWindow::OnCreate() {
    OnTap(Owner().Find("btn"), {this, &MountWindow::OnClick});
}

void MountWindow::SetButton(const std::string& picture) {
    Ref<SceneObject> object = Owner().Find("btn");
    Ref<Sprite> button = object->GetComponent<Sprite>();
    button->SetPictureName(picture);
    button->TakeOwnSize();
}

void MountWindow::OpenMountWin(bool isOpen, uint8_t winType) {
    Owner().SetActive(isOpen);
    if (!isOpen) {
        if (curMountWinType == MountWinType_Create)
            ShowMountLeftInfo(false);
        return;
    }
    curMountWinType = winType;
    bool isCreating = winType == MountWinType_Create;
    SetButton(isCreating ? "CreatMount" : "CatchMount1");
    UITools::SetLabel(&Owner(), "Arrow/Label", isCreating ? 11443 : 11442);
    SetShown(Ref<SceneObject>(Owner().Find("mountBg")), isCreating);
}

void MountWindow::OnFrame() {
    constexpr double blink = 0.1;
    if (curMountWinType != MountWinType_Catch || Frame::Time() - mountTick <= blink)
        return;
    mountTick = Frame::Time();
    bool isFirst = Owner().Find("btn")->GetComponent<Sprite>()->PictureName() == "CatchMount1";
    SetButton(isFirst ? "CatchMount2" : "CatchMount1");
}

void MountWindow::OnClick(SceneObject*) {
    if (curMountWinType == MountWinType_Create)
        SendToServer(CMountsSystemCreateMountMonster{});
    else if (curMountWinType == MountWinType_Catch)
        Catch();
}

void MountWindow::Catch() {
    constexpr float work = 5, untilCaught = 5.2f; // seconds
    SendEvent(EEvent::Show_Gather, true, work, ask::text(11444), false);
    Owner().SetActive(false);
    EndEffects();
    m_line = new X3dEffect(lineEffect, false, 2);
    if (XMonster* monster = XObjectManager::SP().GetNearestMonster(reach)) {
        mountEffect = new X3dEffect(caughtEffect, false, 10);
        monster->AttachEffect(ESkeleton::eBottom, mountEffect.Get());
    }
    CancelCalls(&MountWindow::InvokeCatchMount);
    CallLater(&MountWindow::InvokeCatchMount, untilCaught);
}

void MountWindow::InvokeCatchMount() {
    EndEffects();
    SendToServer(CMountsSystemCatchMount{});
}

// Also those that are still being loaded.
void MountWindow::EndEffects() {
    for (Ref<X3dEffect>* effect : {&m_line, &mountEffect}) {
        if (*effect)
            (*effect)->OnEffectDestroy();
        *effect = nullptr;
    }
}

void MountWindow::ShowMountLeftInfo(bool isFinished) {
    std::string lines = FormatText("{0}_label_7.3_-6_[ffbb18]{1} :", 0, ask::text(11104)) +
                        FormatText("|{0}_label_7.3_-36_" + ask::text(isFinished ? 11274 : 11273), 1) +
                        FormatText("|{0}_label_7.3_-66_" + ask::text(11275), 2);
    SendEvent(EEvent::Activity_InfoChange, uint8_t(0), ask::text(11440), lines, uint8_t(0));
}

void MountSucceed::Celebrate() {
    new X3dEffect(successEffect, true, 10, Callback<void(X3dEffect*)>(this, [this](X3dEffect* effect) {
                      if (!effect)
                          return;
                      effect->AttachObject(&Owner(), Vector3(0));
                      Owner().SetLayerOfAll(Owner().Layer());
                  }));
    SendEvent(EEvent::Activity_LeaveArrow_StateChange, uint8_t(1));
    MountWindow::ShowMountLeftInfo(true);
}

void CatchLine::OnFrame() {
    constexpr float pictureLength = 3; // metres
    auto* line = Owner().GetComponent<LineRenderer>();
    if (!line)
        return;
    line->points.clear();
    const XMonster* monster = XObjectManager::SP().GetNearestMonster(reach);
    if (!monster)
        return;
    Vector3 from = monster->Position(), to = XMainPlayer::Get()->Position();
    const Vector3 breast{0, 0.9f, 0}; // on the ground, grass would hide it
    line->points = {from + breast, to + breast};
    line->OwnMaterial()->SetTextureScale(
        "_MainTex", {glm::distance(Vector2(from.x, from.z), Vector2(to.x, to.z)) / pictureLength, 1});
}

DESCRIBE(MountWindow) {
    METHOD(OpenMountWin);
}
DESCRIBE(MountSucceed) {}
DESCRIBE(CatchLine) {}

} // namespace client
