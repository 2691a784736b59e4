/*
 * Turns a player's attributes and the touches on him into what is seen of him: events for titles,
 * name colour and mount, his wings, and the windows about him. Changes come in through
 * ApplyAttribute, which reads the value from m_DynamicAttrs and hands it to a setter or to
 * ShowTitle; Appear and OnModelLoaded send the present state again. CheckAppearanceVisable lays
 * the settings over titles and wings, but not for the main player. A touch opens a window and
 * makes him the target; cancelling closes it.
 */
#include "client/world/entities/XPlayer.h"

#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/script/PlayerSettings.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgRide.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Both kinds share this class. ObjectType still tells them apart, as ShowCreatureInfo does when it
// picks a window.
const EntityKind<XPlayer> g_players(tagEntityType::enActor);
const EntityKind<XPlayer> g_newcomers(tagEntityType::enNewHumanoid);

} // namespace

XPlayer::XPlayer(uint64_t id) : XCharacter(id) {
    EntityType = EBehaviourType::e_BehaviourType_OtherPlayer;
}

// --- In and out of sight ---

void XPlayer::SetVisible(bool visible) {
    XCharacter::SetVisible(visible);
    if (visible)
        CheckAppearanceVisable();
}

bool XPlayer::OnServerAppear(const SLogicEntityAppear& message) {
    // Goes out before the base class takes the message in, and carries the address of the
    // attributes, not a copy.
    SendEvent(EEvent::Other_PropChange, &m_DynamicAttrs, this);
    return XCharacter::OnServerAppear(message);
}

void XPlayer::Appear() {
    XCharacter::Appear();
    Trigger(EAvatarEvent::evtEntityAppear, ID);
    // From here on the present values are sent outright, since a setter such as SetMountTitle
    // speaks only when its value changes.
    SetNameColor(HeadNameColorIndex);
    Trigger(EAvatarEvent::evtVipFlag, Vip());
    Trigger(EAvatarEvent::evtGuildFlag, GetName(NamesType::GuildName));
    SetTitleVisable(true);
    SetOtherTitleVisable(true);
}

void XPlayer::DisAppear() {
    XCharacter::DisAppear();
    // The window closes only when LetGoOf returns true, so not everybody who leaves closes it.
    if (XMainPlayer::LetGoOf(*this, PlayerSelectEffectID, true))
        SendEvent(EEvent::UI_Destory, EUIPanel::eQueryPlayerInfoUI);
}

void XPlayer::OnModelLoaded() {
    XCharacter::OnModelLoaded();
    if (!m_avatar)
        return; // whoever heard of it has destroyed him
    CheckAppearanceVisable();
    m_avatar->AddBehaviourListener(EntityType, this);
    Trigger(EAvatarEvent::evtShowBlood, true);
    // SetMountIndex is silent about an unchanged number, so a mount that was set before the model
    // came has to be told again here.
    Trigger(EAvatarEvent::evtMountIndex, m_mountIndex, Vocation);
    if (XMainPlayer::IsTarget(*this) && !IsDead())
        ManualSelect();
}

void XPlayer::OnWindLoaded(X3dModel* model) {
    XCharacter::OnWindLoaded(model);
    if (model) {
        model->SetLocalPosition(Vector3(0));
        model->SetLocalDirection(Vector3(0));
    }
}

// --- What he shows ---

void XPlayer::SetNameColor(int index) {
    if (index < 0 || static_cast<size_t>(index) >= XGameColorDefine::PkName_Color.size())
        return;
    HeadNameColorIndex = index;
    Trigger(EAvatarEvent::evtNameColor, XGameColorDefine::PkName_Color[static_cast<size_t>(index)]);
}

void XPlayer::SetMountTitle(int title) {
    // The new title is stored before listeners hear of it; the same title twice sends nothing.
    if (std::exchange(m_mountTitle, title) != title)
        Trigger(EAvatarEvent::evtMountTitle, title);
}

void XPlayer::SetMountIndex(uint16_t index) {
    if (std::exchange(m_mountIndex, index) != index)
        Trigger(EAvatarEvent::evtMountIndex, index, Vocation);
    // Runs even when the number is unchanged. No mount, no row in the table or a speed of 0 there
    // all give 1; a row with 1.5 gives 1.5.
    const XCfgRide* ride = index ? XCfgRideMgr::SP().GetConfig(index) : nullptr;
    MoveAnimSpeed = ride && ride->MoveAnimSpeed() != 0 ? ride->MoveAnimSpeed() : 1;
}

void XPlayer::ShowTitle(EAvatarEvent evt, int attribute, bool isShown) {
    // Only the low 16 bits count: 65537 is sent as "1". An attribute of 0 still sends "0"; only
    // hiding sends an empty text.
    auto number = static_cast<uint16_t>(m_DynamicAttrs.Get(attribute));
    Trigger(evt, isShown ? std::to_string(number) : std::string());
}

void XPlayer::SetTitleVisable(bool isShown) {
    ShowTitle(EAvatarEvent::evtAchieveName, EPD::PROP_ACTOR_ACHIEVE_NAME_LEVEL, isShown);
    ShowTitle(EAvatarEvent::evtTouxianName, EPD::PROP_ACTOR_TOUXIAN_ID, isShown);
    // Hiding sends 0 but leaves m_mountTitle alone, so that showing brings the same title back.
    Trigger(EAvatarEvent::evtMountTitle, isShown ? m_mountTitle : 0);
}

