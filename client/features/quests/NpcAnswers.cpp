/*
 * Turns a tap on an answer into NpcDialog_Send with the text stored for it. Both kinds of answer
 * set their label in SetData and then call Listen, which stores the text and attaches the handler.
 */
#include "client/features/quests/NpcAnswers.h"

#include "client/core/XEventManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/TouchListener.h"

namespace client {

void XNpcAnswer::Listen(const std::string& content) {
    SendServiceContent = content;
    // AddOnce keeps a second filling from adding a second handler, which would send the answer
    // twice.
    TouchListener::Of(Owner()).onClick.AddOnce({this, &XNpcAnswer::OnClick}); // it may be filled in again
}

void XNpcAnswer::OnClick(SceneObject*) {
    // Read at the time of the tap, so the latest filling counts.
    SendEvent(EEvent::NpcDialog_Send, SendServiceContent);
}

void XNpcBtnItem::SetData(const std::string& btnLabel, const std::string& sendContent) {
    // Searched for only while no label is set, so one that a script has assigned is kept.
    if (const SceneObject* child = BtnLabel ? nullptr : Owner().Find("Label"))
        BtnLabel = child->GetComponent<Label>();
    if (BtnLabel)
        BtnLabel->SetText(btnLabel);
    BtnLabeltext = btnLabel;
    Listen(sendContent);
}

void XNpcLinkItem::SetData(const std::string& btnLabel, const std::string& sendContent) {
    constexpr float beside = 10, above = 2; // that a finger may be off
    BtnLabel = GetComponent<Label>();
    if (BtnLabel) {
        BtnLabel->SetText("[u]" + btnLabel + "[-]");
        // Measured after the text is set, as the size depends on it: a label of 120 by 20 gets an
        // area of 130 by 22.
        if (auto* area = GetComponent<BoxCollider>())
            area->SetSize({BtnLabel->Width() + beside, BtnLabel->Height() + above, 0});
    }
    Listen(sendContent);
}

DESCRIBE(XNpcAnswer) {
    FIELD(SendServiceContent);
}

DESCRIBE(XNpcBtnItem) {
    FIELD(BtnLabel);
    FIELD(BtnLabeltext);
    METHOD(SetData);
}

DESCRIBE(XNpcLinkItem) {
    FIELD(BtnLabel);
    METHOD(SetData);
}

} // namespace client
