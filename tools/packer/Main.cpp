#include <iostream>

#include "engine/base/ThreadPool.h"
#include "tools/packer/Packer.h"

// packer CONTENT OUTPUT NOTES
int main(int count, char** words) {
    if (count != 4) {
        std::cerr << "usage: packer CONTENT-FOLDER OUTPUT-FOLDER NOTES-FOLDER\n";
        return 2;
    }
    bool success = tools::Packer(words[1], words[2], words[3]).Run();
    engine::ThreadPool::Finish();
    return success ? 0 : 1;
}
