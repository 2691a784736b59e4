#include "engine/base/Heap.h"

#include <malloc.h>

namespace engine {

void ShareHeap() {
#ifdef M_ARENA_MAX // other systems share it anyway
    mallopt(M_ARENA_MAX, 1);
#endif
}

} // namespace engine
