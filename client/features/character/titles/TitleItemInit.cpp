#include "client/features/character/titles/TitleItemInit.h"

#include "client/core/XComponentUtil.h"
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
    SetShown(icontip, false);
    SetShown(root->Find("time"), title.Duration() != 0);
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
    SetShown(icontip, hasCard);
}

void TitleItemInit::SetWearable(bool isWearable) {
    SetShown(Tick, isWearable);
}

void TitleItemInit::SetWorn(bool isWorn) {
    SetShown(tick, isWorn);
}

void TitleItemInit::SetBg(int number) {
    if (number % 2 == 0)
        SetShown(Bg, true);
    else
        SetShown(Bg2, false);
}

DESCRIBE(TitleItemInit) {}

} // namespace client
