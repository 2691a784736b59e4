#include "client/features/vip/levels/PrivilegeLines.h"

#include <algorithm>

#include "client/toolbox/XUtil.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"

namespace client {

void PrivilegeLines::Show(const SceneObject* lineTemplate, std::string_view text) {
    if (!lineTemplate)
        return;
    size_t count = static_cast<size_t>(std::ranges::count(text, '|')) + 1;
    for (; m_goList.size() > count; m_goList.pop_back()) {
        m_goList.back()->SetParentKeepLocal(nullptr);
        m_goList.back()->Destroy();
    }
    while (m_goList.size() < count) {
        SceneObject* line = XUtil::Instantiate(lineTemplate);
        line->SetActive(true);
        line->SetLocalPosition(
            {m_places.left, m_places.first - m_places.step * static_cast<float>(m_goList.size()), 0});
        m_goList.emplace_back(line);
    }
    for (const Ref<SceneObject>& line : m_goList) {
        size_t end = std::min(text.find('|'), text.size());
        if (auto* label = line->GetComponentBelow<Label>(true))
            label->SetText(std::string(text.substr(0, end)));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    if (auto* view = lineTemplate->Parent()->GetComponent<ScrollView>())
        view->ResetPosition();
}

} // namespace client
