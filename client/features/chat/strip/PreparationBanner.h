// Tells how long it is until an activity begins, and then that it has begun.
#pragma once

#include <optional>
#include <string>

#include "client/features/chat/strip/HornBanner.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBase.h"

namespace client {

class PreparationBanner : public XUIBase {
    DESCRIBED(PreparationBanner, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Update() override;

    // The text has a place for the time.
    void UpdateActivity(const std::string& content, int seconds);
    void StopUpdateActivityPrepareTime();

private:
    void ShowBegun();

    Ref<SceneObject> m_back;
    Ref<Label> m_label;
    WidgetEffect m_effect{HornBanner::shine};
    std::string m_nActivityPrepareContent;
    int m_nActivityPrepareTime = 0;
    double m_fLastTick = -1; // when it began to count, by the real clock; -1 while it doesn't
    int m_shownSeconds = -1;
};

} // namespace client
