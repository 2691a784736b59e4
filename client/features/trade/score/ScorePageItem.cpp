#include "client/features/trade/score/ScorePageItem.h"

#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"

namespace client {

ScorePageItem::ScorePageItem(SceneObject* tab, int index, const std::string& name, uint16_t itemType)
    : LeftPageItem(tab, index, name), lvGou(XComponentUtil::Find(tab, "seleEff")),
      m_flag(XComponentUtil::Find(tab, "flag")), m_pageItemType(itemType) {
    constexpr int letterSize = 24;
    constexpr Color chosen{248 / 255.0f, 240 / 255.0f, 226 / 255.0f, 1},
        others{150 / 255.0f, 150 / 255.0f, 150 / 255.0f, 1};
    SetLabelColor(chosen, others);
    SetSpriteName("row", "row");
    SetLabelFont(letterSize, letterSize);
    ScorePageItem::SetSelect(false);
    m_listening.Add(Unpacked(this, &ScorePageItem::onRefreshTopPageBtn), {EEvent::Treasure_Refresh_Top_Btn});
}

void ScorePageItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::Treasure_Click_Top_Page_Btn, m_index);
}

void ScorePageItem::SetSelect(bool isSelected) {
    LeftPageItem::SetSelect(isSelected);
    SetShown(lvGou, isSelected);
}

void ScorePageItem::onRefreshTopPageBtn(int index, bool isMarked) {
    if (index == m_index && m_flag)
        m_flag->SetActive(isMarked);
}

DESCRIBE(ScorePageItem) {}

} // namespace client
