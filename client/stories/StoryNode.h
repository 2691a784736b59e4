// One step of a story. It does its work when it starts and ends when that is done: at once, after a time, or when
// somebody calls what Ending() gives. One that can't work says so and ends, so that no story hangs.
//
// StoryStageNodes.cpp has the steps about windows, camera and effects, StoryActorNodes.cpp those of actors and of the
// player. A new one is a class with its parameters, and a line that makes it known:
//
//     const StoryKind<StoryNodeSleep> g_sleep(StoryType::ST_Sleep);
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/StateMachine.h"
#include "client/stories/records/StoryHeader.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Math.h"

namespace client {

class StoryNode : public State {
public:
    explicit StoryNode(int index) : State(index) {}
    ~StoryNode() override { Forget(); }

    // None, with an error line, for a name that is no kind of step.
    static std::unique_ptr<StoryNode> CreateStoryNode(int index, std::string_view type, std::string_view text);

    StoryType sType = StoryType::ST_NONE;

    void Start() override;
    void End() override;
    // Takes the parameters. An empty text leaves them as they are.
    void ToStoryNode(std::string_view text);

    // A parameter by its place; empty, with a line in the log, where there are fewer.
    using Fields = std::vector<std::string_view>;
    static void ArrayValue(const Fields& fields, size_t place, int& value);
    static void ArrayValue(const Fields& fields, size_t place, float& value);
    static void ArrayValue(const Fields& fields, size_t place, bool& value);
    static void ArrayValue(const Fields& fields, size_t place, Vector3& value);
    static void ArrayValue(const Fields& fields, size_t place, std::string& value);
    static void ArrayValue(const Fields& fields, size_t place, std::vector<std::string>& value);
    static void ArrayValue(const Fields& fields, size_t place, std::vector<int>& value);

protected:
    virtual void Read(const Fields& fields) {}
    template <class... T>
    static void ReadAll(const Fields& fields, T&... values) {
        size_t place = 0;
        (ArrayValue(fields, place++, values), ...);
    }

    // Ends the step; does nothing any more once it has ended, also when the story plays again.
    Callback<void()> Ending();
    // The same with an error line.
    void GiveUp(std::string_view why);
    Callback<void()> GivingUp(std::string why);
    // Until it ends.
    void Hear(int event, Callback<void()> heard);

    // Where a story names no height, it means the ground.
    static Vector3 OnGround(Vector3 position);

private:
    template <class Node>
    friend struct StoryKind;
    using Maker = std::unique_ptr<StoryNode> (*)(int index);

    static void AddKind(StoryType type, Maker maker);
    void Forget();

    std::shared_ptr<void> m_run; // none while it doesn't run
    int m_event = 0;
    Callback<void(int, Arguments)> m_handler;
};

template <class Node>
struct StoryKind {
    explicit StoryKind(StoryType type) {
        StoryNode::AddKind(type, [](int index) -> std::unique_ptr<StoryNode> { return std::make_unique<Node>(index); });
    }
};

} // namespace client
