// The festival, as the server tells it: which of its days it is, when each of its parts is open, what these bring, and
// its picture. Scripts make its window. They ask here by the class XSpringActivity (FestivalScripts.cpp).
#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "protocol/SpringSystem.h"

namespace client {

class SpringFestival : public XSingleton<SpringFestival> {
    DESCRIBED(SpringFestival, Object)

public:
    struct Award {
        std::vector<int> awardids, awardcounts; // of things
    };

    // --- What the server says. Events tell windows: RefreshSpringTime, RefreshSpringAward, RefreshSpringBgId. ---
    void HandleSpringTime(const SSpringSystemSendActivityTime& curTime);
    void HandleAward(const SSpringSystemSendActivityAward& obj); // others stay
    void HandleBgId(const SSpringSystemSendBgId& obj);
    void HandleSpringBg(std::string_view content); // the same as a text, which no event tells
    void Forget();                                 // the player leaves

    // --- Its days ---
    int GetCurSpringDay() const { return m_days.current; }
    uint32_t GetSpringOpenTime() const { return m_days.openTime; }
    bool IsOpen() const { return m_days.current >= 1 && m_days.current <= m_days.last; }
    // Of a part, counted from 0; 0 when there is none.
    int GetStartDay(int page) const { return PartOf(page).start; }
    int GetEndDay(int page) const { return PartOf(page).end; }
    bool IsCanShowPage(int page) const; // it is open today

    // --- What it shows ---
    const Award* FindAward(int id) const;
    int GetBgId() const { return m_picture; }

private:
    struct Part {
        int start = 0, end = 0;
    };
    struct Days {
        int current = -1; // not told yet
        int last = 7;
        uint32_t openTime = 0; // as the server sends it
        std::vector<Part> parts;
    };

    Part PartOf(int page) const;

    static constexpr int usualPicture = 2011;

    Days m_days;
    std::map<int, Award> m_awards;
    int m_picture = usualPicture;
};

} // namespace client
