#include "client/features/forge/gems/XUIStrengthenJewelPage.h"

#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/tables/XStringManager.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelPos.h"

namespace client {

namespace {

enum Text { needsGrade = 13180, needsVip = 13181 };
constexpr uint32_t glow = 11; // an effect

const XCfgJewelPos* PartOf(const XUserItem& piece) {
    const XCfgItem* row = piece.CfgItem();
    return row ? XCfgJewelPosMgr::SP().GetConfig(row->ItemType()) : nullptr;
}

std::string ConditionOf(SocketState state) {
    if (state == SocketState::NeedsGrade)
        return "[FFD200]" + std::to_string(GradeOfThirdSocket()) + ask::text(needsGrade);
    return XStringManager::SP().Format(needsVip, VipLevelOfFourthSocket());
}

} // namespace

void XUIStrengthenJewelPage::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    EquipItem.Bind(root->Find("Icon/Good"));
    for (SceneObject* frame : m_sockets->Children()) {
        auto* socket = _jewelPanelJewelFrames.emplace_back(std::make_unique<XUIStrengthenJewelPanelJewelFrame>()).get();
        socket->initUI(frame);
        XUIEventLister::Get(frame, socket)->onClick = {this, &XUIStrengthenJewelPage::onFrameClick};
    }
    _setPanel.initUI(root->Find("SetPanel"));
    _upGradePanel.initUI(root->Find("UpGradePanel"));
    _setPanel.setUpGradePanel(&_upGradePanel);
    ClosePanels();
    m_rings.Bind(root->Find("Mid_Round"));
    PlayEffectOn(effectObj.Get(), glow, false);
}

void XUIStrengthenJewelPage::Show() {
    XPageView::Show();
    StrengthenAnimatiom(true);
}

void XUIStrengthenJewelPage::Hide() {
    if (!IsMade())
        return;
    ClosePanels();
    XPageView::Hide();
}

void XUIStrengthenJewelPage::StrengthenAnimatiom(bool isPlay) {
    Helper::Log("animation.................................");
    m_rings.Turn(isPlay);
}

void XUIStrengthenJewelPage::ClosePanels() {
    _setPanel.XUIItemBase::setActive(false);
    _upGradePanel.setActive(false);
}

// --- The piece ---

void XUIStrengthenJewelPage::ShowNothing() {
    m_piece = 0;
    EquipItem.Show(Item());
    m_sockets->SetActive(false);
}

void XUIStrengthenJewelPage::refreshInfo(const Item& piece) {
    if (std::exchange(m_piece, piece->series) != piece->series)
        ClosePanels();
    EquipItem.Show(piece);
    m_sockets->SetActive(true);
    refreshJewelFrame();
}

void XUIStrengthenJewelPage::refreshJewelFrame() {
    Item piece = WornPiece(m_piece);
    const XCfgJewelPos* part = piece ? PartOf(*piece) : nullptr;
    if (!part)
        return;
    GemsInBag bag;
    for (int socket = 0; socket < static_cast<int>(_jewelPanelJewelFrames.size()); ++socket) {
        XUIStrengthenJewelPanelJewelFrame& frame = *_jewelPanelJewelFrames[static_cast<size_t>(socket)];
        SocketState state = StateOfSocket(*piece, socket);
        if (state == SocketState::Open)
            frame.setData(piece->wHoles.At(socket), socket, part->JewelStr(), bag);
        else
            frame.setLock(ConditionOf(state), socket);
    }
}

void XUIStrengthenJewelPage::onFrameClick(const Value& sender) {
    auto* frame = dynamic_cast<XUIStrengthenJewelPanelJewelFrame*>(sender.As<XUIItemBase*>());
    Item piece = WornPiece(m_piece);
    if (frame && piece && !frame->isLock())
        _setPanel.setActive(true, frame, piece);
}

DESCRIBE(XUIStrengthenJewelPage) {
    CHILD(effectObj).At("Mid_Round/EffectPoint");
    CHILD(m_sockets).At("JewelFrame");
}

} // namespace client
