/*
 * Turns a list of objects into choices, of which the chosen one gets the pressed picture and a
 * bright label. OnCreate records the picture and label colour each entry came with, and Show puts
 * them back when the entry is no longer chosen. Taps and CurrentSelect go through OnSelect, which
 * tells mModify; Select changes the same state silently.
 */
#include "client/ui/widgets/helpers/UISpriteGroup.h"

#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

const Color g_selectedColor{248 / 255.0f, 240 / 255.0f, 226 / 255.0f, 1};

} // namespace

void UISpriteGroup::OnCreate() {
    for (const Ref<SceneObject>& root : m_GOArray) {
        // Taken before the entry is added, so it is the entry's own index. Empty roots keep a
        // blank entry, and indexes match m_GOArray.
        int index = Count();
        SingleSprite& entry = m_SpriteList.emplace_back();
        if (!root)
            continue;
        entry.m_Sprite = root->GetComponentBelow<Sprite>(true);
        entry.m_Label = root->GetComponentBelow<Label>(true);
        if (entry.m_Label)
            entry.m_OrignalColor = entry.m_Label->GetColor();
        if (!entry.m_Sprite)
            continue;
        // Read before any entry is shown as chosen, or the pressed picture would be kept as its
        // own.
        entry.m_OldSpriteName = entry.m_Sprite->PictureName();
        TouchListener::Of(entry.m_Sprite->Owner())
            .onClick.Add(Callback<void(SceneObject*)>(this, [this, index](SceneObject*) { OnSelect(index); }));
    }
    SetSelect(0, true);
}

const UISpriteGroup::SingleSprite* UISpriteGroup::Find(int index) const {
    return index >= 0 && index < Count() ? &m_SpriteList[static_cast<size_t>(index)] : nullptr;
}

void UISpriteGroup::Show(const SingleSprite& entry, bool isSelected) const {
    if (entry.m_Sprite)
        entry.m_Sprite->SetPictureName(isSelected ? m_PressSpriteName : entry.m_OldSpriteName);
    if (entry.m_Label)
        entry.m_Label->SetColor(isSelected ? g_selectedColor : entry.m_OrignalColor);
}

void UISpriteGroup::SetCurrentSelect(int index) {
    if (Find(index))
        OnSelect(index);
}

void UISpriteGroup::OnSelect(int index) {
    for (int i = 0; i < Count(); ++i)
        SetSelect(i, i == index);
    // Set before the call, so that a listener that reads CurrentSelect gets the new index.
    m_nCurrentSelect = index;
    mModify(index);
}

void UISpriteGroup::Select(int index) {
    // Too large an index leaves the choice as it is. A negative one passes, matches no entry and
    // so clears them all.
    if (index >= Count())
        return;
    for (int i = 0; i < Count(); ++i)
        SetSelect(i, i == index);
    m_nCurrentSelect = index;
}

void UISpriteGroup::SetSelect(int index, bool isSelected) {
    if (const SingleSprite* entry = Find(index))
        Show(*entry, isSelected);
}

Sprite* UISpriteGroup::GetSprite(int index) const {
    const SingleSprite* entry = Find(index);
    return entry ? entry->m_Sprite.Get() : nullptr;
}

void UISpriteGroup::SetVisible(int count) {
    for (size_t i = 0; i < m_GOArray.size(); ++i) {
        // With a count of 2, entries 0 and 1 are shown and the rest hidden; 0 or less hides all.
        if (m_GOArray[i])
            m_GOArray[i]->SetActive(static_cast<int>(i) < count);
    }
}

void UISpriteGroup::SetText(int index, const std::string& text) {
    if (const SingleSprite* entry = Find(index); entry && entry->m_Label)
        entry->m_Label->SetText(text);
}

DESCRIBE(UISpriteGroup) {
    FIELD(m_GOArray);
    FIELD(m_PressSpriteName);
    FIELD(mModify);
    PROPERTY(CurrentSelect, CurrentSelect, SetCurrentSelect);
    METHOD(OnSelect);
    METHOD(Select);
    METHOD(ReSet);
    METHOD(SetSelect);
    METHOD(GetSprite);
    METHOD(SetVisible);
    METHOD(SetText);
}

} // namespace client
