/*
 * Fills dialog answers, as a button and as a link, and taps them. SetData stores the words and
 * what is to be sent; the tap then sends an event whose first argument the fixture records.
 */
#include "client/features/quests/NpcAnswers.h"

#include "client/core/XEventManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/TouchListener.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class NpcAnswers : public testing::Test {
protected:
    NpcAnswers() {
        XEventManager::SP().AddHandler([this](int, Arguments args) { sent.push_back(args[0].ToText()); },
                                       {EEvent::NpcDialog_Send});
    }

    CleanWorld world;
    SceneObject* object = SceneObject::Make("answer");
    std::vector<std::string> sent;
};

TEST_F(NpcAnswers, AButtonFilledTwiceSendsOnce) {
    SceneObject* child = SceneObject::Make("Label");
    child->SetParentKeepLocal(object);
    auto* label = child->AddComponent<Label>();
    auto* button = object->AddComponent<XNpcBtnItem>();
    // The second filling must replace the first. If each one added its own tap handler, the list
    // would hold two entries.
    button->SetData("Gladly", "yes");
    button->SetData("Not now", "no");
    TouchListener::Of(*object).OnClick();
    EXPECT_EQ(sent, std::vector<std::string>{"no"});
    EXPECT_EQ(label->Text(), "Not now");
    EXPECT_EQ(button->BtnLabeltext, "Not now");
}

TEST_F(NpcAnswers, ALinkCanBeTappedAroundItsWords) {
    auto* label = object->AddComponent<Label>();
    auto* area = object->AddComponent<BoxCollider>();
    object->AddComponent<XNpcLinkItem>()->SetData("the old mill", "mill");
    EXPECT_EQ(label->Text(), "[u]the old mill[-]");
    // The area follows the label's size after the text is set, with 10 more in width and 2 in
    // height, so a longer text needs a new size.
    EXPECT_EQ(area->Size(), Vector3(label->Width() + 10, label->Height() + 2, 0));
    TouchListener::Of(*object).OnClick();
    EXPECT_EQ(sent, std::vector<std::string>{"mill"});
}

} // namespace

} // namespace client
