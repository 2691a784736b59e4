// Encouragement for sale inside a dungeon: the player chooses one of two offers, the first for coins and the second for
// yuanbao, and buys it as often as the server lets him.
#pragma once

#include <array>

#include "client/ui/XUIBase.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgFightEncourge.h"

namespace client {

class NewFightEncourgeItem : public XUIItemBase {
    DESCRIBED(NewFightEncourgeItem, XUIItemBase)

public:
    void initUI(SceneObject* transform) override;
    void UpdateInfo(const XCfgFightEncourge* encourgeConf, uint8_t isTop);
    // Buys it, or says why not.
    void Confirm() const;

    // Off for what can't be bought any more.
    bool IsBuyable() const { return m_toggle->GetComponent<Collider>()->IsEnabled(); }
    Toggle& Choice() const { return *m_toggle; }

private:
    void Buy() const;

    Ref<Label> m_nameLabel, m_numLabel;
    Ref<Toggle> m_toggle;
    const XCfgFightEncourge* m_fightEncourgeConf = nullptr;
};

class XFightEncourgeUI : public XUIBaseLogic {
    DESCRIBED(XFightEncourgeUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;

    // As the server offers them now. What he has chosen stays.
    void ShowItemList();
    // In percent.
    static int getTotalInc(const XCfgFightEncourge& encourge, uint8_t isTop);

private:
    void OnclickFightBtn(SceneObject*);
    void Exit(SceneObject*);

    Ref<Label> m_TotalIncLabel, m_EveryIncLabel;
    Ref<SceneObject> m_yes, m_close, m_closeSign, m_gold, m_diamond;
    std::array<NewFightEncourgeItem, 2> m_newfightEncourgeList;
};

} // namespace client
