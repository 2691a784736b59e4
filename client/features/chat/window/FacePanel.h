// The faces to choose from. Their cells fill one after the other, so that the window opens at once.
#pragma once

#include "client/ui/XUIBase.h"
#include "engine/objects/Routine.h"

namespace client {

class FacePanel : public XUIBase {
    DESCRIBED(FacePanel, XUIBase)

public:
    Callback<void(const std::string& code)> onChoose; // "#smile"

    void OnCreate(SceneObject* root) override;
    void Toggle() { SetShow(!m_root->IsActive()); }
    Routine Fill(); // goes on where it was stopped
    void FillAll();

private:
    static constexpr int mostCells = 50;

    static int CellCount();
    void FillCell(int index);

    Ref<SceneObject> m_cells, m_outside;
    int m_filled = 0;
};

} // namespace client
