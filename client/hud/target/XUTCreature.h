// Brings to the target frame who was selected, and what becomes of him.
#pragma once

#include "client/hud/target/XCreatureUI.h"
#include "client/ui/XUICtrlTemplate.h"
#include "client/world/entities/XCharacter.h"

namespace client {

class XUTCreature : public Controller<XCreatureUI> {
    DESCRIBED(XUTCreature, XUICtrlTemplate)

public:
    XUTCreature();

    void Init() override { m_character = nullptr; } // a new frame is empty
    bool Show() override;
    void OnHide() override;

private:
    void onSelect(int, Arguments args);
    void Fill(XCharacter& character, const std::string& name, int64_t hp, int64_t maxHp);
    void ShowBoss(const std::string& name, int64_t hp, int64_t maxHp);
    void ShowOwner();
    void onHp(XGameObject* entity, int64_t hp, int64_t maxHp);
    void onMp(XGameObject* entity, int mp, int maxMp);
    void OnBossVestChange(XGameObject* entity);
    void hideUI(bool isHidden);
    void switchScene() { hideUI(true); }

    Ref<XCharacter> m_character; // in the frame
};

} // namespace client
