// Fills the window of prompts, does what its button promises, and sends icons to the bag.
#pragma once

#include <optional>

#include "client/features/bag/prompts/XEquipPromptManager.h"
#include "client/features/bag/prompts/XEquipPromptUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTEquipPrompt : public Controller<XEquipPromptUI> {
    DESCRIBED(XUTEquipPrompt, XUICtrlTemplate)

public:
    using Item = std::shared_ptr<XUserItem>;

    XUTEquipPrompt();
    void Init() override;

    // What is offered; none when nothing is.
    const Item& TargetItem() const { return m_CellItem.item; }
    void SetTargetItem(const Item& item) { m_CellItem.item = item; }
    double CurrShowTick = 0; // since when, by the game's clock

    // False for what is sold by itself.
    bool DoPromptEquip(const EquipCellItem& pitem);
    // So many are left; acts by itself when none is.
    void DoPromptEquipSeconds(float seconds);
    void DoClearEquip();
    void OnClickHandleBtn(SceneObject* go); // none when the time is over
    bool DoPromptItem(const Item& item, uint64_t Count, float delay);

private:
    void Fill();
    void ShowWords();
    // Worn by itself when the time is over.
    bool IsWornByItself() const;
    void Use();
    void OpenRole();
    void OnClickItemImg(SceneObject*);
    void OnClickCloseBtn(SceneObject*) { DoClearEquip(); }
    void onSceneDone(int, Arguments);

    EquipCellItem m_CellItem;
};

} // namespace client
