// The boards over a head and at half its height. They come later than most of what they show, so that is kept here.
#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/core/pools/PoolManager.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using enum ESkeleton;

// Seconds of real time between two flying texts of one avatar. m_lastFlyTime starts at -1, so even
// a text at time 0 passes: 0 - (-1) = 1, which is more than 0.25.
constexpr double s_flyStringInterval = 0.25;
constexpr int pooledBoards = 100;

// Many of these come and go.
bool IsPooled(const XObjectHead& head) {
    // The class name decides, and the same name is the pool's key in MakeHead and DestroyHead, so
    // a new pooled kind has to be added here to be both taken from a pool and given back.
    return head.Class().Name() == "XNpcHead" || head.Class().Name() == "XMonsterHead";
}

// A type without a case of its own gets the monster panel. That includes EHeadBoard_Type_None,
// which m_headBoardType holds until ChangeHeadBoard is called.
int PanelOf(EHeadBoard_Type type) {
    switch (type) {
    case EHeadBoard_Type::EHeadBoard_Type_Player:
        return EUIPanel::ePlayerHead;
    case EHeadBoard_Type::EHeadBoard_Type_NPC:
        return EUIPanel::eNpcHead;
    case EHeadBoard_Type::EHeadBoard_Type_Trans:
        return EUIPanel::eTransHead;
    default:
        return EUIPanel::eMonsterHead;
    }
}

void MakePool(const std::string& name, XObjectHead& original) {
    std::vector<Vector3> places;
    for (const SceneObject* child : original.Owner().Children())
        places.push_back(child->LocalPosition());
    // Captured by value, because the list is a local that is gone once this function returns,
    // while the pool goes on using the function.
    auto reset = [places, size = original.Owner().LocalScale()](SceneObject& board) {
        // Places are matched by index, so they are put back only while the number of children is
        // still that of the template. Otherwise the children stay where they are, and just the
        // board's own position and scale are reset.
        if (board.Children().size() == places.size()) {
            for (size_t i = 0; i < places.size(); ++i)
                board.Children()[i]->SetLocalPosition(places[i]);
        }
        board.SetLocalPosition(Vector3(0));
        board.SetLocalScale(size);
    };
    PoolManager::SP().CreatePool(name, pooledBoards, 1, &original.Owner(), reset);
}

} // namespace

// --- Making and placing ---

void X3dAvatar::AskForBoards() {
    SendEvent(EEvent::UI_ShowBillboard, PanelOf(m_headBoardType), this);
    SendEvent(EEvent::UI_ShowBillboard, EUIPanel::eObjectHalf, this);
}

void X3dAvatar::OnBillBoardShow(XObjectHead* head) {
    // The answer to AskForBoards may find no standing body; then there is nothing to hang a board
    // over, and it is ignored.
    if (!BodyStands())
        return;
    // The template is needed only for the first board. Once there is one, a further call just aims
    // it again, and a null head does no harm.
    if (!m_Head && !head)
        return Helper::LogError("XObjectHead head is null.");
    if (!m_Head) {
        m_Head = MakeHead(*head);
        if (!m_Head)
            return;
        // Before the listener is told, so that it finds a board that already shows the kept
        // values.
        ReplayOnHead();
        if (m_listener)
            m_listener->OnObjectHeadLoaded();
    }
    _ReFindHeadPos(CarrierOf(eMainObject));
}

// Returns null if no board could be made. The first head of a pooled class creates the pool from
// its template; later ones find it by class name. If the pool yields nothing, the template is
// cloned instead.
XObjectHead* X3dAvatar::MakeHead(XObjectHead& original) {
    PoolManager& pools = PoolManager::SP();
    std::string pool(original.Class().Name());
    if (IsPooled(original) && !pools.HasPool(pool))
        MakePool(pool, original);
    SceneObject* board = nullptr;
    if (pools.HasPool(pool)) {
        board = pools.Pop(pool);
        if (!board)
            Helper::LogErrorFormat("OnBillBoardShow Pop({0}) child == null Error.", pool);
    }
    if (!board)
        board = CloneWithLife(original.Owner());
    if (!board) {
        Helper::LogError("OnBillBoardShow child == null Error.");
        return nullptr;
    }
    const XWeUIRoot* root = XWeUIRoot::Current();
    board->SetParentKeepLocal(root ? root->hudRoot.Get() : nullptr);
    auto* head = dynamic_cast<XObjectHead*>(board->GetComponent(original.Class()));
    if (!head) {
        Helper::LogError("XObjectHead Head is null.");
        return nullptr;
    }
    // A board from the pool may have its follower from an earlier use, so it is reused, but its
    // target and head are set anew each time.
    auto* follower = board->GetOrAddComponent<UIFollowTarget>();
    follower->target = GetSkeleton(BoardPoint());
    follower->SelfHead = head;
    board->SetLayerOfAll(Global3dDefine::Layer_UI_2D);
    head->Init();
    return head;
}

