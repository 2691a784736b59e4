// The pages of the character window (5102). A page is a controller, which lives as long as the window manager, and a
// view around a copy of the page's template, which comes when the page is first shown. A page makes itself known from
// its own file, by its number:
//
//     const RolePage<XUIBagPage> g_page(RolePageType::Pack);
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/ui/XUIBase.h"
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

// All hooks but OnShow may come while the page has no view.
class XUTRolePage : public XUICtrlTemplate {
    DESCRIBED(XUTRolePage, XUICtrlTemplate)

public:
    Ref<SceneObject> Root; // the window, below which the page's object stands
    bool isInit = false;

    bool IsShow() const override;
    virtual void OnPageShow(int curPage) { OnShow(); }
    virtual void RegisterEvent() {} // when the window opens; Reset drops what was registered
    virtual void ResetLogicUI() {}  // the window's objects are gone
    virtual void CheckRedPoint(XDynamicAttrMgr& attributes) {}
    virtual void OnItemCheckIconTip(int itemId) {}
    virtual void CheckRed() {}
    virtual void CheckFunctionOpen() {}

protected:
    // What OnShow does: the view comes into sight. The first time it gets a copy of that template, perhaps only later;
    // by then the player may have chosen another page.
    void ShowView(XRolePage& view, uint32_t templateId, const std::string& name);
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
