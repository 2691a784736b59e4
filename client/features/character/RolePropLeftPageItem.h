// A button in the character window's column of pages. A page that the player may not open yet looks closed, whether or
// not it is the one that is seen.
#pragma once

#include "client/ui/widgets/LeftPageItem.h"

namespace client {

class RolePropLeftPageItem : public LeftPageItem {
    DESCRIBED(RolePropLeftPageItem, LeftPageItem)

public:
    // With a red dot by its number, if that isn't 0.
    RolePropLeftPageItem(SceneObject* button, int index, const std::string& name, int iconTip);

    Callback<void(int index)> onClickBack; // after everybody has heard of a tap

    void OnClickItem(SceneObject* button) override;
    void SetActive(bool isActive);
    void SetSpriteName(const std::string& select, const std::string& normal) override;
    void SetSpriteName(const std::string& select, const std::string& normal, const std::string& unopen,
                       const Color& unopenColor);
    void SetOpenState(bool isOpen);
    SceneObject* GetTipIcon() const { return m_flag.Get(); }
    void SetFlagShow(bool isShown);

private:
    int m_iconTip;
    Ref<SceneObject> m_flag; // the dot
    Color mUnOpenColor;
    std::string mUnOpenSpriteName;
};

} // namespace client
