/*
 * Keeps the scenery around the player standing and takes down what falls out of range. Parse sorts
 * the placements by cell, Init takes them over, and Fill builds the first surroundings in one go.
 * After that, ChangeCoord has a worker pick the cells, Show compares them with m_shown, and
 * OnFrame builds the rest from m_coming bit by bit. Cells in m_coming belong to the current
 * m_scenery and aren't in m_shown yet.
 */
#include "client/world/scene/MapObjects.h"

#include "client/app/LogicApp.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Helper.h"
#include "client/presentation/assets/Makers.h"
#include "client/world/entities/Sight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/grid/ScenePlacements.h"
#include "engine/base/Clock.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/phone/Device.h"

namespace client {

namespace {

constexpr int stepLimit = 2; // cells that he walks before anything changes
constexpr int stepLimitInFight = 10;
constexpr int growTime = 2000; // milliseconds
constexpr int lowDeviceRange = 15;
constexpr int piecesInFrame = 20; // half a millisecond

// How far from the player the screen shows anything, in cells, with the camera at its farthest: up to the upper
// corners, on wide screens some 20 units away.
int CellsInView() {
    const Vector3 eye(-8.5f, 11.7f, -8.5f); // from the player
    constexpr float widestThing = 6;
    float fieldOfView = 33, aspect = 1;
    if (LogicApp* app = LogicApp::SP(); app && app->MainCamera) {
        fieldOfView = std::clamp(app->MainCamera->fieldOfView, fieldOfView, 45.0f); // mounts widen it
        aspect = app->MainCamera->Aspect();
    }
    // Follows the ray through an upper corner of the screen down to the ground. It must point
    // downward to get there, which the limit of 45 degrees ensures: the corner's y is then still
    // about -0.4.
    float up = std::tan(glm::radians(fieldOfView / 2));
    Vector3 ahead = Normalized(-eye), right = Normalized(glm::cross(Vector3(0, 1, 0), ahead));
    Vector3 corner = ahead + (glm::cross(ahead, right) + right * aspect) * up;
    Vector3 ground = eye - corner * (eye.y / corner.y);
    return static_cast<int>(std::ceil(std::max(std::abs(ground.x), std::abs(ground.z)) + widestThing)) + stepLimit;
}

MapObject ToRecord(const ScenePlacement& placement, int sceneID, size_t num) {
    MapObject record{.position = placement.position,
                     .rotate = placement.rotate,
                     .scale = placement.scale,
                     .num = static_cast<uint32_t>(num),
                     .modelID = placement.modelID,
                     .sceneID = sceneID};
    for (const ScenePlacement::Light& light : placement.lights)
        record.lightMaps.push_back({light.index, light.place});
    return record;
}

// A square, not a circle. Picking and taking down both use it, so a cell that was just picked
// isn't dropped for the same middle and range.
bool IsWithin(MuCoord cell, MuCoord middle, int range) {
    return std::abs(cell.x - middle.x) <= range && std::abs(cell.y - middle.y) <= range;
}

const Answers g_hasScenery(ask::hasScenery, [] { return MapObjects::Instance().HasScenery(); });
const Answers g_moveScenery(ask::moveScenery, [](MuCoord cell) { MapObjects::Instance().ChangeCoord(cell); });

} // namespace

MapObjects::Scenery MapObjects::Parse(std::span<const uint8_t> bytes, int width, int height, int sceneID) {
    Scenery scenery;
    if (bytes.size() < 4) {
        Helper::LogError("scene dynamic model data is error.");
        return scenery;
    }
    size_t accepted = 0;
    for (const ScenePlacement& placement : ReadPlacements(bytes)) {
        float x = std::floor(placement.position.x), y = std::floor(placement.position.z);
        // Only accepted placements are counted: if the second of three lies outside, the others
        // get 0 and 1. A position that isn't a number fails these comparisons and is left out,
        // too.
        if (x >= 0 && y >= 0 && x < static_cast<float>(width) && y < static_cast<float>(height))
            scenery[MuCoord::Of(placement.position)].push_back(ToRecord(placement, sceneID, accepted++));
        else
            Helper::LogWarningFormat("Mapp Parse error x={0},y={1},width={2},height={3}", x, y, width, height);
    }
    return scenery;
}

void MapObjects::Init(Scenery scenery, int width, int height) {
    Clear();
    m_scenery = std::make_shared<const Scenery>(std::move(scenery));
    constexpr int largePlace = 201;
    bool isLarge = width >= largePlace && height >= largePlace;
    m_maxDisplayRange = isLarge ? 20 : TheDevice().processors <= 8 ? 18 : 24;
}

void MapObjects::Clear() {
    for (const auto& [coord, cell] : m_shown)
        Release(cell);
    m_shown.clear();
    m_coming.clear();
    // An Update that still waits for its worker sees by this that its cells are out of date.
    m_scenery = nullptr;
    m_lastUpdatedPoint.reset();
}

void MapObjects::Fill(MuCoord middle) {
    if (!m_scenery)
        return;
    m_lastUpdatedPoint = middle;
    int range = LogicApp::IsLowDevice                 ? lowDeviceRange + 1
                : XLogicWorld::SP().HasEnterGameScene ? std::max(20, CellsInView())
                                                      : 28;
    Show(CellsAround(*m_scenery, middle, range), middle, range);
    // Builds everything at once, without the limit of OnFrame, so that IsInitOver afterwards
    // speaks for the whole surroundings.
    while (!m_coming.empty())
        MakeNext();
}

void MapObjects::ChangeCoord(MuCoord coord) {
    if (!m_scenery || !NeedUpdate(coord))
        return;
    // Set before the search starts, so the next small steps don't start another, and Update can
    // tell whether it is still the latest.
    m_lastUpdatedPoint = coord;
    StartRoutine(Update(coord));
}

bool MapObjects::NeedUpdate(MuCoord coord) const {
    if (!m_lastUpdatedPoint)
        return true;
    // Rounded up, so one diagonal step, 1.41 cells, already counts as 2 and is enough outside a
    // fight; one straight step isn't.
    double way = std::ceil(std::hypot(coord.x - m_lastUpdatedPoint->x, coord.y - m_lastUpdatedPoint->y));
    XMainPlayer* player = XMainPlayer::Get();
    bool isFighting = player && player->GetCurrentBehaviourStateID() == EStateId::esFight;
    return way >= (isFighting ? stepLimitInFight : stepLimit);
}

// More and more, as far as the device bears it, but never less than the screen shows.
int MapObjects::NextRange() {
    if (LogicApp::IsLowDevice)
        return lowDeviceRange;
    int range = m_displayRange;
    // Growth happens only when an update asks, and counts from the next one: at 10 with a limit of
    // 18, this call still goes by 10 and the next by 12. The stored range stays below the limit.
    if (range + stepLimit < m_maxDisplayRange && Clock::Milliseconds() - m_stepTick > growTime) {
        m_displayRange += stepLimit;
        m_stepTick = Clock::Milliseconds();
    }
    return std::max(range, CellsInView());
}

Routine MapObjects::Update(MuCoord middle) {
    int range = NextRange();
    // The worker's own share keeps the scenery alive if Clear or Init lets go of it meanwhile. As
    // it is const, both threads can read it without a lock.
    std::shared_ptr<const Scenery> scenery = m_scenery;
    Answer<Cells> looking = AskWorker([=] { return CellsAround(*scenery, middle, range); });
    Cells cells = co_await looking;
    if (m_scenery == scenery && m_lastUpdatedPoint == middle) // he may be elsewhere by now
        Show(std::move(cells), middle, range);
}

// Numbers the cells ring by ring from the middle, which is 1. The first ring runs from 2 at (1, 0)
// over 3 at (1, 1) and 5 at (-1, 1) to 9 at (1, -1); the second starts with 10. No two offsets
// share a number, so it can serve as a key that sorts near cells first.
int MapObjects::SpiralIndex(int x, int y) {
    int ring = std::max(std::abs(x), std::abs(y));
    int middleRight = (2 * ring - 1) * (2 * ring - 1) + 2 * ring;
    if (x == -ring)
        return middleRight + 3 * ring - y;
    if (y == -ring)
        return middleRight + x + 5 * ring;
    return middleRight + (y == ring ? ring - x : y - ring);
}

MapObjects::Cells MapObjects::CellsAround(const Scenery& scenery, MuCoord middle, int range) {
    Cells cells;
    // The bounds cut out the columns in range, so the rest of a large place isn't visited; rows
    // are checked cell by cell.
    auto end = scenery.lower_bound({middle.x + range + 1, INT_MIN});
    for (auto cell = scenery.lower_bound({middle.x - range, INT_MIN}); cell != end; ++cell) {
        MuCoord coord = cell->first;
        if (IsWithin(coord, middle, range))
            cells.emplace(SpiralIndex(coord.x - middle.x, coord.y - middle.y), coord);
    }
    return cells;
}

void MapObjects::Show(Cells cells, MuCoord middle, int range) {
    std::erase_if(m_shown, [=](const auto& shown) {
        if (IsWithin(shown.first, middle, range))
            return false;
        Release(shown.second);
        return true;
    });
    // Replaces the old list instead of adding to it: cells that were waiting but are no longer in
    // range are forgotten. Those that stand already are then struck out, or they would be built
    // twice.
    m_coming = std::move(cells);
    std::erase_if(m_coming, [this](const auto& coming) { return m_shown.contains(coming.second); });
}

void MapObjects::OnFrame() {
    // The limit is checked between cells, as a cell is built whole. With 8 pieces in each, the
    // third still begins at 16 and the frame ends with 24.
    for (int made = 0; made < piecesInFrame && !m_coming.empty();)
        made += MakeNext();
}

int MapObjects::MakeNext() {
    // The lowest number is the nearest ring. There must be a cell waiting; its records exist, as
    // it was picked from this scenery.
    MuCoord coord = m_coming.extract(m_coming.begin()).mapped();
    Cell& cell = m_shown[coord];
    cell.container = SceneObject::Make(FormatText("{0}_{1}", coord.x, coord.y), &Owner());
    for (const MapObject& record : m_scenery->at(coord))
        cell.pieces.emplace_back(ask::newSceneryPiece(record, cell.container.Get(), {}, 1));
    return static_cast<int>(cell.pieces.size());
}

void MapObjects::Release(const Cell& cell) {
    // The pieces go before the container they were made under.
    for (const Ref<SceneryPiece>& piece : cell.pieces) {
        if (piece)
            piece->DestroyObject(true);
    }
    if (cell.container)
        cell.container->Destroy();
}

bool MapObjects::IsInitOver() const {
    return std::ranges::all_of(m_shown, [](const auto& shown) {
        return std::ranges::all_of(shown.second.pieces, [](const Ref<SceneryPiece>& piece) {
            // Pieces that are gone or have ended count as done, or SwitchScene would wait for them
            // until its time is up. Cells still in m_coming aren't considered.
            return !piece || piece->HasEnded() || piece->LoadDone;
        });
    });
}

DESCRIBE(MapObjects) {
    self.Property<&MapObjects::MaxDisplayRange>("MaxDisplayRange");
    self.Property<&MapObjects::HasScenery>("m_bInit");
    METHOD(Clear);
    METHOD(IsInitOver);
}

} // namespace client
