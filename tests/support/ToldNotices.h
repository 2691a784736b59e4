// What the player would be told in passing, in a test that shows him nothing:
//
//     ToldNotices told;
//     …
//     EXPECT_THAT(told.All(), ElementsAre("wait"));
#pragma once

#include <string>
#include <vector>

#include "client/core/ask/Notices.h"

namespace client {

class ToldNotices {
public:
    ToldNotices() { Listen(); }

    // Anew: the client answers itself when it starts.
    void Listen() {
        Forget();
        ask::showNotice.AnswerWith([](ENotice_Type, const std::string& text) { s_texts.push_back(text); });
    }

    const std::vector<std::string>& All() const { return s_texts; }
    size_t Count() const { return s_texts.size(); }
    // Empty when there was none.
    std::string Last() const { return s_texts.empty() ? "" : s_texts.back(); }
    void Forget() { s_texts.clear(); }

private:
    static inline std::vector<std::string> s_texts; // an answer knows no object
};

} // namespace client
