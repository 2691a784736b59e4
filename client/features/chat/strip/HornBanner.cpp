/*
 * Shows waiting horns one at a time. Update is called each frame and takes the next horn from
 * m_waiting when none is running; ShowHornInfo then measures name and text, sets the clip area and
 * starts the movement. From there m_time is compared with m_runs to fade the banner, hide it and
 * at last free it for the next horn. Add just queues, so it can be called while a horn runs.
 */
#include "client/features/chat/strip/HornBanner.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/ui/Parts.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr float perPixel = 0.01f, shortest = 4;         // seconds
constexpr float untilFade = 1, fade = 2, untilNext = 4; // after the text has run through
constexpr float nameScale = 0.575f;

// Of "*#select=[ffe44d]Ann[-]###…", the part up to the end of the colour. Others are plain, behind a VIP mark.
std::string_view ColoredName(std::string_view sender) {
    constexpr std::string_view link = "*#select=", mark = "[kmg@";
    size_t start = sender.find(link);
    // If the mark has no closing bracket, npos + 1 wraps to 0 and the sender stays whole.
    if (start == sender.npos)
        return sender.starts_with(mark) ? sender.substr(sender.find(']') + 1) : sender;
    sender.remove_prefix(start + link.size());
    return sender.substr(0, sender.find("[-]"));
}

} // namespace

void HornBanner::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    m_fade = m_root->GetComponent<AlphaTween>();
    SetShow(false);
}

void HornBanner::Update() {
    if (!m_isRunning && m_waiting.empty())
        return;
    if (!m_isRunning) {
        std::shared_ptr<ChatVo> horn = std::move(m_waiting.front());
        m_waiting.pop_front();
        return ShowHornInfo(*horn);
    }
    m_time += static_cast<float>(Frame::Delta());
    // With a run of 10 seconds the fade begins at 11, the banner is hidden at 13, and the next
    // horn may start after 14. The exchange lets the fade start once, though this is reached in
    // each later frame.
    if (m_time >= m_runs + untilFade && !std::exchange(m_isFading, true))
        m_fade->PlayForward();
    if (m_time >= m_runs + untilFade + fade && m_root->IsActive()) {
        SetShow(false);
        m_effect.Hide();
    }
    if (m_time < m_runs + untilNext)
        return;
    m_isRunning = false;
    m_text.Clear();
}

void HornBanner::ShowHornInfo(const ChatVo& horn) {
    m_isRunning = true;
    m_isFading = false;
    m_time = 0;
    SetShow(true);
    m_fade->Restart();
    m_fade->SetEnabled(false); // opaque until it fades

    float nameWidth = ShowName(horn);
    auto width = static_cast<float>(m_root->GetComponent<Widget>()->Width());
    // The text gets what the name leaves free. With a width of 400, a name of 100 and the centre
    // at 0, it begins at -100, has room for 300 and ends at 200; the clip rectangle is given by
    // its centre, here 50.
    float begin = nameWidth + m_center->LocalPosition().x - width / 2;
    float room = width - nameWidth;
    m_area->SetClipRectangle({begin + room / 2, 0}, {room, m_area->ClipSize().y});

    m_text.Clear();
    m_text.ChangeTextFunc("[ffffff]" + horn.Content + "[-]", *m_template);
    float length = m_text.Length();
    // The longer of text and room sets the time: with a room of 300, a text of 200 takes 6 /
    // 0.571, about 10.5 seconds.
    m_runs = std::max(2 * std::max(length, room) * perPixel / HornItem::scale, shortest);
    // In the example above a text of 500 stops at -100 - 200 = -300, which puts its end at the
    // right edge, 200. A text that fits stops at begin.
    float end = begin + std::min(room - length, 0.0f); // long ones run on until their end is seen
    float y = m_run->to.y;
    m_run->from = {begin + room, y, 0};
    m_run->to = {end, y, 0};
    m_run->duration = m_runs;
    m_run->Restart();
    m_effect.Show(*m_root);
}

// Answers how much room it takes.
float HornBanner::ShowName(const ChatVo& horn) {
    std::string_view name = ColoredName(horn.Sender);
    // The "[-]" closes the colour that ColoredName leaves open, so the colon still has the colour
    // of the name.
    m_name->SetText(name.empty() ? "" : FormatText("{0}:[-]", name));
    float vipWidth = m_vip ? static_cast<float>(m_vip->GetComponent<Widget>()->Width()) : 0;
    SetShown(m_vip, false);
    return m_name->PrintedSize().x * nameScale + vipWidth;
}

DESCRIBE(HornBanner) {
    CHILD(m_area).At("text");
    CHILD(m_run).At("text/label");
    CHILD(m_template).At("text/label/newlabel");
    CHILD(m_center).At("text/hornpannelcenter");
    CHILD(m_name).At("namelabel");
    CHILD(m_vip).At("namelabel/vipSprite").Optional();
}

} // namespace client
