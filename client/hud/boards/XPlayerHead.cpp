/*
 * Shows a player's name, titles, team, marks and the numbers of his fights. Init empties the
 * board: it finds the samples, fills their pools and hides all that depends on the player. The
 * setters then switch single parts on. Those that change the name's row end in PlaceMarks, and
 * those that change a title end in StackTitles, because the place of one part depends on which
 * others are there. SetXGameObject compares teams and passes a change of the main player's own
 * team on to the boards of the other players.
 */
#include "client/hud/boards/XPlayerHead.h"

#include "client/hud/boards/FlyingNumber.h"
#include "client/hud/boards/XUTObjectHead.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/base/Numbers.h"
#include "tables/XCfgAchieveNameLevel.h"
#include "tables/XCfgTitle.h"
#include "tables/XCfgTouxian.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUIPlayerHead, XPlayerHead> g_board(EUIPanel::ePlayerHead, EUIAnchor::eUnknow);

constexpr int offLineText = 14252, ownerText = 14386;
constexpr float levelUpDelay = 0.2f, levelUpTime = 1; // seconds
constexpr float rowGap = 3;

// By EFlyStringType and MonsterFlyStringType.
constexpr const char* ownSamples[] = {"FlyStringNormal", "FlyStringMyself", "FlyStringAddHp", "FlyStringAddMp"};
constexpr const char* worldSamples[] = {"MonsterFlyStringNormal", "MonsterCriticalBit", "MonsterFlyString",
                                        "MonsterFlyPetHurtString"};

// Curves of numbers that fly off from a point of the world.
constexpr int toRight[] = {0, 2}, toLeft[] = {3, 4};

// Half the height of a widget as it stands there.
float HalfHeight(const Widget& widget) {
    // The height is halved as a whole number before the scale: 41 at a scale of 0.5 gives 10. The
    // scale of x stands for both directions.
    return static_cast<float>(widget.Height() / 2) * widget.Owner().LocalScale().x;
}

} // namespace

bool XPlayerHead::Init() {
    XFightCharHead::Init();
    SceneObject* marks = Owner().Find("BeyondMainUI");
    // Without the object for the marks the samples stay empty, and numbers made from them don't
    // fly.
    for (size_t i = 0; marks && i < sampleCount; ++i) {
        FlyStringSample[i] = marks->Find(ownSamples[i]);
        m_worldSamples[i] = marks->Find(worldSamples[i]);
    }
    for (const auto& samples : {FlyStringSample, m_worldSamples}) {
        for (const Ref<SceneObject>& sample : samples)
            FlyingNumber::Prepare(sample.Get());
    }
    for (const Ref<SceneObject>& sample : {NewFlyStringSample, Dodge, CriticalBitLabel})
        FlyingNumber::Prepare(sample.Get());

    for (const Ref<Label>& typed : {HeadName, m_guild}) { // by players, who may write what looks like mark-up
        if (typed)
            typed->SetMarkup(false);
    }
    // PlaceMarks starts from this place, so it has to be known before SetTeamFlag calls it below.
    if (HeadName)
        nameOrigalPos = HeadName->Owner().LocalPosition();
    if (OffLineHead)
        OffLineHead->SetText(std::string(XStringManager::SP().GetString(offLineText)));
    if (m_owner)
        m_owner->SetText(std::string(XStringManager::SP().GetString(ownerText)));
    for (const Ref<Label>& label : {OffLineHead, questLabel, m_guild, m_achievement})
        SetShown(label, false);
    for (const Ref<Sprite>& sprite : {TitleSprite, TouxianSprite, MountTitle, LevelUpSprite, teamIcon})
        SetShown(sprite, false);
    SetShown(vest, false);
    SetShown(AutoName, false);
    SetShown(AutoFight, false);
    RaiseParts();
    // Also puts name, flag and icon into place for a player without rank, since the rank's sprite
    // was hidden above.
    SetTeamFlag("");
    return true;
}

// --- Name and titles ---

// Each of the others is there or not by itself, and may change while none is seen.
void XPlayerHead::ShowName(bool isShown) {
    XFightCharHead::ShowName(isShown);
    for (const Widget* part :
         std::initializer_list<const Widget*>{m_guild.Get(), m_achievement.Get(), TitleSprite.Get(),
                                              TouxianSprite.Get(), MountTitle.Get(), TeamFlag.Get(), teamIcon.Get()}) {
        if (!part)
            continue;
        // Enabled is switched here, not active: active tells whether he has the title at all, and
        // StackTitles and PlaceMarks read it even while names are hidden.
        for (Widget* widget : part->Owner().GetComponentsBelow<Widget>(true))
            widget->SetEnabled(isShown);
    }
}

