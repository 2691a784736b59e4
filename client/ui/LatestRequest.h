// Pictures are fetched while others are asked for already: of all requests for a widget only the latest counts.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "client/core/Prelude.h"
#include "engine/widgets/Widget.h"

namespace client {

class LatestRequest {
public:
    static LatestRequest Begin(Widget& widget) {
        LatestRequest request(widget, ++s_count);
        s_latest[request.m_widget] = request.m_number;
        return request;
    }

    // Once, when the answer is there: the widget, if it still lives and nobody has asked for it since.
    Widget* Take() const {
        auto latest = s_latest.find(m_widget);
        if (latest == s_latest.end() || latest->second != m_number)
            return nullptr;
        s_latest.erase(latest);
        return m_widget.Get();
    }

private:
    LatestRequest(Widget& widget, uint64_t number) : m_widget(&widget), m_number(number) {}

    Ref<Widget> m_widget;
    uint64_t m_number;

    static inline std::unordered_map<Ref<Widget>, uint64_t> s_latest;
    static inline uint64_t s_count = 0;
};

} // namespace client
