// What there is to know of a title: what it adds, how long it lasts, and how to get it, or the card that grants it.
#pragma once

#include <memory>

#include "client/items/XUserItem.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgTitle.h"

namespace client {

class TitleTips : public XUIBase {
    DESCRIBED(TitleTips, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void ShowTitle(const XCfgTitle& title);
    void Hide() override;
    void Breathe();

private:
    void ShowTime(const XCfgTitle& title);
    void ShowTimeLeft();
    void ShowAttributes(const XCfgTitle& title);
    void UseItem(SceneObject*);

    Ref<Label> TipsTitle, GetWay, UserTime;
    Ref<Sprite> Icon;
    Ref<SceneObject> prop, Close, Btn;
    Ref<Grid> m_grid;
    std::shared_ptr<XUserItem> item; // the card; none if he has none
    int m_counted = 0;               // the title whose time is counted down; 0 is none
    double m_nextCount = 0;
};

} // namespace client
