/*
 * Queues file reads and writes, runs them one after the other on a pool thread and hands them back
 * to the thread that ticks. AddTask puts a task into m_tasks, Work takes it out, runs it and adds
 * it to m_resultList, and OnTick moves it on to m_callBackList. m_mutex guards both lists and the
 * flags but is released during file access. Nothing runs before startIoThread.
 */
#include "client/core/helpers/XFileIoManager.h"

#include <algorithm>
#include <chrono>
#include <iterator>

#include "client/core/helpers/FileUtil.h"
#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"

namespace client {

void XFileIoManager::AddTask(std::string resUrl, int ioType, uint32_t nAssetKey, int priority,
                             std::vector<uint8_t> data) {
    {
        std::lock_guard lock(m_mutex);
        // Goes before the first task of smaller priority: a new 3 among 5, 3, 1 lands between 3
        // and 1.
        auto place = std::ranges::find_if(m_tasks, [&](const IOCode& task) { return task.priority < priority; });
        m_tasks.insert(place, IOCode{ioType, priority, std::move(resUrl), std::move(data), false, nAssetKey});
    }
    Wake();
}

void XFileIoManager::startIoThread() {
    {
        std::lock_guard lock(m_mutex);
        m_runs = true;
    }
    Wake();
}

void XFileIoManager::StopIoThread() {
    std::unique_lock lock(m_mutex);
    m_runs = false;
    // Waiting releases the mutex, which Work needs in order to finish. After a timeout the job may
    // still be running; m_hasJob then keeps a restart from launching a second one.
    m_idle.wait_for(lock, std::chrono::seconds(1), [this] { return !m_hasJob; });
}

void XFileIoManager::Wake() {
    {
        std::lock_guard lock(m_mutex);
        if (!m_runs || m_hasJob || m_tasks.empty())
            return;
        m_hasJob = true;
    }
    ThreadPool::Run([this] { Work(); });
}

void XFileIoManager::Work() {
    std::unique_lock lock(m_mutex);
    while (m_runs && !m_tasks.empty()) {
        IOCode task = std::move(m_tasks.front());
        m_tasks.erase(m_tasks.begin());
        lock.unlock();
        try {
            Run(task);
        } catch (const std::exception& error) {
            LogException(task.name, error);
            task.isSucc = false;
        }
        lock.lock();
        m_resultList.push_back(std::move(task));
    }
    // Still under the lock that saw the loop end, so a task added next finds m_hasJob false and
    // starts a new job instead of being stranded.
    m_hasJob = false;
    m_idle.notify_all();
}

void XFileIoManager::Run(IOCode& task) {
    if (task.ioType == FILE_READ) {
        std::optional<std::vector<uint8_t>> bytes = FileUtil::readFile(task.name);
        task.isSucc = bytes.has_value();
        task.bytes = std::move(bytes).value_or(std::vector<uint8_t>());
    } else if (task.ioType == FILE_WRITE && !task.bytes.empty() && !GetFileDirectory(task.name).empty()) {
        task.isSucc = FileUtil::saveFile(task.bytes, task.name);
        // A failed write keeps its bytes, so the caller finds them in the result.
        if (task.isSucc)
            task.bytes = {};
    }
}

void XFileIoManager::OnTick() {
    std::lock_guard lock(m_mutex);
    std::ranges::move(m_resultList, std::back_inserter(m_callBackList));
    m_resultList.clear();
}

std::string XFileIoManager::GetFileDirectory(std::string_view szPath) {
    size_t end = szPath.find_last_of("/\\");
    return std::string(szPath.substr(0, end == std::string_view::npos ? 0 : end));
}

} // namespace client
