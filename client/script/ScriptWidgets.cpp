// What scripts do with single widgets and objects: bars that run, turns, web pages.
#include <cmath>
#include <unordered_map>

#include "client/core/Helper.h"
#include "client/script/Offer.h"
#include "client/script/RunningBar.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/objects/Scene.h"
#include "engine/phone/WebView.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"

namespace client {

namespace {

// A bar obeys only whoever moved it last.
class BarMover {
public:
    // Takes the bar over: an earlier mover's entry is overwritten, and its IsLatest turns false
    // from then on.
    explicit BarMover(const Ref<Object>& bar) : m_bar(bar) { Latest()[m_bar] = this; }
    // The map holds this very address, so a copy would not be the one registered.
    BarMover(const BarMover&) = delete;
    BarMover& operator=(const BarMover&) = delete;
    ~BarMover() {
        // An older mover often ends after a newer one began. If it erased the entry regardless,
        // the newer one would lose its bar halfway.
        if (IsLatest())
            Latest().erase(m_bar);
    }

    bool IsLatest() const {
        auto latest = Latest().find(m_bar);
        return latest != Latest().end() && latest->second == this;
    }

private:
    static std::unordered_map<Ref<Object>, const BarMover*>& Latest() {
        static auto* latest = new std::unordered_map<Ref<Object>, const BarMover*>; // routines may end after statics
        return *latest;
    }

    Ref<Object> m_bar;
};

// These overloads give both kinds of widget the same two functions, so that RunBar can be written
// once.
float ValueOf(const ProgressBar& bar) {
    return bar.Value();
}
void SetValue(ProgressBar& bar, float value) {
    bar.SetValue(value);
}
float ValueOf(const Sprite& sprite) {
    return sprite.FillAmount();
}
void SetValue(Sprite& sprite, float value) {
    sprite.SetFillAmount(value);
}

// From where the bar stands up to the value, after it has been filled so many times.
template <class Bar>
Routine RunBar(Ref<Bar> bar, float value, float time, int rounds, int steps) {
    if (!bar)
        co_return;
    BarMover mover(bar);
    // Asks again at each use, because the bar may be gone or taken over since the last wait.
    auto show = [&](double share) {
        if (bar && mover.IsLatest())
            SetValue(*bar, static_cast<float>(share));
    };
    // Negative rounds count as none, and at least one step keeps the division below defined.
    rounds = std::max(rounds, 0);
    steps = std::max(steps, 1);
    double start = ValueOf(*bar);
    // The whole way, with each filling counted as 1. From 0.5 to 0.25 with one round and three
    // steps it is 0.25 + 1 - 0.5 = 0.75, a step of 0.25. The bar shows 0.5, 0.75, 1, then 0 and
    // 0.25.
    double way = static_cast<double>(value) + rounds - start;
    double step = way / steps;
    // Only the first round begins where the bar stood; later ones begin at 0. When the value is
    // not above the start and there are no rounds, the way isn't positive, and the bar jumps to
    // its value without running.
    for (int round = 0; round <= rounds && way > 0; ++round, start = 0) {
        double end = round < rounds ? 1 : value;
        // Each place is worked out from `i` rather than added up, so rounding errors don't pile
        // up. A newer mover ends the loop.
        for (int64_t i = 0; start + step * static_cast<double>(i) <= end && bar && mover.IsLatest(); ++i) {
            co_await Seconds(time / static_cast<float>(steps));
            show(start + step * static_cast<double>(i));
        }
    }
    // Steps needn't land exactly on the value, so it is set once more.
    show(value);
    co_await NextFrame();
}

// Not a routine itself, so a bad number throws right at the call and not later, when the routine
// runs. A null bar passes and gives a routine that ends at once.
template <class Bar>
Routine MakeBarRoutine(Bar* bar, float value, float time, int rounds, int steps) {
    if (!std::isfinite(value) || !std::isfinite(time))
        throw ValueError("a bar runs to a number, in a time");
    return RunBar(Ref<Bar>(bar), value, time, rounds, steps);
}

template <class Bar>
void StartBar(Bar* bar, float value, float time, int rounds, int steps) {
    // A null bar is left out before its numbers are checked, so it doesn't throw.
    if (bar)
        CoroutineManager::StartCoroutine(MakeBarRoutine(bar, value, time, rounds, steps));
}

// Hands the routine to the script without starting it, while PlaySlider below starts it through
// the CoroutineManager.
const Offer<LuaStaticTools::DelayPlaySlider> g_makeSlider([](ProgressBar* bar, float value, float time, int rounds,
                                                             int steps) {
    return MakeBarRoutine(bar, value, time, rounds, steps);
});
const Offer<LuaStaticTools::DelayPlaySlider> g_makeSprite([](Sprite* sprite, float value, float time, int rounds,
                                                             int steps) {
    return MakeBarRoutine(sprite, value, time, rounds, steps);
});
const Offer<LuaStaticTools::PlaySlider> g_playSlider([](ProgressBar* bar, float value, float time, int rounds,
                                                        int steps) { StartBar(bar, value, time, rounds, steps); });
const Offer<LuaStaticTools::PlaySlider> g_playSprite([](Sprite* sprite, float value, float time, int rounds,
                                                        int steps) { StartBar(sprite, value, time, rounds, steps); });

const Offer<LuaStaticTools::BeginTweenRotation> g_turn([](SceneObject& object, float duration, const Quaternion& end) {
    return RotationTween::Begin(object, duration, engine::ToEuler(end));
});

const Offer<LuaStaticTools::AppendGameObjectDontDestroy> g_keep([](SceneObject* object, SceneObject* parent) {
    if (!object)
        return;
    object->SurviveSceneLoads();
    // Without a parent it goes below the application's object. Its place in the world stays the
    // same either way.
    object->SetParentKeepWorld(parent ? parent : Scene::ApplicationObject());
});

const Offer<LuaStaticTools::ShowWebView> g_webView([](SceneObject* object, bool isShown, const std::string& address,
                                                      bool showWhenLoaded, int top, int left, int bottom, int right) {
    if (!object)
        return;
    // Old views go first, even when the call only hides the page. They must go at once: if one
    // stayed until later, GetComponent would find it again and the loop wouldn't end.
    while (auto* old = object->GetComponent<WebView>())
        engine::DestroyNow(*old);
    if (!isShown)
        return;
    auto* view = object->AddComponent<WebView>();
    view->top = top;
    view->left = left;
    view->bottom = bottom;
    view->right = right;
    view->showWhenLoaded = showWhenLoaded;
    // Loading comes last, so the margins and showWhenLoaded are already set when it begins.
    view->Load(address);
});

} // namespace

void PlaySlider(ProgressBar& bar, float value, float time, int rounds, int steps) {
    StartBar(&bar, value, time, rounds, steps);
}

} // namespace client
