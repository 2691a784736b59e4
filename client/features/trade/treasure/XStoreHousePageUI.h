// The storehouse, where all finds wait. A tap takes one of them into the bag.
#pragma once

#include <array>
#include <memory>

#include "client/slots/BagSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XStoreHousePageUI : public XUIBase {
    DESCRIBED(XStoreHousePageUI, XUIBase)

public:
    static constexpr int cells = 120; // what lies behind them comes to light once others are gone

    void OnCreate(SceneObject* root) override;
    void Show() override; // the first time it makes its cells

    void ShowAll();
    void ShowCell(int place);
    void ShowIfEmpty();

private:
    void MakeCells();

    Ref<Layout> itemGrid;
    Ref<SceneObject> itemPrefab, m_takeOut, m_tidy;
    Ref<TextureWidget> m_picture;
    Ref<SceneObject> m_empty;                                            // says so
    std::array<std::unique_ptr<XBankActionIcon>, cells> BankActionIcons; // none before it was seen
};

} // namespace client
