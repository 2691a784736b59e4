/*
 * Fills an entry of the server list and answers a tap on it. The same component serves servers and
 * sections, told apart by the ending of the object's name. A tap dims the entry lit before, lights
 * this one and sends its index as an event, so the entry needn't know the window. The lit indexes
 * are static and shared by the entries, so code that rebuilds a list must keep them in step with
 * what it lights.
 */
#include "client/login/sign_in/XLoginServerGrid.h"

#include "client/app/LoginLog.h"
#include "client/core/ask/Boxes.h"
#include "client/core/XEventManager.h"
#include "client/login/sign_in/ServerStates.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

struct Badge {
    const char* picture;
    int text;
};
constexpr Badge badges[] = {{"tuijianfu", 11486}, {"xinfu", 11487}}; // of the types 1 and 2

} // namespace

void XLoginServerGrid::InitData(const ServerParams& server, int tipType) {
    serverInfo = server;
    SceneObject& entry = Owner();
    Write(&entry, "Panel/ledou", server.name);
    bool isWaiting = server.status == notOpenYet;
    if (SceneObject* time = entry.Find("Panel/Label")) {
        constexpr float above = 14; // of the time
        time->SetActive(isWaiting);
        const std::string& opens = server.Opentime();
        // Cuts off what stands before the first dash: "2030-05-01" would become "05-01". Without a
        // dash find gives npos, and npos + 1 is 0, so the whole text stays.
        Write(&entry, "Panel/Label",
              opens.substr(opens.find('-') + 1) + std::string(XStringManager::SP().GetString(14572)));
        // The name moves up to make room for the time and back to 0 otherwise, so an entry can be
        // filled again.
        if (SceneObject* name = entry.Find("Panel/ledou"))
            name->SetLocalPosition({name->LocalPosition().x, isWaiting ? above : 0, 0});
    }
    if (SceneObject* status = entry.Find("Panel/status"))
        status->GetComponent<Sprite>()->SetPictureName(StateOf(server.status).icon);
    SceneObject* tip = entry.Find("Panel/tip");
    if (!tip)
        return;
    tip->SetActive(tipType != 0);
    if (tipType == 0)
        return;
    // Type 0 has returned above, so type 1 takes the first badge and type 2 the second. Other
    // values have no badge.
    const Badge& badge = badges[tipType - 1];
    tip->GetComponent<Sprite>()->SetPictureName(badge.picture);
    UITools::SetLabel(tip, "Label", badge.text);
}

void XLoginServerGrid::OnClick() {
    if (IsSection()) {
        LightInsteadOf(preServerListGridIndex, serverListGridIndex, sectionEnding);
        SendEvent(EEvent::ServerList_SelectServerSection, serverListGridIndex);
        LoginLog::getLogger().sendLog(2, 2);
    } else if (Owner().Name().ends_with(serverEnding)) {
        LightInsteadOf(preServerIndex, serverIndex, serverEnding);
        SendEvent(EEvent::ServerList_SelectServer, serverIndex);
        if (serverInfo.status == notOpenYet)
            TellWhenItOpens();
        LoginLog::getLogger().sendLog(2, 1);
    }
}

void XLoginServerGrid::LightInsteadOf(int& lit, int index, const char* ending) {
    const SceneObject* list = Owner().Parent();
    SceneObject* before = list ? Find(*list, lit, ending) : nullptr;
    // A tap on the lit entry finds itself here. An index that is no longer in the list finds
    // nothing, and there is nothing to dim.
    if (before && before != &Owner())
        Light(*before, false);
    Light(Owner(), true);
    lit = index;
}

void XLoginServerGrid::TellWhenItOpens() const {
    std::string text =
        !serverInfo.remark.empty() ? serverInfo.remark : XStringManager::SP().Format(14582, serverInfo.Opentime());
    TellInBox(text);
}

void XLoginServerGrid::Light(const SceneObject& entry, bool isLit) {
    for (const char* path : {"Panel/jinbi_shuzixuanzhongdikuang.9", "Panel/LightBlueBG.9"}) {
        SetShown(entry.Find(path), isLit);
    }
}

SceneObject* XLoginServerGrid::Find(const SceneObject& list, int index, const char* ending) {
    // The same pattern as for naming the entries: 3 gives "03server", 12 gives "12server". Change
    // both together.
    return list.Find(FormatText("{0:00}", index) + ending);
}

DESCRIBE(XLoginServerGrid) {
    FIELD(serverIndex);
    FIELD(serverListGridIndex);
    METHOD(OnClick);
}

} // namespace client