void XPlayerHead::SetColor(const Color& color) {
    if (HeadName)
        HeadName->SetColor(color);
}

void XPlayerHead::SetTouxianName(const std::string& rank) {
    if (!TouxianSprite)
        return;
    // Text that is no number counts as 0. Without a row the rank is hidden.
    const XCfgTouxian* row = XCfgTouxianMgr::SP().GetConfig(ParseNumber<int>(rank).value_or(0));
    if (row)
        TouxianSprite->SetPictureName(std::string(row->Name()));
    SetShown(TouxianSprite, row != nullptr);
    // Comes last, because it reads the width of the new picture and whether the rank is there.
    PlaceMarks();
}

// Name and rank stand in the middle together. Both are drawn at half their size.
void XPlayerHead::PlaceMarks() {
    if (!HeadName)
        return;
    // Half a width at half size is a quarter: a rank 80 wide moves the name to 80 * 0.25 - 2 = 18.
    constexpr float half = 0.25f, overlap = 2;
    bool hasRank = TouxianSprite && TouxianSprite->Owner().IsActive();
    Vector3 place = nameOrigalPos;
    if (hasRank)
        place.x = static_cast<float>(TouxianSprite->Width()) * half - overlap;
    HeadName->Owner().SetLocalPosition(place);
    if (TeamFlag) {
        // The name's left edge. A name 120 wide at 18 has it at 18 - 30 = -12, and the flag stands
        // there.
        float left = place.x - static_cast<float>(HeadName->Width()) * half;
        TeamFlag->Owner().SetLocalPosition({left, TeamFlag->Owner().LocalPosition().y, 0});
    }
    if (teamIcon) {
        // With a rank in the row the icon moves further left.
        teamIcon->leftEdge.offset = hasRank ? -74 : -34;
        teamIcon->rightEdge.offset = hasRank ? -45 : 0;
        teamIcon->FollowEdges();
    }
}

void XPlayerHead::SetTitle(HeadNameType row, const std::string& title) {
    using enum HeadNameType;
    if (row == enGuild)
        SetGuild(title);
    else if (row == enAchieve)
        SetAchievement(title);
    else if (row == enTitle)
        SetTitlePicture(title);
    // Done after a change of any row, as one that comes or goes moves those above it.
    StackTitles();
}

void XPlayerHead::SetGuild(const std::string& guild) {
    if (!m_guild)
        return;
    m_guild->SetText(guild);
    SetShown(m_guild, !guild.empty());
}

// The number says in its low byte which one it is.
void XPlayerHead::SetAchievement(const std::string& number) {
    if (!m_achievement)
        return;
    int id = ParseNumber<uint16_t>(number).value_or(0);
    // 517 is 2 * 256 + 5, so it stands for row 5. The number 0, or text that is none, hides the
    // achievement.
    const XCfgAchieveNameLevel* row = id ? XCfgAchieveNameLevelMgr::SP().GetConfig(id & 0xFF) : nullptr;
    if (row) {
        constexpr std::string_view star = "★"; // the board has its own
        std::string name(row->name());
        // After an erasure the search goes on at the same place, since the next star may have
        // moved there: "★★Hero" becomes "Hero".
        for (size_t place = 0; (place = name.find(star, place)) != name.npos;)
            name.erase(place, star.size());
        m_achievement->SetText(name);
        Tint(*m_achievement, *row);
    }
    // A name that was nothing but stars is hidden too.
    SetShown(m_achievement, row && !m_achievement->Text().empty());
}

void XPlayerHead::Tint(Label& row, const XCfgAchieveNameLevel& colors) {
    // The table counts colors up to 255 and the label up to 1, so 51 becomes 0.2.
    auto part = [](int value) { return static_cast<float>(value) / 255; };
    for (Label* label : row.Owner().GetComponentsBelow<Label>(true)) { // with the stars beside it
        label->SetGradient(true);
        label->SetGradientTop({part(colors.topr()), part(colors.topg()), part(colors.topb()), 1});
        label->SetGradientBottom({part(colors.downr()), part(colors.downg()), part(colors.downb()), 1});
    }
}

