/*
 * Draws one slot from child objects found by name: picture, frame, count, marks, stars and
 * effects. ItemIcon must be bound, by BindParts or by the window, before SetSprite or
 * SetSpriteByXUserItem can draw; both share ShowPicture and ShowQuality, and Reset empties the
 * slot again. Most other parts may be missing and are then skipped. The star grid and the level
 * label are fetched only when a thing needs them.
 */
#include "client/slots/XActionIcon.h"

#include "client/app/Turns.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/XActionIconManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/pages/PageRequest.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/objects/Frame.h"
#include "engine/physics/BoxCollider.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr uint32_t betterEffect = 79;
constexpr uint32_t starGrid = 6026; // the template
constexpr int tenThousand = 10'000;

enum Text { levelMark = 3015, inTenThousands = 3291, fullJade = 3326, fillingJade = 3327 };

// Counts below 2 get no text and 9999 is written out. From 10000 on the short text is used with
// whole ten thousands, so 25000 puts 2 into it.
std::string CountText(int64_t count) {
    if (count < 2)
        return {};
    if (count < tenThousand)
        return std::to_string(count);
    return UITools::Sum(static_cast<uint64_t>(count), XStringManager::SP().Format(inTenThousands, count / tenThousand));
}

// A child that isn't found leaves the part as it was, so one bound earlier by other means
// survives.
template <class T>
void Bind(Ref<T>& part, const SceneObject& icon, const char* name) {
    if (const SceneObject* child = icon.FindBelow(name))
        part = child->GetComponent<T>();
}

// ShowQuality takes its frame names from the tables that InitColor fills, so this has to run
// before slots are drawn.
const Turn g_colors(WorldReady::XActionIcon, &XActionIcon::InitColor);

} // namespace

void XActionIcon::InitColor() {
    for (int quality = 0; quality < qualities; ++quality) {
        std::string name = UITools::GetItemQualityString(quality);
        colorValueName[quality] = QualityBacks[quality] = ItemQualityBacks[quality] = name;
    }
}

// --- Its parts ---

void XActionIcon::InitComp() {
    Bind(ItemIcon, Owner(), "imageSprite");
    Bind(IconBoard, Owner(), "wupinkuang");
    Bind(IconBK, Owner(), "GOODS");
    Bind(StrongLab, Owner(), "strongLab");
    Bind(ItemBG, Owner(), "ItemBG");
    Bind(BindImg, Owner(), "bindImg");
    // Comes after the binding, because it reads IconBK and ItemIcon.
    NoteOriginals();
}

void XActionIcon::BindParts() {
    InitComp();
    Bind(IconNum, Owner(), "countLab");
    Bind(SignImg, Owner(), "signImg");
    Bind(NotUseImg, Owner(), "NotUseImg");
    Bind(CDImg, Owner(), "CDImg");
    Bind(FullBg, Owner(), "FullImg");
    Bind(tyrant, Owner(), "tyrant");
    Bind(NewItem, Owner(), "newItem");
    // The grid need not exist yet; SetStar looks for it again and fetches one if stars are to be
    // shown.
    TakeStars(Owner().Find("StarGrid"));
}

// Before the first change. A window that binds the parts itself may have named the back already.
void XActionIcon::NoteOriginals() {
    // An empty name means that nothing is noted yet. Later calls keep the first name, so a back
    // changed by ShowUnOpen can't take its place.
    if (OriginalBKName.empty() && IconBK)
        OriginalBKName = IconBK->PictureName();
    if (!OriginalAtlas && ItemIcon)
        OriginalAtlas = ItemIcon->GetAtlas();
}

// --- What it shows ---

void XActionIcon::SetSprite(const Look& look) {
    if (!ItemIcon)
        return;
    constexpr int mostStars = 254;
    // Set before SetStar below, which reads it. Values outside 0 to 254 mean no stars: 254 stays,
    // 255 becomes 0.
    starCount = look.stars < 0 || look.stars > mostStars ? 0 : look.stars;
    ShowPicture(look.atlas, look.sprite, look.isTouchable);
    SetItemNum(look.count);
    CurQuality = look.quality;
    constexpr int beyondAll = 4; // what a quality that doesn't exist looks like here
    // ShowQuality uses the number as an index without checking it, so it is brought into range
    // here. CurQuality keeps the value as given.
    ShowQuality(look.quality >= qualities ? beyondAll : std::max(look.quality, 0), look.isEquipment);
    SetStrong(look.strengthenLevel);
    SetSignImg(look.state);
    SetShown(BindImg, look.isBound);
    SetShown(NotUseImg, !look.canUse);
    SetStar();
}

