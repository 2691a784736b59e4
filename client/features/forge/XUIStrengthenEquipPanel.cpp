#include "client/features/forge/XUIStrengthenEquipPanel.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

constexpr int nothingText = 625002;

} // namespace

// --- The mark of a socket ---

void jewelIcon::initUI(SceneObject* mark) {
    XUIItemBase::initUI(mark);
    FillFromChildren(*this, *mark);
    ShowEmpty(false);
}

void jewelIcon::ShowGem(const std::string& picture) {
    if (!_icon || !_bg || !_lock)
        return;
    _icon->SetEnabled(!picture.empty());
    if (!picture.empty())
        _icon->SetPictureName(picture);
    _lock->SetEnabled(false);
    _bg->SetEnabled(true);
}

void jewelIcon::ShowEmpty(bool isLocked) {
    ShowGem({});
    if (_lock)
        _lock->SetEnabled(isLocked);
}

// --- A cell ---

void XEquipItemCell::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (SceneObject* icon = root->Find("ActionIcon")) {
        ActionIcon = icon->AddComponent<XActionIcon>();
        ActionIcon->BindParts();
    }
    for (size_t i = 0; i < jewelList.size(); ++i) {
        if (SceneObject* mark = jewelListObj ? jewelListObj->Find("Jewel" + std::to_string(i + 1)) : nullptr)
            jewelList[i].initUI(mark);
    }
    SetShown(SelectImg, false);
    SetShown(LockSprite, false);
    m_firstLineHeight = NameLab->Owner().LocalPosition().y;
}

void XEquipItemCell::ShowMissing(const std::string& part) {
    for (const Ref<SceneObject>* mark : {&SelectImg, &flag, &suitShowObj})
        SetShown(*mark, false);
    SetSecondLine("", Color(), false);
    SetShown(NameLab, true);
    SetShown(Root(), true);
    NameLab->SetText(part);
}

void XEquipItemCell::SetSecondLine(const std::string& text, const Color& color, bool isLocked) {
    SetShown(Item_Name2, !text.empty());
    SceneObject& firstLine = NameLab->Owner(); // in the middle when it is the only one
    firstLine.SetLocalPosition({firstLine.LocalPosition().x, text.empty() ? 0 : m_firstLineHeight, 0});
    Item_Name2->SetText(text);
    Item_Name2->SetColor(color);
    SetShown(LockSprite, isLocked);
}

void XEquipItemCell::ShowBlock(const std::string& name, const std::string& below, const std::string& suit) {
    SetShown(NameLab, false);
    SetShown(suitShowObj, true);
    sName->SetText(name);
    sWeartipLab->SetText(below);
    sSuitTypeLab->SetText(suit);
}

// --- The list ---

void XUIStrengthenEquipPanel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    SetShown(CellRoot, false);
    UITools::SetLabel(root, "CommonPanel/Nothing/Label", nothingText);
    rings.Bind(midRound.Get());
    if (effectObj)
        m_StartEffect.Show(*effectObj);
}

void XUIStrengthenEquipPanel::CreateEquipItemCell(size_t count) {
    while (mEquipList.size() > count) {
        mEquipList.back()->Destroy();
        mEquipList.pop_back();
    }
    while (CellRoot && Content && mEquipList.size() < count) {
        SceneObject* cell = Copy(*CellRoot, Content.Get());
        cell->SetName(std::to_string(mEquipList.size()));
        cell->SetActive(true);
        mEquipList.push_back(std::make_unique<XEquipItemCell>());
        mEquipList.back()->OnCreate(cell);
    }
}

void XUIStrengthenEquipPanel::ShowRings(bool isShown) {
    SetShown(midRound, isShown);
    SetShown(effectObj, isShown);
}

void XUIStrengthenEquipPanel::ClickEquipItem(SceneObject*) {
    SendEvent(EEvent::Strengthen_ClickEquipItem);
}

DESCRIBE(jewelIcon) {
    CHILD(_icon).At("Icon");
    CHILD(_lock).At("Lock");
    CHILD(_bg).At("Bg");
}

DESCRIBE(XEquipItemCell) {
    CHILD(NameLab).At("Item_Name1");
    CHILD(Item_Name2);
    CHILD(SelectImg);
    CHILD(LockSprite).At("imageSprite1");
    CHILD(flag);
    CHILD(suitShowObj).At("SuitAndJewel");
    CHILD(jewelListObj).At("SuitAndJewel/JewelGrid");
    CHILD(sName).At("SuitAndJewel/Name");
    CHILD(sWeartipLab).At("SuitAndJewel/WearTipLab");
    CHILD(sSuitTypeLab).At("SuitAndJewel/SuitTypeLab");
}

DESCRIBE(XUIStrengthenEquipPanel) {
    CHILD(CommonPanel);
    CHILD(CellRoot).At("CommonPanel/ItemSell");
    CHILD(ScrollView).At("CommonPanel/Scroll View");
    CHILD(Content).At("CommonPanel/Scroll View/Grid");
    CHILD(midRound).At("CommonPanel/Mid_Round");
    CHILD(effectObj).At("CommonPanel/EffectPoint");
    CHILD(nothing).At("CommonPanel/Nothing");
}

} // namespace client
