/*
 * Swaps the face marks in a label's text for pictures and fits the speech bubble around the
 * result. OnCreate finds the label and the bubble; OnStart then runs the steps in a fixed order.
 * replaceFace breaks the text into lines itself, leaves an unseen gap for each face and notes its
 * place in eList, from which DrawFace makes the sprites. SetBgAutoAdjust comes last, because it
 * measures the text as it finally stands.
 */
#include "client/features/chat/text/FaceLabel.h"

#include <algorithm>
#include <cmath>

#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr size_t faceNamelength = 9; // with the "%"
constexpr int faceAtlas = 1400;
constexpr float m_offsetX = 1, m_offsetY = 5;
constexpr int BgWOffest = 26, BgHOffest = 13, lessWithFaces = 6; // around the text
constexpr int rightEdge = 24;

// Text in the letters of a label, broken as it grows, so that one knows where it has got to.
class GrowingText {
public:
    GrowingText(const Label& label, float width) : m_label(label), m_width(width) {}

    const std::string& Text() const { return m_text; }
    float X() const { return m_label.Measure(m_text.substr(m_lineStart)).x; }
    int Lines() const { return m_lines; }
    void BreakLine() {
        m_text += '\n';
        BeginLine();
    }
    // As it stands, whatever the width.
    void AddWhole(const std::string& part) { m_text += part; }
    // On a line that holds something, a first word that doesn't fit goes to the next line; on an
    // empty line a break would gain no room. When the fitted part ends with a newline, the text
    // has its break already, so BeginLine just counts the line.
    void Add(std::string part) {
        while (!part.empty()) {
            if (m_lineStart < m_text.size() && !m_label.FirstWordFits(part, m_width - X()))
                BreakLine();
            std::string fitted = m_label.FitOneLine(part, m_width - X());
            m_text += fitted;
            part.erase(0, fitted.size());
            if (fitted.ends_with('\n'))
                BeginLine();
            else if (!part.empty())
                BreakLine();
        }
    }

private:
    void BeginLine() {
        m_lineStart = m_text.size();
        ++m_lines;
    }

    const Label& m_label;
    float m_width;
    std::string m_text;
    size_t m_lineStart = 0;
    int m_lines = 1;
};

} // namespace

// The index may lie beyond the end: it is clamped, and the mark is then too short. "%12345678" is
// a face, "%1234567" is not.
bool FaceLabel::isFaceLabel(std::string_view text, size_t index) {
    std::string_view mark = text.substr(std::min(index, text.size()), faceNamelength);
    return mark.size() == faceNamelength && mark.front() == '%' && mark.find_first_not_of("0123456789", 1) == mark.npos;
}

void FaceLabel::OnCreate() {
    mLabel = GetComponent<Label>();
    IsRightPivot |= Owner().Name().find("MyMsgLabel") != std::string::npos;
    SceneObject* bubble = Owner().Parent() ? Owner().Parent()->Find("MsgBg") : nullptr;
    Bg = bubble ? bubble->GetComponent<Sprite>() : nullptr;
    if (mLabel && IsRightPivot && mLabel->CountLines(mLabel->Text()) == 1)
        mLabel->SetFit(TextFit::GrowFreely);
}

void FaceLabel::OnStart() {
    // Without faces the label keeps its text, spacing and fit. With them the spacing makes lines
    // faceWH apart, the distance that replaceFace counted with, and the label may grow freely
    // since the breaks are in the text by now.
    if (!mLabel)
        return;
    std::string text = replaceFace(mLabel->Text());
    if (!eList.empty()) {
        mLabel->SetSpacing({mLabel->Spacing().x, faceWH - mLabel->FontSize()});
        mLabel->SetFit(TextFit::GrowFreely);
        mLabel->SetText(text);
        DrawFace();
    }
    SetBgAutoAdjust();
}

std::string FaceLabel::replaceFace(std::string_view text) {
    constexpr const char* filler = ","; // unseen, as wide as the face
    // At least 1, or the loop below would not end for a filler without width. With a width of 4
    // and a face of 30, eight fillers make a gap of 32.
    float width = std::max(std::floor(mLabel->Measure(filler).x), 1.0f);
    std::string room = "[ffffff00]";
    for (float filled = 0; filled < static_cast<float>(faceWH); filled += width)
        room += filler;
    room += "[-]";

    eList.clear();
    GrowingText grown(*mLabel, static_cast<float>(MaxWidth));
    size_t taken = 0;
    for (size_t i = text.find('%'); i != text.npos; i = text.find('%', i + 1)) {
        if (!isFaceLabel(text, i))
            continue;
        grown.Add(std::string(text.substr(taken, i - taken)));
        // With a limit of 264, a face of 30 still fits at x 234, but at 240 it begins a new line.
        if (grown.X() + static_cast<float>(faceWH) > static_cast<float>(MaxWidth))
            grown.BreakLine();
        // Must come before the gap is added, as X() is then still the left edge of the face. On
        // the first line y is 5 - 30 = -25, on the second 5 - 60 = -55.
        eList.push_back({grown.X() + m_offsetX, m_offsetY - static_cast<float>(grown.Lines() * faceWH),
                         std::string(text.substr(i + 1, faceNamelength - 1))});
        grown.AddWhole(room);
        taken = i + faceNamelength;
    }
    grown.Add(std::string(text.substr(taken)));
    return grown.Text();
}

void FaceLabel::DrawFace() {
    for (const FacePostion& face : eList) {
        SceneObject* object = SceneObject::Make("face", &Owner());
        object->SetLayer(Owner().Layer());
        object->SetLocalPosition({face.posX, face.posY, 0});
        auto* sprite = object->AddComponent<Sprite>();
        sprite->SetDepth(mLabel->Depth() + 1);
        sprite->SetPivot({0, 0});
        sprite->SetSize(faceWH, faceWH);
        XUIDynamicAtlas::SP().SetSprite(sprite, faceAtlas, face.faceID, true, {});
    }
}

void FaceLabel::SetBgAutoAdjust() {
    Vector2 size = mLabel->PrintedSize();
    int width = ToInt(std::ceil(size.x));
    mLabel->SetWidth(width);
    if (!Bg)
        return;
    int height = ToInt(size.y + mLabel->Spacing().y); // faces reach below the last line
    Bg->SetSize(width + BgWOffest, height + BgHOffest - (eList.empty() ? 0 : lessWithFaces));
    if (!IsRightPivot)
        return;
    // For words 100 wide the bubble is 126, and both parts move 264 - 126 - 24 = 114 to the right.
    // The way is added to where they stand, so a second call would move them again.
    Vector3 way(MaxWidth - Bg->Width() - rightEdge, 0, 0);
    for (SceneObject* part : {&Bg->Owner(), &Owner()})
        part->SetLocalPosition(part->LocalPosition() + way);
}

DESCRIBE(FaceLabel) {
    FIELD(IsRightPivot);
    FIELD(MaxWidth);
    FIELD(faceWH);
}

} // namespace client
