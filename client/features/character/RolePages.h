// The pages of the character window (5102). A page is a controller, which lives as long as the window manager, and a
// view around a copy of the page's template, which comes when the page is first shown. A page makes itself known from
// its own file, by its number:
//
//     const RolePage<XUIBagPage> g_page(RolePageType::Pack);
//
// Most pages need no more than this of their controller:
//
//     void XUIBagPage::RegisterEvent() { Listen({this, &XUIBagPage::OnChange}, {EEvent::Bag_Update}); }
//     void XUIBagPage::OnShow() { XUTRolePage::OnShow(); ShowView(m_view, 6001, "BagPage"); }
//     void XUIBagPage::OnHide() { XUTRolePage::OnHide(); m_view.Hide(); }
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Listening.h"
#include "client/slots/PageRequest.h"
#include "client/ui/XUICtrlTemplate.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

enum class RolePageType { RoleProp, Pack, Touxian, Fashion, Title, StorageBank, BagShop, Count };

class XRolePage : public XUIBase {
    DESCRIBED(XRolePage, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    virtual void ShowMove() {} // how it comes in
    // Its object is there, and goes with the window's.
    bool IsMade() const { return static_cast<bool>(m_root); }

protected:
    Vector3 startPos{0};
};

// All hooks but OnShow may come while the page has no view, and all but Breathe while the window is closed.
class XUTRolePage : public XUICtrlTemplate {
    DESCRIBED(XUTRolePage, XUICtrlTemplate)

public:
    Ref<SceneObject> Root; // the window, below which the page's object stands
    bool isInit = false;   // the page has its view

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
    // For OnShow: the view comes into sight. The first time it gets a copy of that template, perhaps only later, and
    // is seen then if the page still is the chosen one. Scripts may know the page by another name than its object has.
    void ShowView(XRolePage& view, uint32_t templateId, const std::string& name) {
        ShowView(view, templateId, name, name);
    }
    void ShowView(XRolePage& view, uint32_t templateId, const std::string& name, const std::string& scriptName);

private:
    Listening m_listening;
    PageRequest m_request;
};

struct RolePageEntry {
    RolePageType page;
    std::unique_ptr<XUTRolePage> (*make)();

    static std::vector<RolePageEntry>& All();
    // Somebody has made that page known.
    static bool Has(int page);
};

template <class Page>
class RolePage {
public:
    explicit RolePage(RolePageType page) {
        RolePageEntry::All().push_back({page, [] { return std::unique_ptr<XUTRolePage>(new Page); }});
    }
};

} // namespace client
