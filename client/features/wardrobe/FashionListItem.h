// A look in the wardrobe's list: whether he owns and wears it, and how often its thing has been used.
#pragma once

#include "client/features/wardrobe/Looks.h"
#include "client/slots/XActionIcon.h"
#include "client/ui/Parts.h"
#include "client/ui/XUIBase.h"

namespace client {

class FashionListItem : public XUIBase {
    DESCRIBED(FashionListItem, XUIBase)

public:
    Callback<void(FashionListItem* item)> onClick; // anywhere on it

    void OnCreate(SceneObject* root) override;
    // `useful`: what in his bag would make looks better.
    void SetLook(const XCfgAlmirah& row, const Looks::Items& useful);
    void SetChosen(bool isChosen) { SetShown(m_selectImg, isChosen); }

    const XCfgAlmirah& Row() const { return *m_row; }
    uint32_t Key() const { return Looks::KeyOf(*m_row); }

private:
    void OnClickItem(SceneObject*) { onClick(this); }

    const XCfgAlmirah* m_row = nullptr;
    Ref<XActionIcon> m_icon;
    Ref<SceneObject> m_actionIcon, m_selectImg, m_putInSign, m_redPoint;
    Ref<Label> m_usedLabel, m_nameLabel;
};

} // namespace client