// Writes every kept value, the unchanged defaults too, since a board from the pool may still show
// those of its last owner. The level isn't kept: it is asked of the listener, and is 0 without one
// or when negative.
void X3dAvatar::ReplayOnHead() {
    XObjectHead& head = *m_Head;
    int level = m_listener ? std::max(m_listener->ObjLevel(), 0) : 0;
    head.KinderIndex = HeadIndex;
    head.SetName(m_name, PlayerHandle, level);
    head.SetHp(m_head.hp, m_head.maxHp);
    head.SetVisible(m_head.isVisible);
    head.SetNpcHead(m_head.npcFunction);
    head.SetNickName(m_head.nickName);
    head.SetColor(m_head.nameColor);
    head.SetTitle(HeadNameType::enGuild, m_head.guild);
    head.SetVipFlag(m_head.vipLevel);
    head.SetTitle(HeadNameType::enAchieve, m_head.achievement);
    head.SetDropHpHeight(m_head.dropHpHeight);
    head.SetTitle(HeadNameType::enTitle, m_head.title);
    head.SetTouxianName(m_head.rank);
    head.SetNameHeight(m_head.nameHeight);
    head.SetMountTitle(m_head.mountTitle);
    head.ShowBlood(m_head.showsBlood);
    head.ShowName(m_head.showsName);
    head.SetBloodColor(m_head.bloodColor);
    head.ChangeXueTiaoColor(m_head.isRed);
    head.ShowOffLineHead(m_head.isOffLine);
    head.SetQuestState(m_head.hasQuestState, m_head.questText);
    head.Owner().SetActive(m_head.isVisible);
}

void X3dAvatar::_ReFindHeadPos(const X3dModel* model) {
    auto* follower = m_Head ? m_Head->GetComponent<UIFollowTarget>() : nullptr;
    // Without a model the follower keeps the target it has.
    if (model && follower)
        follower->target = model->GetSkeleton(BoardPoint());
}

// What was dropped lies on its back: its top points to a side.
ESkeleton X3dAvatar::BoardPoint() const {
    return m_entityType == EBehaviourType::e_BehaviourType_DropItem ? eMainObject : eSlotBillBoard;
}

bool X3dAvatar::GetHeadPosInfo(Vector3& position, SceneObject*& parent) const {
    return m_Head && m_Head->GetHeadPosInfo(position, parent);
}

void X3dAvatar::OnObjectHalfReady(XObjectHalf* half) {
    // One half board per avatar: a second answer is ignored while the first board exists.
    if (!half || !m_mainModel || m_Half)
        return;
    SceneObject* board = XUtil::Instantiate(&half->Owner(), half->Owner().Parent());
    m_Half = board ? dynamic_cast<XObjectHalf*>(board->GetComponent(half->Class())) : nullptr;
    if (!m_Half)
        return;
    m_Half->Init();
    doAttachGo(eCapsuleHalf, board, Vector3(0), Vector3(0));
    board->SetLayerOfAll(Global3dDefine::Layer_UI_2D);
}

void X3dAvatar::DestroyHead(bool isPooled) {
    if (!m_Head)
        return;
    SceneObject& board = m_Head->Owner();
    if (isPooled && IsPooled(*m_Head)) {
        // A pooled board outlives this use, so a routine left running would go on working on it
        // under its next owner.
        m_Head->StopAllRoutines();
        PoolManager::SP().Push(std::string(m_Head->Class().Name()), &board);
    } else {
        board.Destroy();
    }
    m_Head = nullptr;
}

void X3dAvatar::DestroyHalf() {
    if (m_Half)
        m_Half->Owner().Destroy();
    m_Half = nullptr;
}

