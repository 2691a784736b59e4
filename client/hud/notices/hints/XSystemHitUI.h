// What shows in passing over everything else: short texts, what makes the player stronger, what a boss is about to do,
// and which wave of monsters comes. What makes him stronger waits until no window is open, and what he has lost again
// by then doesn't show.
#pragma once

#include <map>

#include "client/hud/notices/hints/TipWidget.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XDynamicAttrMgr;

class XSystemHitUI : public XUIBaseLogic {
    DESCRIBED(XSystemHitUI, XUIBaseLogic)

public:
    SystemTipNewWidget SystemTip{1};
    SystemTipWidget ResMoneyTip{4};
    TipWidget ResExpTip{3, 1.5f, 0.35f};
    WorldTipWidget WorldTip{1, 3, 0.26f};
    CustomPosTipWidget CustomPosTip{4};

    bool Init() override;
    void OnFrame() override;

    // Counts up to the gain. Beginners are spared it.
    void PowerValueChange(int64_t now, int64_t before);
    void PropertyValueChange(const XDynamicAttrMgr& changes);
    void ShowBossTip(const std::string& text, float seconds);
    void ShowMonsterBatch(int batch);

private:
    void ShowGains();
    void UpdatePower();
    void ShowGain(const char* picture, int points, int place);

    Ref<Label> BossTips, MonsterBatch;
    Ref<SceneObject> PowerValueLabel, PropertyValue;
    Ref<Label> m_power;
    Ref<SceneObject> UPSign;
    int64_t m_newPower = 0;         // not shown yet; below zero he has lost more
    std::map<int, int> m_newPoints; // the same, by attribute
    int64_t m_powerGain = 0;
    double m_powerStart = 0; // by the game's clock
};

} // namespace client
