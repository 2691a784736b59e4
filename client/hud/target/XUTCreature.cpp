/*
 * Keeps the target frame in step with whom the player has selected. A selection leads to Fill,
 * which remembers the character in m_character, picks the form of the frame and writes name, level
 * and hit points. Later events about hit points, mana and loot get through only if they concern
 * that same character. Hiding clears m_character, and Show then fills the frame again from the
 * player's TargetID.
 */
#include "client/hud/target/XUTCreature.h"

#include "client/core/ask/Players.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgMonsterLevel.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTCreature, XCreatureUI> g_window(EUIPanel::eCreatureUI, EUIAnchor::eTop, {UI_MODE_NOMAL_MAINUI});

int64_t LayerOf(const XCharacter& boss) {
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(boss.ObjectId);
    const XCfgMonsterLevel* level = XCfgMonsterLevelMgr::SP().GetConfig(boss.ObjectId, boss.Level());
    // The row for the boss's level comes first, and without one, or with 0 in it, the monster's
    // own row counts. If that holds 0 too, SetPerHpNumber falls back to usualLayer.
    return level && level->PerHpNumber() != 0 ? level->PerHpNumber() : row->PerHpNumber();
}

// Of the player.
XCharacter* Target() {
    // The result is null without a player, with a TargetID of 0, for an object that is gone and
    // for one that is no character.
    const XMainPlayer* player = XMainPlayer::Get();
    uint64_t target = player ? player->TargetID : 0;
    return dynamic_cast<XCharacter*>(target ? XObjectManager::SP().GetObject(target) : nullptr);
}

} // namespace

XUTCreature::XUTCreature() {
    RegEventAgent_CheckCreated(EEvent::Select_Target, {this, &XUTCreature::onSelect});
    RegEventAgent_CheckCreated(EEvent::Attr_Hp, Unpacked(this, &XUTCreature::onHp));
    RegEventAgent_CheckCreated(EEvent::Attr_Mp, Unpacked(this, &XUTCreature::onMp));
    RegEventAgent_CheckCreated(EEvent::Boss_Vest_Change, Unpacked(this, &XUTCreature::OnBossVestChange));
    XEventManager::SP().AddHandler(Unpacked(this, &XUTCreature::hideUI), {EEvent::Hide_TargetUI});
    XEventManager::SP().AddHandler(Unpacked(this, &XUTCreature::switchScene), {EEvent::Scene_LoadDone});
}

// Back with the main screen, it has missed what happened to its target.
bool XUTCreature::Show() {
    // A character still in the frame has been kept up to date by events, so only an empty frame is
    // filled. The numbers come from the character itself, as there is no event to take them from.
    // LogicUI has to be there first, because Fill dereferences it.
    XCharacter* target = m_character ? nullptr : Target();
    if (target && LogicUI())
        Fill(*target, target->Name(), target->Hp(), target->MaxHp());
    return XUICtrlTemplate::Show();
}

void XUTCreature::OnHide() {
    XUICtrlTemplate::OnHide();
    // From here on, events about the old target match nothing, and Show looks the target up anew.
    m_character = nullptr;
}

void XUTCreature::onSelect(int, Arguments args) {
    // The eighth argument says whether the selection is meant for this frame. Checking the size
    // against it also covers the places 0, 1, 3 and 4 read below.
    constexpr size_t isForFrame = 7;
    if (args.size() <= isForFrame || !args[isForFrame].To<bool>().value_or(false))
        return;
    auto* character = args[0].To<XCharacter*>().value_or(nullptr);
    if (character == m_character.Get())
        return;
    // Losing the selection only empties m_character. Nothing here hides the frame.
    if (!character) {
        m_character = nullptr;
        return;
    }
    // Told for monsters too. The list in XCreatureUI asks for and acts on the player chosen this
    // way.
    ask::choosePlayer(character->ID, character->Name());
    Fill(*character, args[1].To<std::string>().value_or(""), args[3].To<int64_t>().value_or(0),
         args[4].To<int64_t>().value_or(0));
}

void XUTCreature::Fill(XCharacter& character, const std::string& name, int64_t hp, int64_t maxHp) {
    // This has to come first, since ShowBoss and ShowOwner read the character from here.
    m_character = &character;
    auto* monster = dynamic_cast<XMonster*>(&character);
    bool isHumanoid = character.ObjectType == tagEntityType::enNewHumanoid;
    if (monster && monster->IsBoss())
        return ShowBoss(name, hp, maxHp);
    if (!monster && !isHumanoid)
        return;
    XCreatureUI& frame = *LogicUI();
    // People show hit points only in the tower. Elsewhere they get the form Humanoid, for which
    // the call of SetTargetHP below does nothing.
    bool hasHp = !isHumanoid || XSceneManager::SP().isPataScene();
    frame.SwitchHeadType(hasHp ? HeadType::Monster : HeadType::Humanoid);
    frame.SetMonsterInfo(name, character.Level(),
                         character.DynGet(isHumanoid ? EPD::PROP_ACTOR_VOCATION : EPD::PROP_ENTITY_ICON));
    frame.SetTargetHP(hp, maxHp);
}

void XUTCreature::ShowBoss(const std::string& name, int64_t hp, int64_t maxHp) {
    XCreatureUI& frame = *LogicUI();
    // The order matters: SetBossData divides the hit points by this layer size at once.
    frame.SetPerHpNumber(LayerOf(*m_character));
    frame.SwitchHeadType(HeadType::Boss);
    frame.SetBossData(name, m_character->Level(), hp, maxHp);
    ShowOwner();
}

void XUTCreature::ShowOwner() {
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(m_character->ObjectId);
    // Where everybody may loot, no owner is named. A monster without a row in the table is treated
    // as one with an owner.
    if (row && row->CanAllLootItem() == 1)
        LogicUI()->HideVestName();
    else
        LogicUI()->SetBossVestName(m_character->VestName);
}

void XUTCreature::onHp(XGameObject* entity, int64_t hp, int64_t maxHp) {
    // Testing for null first keeps an event without an entity from matching an empty frame.
    if (entity && entity == m_character.Get())
        LogicUI()->SetTargetHP(hp, maxHp);
}

void XUTCreature::onMp(XGameObject* entity, int mp, int maxMp) {
    if (entity && entity == m_character.Get())
        LogicUI()->SetActorMP(mp, maxMp);
}

void XUTCreature::OnBossVestChange(XGameObject* entity) {
    if (entity && entity == m_character.Get())
        ShowOwner();
}

void XUTCreature::hideUI(bool isHidden) {
    if (isHidden) {
        SendEvent(EEvent::UI_Hide, EUIPanel::eCreatureUI);
        return;
    }
    // Showing again doesn't open the panel directly but has the target selected once more. Without
    // a target nothing happens.
    if (XCharacter* target = Target())
        target->ManualSelect();
}

DESCRIBE(XUTCreature) {
    METHOD(LogicUI);
}

} // namespace client
