#include "client/resources/helpers/XPreloadManager.h"

#include "client/core/Helper.h"
#include "client/resources/Makers.h"

namespace client {

namespace {

constexpr uint32_t characterCount = 3;

} // namespace

void XPreloadManager::PreLoad() {
    if (!modelist.empty())
        return;
    tr = SceneObject::FindActive("LogicApp");
    LoadNext();
}

void XPreloadManager::LoadNext() {
    ask::model(index * 100 + 1, tr.Get(), {this, &XPreloadManager::LoadChooseCharacters});
}

void XPreloadManager::LoadChooseCharacters(X3dAsset* model) {
    if (!model)
        return;
    Helper::LogFormat("character {0} is preloaded", index);
    modelist.push_back(model);
    model->SetVisible(false);
    if (++index <= characterCount)
        LoadNext();
}

DESCRIBE(XPreloadManager) {
    METHOD(PreLoad);
}

} // namespace client
