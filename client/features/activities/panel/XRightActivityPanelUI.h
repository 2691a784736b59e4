// The side panel: rows about the place, such as when each of its bosses returns. Whoever has something to tell sends
// Activity_RightPanelInfo with the rows as one text (InfoRecords.h).
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/features/activities/panel/InfoRecords.h"
#include "client/ui/XUIBase.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

// Of the list of bosses.
class labelItem : public XUIItemBase {
    DESCRIBED(labelItem, XUIItemBase)

public:
    void initUI(SceneObject* transform) override;
    void setData(const std::vector<std::string>& parts); // name, level and state; nothing when one is missing
    void Light(bool isLit);

private:
    Ref<Label> _nameLabel, _levelLab, _stateLabel;
    Ref<Sprite> _ground;
};

class XRightActivityPanelUI : public XUIBaseLogic {
    DESCRIBED(XRightActivityPanelUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    // `type` 0 makes the rows of a page anew, others change those that are there.
    void SetActivityInfo(uint8_t type, const std::string& infoStr, int page, const std::string& title);
    void RemoveRows(); // and the pages, until they are told anew
    void tweenHandle(bool isAway);

private:
    // One of them is seen at a time.
    struct Page {
        Ref<SceneObject> parent;
        Ref<Label> title;
        Ref<Grid> grid; // of its rows
        std::map<int, std::unique_ptr<labelItem>> rows;
    };

    Page* FindPage(int page);
    void Rebuild(const std::string& infoStr, Page& page, const std::string& title);
    std::unique_ptr<labelItem> MakeRow(Grid& grid, const InfoRecord& record);
    static void RemoveRows(Page& page);
    void OnClickLabel(SceneObject* row);
    void OnClickShrinkBtn(SceneObject*);
    static Routine FinBoss(int index);

    std::array<Page, 2> m_pages;
    Ref<Panel> m_contentScroll;
    Ref<SceneObject> m_littleBg, m_titleClick, _LabelItem;
    Ref<Sprite> m_fold;
    Ref<Label> m_tip;
    bool isPanelShow = true; // and not folded up
    double m_countDownTick = 0;
    RoutineHandle m_way;
};

} // namespace client
