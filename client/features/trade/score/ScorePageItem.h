// The tab of one kind of goods in the points shop.
#pragma once

#include "client/core/Listening.h"
#include "client/ui/widgets/LeftPageItem.h"

namespace client {

class ScorePageItem : public LeftPageItem {
    DESCRIBED(ScorePageItem, LeftPageItem)

public:
    ScorePageItem(SceneObject* tab, int index, const std::string& name, uint16_t itemType);
    ~ScorePageItem() override { m_listening.End(); }

    uint16_t GetPageItemType() const { return m_pageItemType; }

    void OnClickItem(SceneObject*) override;
    void SetSelect(bool isSelected) override;

private:
    void onRefreshTopPageBtn(int index, bool isMarked);

    Ref<SceneObject> lvGou, m_flag; // what lights the chosen one; scripts may mark a tab
    uint16_t m_pageItemType;
    Listening m_listening;
};

} // namespace client
