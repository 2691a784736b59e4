// What the points of hunts buy: a list of goods with their prices, tabs for their kinds, and who got what. It only
// shows them; its buttons buy nothing.
#pragma once

#include <memory>
#include <vector>

#include "client/features/trade/score/ScorePageItem.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/TextureWidget.h"
#include "tables/XCfgHuntShop.h"

namespace client {

class XScorePageUI : public XUIBase {
    DESCRIBED(XScorePageUI, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override; // at its first tab

    int CurrPage() const { return mCurrPage; } // -1 before it was shown
    void SetCurrPage(int page);
    void OnPageChange(); // fills the list anew
    void ShowPoints();
    void UpdateNews();

private:
    // A good. A tap chooses it.
    class ScrollItem {
    public:
        ScrollItem(SceneObject* row, XScorePageUI& parent);
        ~ScrollItem();

        void SetInfo(const XCfgHuntShop& info);
        void SetSelectState(bool isSelected);

    private:
        void ShowThing();
        void ShowPrice();

        Ref<SceneObject> m_gameObject, buyBtn, selectSprite;
        Ref<Label> m_nameLabel, m_tipLabel;
        XShowActionIcon m_actionIcon;
        const XCfgHuntShop* m_info = nullptr;
    };

    void InitBtnItem();
    void InitLang();
    void UpdateShopList(const std::vector<const XCfgHuntShop*>& goods);
    void SetPreSelectItem(const ScrollItem& chosen);

    Ref<SceneObject> m_tabs, m_tab, m_row, m_exit, m_title;
    Ref<Label> m_points, m_newsLabel;
    Ref<TextureWidget> m_picture;
    Ref<ScrollView> m_rightScroll;
    Ref<Layout> m_grid;
    std::vector<std::unique_ptr<ScorePageItem>> m_pageBtn;
    std::vector<std::unique_ptr<ScrollItem>> m_scrollItemList;
    WidgetEffect m_TitleEffect{24275};
    int mCurrPage = -1;
};

} // namespace client
