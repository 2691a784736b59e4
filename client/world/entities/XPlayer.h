// A player's character: what only players show, such as titles, guild, mount and the colour of a fighter's name.
#pragma once

#include "client/script/PlayerSettings.h"
#include "client/toolbox/Define.h"
#include "client/world/entities/XCharacter.h"

namespace client {

// Who has attacked others, by HeadNameColorIndex.
struct NameColor {
    enum { Attacker = 1, Murderer = 3 };
};

class XPlayer : public XCharacter {
    DESCRIBED(XPlayer, XCharacter)

public:
    static constexpr uint32_t PlayerSelectEffectID = 300017;

    explicit XPlayer(uint64_t id);

    EHeadBoard_Type HeadBoardType() const override { return EHeadBoard_Type::EHeadBoard_Type_Player; }
    void SetVisible(bool visible) override;
    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void DisAppear() override;
    void OnModelLoaded() override;
    void OnWindLoaded(X3dModel* model) override;
    void OnTouchDown(const Vector3& clickPoint) override;
    void ShowCreatureInfo(const Vector3& click) override;
    void OnMouseDown(int mouseCode, const Vector3& clickPoint) override;
    void OnCancelSelect() override;

    float Grow() const {
        return static_cast<float>(m_DynamicAttrs.Get(EPD::PROP_ENTITY_ICON)) / Define::CONFIG_RATE_BASE;
    }
    int Circle() const { return m_DynamicAttrs.Get(EPD::PROP_ACTOR_CIRCLE); }
    void SetCircle(int circle) { DynApply(EPD::PROP_ACTOR_CIRCLE, circle); }
    int MountTitle() const { return m_mountTitle; }
    void SetMountTitle(int title);
    // Numbers of the tables.
    uint16_t TitleId() const { return static_cast<uint16_t>(m_DynamicAttrs.Get(EPD::PROP_ACTOR_CURNEWTITLE)); }
    uint16_t AchieveNameId() const {
        return static_cast<uint16_t>(m_DynamicAttrs.Get(EPD::PROP_ACTOR_ACHIEVE_NAME_LEVEL));
    }
    int TouxianId() const { return m_DynamicAttrs.Get(EPD::PROP_ACTOR_TOUXIAN_ID); }
    uint16_t MountIndex() const { return m_mountIndex; }
    void SetMountIndex(uint16_t index);
    // A mount fights with skills of its own; a ride only carries him.
    bool IsMounted() const { return m_mountIndex > 0 && m_mountIndex < firstRide; }
    bool IsRiding() const { return m_mountIndex > firstRide; }
    void SetNameColor(int index); // of PkName_Color; others change nothing

    void SetTitleVisable(bool isShown);
    void SetOtherTitleVisable(bool isShown);
    // As the player's settings want to see others.
    void CheckAppearanceVisable();
    // Flies, without weapons in his hands.
    void EnterRace(bool IsEnter);
    bool StartSit() { return Post(EStateEvent::evSit); }
    bool EndSit() { return Post(EStateEvent::evCancelSit); }

protected:
    bool ApplyAttribute(int id) override;
    void Forget() override;

private:
    // Titles are told by their number in the tables.
    void ShowTitle(EAvatarEvent evt, int attribute, bool isShown = true);

    int m_mountTitle = 0;
    static constexpr uint16_t firstRide = 1000;
    uint16_t m_mountIndex = 0; // 0 walks
};

} // namespace client
