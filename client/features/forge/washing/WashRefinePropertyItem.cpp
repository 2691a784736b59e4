#include "client/features/forge/washing/WashRefinePropertyItem.h"

#include <cmath>

#include "client/core/ask/GameText.h"
#include "client/features/forge/PageParts.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/WashGrades.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

enum Text { closed = 13053, slotNumber = 13054, unwashed = 13058 };
constexpr int openAndEmpty = 1; // an attribute without a value
constexpr Color light{240 / 255.0f, 230 / 255.0f, 220 / 255.0f, 1}, green{0, 1, 0, 1}, red{1, 0, 0, 1};

// The place of an attribute among those that washing can bring: the last one, or the first place of all.
int PlaceOf(const XCfgWashRefine& rules, int type) {
    auto types = rules.AttrTypes();
    for (size_t i = types.size(); i-- > 0;) {
        if (types[i] == type)
            return static_cast<int>(i);
    }
    return 0;
}

} // namespace

void WashRefinePropertyItem::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
    OnTap(_openBtn, {this, &WashRefinePropertyItem::onOpenBtnClick});
    OnTap(_selectBtn, {this, &WashRefinePropertyItem::onSelectBtnClick});
}

void WashRefinePropertyItem::setData(const XCfgWashRefine& rules, int type, int value, int slot) {
    _Type = 0;
    index = slot;
    gameObject->SetName(std::to_string(slot + 1));
    if (value == 0) {
        if (type == openAndEmpty)
            ShowEmpty(unwashed, green, false);
        else if (type == 0)
            ShowEmpty(closed, red, true);
        return;
    }
    const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(type);
    if (!attribute)
        return;
    int place = PlaceOf(rules, type);
    WashGrade grade = WashGrade::Of(&rules, place, value);
    _Type = grade.grade;
    auto share = [](int part) { return static_cast<float>(part) / 255; };
    Color color(share(grade.red), share(grade.green), share(grade.blue), 1);
    _openBtn->SetActive(false);
    _selectBtn->Owner().SetActive(true);
    _name->SetText(std::string(attribute->bufftypeName()) + ":");
    _name->SetColor(color);
    _value->SetText(FormatText("+{0}({1}-{2})", PercentShow(*attribute, value), PercentShow(*attribute, grade.least),
                               PercentShow(*attribute, rules.AttrValuesMax()[static_cast<size_t>(place)])));
    _value->SetColor(color);
}

void WashRefinePropertyItem::ShowEmpty(int state, const Color& color, bool isClosed) {
    _openBtn->SetActive(isClosed);
    _selectBtn->Owner().SetActive(false);
    _name->SetText(XStringManager::SP().Format(slotNumber, index + 1));
    _name->SetColor(light);
    _value->SetText(ask::text(state));
    _value->SetColor(color);
}

void WashRefinePropertyItem::ShowKept(bool isKept, bool canBeKept) {
    _selectBtn->SetOn(isKept);
    if (!canBeKept)
        _selectBtn->Owner().SetActive(false);
}

// With one decimal place, a half going to the even digit.
std::string WashRefinePropertyItem::PercentShow(const XCfgAttrID& attribute, int value) {
    constexpr int tenths = 10; // of a percent, in which shares of 10,000 count
    if (attribute.PercentShow() == 0)
        return std::to_string(value);
    return NumberToText(std::nearbyint(static_cast<double>(value) / tenths) / tenths) + "%";
}

DESCRIBE(WashRefinePropertyItem) {
    CHILD(_openBtn).At("Openbtn");
    CHILD(_name).At("desc");
    CHILD(_value).At("Value");
    CHILD(_selectBtn).At("Check");
}

} // namespace client
