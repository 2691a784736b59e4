// A slot of the washing page: closed with a button that opens it, open and empty, or with what washing has brought.
#pragma once

#include "client/items/XItemManager.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgWashRefine.h"

namespace client {

class WashRefinePropertyItem : public XUIItemBase {
    DESCRIBED(WashRefinePropertyItem, XUIItemBase)

public:
    int index = 0; // which slot, from 0 on
    Callback<void(int slot, bool isKept)> onSelClick;
    Callback<void()> OpenClick;

    void initUI(SceneObject* row) override;
    void setData(const XCfgWashRefine& rules, int type, int value, int slot);
    void ShowKept(bool isKept, bool canBeKept); // by the next washes
    int Grade() const { return _Type; }         // 1 to 5 of a value; 0 is none

    static std::string PercentShow(const XCfgAttrID& attribute, int value);

private:
    void ShowEmpty(int state, const Color& color, bool isClosed);
    void onOpenBtnClick(SceneObject*) { OpenClick(); }
    void onSelectBtnClick(SceneObject*) { onSelClick(index, _selectBtn->IsOn()); }

    Ref<SceneObject> _openBtn;
    Ref<Label> _name, _value;
    Ref<Toggle> _selectBtn;
    int _Type = 0;
};

} // namespace client
