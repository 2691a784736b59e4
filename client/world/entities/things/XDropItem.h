// A thing that lies on the ground after a fight. It asks the server by itself to be picked up by whoever stands on it;
// whether he may have it is the server's decision.
#pragma once

#include "client/world/entities/XGameObject.h"

namespace client {

class XCfgItem;
class XDropItem;
class XLuaRow;

class XDropItem : public XGameObject {
    DESCRIBED(XDropItem, XGameObject)

public:
    static constexpr float LootInterval = 0;

    explicit XDropItem(uint64_t handle);

    uint32_t OnwerId = 0;          // the player who may have it first; 0 is everybody
    double CanPickUpTick = 0;      // by the game's clock: from then on it is everybody's
    double LastLootTime = 0;       // and from LootInterval after this on it is listed for picking up
    bool IsTempDrop = false;       // as the server has marked it
    bool IsDropEffPlaying = false; // a script lets it fall: until it is down, nobody else shows or hides it

    const XCfgItem* DropItemCfg() const;
    std::shared_ptr<XLuaRow> ScriptDropItemCfg() const;
    int QualityLevel() const;
    int ItemType() const;
    int UseVocation() const;
    // By the main player, now.
    bool CanPickUp() const;

    void SetVisible(bool visible) override;
    void Appear() override;
    void DisAppear() override;
    void Breathe() override;

private:
    // Of those of one kind that lie together, one tells their name.
    void NameOnce();

    bool m_isNamed = true;
    double m_nextLook = 0; // for whoever stands on it, and for what lies beside it
};

} // namespace client