// For an atlas already at hand: sets the picture directly, without XUIDynamicAtlas, and leaves
// frame, count and marks alone.
void XActionIcon::SetSprite(Atlas* atlas, const std::string& spriteName) {
    Sprite* picture = ItemIcon.Get();
    if (!picture)
        return;
    m_pictureName = spriteName;
    SetShown(ItemIcon, true);
    picture->SetAtlas(atlas);
    picture->SetPictureName(spriteName);
    if (IsAutoAdjustSpriteSize)
        picture->TakeOwnSize();
}

XActionIcon::Look XActionIcon::Look::Of(const XCfgItem& row, int64_t count) {
    return {
        .atlas = row.IconAtlasID(), .sprite = std::string(row.IconID()), .quality = row.QualityLevel(), .count = count};
}

// The thing must have a row in the table, as it is dereferenced unchecked; SetItemData tests for
// it first. Sign, touch and usability are left for the caller to set.
XActionIcon::Look XActionIcon::Look::Of(const XUserItem& item) {
    Look look = Of(*item.CfgItem(), item.btCount);
    look.strengthenLevel = item.btStrong;
    look.isBound = item.IsBinding();
    look.isEquipment = item.isEquipment();
    look.stars = item.starLevel;
    return look;
}

// An unknown id leaves the slot as it is. The count of 1 shows no number.
void XActionIcon::SetSpriteByID(uint32_t itemId) {
    if (const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId))
        SetSprite(Look::Of(*row, 1));
}

// Does more than SetSprite with a Look: it adds grade effects, cooldown, the new mark, the fill of
// potions and the level. An empty item changes nothing here; clearing the slot is Reset's work.
// The thing is noted even if there is no ItemIcon to draw it.
void XActionIcon::SetSpriteByXUserItem(const Item& item, ActionIcon_Type type, bool isAddCollider, bool) {
    if (!item)
        return;
    SetUserItem(item);
    const XCfgItem* row = item->CfgItem();
    if (!ItemIcon || !row)
        return;
    constexpr int noStars = 255;
    starCount = item->starLevel == noStars ? 0 : item->starLevel;
    ShowPicture(row->IconAtlasID(), std::string(row->IconID()), isAddCollider);
    SetItemNum(item->btCount);
    CurQuality = row->QualityLevel();
    ShowQuality(std::min<int>(row->QualityLevel(), qualities - 1), item->isEquipment());
    // Comparison and vocation matter only in the bag. For other types these marks are not touched.
    if (type == ActionIcon_Type::ActionIcon_Bag) {
        int state = ItemFunc::CompareEquip(item);
        SetSignImg(state);
        EnableUpEffect(state > 0 ? betterEffect : 0);
        SetShown(NotUseImg, !item->IsVocation());
    }
    SetShown(BindImg, item->IsBinding());

    const auto& gradeEffects = GlobalData::MessieurEffect;
    size_t grade = item->messieurlv;
    // Grades count from 1 while the list counts from 0: grade 1 takes gradeEffects[0]. Grade 0, or
    // one past the end of the list, gives effect 0.
    EnableEffect(grade >= 1 && grade <= gradeEffects.size() ? gradeEffects[grade - 1] : 0, false, true);
    SetShown(tyrant, item->tyrantlv != 0);
    SetNewItemShow(item->IsNewItem);
    // The full time is divided by 1000, so 1500 becomes 1.5; what is left is passed in the units
    // of Frame::Time().
    SetCoolTime(static_cast<float>(row->CDTime()) / 1000, static_cast<float>(item->CDEndTick - Frame::Time()));
    SetFullBgShow(*row, *item);
    SetLevelNotEnoughShow(*row);
    SetStar();
    SetSpecLevel(row);
}

// The same one again stands there already, in its size.
void XActionIcon::ShowPicture(uint32_t atlas, const std::string& name, bool isTouchable) {
    NoteOriginals();
    Sprite& picture = *ItemIcon;
    // The wanted atlas and name aren't enough: the sprite must also carry that name and have its
    // picture, or it is set anew. This catches a sprite changed from outside or not yet filled.
    bool isThere = AtlasID == atlas && m_pictureName == name && picture.PictureName() == name && picture.Picture();
    AtlasID = atlas;
    m_pictureName = name;
    // MakeTouchable measures the slot, so with a new picture it is handed along as the callback.
    // With the picture in place there is nothing to wait for, and it is called directly.
    if (!isThere)
        XUIDynamicAtlas::SP().SetSprite(&picture, static_cast<int>(atlas), name, true,
                                        isTouchable ? Callback<void()>(this, &XActionIcon::MakeTouchable)
                                                    : Callback<void()>(this, [] {}));
    else if (isTouchable)
        MakeTouchable();
    SetShown(ItemIcon, true);
    // Takes back the closed look that ShowUnOpen may have given the slot.
    if (IconBK)
        IconBK->SetPictureName(OriginalBKName);
}

