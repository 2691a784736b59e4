// From the first word to the end of the Sunken Crypt, as strangers play: they tap where the finger points, answer what
// they are asked, and otherwise tap the quest on their screen.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/ask/Places.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

struct Habit {
    const char* name;
    int vocation;
    bool strikesByHand; // else automatic combat does it
    double pace;        // seconds until he has read what he sees
};
void PrintTo(const Habit& habit, std::ostream* stream) { // else the test's name holds its bytes
    *stream << habit.name;
}

constexpr const char *finger = "GuideUI/click/Sprite", *announcement = "FunctionOpenUI/bg",
                     *answer = "NpcDialog/Buttons/XNpcBtnItem3", *yes = "MessageBox/panel/confirmbtn",
                     *thanks = "Unpacked/panel/Take", *wayIn = "Dungeons/Enter", *quest = "QuestList/Quest",
                     *attack = "SkillUI/skill/commonattack", *automatic = "SkillUI/autofight";

class Newcomer : public Play, public testing::WithParamInterface<Habit> {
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

    void Begin(int vocation) {
        Run("quests on");
        WayIn::SignIn("ada");
        Tap(fmt::format("CreateCharacterPanel/CreateCharacterUI/{}", vocation - 1));
        StepFor(0.5);
        WayIn::EnterWorld();
        ASSERT_EQ(Player().Vocation, vocation);
    }

    // What asks for a tap; none when nothing does.
    static const char* Offer() {
        if (XUIManager::SP().IsShow(EUIPanel::eGuideUI))
            return WidgetDriver::IsVisible("GuideUI/arrow") ? finger : nullptr;
        for (const char* button : {announcement, yes, answer, thanks, wayIn}) {
            if (WayIn::Sees(button))
                return button;
        }
        return nullptr;
    }

    // He reads, and taps what is still there. Meanwhile at most a blow lands that was already on its way.
    void Read() {
        constexpr double onItsWay = 1.6;
        double first = std::min(GetParam().pace, onItsWay);
        StepFor(first);
        int64_t health = Player().Hp();
        constexpr double frame = 0.1; // longer than usual, since nothing moves
        for (double left = GetParam().pace - first; left > 0; left -= frame) {
            Frame::Step(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for what workers bring
        }
        EXPECT_GE(Player().Hp(), health) << "he is hurt while he reads: " << Situation();
        if (const char* button = Offer())
            WidgetDriver::Tap(button);
        m_idle = 0;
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
        ASSERT_LT(++m_idle, longest) << "the screen is dark: " << Situation();
    }

    void GoOn() {
        constexpr int patience = 6, longest = 20; // seconds without anything to see
        StepFor(1);
        bool isBusy = m_place != Player().Position() || m_struck != Player().LastSkillTime || WayIn::Sees("Progress");
        m_idle = isBusy ? 0 : m_idle + 1;
        ASSERT_LT(m_idle, longest) << "nothing leads on: " << Situation();
        bool isAsked = XUIManager::SP().IsShow(EUIPanel::eGuideUI) || Offer();
        if (m_idle > 0 && m_idle % patience == 0 && !isAsked)
            WidgetDriver::Tap(quest);
    }

    void Live() {
        if (ask::isLoadingScene())
            return StepFor(0.5);
        ASSERT_FALSE(Player().IsDead() && LastQuest() < beforeCrypt) << Situation();
        if (Offer())
            return Read();
        if (XUIManager::SP().IsShow(EUIPanel::eGuideUI))
            return Wait();
        m_place = Player().Position();
        m_struck = Player().LastSkillTime;
        if (GetParam().strikesByHand)
            Strike();
        GoOn();
    }

    static constexpr int beforeCrypt = 3012;

    int m_idle = 0;
    Vector3 m_place{0};  // where he was a moment ago
    double m_struck = 0; // when he had last struck by then
    int m_enemy = 0;     // of that kind; 0 is any
    bool m_strikes = false;
};

TEST_P(Newcomer, PlaysFromElderRowanToTheEndOfTheCrypt) {
    constexpr int weapon = 1, firstHerbs = 3003, crypt = 3013;
    ASSERT_NO_FATAL_FAILURE(Begin(GetParam().vocation));
    for (int done = 0; done < crypt;) {
        ASSERT_NO_FATAL_FAILURE(Live());
        // In the crypt he may meet one of its lords before its captain. He can go on from there, too.
        if (Player().IsDead() && LastQuest() >= beforeCrypt)
            return WayIn::Await("a way to get up", [] { return WayIn::Sees("ReliveUI/anniuhong"); });
        if (LastQuest() == done)
            continue;
        done = LastQuest();
        EXPECT_GT(Player().Level(), done - 3000);
        EXPECT_TRUE(done < firstHerbs || Things().GetEquipByType(weapon)) << "he has no weapon on";
    }
}

INSTANTIATE_TEST_SUITE_P(Strangers, Newcomer,
                         testing::Values(Habit{"WarriorQuick", 1, false, 1}, Habit{"MageReads", 2, false, 4},
                                         Habit{"ArcherSlow", 3, false, 15}, Habit{"WarriorByHandReads", 1, true, 4},
                                         Habit{"MageByHandSlow", 2, true, 15}, Habit{"ArcherByHandQuick", 3, true, 1}),
                         [](const auto& info) { return info.param.name; });

} // namespace

} // namespace client
