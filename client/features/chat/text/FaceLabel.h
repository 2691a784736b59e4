// Puts faces into the text of a label: each "%" with eight digits becomes the picture of that name. The speech bubble
// behind the label, its sibling "MsgBg", takes the size of the text. It works once, on the text that the label starts
// with.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
class Sprite;
class Widget;
} // namespace engine

namespace client {

class FaceLabel : public Component {
    DESCRIBED(FaceLabel, Component)

public:
    struct FacePostion {
        float posX = 0, posY = 0; // from the label
        std::string faceID;
    };

    bool IsRightPivot = false; // the player's own words
    int MaxWidth = 264;
    int faceWH = 30; // size of a face, and the height of a line

    static bool ContainsFace(std::string_view text);
    static bool isFaceLabel(std::string_view text, size_t index);

    const std::vector<FacePostion>& Faces() const { return eList; }

    void OnCreate() override;
    void OnStart() override;

private:
    std::vector<FacePostion> eList;
};

} // namespace client
