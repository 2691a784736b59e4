/*
 * Shows the fallen player who killed him, how long he has to wait and what it costs to get up on
 * the spot, and sends his choice as an event. Init remembers the colours of the labels, which the
 * setters later switch between. Two timers run once a second: one only shows the waiting time, the
 * other chooses revival for the user when he has ticked that setting and can pay. Both buttons
 * stop the second timer, and Hide stops both and removes the effect.
 */
#include "client/features/revival/XReliveUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/script/PlayerSettings.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int heads = 1002; // an atlas
constexpr int titleText = 624010, nobodyText = 624016, countText = 628600;
constexpr int waitText = 12485, exitText = 12486, leaveText = 6070, hereText = 12487, priceText = 13533;
constexpr int killerText = 13534;

// Profession 3 gives the picture "301".
std::string HeadOf(int profession) {
    return std::to_string(profession) + "01";
}

void SetHead(const Ref<Sprite>& sprite, const std::string& picture) {
    XUIDynamicAtlas::SP().SetSprite(sprite.Get(), heads, picture, true, {});
}

// Either kind counts towards the price. The sum is made in 64 bits, so two large amounts can't
// wrap round. Without a player nothing can be paid.
bool HasYuanbao(uint64_t price) {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && uint64_t{player->YuanBao()} + player->Bind_YuanBao() >= price;
}

bool CanPayForAutoRevival() {
    constexpr uint64_t price = 20; // whatever the offer says
    return ask::isSettingTicked(CheckFlag::AutoRelife) && HasYuanbao(price);
}

} // namespace

bool XReliveUI::Init() {
    XUIBaseLogic::Init();
    const std::pair<Ref<Label>, int> texts[] = {{m_title, titleText},      {m_countTitle, countText},
                                                {revivetips, waitText},    {anniuhong_label, exitText},
                                                {anniulv_label, hereText}, {Revivelabel, priceText}};
    for (const auto& [label, text] : texts)
        label->SetText(ask::text(text));
    if (XMainPlayer* player = XMainPlayer::Get()) {
        // An icon of 0 means that none is set, and the head for his vocation is taken instead.
        int icon = player->DynGet(EPD::PROP_ENTITY_ICON);
        SetHead(PlayerIcon, icon != 0 ? std::to_string(icon) : HeadOf(player->DynGet(EPD::PROP_ACTOR_VOCATION)));
    }
    // Read before any setter recolours these labels, as SetReviveCostShow and Gild return to these
    // colours.
    m_countColor = ReviveCount->GetColor();
    m_plainColor = anniuhong_label->GetColor();
    m_goldColor = anniulv_label->GetColor();
    ExitFubenBtn->onClick.Add({this, &XReliveUI::OnClickExitBtn});
    ReviveHereBtn->onClick.Add({this, &XReliveUI::OnClickReviveBtn});
    return true;
}

void XReliveUI::Show() {
    XUIBaseLogic::Show();
    AddEffect();
}

// The timers have to end with the window, or the automatic one could still choose revival after it
// has closed.
void XReliveUI::Hide() {
    XUIBaseLogic::Hide();
    NewCancelInvoke({this, &XReliveUI::ReviveCountDown});
    StopAutoReLife();
    RemoveEffect();
}

// --- The choice ---

void XReliveUI::OnClickExitBtn(SceneObject*) {
    // Stopped first, so that the timer can't ask for revival after the user has chosen to leave.
    StopAutoReLife();
    ask::stopAutoFight();
    SendEvent(EEvent::Revive_ExitFuben);
}

void XReliveUI::OnClickReviveBtn(SceneObject*) {
    StopAutoReLife();
    ask::stopAutoFight();
    SendEvent(EEvent::Revive_ReviveHere);
}

// Runs only while m_AutoReviveTime is set. Starting from 5, the first call comes at once and
// leaves 4; the sixth, five seconds later, goes below 0 and acts like a tap on the button.
void XReliveUI::AutoReLife() {
    if (--*m_AutoReviveTime < 0)
        OnClickReviveBtn(nullptr);
}

