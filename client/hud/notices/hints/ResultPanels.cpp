#include "client/hud/notices/hints/ResultPanels.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/WithLines.h"
#include "client/hud/notices/hints/XUTSystemHit.h"
#include "client/protocol/Hear.h"
#include "client/protocol/SendToServer.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/widgets/Sprite.h"
#include "protocol/ActivitySystem.h"
#include "protocol/FuBen.h"

namespace client {

namespace {

constexpr int okText = 432, totalText = 11124, secondsText = 11125, okInText = 11162, dartOkInText = 11441;
constexpr int arrivedText = 619100, lostText = 619101;

const Hear<SActivitySystemSendPassionAreaTotalGet> g_total([](const auto& message) {
    XUTSystemHit::Show<PassionAreaTotal>([message](PassionAreaTotal& panel) {
        panel.SetPassionAreaTotal(std::string(message.Value1), std::string(message.Value2), message.endSeconds,
                                  std::string(message.titleName));
    });
});
const Hear<SActivitySystemActivityEndTip> g_end([](const auto& message) {
    XUTSystemHit::Show<ActivityEnd>([message](ActivityEnd& panel) {
        panel.SetActivityEndTip(message.endSeconds, std::string(message.bgName), std::string(message.desc));
    });
});

void SetPicture(const SceneObject& panel, const char* path, const std::string& name) {
    Ref<SceneObject> part = panel.Find(path);
    Ref<Sprite> sprite = part->GetComponent<Sprite>();
    sprite->SetPictureName(name);
    sprite->TakeOwnSize();
}

} // namespace

void ResultPanel::BeginHere(int seconds) {
    m_dungeon = XFuBenManger::SP().FubenId;
    Begin(seconds);
}

void ResultPanel::RequestQuit() const {
    if (XFuBenManger::SP().FubenId == m_dungeon)
        SendToServer(CFuBenRequestQuitFuBen{.fubenId = m_dungeon});
}

// --- What a place has yielded ---

void PassionAreaTotal::OnCreate() {
    Write("confirmbtn/Label", ask::text(okText));
    EndsBy("confirmbtn");
}

void PassionAreaTotal::SetPassionAreaTotal(const std::string& value1, const std::string& value2, int endSeconds,
                                           const std::string& title) {
    BeginHere(endSeconds);
    Write("Desc", title.empty() ? ask::text(totalText) : title);
    Write("Exp", value1);
    Write("WeiWang", value2);
    SetShown(Ref<SceneObject>(Owner().Find("WeiWang")), !value2.empty());
}

void PassionAreaTotal::ShowLeft(int seconds) {
    Write("LeftTime", std::to_string(seconds) + ask::text(secondsText));
}

void PassionAreaTotal::OnEnd() {
    if (Dungeon() != 0)
        RequestQuit();
}

// --- How an activity has ended ---

void ActivityEnd::SetActivityEndTip(int endSeconds, const std::string& titleName, const std::string& desc) {
    BeginHere(endSeconds);
    SetPicture(Owner(), "bg/title", titleName);
    Write("bg/desc", WithLines(desc));
}

void ActivityEnd::ShowLeft(int seconds) {
    Write("confirmbtn/countDown", XStringManager::SP().Format(okInText, seconds));
}

void ActivityEnd::OnEnd() {
    constexpr const char* lost = "guardfail";
    const SceneObject* title = Owner().Find("bg/title");
    const Sprite* picture = title ? title->GetComponent<Sprite>() : nullptr;
    if (picture && picture->PictureName() == lost)
        RequestQuit();
}

void DartResult::ShowDartResult(bool isSucceed) {
    constexpr int stays = 22; // it counts from 20 to 0
    Begin(stays);
    SetPicture(Owner(), "static/bg", isSucceed ? "dart-succeed" : "dart-failed");
    Write("static/Outcome", ask::text(isSucceed ? arrivedText : lostText));
}

void DartResult::ShowLeft(int seconds) {
    Write("OkBtn/countDown", XStringManager::SP().Format(dartOkInText, seconds - 1));
}

DESCRIBE(ResultPanel) {}
DESCRIBE(PassionAreaTotal) {
    METHOD(SetPassionAreaTotal);
}
DESCRIBE(ActivityEnd) {
    METHOD(SetActivityEndTip);
}
DESCRIBE(DartResult) {
    METHOD(ShowDartResult);
}

} // namespace client
