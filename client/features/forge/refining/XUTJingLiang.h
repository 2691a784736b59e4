// The refining page of the forge.
#pragma once

#include "client/features/forge/refining/XUIJingLiang.h"
#include "engine/objects/Routine.h"

namespace client {

class XUTJingLiang : public ForgePage<XUIJingLiang> {
    DESCRIBED(XUTJingLiang, XUTStrengthenPageBase)

public:
    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    void OnItemDataChange(int nBox, int nIndex, const Item& item) override;
    Items GetEquips() override { return GearForList(); }
    bool CheckRedPoint(const Item& item) override;
    void ShowPiece(XEquipItemCell& cell, const XUserItem& item) override;
    std::vector<int> OrderOfMissing(bool wearsAny) override;

protected:
    void OnViewShown() override;

private:
    void JinglianResult(int, Arguments args);
    Routine ResultLogicCoroutine();

    RoutineHandle m_redraw; // after an answer
};

} // namespace client
