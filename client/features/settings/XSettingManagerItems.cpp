// What the table of settings offers to choose from, and what scripts know of the settings.
#include "client/core/ask/PickUpLevels.h"
#include "client/features/settings/XSettingManager.h"
#include "client/protocol/DescribedMessage.h"
#include "client/tables/XStringManager.h"
#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "protocol/AutoFight.h"
#include "tables/XCfgSetting.h"

namespace client {

namespace {

constexpr int levelText = 3063, circleText = 3064, colorsText = 3306;
constexpr int firstCircleKey = 1000;

const Answers g_pickUpLevels(ask::pickUpLevels, [] { return XSettingManager::SP().GetLevelAndZhuan(); });
const Answers g_pickUpLevel(ask::pickUpLevel, [] { return XSettingManager::SP().GetPickUpEquipLevel(); });

// The client itself only hears that it came.
using Kept = SAutoFightSendAutoFightData;
const DescribesMore<Kept> g_kept(LeaveToScripts<Kept>);

} // namespace

void XSettingManager::Initial() {
    for (const XCfgSetting& row : XCfgSettingMgr::SP().Rows()) {
        int item = row.itemid();
        m_itemClassDic[row.itemclass()].push_back(item);
        m_itemJobDic[row.job()].push_back(item);
        if (row.level() != 0)
            m_itemLevelList[row.level()].push_back(item);
        if (row.zhuan() != 0)
            m_itemZhuanList[row.zhuan()].push_back(item);
        m_itemInfoDic.try_emplace(item, ItemInfo{row.id(), row.itemclass(), item, row.job(), row.level(), row.zhuan()});
    }
}

// In the order of the table.
NewDictionary XSettingManager::GetLevelAndZhuan() const {
    NewDictionary choices, circles;
    for (const XCfgSetting& row : XCfgSettingMgr::SP().Rows()) {
        if (row.level() > 1)
            choices.Add(row.level(), XStringManager::SP().Format(levelText, row.level()));
        if (row.zhuan() != 0)
            circles.Add(firstCircleKey + row.zhuan(), XStringManager::SP().Format(circleText, row.zhuan()));
    }
    for (size_t i = 0; i < circles.Keys().size(); ++i)
        choices.Add(circles.Keys()[i], circles.Values()[i]);
    return choices;
}

const std::vector<std::string>& XSettingManager::colorNames() const {
    if (_corlorNames.empty()) {
        std::string text(XStringManager::SP().GetString(colorsText));
        for (std::string_view name : SplitAt(text, "|"))
            _corlorNames.emplace_back(name);
    }
    return _corlorNames;
}

int XSettingManager::GetQualityBySliderValue() const {
    int step = std::clamp(ToInt(GetSliderValue(SettingFlag::PickUpQuality)), 0, 100); // of a whole slider
    return static_cast<int>(colorNames().size()) - 5 * step - 1;
}

// --- For scripts ---

DESCRIBE_ENUM(CheckFlag) {
    MEMBER(CloseMusic);
    MEMBER(CloseYinXiao);
    MEMBER(CloseOtherPlayer);
    MEMBER(HideMonster);
    MEMBER(CloseOtherEffect);
    MEMBER(HideOtherWing);
    MEMBER(TopRunQuality);
    MEMBER(MidRunQuality);
    MEMBER(DownRunQuality);
    MEMBER(MinRunQuality);
    MEMBER(AutoPickUpWhiteEquip);
    MEMBER(AutoPickUpMinBlueEquip);
    MEMBER(AutoPickUpGem);
    MEMBER(AutoPickUpDrug);
    MEMBER(AutoPickUpTwoItem);
    MEMBER(AutoPickUpGold);
    MEMBER(AutoPickUpOther);
    MEMBER(AllAutoPickUp);
    MEMBER(AutoBuyDrug);
    MEMBER(AutoSell);
    MEMBER(AutoEatEquip);
    MEMBER(AutoRelife);
    MEMBER(CloseOtherTitle);
    MEMBER(CheckFlagMax);
}

DESCRIBE_ENUM(ChatCheckFlag) {
    MEMBER(SystemChat);
    MEMBER(WorldChat);
    MEMBER(MyTeamChat);
    MEMBER(GuildChat);
    MEMBER(SmallWhereChat);
    MEMBER(BigSoundChat);
    MEMBER(PrivateChat);
    MEMBER(GuildSound_wifi);
    MEMBER(PrivateSound_wifi);
    MEMBER(TeamSound_wifi);
    MEMBER(WorldSound_wifi);
    MEMBER(SmallWhereSound_wifi);
    MEMBER(PrivateSound_4G);
    MEMBER(TeamSound_4G);
    MEMBER(WorldSound_4G);
    MEMBER(SmallWhereSound_4G);
    MEMBER(GuildSound_4G);
}

DESCRIBE_ENUM(TeamCheckFlag) {
    MEMBER(AutoAcceptTeamApply);
    MEMBER(AutoAcceptJoinTeamApply);
    MEMBER(JustShowTenLevelDiffMe);
    MEMBER(ShowTeamMemberNotFull);
    MEMBER(ShowNotInTeamPlayer);
}

DESCRIBE_ENUM(ReclaimCheckFlag) {
    MEMBER(Less60Equip);
    MEMBER(Level60Equip);
    MEMBER(Level70Equip);
    MEMBER(Level80Equip);
    MEMBER(Circle1Equip);
    MEMBER(Circle2Equip);
    MEMBER(MineEquip);
}

// Scripts know both by their own names.
using JobType = XSettingManager::JobType;
using EquipQuality = XSettingManager::EquipQuality;

DESCRIBE_ENUM(JobType) {
    MEMBER(Full);
    MEMBER(HalfMonster);
    MEMBER(Kings);
    MEMBER(Bower);
}

DESCRIBE_ENUM(EquipQuality) {
    MEMBER(White);
    MEMBER(Blue);
    MEMBER(Purple);
    MEMBER(Orange);
    MEMBER(Red);
}

DESCRIBE(XSettingManager::ItemInfo) {
    FIELD(id);
    FIELD(itemclass);
    FIELD(itemId);
    FIELD(job);
    FIELD(level);
    FIELD(zhuan);
}

DESCRIBE(XSettingManager) {
    METHOD(Sp);
    METHOD(Initial);
    METHOD(Reset);

    METHOD(IsCheckInSettingUI);
    METHOD(IsChatCheckInSettingUI);
    METHOD(IsCheckInTeamUI);
    METHOD(IsCheckInGuildUI);
    METHOD(IsCheckInReclaimUI);
    METHOD(SetSettingUICheckValue);
    METHOD(SetSettingUIChatCheckValue);
    METHOD(SetGuildStoreUICheckValue);
    METHOD(SetGameFunctionOpen);
    METHOD(GetSettingValue);
    METHOD(SetSettingValue);
    METHOD(GetSliderValue);
    METHOD(SetSliderValue);
    METHOD(GetQualityBySliderValue);
    METHOD(GetPickUpEquipLevel);
    self.Property<&XSettingManager::colorNames>("colorNames");

    METHOD(AutoFightOperate);
    METHOD(NightPushChange);
    METHOD(GoToActivity_Community);
    METHOD(GotoActivityPosted);
    METHOD(GotoBusPosted);
    METHOD(GoToPerson);
    METHOD(ChangeDragonChange);
    METHOD(IsAttackDefence);
    METHOD(CreateRoleDefaultSetting);
    METHOD(SetData);
    METHOD(BitOr);
    METHOD(BitAnd);
    METHOD(BitXOr);
    // Frames a second. How fine the game runs is theirs to say.
    self.Function("GetFrameRate", [] { return Frame::TargetRate(); });
    self.Function("SetFrameRate", [](int rate) { Frame::SetTargetRate(rate); });

    FIELD(m_settingValue);
    FIELD(m_itemClassDic);
    FIELD(m_itemJobDic);
    FIELD(m_itemInfoDic);
    FIELD(m_itemCdTimeDic);
    FIELD(m_itemLevelList);
    FIELD(m_itemZhuanList);
    FIELD(m_dataRatio);
    FIELD(mBuyFruit);
    FIELD(MedicineId);
    FIELD(ShopItemId);
    FIELD(alreadyBuy);
    FIELD(HasInit);
    FIELD(BanAutoEatMedicine);
}

} // namespace client
