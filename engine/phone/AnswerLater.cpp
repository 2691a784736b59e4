#include "engine/phone/AnswerLater.h"

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"

namespace engine {

namespace {

struct Pending {
    double due;
    std::function<void()> answer;
};

std::vector<Pending> g_pending;

void GiveDueAnswers() {
    auto later = std::stable_partition(g_pending.begin(), g_pending.end(),
                                       [](const Pending& pending) { return pending.due <= Frame::RealTime(); });
    // An answer may lead to the next question.
    std::vector<Pending> due(std::make_move_iterator(g_pending.begin()), std::make_move_iterator(later));
    g_pending.erase(g_pending.begin(), later);
    for (const Pending& pending : due) {
        try {
            pending.answer();
        } catch (const std::exception& error) {
            LogException("the answer of a service", error);
        }
    }
}

} // namespace

void AnswerLater(double seconds, std::function<void()> answer) {
    static const JoinsFrame joined(Stage::Answers, GiveDueAnswers);
    g_pending.push_back({Frame::RealTime() + seconds, std::move(answer)});
}

} // namespace engine
