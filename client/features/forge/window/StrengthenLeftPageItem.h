// A button in the forge's column of pages.
#pragma once

#include "client/ui/widgets/LeftPageItem.h"

namespace client {

class StrengthenLeftPageItem : public LeftPageItem {
    DESCRIBED(StrengthenLeftPageItem, LeftPageItem)

public:
    // With a red dot by its number, if that isn't 0.
    StrengthenLeftPageItem(SceneObject* button, int index, const std::string& name, int iconTip);

    void OnClickItem(SceneObject* button) override;
    SceneObject* GetTipIcon() const { return m_flag.Get(); }
    void SetFlagShow(bool isShown);

private:
    Ref<SceneObject> m_flag; // the dot
};

} // namespace client
