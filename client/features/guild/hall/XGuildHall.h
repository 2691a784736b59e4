// The hall, from where members go to the guild's boss, quests, skills and bank. Red marks show that the boss is being
// fought, and that somebody could teach the player something. Its template is 6045.
#pragma once

#include "client/core/Listening.h"
#include "client/features/guild/GuildPages.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XGuildHall : public XGuildPage {
    DESCRIBED(XGuildHall, XGuildPage)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void Destroy() override;
    void refreshFlag();
    void refreshSkillFlag();

private:
    void initEvent();
    void initLang();
    void addEvent();
    void removeEvent();
    void onBossBtnClick(SceneObject*);
    void onTaskBtnClick(SceneObject*);
    void onSkillBtnClick(SceneObject*);
    void onCangKuBtnClick(SceneObject*);

    Ref<SceneObject> _bossBtn, _taskBtn, _skillBtn, _cangKuBtn;
    Ref<Sprite> _bossBtnFlag, _skillBtnFlag;
    Listening m_listening;
};

} // namespace client
