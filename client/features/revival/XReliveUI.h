// What a fallen player sees: who was better, and two ways to get up. The server decides whether he can pay.
#pragma once

#include <optional>
#include <string>

#include "client/presentation/effects/X3dEffect.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XReliveUI : public XUIBaseLogic {
    DESCRIBED(XReliveUI, XUIBaseLogic)

public:
    static constexpr uint32_t ReliveEffectId = 22550;

    bool Init() override;
    void Show() override;
    void Hide() override;

    void OnClickExitBtn(SceneObject*);
    void OnClickReviveBtn(SceneObject*);

    // --- An offer. Each sets all anew. ---
    // 0 is the profession of monsters.
    void SetKillerName(const std::string& strName, uint8_t KillerProFession);
    void StartReviveCountdown(uint16_t reviveTime);
    // `count` things or so much yuanbao. With `bCanAlwaysMoneyRelife` there is no limit, and with `DieBuff` no way out.
    // Begins an automatic revival if the player's settings say so and he can pay. One that has begun goes on.
    void SetReviveCostShow(uint16_t itemid, uint16_t count, uint16_t yuanbao, uint16_t relivecount,
                           bool bCanAlwaysMoneyRelife, bool DieBuff);
    void StopAutoReLife();

private:
    void ReviveCountDown();
    void AutoReLife();
    bool ShowPrice(uint16_t itemid, uint16_t count, uint16_t yuanbao); // false when he can't pay it
    void Gild(bool isHere);                                            // the button for that way
    void AddEffect();
    void RemoveEffect();
    void EffectLoadedHandle(X3dEffect* effect);

    Ref<Button> ExitFubenBtn, ReviveHereBtn;
    Ref<Label> KillerTips, ReviveCountdown, ReviveCost, ReviveCount, Revivelabel, revivetips;
    Ref<Label> anniuhong_label, anniulv_label, m_title, m_countTitle;
    Ref<Sprite> ReviveCostIcon, m_itemIcon, PlayerIcon, EnemyIcon;
    Ref<SceneObject> Enemybg;
    Ref<X3dEffect> m_effect;
    Color m_countColor;              // as long as there are some left
    Color m_plainColor, m_goldColor; // of the words on the buttons
    int m_reviveTime = 0;
    std::optional<int> m_AutoReviveTime; // none: he chooses himself
};

} // namespace client
