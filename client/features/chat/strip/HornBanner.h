// Horns run above the strip, one after the other. Each has the banner for at least 4 seconds.
#pragma once

#include <deque>
#include <memory>

#include "client/features/chat/horns/HornItem.h"
#include "client/features/chat/text/ChatTypes.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/text/Label.h"

namespace client {

class HornBanner : public XUIBase {
    DESCRIBED(HornBanner, XUIBase)

public:
    static constexpr uint32_t shine = 24229; // an effect

    void OnCreate(SceneObject* root) override;
    void Add(std::shared_ptr<ChatVo> horn) { m_waiting.push_back(std::move(horn)); }
    void Update() override;

private:
    void ShowHornInfo(const ChatVo& horn);
    float ShowName(const ChatVo& horn);

    Ref<AlphaTween> m_fade;
    Ref<Panel> m_area;           // the text is seen only here
    Ref<PositionTween> m_run;    // of the text
    Ref<SceneObject> m_template; // each part of the text is a copy of it
    Ref<SceneObject> m_center, m_vip;
    Ref<Label> m_name;

    std::deque<std::shared_ptr<ChatVo>> m_waiting;
    HornItem m_text;
    WidgetEffect m_effect{shine};
    bool m_isRunning = false;
    bool m_isFading = false;
    float m_runs = 0; // how long the text is under way, in seconds
    float m_time = 0; // since it began
};

} // namespace client
