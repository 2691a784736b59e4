// The lower edge of the main screen: experience, clock, battery and line, and above them what the player can do just
// now and how far he is with it. News about him waits as tips, one behind the other: a tap on the first shows the next.
#pragma once

#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/world/entities/things/XGatherObject.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XStatusUI : public XUIBaseLogic {
    DESCRIBED(XStatusUI, XUIBaseLogic)

public:
    // --- Tips ---
    Ref<SceneObject> DealTip, EmailTip, MedicinalTip, UseExpJadeTip, MiningTip, ToDigMineTip, GuildTip, TeamTip,
        RecvJoinTeamTip, FightEncourgeTip, GiftTip, GuildWarOpenTip, _GuildWelcomeTip, CompoundTip, LogoutGo;
    Ref<Label> GiftTipTime, m_trader;
    // --- At the edge ---
    Ref<Label> ExpLabel;
    Ref<ProgressBar> ExpSlider;
    Ref<SceneObject> ExpPoint; // its children are the tens
    Ref<SceneObject> ExpThumb;
    Ref<Label> m_Time, m_Fps, m_wifiLabel;
    Ref<ProgressBar> m_dianliang;
    Ref<SceneObject> m_wifiState;
    Ref<Sprite> m_4g;
    // --- What he does ---
    Ref<SceneObject> GatherBtn, guardBtn;
    Ref<ProgressBar> GatherSlider, returnCitySlider;
    Ref<Label> GatherLabel, returnCityLabel;
    Ref<SceneObject> AutoPathGo, AutoFightGo;
    Ref<SceneObject> AutoPathSheet, AutoTunshiObj, Circle;

    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    // --- Tips: a flag that counts is 1 or true ---
    void setDealIcon(bool flag, const Value& item); // with the invitation
    void setEmailIcon(int flag) { SetSortShow(flag == 1, *EmailTip); }
    void setCompoundIcon(int flag) { SetSortShow(flag == 1, *CompoundTip); }
    void setMedicinalIcon(int flag) { SetSortShow(flag == 1, *MedicinalTip); }
    void setMiningIcon(int flag) { SetSortShow(flag == 1, *MiningTip); }
    void setUseExpJadeIcon(int flag, uint64_t guid);
    void setGiftIcon(int flag, uint64_t guid);
    void setGuildIcon(bool flag) { SetSortShow(flag, *GuildTip); }
    void SetGuildWelcomeIcon(bool isShow) { SetSortShow(isShow, *_GuildWelcomeTip); }
    void setFubenFightEncourge(bool flag) { SetSortShow(flag, *FightEncourgeTip); }
    void setShowGuildWarFlag(bool flag) { SetSortShow(flag, *GuildWarOpenTip); }
    void SetToDigMine(bool flag) { SetSortShow(flag, *ToDigMineTip); }
    // These two have places of their own: they are seen at once, and nobody waits for them.
    void setTeamIcon(bool flag) { TeamTip->SetActive(flag); }
    void setRecvJoinTeamTipIcon(bool flag) { RecvJoinTeamTip->SetActive(flag); }
    void SetGuildWar(); // from eight in the evening on

    // --- At the edge ---
    void SetExp(uint64_t exp, uint64_t maxExp);
    // Measures the line from now on.
    void SetWifiState();
    void CheckWifiState(); // the answer has come

    // --- What he does ---
    // How long it still takes; `back` is called once that time is over.
    void SetGather(bool isShow, float gatherTime, const std::string& actionName, bool loop, Callback<void()> back);
    void SetReturnCity(bool isShow, float returnTime, const std::string& content);
    // While he is within the distance. After a while it presses itself.
    void ShowGatherBtn(bool isShow, XGatherObject* id, const Vector3& position, float distance);
    void SetTowerGuard(bool show);
    void SetAutoTunshiBtn(bool flag);

    // --- For templates and scripts ---
    void clickMedicinalTip();
    void onClickCircle();       // asks whether he wants to be reborn now
    void ResetGuildWarEffect(); // light around its tip
    // "3/10"; nothing changes when the value is above the most.
    static void setLabelValue(Label* label, uint64_t value, uint64_t maxValue);
    // Puts each on a wave about the height y, by its own place from left to right.
    static void setWave(const std::vector<Ref<SceneObject>>& objects, float y, float parm, float PeriodParm, float w,
                        float tick);

private:
    static constexpr float minute = 60; // in seconds

    struct Tip {
        Ref<SceneObject> XStatusUI::*place;
        bool (*click)(XStatusUI& bar); // false when it stays
    };
    static const Tip tips[];

    // Something that takes its time.
    struct Run {
        bool isOn = false;
        float seconds = 1;
        double end = 0;
    };

    void PrepareTips();
    void SetSortShow(bool flag, SceneObject& tip);
    void OnClickTip(SceneObject* tip);
    void clickToDigMine();
    bool OpenGift();
    void InvokeGiftTime();

    void ShowExpAtOnce(float share);
    void OnExpShown();
    void LightExpPoints();
    void InvokeTime();
    void UpdateDianliang();
    void InvokeNetState();
    void FlushNetState(uint32_t milliseconds);
    void ShowNetMark(bool isWifi);

    static void Begin(Run& run, ProgressBar& bar, bool isShown, float seconds);
    static bool IsOver(Run& run, ProgressBar& bar);
    void OnGathered();
    void WatchGatherBtn();
    bool IsInReach() const;
    void HideGatherBtn() { ShowGatherBtn(false, nullptr, Vector3(0), 0); }
    void clickGatherBtn(SceneObject* = nullptr);
    void clickGuardBtn(SceneObject*);
    void ClickSheet(SceneObject*);
    void OnClickAutoTunshi(SceneObject*);

    std::vector<Ref<SceneObject>> IconSortList; // the tips that are seen or wait, the oldest first
    Value m_itemTeam;                           // the invitation to trade
    uint64_t m_itemGuid = 0, m_giftitemGuid = 0;

    bool isResonpPack = false; // the last question about the line was answered
    uint32_t packTime = 0;     // when it was sent
    double NextUpdateTime = 0; // of the frame rate

    Run m_gather, m_return;
    bool isLoop = false;
    Callback<void()> GatherBack;
    Ref<XGatherObject> gatherId;
    Vector3 gatherPos{0};
    float checkGatherDistance = 0;
    double startShowGather = 0;
    bool m_isSentToGather = false;
    WidgetEffect gatherEffect{27}, guardEffect{27}, m_guildWarEffect{24296};
};

} // namespace client
