// What most pages are made of (Pages.h): a controller, and a view around a copy of the page's template, which comes
// when the page is first shown.
#pragma once

#include "client/ui/pages/PageRequest.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XPageView : public XUIBase {
    DESCRIBED(XPageView, XUIBase)

public:
    // Its object is there, and goes with the window's.
    bool IsMade() const { return static_cast<bool>(m_root); }
    bool IsShown() const { return m_root && m_root->IsActive(); }
};

class XUTPage : public XUICtrlTemplate {
    DESCRIBED(XUTPage, XUICtrlTemplate)

public:
    Ref<SceneObject> Root; // the window; set before anything else is called
    PageTemplate From;     // as the page was made known

protected:
    // For OnShow: the view, which belongs to the page, comes into sight. The first time its template may come only
    // later, when the player has gone on to another page; then it isn't seen.
    void ShowView(XPageView& view);
    virtual void OnViewShown() {}

private:
    PageRequest m_request;
};

// The controller of a window's page, with its view. Each window has a short name for its own:
//
//     template <class View>
//     using RolePage = PageWith<View, XUTRolePage>;
//     …
//     class XUIBagPage : public RolePage<XBagPage>
template <class View, class PageBase>
class PageWith : public PageBase {
public:
    void OnShow() override {
        PageBase::OnShow();
        this->ShowView(LogicUI);
    }
    void OnHide() override {
        PageBase::OnHide();
        LogicUI.Hide();
    }

protected:
    View LogicUI;
};

} // namespace client
