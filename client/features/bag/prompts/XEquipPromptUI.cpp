#include "client/features/bag/prompts/XEquipPromptUI.h"

#include "client/core/pools/PoolManager.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

constexpr int powerText = 3004;
constexpr int keptIcons = 20, readyIcons = 10;

} // namespace

bool XEquipPromptUI::Init() {
    XUIBaseLogic::Init();
    ActionIcon = EquipPromptCell->Find("ActionIcon")->AddComponent<XActionIcon>();
    ActionIcon->BindParts();
    UITools::SetLabel(&Owner(), "EquipCell/PowerLab/Label", powerText);
    EquipPromptCell->SetActive(false);
    ItemPromptCell->SetActive(false);
    if (!PoolManager::SP().HasPool(ItemPromptCell->Name()))
        PoolManager::SP().CreatePool(ItemPromptCell->Name(), keptIcons, readyIcons, ItemPromptCell.Get(), {});
    return true;
}

DESCRIBE(XEquipPromptUI) {
    CHILD(EquipPromptCell).At("EquipCell");
    CHILD(HandleBtn).At("EquipCell/HandleBtn");
    CHILD(CloseBtn).At("EquipCell/CloseBtn");
    CHILD(NameLab).At("EquipCell/NameLab");
    CHILD(PromptLab).At("EquipCell/label");
    CHILD(BtnLabel).At("EquipCell/HandleBtn/label");
    CHILD(BtnSeconds).At("EquipCell/HandleBtn/seconds");
    CHILD(PowerLab).At("EquipCell/PowerLab");
    CHILD(ItemPromptCell).At("ItemCell");
}

} // namespace client