void XPlayerHead::SetTitlePicture(const std::string& number) {
    if (!TitleSprite)
        return;
    int id = ParseNumber<uint16_t>(number).value_or(0);
    const XCfgTitle* row = id ? XCfgTitleMgr::SP().GetConfig(id) : nullptr;
    // An unknown title leaves the one shown before, while 0 takes it away.
    if (id && !row)
        return;
    if (row) {
        TitleSprite->SetPictureName(std::string(row->SpriteName()));
        TitleSprite->TakeOwnSize();
    }
    SetShown(TitleSprite, row != nullptr);
}

// Upwards from the name, without gaps for those that he doesn't have.
void XPlayerHead::StackTitles() {
    if (!HeadName)
        return;
    // The name's own height is the start, so the rows follow it wherever it was put.
    float y = HeadName->Owner().LocalPosition().y - XUtil::Player_Y_Offset; // the rows stand in a raised object
    float below = HalfHeight(*HeadName);
    for (Widget* row : std::initializer_list<Widget*>{m_guild.Get(), m_achievement.Get(), TitleSprite.Get()}) {
        if (!row || !row->Owner().IsActive())
            continue;
        float half = HalfHeight(*row);
        // From middle to middle: half of the row below, the gap, half of this one. With a name of
        // half height 10 at 0 and two rows of 7.5, the first stands at 20.5 and the second at
        // 38.5.
        y += below + rowGap + half;
        below = half;
        row->Owner().SetLocalPosition({row->Owner().LocalPosition().x, y, 0});
    }
}

void XPlayerHead::SetMountTitle(int title) {
    if (MountTitle && title)
        MountTitle->SetPictureName("SamllIcon_" + std::to_string(title));
    // Title 0 means none.
    SetShown(MountTitle, title != 0);
    if (!m_loot)
        return;
    constexpr float besideName = 4, besideTitle = 36;
    // The loot mark makes room for the mount's title, which stands between it and the name.
    m_loot->leftEdge.offset = title ? besideTitle : besideName;
    m_loot->FollowEdges();
}

// --- His team ---

void XPlayerHead::SetTeamFlag(const std::string& flag) {
    if (TeamFlag)
        TeamFlag->SetPictureName(flag);
    // Puts the flag at the left edge of the name as it is now.
    PlaceMarks();
}

// In a fight his own name would lie on his enemy's board, and the corner has it anyway.
void XUIPlayerHead::Breathe() {
    constexpr float near = 5;
    XUTObjectHead::Breathe();
    XMainPlayer* player = XMainPlayer::Get();
    auto* enemy = player ? XObjectManager::SP().GetObject<XMonster>(player->TargetID) : nullptr;
    bool isNear = enemy && !enemy->IsDead() && XUtil::CalcDistanceXZ(player->Position(), enemy->Position()) < near;
    // The exchange keeps the new state and compares it with the old one, so the event is sent when
    // the player comes near or leaves, not at each breath.
    if (player && std::exchange(m_hidesOwnName, isNear) != isNear)
        player->Trigger(EAvatarEvent::evtShowName, !isNear);
}

void XPlayerHead::SetXGameObject(XGameObject& entity) {
    XObjectManager& registry = XObjectManager::SP();
    XGameObject* self = registry.MainPlayer();
    int team = self ? self->DynGet(EPD::PROP_ACTOR_TEAM_ID) : 0;
    // Team 0 is no team, so two players without one don't count as mates.
    SetShown(teamIcon, team != 0 && entity.DynGet(EPD::PROP_ACTOR_TEAM_ID) == team);
    SetVest(XMonster::OwnsLoot(entity)); // he may come into sight after that was told
    // Goes on just for the main player's own board, and just if his team is another than last
    // time. The new team is stored before the loop below, which may reach this board again and
    // would otherwise never end.
    if (&entity != self || std::exchange(m_team, team) == team)
        return;
    // His change of team decides the icon on everyone else's board, so all of them compare again.
    for (const auto& [handle, other] : registry.GetEntityList(tagEntityType::enActor)) {
        if (XObjectHead* head = other->Head())
            head->SetXGameObject(*other);
    }
}

// --- Marks ---

void XPlayerHead::ShowOffLineHead(bool isShown) {
    SetShown(OffLineHead, isShown);
}

void XPlayerHead::SetVest(bool isShown) {
    SetShown(vest, isShown);
}

void XPlayerHead::SetQuestState(bool isShown, int text) {
    // The text is set even when the label is to be hidden.
    if (questLabel)
        questLabel->SetText(std::string(XStringManager::SP().GetString(text)));
    SetShown(questLabel, isShown);
}

