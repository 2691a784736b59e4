// What the guild does together, by the table XCfgGuildActivity: a card for each activity tells when it begins and what
// it brings, and lets members in while it goes on. Its template is 62701.
#pragma once

#include <memory>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/guild/GuildPages.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XCfgGuildActivity;

class XGuildActivity : public XGuildPage {
    DESCRIBED(XGuildActivity, XGuildPage)

public:
    class GuildActivitySubItem; // a card

    XGuildActivity();
    ~XGuildActivity() override;

    void OnCreate(SceneObject* root) override;
    void Update() override; // the time that is left, once a second while the page is seen
    void Show() override;
    void Hide() override;
    void Destroy() override;
    void RefreshItemList();

private:
    void GenerateListItem();
    void onRefreshActivityItem();
    Routine CountDown();

    std::vector<std::unique_ptr<GuildActivitySubItem>> m_activityItemDic; // in the order of the table
    bool m_hasAsked = false;                                              // how long they last, since it was last seen
    int64_t m_toldAt = 0;                                                 // when the server answered that
    RoutineHandle m_countDown;
    Listening m_listening;
};

class XGuildActivity::GuildActivitySubItem : public Object {
    DESCRIBED(GuildActivitySubItem, Object)

public:
    // A copy of the template; they stand in a row.
    GuildActivitySubItem(const SceneObject& activityItemPrefab, int number);

    void SetInfo(const XCfgGuildActivity& activity);
    void UpdateItemState();
    // So many seconds after the server has told what is left.
    void Update(int64_t since);
    void OnClickItem(SceneObject*);
    SceneObject* GetActivityItem() const { return m_root.Get(); }
    void Remove();

private:
    void SetLanguage();
    bool IsOpen() const;

    const XCfgGuildActivity* m_guildActivity = nullptr;
    Ref<SceneObject> m_root, m_label, m_rewardTitle, m_enterBtn, m_waitSprite;
    Ref<Sprite> m_itemBg, m_picture;
    Ref<Label> m_nameLabel, m_rewardLabel, m_openTipLabel, m_leftTimeLabel;
};

} // namespace client
