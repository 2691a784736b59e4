// Boards over heads, as they are packed.
#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/hud/boards/XMonsterHead.h"
#include "client/hud/boards/XNpcHead.h"
#include "client/hud/boards/XPlayerHead.h"
#include "client/hud/boards/XUTObjectHead.h"
#include "client/hud/HUDRoot.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XDBConfigManager.h"
#include "client/ui/widgets/MeshText.h"
#include "client/ui/widgets/UIFollowTarget.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/graphics/Display.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "tables/XCfgDialog.h"
#include "tests/client/presentation/Figures.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Counts the speeches that are reported as over. It hears only what happens after it was made, so
// it must exist before the speech ends.
class Listener : public Object {
public:
    Listener() { XEventManager::SP().AddHandler({this, &Listener::Hear}, {EEvent::StorySpeaking_Closed}); }
    void Hear(int, Arguments) { ++speechesOver; }
    int speechesOver = 0;
};

// Builds the least that boards need: a camera for the widgets, a main camera that looks at the
// world, and a HUDRoot below a UIRoot. Put then hangs packed boards there, each over a figure of
// its own.
class BoardsTest : public FiguresTest {
protected:
    BoardsTest() {
        // The tables are kept in singletons, so they are loaded only if the dialogs are still
        // empty. Loading reports its end through a callback, and frames must run until it comes.
        if (XCfgDialogMgr::SP().GetRowCount() == 0) {
            bool isLoaded = false;
            XDBConfigManager::SP().Init();
            AppLoader::LoadDBConfig([&](bool success) { isLoaded = success; });
            StepUntil([&] { return isLoaded; });
        }
        SceneObject* widgets = SceneObject::Make("widgets");
        widgets->AddComponent<UICamera>();
        // The mask lets this camera see the widgets' layer alone, while the eye's mask of 1 shows
        // only layer 0.
        widgets->GetComponent<Camera>()->layers = 1 << UICamera::layer;
        SceneObject* eye = SceneObject::Make("eye");
        eye->SetTag("MainCamera");
        eye->SetPosition({0, 10, -10});
        // From ten up and ten back, 45 degrees look straight at the origin. So a figure there is
        // in the middle of the screen, and the sign of its x tells on which side it stands.
        eye->SetEuler({45, 0, 0});
        eye->AddComponent<Camera>()->layers = 1;
        SceneObject* root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        hud = SceneObject::Make("HUDRoot", root);
        hud->SetLayer(UICamera::layer);
        hud->AddComponent<HUDRoot>();
    }

    // Over somebody who stands there, as avatars make them.
    template <class Board>
    Board& Put(int panel, const Vector3& place = Vector3(0)) {
        // The board and its follower are added to a copy, so the packed original can serve several
        // boards in one test.
        SceneObject* original =
            ResourceManager::LoadTemplate("uipanel/uipanel_" + std::to_string(panel), AssetLoadType::ALT_FOREVER);
        SceneObject* copy = ResourceManager::CloneTemplate(original);
        copy->SetParentKeepLocal(hud);
        auto* board = copy->AddComponent<Board>();
        auto* follower = copy->AddComponent<UIFollowTarget>();
        SceneObject* figure = SceneObject::Make("figure");
        figure->SetPosition(place);
        follower->target = figure;
        follower->SelfHead = board;
        // Init comes before SetVisible, as for a board out of its pool. Tests repeat the two to
        // hand a board to somebody else.
        board->Init();
        board->SetVisible(true);
        // The follower needs some frames to bring the board over its figure, and positions are
        // compared afterwards.
        StepFor(0.1);
        return *board;
    }
    template <class T>
    static T* Part(const XObjectHead& board, std::string_view path) {
        SceneObject* part = board.Owner().Find(path);
        // Null if either the part or its component is missing.
        return part ? part->GetComponent<T>() : nullptr;
    }
    static bool IsSeen(const XObjectHead& board, std::string_view path) {
        SceneObject* part = board.Owner().Find(path);
        // Asks only whether the object and those above it are active. A widget that is disabled or
        // fully transparent still counts as seen, so tests of such parts look at IsEnabled or
        // Alpha too.
        return part && part->IsActiveInTree();
    }
    // Of the rows above a player's name, from the lowest on; the name itself first.
    static std::vector<float> Rows(const XObjectHead& board) {
        std::vector<float> heights;
        for (const char* row :
             {"PlayerName", "BeyondMainUI/GuildTitle", "BeyondMainUI/AchieveName", "BeyondMainUI/Title"}) {
            // Hidden rows are left out, so the length of the result also tells how many rows are
            // shown. Heights are measured within the board, wherever it hangs.
            if (IsSeen(board, row))
                heights.push_back(board.Owner().PointToLocal(board.Owner().Find(row)->Position()).y);
        }
        return heights;
    }

