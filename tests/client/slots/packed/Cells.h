// A list of slots in front of the game, three in a row and four rows in sight, for tests of what fingers do with them.
#pragma once

#include "client/slots/BagSlots.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "tests/client/ui/GameTest.h"

namespace client {

class Cells {
public:
    Cells() {
        SceneObject* anchor = XWeUIRoot::Anchor(EUIAnchor::eCenter);
        list = SceneObject::Make("Cells", anchor);
        list->SetLayer(anchor->Layer());
        auto* panel = list->AddComponent<Panel>();
        panel->SetBlock(true);
        panel->SetSortingOrder(60);
        panel->SetClipRectangle({0, 0}, {300, 400});
        list->AddComponent<ScrollView>();
    }
    ~Cells() {
        if (list)
            list->Destroy();
    }

    // Named by its number.
    template <class Slot = XBagActionIcon>
    Slot& Add(ActionIcon_Type type = ActionIcon_Type::ActionIcon_Bag, int index = 0) {
        auto made = std::make_unique<Slot>();
        Slot& slot = *made;
        auto number = static_cast<int>(slots.size());
        slots.push_back(std::move(made));
        slot.InitXActionIcon(list.Get());
        EXPECT_TRUE(StepUntil([&] { return slot.GetActionIcon() != nullptr; }));
        SceneObject& cell = slot.GetActionIcon()->Owner();
        cell.SetName(std::to_string(number));
        cell.SetLayerOfAll(list->Layer());
        cell.SetLocalPosition({number % 3 * 100 - 100, 150 - number / 3 * 100, 0});
        slot.SetLogicData(type, index);
        return slot;
    }
    static std::string Path(int number) { return "Cells/" + std::to_string(number); }

    Ref<SceneObject> list;
    std::vector<std::unique_ptr<XBaseActionIcon>> slots;
};

} // namespace client
