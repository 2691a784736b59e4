// How code asks a system that it must not know. The question stands in a small header with others of its subject, most
// of them in client/core/ask/, and the system that knows the answer gives it from its own folder:
//
//     namespace ask {
//     inline constinit Question<bool()> isReadyingScene{"isReadyingScene"};
//     }
//     …
//     const Answers g_readying(ask::isReadyingScene, [] { return XLogicWorld::SP().Readying; });
//
// Until then it answers none, and says so once in the log. A second answer ends the program at its start.
#pragma once

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <utility>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"

namespace client {

class QuestionBase {
public:
    using AnyAnswer = void (*)();

    // All that have an answer, with it; tests put them back.
    using Given = std::vector<std::pair<QuestionBase*, AnyAnswer>>;
    static Given Answered() {
        Given answers;
        for (QuestionBase* question : s_everAnswered)
            answers.emplace_back(question, question->m_answer);
        return answers;
    }
    static void Restore(const Given& answers) {
        for (QuestionBase* question : s_everAnswered)
            question->m_answer = nullptr;
        for (const auto& [question, answer] : answers)
            question->m_answer = answer;
    }

    bool IsAnswered() const { return m_answer != nullptr; }
    const char* Name() const { return m_name; }

protected:
    constexpr explicit QuestionBase(const char* name) : m_name(name) {}

    void SetAnswer(AnyAnswer answer) {
        if (std::find(s_everAnswered.begin(), s_everAnswered.end(), this) == s_everAnswered.end())
            s_everAnswered.push_back(this);
        m_answer = answer;
    }
    // The first time that nobody has answered.
    void TellOnce() {
        if (!std::exchange(m_told, true))
            LogMessage("Nobody answers ask::{}", m_name);
    }

    AnyAnswer m_answer = nullptr;

private:
    const char* m_name;
    bool m_told = false;

    // Answers are given before main, too; constinit has it ready by then.
    static inline constinit std::vector<QuestionBase*> s_everAnswered;
};

template <class Signature>
class Question;

template <class R, class... P>
class Question<R(P...)> : public QuestionBase {
public:
    using Answer = R (*)(P...);

    // `otherwise` is what it answers until somebody knows better.
    constexpr explicit Question(const char* name, Answer otherwise = nullptr)
        : QuestionBase(name), m_otherwise(otherwise) {}

    R operator()(P... arguments) {
        if (m_answer)
            return reinterpret_cast<Answer>(m_answer)(std::forward<P>(arguments)...);
        TellOnce();
        return m_otherwise ? m_otherwise(std::forward<P>(arguments)...) : R();
    }

    // Null takes the answer back.
    void AnswerWith(Answer answer) { SetAnswer(reinterpret_cast<AnyAnswer>(answer)); }

private:
    Answer m_otherwise;
};

// An answer that stands from the start of the program on.
class Answers {
public:
    template <class Signature>
    Answers(Question<Signature>& question, typename Question<Signature>::Answer answer) {
        if (question.IsAnswered()) { // the program has not begun yet: there is no log and nobody to catch
            std::fprintf(stderr, "Two places answer ask::%s\n", question.Name());
            std::_Exit(1);
        }
        question.AnswerWith(answer);
    }
};

} // namespace client
