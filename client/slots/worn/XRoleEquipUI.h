// What the player wears, shown in twelve cells: one for each kind of gear. An empty one shows what belongs there.
#pragma once

#include <array>

#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBase.h"

namespace client {

class XRoleEquipUI : public XUIBase {
    DESCRIBED(XRoleEquipUI, XUIBase)

public:
    static constexpr int PropEquipCount = 12;
    static constexpr int PropGridCount = 10; // of them stand in the grid; the template has a place for each other one

    struct XEquipCell {
        Ref<XActionIcon> ActionIcon; // none where the template has no place
        Ref<Sprite> CellBg;          // lights the cells of both weapons
    };

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void ReSetItemShow();

    XActionIcon* Icon(int cell) const { return EquipCells[static_cast<size_t>(cell)].ActionIcon.Get(); }

private:
    void MakeCell(int cell, SceneObject* object);

    std::array<XEquipCell, PropEquipCount> EquipCells;
    Ref<SceneObject> EquipCell, Equipnode;
};

} // namespace client
