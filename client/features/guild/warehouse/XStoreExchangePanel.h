// Exchanges the player's contribution for one of the things that his guild always offers. He types how many.
#pragma once

#include <string>

#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgItem.h"

namespace client {

class XStoreExchangePanel : public XUIItemBase {
    DESCRIBED(XStoreExchangePanel, XUIItemBase)

public:
    void initUI(SceneObject* panel) override;
    void refreshInfo(int goodId); // shows it, with as many as he can afford
    void setContributeValue();

private:
    int Affordable() const;
    void Show(int count);
    void Press(const std::string& key);
    void Exchange(SceneObject*);

    Ref<SceneObject> _closeBtn, _exchangeBtn, m_keys;
    Ref<Label> _exchangeNumLab, _exchangeCostNumLab, _myScoreLab, _goodNameLab, _goodCostLab;
    Ref<Sprite> _goodIcon, _goodQuality;
    const XCfgItem* _cfgItem = nullptr;
    int m_count = 0;
};

} // namespace client
