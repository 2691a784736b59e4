// The board over whoever fights: his life, and what the blows cost him.
#pragma once

#include <array>

#include "client/presentation/avatar/XObjectHead.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

class XCharacter;

class XFightCharHead : public XObjectHead {
    DESCRIBED(XFightCharHead, XObjectHead)

public:
    bool Init() override;
    void Show() override;

    void ShowBlood(bool isShown) override;
    void SetBloodColor(uint8_t color) override; // 0 is red, all others green
    void SetHp(int64_t hp, int64_t maxHp) override;

    // Brackets around whom it stands over, unless he is dead or can't be seen. For scripts.
    void SetSelectUI(XCharacter* character, bool isShown);

    // The numbers that start at the board begin at the height of this point of the world; 0 changes nothing.
    void SetDropHpHeight(const Vector3& position) override;
    void FlyString(EFlyStringType kind, const std::string& text) override;
    void FlyDodge() override;
    void FlyCriticalBit(int number, bool isWeishe) override;
    void FlyCriticalBit2(int number, bool isWeishe) override;
    void NewFlyString(tagDropFlyType kind, const std::string& text, const Vector3& position) override;

protected:
    static constexpr size_t sampleCount = 4;

    // Of the kinds that the board knows, by their number. From the point of the world to the nearer side of the screen.
    void FlyOff(const SceneObject* sample, const std::string& text, const Vector3& position);
    // Parts of the template stand lower than they are seen.
    void RaiseParts();

    Ref<ProgressBar> BloodSlider;
    Ref<Grid> SelectGrid; // two brackets with a cell between them
    std::array<Ref<SceneObject>, sampleCount> FlyStringSample;
    Ref<SceneObject> NewFlyStringSample, Dodge, CriticalBitLabel;

private:
    static Routine LowerNumbers(Ref<XFightCharHead> board, Vector3 position);
    void FlyGlyphs(const SceneObject* sample, EFlyStringType kind, const std::string& text);
    void ShowSelectGrid(bool isShown);
    void Surround(const XCharacter& character);

    bool m_bShowSelect = false;
};

} // namespace client
