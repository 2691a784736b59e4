// What players and servers say, laid out in the strip and in the chat window, and all that can be tapped in it.
#include "client/core/Singleton.h"
#include "client/features/chat/text/FaceLabel.h"
#include "client/features/chat/text/UIRichText.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/UIRoot.h"
#include "tests/client/features/chat/text/ChatLists.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

namespace {

using namespace client;

// Adds four messages to a list: for each of two channels, the words as a line from Bob and the
// words bare. The strip takes them under ciChannelMax, the window under their own channel, and the
// rising time keeps them in order.
void ShowInList(SceneObject& root, ChatPanelType type, const std::string& words) {
    ChatPanel& panel = ChatLists::Make(root, type);
    bool isStrip = type == ChatPanelType::UI;
    int64_t time = 0;
    for (ChatType channel : {ChatType::ciChannelWorld, ChatType::ciChannelSystem}) {
        for (const std::string& line : {ChatLists::Line("Bob", words), words}) {
            auto message = std::make_shared<ChatVo>();
            message->Type = channel;
            panel.Add(line, "[ffffff]", isStrip ? ChatType::ciChannelMax : channel, ++time, 0, 0, message);
        }
    }
}

// Sends the text through two other ways of layout: UIRichText, whose parts are set before it gets
// any text, and a label with a FaceLabel.
void ShowWithTags(SceneObject& root, const std::string& text) {
    SceneObject* object = SceneObject::Make("tags", &root);
    auto* tags = object->AddComponent<UIRichText>();
    tags->contentGo = SceneObject::Make("content", object);
    tags->labelTrans = &SceneObject::Make("text", object)->AddComponent<Label>()->Owner();
    tags->spriteTrans = &SceneObject::Make("picture", object)->AddComponent<Sprite>()->Owner();
    tags->MaxLineWidth = 300;
    tags->SetText(text);
    // The input is both the pattern and one of the values put into it, so a placeholder can bring
    // in text that holds placeholders itself.
    tags->fillCharacter({"one", text}, text);

    auto* label = SceneObject::Make("MyMsgLabel", &root)->AddComponent<Label>();
    label->SetText(text);
    // Added after the text is set, so the label already holds it when the component starts.
    label->Owner().AddComponent<FaceLabel>();
}

// Goes down the whole tree and clicks both kinds of link, each where an object has one.
void TapAll(const SceneObject& object) {
    if (auto* link = object.GetComponent<RichTextClickEvent>())
        link->OnClick();
    if (auto* tag = object.GetComponent<UIRichTextClick>())
        tag->OnClick();
    for (const SceneObject* child : object.Children())
        TapAll(*child);
}

} // namespace

// Each seed shows other markup: links, sound, colours with a line break, the *# #* commands, a %
// number, and numbered placeholders with tags.
std::vector<std::string> Seeds() {
    return {"hi [kmg@1400.14000005.22.22] you[link@5.x]",
            "[sound@3.5.http://a.b/c.amr]",
            "[ff0000]red [0000ff80]blue[-][-] one\ntwo, quite a long way to go from here, dear friends",
            "*#sprite=14000005&1400#**#select=Gift###3###@OpenWindow\\Winid=5102#*",
            "*#HyperlinksSprite=yuying&1806,3.5,http://a/b,c#**#%%%#*",
            "*#select=Ann###1###@actorHandle=12\\actorName=Ann#*hello",
            "Hello %14000005 you",
            "{0} Bring <sprite=plain,20,60>to <labelclick=Mira,7,8>."};
}

// Runs many times in one process, so nothing may stay behind for the next input.
void Read(std::span<const uint8_t> input) {
    std::string text(Text(input));
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    root->AddComponent<Panel>();
    ShowInList(*root, ChatPanelType::UI, text);
    ShowInList(*root, ChatPanelType::Windows, text);
    ShowWithTags(*root, text);
    // Gives the new components a frame before their links are looked for and tapped.
    Frame::Step(0.05);
    TapAll(*root);
    // The scene goes first and gets one more frame while the managers still exist; only then are
    // they destroyed and the frame state reset.
    Scene::Clear();
    Frame::Step(0);
    Managers::DestroyAll();
    Frame::Reset();
}

} // namespace fuzz
