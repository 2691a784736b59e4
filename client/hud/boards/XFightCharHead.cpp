/*
 * Runs what the boards of fighters share: the life bar, the brackets around a chosen character and
 * the numbers that fly off. Boards derived from it fill in the samples and parts, which may be
 * absent, so most steps check for them first. Numbers take one of two ways: FlyGlyphs starts them
 * at their sample and sets the style of the digits, FlyOff starts them at a point of the world and
 * picks a curve by the side of the screen. Whether brackets are wanted is kept in m_bShowSelect,
 * apart from whether they can be seen now.
 */
#include "client/hud/boards/XFightCharHead.h"

#include "client/hud/boards/FlyingNumber.h"
#include "client/hud/HUDRoot.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/widgets/MeshText.h"
#include "client/world/entities/XCharacter.h"
#include "engine/widgets/Sprite.h"

namespace client {

namespace {

// What the names of the pictures of digits begin with, by EFlyStringType.
constexpr const char* glyphTypes[] = {"c", "a", "h", "m", "c", "n"};
// Read with the same index as glyphTypes, so both tables must grow together.
constexpr float glyphOverlaps[] = {4, 0, 0, 0, 0, 0}; // pixels

// Curves that lead to the sides of the screen.
constexpr int toLeft = 1, toRight = 5;

} // namespace

bool XFightCharHead::Init() {
    XObjectHead::Init();
    if (BloodSlider)
        ShowPart(&BloodSlider->Owner(), false);
    // The flag is cleared with the grid, as Show would otherwise bring the brackets back.
    ShowSelectGrid(m_bShowSelect = false);
    return true;
}

void XFightCharHead::Show() {
    if (!BloodSlider)
        return;
    XObjectHead::Show();
    ShowSelectGrid(m_bShowSelect);
}

// Moves the direct children, and what lies below them goes along. It adds to where they stand, so
// each call raises them once more.
void XFightCharHead::RaiseParts() {
    for (SceneObject* part : Owner().Children())
        part->SetLocalPosition(part->LocalPosition() + Vector3(0, XUtil::Player_Y_Offset, 0));
}

// --- Life ---

void XFightCharHead::ShowBlood(bool isShown) {
    if (BloodSlider)
        ShowPart(&BloodSlider->Owner(), isShown);
}

void XFightCharHead::SetBloodColor(uint8_t color) {
    SceneObject* life = BloodSlider ? BloodSlider->Owner().Find("Foreground") : nullptr;
    if (auto* sprite = life ? life->GetComponent<Sprite>() : nullptr)
        sprite->SetPictureName(color == 0 ? "xuetiaohong" : "xuetiaolv");
}

// Values that make no sense leave the bar as it was: with 30 of 120 it shows 0.25, with -5 of 120
// it shows 0, and 150 of 120 changes nothing.
void XFightCharHead::SetHp(int64_t hp, int64_t maxHp) {
    if (BloodSlider && maxHp > 0 && hp <= maxHp)
        BloodSlider->SetValue(hp < 1 ? 0 : static_cast<float>(static_cast<double>(hp) / static_cast<double>(maxHp)));
}

// --- Who is chosen ---

void XFightCharHead::ShowSelectGrid(bool isShown) {
    if (SelectGrid)
        ShowPart(&SelectGrid->Owner(), isShown);
}

void XFightCharHead::SetSelectUI(XCharacter* character, bool isShown) {
    // The wish is kept even if he is dead or unseen now, because Show goes by it later.
    m_bShowSelect = isShown;
    bool isSeen = character && character->Visible() && !character->IsDead();
    ShowSelectGrid(isShown && isSeen);
    if (SelectGrid && isShown && isSeen)
        Surround(*character);
}

void XFightCharHead::Surround(const XCharacter& character) {
    constexpr float width = 1.5f; // of his own
    const SceneObject* middle = character.GetSkeleton(ESkeleton::eCapsuleHalf);
    Vector3 center = middle ? middle->Position() : character.Position();
    const Camera* eye = Camera::Main();
    // Measured along the camera's right, so the width on the screen doesn't depend on where the
    // camera looks. A radius of 0.5 gives a point 0.75 to the side; its distance from the middle,
    // in the mark's own units, becomes the cell between the brackets.
    Vector3 aside = (eye ? eye->Owner().Right() : Vector3(1, 0, 0)) * character.Radius() * width;
    SceneObject& mark = SelectGrid->Owner();
    Vector3 place = mark.Parent()->PointToLocal(HUDRoot::OnScreen(center));
    Vector3 side = mark.Parent()->PointToLocal(HUDRoot::OnScreen(center + aside));
    mark.SetLocalPosition({place.x, place.y, 0});
    SelectGrid->cellWidth = std::abs(side.x - place.x);
    SelectGrid->Reposition();
}

// --- Numbers ---

void XFightCharHead::SetDropHpHeight(const Vector3& position) {
    if (position != Vector3(0))
        CoroutineManager::StartCoroutine(LowerNumbers(this, position));
}

// A new board finds its place only at the end of the frame.
Routine XFightCharHead::LowerNumbers(Ref<XFightCharHead> board, Vector3 position) {
    co_await NextFrame();
    // The board may be gone after the wait, which is why the routine is static and holds a Ref.
    if (!board)
        co_return;
    std::vector<Ref<SceneObject>> samples(board->FlyStringSample.begin(), board->FlyStringSample.end());
    // NewFlyStringSample isn't among them, since FlyOff moves its copies to a point of their own.
    samples.insert(samples.end(), {board->CriticalBitLabel, board->Dodge});
    Vector3 height = HUDRoot::OnScreen(position);
    for (const Ref<SceneObject>& sample : samples) {
        if (!sample)
            continue;
        Vector3 place = sample->LocalPosition();
        // Just the height changes; each sample keeps its place to the side.
        place.y = sample->Parent()->PointToLocal(height).y;
        sample->SetLocalPosition(place);
    }
}

// The kind indexes both glyph tables unchecked. FlyString turns away what lies beyond
// FlyStringSample, and the other callers pass fixed kinds.
void XFightCharHead::FlyGlyphs(const SceneObject* sample, EFlyStringType kind, const std::string& text) {
    FlyingNumber number(sample);
    if (!number)
        return;
    if (auto* glyphs = (*number).GetComponent<MeshText>()) {
        glyphs->SetTextType(glyphTypes[static_cast<size_t>(kind)]);
        glyphs->SetXfloat(glyphOverlaps[static_cast<size_t>(kind)]);
    }
    number.Write(text);
    number.Fly();
}

void XFightCharHead::FlyString(EFlyStringType kind, const std::string& text) {
    if (static_cast<size_t>(kind) < FlyStringSample.size())
        FlyGlyphs(FlyStringSample[static_cast<size_t>(kind)].Get(), kind, text);
}

void XFightCharHead::FlyDodge() {
    if (FlyingNumber mark(Dodge.Get()); mark)
        mark.Fly();
}

void XFightCharHead::FlyCriticalBit(int number, bool isWeishe) {
    FlyGlyphs(CriticalBitLabel.Get(), EFlyStringType::eCritial, (isWeishe ? "~" : "!") + std::to_string(number));
}

void XFightCharHead::FlyCriticalBit2(int number, bool) {
    // Widened before the sign is dropped, because the lowest int has no positive counterpart: -250
    // becomes "!250".
    FlyGlyphs(CriticalBitLabel.Get(), EFlyStringType::eCritial2, "!" + std::to_string(std::abs(int64_t{number})));
}

void XFightCharHead::NewFlyString(tagDropFlyType kind, const std::string& text, const Vector3& position) {
    if (kind == tagDropFlyType::tagDropFlyType1)
        FlyOff(NewFlyStringSample.Get(), text, position);
}

void XFightCharHead::FlyOff(const SceneObject* sample, const std::string& text, const Vector3& position) {
    FlyingNumber number(sample);
    if (!number)
        return;
    // Asked before MoveTo, so the side is that of the sample's place and not of the given point.
    // One of the two curves is switched on and the other off, whatever the copy had before.
    bool isRight = number.IsOnRightSide();
    number.SetCurveOn(toLeft, !isRight);
    number.SetCurveOn(toRight, isRight);
    number.MoveTo(position);
    number.Write(text);
    number.Fly();
}

DESCRIBE(XFightCharHead) {
    METHOD(SetSelectUI);
}

} // namespace client
