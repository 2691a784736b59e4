// Somebody who has never seen the game: he taps where the finger points, answers what he is asked, and otherwise taps
// the quest on his screen.
//
//     Begin({"WarriorReads", 1, false, 4});
//     while (LastQuest() < crypt)
//         ASSERT_NO_FATAL_FAILURE(Live());
#pragma once

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/ask/Places.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

struct Habit {
    const char* name;
    int vocation;
    bool strikesByHand; // else automatic combat does it
    double pace;        // seconds until he has read what he sees
};
inline void PrintTo(const Habit& habit, std::ostream* stream) { // else the test's name holds its bytes
    *stream << habit.name;
}

class Stranger : public Play {
protected:
    static int LastQuest() { return Ask<int>("QuestManager.Last()"); }
    template <class T>
    static T Ask(const std::string& what) {
        return ScriptRuntime::Current()->Run("return " + what).To<T>().value_or(T());
    }
    static XMainPlayer& Player() { return *XMainPlayer::Get(); }

    // What he was about, for whoever has to find out why nothing went on.
    static std::string Situation() {
        std::string open;
        for (int panel : XUIManager::SP().Panels())
            open += XUIManager::SP().IsShow(panel) ? std::to_string(panel) + " " : "";
        const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg();
        return fmt::format(
            "after quest {}, step {} in {} at {:.0f}, {:.0f}, level {} with {} of {} hit points, {}, windows {}",
            LastQuest(), step ? step->id() : 0, XSceneManager::SP().LoadedSceneId, Player().Position().x,
            Player().Position().z, Player().Level(), Player().Hp(), Player().MaxHp(),
            Ask<std::string>("QuestManager.State()"), open);
    }

    void Begin(const Habit& habit) {
        m_habit = habit;
        Run("quests on");
        WayIn::SignIn("ada");
        Tap(fmt::format("CreateCharacterPanel/CreateCharacterUI/{}", habit.vocation - 1));
        StepFor(0.5);
        WayIn::EnterWorld();
        ASSERT_EQ(Player().Vocation, habit.vocation);
    }

    // Some seconds, with whatever he does meanwhile.
    void Live() {
        if (ask::isLoadingScene())
            return StepFor(0.5);
        if (Offer())
            return Read();
        if (XUIManager::SP().IsShow(EUIPanel::eGuideUI))
            return Wait();
        m_dark = 0;
        m_place = Player().Position();
        m_struck = Player().LastSkillTime;
        if (m_habit.strikesByHand)
            Strike();
        GoOn();
    }

private:
    static constexpr const char *finger = "GuideUI/click/Sprite", *announcement = "FunctionOpenUI/bg",
                                *answer = "NpcDialog/Buttons/XNpcBtnItem3", *yes = "MessageBox/panel/confirmbtn",
                                *thanks = "Unpacked/panel/Take", *wayIn = "Dungeons/Enter", *quest = "QuestList/Quest",
                                *getsUp = "ReliveUI/anniuhong", *attack = "SkillUI/skill/commonattack",
                                *automatic = "SkillUI/autofight";

    // What asks for a tap; none when nothing does.
    static const char* Offer() {
        if (XUIManager::SP().IsShow(EUIPanel::eGuideUI))
            return WidgetDriver::IsVisible("GuideUI/arrow") ? finger : nullptr;
        for (const char* button : {getsUp, announcement, yes, answer, thanks, wayIn}) {
            if (WayIn::Sees(button))
                return button;
        }
        return nullptr;
    }

    // He reads, and taps what is still there. Meanwhile at most a blow lands that was already on its way.
    void Read() {
        constexpr double onItsWay = 1.6;
        double first = std::min(m_habit.pace, onItsWay);
        StepFor(first);
        int64_t health = Player().Hp();
        constexpr double frame = 0.1; // longer than usual, since nothing moves
        for (double left = m_habit.pace - first; left > 0; left -= frame) {
            Frame::Step(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for what workers bring
        }
        EXPECT_GE(Player().Hp(), health) << "he is hurt while he reads: " << Situation();
        if (const char* button = Offer())
            WidgetDriver::Tap(button);
        m_idle = m_dark = 0;
    }

    // He lets himself be led to his enemies, and strikes them himself.
    bool IsNearEnemies() const {
        constexpr float near = 10;
        return XObjectManager::SP().GetNearestEntity(tagEntityType::enMonster, near, [this](XGameObject& entity) {
            return !entity.IsDead() && (m_enemy == 0 || entity.ObjectId == m_enemy);
        });
    }
    void Strike() {
        if (XAutoFightManager::SP().IsAutoFight()) {
            m_enemy = XAutoFightManager::SP().FightMonsterID();
            if (!IsNearEnemies())
                return;
            WidgetDriver::Tap(automatic);
            m_strikes = true;
        }
        m_strikes = m_strikes && IsNearEnemies() && !Ask<bool>("QuestManager.IsDone()");
        if (!m_strikes)
            return;
        WidgetDriver::Press(attack);
        StepFor(1);
        WidgetDriver::Release();
    }

    // The finger is on its way to its button.
    void Wait() {
        constexpr int longest = 10; // seconds
        StepFor(1);
        ASSERT_LT(++m_dark, longest) << "the screen is dark: " << Situation();
    }

    static bool SeesWindow() {
        XUIManager& windows = XUIManager::SP();
        return std::ranges::any_of(windows.m_OpenUIList, [&](int window) {
            return windows.CheckPanelModel(window, UI_MODE_DYNAMIC) && windows.IsShow(window);
        });
    }

    void GoOn() {
        constexpr int patience = 6, longest = 20; // seconds without anything to see
        StepFor(1);
        bool isBusy = m_place != Player().Position() || m_struck != Player().LastSkillTime || WayIn::Sees("Progress");
        m_idle = isBusy ? 0 : m_idle + 1;
        ASSERT_LT(m_idle, longest) << "nothing leads on: " << Situation();
        bool isAsked = XUIManager::SP().IsShow(EUIPanel::eGuideUI) || Offer();
        if (m_idle == 0 || m_idle % patience != 0 || isAsked)
            return;
        if (SeesWindow())
            PressBack();
        else if (WayIn::Sees(quest))
            WidgetDriver::Tap(quest);
        else if (!XAutoFightManager::SP().IsAutoFight())
            WidgetDriver::Tap(automatic); // dungeons show no quests
    }

    Habit m_habit{};
    int m_idle = 0, m_dark = 0; // seconds
    Vector3 m_place{0};         // where he was a moment ago
    double m_struck = 0;        // when he had last struck by then
    int m_enemy = 0;            // of that kind; 0 is any
    bool m_strikes = false;
};

} // namespace client
