// Short texts that show one after the other around an object of a window. Below it lies the sample "TipLabel", perhaps
// in a "grid"; texts stand in copies of it. The window calls UpdateTip in each frame.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/ui/widgets/TweenLabel.h"

namespace client {

// Each text shows for a while, and moves as the sample's own tween says.
class TipWidget {
public:
    // So many copies besides the sample; seconds that a text shows, and at least between two of them.
    explicit TipWidget(int copies, float showTime = 0, float interval = 0)
        : m_copies(copies), m_showTime(showTime), m_interval(interval) {}
    virtual ~TipWidget() = default;

    virtual void Init(SceneObject& root);
    // False when there is nothing to show. Too many texts push out the oldest.
    virtual bool AddTip(const std::string& text);
    virtual void UpdateTip();

protected:
    struct Line {
        Ref<Label> label;
        double end = 0; // by the game's clock; 0: it is free
    };

    void HideOld();
    // Whether it is time for the next text.
    bool IsDue() const;
    Line* FreeLine();
    void ShowNext(Line& line);
    std::string TakeNext();

    std::deque<std::string> m_waiting;
    std::vector<Line> m_lines; // the sample is the first
    Ref<SceneObject> m_grid;

private:
    void AddLine(SceneObject& object);

    int m_copies;
    float m_showTime, m_interval;
    double m_lastTime = 0; // by the real clock
};

// News: the newest stands first. More texts than lines wait. A long one takes the room of all, and the rest of one that
// is still longer comes after it.
class WorldTipWidget : public TipWidget {
public:
    using TipWidget::TipWidget;
    bool AddTip(const std::string& text) override;
    void UpdateTip() override;

private:
    bool HasRoom() const; // for the next one
};

// A new text rises into its place and pushes up the others.
class SystemTipWidget : public TipWidget {
public:
    using TipWidget::TipWidget;
    void Init(SceneObject& root) override;
    void UpdateTip() override;

protected:
    std::vector<Ref<TweenLabel>> m_moves; // of each line
    void (TweenLabel::*m_begin)() = &TweenLabel::TweenPos;
    void (TweenLabel::*m_push)() = &TweenLabel::Tween;
};

// The same, slower. What can still be read isn't said again.
class SystemTipNewWidget : public SystemTipWidget {
public:
    using SystemTipWidget::SystemTipWidget;
    void Init(SceneObject& root) override;
    void UpdateTip() override;
};

// Wherever the caller says; all its texts move there.
class CustomPosTipWidget : public SystemTipWidget {
public:
    explicit CustomPosTipWidget(int copies);
    bool AddCustomPosTip(const std::string& text, const Vector3& place);
};

} // namespace client
