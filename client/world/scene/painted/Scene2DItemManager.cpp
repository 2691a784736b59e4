/*
 * Keeps a stock of tiles and moves each between two places: the free list, and a map of the laid
 * ones by index. Initialize fills the stock, Lay takes a tile from it, and TakeUp gives the tile
 * back without its picture, so that a walk reuses tiles instead of making them. Clear destroys
 * them all.
 */
#include "client/world/scene/painted/Scene2DItemManager.h"

#include "client/core/Helper.h"
#include "client/resources/ResourceManager.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace {

constexpr int tileTemplate = 10013; // of the effects

} // namespace

void Scene2DItemManager::Initialize(int count) {
    SceneObject* tile =
        ResourceManager::LoadTemplate(AssetFilePrx::xEffect + std::to_string(tileTemplate), AssetLoadType::ALT_FOREVER);
    if (!tile)
        return;
    if (!m_root) {
        m_root = SceneObject::Make("Scene2DMap");
        m_root->SurviveSceneLoads();
    }
    // Laid tiles count too, so a further call only tops up the stock: with 40 laid and 10 free, a
    // count of 63 makes 13 more.
    while (static_cast<int>(m_free.size() + m_CurrentItems.size()) < count)
        m_free.push_back(std::make_unique<Scene2DItem>(*tile, *m_root));
}

Scene2DItem* Scene2DItemManager::Find(int index) const {
    auto found = m_CurrentItems.find(index);
    return found == m_CurrentItems.end() ? nullptr : found->second.get();
}

Scene2DItem* Scene2DItemManager::Lay(int index, const TileMap& map, int firstTexture) {
    int row = RowOf(index), column = ColumnOf(index);
    if (m_free.empty()) {
        Helper::LogErrorFormat("create item error , {0}_{1}", row, column);
        return nullptr;
    }
    // The index must not be laid yet, or the assignment would destroy the tile that lies there.
    std::unique_ptr<Scene2DItem>& item = m_CurrentItems[index] = std::move(m_free.back());
    m_free.pop_back();
    Vector2 middle = map.MiddleOf(column, row);
    item->Object->SetName(FormatText("{0}_{1}", row, column));
    item->Object->SetLocalScale({TileMap::tile.x, 0, TileMap::tile.y});
    item->Object->SetLocalPosition({middle.x, 0, middle.y});
    item->Index = index;
    item->TextureID = firstTexture + index;
    return item.get();
}

void Scene2DItemManager::TakeUp(int index) {
    auto found = m_CurrentItems.find(index);
    if (found == m_CurrentItems.end())
        return;
    // Lay doesn't touch the picture, so it has to go before the tile counts as free.
    found->second->UnloadFunc();
    found->second->QueueState = QueueItemState::QIS_Normal;
    m_free.push_back(std::move(found->second));
    m_CurrentItems.erase(found);
}

void Scene2DItemManager::SceneCleanup() {
    while (!m_CurrentItems.empty())
        TakeUp(m_CurrentItems.begin()->first);
}

void Scene2DItemManager::Clear() {
    // Brings the laid tiles back into the free list, so that clearing that list destroys them as
    // well.
    SceneCleanup();
    m_free.clear();
    if (m_root)
        m_root->Destroy();
    m_root = nullptr;
}

DESCRIBE(Scene2DItemManager) {
    METHOD(Sp);
}

} // namespace client
