/*
 * Offers a bundle's packaged copy only if it isn't the file already in use and its MD5 matches the
 * record.
 */
#include "client/resources/DamagedBundles.h"

#include "client/resources/AssetData.h"
#include "client/resources/ResourceFolders.h"
#include "client/toolbox/MobileUtil.h"

namespace client {

std::string FindPackagedCopy(const AssetData& bundle) {
    std::string path = FindPackaged(bundle.FileName);
    return path != bundle.GetAssetPath() && MobileUtil::GenFileMD5(path) == bundle.MD5 ? path : "";
}

} // namespace client
