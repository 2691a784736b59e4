#include "tests/engine/objects/Diary.h"

namespace engine {

void Diary::Write(char step) {
    text += mark + step + ' ';
    if (auto call = during.find(step); call != during.end())
        call->second();
}

DESCRIBE(Diary) {
    FIELD(mark);
}

} // namespace engine