    SceneObject* hud;
};

// --- Players ---

TEST_F(BoardsTest, TitlesStandAboveTheNameWithoutGaps) {
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    using enum HeadNameType;
    board.SetName("[FF0000]Ann", 7, 3);
    EXPECT_EQ(Part<Label>(board, "PlayerName")->PrintedSize().x,
              Part<Label>(board, "PlayerName")->Measure("[FF0000]Ann").x);
    // Read as mark-up, the colour code would vanish and leave only the width of "Ann".
    EXPECT_GT(Part<Label>(board, "PlayerName")->PrintedSize().x, 200) << "what players write is no mark-up";
    EXPECT_EQ(Rows(board).size(), 1u);

    board.SetTitle(enGuild, "Weavers");
    board.SetTitle(enAchieve, "258"); // 2 in its low byte
    board.SetTitle(enTitle, "1");
    std::vector<float> all = Rows(board);
    ASSERT_EQ(all.size(), 4u);
    EXPECT_TRUE(std::ranges::is_sorted(all));
    EXPECT_EQ(Part<Label>(board, "BeyondMainUI/AchieveName")->Text(), "Traveller");
    EXPECT_EQ(Part<Sprite>(board, "BeyondMainUI/Title")->PictureName(), "title_1");

    board.SetTitle(enGuild, "");
    std::vector<float> without = Rows(board);
    ASSERT_EQ(without.size(), 3u);
    EXPECT_EQ(without[1], all[1]) << "the next row comes down";
    // An unknown number leaves the row of the title as it is: name, achievement and title are
    // still three.
    board.SetTitle(enTitle, "99"); // the table lacks it
    EXPECT_EQ(Rows(board).size(), 3u);
    // Unlike an unknown number, an empty text, a zero and a word that is no number take a row
    // away.
    for (const char* none : {"", "0", "much"}) {
        board.SetTitle(enAchieve, none);
        board.SetTitle(enTitle, none);
        EXPECT_EQ(Rows(board).size(), 1u) << none;
    }
}

TEST_F(BoardsTest, TheNameMakesRoomForARankAndKeepsIt) {
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    board.SetName("Ann", 7, 3);
    const SceneObject& name = *board.Owner().Find("PlayerName");
    float middle = name.LocalPosition().x;
    board.SetTouxianName("2");
    float beside = name.LocalPosition().x;
    // The rank's picture stands beside the name, which moves to the right for it.
    EXPECT_GT(beside, middle);
    board.SetVipFlag(4);
    board.SetTouxianName("3");
    // A second rank only changes the picture. If the name were moved from where it is now and not
    // from its first place, it would wander further with each call.
    EXPECT_EQ(name.LocalPosition().x, beside);
    EXPECT_EQ(Part<Sprite>(board, "BeyondMainUI/Touxian")->PictureName(), "rank_3");
    // A rank that the table lacks takes the picture away, and the name goes back exactly to its
    // old place.
    board.SetTouxianName("99");
    EXPECT_EQ(name.LocalPosition().x, middle);
    EXPECT_FALSE(IsSeen(board, "BeyondMainUI/Touxian"));
}

