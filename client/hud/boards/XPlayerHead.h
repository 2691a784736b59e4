// The board over a player: his name with rank and team beside it, his titles in rows above, his life, and marks for
// what goes on with him.
#pragma once

#include "client/core/ask/Players.h"
#include "client/hud/boards/XFightCharHead.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XCfgAchieveNameLevel;

class XPlayerHead : public XFightCharHead {
    DESCRIBED(XPlayerHead, XFightCharHead)

public:
    bool Init() override;

    // --- Name and titles. What the tables lack isn't shown. ---
    void ShowName(bool isShown) override; // and all that stands beside and above it
    void SetColor(const Color& color) override;
    void SetTouxianName(const std::string& rank) override; // its number
    void SetTitle(HeadNameType row, const std::string& title) override;
    void SetMountTitle(int title) override; // 0 is none
    void SetTeamFlag(const std::string& flag) override;
    void SetXGameObject(XGameObject& entity) override;
    void EntityAppear(uint64_t handle) override { ask::noteTeamMate(handle); }

    // --- Marks ---
    void ChangeXueTiaoColor(bool isRed) override { SetBloodColor(isRed ? 0 : 1); }
    void ShowOffLineHead(bool isShown) override;
    void SetVest(bool isShown) override;
    void SetQuestState(bool isShown, int text) override;
    // He is on his way by himself, perhaps to a treasure.
    void SetAutoName(bool isShown);
    // He fights by himself.
    void SetAutoFight(bool isShown);
    void SetAutoName_DigTreasure(const std::string& name) override;
    void ShowLevelUp() override;
    bool ShowLvEffect() const override { return m_showsLevelUp; }

    void MonsterFlyString(MonsterFlyStringType kind, const std::string& text, const Vector3& position) override;

private:
    void SetGuild(const std::string& guild);
    void SetAchievement(const std::string& number);
    void SetTitlePicture(const std::string& number);
    void Tint(Label& row, const XCfgAchieveNameLevel& colors);
    void StackTitles();
    void PlaceMarks();
    void BeginLevelUp();
    void EndLevelUp();

    Ref<Label> OffLineHead, questLabel, m_guild, m_achievement, m_owner, m_treasure;
    Ref<Sprite> TitleSprite, TouxianSprite, MountTitle, LevelUpSprite, TeamFlag, teamIcon, m_loot;
    Ref<SceneObject> vest, AutoName, AutoFight;
    WidgetEffect m_autoFight{22568};
    std::array<Ref<SceneObject>, sampleCount> m_worldSamples; // by MonsterFlyStringType
    Vector3 nameOrigalPos{0};
    int m_team = 0; // of the main player, on his own board
    bool m_showsLevelUp = false;
};

} // namespace client
