/*
 * Fills the target frame, which has one form for each HeadType. SwitchHeadType shows the widgets
 * of a form and remembers it in myHeadType, and SetTargetHP then writes to that form's widgets, so
 * the form has to be chosen before hit points arrive. For a boss, the size of a layer must be set
 * as well before SetBossData, because layer number, colors and share are all worked out from
 * m_perHpNumber. The list of actions on another player is separate: it opens from headBox and
 * closes on a tap, after a choice or by a timer.
 */
#include "client/hud/target/XCreatureUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Players.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/widgets/TweenProgress.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/text/PlainText.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int levelMark = 3005, takesLoot = 11208, noOwner = 11209; // texts
constexpr int actions[] = {11850, 3029, 3032, 3036};                // texts of the rows
constexpr float listStays = 5;                                      // seconds

// Numbers that don't fit together leave a bar as it was.
template <class T>
bool IsSound(T value, T most) {
    // The first test also keeps ShowShare from dividing by zero. A negative value passes and is
    // drawn as 0, while 120 of 100 is refused.
    return most >= 1 && most >= value;
}

template <class T>
void ShowShare(ProgressBar& bar, T value, T most) {
    if (IsSound(value, most))
        bar.SetValue(value < 1 ? 0 : static_cast<float>(static_cast<double>(value) / static_cast<double>(most)));
}

template <class T>
std::string OutOf(T value, T most) {
    return FormatText("{0}/{1}", value, most);
}

std::string LayerPicture(int64_t layer) {
    // The pictures repeat every five layers: layer 7 gets bossblood2 and layer 6 below it
    // bossblood1, so two neighbours never look the same.
    constexpr int64_t colors = 5;
    return "bossblood" + std::to_string(layer % colors);
}

} // namespace

bool XCreatureUI::Init() {
    XUIBaseLogic::Init();
    OnTap(box, {this, &XCreatureUI::CloseBtnList});
    OnTap(headBox, {this, &XCreatureUI::onClickHeadBtn});
    MakeRows();
    CloseBtnList();
    return true;
}

// Without this reset, hit points that arrive before the next SwitchHeadType would still be drawn
// as a boss's. Only the remembered form changes, the roots stay as they are.
void XCreatureUI::Hide() {
    XUIBaseLogic::Hide();
    if (myHeadType == HeadType::Boss)
        myHeadType = HeadType::Monster;
}

void XCreatureUI::SwitchHeadType(HeadType type) {
    // Monster and Humanoid share enemyRoot. In the tower it shows for Monster, elsewhere for
    // Humanoid, which is why XUTCreature::Fill passes people in the tower as Monster.
    bool isTower = XSceneManager::SP().isPataScene();
    enemyRoot->SetActive(type == (isTower ? HeadType::Monster : HeadType::Humanoid));
    MonsterHpSlider->Owner().SetActive(type == HeadType::Monster);
    MonsterHpLabel->Owner().SetActive(type == HeadType::Monster);
    bossRoot->SetActive(type == HeadType::Boss);
    actorRoot->SetActive(type == HeadType::Actor);
    if (type == HeadType::Monster || type == HeadType::Boss)
        SendEvent(EEvent::UI_Destory, EUIPanel::eQueryPlayerInfoUI);
    myHeadType = type;
}

// The text takes the numbers as they come, even where the bar refuses them: an actor with 120 of
// 100 reads 120/100 beside an unmoved bar.
void XCreatureUI::SetTargetHP(int64_t hp, int64_t maxHp) {
    switch (myHeadType) {
    case HeadType::Monster:
        MonsterHpLabel->SetText(std::to_string(hp));
        return ShowShare(*MonsterHpSlider, hp, maxHp);
    case HeadType::Actor:
        ActorHp->SetText(OutOf(hp, maxHp));
        return ShowShare(*ActorHpSlider, hp, maxHp);
    case HeadType::Boss:
        return SetBossHp(hp, maxHp);
    case HeadType::Humanoid:
        return;
    }
}

void XCreatureUI::SetActorMP(int mp, int maxMp) {
    ActorMp->SetText(OutOf(mp, maxMp));
    ShowShare(*ActorMpSlider, mp, maxMp);
}