// A collider that is already there stays as it is, so repeated calls add no second one. A widget
// fits its own; without a widget the size comes from the measured bounds.
void XActionIcon::MakeTouchable() {
    if (Owner().GetComponent<BoxCollider>())
        return;
    if (auto* widget = Owner().GetComponent<Widget>())
        return widget->FitCollider();
    Bounds bounds = WidgetBounds(Owner(), Owner());
    auto* collider = Owner().AddComponent<BoxCollider>();
    collider->SetCenter(bounds.Center());
    collider->SetSize(bounds.Size());
}

// Quality must lie between 0 and qualities - 1. Without a noBoardName, quality 0 shows boardName
// unless IsUseDefaultBoardBg is set, and the others show their own frame. With one, it stands for
// every quality unless IsUseDefaultBoardBg brings the coloured frames back.
void XActionIcon::ShowQuality(int quality, bool isEquipment) {
    if (IconBoard) {
        const std::string* frame = &noBoardName;
        if (noBoardName.empty())
            frame = quality != 0 || IsUseDefaultBoardBg ? &QualityBacks[quality] : &boardName;
        else if (IsUseDefaultBoardBg)
            frame = &colorValueName[quality];
        IconBoard->SetPictureName(*frame);
    }
    if (ItemBG)
        ItemBG->SetPictureName((isEquipment ? QualityBacks : ItemQualityBacks)[quality]);
    SetShown(ItemBG, true);
}

void XActionIcon::SetUserItem(const Item& item) {
    userItem = item;
    toCheckActionIcon = this;
}

void XActionIcon::Reset() {
    NoteOriginals();
    starCount = 0;
    for (const Ref<Sprite>* part : {&ItemIcon, &ItemBG, &SignImg, &BindImg, &NotUseImg, &tyrant, &CDImg, &ReclaimSel,
                                    &FullBg, &NewItem, &LevelNotEnoughImg})
        SetShown(*part, false);
    if (IconBoard)
        IconBoard->SetPictureName(IsUseDefaultBoardBg ? colorValueName[0] : boardName);
    if (IconNum)
        SetShown(IconNum, true);
    Write(IconNum, {});
    SetStrong(0);
    SetSpecLevel(nullptr);
    m_coolTime = m_coolLeft = 0;
    // The star is a copy made by CreateStar, so it is destroyed and not just hidden. Clearing the
    // reference lets CreateStar make another.
    if (Star)
        Star->Owner().Destroy();
    Star = nullptr;
    EnableEffect(0, false, true);
    SetUserItem(nullptr);
    EnableUpEffect(0);
    // With starCount at 0 this hides each star. It must come before the clear, which forgets them;
    // SetStar finds the grid again by its name.
    ShowStars();
    starList.clear();
}

void XActionIcon::ShowUnOpen(bool isOpen) {
    NoteOriginals();
    if (IconBK)
        IconBK->SetPictureName(isOpen ? OriginalBKName : UnOpenPicName);
}

// --- Marks and texts ---

void XActionIcon::SetItemNum(int64_t count) {
    CurCount = static_cast<uint32_t>(count);
    Write(IconNum, CountText(count));
}

void XActionIcon::SetStrong(int level) {
    Label* label = StrongLab.Get();
    if (!label)
        return;
    // Looks for a second label from the prefab or an earlier call before one is made below.
    if (!StrongSuf)
        Bind(StrongSuf, Owner(), "strongSuf");
    if (level < 1) {
        label->SetText({});
        Write(StrongSuf, {});
        return;
    }
    // The second label is a copy of the first, set 2 units lower. Its name lets the Bind above
    // find it again.
    if (!StrongSuf) {
        constexpr float lower = 2;
        StrongSuf = XUtil::Instantiate(label);
        SceneObject& second = StrongSuf->Owner();
        second.SetName("strongSuf");
        second.SetParentKeepLocal(&Owner());
        second.SetLocalPosition(mOrgPos - Vector3(0, lower, 0));
    }
    // A fresh copy carries the text of the label it was made from, so it is emptied.
    StrongSuf->SetText({});
    label->SetText("+" + std::to_string(level));
    label->Owner().SetLocalPosition(mOrgPos);
}

