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
} // namespace engine

namespace client {

class FaceLabel : public Component {
    DESCRIBED(FaceLabel, Component)

public:
    struct FacePostion {
        float posX = 0, posY = 0; // from the label
        std::string faceID;

        bool operator==(const FacePostion&) const = default;
    };

    bool IsRightPivot = false; // the player's own words, which stand on the right
    int MaxWidth = 264;        // of a line
    int faceWH = 30;           // size of a face, and from one line to the next

    static bool ContainsFace(std::string_view text) { return text.find('%') != text.npos; }
    static bool isFaceLabel(std::string_view text, size_t index);

    const std::vector<FacePostion>& Faces() const { return eList; }

    void OnCreate() override;
    void OnStart() override;

private:
    // The text with room for the faces, and with all its line breaks.
    std::string replaceFace(std::string_view text);
    void DrawFace();
    void SetBgAutoAdjust();

    Ref<Label> mLabel;
    Ref<Sprite> Bg;
    std::vector<FacePostion> eList;
};

} // namespace client