void XCreatureUI::SetMonsterInfo(const std::string& name, int level, int code) {
    // Codes count from 1, so code 1 picks Icon_lttx3 and code 3 picks Icon_lttx2.
    constexpr const char* signs[] = {"Icon_lttx3", "Icon_lttx1", "Icon_lttx2"};
    MonsterName->SetText(name);
    MonsterLevel->SetText(std::to_string(level));
    if (code >= 1 && code <= static_cast<int>(std::size(signs)))
        MonsterHead->SetPictureName(signs[code - 1]);
}

// --- Bosses ---

void XCreatureUI::SetBossData(const std::string& name, int level, int64_t hp, int64_t maxHp) {
    bossName->SetText(name);
    bossLevel->SetText(std::to_string(level) + ask::text(levelMark));
    bossHpSlider->SetValue(0); // nothing slides from what the last one had
    // With the bar at 0, sound hit points above 0 give a larger share, so SetBossHp stops a slide
    // that still runs and sets both bars at once.
    SetBossHp(hp, maxHp);
}

void XCreatureUI::SetBossHp(int64_t hp, int64_t maxHp) {
    hp = std::max<int64_t>(hp, 0);
    // Taking 1 off counts a full layer as itself and not as the start of the next. With 100000 to
    // a layer, 200000 is layer 1 and reads x2, 200001 is layer 2 and reads x3. At 0 the label
    // still reads x1.
    ShowLayers(std::max<int64_t>(hp - 1, 0) / m_perHpNumber);
    bossHpLabel->SetText(OutOf(hp, maxHp));
    // Layer pictures and text are already new by now, only the two bars keep their old state.
    if (!IsSound(hp, maxHp))
        return;
    // The bar is the only record of the last share, so it has to be read before it is set below.
    float before = bossHpSlider->Value();
    float share = LayerShare(hp, maxHp);
    // Only the shares are compared, not the layers. A blow that ends at a higher share in a lower
    // layer doesn't slide, and neither does healing within a layer; a slide still running is then
    // stopped, or it would go on towards an outdated end.
    if (hp > 0 && before >= share)
        ShowProcess(before, share);
    else if (auto* slide = bossVirtualSlider->GetComponent<TweenProgress>())
        slide->SetEnabled(false);
    bossHpSlider->SetValue(share);
    bossVirtualSlider->SetValue(share);
}

void XCreatureUI::ShowLayers(int64_t layer) {
    bossHpColor->SetPictureName(LayerPicture(layer));
    bossHpCountLabel->SetText("x" + std::to_string(layer + 1));
    // The lowest layer has nothing beneath it, and LayerPicture must not be asked for layer -1.
    bossNextBloodColor->Owner().SetActive(layer > 0);
    if (layer > 0)
        bossNextBloodColor->SetPictureName(LayerPicture(layer - 1));
}

// How full the layer is that the last hit point lies in. A full one stays just below 1, where slides begin anew.
float XCreatureUI::LayerShare(int64_t hp, int64_t maxHp) const {
    if (hp < 1)
        return 0;
    // A single layer needs no rounding down, so here a boss with all his hit points gives exactly
    // 1.
    if (m_perHpNumber >= maxHp)
        return static_cast<float>(static_cast<double>(hp) / static_cast<double>(maxHp));
    // With 250000 in all and 100000 to a layer, the rest is 50000. At 230000 only 20000 are lost,
    // so room is 50000 and the share 29999.99 / 50000, about 0.6. At 150000 the loss exceeds the
    // rest, so room is 100000 and the share about 0.5.
    int64_t rest = maxHp % m_perHpNumber; // all that the uppermost layer holds, unless it is a full one
    int64_t room = rest != 0 && maxHp - hp < rest ? rest : m_perHpNumber;
    // Without the 1 taken off, a full layer would have a remainder of 0 and look empty: 100000
    // gives 99999.99 instead.
    double left = static_cast<double>((hp - 1) % m_perHpNumber) + 0.99;
    return static_cast<float>(left / static_cast<double>(room));
}

