// How the core asks systems above it that it must not know. A question answers none until the system that knows the
// answer gives it, from its own folder:
//
//     ask::isReadyingScene.AnswerWith([] { return XLogicWorld::SP().Readying; });
//
// Questions.h lists them all.
#pragma once

#include <utility>

#include "client/core/Prelude.h"

namespace client {

template <class Signature>
class Question;

template <class R, class... P>
class Question<R(P...)> {
public:
    using Answer = R (*)(P...);

    constexpr Question() = default;
    // What it answers until somebody knows better.
    constexpr explicit Question(Answer otherwise) : m_answer(otherwise), m_otherwise(otherwise) {}

    R operator()(P... arguments) const { return m_answer ? m_answer(std::forward<P>(arguments)...) : R(); }

    // Null goes back to the answer that it began with.
    void AnswerWith(Answer answer) { m_answer = answer ? answer : m_otherwise; }

private:
    Answer m_answer = nullptr;
    Answer m_otherwise = nullptr;
};

} // namespace client
