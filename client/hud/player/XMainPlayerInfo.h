// The player himself in the corner of the main screen: name, level, money, power, and two lines of notices, one that
// runs by and one that fades. Hit points and mana are put there by the game's scripts.
#pragma once

#include "client/core/time/TimeCalc.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XMainPlayerInfo : public XUIBaseLogic {
    DESCRIBED(XMainPlayerInfo, XUIBaseLogic)

public:
    static constexpr float NOTICE_MOVE_SPEED = 50; // units in a second
    static constexpr float CLIP_DIST = 400;        // how long the line is on which notices run
    static constexpr float MID_NOTICE_TIME = 4;    // seconds until it fades

    Ref<Label> Name, Level, Gold, Silver, BattleValue;
    Ref<ProgressBar> Health; // his power
    Ref<SceneObject> SpriteFood, BtnAddHealth;
    Ref<Label> CommonTips; // what that button is for, as long as a finger rests on it
    Ref<Sprite> SpriteVIP;
    Ref<Label> LabelNotice; // each notice that runs is a copy of it
    Ref<Label> LabelSystemMidNotice;

    bool Init() override;
    void OnFrame() override;

    void SetName(const std::string& name) { Name->SetText(name); }
    void SetLevel(int level) { Level->SetText(std::to_string(level)); }
    // These flash when they change.
    void SetGold(int64_t amount) { ShowMoney(Gold.Get(), m_gold, amount); }
    void SetSilver(int64_t amount) { ShowMoney(Silver.Get(), m_silver, amount); }
    void SetHealth(float share) { Health->SetValue(share); }
    void SetVIPLevel(uint32_t level);
    void SetBattleValue(uint32_t value) { BattleValue->SetText(std::to_string(value)); }
    void SetEatFoodCount(uint32_t count);

    // Runs by from right to left. Notice_SystemTopFinish comes when there is room for the next one.
    void NoticeAnim(const std::string& content);
    // Stays a while and fades, then comes Notice_SystemMidFinish.
    void MidNoticeAnim(const std::string& content);

private:
    static void ShowMoney(Label* label, std::optional<int64_t>& shown, int64_t amount);
    void HoverAddHealth(SceneObject* button, bool isOver);
    void NoticeFinish();
    void MidNoticeFinish();
    void MidNoticeAlphaFinish();

    std::optional<int64_t> m_gold, m_silver;
    TimeCalc mTimeCalc; // until the middle notice fades
};

class XUTMainPlayerInfo : public Controller<XMainPlayerInfo> {
    DESCRIBED(XUTMainPlayerInfo, XUICtrlTemplate)

public:
    void OnShow() override;
    void OnHide() override;

    void SendSystemTopNotice(const std::string& content);
    void SendSystemMidNotice(const std::string& content, bool isNeedCut);

private:
    void OnChanged(int evt, Arguments args);
    void Refresh();
};

} // namespace client
