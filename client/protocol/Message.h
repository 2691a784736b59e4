// What messages are made of. The messages themselves are generated: one header for each system, "protocol/Bag.h".
#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <type_traits>

namespace engine {
template <class T>
class ClassBuilder;
struct ListAccess;
} // namespace engine

namespace client {

struct MessageId {
    const char* name;
    uint8_t systemId;
    uint8_t subType; // counted for each direction on its own
};

// A text, bytes or a list in a message.
// It looks at what the message was read or made from; a copy owns that, so that a copied message can be kept, queued
// or carried by an event. In all else it is what its View is.
template <class View>
class MessageField : public View {
public:
    MessageField() = default;
    template <class Source> // the cheap condition first: the compiler asks for each copy of a message
        requires(!std::same_as<std::remove_cvref_t<Source>, MessageField> && std::convertible_to<Source, View>)
    MessageField(Source&& source) : View(source) {
        if constexpr (isShortLived<Source>)
            Own();
    }
    MessageField(const MessageField& other) : View(other), m_own(other.m_own) { Own(); }
    MessageField& operator=(const MessageField& other) {
        MessageField copy(other); // first, since `other` may be a part of what this one owns
        View::operator=(copy);
        m_own.swap(copy.m_own);
        return *this;
    }

    // Owns nothing: the caller sees to it that what it looks at stays.
    void Look(View view) {
        View::operator=(view);
        m_own = nullptr;
    }

    // How scripts see a list; defined in DescribedMessage.h.
    static constexpr const engine::ListAccess* Access()
        requires(!std::same_as<View, std::string_view>);

private:
    using Element = typename View::value_type;

    // A text or vector that ends with the line it is given in.
    template <class Source>
    static constexpr bool isShortLived = std::is_class_v<Source> && !std::ranges::enable_borrowed_range<Source>;

    void Own() {
        if (m_own || this->empty())
            return;
        std::shared_ptr<Element[]> own(new Element[this->size()]);
        std::copy(this->begin(), this->end(), own.get());
        View::operator=(View(own.get(), this->size()));
        m_own = std::move(own);
    }

    // Shared by copies, since nobody changes it. Its type is the same for all records, which spares the compiler much.
    std::shared_ptr<const void> m_own;
};

using MessageText = MessageField<std::string_view>;
using MessageBytes = MessageField<std::span<const uint8_t>>;
template <class Record>
using MessageList = MessageField<std::span<const Record>>;

} // namespace client
