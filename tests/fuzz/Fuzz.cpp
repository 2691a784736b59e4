#include "tests/fuzz/Fuzz.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"

// Puts the seeds into the first folder that the command line names, where the fuzzer keeps what it learns.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    engine::SetLogToConsole(false);
    for (int i = 1; i < *count; ++i) {
        std::filesystem::path folder = (*arguments)[i];
        if ((*arguments)[i][0] == '-' || std::filesystem::is_regular_file(folder))
            continue;
        std::filesystem::create_directories(folder);
        int number = 0;
        for (const std::string& seed : fuzz::Seeds())
            std::ofstream(folder / ("seed" + std::to_string(++number)), std::ios::binary) << seed;
        break;
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    fuzz::Read({data, size});
    return 0;
}
