#include "client/combat/skill_bar/XSkillUI.h"

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/combat/skill_bar/XAddHpItemManager.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Mounts.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/ui/widgets/RepeatButton.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/UIRoot.h"
#include "protocol/MountsSystem.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr const char* slotPaths[XSkillUI::slots] = {"skill/commonattack", "skill/skill1", "skill/skill2",
                                                    "skill/skill3",       "skill/skill4", "skill/skill5"};
constexpr int hiddenWhenBorrowed[] = {1, 4};
constexpr uint32_t potion = 10019;
constexpr int notLearned = 6026, startFight = 14178, stopFight = 14177; // texts

// Automatic combat lets him do as he wants for a moment. He would rather strike than go where he was sent before.
void NoteAction() {
    SendEvent(EEvent::Quest_EmptyTargetType);
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ForgetNextWalk();
    XAutoFightManager::SP().ActorActionTime = Frame::Time();
}

// That of his mount, or of the shape that he was given.
XSkill* BorrowedAttack() {
    const XMainPlayer* player = XMainPlayer::Get();
    const XSkillSpellManager& casting = XSkillSpellManager::SP();
    if (player && player->IsMounted())
        return casting.MountCommonAttackSkill();
    return player && player->ChangeModel ? casting.ChangeModelCommonAttackSkill() : nullptr;
}

// A held button stands a little lower, and darker.
void SinkWhilePressed(SceneObject& button, Sprite& picture) {
    constexpr float way = 2;
    TouchListener::Of(button).onPress.Add(
        [place = button.LocalPosition(), picture = Ref(&picture)](SceneObject* pressed, bool isPressed) {
            pressed->SetLocalPosition(isPressed ? place - Vector3(0, way, 0) : place);
            if (picture)
                picture->SetTint(isPressed ? Color{0.75f, 0.75f, 0.75f, 1} : Color{1, 1, 1, 1});
        });
}

} // namespace

bool XSkillUI::Init() {
    XUIBaseLogic::Init();
    AddHpRoot->SetActive(false);
    BindSkills();
    PrepareSlide();
    m_mount.OnCreate(SkillRoot->Find("skill_mount"));
    TouchListener::Of(*SkillRoot->Find("skill_mount")).onPress.Add({this, &XSkillUI::onPressRideMount});

    AutoFightOnLabel->SetText(ask::text(startFight));
    AutoFightOffLabel->SetText(ask::text(stopFight));
    SetAutoFightArrowEnable(false);
    SetAutoFight(XAutoFightManager::SP().IsAutoFight());
    AutoFight->onClick.Add(Callback<void(SceneObject*)>(this, [this](SceneObject*) { SwitchAutoFight(); }));
    InterChange->onClick.Add([](SceneObject*) { SendEvent(EEvent::InterChangeTarget); });
    AddHp->onClick.Add([](SceneObject*) { SendEvent(EEvent::Use_HpMedicine); });
    XAddHpItemManager::SP().AddHpItem = potion;

    const XSkill* borrowed = BorrowedAttack();
    SetSkillSlot(XSkillSpellManager::SP().Skills());
    SetCommonAttackIcon(borrowed ? borrowed->IconID() : "");
    ReSetSkillPos(borrowed != nullptr);
    return true;
}

void XSkillUI::BindSkills() {
    for (int slot = 0; slot < slots; ++slot) {
        SceneObject* button = Owner().Find(slotPaths[slot]);
        At(slot).OnCreate(button);
        SinkWhilePressed(*button, *At(slot).icon);
        if (slot == 0)
            continue;
        TouchListener::Of(*button).onPress.Add(
            Callback<void(SceneObject*, bool)>(this, [this, slot](SceneObject*, bool isPressed) {
                if (isPressed)
                    onPressSkillBtn(slot);
            }));
    }
    auto* attack = Owner().Find(slotPaths[0])->GetOrAddComponent<RepeatButton>();
    attack->onPressing = {this, &XSkillUI::onPressAttack};
}

// The template counts its way in halves of the screen's height. The bar begins at its end.
void XSkillUI::PrepareSlide() {
    const UIRoot* root = UIRoot::Of(Owner());
    const Camera* camera = Camera::Of(Owner().Layer());
    m_slide = GetComponent<PositionTween>();
    if (root && camera)
        m_slide->from *= static_cast<float>(root->ManualHeight() / 2) / camera->halfHeight;
    m_slide->PlayReverse();
    m_slide->Reset();
    m_slide->SetEnabled(false);
}

void XSkillUI::Show() {
    XUIBaseLogic::Show();
    for (SkillSlot& slot : m_slots)
        slot.EndFlash();
}

void XSkillUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    for (SkillSlot& slot : m_slots)
        slot.Update();
    m_mount.Update();
}

// --- Skills ---

void XSkillUI::SetSkillSlot(const CharacterSkills::List& skills) {
    for (int slot = 1; slot < slots; ++slot) {
        auto place = static_cast<size_t>(slot) - 1;
        At(slot).SetSkill(place < skills.size() ? skills[place].Get() : nullptr);
    }
}

