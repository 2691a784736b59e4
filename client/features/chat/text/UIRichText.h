// Lays out a text with two kinds of tags, from the left to the right:
//
//     <sprite=NAME,WIDTH,HEIGHT>       a picture
//     <labelclick=TEXT,PARAMETER,…>    a text to tap
//
// What else stands between such brackets, or is malformed, is plain text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Widget;
}

namespace client {

class UIRichText : public Component {
    DESCRIBED(UIRichText, Component)

public:
    Ref<SceneObject> contentGo;  // all parts stand below it
    Ref<SceneObject> labelTrans; // the templates
    Ref<SceneObject> spriteTrans;
    int cellHeight = usualHeight; // of everything
    int MaxLineWidth = 1280;
    std::vector<Ref<SceneObject>> currentLineThing; // the parts, unless there are too many to be aligned

    const std::string& text() const { return m_text; }
    void SetText(const std::string& text);
    // Adds a text with {0}, {1}, … in it to what is there.
    void fillCharacter(const std::vector<std::string>& values, const std::string& format);
    void ParseValue(const std::string& text);
    // One piece between two tags, or what a tag says.
    void CreatLabels(const std::string& piece);
    void CreateLabel(const std::string& text);
    void CreateLinkLabel(const std::string& tag);
    void CreateSprite(const std::string& tag);
    void clear();

    void OnCreate() override;

private:
    static constexpr int usualHeight = 40;

    void Place(Widget& part);
    void BreakLine();
    void aligningEveryLine();

    std::string m_text;
    int currentPointX = 0, currentPointY = 0; // where the next part goes
    int lineHeight = usualHeight;             // the tallest part so far
    size_t m_aligned = 0;                     // parts that have found their height
};

// On each text to tap: what its tag says.
class UIRichTextClick : public Component {
    DESCRIBED(UIRichTextClick, Component)

public:
    std::vector<std::string> currentParams; // the text itself first
    int paramsNum = 0;                      // since it was tapped

    void OnClick();
};

} // namespace client
