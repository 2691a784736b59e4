#include "client/ui/LocalPicture.h"

#include <optional>
#include <vector>

#include "client/boot/StartUpdate.h"
#include "engine/graphics/textures/TextureData.h"
#include "engine/objects/WorkerAnswer.h"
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
        auto decoding = AskWorker([bytes = request.Bytes(), file] { return TextureData::FromPng(bytes, file); });
        std::optional<TextureData> picture = co_await decoding;
        if (!picture)
            continue;
        *result = picture->MakeTexture(file);
        co_return;
    }
}

} // namespace

// The list of names ends with the call, so the routine has its own.
Routine FetchPicture(std::initializer_list<const char*> files, std::shared_ptr<Owned<Texture>> result) {
    return FetchFirst(files, std::move(result));
}

} // namespace client
