// The plainest head board: it is all that stands below its object, seen or not. For scripted windows that mark a point
// of a place.
#pragma once

#include "client/ui/widgets/UIFollowTarget.h"

namespace client {

class SimpleHead : public Component, public FollowingHead {
    DESCRIBED(SimpleHead, Component)

public:
    bool IsOriginalShow() const override { return m_isShown; }
    void SetVisible(bool visible) override;

private:
    bool m_isShown = true;
};

} // namespace client
