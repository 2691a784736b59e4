#include "tests/engine/objects/Diary.h"

namespace engine {

void Diary::Write(char step) {
    text += mark + step + ' ';
    if (auto found = during.find(step); found != during.end()) {
        std::function<void()> call = found->second; // it may clear the map
        call();
    }
}

DESCRIBE(Diary) {
    FIELD(mark);
}

} // namespace engine
