// What the start-up update costs beside the network.
#include <filesystem>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "bench/Times.h"
#include "client/resources/http/HttpLoader.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/update/FileHashManager.h"
#include "engine/base/Log.h"
#include "engine/data/Digest.h"
#include "engine/files/Folders.h"
#include "sandbox/web/WebServer.h"

namespace client {

namespace {

std::vector<uint8_t> Manifest(int entries, int change) {
    std::vector<ManifestEntry> all;
    for (int i = 0; i < entries; ++i) {
        ManifestEntry entry{
            "model", fmt::format("model/model_{}.asset", i), "m", i, Md5(std::to_string(i % 100 == 0 ? i + change : i)),
            {}};
        for (int need = 1; need <= 5 && i >= need; ++need)
            entry.needs.push_back(all[static_cast<size_t>(i - need)].fileName);
        if (i % 1000 >= 5) // short chains, as atlases and materials make them
            all.push_back(std::move(entry));
        else
            all.push_back({entry.type, entry.fileName, entry.objName, entry.size, entry.md5, {}});
    }
    return WriteManifest(all);
}

void CompareManifests(benchmark::State& state) {
    std::vector<uint8_t> server = Manifest(20'000, 1), local = Manifest(20'000, 0);
    for (auto _ : state) {
        AssetItems theirs, ours;
        ReadAssetBytes(server, theirs);
        ReadAssetBytes(local, ours);
        UpdateList list = DiffManifests(theirs, ours, {}, {});
        if (list.download.size() != 200)
            state.SkipWithError("it finds something else");
    }
}
BENCHMARK(CompareManifests)->Unit(benchmark::kMillisecond);

// The processor time of the worker for 500 files of 20 KB: fetched, checked, put in place and written down.
void FetchFiles(benchmark::State& state) {
    SetLogToConsole(false);
    std::string folder = std::filesystem::temp_directory_path() / "client-update-bench";
    Folders::Set(folder + "/data", folder + "/cache", folder + "/package");
    sandbox::WebServer server;
    server.Start();
    std::string content(20'000, 'x');
    server.AnswerBelow("/r",
                       [&](const sandbox::WebServer::Request&) { return sandbox::WebServer::Reply{.body = content}; });
    for (auto _ : state) {
        HttpLoader loader;
        std::deque<HttpTask> tasks;
        for (int i = 0; i < 500; ++i)
            tasks.emplace_back(fmt::format("{}/r/{}", server.Address(), i), fmt::format("f/{}", i), Md5(content),
                               EHttpFileType::HFT_SIMPLE);
        double begin = 0, end = 0;
        loader.Download(std::move(tasks), [&](ELoadState, const HttpTask& task, auto...) {
            begin = begin == 0 ? ThreadSeconds() : begin;
            FileHashManager::WriteLine(task._relaPath, task._md5);
            end = ThreadSeconds();
        });
        while (loader.Working())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        state.SetIterationTime(end - begin);
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(FetchFiles)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace

} // namespace client
