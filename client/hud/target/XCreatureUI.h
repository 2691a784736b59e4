// Whom the player fights, above the world. The hit points of a boss lie in layers: the bar shows the uppermost one,
// the next shines through where it is gone, and what a blow took slides away between them.
#pragma once

#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

enum class HeadType { Monster, Actor, Boss, Humanoid };

class XCreatureUI : public XUIBaseLogic {
    DESCRIBED(XCreatureUI, XUIBaseLogic)

public:
    static constexpr int64_t usualLayer = 100000; // hit points

    bool Init() override;
    void Hide() override;

    // Outside the tower, plain monsters aren't shown, and people without their hit points.
    void SwitchHeadType(HeadType type);
    void SetTargetHP(int64_t hp, int64_t maxHp);
    void SetActorMP(int mp, int maxMp);
    // `code` is the class whose sign is shown; others leave the last one.
    void SetMonsterInfo(const std::string& name, int level, int code);

    // --- Bosses ---
    int64_t PerHpNumber() const { return m_perHpNumber; } // hit points in a layer
    void SetPerHpNumber(int64_t hp) { m_perHpNumber = hp > 0 ? hp : usualLayer; }
    void SetBossData(const std::string& name, int level, int64_t hp, int64_t maxHp);
    void SetBossHp(int64_t hp, int64_t maxHp);
    void SetBossVestName(const std::string& name); // who gets the loot; nobody yet without a name
    void HideVestName() { m_VestLabel->Owner().SetActive(false); }

    // --- What can be done with another player ---
    void setInfo(bool isShown) { Info->SetActive(isShown); }
    void CloseBtnList() { setInfo(false); }

private:
    float LayerShare(int64_t hp, int64_t maxHp) const;
    void ShowLayers(int64_t layer);
    void ShowProcess(float from, float to);
    void MakeRows();
    void onClickHeadBtn();

    Ref<SceneObject> enemyRoot, actorRoot, bossRoot;
    Ref<ProgressBar> MonsterHpSlider;
    Ref<Label> MonsterLevel, MonsterName, MonsterHpLabel;
    Ref<Sprite> MonsterHead;
    Ref<ProgressBar> ActorHpSlider, ActorMpSlider;
    Ref<Label> ActorHp, ActorMp;
    Ref<ProgressBar> bossHpSlider, bossVirtualSlider; // the second shows what the last blow took
    Ref<Sprite> bossHpColor, bossNextBloodColor;
    Ref<Label> bossName, bossLevel, bossHpLabel, bossHpCountLabel, m_VestLabel;
    Ref<SceneObject> Info, Grid, Item, box, headBox;

    HeadType myHeadType = HeadType::Monster;
    int64_t m_perHpNumber = usualLayer;
};

} // namespace client