TEST_F(BoardsTest, TitlesAreSeenOnlyWithTheName) {
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    // Lists the visible parts by the last piece of their paths. A part can be hidden by an
    // inactive object or by a disabled widget, so both are asked.
    auto seen = [&] {
        std::string all;
        for (const char* part : {"PlayerName", "BeyondMainUI/GuildTitle", "BeyondMainUI/AchieveName/star",
                                 "BeyondMainUI/Title", "BeyondMainUI/Touxian", "BeyondMainUI/mounttitle"}) {
            if (IsSeen(board, part) && Part<Widget>(board, part)->IsEnabled())
                all += std::string(part).substr(std::string(part).rfind('/') + 1) + " ";
        }
        return all;
    };
    board.SetName("Ann", 7, 3);
    board.SetTitle(HeadNameType::enGuild, "Weavers");
    board.SetTitle(HeadNameType::enAchieve, "2");
    board.SetTouxianName("2");
    EXPECT_EQ(seen(), "PlayerName GuildTitle star Touxian ");
    board.ShowName(false);
    // Everything goes with the name, also the star below the achievement's row.
    EXPECT_EQ(seen(), "");
    board.SetTitle(HeadNameType::enGuild, ""); // he leaves it meanwhile
    board.SetTitle(HeadNameType::enTitle, "1");
    board.SetMountTitle(1);
    // What is set while the name is hidden must not show by itself; it is kept until the name
    // returns.
    EXPECT_EQ(seen(), "");
    board.ShowName(true);
    // The guild that he left is gone, the title and the mount's title are new, and star and rank
    // have come back without being set again.
    EXPECT_EQ(seen(), "PlayerName star Title Touxian mounttitle ");
}

TEST_F(BoardsTest, ALevelUpShowsOnce) {
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    auto isShown = [&] { return IsSeen(board, "BeyondMainUI/levelup"); };
    board.ShowLevelUp();
    EXPECT_TRUE(board.ShowLvEffect());
    StepFor(0.3);
    EXPECT_TRUE(isShown());
    StepFor(0.2);
    // This second call comes 0.5 seconds after the first. The mark is still seen at 1.1 seconds
    // and gone at 1.4, which is 0.9 after this call.
    board.ShowLevelUp();
    StepFor(0.6);
    EXPECT_TRUE(isShown());
    StepFor(0.3);
    EXPECT_FALSE(isShown());
    // The flag must fall together with the picture.
    EXPECT_FALSE(board.ShowLvEffect());
}

TEST_F(BoardsTest, TheTeamIsMarkedOnlyOverThePlayersOwn) {
    XMainPlayer player;
    XPlayer other(7);
    XObjectManager::SP().SetMainPlayer(&player);
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    // The numbers must be equal and not 0, since 0 means no team: two players without one are not
    // together. The last case comes after a match and shows that the mark is taken away again.
    struct {
        int mine, his;
        bool isShown;
    } const cases[] = {{0, 0, false}, {3, 3, true}, {3, 4, false}, {0, 3, false}, {4, 4, true}, {0, 0, false}};
    for (const auto& [mine, his, isShown] : cases) {
        player.DynSet(EPD::PROP_ACTOR_TEAM_ID, mine);
        other.DynSet(EPD::PROP_ACTOR_TEAM_ID, his);
        // The board is given its player anew after each change, so that it compares the teams
        // again.
        board.SetXGameObject(other);
        EXPECT_EQ(IsSeen(board, "BeyondMainUI/teamIcon"), isShown) << mine << " and " << his;
    }
}

// All that stands beside his name follows it, and must come to rest.
TEST_F(BoardsTest, ABoardThatRestsIsNotDrawnAnew) {
    // Without an open display nothing would be drawn, and the count below would be 0 for the wrong
    // reason.
    Display::Open(DisplayMode::Offscreen);
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead, {1.3f, 0, 0.7f});
    board.SetName("Ann", 7, 3);
    board.SetTouxianName("2");
    board.SetTitle(HeadNameType::enAchieve, "2");
    board.SetMountTitle(1);
    board.SetVest(true);
    // Time for the parts to find their places beside the name. After that, a part that still moved
    // would make the panel fill its draw calls again.
    StepFor(0.5);
    EXPECT_EQ(Panel::FilledCalls(), 0);
    Display::Close();
}

// --- Fighters ---

TEST_F(BoardsTest, TheBarShowsTheShareOfLifeThatIsLeft) {
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead);
    auto* bar = Part<ProgressBar>(board, "xietiaotexiao1");
    // Life above its maximum and a maximum of 0 are not taken over, so the second and third cases
    // keep the 0.5 of the first. The last one needs more than 32 bits.
    struct {
        int64_t hp, most;
        float share;
    } const cases[] = {{50, 100, 0.5f}, {150, 100, 0.5f}, {5, 0, 0.5f}, {0, 100, 0}, {1LL << 40, 1LL << 41, 0.5f}};
    for (const auto& [hp, most, share] : cases) {
        board.SetHp(hp, most);
        EXPECT_EQ(bar->Value(), share) << hp << " of " << most;
    }
    // Setting the life doesn't show the bar; only ShowBlood does.
    EXPECT_FALSE(IsSeen(board, "xietiaotexiao1"));
    board.ShowBlood(true);
    EXPECT_TRUE(IsSeen(board, "xietiaotexiao1"));
    board.SetVisible(false);
    // The wish to show the bar is remembered while the board is hidden and takes effect once it is
    // visible again.
    board.ShowBlood(false);
    board.ShowBlood(true);
    EXPECT_FALSE(IsSeen(board, "xietiaotexiao1")) << "nothing hangs in the air where nobody is seen";
    board.SetVisible(true);
    EXPECT_TRUE(IsSeen(board, "xietiaotexiao1"));
    EXPECT_FALSE(IsSeen(board, "MonsterFlyStringNormal"));
}

