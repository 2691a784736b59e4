// What the player carries and the guild would take, beside its warehouse. One button gives it all away.
#pragma once

#include <cstdint>
#include <vector>

#include "client/features/guild/warehouse/Cells.h"
#include "client/ui/XUIBase.h"

namespace client {

// What the page is for at the moment: to give and take, or to choose what to destroy.
enum class GuildStoreState { normal = 0, destory = 1 };

class XPack : public XUIBase {
    DESCRIBED(XPack, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void refreshStartView(); // whenever the page comes into sight
    void Hide() override;
    void switchState(GuildStoreState state);

private:
    void OnPackChange(int, Arguments);
    void FillCell(XBaseActionIcon& cell, int place);
    void AskToGiveAll(SceneObject*);
    void Give(const std::vector<uint64_t>& things);
    static std::string RuleText();

    Ref<SceneObject> m_list, donateBtn;
    SlotLines m_lines;
};

} // namespace client
