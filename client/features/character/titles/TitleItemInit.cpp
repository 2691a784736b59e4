#include "client/features/character/titles/TitleItemInit.h"

#include "client/core/InjectBase.h"
#include "client/core/XComponentUtil.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/Label.h"

namespace client {

namespace {

constexpr int wearText = 13396;

void SetActive(const Ref<SceneObject>& object, bool isActive) {
    if (object)
        object->SetActive(isActive);
}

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
    SetActive(icontip, false);
    SetActive(root->Find("time"), title.Duration() != 0);
    UITools::SetLabel(root, "Tick/Label", wearText);
    if (auto* name = XComponentUtil::FindChildComponent<Label>(root, "name"))
        name->SetText(std::string(title.Name()));
    if (TitleItemIcon) {
        TitleItemIcon->SetPictureName(std::string(title.SpriteName()));
        TitleItemIcon->TakeOwnSize();
    }
}

void TitleItemInit::SetAcquire(bool isOwned, bool hasCard) {
    if (Icon)
        Icon->SetPictureName(hasCard ? "not_active" : isOwned ? "activate" : "not_obtain");
    SetActive(icontip, hasCard);
}

void TitleItemInit::SetWearable(bool isWearable) {
    SetActive(Tick, isWearable);
}

void TitleItemInit::SetWorn(bool isWorn) {
    SetActive(tick, isWorn);
}

void TitleItemInit::SetBg(int number) {
    if (number % 2 == 0)
        SetActive(Bg, true);
    else
        SetActive(Bg2, false);
}

DESCRIBE(TitleItemInit) {}

} // namespace client