// Above 0 shows the sign for better, below 0 the one for worse, and 0 hides it.
void XActionIcon::SetSignImg(int state) {
    if (SignImg && state != 0)
        SignImg->SetPictureName(state > 0 ? PromoteName : DropName);
    SetShown(SignImg, state != 0);
}

// No row, as from Reset, only empties the text; a row with level 0 hides the label as well.
void XActionIcon::SetSpecLevel(const XCfgItem* row) {
    int level = row ? row->EquipLevel() : 0;
    if (level == 0) {
        Write(SpecLevel, {});
        if (row && SpecLevel)
            SetShown(SpecLevel, false);
        return;
    }
    if (!SpecLevel) {
        // Made when the first thing with a level arrives. If none comes back, the level is left
        // out and the next call tries again.
        if (SceneObject* made = XActionIconManager::SP().GetInstance("SpecLevel", &Owner()))
            SpecLevel = made->GetComponent<Label>();
        if (!SpecLevel)
            return;
    }
    SetShown(SpecLevel, true);
    SpecLevel->SetText(std::to_string(level) + std::string(XStringManager::SP().GetString(levelMark)));
}

void XActionIcon::SetLevelNotEnoughShow(const XCfgItem& row) {
    if (LevelNotEnoughImg)
        SetShown(LevelNotEnoughImg, !ItemFunc::CanUseItem(&row));
}

void XActionIcon::SetFullBgShow(const XCfgItem& row, const XUserItem& item) {
    // The same split number as in UseJade: 2 in wDuraMax and 10 in wDura make 131082.
    uint32_t stored = static_cast<uint32_t>(item.wDuraMax) << 16 | item.wDura;
    bool isFull = stored == row.Dura();
    // Only health potions show a fill. One with nothing stored stays bare, unless its row's Dura
    // is 0 too, which counts as full.
    bool isShown = row.ItemType() == ItemType::itHpPot && (isFull || stored != 0);
    SetShown(FullBg, isShown);
    if (!isShown || !FullBg)
        return;
    FullBg->SetPictureName(isFull ? "full-bg" : "ing_bg");
    Write(&FullBg->Owner(), "Label", std::string(XStringManager::SP().GetString(isFull ? fullJade : fillingJade)));
}

void XActionIcon::SetIsUseDefaultBoardBg(bool isUsed, const std::string& board, const std::string& filledBoard) {
    // Only stored here; the frame changes with the next ShowQuality or Reset.
    IsUseDefaultBoardBg = isUsed;
    boardName = board;
    noBoardName = filledBoard;
}

// --- Stars ---

void XActionIcon::SetStarLevel(int stars) {
    starCount = stars;
    SetStar();
}

// Most things have none, and need no grid for them.
void XActionIcon::SetStar() {
    if (starList.empty())
        TakeStars(Owner().Find("StarGrid"));
    if (!starList.empty() || starCount == 0)
        return ShowStars();
    // The grid may come later, so ShowStars reads starCount on arrival: a slot reset in the
    // meantime shows no stars.
    auto take = [this](SceneObject* grid) {
        TakeStars(grid);
        ShowStars();
    };
    MakeOf(starGrid, &Owner(), "StarGrid", Callback<void(SceneObject*)>(this, take));
}

void XActionIcon::TakeStars(SceneObject* grid) {
    UITools::SetStarList(starList, grid);
}

void XActionIcon::ShowStars() {
    // A count of 3 lights places 0, 1 and 2. A count beyond the grid lights them all.
    for (size_t i = 0; i < starList.size(); ++i)
        SetShown(starList[i], static_cast<int>(i) < starCount);
}

// Makes a single star whatever the number, which hides the member of the same name and only
// matters as zero or not. While Star exists, further calls do nothing.
void XActionIcon::CreateStar(int starCount) {
    if (starCount == 0 || Star || !IconBoard)
        return;
    constexpr int inFront = 1000;
    Star = XUtil::Instantiate(IconBoard.Get());
    Star->Owner().SetParentKeepLocal(&Owner());
    Star->SetDepth(inFront);
    Star->SetPictureName("star1");
    Star->TakeOwnSize();
    Star->Owner().SetLocalPosition({-20, 21, 0});
}

} // namespace client