TEST_F(BoardsTest, TheBarIsAsLongAsTheNameOnItAndNeverShort) {
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead);
    auto* life = Part<Widget>(board, "xietiaotexiao1/Foreground");
    auto* text = Part<Label>(board, "xietiaotexiao1/Foreground/monsterInfo");
    // Taken before any name is set, as the length below which the bar must not fall.
    int usual = life->Width();
    board.SetName("Vhal, Lord of the Crypt and of all Below", 7, 30);
    EXPECT_GT(text->Width(), usual);
    EXPECT_GT(life->Width(), text->Width());
    // A new share of life must not bring the bar back to its usual length under a long name.
    board.SetHp(1, 2);
    EXPECT_GT(life->Width(), text->Width());
    board.SetName("Rat", 7, 3);
    // The bar shrinks again for a short name, but only to its usual length and not to that of
    // "Rat".
    EXPECT_EQ(life->Width(), usual);
}

TEST_F(BoardsTest, BracketsStandAroundWhomScriptsChoose) {
    XPlayer player(7);
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead, {3, 0, 0});
    auto isShown = [&] { return IsSeen(board, "grid"); };
    board.SetSelectUI(&player, true);
    // The player's LoadDone isn't set yet, so there is nobody to put brackets around, and the call
    // has no effect.
    EXPECT_FALSE(isShown()) << "he can't be seen";
    player.LoadDone = true;
    player.SetPosition({3, 0, 0});
    board.SetSelectUI(&player, true);
    EXPECT_TRUE(isShown());
    // The brackets are placed by the chosen player's position on the screen.
    EXPECT_NEAR(board.Owner().Find("grid")->Position().x, HUDRoot::OnScreen({3, 0, 0}).x, 1e-4);
    board.SetVisible(false);
    EXPECT_FALSE(isShown());
    board.SetVisible(true);
    // Hiding the board doesn't end the choice, so the brackets return with it.
    EXPECT_TRUE(isShown());
    board.SetSelectUI(&player, false);
    EXPECT_FALSE(isShown());
}

TEST_F(BoardsTest, ScriptsTellOfFightingAndMining) {
    auto& player = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    auto& monster = Put<XMonsterHead>(EUIPanel::eMonsterHead);
    // Beginning with false checks that switching off what was never on does no harm; the last
    // round checks that the signs go away again.
    for (bool isShown : {false, true, false}) {
        player.SetAutoFight(isShown);
        monster.SetDigStateEffect(isShown);
        EXPECT_EQ(IsSeen(player, "BeyondMainUI/AutoFight"), isShown);
        EXPECT_EQ(IsSeen(monster, "MiningState"), isShown);
    }
    monster.SetDigStateEffect(true);
    // Init clears what the former owner left on the board, as it may come out of a pool.
    monster.Init();
    monster.SetVisible(true);
    EXPECT_FALSE(IsSeen(monster, "MiningState")) << "it stands over somebody else now";
}

