/*
 * Keeps one copy of a template line for each part of a text and uses the copies again from one
 * text to the next.
 */
#include "client/features/vip/levels/PrivilegeLines.h"

#include "client/toolbox/XUtil.h"
#include "engine/base/TextParts.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/text/Label.h"

namespace client {

void PrivilegeLines::Show(const SceneObject* lineTemplate, std::string_view text) {
    if (!lineTemplate)
        return;
    std::vector<std::string_view> words = SplitAt(text, "|");
    // Lines left over from a longer text leave their parent before they are destroyed.
    for (; m_goList.size() > words.size(); m_goList.pop_back()) {
        m_goList.back()->SetParentKeepLocal(nullptr);
        m_goList.back()->Destroy();
    }
    while (m_goList.size() < words.size()) {
        SceneObject* line = XUtil::Instantiate(lineTemplate);
        line->SetActive(true);
        // The size before the new line is added serves as its index: with first 46 and step 40,
        // the third line stands at 46 - 80 = -34.
        line->SetLocalPosition(
            {m_places.left, m_places.first - m_places.step * static_cast<float>(m_goList.size()), 0});
        m_goList.emplace_back(line);
    }
    for (size_t i = 0; i < words.size(); ++i) {
        if (auto* label = m_goList[i]->GetComponentBelow<Label>(true))
            label->SetText(std::string(words[i]));
    }
    if (auto* view = lineTemplate->Parent()->GetComponent<ScrollView>())
        view->ResetPosition();
}

} // namespace client
