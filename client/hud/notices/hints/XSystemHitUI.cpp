#include "client/hud/notices/hints/XSystemHitUI.h"

#include <cmath>

#include "client/core/ask/Places.h"
#include "client/hud/boards/FlyingNumber.h"
#include "client/tables/XStringManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr int levelOfPower = 38; // game parameter
constexpr int waveText = 11479;

constexpr double powerCounts = 1.5, powerStays = 2; // seconds

constexpr struct {
    int attribute;
    const char* picture;
} gains[] = {
    {EPD::PROP_CREATURE_PHYSICAL_ATTACK_MAX, "attack"},
    {EPD::PROP_CREATURE_PYSICAL_DEFENCE_MAX, "defense"},
    {EPD::PROP_CREATURE_MAXHP, "live"},
    {EPD::PROP_CREATURE_MP, "magic"},
    {EPD::PROP_CREATURE_HITVALUE, "attack1"},
    {EPD::PROP_CREATURE_DODVALUE, "hide"},
};

// The template says how it comes and goes.
void Announce(Label* label, const std::string& text) {
    if (!label)
        return;
    label->SetText(text);
    label->Owner().SetActive(true);
    for (Tween* tween : label->Owner().GetComponentsBelow<Tween>(true))
        tween->Restart();
}

} // namespace

bool XSystemHitUI::Init() {
    XUIBaseLogic::Init();
    const std::pair<TipWidget*, const char*> tips[] = {{&SystemTip, "systemtip"},
                                                       {&ResMoneyTip, "resMoney"},
                                                       {&ResExpTip, "resExp"},
                                                       {&WorldTip, "worldtip"},
                                                       {&CustomPosTip, "resCustomPosTip"}};
    for (const auto& [tip, name] : tips) {
        if (SceneObject* root = Owner().Find(name))
            tip->Init(*root);
    }
    FlyingNumber::Prepare(PropertyValue.Get());
    return true;
}

void XSystemHitUI::OnFrame() {
    if (ask::isLoadingScene())
        return;
    ShowGains();
    UpdatePower();
    for (TipWidget* tip :
         std::initializer_list<TipWidget*>{&ResMoneyTip, &WorldTip, &SystemTip, &ResExpTip, &CustomPosTip})
        tip->UpdateTip();
}

// --- What makes him stronger ---

void XSystemHitUI::PowerValueChange(int64_t now, int64_t before) {
    const XCfgGameParam* least = XCfgGameParamMgr::SP().GetConfig(levelOfPower);
    if (!PowerValueLabel || (least && XMainPlayer::Get()->Level() < static_cast<int>(least->Value())))
        return;
    m_newPower += now - before;
    ShowGains();
}

void XSystemHitUI::UpdatePower() {
    if (!PowerValueLabel || !PowerValueLabel->IsActive())
        return;
    double passed = Frame::Time() - m_powerStart;
    if (XUIManager::SP().IsAnyOpen()) {
        if (passed < powerCounts) // nobody has read it yet
            m_newPower += m_powerGain;
        return PowerValueLabel->SetActive(false);
    }
    double share = std::min(passed / powerCounts, 1.0);
    m_power->SetText(std::to_string(static_cast<int64_t>(static_cast<double>(m_powerGain) * share)));
    UPSign->SetLocalPosition({m_power->Width(), UPSign->LocalPosition().y, 0});
    if (passed > powerCounts + powerStays)
        PowerValueLabel->SetActive(false);
}

void XSystemHitUI::PropertyValueChange(const XDynamicAttrMgr& changes) {
    for (const auto& [attribute, picture] : gains) {
        if (changes.Has(attribute))
            m_newPoints[attribute] += XMainPlayer::Get()->Gained(attribute);
    }
    ShowGains();
}

void XSystemHitUI::ShowGains() {
    if ((m_newPower == 0 && m_newPoints.empty()) || XUIManager::SP().IsAnyOpen())
        return;
    if (int64_t power = std::exchange(m_newPower, 0); power > 0) {
        m_powerGain = power;
        m_powerStart = Frame::Time();
        PowerValueLabel->SetActive(true);
        UpdatePower();
    }
    int place = 0;
    std::map<int, int> points = std::exchange(m_newPoints, {});
    for (const auto& [attribute, picture] : gains) {
        if (points[attribute] > 0)
            ShowGain(picture, points[attribute], place++);
    }
}

// They fly up beside the player, one below the other, and leave one after the other.
void XSystemHitUI::ShowGain(const char* picture, int points, int place) {
    FlyingNumber made(PropertyValue.Get());
    SceneObject* item = made ? &*made : nullptr;
    auto* sprite = item ? item->GetComponentBelow<Sprite>(true) : nullptr;
    auto* label = item ? item->GetComponentBelow<Label>(true) : nullptr;
    if (!sprite || !label)
        return;
    sprite->SetPictureName(picture);
    label->SetText("+" + std::to_string(points));
    item->SetActive(true);

    constexpr float flight = 0.5f, slide = 0.8f, fade = 0.5f, between = 0.5f;
    auto* rise = item->GetOrAddComponent<PositionTween>();
    rise->from = {-291, -71, 0};
    rise->to = {-321, 180 - 40 * place, 0};
    rise->duration = flight;
    rise->onFinished.Set({item, [item, sprite, delay = between * static_cast<float>(place + 1)](Tween*) {
                              auto* aside = sprite->Owner().GetOrAddComponent<PositionTween>();
                              aside->to = {200, 0, 0};
                              aside->duration = slide;
                              aside->delay = delay;
                              aside->Restart();
                              auto* away = item->GetOrAddComponent<AlphaTween>();
                              away->from = 1;
                              away->to = 0;
                              away->duration = fade;
                              away->delay = delay;
                              away->onFinished.Set({item, [item](Tween*) { FlyingNumber::GiveBack(*item); }});
                              away->Restart();
                          }});
    rise->Restart();
}

// --- What comes ---

void XSystemHitUI::ShowBossTip(const std::string& text, float seconds) {
    if (auto* fade = BossTips ? BossTips->GetComponent<AlphaTween>() : nullptr)
        fade->duration = std::max(1.0f, std::nearbyint(seconds)); // also a quick one can be read
    Announce(BossTips.Get(), text);
}

void XSystemHitUI::ShowMonsterBatch(int batch) {
    Announce(MonsterBatch.Get(), XStringManager::SP().Format(waveText, batch));
}

DESCRIBE(XSystemHitUI) {
    CHILD(BossTips);
    CHILD(MonsterBatch);
    CHILD(PowerValueLabel);
    CHILD(m_power).At("PowerValueLabel/bg/label");
    CHILD(UPSign).At("PowerValueLabel/bg/label/UPSign");
    CHILD(PropertyValue);
}

} // namespace client
