// The lists of the chat as its windows have them, with plain letters: for the strip 230 wide, for the window 600, at
// half size.
#pragma once

#include "client/features/chat/text/ChatPanel.h"
#include "client/features/chat/text/RichTextProcessing.h"
#include "client/ui/widgets/ChatGrid.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

// Builds the tree of objects a ChatPanel works on and turns its rows back into text for
// comparison. Make hangs a clipped scroll view with its grid, one row, a voice signal and a scroll
// bar under a single Content object, and sets the panel up last. Strip and window share that tree;
// the window has bigger letters at half scale and more parts for the sender. Line writes a message
// as mark-up, and Read gives what a finished row shows, so a test can put in the one and check the
// other.
class ChatLists {
public:
    static ChatPanel& Make(SceneObject& parent, ChatPanelType type) {
        bool isWindow = type == ChatPanelType::Windows;
        SceneObject* content = SceneObject::Make("Content", &parent);
        SceneObject* view = SceneObject::Make("ScrollView", content);
        auto* area = view->AddComponent<Panel>();
        area->SetClips(true);
        area->SetClipRectangle({0, 0}, {600, 400});
        view->AddComponent<ScrollView>()->startCorner = {0, 0};
        SceneObject::Make("ChatGrid", view)->AddComponent<ChatGrid>();

        SceneObject* row = SceneObject::Make("ChatItem", content);
        Add<Widget>("back", row)->SetSize(500, 30);
        Add<Sprite>("face", row);
        auto* label = Add<Label>("label", row);
        label->SetPivot({0, 0.5f});
        label->SetFontSize(isWindow ? 44 : 20);
        label->SetSize(isWindow ? 600 : 230, 20);
        if (isWindow) {
            // At half scale the 44 of the font and the 600 of the width count as 22 and 300 in the
            // row.
            label->Owner().SetLocalScale(Vector3(0.5f));
            // The empty owner gives HeadSprite, ChatType and MsgBg, the other one OwnHeadSprite,
            // OwnChatType and OwnMsgBg. PlayerName hangs under ChatType, so it can only be added
            // after this loop.
            for (std::string owner : {"", "Own"}) {
                Sprite* head = Add<Sprite>(owner + "HeadSprite", row);
                head->Owner().AddComponent<BoxCollider>()->SetSize({60, 60, 0});
                Add<Label>("Label", &head->Owner());
                Add<Sprite>(owner + "ChatType", row);
                Add<Sprite>(owner + "MsgBg", row);
            }
            Add<Label>("PlayerName", row->Find("ChatType"));
            Add<Label>("PlayerOwnName", row);
        }
        SceneObject* voice = SceneObject::Make("VoiceSignal", content);
        SceneObject::Make("Tween", voice);
        Add<Label>("TimeLabel", voice);
        SceneObject::Make("TextBar", content)->AddComponent<ScrollBar>()->direction = BarDirection::TopToBottom;
        auto* panel = content->AddComponent<ChatPanel>();
        panel->ChatViewType = type;
        panel->item_spriteScale = isWindow ? 2 : 1;
        // Init comes after the whole tree, the type and the sprite scale, so that it finds all of
        // them in place.
        panel->Init();
        return *panel;
    }

    // As the model makes it: a link with the sender's name before his words.
    static std::string Line(const std::string& name, const std::string& words, uint64_t id = 12) {
        return "*#select=[ffe44d]" + name + "[-]###1###@actorHandle=" + std::to_string(id) + "\\actorName=" + name +
               "#*[ffffff]" + words + "[-]";
    }

    // What a row shows, line by line; "*" is a picture.
    static std::vector<std::string> Read(const ChatItem& row) {
        std::vector<std::string> lines;
        for (const RichLine& line : row.Processing()->RichLineArray()) {
            // The string is added before its pieces are read, so a line without pieces still
            // counts, as an empty string.
            std::string& text = lines.emplace_back();
            for (const RichGo& piece : line.goList) {
                auto* label = piece.go->GetComponent<Label>();
                text += label ? WithoutMarkup(label->Text()) : "*";
            }
        }
        return lines;
    }

private:
    template <class T>
    static T* Add(const std::string& name, SceneObject* parent) {
        return SceneObject::Make(name, parent)->AddComponent<T>();
    }
};

} // namespace client
