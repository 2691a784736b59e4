/*
 * Cuts a text at its angle brackets and turns the pieces into copies of two templates, laid out
 * from left to right below contentGo. ParseValue cuts, CreatLabels picks the kind of part, and the
 * Create methods build it and hand it to Place, which moves the shared position and raises
 * lineHeight. Alignment comes last, as it needs the height of the tallest part. SetText starts
 * afresh, while ParseValue and fillCharacter go on from where the last part ended.
 */
#include "client/features/chat/text/UIRichText.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "client/core/Helper.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr std::string_view spriteWord = "sprite=", linkWord = "labelclick=";
constexpr int largest = 10000; // side of a picture

struct PictureTag {
    std::string name;
    int width, height;
};

// Gives nothing unless a name and two sizes from 1 to largest follow the word; CreatLabels then
// treats the piece as a link or plain text. "sprite=smile,64,48" is a picture 64 wide and 48 high,
// "sprite=smile,0,48" is none. Whatever stands before the word or after the third value is
// ignored.
std::optional<PictureTag> ReadPicture(std::string_view tag) {
    size_t start = tag.find(spriteWord);
    if (start == tag.npos)
        return {};
    std::vector<std::string_view> parts = SplitAt(tag.substr(start + spriteWord.size()), ",");
    if (parts.size() < 3)
        return {};
    auto isSize = [](std::optional<int> size) { return size && *size > 0 && *size <= largest; };
    std::optional<int> width = ParseNumber<int>(parts[1]), height = ParseNumber<int>(parts[2]);
    if (!isSize(width) || !isSize(height))
        return {};
    return PictureTag{std::string(parts[0]), *width, *height};
}

// Null if the template or the parent is not set, and the callers then add nothing. The copy has to
// be switched on here because OnCreate hides the templates.
SceneObject* MakePart(const Ref<SceneObject>& source, const Ref<SceneObject>& parent) {
    if (!source || !parent)
        return nullptr;
    SceneObject* part = Copy(*source, parent.Get());
    part->SetLocalScale(Vector3(1));
    part->SetActive(true);
    return part;
}

} // namespace

void UIRichText::OnCreate() {
    for (const Ref<SceneObject>& source : {labelTrans, spriteTrans}) {
        SetShown(source, false);
    }
}

// --- Reading ---

void UIRichText::SetText(const std::string& text) {
    m_text = text;
    // ParseValue only adds, so the old parts and the old position have to go first.
    clear();
    ParseValue(text);
}

// The values are filled in before the text is cut, so a tag inside a value works like one in the
// format. Without values nothing is added, not even the bare format. m_text stays as SetText left
// it.
void UIRichText::fillCharacter(const std::vector<std::string>& values, const std::string& format) {
    if (values.empty())
        return;
    std::vector<TextArgument> arguments(values.begin(), values.end());
    ParseValue(FormatText(format, arguments));
}

// "a<b>c" becomes the pieces "a", "b" and "c", so an unknown tag shows its words without the
// brackets. A '<' with no '>' behind it ends the loop and stays in the last piece, together with
// all that follows it.
void UIRichText::ParseValue(const std::string& text) {
    size_t taken = 0;
    for (size_t start = text.find('<'); start != text.npos; start = text.find('<', taken)) {
        size_t end = text.find('>', start);
        if (end == text.npos)
            break;
        CreatLabels(text.substr(taken, start - taken));
        CreatLabels(text.substr(start + 1, end - start - 1));
        taken = end + 1;
    }
    CreatLabels(text.substr(taken));
    aligningEveryLine();
}

void UIRichText::CreatLabels(const std::string& piece) {
    // The picture is tried first: a piece with both words is a link only if its picture sizes are
    // no good.
    if (ReadPicture(piece))
        CreateSprite(piece);
    else if (piece.find(linkWord) != piece.npos)
        CreateLinkLabel(piece);
    else
        CreateLabel(piece);
}

// --- Placing ---

void UIRichText::Place(Widget& part) {
    part.Owner().SetLocalPosition({currentPointX, currentPointY, 0});
    currentPointX += part.Width();
    lineHeight = std::max(lineHeight, part.Height());
    currentLineThing.push_back(&part.Owner());
}

// The step down is the height of the tallest part since clear, not just of this line. With nothing
// higher than 40, the second line starts at -40 and cellHeight goes from 40 to 80.
void UIRichText::BreakLine() {
    currentPointX = 0;
    currentPointY -= lineHeight;
    cellHeight += lineHeight;
}

// Each round makes one label for one line and takes its text off the rest, so an empty text makes
// no label. The last line is left open, and the next piece goes on behind it.
void UIRichText::CreateLabel(const std::string& text) {
    for (std::string rest = text; !rest.empty();) {
        SceneObject* part = MakePart(labelTrans, contentGo);
        auto* label = part ? part->GetComponent<Label>() : nullptr;
        if (!label)
            return;
        // Worked out anew at each call: with 1280 in all and 1200 used it gives 80, but 1280 again
        // once BreakLine has run.
        auto room = [this] { return static_cast<float>(MaxLineWidth - currentPointX); };
        // At the start of a line a break would gain no room, so a word that is too long is left to
        // FitOneLine there.
        if (currentPointX > 0 && !label->FirstWordFits(rest, room()))
            BreakLine();
        std::string fitted = label->FitOneLine(rest, room());
        rest.erase(0, fitted.size());
        // The line feed is taken off the label's text and becomes a break instead.
        bool endsLine = fitted.ends_with('\n');
        if (endsLine)
            fitted.pop_back();
        label->SetFit(TextFit::GrowFreely);
        label->SetText(fitted);
        Place(*label);
        if (endsLine || !rest.empty())
            BreakLine();
    }
}

