/*
 * Builds a row out of separate labels and pictures instead of one rich text. CreateTextLabel and
 * CreateFace share a cursor, positionX and positionY, and move it on by what they place, so the
 * order of calls is the order on the line. BreakLine starts the next line under the end of the
 * first text and lets the background grow with it.
 */
#include <cmath>

#include "client/features/chat/text/ChatItem.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

void ChatItem::BreakLine(int indent) {
    positionX = m_nameWidth + indent;
    positionY -= cellHeight;
    if (back)
        back->SetHeight(back->Height() + cellHeight);
}

void ChatItem::CreateTextLabel(const std::string& text) {
    constexpr int indent = 12;
    if (!m_labelTemplate)
        FindParts();
    for (std::string rest = text; !rest.empty() && m_labelTemplate;) {
        SceneObject* piece = Copy(*m_labelTemplate, &Owner());
        piece->SetActive(true);
        auto* label = piece->GetComponent<Label>();
        float scale = piece->LocalScale().x;
        auto room = [&] { return static_cast<float>(MaxLineWidth - positionX) / scale; };
        // Only a line that already holds something is broken here; at its start a break would
        // merely add an empty line. The room counts in label units: 600 left at scale 0.5 are
        // 1200.
        if (positionX > m_nameWidth + indent && !label->FirstWordFits(rest, room()))
            BreakLine(indent);
        piece->SetLocalPosition({positionX, positionY, 0});
        std::string fitted = label->FitOneLine(rest, room());
        rest.erase(0, fitted.size());
        label->SetFit(TextFit::GrowFreely);
        label->SetText(fitted);
        int width = ToInt(std::round(static_cast<float>(label->Width()) * scale));
        positionX += width;
        if (m_nameWidth == 0)
            m_nameWidth = width;
        if (!rest.empty())
            BreakLine(indent);
    }
}

void ChatItem::CreateFace(int atlasId, const std::string& spriteName) {
    constexpr int indent = 20;
    const SceneObject* source = Owner().Find("face");
    if (!source)
        return;
    // At 620 a face of 30 still fits into 650, at 621 it goes to the next line.
    if (positionX + cellHeight > MaxLineWidth)
        BreakLine(indent);
    SceneObject* piece = Copy(*source, &Owner());
    piece->SetActive(true);
    piece->SetLocalPosition({positionX, positionY, 0});
    auto* sprite = piece->GetComponent<Sprite>();
    sprite->SetSize(cellHeight, cellHeight);
    XUIDynamicAtlas::SP().SetSprite(sprite, atlasId, spriteName);
    positionX += cellHeight;
}

void ChatItem::SetChatTypeSignPos() {
    constexpr float gap = 3;
    if (!m_own.channel || !m_own.name)
        return;
    SceneObject& sign = m_own.channel->Owner();
    float left = m_own.name->Owner().LocalPosition().x - static_cast<float>(m_own.name->Width()) - gap;
    sign.SetLocalPosition({left, sign.LocalPosition().y, 0});
}

Routine ChatItem::DelaySetPosAutoRightAdjust() {
    // The parts are tested after the wait, as they may be gone by then.
    co_await NextFrame();
    if (m_own.bubble && LabelGo)
        AlignOwnBubble(m_own.bubble->Owner().LocalPosition().x);
}

} // namespace client
