#include "client/features/activities/festival/SpringFestival.h"

#include <bit>
#include <cstring>

#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/ui/XUIManager.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

const Hear<SSpringSystemSendActivityTime> g_days([](const SSpringSystemSendActivityTime& message) {
    SpringFestival::SP().HandleSpringTime(message);
});
const Hear<SSpringSystemSendActivityAward> g_awards([](const SSpringSystemSendActivityAward& message) {
    SpringFestival::SP().HandleAward(message);
});
const Hear<SSpringSystemSendBgId> g_picture([](const SSpringSystemSendBgId& message) {
    SpringFestival::SP().HandleBgId(message);
});

const Forgets g_festival([] { SpringFestival::SP().Forget(); });

// Bytes behind the last whole number are dropped.
std::vector<int> ReadNumbers(std::span<const uint8_t> bytes) {
    static_assert(std::endian::native == std::endian::little, "the server sends the lowest byte first");
    std::vector<int> numbers(bytes.size() / sizeof(int32_t));
    if (!numbers.empty())
        std::memcpy(numbers.data(), bytes.data(), numbers.size() * sizeof(int32_t));
    return numbers;
}

} // namespace

// --- What the server says ---

void SpringFestival::HandleSpringTime(const SSpringSystemSendActivityTime& curTime) {
    m_days = {.current = curTime.curDay, .last = curTime.lastDay, .openTime = curTime.openTime, .parts = {}};
    for (const auto& part : curTime.subTime)
        m_days.parts.push_back({part.startDay, part.endDay});
    SendEvent(EEvent::RefreshSpringTime, !IsOpen());
}

void SpringFestival::HandleAward(const SSpringSystemSendActivityAward& obj) {
    for (const auto& award : obj.data)
        m_awards[award.id] = {ReadNumbers(award.awardids), ReadNumbers(award.awardcounts)};
    SendEvent(EEvent::RefreshSpringAward);
}

void SpringFestival::HandleBgId(const SSpringSystemSendBgId& obj) {
    m_picture = obj.bgID;
    SendEvent(EEvent::RefreshSpringBgId);
}

void SpringFestival::HandleSpringBg(std::string_view content) {
    m_picture = engine::ParseNumber<int>(content).value_or(m_picture);
}

void SpringFestival::Forget() {
    m_days = {};
    m_awards.clear();
    m_picture = usualPicture;
}

// --- What windows ask ---

SpringFestival::Part SpringFestival::PartOf(int page) const {
    auto index = static_cast<size_t>(page);
    return page >= 0 && index < m_days.parts.size() ? m_days.parts[index] : Part();
}

bool SpringFestival::IsCanShowPage(int page) const {
    Part part = PartOf(page);
    return part.start <= m_days.current && m_days.current <= part.end;
}

const SpringFestival::Award* SpringFestival::FindAward(int id) const {
    auto award = m_awards.find(id);
    return award == m_awards.end() ? nullptr : &award->second;
}

DESCRIBE(SpringFestival) {}

} // namespace client
