// Reads and writes whole files in the background, the most urgent first, one after the other.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"

namespace client {

class XFileIoManager : public Singleton<XFileIoManager> {
public:
    enum IOType { FILE_READ, FILE_WRITE, WEB_READ };

    struct IOCode {
        int ioType = FILE_READ;
        int priority = 0; // larger first; equal ones in the order in which they came
        std::string name;
        std::vector<uint8_t> bytes; // read, or to be written
        bool isSucc = false;
        uint32_t nAssetKey = 0; // the caller's own
    };

    // Any thread. A web read does nothing and is no success.
    void AddTask(std::string resUrl, int ioType, uint32_t nAssetKey, int priority, std::vector<uint8_t> data = {});
    void AddReadTask(std::string resUrl, uint32_t nAssetKey, int priority) {
        AddTask(std::move(resUrl), FILE_READ, nAssetKey, priority);
    }
    void AddWriteTask(std::string resUrl, uint32_t nAssetKey, std::vector<uint8_t> data) {
        AddTask(std::move(resUrl), FILE_WRITE, nAssetKey, 0, std::move(data));
    }

    // Tasks wait while it is stopped. Stopping lets the present one end, and waits for it at most a second.
    void startIoThread();
    void StopIoThread();

    // Once a frame: brings what has been done to the list, from which the caller takes it.
    void OnTick();
    std::vector<IOCode>& GetCallBackList() { return m_callBackList; }

    void SetHttpSite(std::string_view site) { m_remoteDir = site; }
    void SetMagicDicroty(std::string_view strMagic) { m_magicFileName = strMagic; }
    static std::string GetFileDirectory(std::string_view szPath);

private:
    friend Singleton;
    XFileIoManager() = default;

    // Starts a job when there is something to do and none runs.
    void Wake();
    void Work();
    static void Run(IOCode& task);

    std::mutex m_mutex; // guards all up to the results
    std::condition_variable m_idle;
    bool m_runs = false;
    bool m_hasJob = false;
    std::vector<IOCode> m_tasks;
    std::vector<IOCode> m_resultList;

    std::vector<IOCode> m_callBackList;
    std::string m_remoteDir;
    std::string m_magicFileName;
};

} // namespace client
