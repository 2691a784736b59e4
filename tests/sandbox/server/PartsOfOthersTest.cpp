// Another file, with a type of the same name as in PartsTest.cpp.
#include "sandbox/server/Parts.h"

namespace sandbox {

namespace {

struct Work {
    double wage = 1.5;
    int hours = 2;
};

} // namespace

int& HoursOfOthers(Parts& parts);
int& HoursOfOthers(Parts& parts) {
    return parts.Of<Work>().hours;
}

} // namespace sandbox
