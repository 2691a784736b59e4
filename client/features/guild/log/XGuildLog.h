// The page with the log of the player's guild: when something happened, and what. The server writes both. The template
// is 6044.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/guild/GuildPages.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGuildLog : public XGuildPage {
    DESCRIBED(XGuildLog, XGuildPage)

public:
    class ScrollItem : public Object {
        DESCRIBED(ScrollItem, Object)

    public:
        explicit ScrollItem(SceneObject* row);
        void SetInfo(const std::string& time, const std::string& content, int index);
        void Remove();

    private:
        Ref<SceneObject> m_gameObject;
        Ref<Label> m_timeLabel, m_contentLabel;
    };

    void OnCreate(SceneObject* root) override;
    void SetShow(bool isShown) override;
    void SetLanguage();
    void SetLogContent(); // as it is now; what comes later shows at the next opening

private:
    void onCloseBtnClick(SceneObject*) { Hide(); }

    std::vector<std::unique_ptr<ScrollItem>> m_scrollItemList;
    Ref<Grid> _grid;
    Ref<SceneObject> _closeBtn, m_template;
};

} // namespace client
