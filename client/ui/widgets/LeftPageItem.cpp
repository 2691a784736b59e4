/*
 * Keeps the look of a tab in step with m_isSelected. The base constructor finds the label and the
 * background sprite and hooks up the tap; the derived ones find their extra picture and then show
 * the unselected state. SetSelect stores the state first and then has the pictures and letters
 * redone from it. The setters for names, colours and fonts store their values and redo their part
 * at once, so they may be called before or after a selection.
 */
#include "client/ui/widgets/LeftPageItem.h"

#include "client/ui/Parts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

// --- PageItem ---

PageItem::PageItem(SceneObject* pageItem, int index, const std::string& name) : m_pageItem(pageItem), m_index(index) {
    // Without an object the tab keeps only its index; the methods check their parts before they
    // use them.
    if (!pageItem)
        return;
    if (const SceneObject* label = pageItem->Find("label"))
        m_label = label->GetComponentBelow<Label>(true);
    SetLabelName(name);
    pageItem->SetActive(true);
    m_selectedSprite = pageItem->GetComponent<Sprite>();
    // OnClickItem is virtual, so a tap reaches the override of a derived class, although that
    // class's own constructor has yet to run here.
    OnTap(pageItem, {this, &PageItem::OnClickItem});
}

void PageItem::SetLabelName(const std::string& name) {
    if (m_label)
        m_label->SetText(name);
}

void PageItem::SetLabelColor(const Color& sel, const Color& unsel) {
    mSelColor = sel;
    mNotSelColor = unsel;
    SetLabelColor();
}

void PageItem::SetLabelColor() {
    if (m_label)
        m_label->SetColor(m_isSelected ? mSelColor : mNotSelColor);
}

// --- LeftPageItem ---

LeftPageItem::LeftPageItem(SceneObject* pageItem, int index, const std::string& name)
    : PageItem(pageItem, index, name), m_effectObject(pageItem ? pageItem->Find("sprite") : nullptr) {
    if (m_label)
        m_label->Owner().SetActive(true);
    // While this constructor runs, an override in a further derived class can't be reached, so
    // that class has to make its own first call.
    LeftPageItem::SetSelect(false);
}

void LeftPageItem::SetSelect(bool isSelect) {
    // Must come first: the three calls below read m_isSelected.
    PageItem::SetSelect(isSelect);
    SetLabelColor();
    SetSpriteBg();
    SetLabelFont();
}

void LeftPageItem::SetSpriteBg() {
    if (m_selectedSprite)
        m_selectedSprite->SetPictureName(m_isSelected ? mSelectSpriteName : mUnSelectSpriteName);
    auto* picture = m_effectObject ? m_effectObject->GetComponent<Sprite>() : nullptr;
    if (!picture)
        return;
    // Only SelectIcon decides, for both states. While it is empty, the tab with index 3 shows
    // "Select3" or "Unselect3"; once it is set, the two icon names are used as they are, without
    // the index.
    if (!SelectIcon.empty())
        picture->SetPictureName(m_isSelected ? SelectIcon : UnSelectIcon);
    else
        picture->SetPictureName((m_isSelected ? SelectSprite : UnSelectSprite) + std::to_string(m_index));
}

void LeftPageItem::SetLabelFont() {
    // Both sizes start out equal, so the letters change size only after the overload with two
    // sizes has set different ones.
    if (m_label)
        m_label->SetFontSize(m_isSelected ? mSelFontSize : mUnSelFontSize);
}

void LeftPageItem::SetSpriteName(const std::string& select, const std::string& normal) {
    mSelectSpriteName = select;
    mUnSelectSpriteName = normal;
    SetSpriteBg();
}

void LeftPageItem::SetSelectIcon(const std::string& selecticon, const std::string& unicon) {
    SelectIcon = selecticon;
    UnSelectIcon = unicon;
    SetSpriteBg();
}

void LeftPageItem::SetLabelFont(int selFont, int unSelFont) {
    mSelFontSize = selFont;
    mUnSelFontSize = unSelFont;
    SetLabelFont();
}

void LeftPageItem::Destroy() {
    // The reference is cleared below, so GetPageObject gives null afterwards and a second call
    // does nothing.
    if (m_pageItem)
        m_pageItem->Destroy();
    m_pageItem = nullptr;
}

// --- TopPageItem ---

TopPageItem::TopPageItem(SceneObject* pageItem, int index, const std::string& name, const Vector2& selectedSize,
                         const Vector2& unSelectedSize)
    : PageItem(pageItem, index, name), m_selectedSize(selectedSize), m_unSelctedSize(unSelectedSize) {
    if (const SceneObject* icon = pageItem ? pageItem->Find("icon") : nullptr)
        m_selectedIcon = icon->GetComponentBelow<Sprite>(true);
    TopPageItem::SetSelect(false);
}

void TopPageItem::SetSelect(bool isSelect) {
    PageItem::SetSelect(isSelect);
    // The size goes to the tab's background alone; the icon takes its size from its picture.
    Vector2 size = isSelect ? m_selectedSize : m_unSelctedSize;
    if (m_selectedSprite)
        m_selectedSprite->SetSize(ToInt(size.x), ToInt(size.y));
    SetSpriteBg();
    SetLabelColor();
}

void TopPageItem::SetSpriteBg() {
    if (m_selectedSprite)
        m_selectedSprite->SetPictureName(m_isSelected ? mSelectSpriteName : mUnSelectSpriteName);
    if (!m_selectedIcon)
        return;
    // With the index 2 and the names from the start, this gives "LightBtnIcon2" or
    // "UnLightBtnIcon2".
    m_selectedIcon->SetPictureName((m_isSelected ? mSelectIconName : mUnSelectIconName) + std::to_string(m_index));
    // Has to follow the change of name, so that the size is that of the picture now shown.
    m_selectedIcon->TakeOwnSize();
}

void TopPageItem::SetSpriteName(const std::string& select, const std::string& normal) {
    mSelectSpriteName = select;
    mUnSelectSpriteName = normal;
    SetSpriteBg();
}

void TopPageItem::SetIconName(const std::string& select, const std::string& normal) {
    mSelectIconName = select;
    mUnSelectIconName = normal;
    SetSpriteBg();
}

// --- What scripts know ---

DESCRIBE(PageItem) {
    FIELD(m_isSelected);
    // The name has two overloads, so the signature picks the public one that takes colours.
    OVERLOAD(SetLabelColor, void(PageItem::*)(const Color&, const Color&));
    METHOD(SetLabelName);
    METHOD(OnClickItem);
    METHOD(SetSelect);
}

DESCRIBE(LeftPageItem) {
    // PageItem offers scripts no constructor, since its own is protected; they make one of the
    // derived kinds.
    self.Constructor<SceneObject*, int, const std::string&>();
    METHOD(SetSpriteName);
    METHOD(SetSelectIcon);
    OVERLOAD(SetLabelFont, void(LeftPageItem::*)(int, int));
    METHOD(GetPageObject);
    METHOD(Destroy);
}

DESCRIBE(TopPageItem) {
    self.Constructor<SceneObject*, int, const std::string&, const Vector2&, const Vector2&>();
    METHOD(SetSpriteName);
    METHOD(SetIconName);
}

} // namespace client
