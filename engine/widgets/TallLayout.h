// Spreads a window that was drawn for the smallest screen over the height that a taller one has: what stands in the
// upper three quarters goes to the upper edge, what stands below, such as buttons, to the lower one, and frames and
// lists that reach through both grow. Large pictures and whatever opens in front of the window stay in the middle.
//
// Numbered parts, such as Row1 to Row7, go with the first of them. HangsAt is for what fits into none of this.
#pragma once

#include "engine/widgets/ScreenAnchor.h"

namespace engine {

// For what stands beside something that code puts into its place: Top, Center or Bottom, as a whole.
class HangsAt : public Component {
    DESCRIBED(HangsAt, Component)

public:
    ScreenSide side = ScreenSide::Center;
};

// `drawn` is the height of the drawing, whose middle is the object, and `room` the one that there is. A template of
// less than most of that height is no window and keeps its look. Copies must be spread before their code runs.
void SpreadOverHeight(SceneObject& window, float drawn, float room);

} // namespace engine
