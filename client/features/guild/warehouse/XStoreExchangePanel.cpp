/*
 * Lets the player type how many pieces of one thing he wants for his contribution and sends the
 * request. refreshInfo picks the thing; before that _cfgItem is null, and Press and Exchange do
 * nothing. Press works out the new count from each key, cuts it to Affordable and hands it to
 * Show, which stores it and writes count and cost. Exchange checks the contribution once more
 * before it sends.
 */
#include "client/features/guild/warehouse/XStoreExchangePanel.h"

#include <algorithm>

#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "core/EPD.h"
#include "protocol/Guild.h"

namespace client {

namespace {

constexpr int tooManyText = 14490, tooLittleText = 11373;
// Limits only the count that refreshInfo proposes. With the keys the player can go as high as his
// contribution allows.
constexpr int mostAtFirst = 99;
constexpr uint8_t exchange = 2; // what is done with the warehouse

int Contribution() {
    return ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP);
}

} // namespace

void XStoreExchangePanel::initUI(SceneObject* panel) {
    XUIItemBase::initUI(panel);
    FillFromChildren(*this, *panel);
    UITools::SetLabels(panel, {{"Logo", 14387},
                               {"Cost", 14388},
                               {"ExchangeNum/Label", 14389},
                               {"CostNum/Label", 14397},
                               {"ExChangeBtn/Label", 3329},
                               {"Label", 14390},
                               {"MyScore/Label", 14093}});
    OnTap(_closeBtn, {this, [this] { setActive(false); }});
    OnTap(_exchangeBtn, {this, &XStoreExchangePanel::Exchange});
    if (!m_keys)
        return;
    // The name of the tapped object is what Press reads, so the layout decides by its names which
    // key does what.
    for (SceneObject* key : m_keys->Children())
        OnTap(key, {this, [this](SceneObject* tapped) { Press(tapped->Name()); }});
}

void XStoreExchangePanel::refreshInfo(int goodId) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(goodId);
    // An unknown id changes nothing: the panel stays as it was, with its earlier thing if it had
    // one.
    if (!row)
        return;
    _cfgItem = row;
    setActive(true);
    setContributeValue();
    Write(_goodNameLab, ItemFunc::GetItemQualityName(*row, ""));
    Write(_goodCostLab, UITools::Sum(row->ContributeBuy()));
    if (_goodIcon)
        XUIDynamicAtlas::SP().SetSprite(_goodIcon.Get(), static_cast<int>(row->IconAtlasID()),
                                        std::string(row->IconID()), false, Callback<void()>());
    if (_goodQuality)
        _goodQuality->SetPictureName("QualityBack" + std::to_string(row->QualityLevel()));
    // Needs _cfgItem, set above. With a contribution of 5000 and a price of 20 he could afford 250
    // and sees 99; at a price of 100 he sees 50.
    Show(std::min(Affordable(), mostAtFirst));
}

void XStoreExchangePanel::setContributeValue() {
    Write(_myScoreLab, std::to_string(Contribution()));
}

int XStoreExchangePanel::Affordable() const {
    // A price of 0 gives 0 instead of a division by zero, and a negative contribution gives 0,
    // too. 1050 at a price of 100 is 10; the rest is dropped.
    return _cfgItem && _cfgItem->ContributeBuy() > 0 ? std::max(0, Contribution() / _cfgItem->ContributeBuy()) : 0;
}

void XStoreExchangePanel::Show(int count) {
    m_count = count;
    Write(_exchangeNumLab, std::to_string(count));
    // Multiplied in 64 bits, because count times price can exceed an int. The callers see to it
    // that _cfgItem is set.
    Write(_exchangeCostNumLab, UITools::Sum(static_cast<uint64_t>(count) * _cfgItem->ContributeBuy()));
}

// Digits, "C" to clear and "D" to delete.
void XStoreExchangePanel::Press(const std::string& key) {
    if (!_cfgItem)
        return;
    int affordable = Affordable();
    if (key == "C")
        return Show(0);
    // Dividing by ten drops the last digit: 125 becomes 12. The limit is applied here as well,
    // since the contribution may have fallen since the last key.
    if (key == "D")
        return Show(std::min(m_count / 10, affordable));
    bool isDigit = key.size() == 1 && key[0] >= '0' && key[0] <= '9';
    // In 64 bits, as ten times the count can exceed an int. With 12 shown, the key "5" gives 125;
    // if he can afford 100, he gets the notice and 100 is shown.
    int64_t count = int64_t{m_count} * 10 + (isDigit ? key[0] - '0' : 0);
    if (count > affordable)
        Tell(ENotice_Type::ENoitce_Type_CenterTip, tooManyText);
    Show(static_cast<int>(std::min<int64_t>(count, affordable)));
}

void XStoreExchangePanel::Exchange(SceneObject*) {
    if (!_cfgItem)
        return;
    // The contribution may have shrunk since the count was shown. A count of 0 passes this test
    // but sends nothing below.
    if (Contribution() < int64_t{m_count} * _cfgItem->ContributeBuy())
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, tooLittleText);
    // The thing is named by the index of its table row, put into the field that holds a series
    // number when XStore destroys things.
    const CGuildRemoveItemToBag::data_t wanted[] = {{.series = _cfgItem->Index(), .num = m_count}};
    if (m_count > 0)
        GuildFunction::RemoveItemToBag(exchange, wanted);
}

DESCRIBE(XStoreExchangePanel) {
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(_exchangeBtn).At("ExChangeBtn");
    CHILD(m_keys).At("keybord/Grid");
    CHILD(_exchangeNumLab).At("ExchangeNum/NumLab");
    CHILD(_exchangeCostNumLab).At("CostNum/Num");
    CHILD(_myScoreLab).At("MyScore/Num");
    CHILD(_goodNameLab).At("Name");
    CHILD(_goodCostLab).At("Cost/Label");
    CHILD(_goodIcon).At("Item/imageSprite");
    CHILD(_goodQuality).At("Item/wupinkuang");
}

} // namespace client