// 30 blows to the left and to the right: out of one pool, in turn.
TEST_F(BoardsTest, NumbersBeginAtTheirMonsterAndFlyOffToItsSide) {
    using enum MonsterFlyStringType;
    const Vector3 places[] = {{-4, 0, 0}, {4, 0, 0}};
    XFightCharHead* boards[] = {&Put<XMonsterHead>(EUIPanel::eMonsterHead, places[0]),
                                &Put<XMonsterHead>(EUIPanel::eMonsterHead, places[1])};
    auto& player = Put<XPlayerHead>(EUIPanel::ePlayerHead, {2, 0, 0});
    std::vector<float> sizes;
    // Even blows go to the left and odd ones to the right, so each number that is used again has
    // to change its side and forget its last flight.
    for (int blow = 0; blow < 60; ++blow) {
        int side = blow % 2;
        // Blows 9, 19 and so on come from the player's board at x = 2. They are odd, so their
        // number must begin at the right monster's place, which is handed over, and not at the
        // board.
        XFightCharHead& board = blow % 10 == 9 ? player : *boards[side]; // the same pools
        board.MonsterFlyString(blow % 3 == 0 ? eCritial : eLostHp, "-1", places[side]);
        // The number before has gone back to its pool by the end of each round, so the only child
        // is the one just made.
        ASSERT_EQ(HUDRoot::FlyRoot->ChildCount(), 1);
        const SceneObject& number = *HUDRoot::FlyRoot->Child(0);
        Vector3 start = number.Position(), monster = HUDRoot::OnScreen(places[side]);
        EXPECT_NEAR(start.x, monster.x, 1e-4);
        EXPECT_NEAR(start.y, monster.y, 1e-4);
        StepFor(0.5);
        // The way it has flown has the same sign as the monster's place on the screen: to the left
        // of the middle it flies left, to the right it flies right.
        EXPECT_GT((number.Position().x - start.x) * monster.x, 0) << "blow " << blow;
        // Every third blow is a critical one and is left out, so that only numbers of one kind are
        // compared.
        if (blow % 3 != 0)
            sizes.push_back(number.WorldScale().x);
        EXPECT_TRUE(StepUntil([] { return HUDRoot::FlyRoot->ChildCount() == 0; }));
    }
    // Half a second into the flight all must be equally large. A number that kept its scale from
    // an earlier flight would differ.
    EXPECT_THAT(sizes, testing::Each(testing::FloatNear(sizes[0], 1e-5f)));
}

TEST_F(BoardsTest, NumbersOfTheBoardBearTheDigitsOfTheirKind) {
    auto& board = Put<XPlayerHead>(EUIPanel::ePlayerHead);
    // The newest number is the last child, as those before it may still be flying. Its kind of
    // digits is put in front of its text.
    auto last = [] {
        const SceneObject& numbers = *HUDRoot::FlyRoot;
        auto* glyphs = numbers.Child(numbers.ChildCount() - 1)->GetComponent<MeshText>();
        return glyphs->TextType() + " " + glyphs->Text();
    };
    board.FlyString(EFlyStringType::eAddHp, "+12");
    EXPECT_EQ(last(), "h +12");
    board.FlyString(EFlyStringType::eLostHp, "-3");
    EXPECT_EQ(last(), "c -3");
    board.FlyCriticalBit(1234, true);
    // The flag chooses the sign before the digits: a tilde for true, an exclamation mark for
    // false.
    EXPECT_EQ(last(), "c ~1234");
    board.FlyCriticalBit(1234, false);
    EXPECT_EQ(last(), "c !1234");
    board.FlyCriticalBit2(-56, true);
    // The minus of -56 is dropped.
    EXPECT_EQ(last(), "n !56");
    int count = HUDRoot::FlyRoot->ChildCount();
    board.FlyString(EFlyStringType::eCritial, "5"); // there is no sample of that kind
    EXPECT_EQ(HUDRoot::FlyRoot->ChildCount(), count);
}

TEST_F(BoardsTest, MarksBeginAtTheHeightOfTheBlow) {
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead, {3, 0, 0});
    const SceneObject& mark = *board.Owner().Find("Dodge");
    // The blow lands two units above the figure's feet. The mark takes over only its height on the
    // screen and keeps its own x.
    const Vector3 before = mark.LocalPosition(), blow(3, 2, 0);
    // The second round shows that the height is set and not added to the last one.
    for (int time : {1, 2}) {
        board.SetDropHpHeight(blow);
        StepFor(0.1);
        EXPECT_EQ(mark.LocalPosition().x, before.x) << time;
        EXPECT_NEAR(mark.Position().y, HUDRoot::OnScreen(blow).y, 1e-4) << time;
    }
    // A zero vector means no blow: the mark stays where it was.
    board.SetDropHpHeight(Vector3(0));
    StepFor(0.1);
    EXPECT_NEAR(mark.Position().y, HUDRoot::OnScreen(blow).y, 1e-4);
}

// --- Monsters ---

