// The tab of a page of the VIP window. It asks the window to choose it, and shows and hides its page.
#pragma once

#include "client/core/Listening.h"
#include "client/ui/widgets/LeftPageItem.h"
#include "client/ui/XUIBase.h"

namespace client {

class VipPageItem : public TopPageItem {
    DESCRIBED(VipPageItem, TopPageItem)

public:
    // The page, if there is one, outlives its tab.
    VipPageItem(SceneObject* tab, int index, const std::string& name, const Vector2& selectedSize,
                const Vector2& unselectedSize, XUIBase* page);
    ~VipPageItem() override { Destroy(); }

    void RegisterEvent();
    void UnRegisterEvent() { m_listening.End(); }
    void Destroy();

    void OnClickItem(SceneObject*) override;
    void SetSelect(bool isSelected) override;

private:
    void onRefreshTopPageBtn(int index, bool isShown);

    Ref<SceneObject> m_flag; // scripts may mark a page with it
    XUIBase* m_uiPage;
    Listening m_listening;
};

} // namespace client
