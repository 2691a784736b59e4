// Only scripts use it: bytes in the zlib format, as lists.
#include "client/core/Prelude.h"
#include "engine/data/Deflate.h"
#include "engine/objects/description/Class.h"

namespace client {

class ZlibUtil {
public:
    static void Describe(ClassBuilder<ZlibUtil>& self);
};

DESCRIBE(ZlibUtil) {
    self.Function("init", [] {}); // there is nothing to prepare
    self.Function("compress", [](const std::vector<uint8_t>& src) { return Deflate(src); });
    self.Function("decompress", [](const std::vector<uint8_t>& src) {
        std::optional<std::vector<uint8_t>> bytes = Inflate(src);
        if (!bytes)
            throw ValueError("these bytes are not in the zlib format");
        return *bytes;
    });
}

} // namespace client
