#include "client/ui/LocalPicture.h"

#include <optional>
#include <vector>

#include "client/boot/StartUpdate.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/readers/Picture.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

Routine FetchFirst(std::vector<const char*> files, std::shared_ptr<Owned<Texture>> result) {
    for (const char* file : files) {
        WebRequest request({.address = "file:" + IStartUpdate::Instance().GetLocalAssetPath(file)});
        co_await request;
        if (!request.Error().empty())
            continue;
        // Decoding takes longer than a frame has.
        auto decoding = AskWorker([bytes = request.Bytes(), file] { return ReadPng(bytes, file); });
        std::optional<Picture> picture = co_await decoding;
        if (!picture)
            continue;
        *result = Texture::Make(*picture, file);
        co_return;
    }
}

} // namespace

// The list of names ends with the call, so the routine has its own.
Routine FetchPicture(std::initializer_list<const char*> files, std::shared_ptr<Owned<Texture>> result) {
    return FetchFirst(files, std::move(result));
}

} // namespace client
