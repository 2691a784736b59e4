// The pages of the character window (5102), which live as long as the window manager:
//
//     const RolePages::Known<XUIBagPage> g_page(RolePageType::Pack, {6001, "BagPage", "BagPage"});
//     …
//     void XUIBagPage::RegisterEvent() { Listen({this, &XUIBagPage::OnChange}, {EEvent::Bag_Update}); }
#pragma once

#include <vector>

#include "client/core/Listening.h"
#include "client/ui/pages/Page.h"
#include "client/ui/pages/Pages.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

enum class RolePageType { RoleProp, Pack, Touxian, Fashion, Title, StorageBank, BagShop, Count };

class XRolePage : public XPageView {
    DESCRIBED(XRolePage, XPageView)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    virtual void ShowMove() {} // how it comes in

protected:
    Vector3 startPos{0};
};

// All hooks but OnShow may come while the page has no view, and all but Breathe while the window is closed.
class XUTRolePage : public XUTPage {
    DESCRIBED(XUTRolePage, XUTPage)

public:
    bool IsShow() const override;
    void Reset() override; // when the window closes
    virtual void OnPageShow(int curPage) { OnShow(); }
    virtual void RegisterEvent() {} // when the window opens
    virtual void ResetLogicUI() {}  // the window's objects are gone

    // --- Red dots: the page raises and releases its own ---
    // All of them: at each sign-in, once the bag is known, and when the window opens.
    virtual void CheckRed() {}
    // What has changed of the player's base, fight, level and number attributes since the last call.
    virtual void CheckRedPoint(XDynamicAttrMgr& changes) {}
    // There are more or fewer of them in the bag, or one is another than before.
    virtual void OnItemCheckIconTip(int itemId) {}
    // The ranks are open to him from now on.
    virtual void CheckFunctionOpen() {}

protected:
    // For RegisterEvent: until the window closes.
    void Listen(const XEventManager::XGlobalEventHandler& handler, const std::vector<int>& events) {
        m_listening.Add(handler, events);
    }

private:
    Listening m_listening;
};

template <class View>
using RolePage = PageWith<View, XUTRolePage>;

using RolePages = Pages<XUTRolePage, RolePageType>;

} // namespace client
