#include "client/program/BootBundles.h"

#include "client/core/Prelude.h"
#include "engine/bundles/Bundle.h"

// clang-format off
#define PACKED(name, file)                                                                                             \
    asm(".section .rodata\n.balign 16\n" #name "_begin: .incbin \"" BOOT_BUNDLES "/" file "\"\n" #name "_end:\n.previous"); \
    extern "C" const uint8_t name##_begin[], name##_end[];
// clang-format on

PACKED(bootArt, "art.asset")
PACKED(bootStart, "start.asset")

namespace client {

void OpenBootBundles() {
    // In this order: the windows refer to the art.
    Bundle::Open({bootArt_begin, bootArt_end}, "boot/art");
    Bundle::Open({bootStart_begin, bootStart_end}, "boot/start");
}

} // namespace client
