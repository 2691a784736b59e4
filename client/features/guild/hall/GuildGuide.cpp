#include "client/features/guild/hall/GuildGuide.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/WithLines.h"
#include "client/ui/Parts.h"

namespace client {

void GuildGuide::Bind(SceneObject& root) {
    constexpr int helpText = 8079;
    FillFromChildren(*this, root);
    if (!StrongNoticeRoot || !m_button || !m_ground || !m_text)
        return;
    m_text->SetText(WithLines(ask::text(helpText), "<BR>"));
    StrongNoticeRoot->SetActive(false);
    OnTap(m_button, {this, &GuildGuide::OnClickGuideBtn});
    OnTap(m_ground, {this, &GuildGuide::OnClickGuideBG});
}

void GuildGuide::OnClickGuideBtn(SceneObject*) {
    StrongNoticeRoot->SetActive(!StrongNoticeRoot->IsActive());
}

void GuildGuide::OnClickGuideBG(SceneObject*) {
    StrongNoticeRoot->SetActive(false);
}

DESCRIBE(GuildGuide) {
    CHILD(StrongNoticeRoot).At("NoticePanel");
    CHILD(m_text).At("NoticePanel/Label").FirstBelow();
    CHILD(m_ground).At("NoticePanel/Touch");
    CHILD(m_button).At("GuideBtn");
}

} // namespace client