void XSkillUI::SetCommonAttackIcon(const std::string& icon) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!icon.empty())
        At(0).SetIcon(icon);
    else if (player && !player->CommonAttack.empty())
        At(0).SetIcon(player->CommonAttack[0]->IconID());
}

void XSkillUI::SetSkillActive(int slot, bool isActive) {
    if (IsSlot(slot))
        At(slot).SetActive(isActive);
}

void XSkillUI::showCDEffect(int slot, bool isShown) {
    if (slot < 1 || !IsSlot(slot))
        return;
    if (isShown)
        At(slot).Flash();
    else
        At(slot).EndFlash();
}

void XSkillUI::ReSetSkillPos(bool isBorrowed) {
    for (int slot : hiddenWhenBorrowed)
        At(slot).SetShow(!isBorrowed);
}

void XSkillUI::onPressAttack() {
    NoteAction();
    if (XSkill* borrowed = BorrowedAttack())
        XSkillSpellManager::SP().spellSkill(borrowed);
    else
        XSkillSpellManager::SP().CommonAttack();
}

void XSkillUI::onPressSkillBtn(int slot) {
    const SkillSlot& pressed = At(slot);
    if (pressed.IsLocked())
        Tell(ENotice_Type::ENoitce_Type_CenterTip, notLearned);
    if (pressed.IsLocked() || pressed.IsBanned() || !pressed.Skill())
        return;
    NoteAction();
    XSkillSpellManager::SP().spellSkill(pressed.Skill());
}

// --- What stands beside them ---

void XSkillUI::onPressRideMount(SceneObject*, bool isPressed) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (isPressed && player && player->IsMounted() && !ask::isGreetingMount())
        MountsSystemFunction::cGetMountState(); // whoever sits on it gets off
    else if (isPressed && MountButton::CanRide())
        XSkillSpellManager::SP().RideMount();
    if (!m_mount.arrow->IsActive())
        return;
    SetDragonCallArrowEnable(false); // the next thing to learn is automatic combat
    SendEvent(EEvent::HangUpArrow_StateChange, uint8_t{1});
}

void XSkillUI::SetAutoFight(bool isOn) {
    AutoFightOn->SetActive(!isOn);
    AutoFightOff->SetActive(isOn);
    m_autoFight.SetShown(isOn, AutoFight->Owner());
}

void XSkillUI::SwitchAutoFight() {
    XAutoFightManager& fighting = XAutoFightManager::SP();
    fighting.SetIsAutoFight(!fighting.IsAutoFight());
    SetAutoFightArrowEnable(false);
}

void XSkillUI::SetAddHp(uint32_t itemId) {
    constexpr int mostShown = 99;
    XAddHpItemManager& potions = XAddHpItemManager::SP();
    potions.AddHpItem = itemId;
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(static_cast<int>(itemId));
    if (!row) {
        Helper::LogWarningFormat("get item config error,ID:{0}", itemId);
        return;
    }
    potions.AddHpCdTime = row->CDTime();
    XUIDynamicAtlas::SP().SetSprite(AddHpSprite.Get(), row->IconAtlasID(), std::string(row->IconID()));
    SetAddHpItemCount(std::min(ask::itemCountInBag(itemId), mostShown));
}

// --- The whole ---

void XSkillUI::HideOthersExceptBag(bool isHidden) {
    for (const Ref<SceneObject>& part : {SkillRoot, InterChangeRoot, AutoFightRoot})
        part->SetActive(!isHidden);
}

void XSkillUI::Slide(bool isIn) {
    if (isIn)
        m_slide->PlayForward();
    else
        m_slide->PlayReverse();
}

DESCRIBE(XSkillUI) {
    CHILD(SkillRoot).At("skill");
    CHILD(AddHpRoot).At("addhpbutton");
    CHILD(AddHp).At("addhpbutton/hp_icon");
    CHILD(AddHpSprite).At("addhpbutton/hp_icon/medicinal");
    CHILD(AddHpText).At("addhpbutton/hp_icon/hpcount");
    CHILD(InterChangeRoot).At("interchange");
    CHILD(InterChange).At("interchange/interchange");
    CHILD(AutoFightRoot).At("autofight");
    CHILD(AutoFight).At("autofight");
    CHILD(AutoFightOn).At("autofight/on");
    CHILD(AutoFightOff).At("autofight/off");
    CHILD(AutoFightOnLabel).At("autofight/on/Label");
    CHILD(AutoFightOffLabel).At("autofight/off/Label");
    CHILD(AutoFightArrow).At("autofight/arrow");
    METHOD(SetCommonAttackIcon);
    METHOD(SetSkillActive);
    METHOD(showCDEffect);
    METHOD(GetSkillSlot);
    METHOD(GetActiveSkillSlot);
    METHOD(ReSetSkillPos);
    METHOD(SetAutoFight);
    METHOD(SetAutoFightArrowEnable);
    METHOD(SetDragonCallArrowEnable);
    METHOD(SetMountActive);
    METHOD(SetAddHp);
    METHOD(SetAddHpItemCount);
    METHOD(HideOthersExceptBag);
}

} // namespace client