void XPlayerHead::SetAutoName(bool isShown) {
    if (!AutoName)
        return;
    for (const auto& [way, isTreasure] : {std::pair("FindTreasure", true), std::pair("NormalFind", false)}) {
        // The way is picked at the time of the call, so a later change of isFindTreasure shows
        // with the next one.
        SetShown(AutoName->Find(way), GlobalData::isFindTreasure == isTreasure);
    }
    AutoName->SetActive(isShown);
}

void XPlayerHead::SetAutoName_DigTreasure(const std::string& name) {
    if (m_treasure)
        m_treasure->SetText(name);
}

void XPlayerHead::SetAutoFight(bool isShown) {
    if (!AutoFight)
        return;
    AutoFight->SetActive(isShown);
    // m_autoFight is told of each change along with the object that it works on.
    m_autoFight.SetShown(isShown, *AutoFight);
}

void XPlayerHead::ShowLevelUp() {
    // True from here until EndLevelUp, including the delay before the picture appears. A board
    // without the picture doesn't claim to show it.
    m_showsLevelUp = LevelUpSprite != nullptr;
    NewInvoke({this, &XPlayerHead::BeginLevelUp}, levelUpDelay);
}

void XPlayerHead::BeginLevelUp() {
    // A second level gained meanwhile doesn't prolong the picture; the timer of the first one ends
    // it.
    if (!LevelUpSprite || LevelUpSprite->Owner().IsActive())
        return; // the one before isn't over yet
    SetShown(LevelUpSprite, true);
    NewInvoke({this, &XPlayerHead::EndLevelUp}, levelUpTime);
}

void XPlayerHead::EndLevelUp() {
    SetShown(LevelUpSprite, false);
    m_showsLevelUp = false;
}

// --- Numbers ---

void XPlayerHead::MonsterFlyString(MonsterFlyStringType kind, const std::string& text, const Vector3& position) {
    auto index = static_cast<size_t>(kind);
    // An unknown kind flies as the first sample, whereas a monster's board drops it.
    FlyingNumber number(m_worldSamples[index < m_worldSamples.size() ? index : 0].Get());
    if (!number)
        return;
    // Must come before the question about the side, which is thus answered for the point of the
    // blow and not for the board.
    number.MoveTo(position);
    for (int curve : number.IsOnRightSide() ? toRight : toLeft)
        number.SetCurveOn(curve, true);
    number.Write(text);
    number.Fly();
}

// The samples by kind aren't bound here: Init looks them up under BeyondMainUI by the names in the
// two tables.
DESCRIBE(XPlayerHead) {
    CHILD(HeadName).At("PlayerName").FirstBelow();
    CHILD(BloodSlider).At("xietiaotexiao2").FirstBelow();
    CHILD(OffLineHead).At("BeyondMainUI/OffLineName").FirstBelow();
    CHILD(m_guild).At("BeyondMainUI/GuildTitle").FirstBelow();
    CHILD(m_achievement).At("BeyondMainUI/AchieveName").FirstBelow();
    CHILD(TitleSprite).At("BeyondMainUI/Title").FirstBelow();
    CHILD(TouxianSprite).At("BeyondMainUI/Touxian").FirstBelow();
    CHILD(MountTitle).At("BeyondMainUI/mounttitle").FirstBelow();
    CHILD(LevelUpSprite).At("BeyondMainUI/levelup").FirstBelow();
    CHILD(TeamFlag).At("BeyondMainUI/TeamFlag").FirstBelow();
    CHILD(teamIcon).At("BeyondMainUI/teamIcon").FirstBelow();
    CHILD(questLabel).At("BeyondMainUI/questState").FirstBelow();
    CHILD(vest).At("BeyondMainUI/vest");
    CHILD(m_loot).At("BeyondMainUI/vest/loot").FirstBelow();
    CHILD(m_owner).At("BeyondMainUI/vest/Label").FirstBelow();
    CHILD(AutoName).At("BeyondMainUI/AutoName");
    CHILD(m_treasure).At("BeyondMainUI/AutoName/FindTreasure/label").FirstBelow();
    CHILD(AutoFight).At("BeyondMainUI/AutoFight");
    CHILD(SelectGrid).At("BeyondMainUI/grid");
    CHILD(NewFlyStringSample).At("BeyondMainUI/MonsterSoulEquipBit");
    CHILD(Dodge).At("BeyondMainUI/Dodge");
    CHILD(CriticalBitLabel).At("BeyondMainUI/CriticalBit");
    METHOD(SetAutoName);
    METHOD(SetAutoFight);
}

} // namespace client
