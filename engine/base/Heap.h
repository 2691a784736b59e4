// Where the program's memory comes from.
#pragma once

namespace engine {

// Has all threads take memory from one heap, before the first of them begins. Else each keeps a heap of its own, with
// all that it has ever freed, and the game grows with every place.
void ShareHeap();

} // namespace engine