void XCreatureUI::ShowProcess(float from, float to) {
    // The component is added and set up at the first slide, and later slides find it again.
    auto* slide = bossVirtualSlider->GetComponent<TweenProgress>();
    if (!slide) {
        slide = bossVirtualSlider->Owner().AddComponent<TweenProgress>();
        slide->init(bossVirtualSlider.Get(), {});
    }
    slide->setDataAndPlay(from, to);
}

void XCreatureUI::SetBossVestName(const std::string& name) {
    // HideVestName may have switched the label off for the boss before.
    m_VestLabel->Owner().SetActive(true);
    m_VestLabel->SetText(name.empty() ? ask::text(noOwner) : FormatText(ask::text(takesLoot), AsPlainText(name)));
}

// --- What can be done with another player ---

void XCreatureUI::MakeRows() {
    // Item is only the pattern for the rows. It stays hidden, so each copy has to be switched on.
    Item->SetActive(false);
    for (int row = 0; row < static_cast<int>(std::size(actions)); ++row) {
        SceneObject* made = XUtil::Instantiate(Item.Get(), Grid.Get());
        made->SetName("row" + std::to_string(row));
        made->SetActive(true);
        Write(made, "label", ask::text(actions[row]));
        // The index in `actions` is all that actOnChosenPlayer learns, so changing the order of
        // the texts changes what a tap does. It is captured by value, as the loop is long over
        // when the tap comes.
        OnTap(made, {this, [this, row] {
                         ask::actOnChosenPlayer(row);
                         CloseBtnList();
                     }});
    }
}

void XCreatureUI::onClickHeadBtn() {
    if (!ask::isChosenPlayerHere())
        return;
    setInfo(true);
    // Taps at 0 and at 4 seconds close the list at 9. If the first timer were left running, it
    // would close at 5.
    Callback<void()> close(this, &XCreatureUI::CloseBtnList);
    NewCancelInvoke(close); // of the last time
    NewInvoke(close, listStays);
}

DESCRIBE_ENUM(HeadType) {
    MEMBER(Monster);
    MEMBER(Actor);
    MEMBER(Boss);
    MEMBER(Humanoid);
}

// These paths name nodes of the panel's layout, so a node that is moved or renamed there has to be
// changed here too.
DESCRIBE(XCreatureUI) {
    CHILD(enemyRoot).At("enemy");
    CHILD(MonsterHpSlider).At("enemy/enemyhp_slider");
    CHILD(MonsterLevel).At("enemy/enemylevel");
    CHILD(MonsterName).At("enemy/enemyname");
    CHILD(MonsterHpLabel).At("enemy/enemyhplabel");
    CHILD(MonsterHead).At("enemy/head");
    CHILD(actorRoot).At("actor");
    CHILD(headBox).At("actor/name_bg");
    CHILD(ActorHpSlider).At("actor/hp_slider");
    CHILD(ActorMpSlider).At("actor/mp_slider");
    CHILD(ActorHp).At("actor/hp");
    CHILD(ActorMp).At("actor/mp");
    CHILD(bossRoot).At("boss");
    CHILD(bossName).At("boss/bossname");
    CHILD(bossLevel).At("boss/bosslevel");
    CHILD(bossHpSlider).At("boss/bosshp_slider");
    CHILD(bossHpColor).At("boss/bosshp_slider/Foreground");
    CHILD(bossVirtualSlider).At("boss/bosshp_slider/virtual");
    CHILD(bossNextBloodColor).At("boss/bosshp_slider/nextbloodcolor");
    CHILD(bossHpLabel).At("boss/bosshplabel");
    CHILD(bossHpCountLabel).At("boss/bloodcount");
    CHILD(m_VestLabel).At("boss/vestname");
    CHILD(Info).At("info");
    CHILD(Grid).At("info/grid");
    CHILD(Item).At("info/item");
    CHILD(box).At("info/box");
    PROPERTY(PerHpNumber, PerHpNumber, SetPerHpNumber);
    METHOD(SwitchHeadType);
    METHOD(SetTargetHP);
    METHOD(SetActorMP);
    METHOD(SetMonsterInfo);
    METHOD(SetBossData);
    METHOD(SetBossHp);
    METHOD(SetBossVestName);
    METHOD(HideVestName);
    METHOD(setInfo);
    METHOD(CloseBtnList);
}

} // namespace client
