#include "client/features/character/titles/TitleItemInit.h"

#include "client/core/XComponentUtil.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr int wearText = 13396;

} // namespace

void TitleItemInit::Init(SceneObject* root, const XCfgTitle& title) {
    Root = root;
    TitleId = static_cast<uint16_t>(title.id());
    TitleItemIcon = root->GetComponent<Sprite>();
    Icon = XComponentUtil::FindChildComponent<Sprite>(root, "Icon");
    Tick = root->Find("Tick");
    tick = root->Find("Tick/tick");
    Bg = root->Find("bg");
    Bg2 = root->Find("bg2");
    icontip = root->Find("icontip");
    XUtil::SetGameObjectActive(icontip.Get(), false);
    XUtil::SetGameObjectActive(root->Find("time"), title.Duration() != 0);
    UITools::SetLabel(root, "Tick/Label", wearText);
    Write(root, "name", std::string(title.Name()));
    if (TitleItemIcon) {
        TitleItemIcon->SetPictureName(std::string(title.SpriteName()));
        TitleItemIcon->TakeOwnSize();
    }
}

void TitleItemInit::SetAcquire(bool isOwned, bool hasCard) {
    if (Icon)
        Icon->SetPictureName(hasCard ? "not_active" : isOwned ? "activate" : "not_obtain");
    XUtil::SetGameObjectActive(icontip.Get(), hasCard);
}

void TitleItemInit::SetWearable(bool isWearable) {
    XUtil::SetGameObjectActive(Tick.Get(), isWearable);
}

void TitleItemInit::SetWorn(bool isWorn) {
    XUtil::SetGameObjectActive(tick.Get(), isWorn);
}

void TitleItemInit::SetBg(int number) {
    if (number % 2 == 0)
        XUtil::SetGameObjectActive(Bg.Get(), true);
    else
        XUtil::SetGameObjectActive(Bg2.Get(), false);
}

DESCRIBE(TitleItemInit) {}

} // namespace client
