// The board over a head: name, titles, life, flying numbers. An avatar has one made as soon as its body stands, and
// tells it all that is to be read there. This base knows how to be shown; each kind of board fills in what it can show.
#pragma once

#include "client/ui/widgets/UIFollowTarget.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGameObject;

// Of a number that flies over a fighter.
enum class EFlyStringType { eLostHp, eLostHpMyself, eAddHp, eMp, eCritial, eCritial2, eCount };
// Of a number that flies off from a point of the world.
enum class MonsterFlyStringType { eLostHp, eCritial, eContinue, ePetHurt };
enum class tagDropFlyType { NONE, tagDropFlyType1, eCount };
// The rows for titles, from the name upwards.
enum class HeadNameType { enGuild, enAchieve, enTitle, enCount };

class XObjectHead : public XUIBaseLogic, public FollowingHead {
    DESCRIBED(XObjectHead, XUIBaseLogic)

public:
    int KinderIndex = 0; // of a person of the tables
    Ref<Label> HeadName; // each kind of board has its own

    void OnCreate() override {} // Init comes with each of those whom it stands over
    bool Init() override;
    void Show() override;
    void Hide() override;
    bool IsOriginalShow() const override { return m_isShown; }
    void SetVisible(bool visible) override;
    // Times the size that it was made with.
    void SetScale(float scale);
    virtual bool ShowLvEffect() const { return false; } // it shows that a level was reached
    // The top of the board. False, and nothing changed, when it has none.
    virtual bool GetHeadPosInfo(Vector3& position, SceneObject*& parent) const { return false; }

    // Whom it stands over: it shows what only he knows, each time that this may have changed.
    virtual void SetXGameObject(XGameObject& entity) {}
    virtual void EntityAppear(uint64_t handle) {}
    virtual void SetName(const std::string& name, uint64_t handle, int level); // an empty one changes nothing
    virtual void ShowName(bool isShown);
    virtual void SetNameHeight(float height) {}
    virtual void SetColor(const Color& color) {} // of the name
    virtual void SetNickName(const std::string& name) {}
    virtual void SetTitle(HeadNameType row, const std::string& title) {}
    virtual void SetTouxianName(const std::string& rank) {}
    virtual void SetVipFlag(int level) {}
    virtual void SetTeamFlag(const std::string& flag) {}
    virtual void SetMountTitle(int title) {}
    virtual void SetQuestState(bool isShown, int text) {}
    virtual void SetNpcHead(const std::string& picture) {}
    virtual void SetAutoName_DigTreasure(const std::string& name) {}
    virtual void ShowOffLineHead(bool isShown) {}
    virtual void SetVest(bool isShown) {} // what a boss drops will be his
    virtual void ShowLevelUp() {}

    virtual void SetHp(int64_t hp, int64_t maxHp) {}
    virtual void ShowBlood(bool isShown) {}
    virtual void SetBloodColor(uint8_t color) {}
    virtual void ChangeXueTiaoColor(bool isRed) {}
    virtual void SetDropHpHeight(const Vector3& position) {}

    virtual void SetTalk(const std::string& words) {}
    virtual void SetSpeaking(int dialog) {}

    virtual void FlyString(const std::string& text) {}
    virtual void FlyString(EFlyStringType kind, const std::string& text) {}
    virtual void FlyCriticalBit(int number, bool isWeishe) {}
    virtual void FlyCriticalBit2(int number, bool isWeishe) {}
    virtual void FlyDodge() {}
    virtual void MonsterFlyString(MonsterFlyStringType kind, const std::string& text, const Vector3& position) {}
    virtual void NewFlyString(tagDropFlyType kind, const std::string& text, const Vector3& position) {}

protected:
    // Whether something right below the board is seen while the board is. All is, until told otherwise.
    void ShowPart(SceneObject* part, bool isShown);

private:
    void ShowParts(bool isShown);

    Vector3 m_originalScale{1};
    bool m_isShown = false;
    std::vector<const SceneObject*> m_hiddenParts;
};

} // namespace client
