/*
 * Fills one row of a gift list and answers its button. The constructor looks up the row's widgets
 * once; SetInfo then stores a gift with its state and redraws everything from them, so the same
 * row can take another gift at any time. Reward slots are made on demand and kept for the next
 * gift. A tap doesn't rely on the stored state: it asks the callback anew and sends the claim only
 * if that still allows it.
 */
#include "client/features/achievements/level_gifts/LevelUpItem.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XComponentUtil.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/rewards/GoalRewards.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/lists/Grid.h"

namespace client {

namespace {

// Numbers of game texts, which ask::text, UITools::SetLabel or Tell turn into words.
enum Text {
    claim = 963,
    tenThousands = 3159,
    notClaimable = 13365,
    notYet = 13968,
    missed = 14206,
    claimed = 14207,
    levelGift = 14209
};

constexpr int atlas = 1815;
constexpr const char *button = "yellow_btn_1", *openBackground = "BG_yzhong", *doneBackground = "BG_yzlv";
constexpr std::string_view orange = "[FF9865]", green = "[81FF4F]";

// Up to 9999 a count is written out. Above that it is divided by 10000 and the rest dropped, so
// 25000 becomes 2 and the text for ten thousands. UITools::Sum gets this short form together with
// the full count.
std::string CountText(int count) {
    constexpr int most = 9999;
    std::string elsewhere =
        count > most ? std::to_string(count / (most + 1)) + ask::text(tenThousands) : std::to_string(count);
    return UITools::Sum(static_cast<uint64_t>(count), elsewhere);
}

} // namespace

LevelUpItem::LevelUpItem(SceneObject* row, SceneObject* slot, StateOf stateOf)
    : m_gameObject(row), _GoodPref(slot), _callBack(std::move(stateOf)) {
    // Without a row all widgets stay empty, SetInfo stops after storing its values, and Destroy
    // only drops the slots.
    if (!row)
        return;
    m_levelLabel = XComponentUtil::FindChildComponent<Label>(row, "LevelLabel");
    m_CountLabel = XComponentUtil::FindChildComponent<Label>(row, "CountLabel");
    m_btn = row->Find("GetBtn");
    m_btnLabel = XComponentUtil::FindChildComponent<Label>(row, "GetBtn/Label");
    _tipLab = XComponentUtil::FindChildComponent<Label>(row, "Tip");
    _tipBg = XComponentUtil::FindChildComponent<Sprite>(row, "Tip/Sprite");
    _GoodRoot = row->Find("ScrollView/Grid");
    UITools::SetLabel(row, "LevelLabel1", levelGift);
    OnTap(m_btn, {this, &LevelUpItem::OnClickBtn});
    row->SetActive(true);
}

void LevelUpItem::SetInfo(int index, const XCfgAchieve* gift, LevelUpBtnState state) {
    constexpr int behindOthers = 100;
    // Stored before the check below, so that a null gift also replaces the old one and OnClickBtn
    // finds nothing to claim.
    m_index = index;
    m_info = gift;
    m_btnState = state;
    if (!m_gameObject || !gift)
        return;
    // Gift 7 names its row "7", and "107" once it has been claimed.
    m_gameObject->SetName(std::to_string(gift->id() + (state == LevelUpBtnState::AlreadyGet ? behindOthers : 0)));
    if (m_levelLabel)
        m_levelLabel->SetText(std::string(gift->desc()));
    auto left = XAchieveManager::BattleLeftCount.find(gift->id());
    // A missing entry and -1 both mean that no number is shown. 0 does count and is written.
    bool isCounted = left != XAchieveManager::BattleLeftCount.end() && left->second != -1;
    if (m_CountLabel)
        m_CountLabel->SetText(isCounted ? FormatText(gift->DescRemark(), left->second) : "");
    ShowRewards();
    SetBtnState();
}

// --- What it brings ---

void LevelUpItem::ShowRewards() {
    std::vector<GoalReward> rewards;
    // Without the template or the grid the list stays empty. SlotAt is then never called, which is
    // why it can use both without a check.
    if (_GoodPref && _GoodRoot)
        rewards = RewardsOf(*m_info);
    size_t place = 0;
    for (const GoalReward& reward : rewards) {
        XItemActionIcon& slot = SlotAt(place++);
        slot.SetVisible(true);
        slot.SetItemData(ItemFunc::MakeItem(static_cast<uint32_t>(reward.itemId)));
        bool isKnown = slot.ItemData() && slot.ItemData()->CfgItem(); // else the slot stays empty
        if (XActionIcon* icon = slot.GetActionIcon(); icon && icon->IconNum)
            icon->IconNum->SetText(isKnown ? CountText(reward.count) : "");
    }
    // A former gift may have needed more slots. With five slots and three rewards, those at 3 and
    // 4 are hidden.
    for (size_t i = place; i < _GoodList.size(); ++i)
        _GoodList[i]->SetVisible(false);
    if (Grid* grid = _GoodRoot ? _GoodRoot->GetComponent<Grid>() : nullptr)
        grid->Reposition();
}

// Places must be asked for in order from 0, since one beyond the end appends just one slot. The
// reference stays valid while the list grows, because the list holds pointers to the slots.
XItemActionIcon& LevelUpItem::SlotAt(size_t place) {
    if (place < _GoodList.size())
        return *_GoodList[place];
    SceneObject* object = XUtil::Instantiate(_GoodPref.Get(), _GoodRoot.Get());
    auto* icon = object->GetOrAddComponent<XActionIcon>();
    icon->BindParts();
    auto& slot = _GoodList.emplace_back(std::make_unique<XItemActionIcon>());
    slot->NeedCompare = slot->NeedShowUserEquip = true;
    slot->SetUIIcon(icon);
    return *slot;
}

// --- How far he is ---

void LevelUpItem::SetBtnState() {
    bool canClaim = m_btnState == LevelUpBtnState::CanGet;
    if (m_btn) {
        if (auto* collider = m_btn->GetComponent<BoxCollider>())
            collider->SetEnabled(canClaim);
        XUIDynamicAtlas::SP().SetSprite(m_btn->GetComponent<Sprite>(), atlas, button);
    }
    // Button and tip exclude each other: CanGet shows the button, the other three states show the
    // tip.
    SetBenEnable(canClaim);
    if (m_btnLabel)
        m_btnLabel->SetText(canClaim ? ask::text(claim) : "");
    SetShown(m_CountLabel, m_btnState != LevelUpBtnState::AlreadyMiss);
    SetShown(_tipLab, !canClaim);
    // CanGet has no branch. The tip keeps its former text then, but is hidden.
    if (m_btnState == LevelUpBtnState::NotFinished)
        ShowTip(orange, notYet, openBackground);
    else if (m_btnState == LevelUpBtnState::AlreadyMiss)
        ShowTip(orange, missed, openBackground);
    else if (m_btnState == LevelUpBtnState::AlreadyGet)
        ShowTip(green, claimed, doneBackground);
}

void LevelUpItem::SetBenEnable(bool isShown) {
    SetShown(m_btn, isShown);
}

void LevelUpItem::ShowTip(std::string_view color, int text, const char* background) {
    if (_tipLab)
        _tipLab->SetText(std::string(color) + ask::text(text));
    if (_tipBg)
        _tipBg->SetPictureName(background);
}

// The row changes once the server has answered.
void LevelUpItem::OnClickBtn(SceneObject*) {
    if (!m_info || m_info->id() == -1 || !_callBack)
        return;
    auto gift = static_cast<uint16_t>(m_info->id()); // as it travels
    // The state may have changed since the row was drawn, for instance when others took the last
    // gift, so it is worked out again at the tap.
    if (_callBack(gift) == LevelUpBtnState::CanGet)
        AchieveFunction::GetAchieveRewardApply(gift);
    else
        Tell(ENotice_Type::ENoitce_Type_CenterTip, notClaimable);
}

void LevelUpItem::Destroy() {
    // The slots go first, as their icons sit on objects inside the row that is destroyed next.
    _GoodList.clear();
    if (m_gameObject) {
        m_gameObject->SetParentKeepLocal(nullptr); // the grid doesn't count it any more
        m_gameObject->Destroy();
    }
}

DESCRIBE_ENUM(LevelUpBtnState) {
    MEMBER(CanGet);
    MEMBER(NotFinished);
    MEMBER(AlreadyMiss);
    MEMBER(AlreadyGet);
}

DESCRIBE(LevelUpItem) {
    METHOD(SetBtnState);
    METHOD(SetBenEnable);
    METHOD(OnClickBtn);
    METHOD(Destroy);
    METHOD(SetSelect);
}

} // namespace client