// A link stays one part, whatever room is left in the line. All values of the tag go to the click
// component, and the first one is also the text that is shown.
void UIRichText::CreateLinkLabel(const std::string& tag) {
    SceneObject* part = MakePart(labelTrans, contentGo);
    auto* label = part ? part->GetComponent<Label>() : nullptr;
    if (!label)
        return;
    size_t start = tag.find(linkWord);
    auto* click = part->AddComponent<UIRichTextClick>();
    for (std::string_view word :
         SplitAt(std::string_view(tag).substr(start == tag.npos ? 0 : start + linkWord.size()), ","))
        click->currentParams.emplace_back(word);
    label->SetFit(TextFit::GrowFreely);
    label->SetText(click->currentParams[0]);
    auto* box = part->GetOrAddComponent<BoxCollider>();
    box->SetSize({label->Width(), label->Height(), 1});
    // The position of a label is its upper left corner, so the box is moved by half its size to
    // cover it: for 200 by 40 the centre lies at 100, -20.
    box->SetCenter({label->Width() / 2, -label->Height() / 2, 1});
    part->GetOrAddComponent<Button>();
    Place(*label);
}

void UIRichText::CreateSprite(const std::string& tag) {
    std::optional<PictureTag> picture = ReadPicture(tag);
    SceneObject* part = picture ? MakePart(spriteTrans, contentGo) : nullptr;
    auto* sprite = part ? part->GetComponent<Sprite>() : nullptr;
    if (!sprite)
        return;
    sprite->SetSize(picture->width, picture->height);
    sprite->SetPictureName(picture->name);
    // A picture wider than a whole line is still placed when the line is empty.
    if (currentPointX > 0 && currentPointX + picture->width > MaxLineWidth)
        BreakLine();
    Place(*sprite);
    // Ends the line early when a second picture of this width would not fit. With 1280 in all and
    // pictures 500 wide, the first leaves the line open at 500, the second ends it at 1000.
    if (currentPointX + picture->width > MaxLineWidth)
        BreakLine();
}

// Parts that are less high than the tallest one end where it ends.
void UIRichText::aligningEveryLine() {
    constexpr size_t most = 20;
    // The list counts all parts since clear, not those of one line. Emptying it also takes
    // m_aligned back to 0 below.
    if (currentLineThing.size() > most)
        currentLineThing.clear();
    // Starts behind the parts of earlier calls, which would otherwise be moved down a second time.
    // With lineHeight 100, a label 30 high goes down by 70.
    for (; m_aligned < currentLineThing.size(); ++m_aligned) {
        SceneObject* part = currentLineThing[m_aligned].Get();
        if (const Widget* widget = part ? part->GetComponent<Widget>() : nullptr) // scripts add to the list
            part->SetLocalPosition(part->LocalPosition() - Vector3(0, lineHeight - widget->Height(), 0));
    }
    m_aligned = currentLineThing.size();
}

void UIRichText::clear() {
    if (contentGo) {
        // Copied first, because destroying a part may change the list of children. All children
        // go, so nothing that has to last, such as the templates, may stand below contentGo.
        std::vector<SceneObject*> parts(contentGo->Children().begin(), contentGo->Children().end());
        for (SceneObject* part : parts)
            part->Destroy();
    }
    currentPointX = currentPointY = 0;
    lineHeight = cellHeight = usualHeight;
    currentLineThing.clear();
    m_aligned = 0;
}

void UIRichTextClick::OnClick() {
    paramsNum = static_cast<int>(currentParams.size());
    constexpr const char* words[] = {"当前点击的文本：", "当前点击的文本2："};
    // Only the first two values are logged, one for each of the words; paramsNum still counts them
    // all.
    for (size_t i = 0; i < std::min(currentParams.size(), std::size(words)); ++i)
        Helper::Log(words[i] + currentParams[i]);
}

DESCRIBE(UIRichText) {
    PROPERTY(text, text, SetText);
    FIELD(contentGo);
    FIELD(labelTrans);
    FIELD(spriteTrans);
    FIELD(cellHeight);
    FIELD(MaxLineWidth);
    FIELD(currentLineThing);
    METHOD(fillCharacter);
    METHOD(ParseValue);
    METHOD(CreatLabels);
    METHOD(CreateLabel);
    METHOD(CreateLinkLabel);
    METHOD(CreateSprite);
    METHOD(clear);
}

DESCRIBE(UIRichTextClick) {
    FIELD(currentParams);
    FIELD(paramsNum);
    METHOD(OnClick);
}

} // namespace client