TEST_F(BoardsTest, WhoComesAfterAMonsterOnItsBoardIsSilent) {
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead);
    Listener listener;
    // The bubble and the words in it are separate objects and must come and go together.
    auto isTalking = [&] { return IsSeen(board, "Talk") && IsSeen(board, "TalkMessage"); };
    board.SetName("Bandit Scout", 7, 14);
    // The level, 14, is added to the name in brackets.
    EXPECT_EQ(Part<Label>(board, "xietiaotexiao1/Foreground/monsterInfo")->Text(), "Bandit Scout[14]");
    board.SetTalk("Your coins, or");
    board.SetSpeaking(2);
    StepFor(2);
    EXPECT_TRUE(isTalking());
    // At 0 life the monster falls silent, but the end of its speech isn't reported yet.
    board.SetHp(0, 100);
    EXPECT_FALSE(isTalking());
    EXPECT_EQ(listener.speechesOver, 0);
    // A board that is put away with a speech still open reports its end now; a story that waits
    // for it would otherwise never go on.
    board.Owner().SetActive(false); // into its pool
    EXPECT_EQ(listener.speechesOver, 1);

    // The same steps as for a board that comes out of its pool. Neither words nor name of the
    // former owner may be left.
    board.Owner().SetActive(true);
    board.Init();
    board.SetVisible(true);
    EXPECT_FALSE(isTalking() || IsSeen(board, "SpeakingMessage"));
    EXPECT_EQ(Part<Label>(board, "MonsterName")->Text(), "");
    board.SetTalk("Who was that, and what has he done with all of my boots?");
    int widest = Part<Label>(board, "TalkMessage")->Width();
    board.SetTalk("Who was that?");
    EXPECT_LT(Part<Label>(board, "TalkMessage")->Width(), widest) << "its bubble is no larger than the words";
    // Words of SetTalk last about three seconds. The next ones come after two, and being there 2.8
    // seconds later shows that the time begins anew with them.
    StepFor(2);
    EXPECT_TRUE(isTalking());
    board.SetTalk("Never mind.");
    StepFor(2.8);
    EXPECT_TRUE(isTalking()) << "what he says later stays as long";
    StepFor(0.4);
    EXPECT_FALSE(isTalking());
    // Only speeches of SetSpeaking are reported; words of SetTalk end without an event.
    EXPECT_EQ(listener.speechesOver, 1);
}

TEST_F(BoardsTest, ASpeechStaysAsLongAsItsLineSays) {
    auto& board = Put<XMonsterHead>(EUIPanel::eMonsterHead);
    Listener listener;
    auto isShown = [&] { return IsSeen(board, "SpeakingMessage"); };
    board.SetSpeaking(1);
    StepFor(2);
    // The second speech replaces the first before it has ended. The time runs anew, and the two
    // bring only one event, at the end of the second.
    board.SetSpeaking(2);
    StepFor(2.8);
    EXPECT_TRUE(isShown());
    EXPECT_EQ(listener.speechesOver, 0);
    StepFor(0.4);
    EXPECT_FALSE(isShown());
    EXPECT_EQ(listener.speechesOver, 1);
    // Without a line there is nothing to show or to wait for, so the end is reported within the
    // call.
    board.SetSpeaking(9999); // no such line: a story goes on at once
    EXPECT_FALSE(isShown());
    EXPECT_EQ(listener.speechesOver, 2);
}

// --- People ---

TEST_F(BoardsTest, PeopleBearThePictureOfTheirTitleInTheirName) {
    auto& board = Put<XNpcHead>(EUIPanel::eNpcHead);
    auto* title = Part<Sprite>(board, "Title");
    // The name ends at the first @, and of several pictures the last one counts.
    board.SetName("Rowan@title_2@title_1", 7, 0);
    EXPECT_EQ(Part<Label>(board, "Name")->Text(), "Rowan");
    EXPECT_EQ(title->PictureName(), "title_1");
    EXPECT_EQ(title->Alpha(), 1);
    board.SetName("Rowan", 7, 0);
    // The picture is taken away by making it transparent, not by switching off its object, so
    // IsSeen would not tell the difference.
    EXPECT_EQ(title->Alpha(), 0);
    board.SetNpcHead("loot");
    EXPECT_EQ(Part<Sprite>(board, "Sprite")->Width(), 28);
    board.SetNpcHead("");
    EXPECT_EQ(Part<Sprite>(board, "Sprite")->Alpha(), 0);
}

} // namespace

} // namespace client