// The number and the timer go together, since SetReviveCostShow takes an empty number to mean that
// no timer runs.
void XReliveUI::StopAutoReLife() {
    m_AutoReviveTime.reset();
    NewCancelInvoke({this, &XReliveUI::AutoReLife});
}

// --- The offer ---

void XReliveUI::SetKillerName(const std::string& strName, uint8_t KillerProFession) {
    // "Ann/Wolves" becomes "Ann"; a name without a slash or backslash is kept whole.
    std::string name = strName.substr(0, strName.find_first_of("/\\")); // a guild's follows
    KillerTips->SetText(name.empty() ? ask::text(nobodyText) : XStringManager::SP().Format(killerText, name));
    // Profession 0 stands for a killer who isn't a player. He gets the monster's picture, without
    // the background behind it.
    SetHead(EnemyIcon, KillerProFession == 0 ? "Monster" : HeadOf(KillerProFession));
    Enemybg->SetActive(KillerProFession != 0);
    // With no killer to name, both heads are hidden and the text for nobody is shown.
    for (const SceneObject* head : {&EnemyIcon->Owner(), &PlayerIcon->Owner()})
        head->Parent()->SetActive(!name.empty());
}

void XReliveUI::StartReviveCountdown(uint16_t reviveTime) {
    // A countdown that still runs is cancelled first, or two would take off seconds together.
    NewCancelInvoke({this, &XReliveUI::ReviveCountDown});
    m_reviveTime = reviveTime;
    NewInvokeRepeating({this, &XReliveUI::ReviveCountDown}, 0, 1);
}

// Writes before it counts down, so a time of 3 shows 3, 2, 1 and 0, and then the timer ends
// itself.
void XReliveUI::ReviveCountDown() {
    ReviveCountdown->SetText(std::to_string(m_reviveTime));
    if (--m_reviveTime < 0)
        NewCancelInvoke({this, &XReliveUI::ReviveCountDown});
}

// Revival here is possible if it is always allowed for money or if some revivals are left. With
// none left the count turns red and the price disappears; when it is always allowed, the count
// itself is hidden. DieBuff locks the button for leaving.
void XReliveUI::SetReviveCostShow(uint16_t itemid, uint16_t count, uint16_t yuanbao, uint16_t relivecount,
                                  bool bCanAlwaysMoneyRelife, bool DieBuff) {
    bool isPossible = bCanAlwaysMoneyRelife || relivecount != 0;
    anniuhong_label->SetText(ask::text(leaveText));
    ExitFubenBtn->SetEnabled(!DieBuff);
    ReviveCount->SetText(std::to_string(relivecount));
    ReviveCount->SetColor(isPossible ? m_countColor : Color(1, 0, 0, 1));
    ReviveCount->Owner().SetActive(!bCanAlwaysMoneyRelife);
    ReviveCost->Owner().SetActive(isPossible);
    // ShowPrice isn't called when revival is impossible, so the price is emptied below.
    bool canPay = isPossible && ShowPrice(itemid, count, yuanbao);
    if (!isPossible)
        ReviveCost->SetText("");
    Gild(canPay);

    constexpr uint16_t untilAutoRevival = 5; // seconds
    // A new offer while the timer runs doesn't start it over, so the seconds already gone still
    // count. If the user can no longer pay or has cleared the setting, the timer stops.
    if (!CanPayForAutoRevival()) {
        StopAutoReLife();
    } else if (!m_AutoReviveTime) {
        m_AutoReviveTime = untilAutoRevival;
        NewInvokeRepeating({this, &XReliveUI::AutoReLife}, 0, 1);
    }
}

