// The main screen's button that opens the bag. It tells when the bag is nearly full, and when new gear lies in it; what
// the player gains flies there.
#pragma once

#include "client/ui/XUIBaseLogic.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XBagShortKeyUI : public XUIBaseLogic {
    DESCRIBED(XBagShortKeyUI, XUIBaseLogic)

public:
    bool Init() override;

    void SetFreeCells(int count);
    void SetBagNewItemShow(bool isShown);
    void SetBagShow(bool isShown) { Bag->SetActive(isShown); }
    Vector3 BagPosition() const { return Bag->Position(); }
    bool IsBagSeen() const { return Bag->IsActiveInTree(); }

private:
    void ClickBagBtn(SceneObject*);

    Ref<SceneObject> Bag, BagNewItem;
    Ref<Label> BagLabel, BagFullLab;
    Ref<ScaleTween> BagFullTween;
};

class XUTBagShortKey : public Controller<XBagShortKeyUI> {
    DESCRIBED(XUTBagShortKey, XUICtrlTemplate)

public:
    XUTBagShortKey();

    void Init() override;
    void Reset() override {}
    bool IsSeen() const;
    Vector3 GetBagPos() const; // in the world; zero while there is no button

private:
    void OnBagCountChange();
    void ShowNewItem(bool isNew) { LogicUI()->SetBagNewItemShow(isNew); }
    void HideButton(bool isHidden);
};

} // namespace client
