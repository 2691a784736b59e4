/*
 * Shows the things that GuildManager lists as fit for giving in a scrolling grid, and gives them
 * all away by one button after a question. GuildManager holds that list and FillCell reads it by
 * place, so refreshStartView and OnPackChange call SetGuildList before they touch m_lines. The
 * button's path runs from AskToGiveAll through the player's answer to Give. refreshStartView
 * starts listening to changes of the pack and Hide stops it.
 */
#include "client/features/guild/warehouse/XPack.h"

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Notices.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/BagSlots.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

enum Text {
    ruleText = 8047,
    giveAllText = 8049,
    nothingText = 3319,
    questionText = 3320,
    firstQuality = 12734,
    levelSuffix = 13163,
    packText = 13275
};

// Qualities 0 to 4 have their names in the texts 12734 to 12738, one after the other from
// firstQuality.
constexpr int lastNamedQuality = 4;
constexpr int redrawPause = 1; // frames: a gift changes the bag once for each thing

} // namespace

void XPack::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"donate-btn/Label", giveAllText}, {"BagLabel", packText}});
    Write(root, "tipLabel", RuleText());
    OnTap(donateBtn, {this, &XPack::AskToGiveAll});
    FillFirstLine(m_list.Get());
    auto make = [](SceneObject& line, int column) -> std::unique_ptr<XBaseActionIcon> {
        return MakeSlot<XBagActionIcon>(*line.Find("cell" + std::to_string(column)));
    };
    m_lines.Create(m_list.Get(), slotsInLine, make,
                   [this](XBaseActionIcon& cell, int place) { FillCell(cell, place); });
}

void XPack::refreshStartView() {
    switchState(GuildStoreState::normal);
    GuildManager::SP().SetGuildList();
    m_lines.ResetScroll();
    XEventManager::SP().AddDelayHandler({this, &XPack::OnPackChange}, EEvent::GuildPackUpdate, redrawPause);
}

void XPack::Hide() {
    XEventManager::SP().DelHandler({this, &XPack::OnPackChange}, EEvent::GuildPackUpdate);
}

// XStore::SwitchBoth calls this too, so the button is gone while things in the warehouse are being
// chosen for destruction.
void XPack::switchState(GuildStoreState state) {
    SetShown(donateBtn, state == GuildStoreState::normal);
}

void XPack::OnPackChange(int, Arguments) {
    GuildManager::SP().SetGuildList();
    m_lines.Refresh();
}

void XPack::FillCell(XBaseActionIcon& cell, int place) {
    IndexItem entry = GuildManager::SP().GetPackData(place);
    ShowThing(cell, entry.userItem, ActionIcon_Type::ActionIcon_Bag, entry.bagIndex);
    cell.ShowUnOpen(place < OwnItems().GetFullSpaceCount(XItemManager::Bag));
}

// Only what was counted: he may pick up more before he answers.
void XPack::AskToGiveAll(SceneObject*) {
    std::vector<uint64_t> things;
    for (const IndexItem& entry : GuildManager::SP().GetPackDataDic())
        things.push_back(entry.userItem->series);
    if (things.empty()) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, nothingText);
        return;
    }
    // The answer comes after this method has returned, so the lambda holds its own copy of the
    // series numbers.
    AskPlayer(XStringManager::SP().Format(questionText, things.size()), {this, [this, things] { Give(things); }});
}

void XPack::Give(const std::vector<uint64_t>& things) {
    std::vector<CGuildSaveItemToGuildDepot::data_t> given;
    for (uint64_t series : things)
        given.push_back({series});
    GuildFunction::SaveItemToGuildDepot(0, 0, given);
    // The list is cleared as soon as the request is out, without waiting for an answer, and the
    // slots are drawn after that. The next OnPackChange calls SetGuildList again.
    GuildManager::SP().ClearPackDic();
    m_lines.Refresh();
}

// In the colour of the quality from which on the guild takes things.
std::string XPack::RuleText() {
    std::optional<GuildManager::Floor> floor = GuildManager::GivenFloor();
    if (!floor)
        return {};
    const XStringManager& texts = XStringManager::SP();
    std::string quality;
    // The range check also guards the index into Quality_Color. Quality 3 with level 60 gives
    // colour 3, "60", the level suffix, text 12737 and the closing "[-]". A quality outside 0 to 4
    // puts an empty string into the rule.
    if (floor->quality >= 0 && floor->quality <= lastNamedQuality)
        quality = XGameColorDefine::Quality_Color[static_cast<size_t>(floor->quality)] +
                  std::to_string(floor->equipLevel) + std::string(texts.GetString(levelSuffix)) +
                  std::string(texts.GetString(firstQuality + floor->quality)) + "[-]";
    return texts.Format(ruleText, quality);
}

DESCRIBE(XPack) {
    CHILD(m_list).At("ItemPanel/panel");
    CHILD(donateBtn).At("donate-btn");
}

} // namespace client
