// People of the game. They stand in their place, show what they do now and then, and talk to whoever is close: a tap
// from farther off only brings the player to them.
#pragma once

#include "client/world/entities/XCharacter.h"

namespace client {

class XNpc : public XCharacter {
    DESCRIBED(XNpc, XCharacter)

public:
    static constexpr uint32_t SelectEffect = 300018;

    explicit XNpc(uint64_t id);
    ~XNpc() override;

    // By the number in the table of people; none while he is out of sight.
    static XNpc* GetByKindIndex(int kindIndex);
    int KindIndex() const { return ObjectId; }

    bool isActorNpc = false; // the server runs his conversation
    EHeadBoard_Type HeadBoardType() const override {
        return isActorNpc ? EHeadBoard_Type::EHeadBoard_Type_Player : EHeadBoard_Type::EHeadBoard_Type_NPC;
    }
    uint16_t TitleId() const { return 0; } // only shown
    void SetTitleId(uint16_t title);
    void SetNpcFuncHead(const std::string& icon); // of what he has for the player
    void SayVoice();                              // his own
    void SayQuestVoice(uint32_t id);

    void FaceToMainPlayer();
    void RetrunFaceDirection();

    float GetClickDistance() const override;
    bool isNpcCanShowDialog() const;
    // From the table of people, whatever a script gives; nothing when it gives none.
    void SetAppearData(const Value& data);
    void OnTouchDown(const Vector3& clickPoint) override;
    void ClickNpcCallBack(); // he talks

    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void OnModelLoaded() override;
    void Breathe() override;

private:
    int NpcMissionState() const { return 0; }
    void initBaseMissionList() {}
    void OnUpdateHeadIcon(int evt, Arguments args);

    Vector3 m_preDirection{0}; // before he turned to the player
    double m_lastShow = 0;     // by the game's clock
};

} // namespace client
