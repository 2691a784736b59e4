// The row of a title, among those that the player has or in the list of all.
#pragma once

#include <cstdint>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgTitle.h"

namespace client {

class TitleItemInit : public Object {
    DESCRIBED(TitleItemInit, Object)

public:
    Ref<SceneObject> Root;
    uint16_t TitleId = 0;
    Ref<SceneObject> Tick; // the button that puts it on or takes it off

    void Init(SceneObject* root, const XCfgTitle& title);
    // The sign beside it: it is his, there is a card for it in his bag, or neither.
    void SetAcquire(bool isOwned, bool hasCard);
    void SetWearable(bool isWearable);
    void SetWorn(bool isWorn);
    bool IsWorn() const { return tick && tick->IsActive(); }
    // Every other row has another ground; `number` counts from 0.
    void SetBg(int number);

private:
    Ref<Sprite> Icon;          // whether he has it
    Ref<Sprite> TitleItemIcon; // the title as it stands over heads
    Ref<SceneObject> tick;     // he wears it
    Ref<SceneObject> Bg, Bg2, icontip;
};

} // namespace client
