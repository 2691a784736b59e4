#include "client/hud/notices/hints/TipWidget.h"

#include <fmt/ranges.h>

#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr size_t mostWaiting = 50;

} // namespace

// --- Each for a while ---

void TipWidget::Init(SceneObject& root) {
    m_grid = root.Find("grid");
    SceneObject* sample = (m_grid ? *m_grid : root).Find("TipLabel");
    if (!sample || !sample->GetComponent<Label>())
        return;
    sample->SetActive(false);
    AddLine(*sample);
    for (int i = 0; i < m_copies; ++i)
        AddLine(*Copy(*sample));
}

void TipWidget::AddLine(SceneObject& object) {
    m_lines.push_back({object.GetComponent<Label>()});
}

bool TipWidget::AddTip(const std::string& text) {
    if (m_lines.empty() || text.empty())
        return false;
    if (m_waiting.size() == mostWaiting)
        m_waiting.pop_front();
    m_waiting.push_back(text);
    return true;
}

std::string TipWidget::TakeNext() {
    std::string text = std::move(m_waiting.front());
    m_waiting.pop_front();
    return text;
}

void TipWidget::HideOld() {
    for (Line& line : m_lines) {
        if (line.end == 0 || Frame::Time() < line.end)
            continue;
        line.end = 0;
        line.label->Owner().SetActive(false);
    }
}

bool TipWidget::IsDue() const {
    return !m_waiting.empty() && Frame::RealTime() - m_lastTime >= m_interval;
}

TipWidget::Line* TipWidget::FreeLine() {
    auto free = std::ranges::find(m_lines, 0, &Line::end);
    return free == m_lines.end() ? nullptr : &*free;
}

void TipWidget::ShowNext(Line& line) {
    line.label->SetText(TakeNext());
    line.label->Owner().SetActive(true);
    line.end = Frame::Time() + m_showTime;
    m_lastTime = Frame::RealTime();
}

void TipWidget::UpdateTip() {
    HideOld();
    if (!IsDue())
        return;
    if (!FreeLine())
        AddLine(*Copy(m_lines[0].label->Owner()));
    Line& line = *FreeLine();
    ShowNext(line);
    if (auto* move = line.label->GetComponent<PositionTween>()) {
        move->duration = m_showTime;
        move->Restart();
    }
}

// --- News ---

bool WorldTipWidget::AddTip(const std::string& text) {
    if (m_lines.empty())
        return false;
    const Label& sample = *m_lines[0].label;
    std::string wrapped = sample.Wrap(text, static_cast<float>(sample.Width()));
    std::vector<std::string_view> rows = SplitAt(wrapped, "\n");
    bool isAdded = false;
    for (size_t i = 0; i < rows.size(); i += m_lines.size()) {
        auto end = rows.begin() + static_cast<ptrdiff_t>(std::min(i + m_lines.size(), rows.size()));
        isAdded |= TipWidget::AddTip(fmt::format("{}", fmt::join(rows.begin() + static_cast<ptrdiff_t>(i), end, "\n")));
    }
    return isAdded;
}

bool WorldTipWidget::HasRoom() const {
    auto rows = [](const std::string& text) { return 1 + std::ranges::count(text, '\n'); };
    long needed = rows(m_waiting.front());
    for (const Line& line : m_lines)
        needed += line.end != 0 ? rows(line.label->Text()) : 0;
    return needed <= static_cast<long>(m_lines.size());
}

void WorldTipWidget::UpdateTip() {
    HideOld();
    Line* line = IsDue() && HasRoom() ? FreeLine() : nullptr;
    if (!line)
        return;
    ShowNext(*line);
    line->label->Owner().SetIndexInParent(0);
    if (auto* layout = m_grid ? m_grid->GetComponent<Layout>() : nullptr)
        layout->Reposition();
}

// --- Lines that push each other up ---

void SystemTipWidget::Init(SceneObject& root) {
    TipWidget::Init(root);
    for (const Line& line : m_lines) {
        auto* move = line.label->Owner().GetOrAddComponent<TweenLabel>();
        move->Label = line.label;
        move->OriPos = line.label->Owner().LocalPosition();
        m_moves.push_back(move);
    }
}

void SystemTipWidget::UpdateTip() {
    auto free =
        m_waiting.empty() ? m_moves.end() : std::ranges::find_if(m_moves, &TweenLabel::CanUse, &Ref<TweenLabel>::Get);
    if (free == m_moves.end())
        return;
    TweenLabel& next = **free;
    next.ResetData();
    next.Label->SetText(TakeNext());
    for (const Ref<TweenLabel>& move : m_moves)
        ((*move).*(move.Get() == &next ? m_begin : m_push))();
}

void SystemTipNewWidget::Init(SceneObject& root) {
    SystemTipWidget::Init(root);
    for (const Ref<TweenLabel>& move : m_moves)
        move->PosTime = move->DeltaAlphaAnimTime = 0.5f;
}

void SystemTipNewWidget::UpdateTip() {
    auto isSaid = [this](const Ref<TweenLabel>& move) {
        return !move->CanUse() && move->Label->Text() == m_waiting.front();
    };
    if (!m_waiting.empty() && std::ranges::any_of(m_moves, isSaid))
        m_waiting.pop_front();
    else
        SystemTipWidget::UpdateTip();
}

// --- Anywhere ---

CustomPosTipWidget::CustomPosTipWidget(int copies) : SystemTipWidget(copies) {
    m_begin = &TweenLabel::TweenPos1;
    m_push = &TweenLabel::Tween1;
}

bool CustomPosTipWidget::AddCustomPosTip(const std::string& text, const Vector3& place) {
    if (!AddTip(text))
        return false;
    if (m_grid)
        m_grid->SetLocalPosition(place);
    return true;
}

} // namespace client
