// The board over a monster: its name, its life with name and level on it, and what it says. The avatars pool it, so it
// begins anew with each monster.
#pragma once

#include "client/hud/boards/XFightCharHead.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XMonsterHead : public XFightCharHead {
    DESCRIBED(XMonsterHead, XFightCharHead)

public:
    bool Init() override;
    void OnDisable() override;

    void SetName(const std::string& name, uint64_t handle, int level) override;
    void SetNameHeight(float height) override;
    void SetColor(const Color& color) override; // of the name behind the bar; what is seen has the template's
    void SetHp(int64_t hp, int64_t maxHp) override;

    // For a moment.
    void SetTalk(const std::string& words) override;
    // A line of the table of dialogs, for as long as that says. StorySpeaking_Closed tells that it is over.
    void SetSpeaking(int dialog) override;

    // It is being mined. For scripts.
    void SetDigStateEffect(bool isShown) { ShowPart(DigState.Get(), isShown); }

    void MonsterFlyString(MonsterFlyStringType kind, const std::string& text, const Vector3& position) override;

private:
    void StretchBar();
    void ShowTalk(bool isShown);
    void EndTalk() { ShowTalk(false); }
    void AdaptiveSpeaking();
    void EndSpeaking();

    Ref<Label> TalkMessage, NameLevel, m_speech;
    Ref<Sprite> TalkBG, m_speechGround, m_life, m_lifeGround;
    Ref<SceneObject> SpeakingMessage, DigState;
    Vector3 nameOrigalPos{0};
    float speakingStartHeight = 0;
    int m_shortestBar = 0, m_widestTalk = 0; // as the template has them
};

} // namespace client
