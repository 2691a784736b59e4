// Stacks the rows of a chat, each as high as the widget on its child "back".
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Panel;
class ScrollView;
} // namespace engine

namespace client {

class ChatGrid : public Component {
    DESCRIBED(ChatGrid, Component)

public:
    bool hideInactive = true; // hidden rows take no place
    bool animateSmoothly = false;
    Callback<void()> onReposition;

    // At once, or with the first frame.
    void Reposition();
    // In this frame or the next, however often it is asked for.
    bool IsRepositionAsked() const { return mReposition; }
    void RepositionNow(bool now);

    // For sorting rows; the grid itself keeps them as they come.
    static int SortByName(const SceneObject& a, const SceneObject& b);

    void OnStart() override;
    void OnFrame() override;

private:
    void Init();
    void PlaceRows();
    void KeepInView();

    bool mInitDone = false;
    bool mStarted = false;
    bool mReposition = false;
    Ref<Panel> mPanel;
    Ref<ScrollView> mDrag;
};

} // namespace client