// However large their body is.
void X3dAvatar::KeepBoardSize(float bodyScale) {
    // Written this way round so that NaN is refused along with zero and negative scales. A body
    // scaled to 2 gives both boards 1 / 2 = 0.5.
    if (!(bodyScale > 0))
        return;
    if (m_Head)
        m_Head->SetScale(1 / bodyScale);
    if (m_Half)
        m_Half->SetScale(1 / bodyScale);
}

// --- What it shows. X3dAvatarEvents.cpp has all that is only kept and passed on. ---

void X3dAvatar::doName(const std::string& name, std::optional<int> level) {
    m_name = name;
    Tell<&XObjectHead::SetName>(name, PlayerHandle, level.value_or(0));
    if (m_mainModel)
        m_mainModel->SetName(name);
}

void X3dAvatar::doEntityAppear(uint64_t handle) {
    PlayerHandle = handle;
    Tell<&XObjectHead::EntityAppear>(handle);
    // SetName takes the handle as well, so the name is sent again with the new one.
    if (m_mainModel)
        Tell<&XObjectHead::SetName>(m_name, handle, 0);
}

void X3dAvatar::doHp(int64_t hp) {
    m_head.hp = hp;
    // Both numbers go out together, whichever changed. If hp 80 comes first, the board gets 80 of
    // 1, and 80 of 100 once the maximum arrives.
    Tell<&XObjectHead::SetHp>(m_head.hp, m_head.maxHp);
}

void X3dAvatar::doMaxHP(int64_t maxHp) {
    m_head.maxHp = maxHp;
    Tell<&XObjectHead::SetHp>(m_head.hp, m_head.maxHp);
}

void X3dAvatar::doDropHpHeight(const Vector3& height) {
    m_head.dropHpHeight = height;
    Tell<&XObjectHead::SetDropHpHeight>(height);
}

// Scripts send both as texts, too.
void X3dAvatar::doQuestState(const Value& isShown, const Value& text) {
    // Going through text lets a real bool or number and its written form take the same path. What
    // can't be read counts as false, or as 0 below.
    m_head.hasQuestState = Value(isShown.ToText()).To<bool>().value_or(false);
    m_head.questText = Value(text.ToText()).To<int>().value_or(0);
    Tell<&XObjectHead::SetQuestState>(m_head.hasQuestState, m_head.questText);
}

void X3dAvatar::doNpcFuncPic(const std::string& picture) {
    m_head.npcFunction = picture;
    if (m_Head)
        m_Head->KinderIndex = HeadIndex;
    Tell<&XObjectHead::SetNpcHead>(picture);
}

void X3dAvatar::doHudVisible(bool isShown) {
    m_head.isVisible = isShown;
    if (m_Head)
        m_Head->Owner().SetActive(isShown);
}

void X3dAvatar::doCriticalBit(int number) {
    Tell<&XObjectHead::FlyCriticalBit>(number, false);
}

void X3dAvatar::doWeisheDamage(int number) {
    // Differs from doCriticalBit just in the flag.
    Tell<&XObjectHead::FlyCriticalBit>(number, true);
}

void X3dAvatar::doCriticalBit2(int number) {
    Tell<&XObjectHead::FlyCriticalBit2>(number, false);
}

// Texts that would cover each other are dropped.
bool X3dAvatar::MayFly() {
    double now = Frame::RealTime();
    // A gap of exactly 0.25 is still too short: after a text at 10.0, one at 10.25 is dropped and
    // one at 10.3 flies. Dropped texts don't move m_lastFlyTime, so a steady stream can't block
    // itself for good.
    if (ask::isLoadingScene() || now - m_lastFlyTime <= s_flyStringInterval)
        return false;
    m_lastFlyTime = now;
    return true;
}

void X3dAvatar::doFlyString(EFlyStringType kind, const std::string& text) {
    // MayFly comes first and notes the time, so a text uses up the interval even if there is no
    // board to show it.
    if (MayFly() && m_Head)
        m_Head->FlyString(kind, text);
}

void X3dAvatar::doFlyString(const std::string& text) {
    if (MayFly() && m_Head)
        m_Head->FlyString(text);
}

void X3dAvatar::doFlyStringHalf(EObjectHalfHintType kind, const std::string& text) {
    // Shares its interval with the texts over the head: one that has just flown there holds this
    // one back, and the reverse.
    if (MayFly() && m_Half)
        m_Half->FlyHalfHint(kind, text);
}

} // namespace client
