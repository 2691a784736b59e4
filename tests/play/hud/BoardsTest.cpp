// What stands over the heads of those who are around, and flies off there.
#include "client/hud/HUDRoot.h"
#include "client/tables/XStringManager.h"
#include "client/ui/widgets/MeshText.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/Panel.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks the boards over the heads of players, monsters and others, and the numbers that fly off
// there. Commands bring somebody into the world or change him, and the tests wait until the text
// on his board or the flying number says so. A board may come later than its owner, so a missing
// one reads as an empty name.
std::string NameOver(const XGameObject& entity) {
    const XObjectHead* head = entity.Head();
    return head && head->HeadName ? head->HeadName->Text() : "";
}

TEST_F(Play, EverybodysNameStandsOverHisHeadBehindTheMainScreen) {
    Enter("ada");
    const XMainPlayer& player = *XMainPlayer::Get();
    // Looks at the live list on each try, so whoever arrives meanwhile counts too. The check for
    // an empty list is needed because a condition on all of nobody is true.
    auto awaitNames = [](tagEntityType kind) {
        const XObjectManager::Bucket& all = XObjectManager::SP().GetEntityList(kind);
        WayIn::Await("their names", [&] {
            return !all.empty() && std::ranges::all_of(all, [](const auto& one) {
                return NameOver(*one.second) == one.second->Name();
            });
        });
    };
    awaitNames(tagEntityType::enNpc);
    Run("spawn 101");
    awaitNames(tagEntityType::enMonster);
    Run("bots 8"); // they soon kill it
    awaitNames(tagEntityType::enActor);
    EXPECT_EQ(NameOver(player), player.Name());
    EXPECT_LT(player.Head()->Owner().GetComponentAbove<Panel>()->BlockOrder(), 0);
}

TEST_F(Play, QuestsPutALineOverThePlayersHead) {
    constexpr int line = 13536;
    Enter("ada");
    WayIn::Await("his board", [] { return XMainPlayer::Get()->Head() != nullptr; });
    // Replaces two script functions, so that quests report a state and name the line to show. This
    // has to come before the new level, so that what the level sets off meets the replacements.
    ScriptRuntime::Current()->Run(fmt::format("function QuestManager.CGetQuestState() return true end "
                                              "function QuestManager.CGetQuestStateIndex() return {} end",
                                              line));
    Run("level 5");
    auto texts = [] {
        std::vector<std::string> all;
        for (const Label* label : XMainPlayer::Get()->Head()->Owner().GetComponentsBelow<Label>())
            all.push_back(label->Text());
        return all;
    };
    WayIn::Await("the line", [&] { return std::ranges::count(texts(), XStringManager::SP().GetString(line)) > 0; });
}

TEST_F(Play, WhatABlowCostsThePlayerFliesOffHim) {
    Enter("ada");
    WayIn::Await("his board", [] { return XMainPlayer::Get()->Head() != nullptr; });
    auto text = [] {
        SceneObject* number = HUDRoot::FlyRoot->Child(0);
        return number ? number->GetComponent<MeshText>()->Text() : "";
    };
    std::string name = XMainPlayer::Get()->Name();
    Run("hurt " + name + " 7");
    WayIn::Await("the number", [&] { return text() == "-7"; });
    // The old number has to be gone first, since the text is always read from the first child.
    WayIn::Await("its end", [&] { return text().empty(); });
    // A negative wound heals: 7 shows as -7, and -5 as +5.
    Run("hurt " + name + " -5");
    WayIn::Await("the healing", [&] { return text() == "+5"; });
}

} // namespace

} // namespace client
