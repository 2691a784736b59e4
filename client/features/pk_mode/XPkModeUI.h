// The rules by which the player fights others, one below the other. A press beside them closes the list.
#pragma once

#include <vector>

#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/lists/Grid.h"

namespace client {

class XPkModeUI : public XUIBaseLogic {
    DESCRIBED(XPkModeUI, XUIBaseLogic)

public:
    bool Init() override;
    static void SetPkModeClose();

private:
    struct Item {
        Ref<SceneObject> object;
        int mode;
    };

    void AddItem(int mode);
    bool SortPkMode(const SceneObject& a, const SceneObject& b) const; // whether the first stands above the second
    const Item* ItemOf(const SceneObject* object) const;
    void OnClickPkModeBtn(SceneObject* tapped);
    void onPressBox(bool isPress, Vector3 place);

    Ref<SceneObject> m_BgSelect, m_NullSprite, m_PkItem; // the last one is the model of all items
    Ref<Grid> m_Grid;
    std::vector<Item> m_ItemList;
};

} // namespace client
