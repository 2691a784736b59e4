#include "client/resources/PackagedPicture.h"

#include "client/resources/ResourceFolders.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/readers/Picture.h"
#include "engine/web/WebRequest.h"

namespace client {

Routine FetchPicture(std::string file, std::shared_ptr<Owned<Texture>> result) {
    WebRequest request({.address = "file:" + FindResource(file)});
    co_await request;
    if (!request.Error().empty())
        co_return;
    // Decoding takes longer than a frame has.
    auto decoding = AskWorker([bytes = request.Bytes(), file] { return ReadPng(bytes, file); });
    std::optional<Picture> picture = co_await decoding;
    if (picture)
        *result = Texture::Make(*picture, file);
}

} // namespace client