// In things as soon as he has enough of them. Some offers name none.
bool XReliveUI::ShowPrice(uint16_t itemid, uint16_t count, uint16_t yuanbao) {
    // If the offer asks for 2 and he has 3, the price is shown as 2 of the item; if he has 1, the
    // amount in yuanbao is shown instead. An item without a table row also falls back to yuanbao.
    const XCfgItem* item =
        OwnItems().GetItemCountByDataID(itemid) >= count ? XCfgItemMgr::SP().GetConfig(itemid) : nullptr;
    ReviveCostIcon->Owner().SetActive(!item);
    m_itemIcon->Owner().SetActive(item != nullptr);
    if (item)
        XUIDynamicAtlas::SP().SetSprite(m_itemIcon.Get(), static_cast<int>(item->IconAtlasID()),
                                        std::string(item->IconID()));
    ReviveCost->SetText(UITools::Sum(static_cast<uint64_t>(item ? count : yuanbao)));
    // Items were already found to be enough above, so only the other price is still checked.
    return item || HasYuanbao(yuanbao);
}

// Exactly one of the two buttons is golden: revival here if it can be paid, otherwise leaving.
void XReliveUI::Gild(bool isHere) {
    auto dress = [this](engine::Button& button, Label& words, bool isGolden) {
        std::string look = isGolden ? "button_gold" : "button_dark";
        button.SetNormalPicture(look);
        button.pressedPicture = look + "_pressed";
        words.SetColor(isGolden ? m_goldColor : m_plainColor);
    };
    dress(*ReviveHereBtn, *anniulv_label, isHere);
    dress(*ExitFubenBtn, *anniuhong_label, !isHere);
}

// --- The effect ---

void XReliveUI::AddEffect() {
    constexpr int waiting = 2; // for the next time
    // Removes one that is still there, so that showing the window twice doesn't leave two effects.
    RemoveEffect();
    m_effect = new X3dEffect(ReliveEffectId, false, {this, &XReliveUI::EffectLoadedHandle}, waiting, true);
}

void XReliveUI::RemoveEffect() {
    // The member is emptied before the effect is destroyed, so a second call finds nothing to
    // destroy.
    if (Ref<X3dEffect> effect = std::exchange(m_effect, nullptr))
        effect->OnEffectDestroy();
}

// Called when loading has ended, possibly without an effect. Only here can it be put on the layer
// and under the window.
void XReliveUI::EffectLoadedHandle(X3dEffect* effect) {
    if (!effect)
        return;
    effect->SetLayer(Global3dDefine::Layer_UI_2D);
    effect->SetParent(&Owner());
    effect->SetLocalPosition({0, 70, -100});
    effect->SetScale(Vector3(1));
}

// None of these is marked Optional, and the code above uses them without testing for null, so the
// window's layout must have them all at these paths.
DESCRIBE(XReliveUI) {
    CHILD(ExitFubenBtn).At("anniuhong").FirstBelow();
    CHILD(ReviveHereBtn).At("anniulv").FirstBelow();
    CHILD(KillerTips).At("revivepanel/deadtips").FirstBelow();
    CHILD(ReviveCountdown).At("revivepanel/countdown").FirstBelow();
    CHILD(revivetips).At("revivepanel/revivetips").FirstBelow();
    CHILD(ReviveCost).At("revivecost").FirstBelow();
    CHILD(Revivelabel).At("revivecost/label").FirstBelow();
    CHILD(ReviveCostIcon).At("revivecost/goldicon").FirstBelow();
    CHILD(m_itemIcon).At("revivecost/itemicon");
    CHILD(ReviveCount).At("relivecount").FirstBelow();
    CHILD(m_countTitle).At("relivecount/label");
    CHILD(PlayerIcon).At("Player/headIcon").FirstBelow();
    CHILD(EnemyIcon).At("Enemy/headIcon").FirstBelow();
    CHILD(Enemybg).At("Enemy/bg");
    CHILD(anniuhong_label).At("anniuhong/anniuhong_label").FirstBelow();
    CHILD(anniulv_label).At("anniulv/anniulv_label").FirstBelow();
    CHILD(m_title).At("Title");
}

} // namespace client