void XPlayer::SetOtherTitleVisable(bool isShown) {
    ShowTitle(EAvatarEvent::evtTitleName, EPD::PROP_ACTOR_CURNEWTITLE, isShown);
    // Hiding sends 0 in any case; showing speaks only if there is a number. With 7 it sends 7,
    // with 0 nothing.
    if (!isShown || MagicEquipId() != 0)
        Trigger(EAvatarEvent::evtMagicEquipId, isShown ? MagicEquipId() : 0);
}

void XPlayer::CheckAppearanceVisable() {
    if (IsMainPlayer())
        return;
    SetOtherTitleVisable(!ask::isSettingTicked(CheckFlag::CloseOtherTitle));
    SetWindIsUes(m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_WING_ID_USE) != 0 &&
                 !ask::isSettingTicked(CheckFlag::HideOtherWing));
}

void XPlayer::EnterRace(bool IsEnter) {
    m_isFlyingState = IsEnter;
    for (ESkeleton hand : {ESkeleton::eWeapon, ESkeleton::eRealWeapon}) {
        if (SceneObject* weapon = GetSkeleton(hand))
            weapon->SetActive(!IsEnter);
    }
    if (!IsEnter)
        TriggerAnimation(EAnimName::Idle, MoveAnimSpeed, false);
}

// --- Who is touched becomes the main player's target ---

void XPlayer::OnTouchDown(const Vector3& clickPoint) {
    if (!m_avatar)
        return;
    m_avatar->IsSelect = true;
    Trigger(EAvatarEvent::evtSelect, this, PlayerSelectEffectID, true);
    ShowCreatureInfo(clickPoint);
}

void XPlayer::ShowCreatureInfo(const Vector3&) {
    // The dead don't become the target: the window closes and Take isn't reached.
    if (IsDead()) {
        SendEvent(EEvent::UI_Destory, EUIPanel::eQueryPlayerInfoUI);
        return;
    }
    OpenInfo(ObjectType == tagEntityType::enNewHumanoid ? EUIPanel::eCreatureUI : EUIPanel::eQueryPlayerInfoUI);
    XMainPlayer::Take(*this);
}

void XPlayer::OnMouseDown(int, const Vector3&) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->OtherPlayer = this;
    SendEvent(EEvent::ObjSel_SetData, Name(), Level(), ID);
    SendEvent(EEvent::UI_Show, EUIPanel::eTargetInfo);
}

void XPlayer::OnCancelSelect() {
    XCharacter::OnCancelSelect();
    XMainPlayer::LetGo(false);
    SendEvent(EEvent::UI_Destory, EUIPanel::eQueryPlayerInfoUI);
}

// --- Attributes ---

void XPlayer::Forget() {
    XCharacter::Forget();
    // Zeroed without an event. If mount 5 comes again afterwards, it differs from 0 and
    // SetMountIndex tells of it anew.
    m_mountTitle = m_mountIndex = 0;
}

// Gets only the id, so the new value must be in m_DynamicAttrs before the call. Ids not handled
// here go to the base class.
bool XPlayer::ApplyAttribute(int id) {
    switch (id) {
    case EPD::PROP_ACTOR_CIRCLE:
        SendEvent(EEvent::Attr_Circle, this, Circle());
        return true;
    case EPD::PROP_ACTOR_CURNEWTITLE:
        ShowTitle(EAvatarEvent::evtTitleName, id);
        return true;
    case EPD::PROP_ACTOR_ACHIEVE_NAME_LEVEL:
        ShowTitle(EAvatarEvent::evtAchieveName, id);
        return true;
    case EPD::PROP_ACTOR_TOUXIAN_ID:
        ShowTitle(EAvatarEvent::evtTouxianName, id);
        return true;
    case EPD::PROP_ACTOR_RIDE_USE_ID:
        SetMountIndex(static_cast<uint16_t>(m_DynamicAttrs.Get(id)));
        return true;
    case EPD::PROP_ACTOR_MOUNT_TITLE:
        SetMountTitle(m_DynamicAttrs.Get(id));
        return true;
    case EPD::PROP_ACTOR_VIP_GRADE:
        SetVip(m_DynamicAttrs.Get(id));
        return true;
    default:
        return XCharacter::ApplyAttribute(id);
    }
}

DESCRIBE(XPlayer) {
    FIELD(PlayerSelectEffectID);
    PROPERTY(MountIndex, MountIndex, SetMountIndex);
    PROPERTY(MountTitle, MountTitle, SetMountTitle);
    self.Property<&XPlayer::TitleId>("TitleId");
    self.Property<&XPlayer::AchieveNameId>("AchieveNameId");
    self.Property<&XPlayer::TouxianId>("TouxianId");
    self.Property<&XPlayer::Grow>("Grow");
    PROPERTY(Circle, Circle, SetCircle);
    self.Field<&XPlayer::Vocation>("Class").readOnly = true;
    METHOD(SetTitleVisable);
    METHOD(SetOtherTitleVisable);
    METHOD(CheckAppearanceVisable);
    self.Method<&XPlayer::SetWindIsUes>("SetWingVisable");
    self.Method<&XPlayer::SetDazzleLightIsUes>("SetDazzleLightVisable");
    METHOD(EnterRace);
    METHOD(StartSit);
    METHOD(EndSit);
}

} // namespace client
