#include "client/features/trade/treasure/XStoreHousePageUI.h"

#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

constexpr int picture = 4106;

} // namespace

void XStoreHousePageUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    UITools::SetUITexture(m_picture.Get(), picture, false);
    UITools::SetLabels(
        root, {{"pageTitle", 11476}, {"GetOutBtn/Label", 11805}, {"SortOutBtn/Label", 4073}, {"Empty", 626701}});
    OnTap(m_takeOut, [] { XTreasureManager::SP().BatchGetItem(); });
    OnTap(m_tidy, [] { XTreasureManager::SP().DoTidyBag(); });
}

void XStoreHousePageUI::Show() {
    XUIBase::Show();
    if (!BankActionIcons[0])
        MakeCells();
    ShowAll();
}

void XStoreHousePageUI::MakeCells() {
    if (!itemGrid || !itemPrefab)
        return;
    for (int place = 0; place < cells; ++place) {
        SceneObject* cell = Copy(*itemPrefab, &itemGrid->Owner());
        cell->SetName("cell" + std::to_string(place));
        cell->SetActive(true);
        auto* icon = cell->AddComponent<XActionIcon>();
        icon->BindParts();
        auto& slot = BankActionIcons[static_cast<size_t>(place)] = std::make_unique<XBankActionIcon>();
        slot->SetUIIcon(icon);
        slot->SetLogicData(ActionIcon_Type::ActionIcon_TreasureBank, place);
    }
    itemGrid->Reposition();
}

void XStoreHousePageUI::ShowAll() {
    for (int place = 0; place < cells; ++place)
        ShowCell(place);
    ShowIfEmpty();
}

void XStoreHousePageUI::ShowIfEmpty() {
    SetShown(m_empty, !XTreasureManager::SP().HasSomeItemInTreasureBag());
}

void XStoreHousePageUI::ShowCell(int place) {
    if (place < 0 || place >= cells || !BankActionIcons[static_cast<size_t>(place)])
        return;
    BankActionIcons[static_cast<size_t>(place)]->ShowStored(XTreasureManager::SP().GetItembyPos(place), true);
}

DESCRIBE(XStoreHousePageUI) {
    CHILD(itemGrid).At("Content/Scroll View/Grid").Optional();
    CHILD(itemPrefab).At("Content/Scroll View/ItemPrefab").Optional();
    CHILD(m_takeOut).At("GetOutBtn").Optional();
    CHILD(m_tidy).At("SortOutBtn").Optional();
    CHILD(m_picture).At("bgTexture").Optional();
    CHILD(m_empty).At("Empty").Optional();
}

} // namespace client
