/*
 * Makes steps from the text of a story and guards the callbacks that they hand out.
 * CreateStoryNode finds the maker by the type's name and passes the parameters to Read, which
 * fills the members through ArrayValue. Start creates m_run, and Ending, GivingUp and Hear keep
 * only weak references to it, so they have to be called after Start. Once End drops it, a late
 * callback does nothing.
 */
#include "client/stories/StoryNode.h"

#include <array>

#include "client/core/Helper.h"
#include "client/core/text/LogicHelper.h"
#include "client/core/XEventManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/base/TextParts.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

constexpr size_t kinds = static_cast<size_t>(StoryType::ST_End);
// Being constinit, the table is ready before any StoryKind object in another file writes to it,
// whatever the order of static initialization.
constinit std::array<std::unique_ptr<StoryNode> (*)(int), kinds> g_makers{};

std::optional<std::string_view> Find(const StoryNode::Fields& fields, size_t place) {
    if (place < fields.size())
        return fields[place];
    Helper::Log("index out of the array:" + std::to_string(place));
    return std::nullopt;
}

// An empty field is no list; an empty name between two commas stays.
std::vector<std::string_view> Pieces(const StoryNode::Fields& fields, size_t place) {
    std::string_view field = Find(fields, place).value_or("");
    return field.empty() ? std::vector<std::string_view>() : SplitAt(field, ",");
}

} // namespace

// --- Kinds ---

void StoryNode::AddKind(StoryType type, Maker maker) {
    g_makers.at(static_cast<size_t>(type)) = maker;
}

std::unique_ptr<StoryNode> StoryNode::CreateStoryNode(int index, std::string_view type, std::string_view text) {
    // An unknown name becomes kind 0 and is refused below as long as no maker is registered there.
    auto kind = static_cast<size_t>(EnumOf<StoryType>().Find(type).value_or(0));
    if (kind >= kinds || !g_makers[kind]) {
        Helper::LogErrorFormat("error storynode create: {0}", type);
        return nullptr;
    }
    std::unique_ptr<StoryNode> node = g_makers[kind](index);
    node->sType = static_cast<StoryType>(kind);
    node->ToStoryNode(text);
    return node;
}

// --- Parameters ---

void StoryNode::ToStoryNode(std::string_view text) {
    if (!text.empty())
        Read(SplitAt(text, "|"));
}

// A missing field is converted like an empty one, so a member's default survives only when the
// whole text is empty.
void StoryNode::ArrayValue(const Fields& fields, size_t place, int& value) {
    value = LogicHelper::StringToInt(Find(fields, place).value_or(""));
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, float& value) {
    value = LogicHelper::StringToFloat(Find(fields, place).value_or(""));
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, bool& value) {
    value = LogicHelper::StringToBool(Find(fields, place).value_or(""));
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, Vector3& value) {
    value = LogicHelper::StringToVector3(Find(fields, place).value_or(""));
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, std::string& value) {
    value = Find(fields, place).value_or("");
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, std::vector<std::string>& value) {
    std::vector<std::string_view> names = Pieces(fields, place);
    value.assign(names.begin(), names.end());
}

void StoryNode::ArrayValue(const Fields& fields, size_t place, std::vector<int>& value) {
    value.clear();
    for (std::string_view piece : Pieces(fields, place))
        value.push_back(LogicHelper::StringToInt(piece));
}

// --- A run ---

void StoryNode::Start() {
    // Cleans up first, in case the last run never reached End: its callbacks expire and its
    // handler is removed.
    Forget();
    State::Start();
    // The content doesn't matter, only how long it lives: a callback from the first run stays
    // expired when a second run makes a new one.
    m_run = std::make_shared<char>();
}

void StoryNode::End() {
    State::End();
    Forget();
}

void StoryNode::Forget() {
    m_run = nullptr;
    if (m_handler)
        XEventManager::SP().DelHandler(m_handler, m_event);
    m_handler = nullptr;
}

Callback<void()> StoryNode::Ending() {
    return [this, run = std::weak_ptr(m_run)] {
        if (!run.expired())
            End();
    };
}

void StoryNode::GiveUp(std::string_view why) {
    Helper::LogErrorFormat("step {0} of a story ends: {1}", m_Type, why);
    End();
}

Callback<void()> StoryNode::GivingUp(std::string why) {
    return [this, run = std::weak_ptr(m_run), why = std::move(why)] {
        if (!run.expired())
            GiveUp(why);
    };
}

void StoryNode::Hear(int event, Callback<void()> heard) {
    m_event = event;
    // The check of the run also covers an event that still reaches the handler after the step has
    // ended.
    m_handler = [run = std::weak_ptr(m_run), heard = std::move(heard)](int, Arguments) {
        if (!run.expired())
            heard();
    };
    XEventManager::SP().AddHandler(m_handler, {event});
}

Vector3 StoryNode::OnGround(Vector3 position) {
    // Only a height of exactly 0 is replaced; 0.01 is used as it stands.
    if (position.y == 0)
        XSceneManager::SP().FixExactHeight(position);
    return position;
}

} // namespace client
