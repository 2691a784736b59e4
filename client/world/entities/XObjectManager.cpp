#include "client/world/entities/XObjectManager.h"

#include <algorithm>
#include <bit>
#include <cstdio>
#include <cstdlib>

#include "client/app/LogicApp.h"
#include "client/app/PlaceLoading.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/data/StaticProperty.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/entities/things/XGatherObject.h"
#include "client/world/entities/things/XTransPoint.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XPlayer.h"
#include "engine/base/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgNpcData.h"

namespace client {

namespace {

constexpr double sweepInterval = 10; // seconds by the real clock
constexpr double npcInterval = 1;
constexpr float sideways = 100; // degrees from the way he looks

const Turn g_init(WorldReady::XObjectManager, [] { XObjectManager::SP().Init(); });
const Turn g_breathe(WorldFrame::XObjectManager, [] { XObjectManager::SP().Breathe(); });
const Forgets g_clear(Forgetting::Entities, [] { XObjectManager::SP().RemoveAllObject(true); });
const Turn g_end(WorldEnded::XObjectManager, [] { XObjectManager::SP().RemoveAllObject(true); });

} // namespace

// --- Kinds ---

void XObjectManager::AddKind(tagEntityType kind, Maker maker, const char* by) {
    KnownKind& known = s_known.at(static_cast<size_t>(kind));
    if (known.maker) { // there is no log yet and nobody to catch
        std::fprintf(stderr, "%s and %s make entities of the same kind\n", known.by, by);
        std::_Exit(1);
    }
    known = {maker, by};
}

XObjectManager::Kind* XObjectManager::Find(tagEntityType kind) {
    auto place = static_cast<size_t>(kind);
    return place < m_AllObject.size() ? &m_AllObject[place] : nullptr;
}

XGameObject* XObjectManager::createEntity(uint64_t handle) {
    auto type = static_cast<tagEntityType>(handle >> 32);
    Kind* kind = Find(type);
    if (!kind)
        return nullptr;
    Maker maker = s_known[static_cast<size_t>(type)].maker;
    return Add(*kind, handle, maker ? maker(handle) : std::make_unique<XGameObject>(handle));
}

XGameObject* XObjectManager::Add(Kind& kind, uint64_t handle, std::unique_ptr<XGameObject> entity) {
    Let(kind, handle);
    kind.order.emplace_back(entity.get());
    return (kind.entities[handle] = std::move(entity)).get();
}

// --- Every frame ---

float XObjectManager::DefaultMaxRange() {
    return LogicApp::IsLowDevice ? 196 : 256;
}

void XObjectManager::Init() {
    MaxVisibleRange = DefaultMaxRange();
    _destoryPoolTick = _secendBrethTick = 0;
    XLogicWorld::SP().ObjectManager = this;
    ask::removeOtherEntities.AnswerWith([] { SP().RemoveAllObject(false); });
    XEventManager::SP().AddHandler({this, &XObjectManager::Talk}, {EEvent::Monster_Talk});
}

void XObjectManager::Talk(int, Arguments args) {
    XGameObject* speaker = args.size() >= 2 ? GetObject(args[0].To<uint64_t>().value_or(0)) : nullptr;
    if (speaker)
        speaker->Trigger(EAvatarEvent::evtMonsterTalk, args[1].To<std::string>().value_or(""));
}

void XObjectManager::Breathe() {
    EndThoseWhoLeft();
    HaveMonsterVisible = false;
    for (Kind& kind : m_AllObject)
        BreatheAll(kind);
    double now = Frame::RealTime();
    if (now - _destoryPoolTick >= sweepInterval) {
        _destoryPoolTick = now;
        SweepDisappeared();
    }
    if (now - _secendBrethTick >= npcInterval) {
        _secendBrethTick = now;
        CheckNearbyNpc();
    }
}

// Of hundreds who leave at once, as many end as the frame has time for.
void XObjectManager::EndThoseWhoLeft() {
    constexpr double mostSeconds = 0.002;
    for (double end = Clock::Seconds() + mostSeconds; !m_left.empty() && Clock::Seconds() < end;) {
        std::unique_ptr<XGameObject> entity = std::move(m_left.back());
        m_left.pop_back();
        entity->Destroy();
    }
    std::erase_if(m_sinking, [](const auto& dead) { return !dead->Avatar() || !dead->Avatar()->Master(); });
}

void XObjectManager::BreatheAll(Kind& kind) {
    for (size_t i = 0; i < kind.order.size(); ++i) {
        Ref<XGameObject> entity = kind.order[i];
        if (!entity || entity->IsWaitRemove || !entity->IsActive || entity->IsDisappeared())
            continue;
        HaveMonsterVisible = HaveMonsterVisible || entity->EntityType == EBehaviourType::e_BehaviourType_Monster ||
                             entity->EntityType == EBehaviourType::e_BehaviourType_OtherPlayer;
        entity->Breathe();
    }
    // By object: another one may have its handle already.
    std::erase_if(kind.order, [&](const Ref<XGameObject>& entity) {
        if (!entity || !entity->IsWaitRemove)
            return !entity;
        auto place = kind.entities.find(entity->ID);
        if (place != kind.entities.end() && place->second.get() == entity.Get()) {
            (place->second->Avatar() ? m_sinking : m_left).push_back(std::move(place->second));
            kind.entities.erase(place);
        }
        return true;
    });
}

void XObjectManager::SweepDisappeared() {
    double now = Frame::RealTime();
    ForAll([now](XGameObject& entity) {
        if (entity.IsDisappeared() && now - entity.LastDisAppear() >= XGameObject::DESTROY_DELAY_TIME)
            entity.Destroy();
    });
}

void XObjectManager::OnLevelLoaded(int sceneId, int sceneType) {
    ForAll([=](XGameObject& entity) { entity.OnLevelLoaded(sceneId, sceneType); });
    _secendBrethTick = 0;
}

void XObjectManager::ForAll(const std::function<void(XGameObject&)>& function) {
    for (size_t kind = 0; kind < kinds; ++kind)
        ForAll(static_cast<tagEntityType>(kind), function);
}

void XObjectManager::ForAll(tagEntityType type, const std::function<void(XGameObject&)>& function) {
    const Kind* kind = Find(type);
    for (size_t i = 0; kind && i < kind->order.size(); ++i) {
        if (Ref<XGameObject> entity = kind->order[i])
            function(*entity);
    }
}

// --- What the server says ---

void XObjectManager::EntityAppear(const SLogicEntityAppear& message) {
    XDynamicAttrMgr attributes;
    attributes.UpdateDynAttrs(message.properties);
    XGameObject* entity = GetObject(message.entityHandle);
    if (entity && !entity->IsWaitRemove) {
        entity->UpdateDynAttrs(attributes);
        entity->OnServerReappear(message);
        return;
    }
    entity = createEntity(message.entityHandle);
    if (!entity)
        return;
    entity->SplitNames(message.entityName);
    entity->UpdateDynAttrs(attributes);
    entity->SetPosition({message.posX, 0, message.posY});
    entity->SetDirection({0, message.dir, 0});
    entity->SetModelID(entity->DynamicAttrs().GetUInt(EPD::PROP_ENTITY_MODELID));
    entity->ObjectId = static_cast<int>(entity->DynamicAttrs().GetUInt(EPD::PROP_ENTITY_ID));
    if (!entity->OnServerAppear(message))
        return;
    entity->Appear();
    entity->OnServerAppeared(message);
}

void XObjectManager::EntityDisappear(uint64_t handle) {
    XGameObject* entity = GetObject(handle);
    if (!entity || entity->IsMainPlayer())
        return;
    if (entity->EntityType == EBehaviourType::e_BehaviourType_DropItem || entity->IsDead())
        entity->Destroy();
    else
        entity->DisAppear();
}

void XObjectManager::EntityDie(uint64_t handle) {
    XGameObject* entity = GetObject(handle);
    if (entity && !entity->IsMainPlayer())
        entity->Destroy();
}

// --- People who always stand there ---

void XObjectManager::UpdateNpcData(const SLogicEnterScene& message) {
    m_SceneNpcDataList.clear();
    for (const auto& npc : message.npcList)
        m_SceneNpcDataList.push_back(
            {npc.handle, npc.npcId, {npc.x, 0, npc.y}, npc.dir, std::string(npc.npcName), npc.isShow == 1});
}

void XObjectManager::UpdateNpcData(uint32_t npcId, bool isShown) {
    auto npc = std::ranges::find(m_SceneNpcDataList, static_cast<int>(npcId), &SceneNpc::npcId);
    if (npc != m_SceneNpcDataList.end())
        npc->isShow = isShown;
}

void XObjectManager::CheckNearbyNpc() {
    if (!m_mainPlayer)
        return;
    for (const SceneNpc& npc : std::vector(m_SceneNpcDataList)) { // whoever hears of them may change the list
        if (npc.isShow && m_mainPlayer &&
            XUtil::CalcDistanceSQR(m_mainPlayer->Position(), npc.position) <= MaxVisibleRange)
            NpcAppear(npc);
        else
            NpcDisappear(npc.handle);
    }
}

void XObjectManager::NpcAppear(const SceneNpc& npc) {
    XGameObject* entity = GetObject(npc.handle);
    if (entity && !entity->IsWaitRemove) {
        if (entity->IsDisappeared())
            entity->ComeBack();
        return;
    }
    const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(npc.npcId);
    entity = row ? createEntity(npc.handle) : nullptr;
    if (!entity)
        return;
    entity->SetScale(row->modelSize());
    entity->SetModelID(row->modelid());
    entity->SetPosition(npc.position);
    entity->SetDirection({0, npc.dir, 0});
    entity->ObjectId = npc.npcId;
    entity->SplitNames(npc.npcName);
    entity->PushOnTerrain();
    entity->Appear();
}

void XObjectManager::NpcDisappear(uint64_t handle) {
    XGameObject* entity = GetObject(handle);
    if (entity && !entity->IsMainPlayer() && !entity->IsDisappeared())
        entity->DisAppear();
}

// --- Who is there ---

XGameObject* XObjectManager::GetObject(uint64_t handle) const {
    if (m_mainPlayer && m_mainPlayer->ID == handle)
        return m_mainPlayer.Get();
    return GetObject(static_cast<tagEntityType>(handle >> 32), handle);
}

XGameObject* XObjectManager::GetObject(tagEntityType type, uint64_t handle) const {
    const Bucket& entities = GetEntityList(type);
    auto place = entities.find(handle);
    return place == entities.end() ? nullptr : place->second.get();
}

XGameObject* XObjectManager::GetObjectByDouble(double handle) const {
    return GetObject(std::bit_cast<uint64_t>(handle));
}

XPlayer* XObjectManager::GetPlayer(uint64_t handle) const {
    bool isMainPlayer = m_mainPlayer && m_mainPlayer->ID == handle;
    return dynamic_cast<XPlayer*>(isMainPlayer ? m_mainPlayer.Get() : GetObject(tagEntityType::enActor, handle));
}

std::vector<XPlayer*> XObjectManager::GetPlayerInRace() const {
    std::vector<XPlayer*> players;
    for (const auto& [handle, entity] : GetEntityList(tagEntityType::enActor))
        players.push_back(dynamic_cast<XPlayer*>(entity.get()));
    return players;
}

Vector3 XObjectManager::GetObjectPosTo2DPos(double handle) const {
    const XGameObject* entity = GetObjectByDouble(handle);
    const Camera* world = Camera::Main();
    const Camera* windows = LogicApp::SP() ? LogicApp::SP()->UICamera.Get() : nullptr;
    return entity && world && windows ? windows->ViewportToWorld(world->WorldToViewport(entity->Position()))
                                      : Vector3(0);
}

std::map<uint64_t, XGameObject*> XObjectManager::EntitiesByHandle(tagEntityType type) const {
    std::map<uint64_t, XGameObject*> entities;
    for (const auto& [handle, entity] : GetEntityList(type))
        entities.emplace(handle, entity.get());
    return entities;
}

const XObjectManager::Bucket& XObjectManager::GetEntityList(tagEntityType type) const {
    static const Bucket nobody;
    const Kind* kind = Find(type);
    return kind ? kind->entities : nobody;
}

XGameObject* XObjectManager::GetRandomEntity(tagEntityType type) const {
    const Bucket& entities = GetEntityList(type);
    return entities.empty()
               ? nullptr
               : std::next(entities.begin(), Random::Range(0, static_cast<int>(entities.size())))->second.get();
}

XGameObject* XObjectManager::FindInSight(tagEntityType type, int objectId) const {
    for (const auto& [handle, entity] : GetEntityList(type)) {
        if (entity->ObjectId == objectId && entity->Avatar() && !entity->IsDisappeared())
            return entity.get();
    }
    return nullptr;
}

// --- Who is near ---

float XObjectManager::DistanceSqr(const XGameObject& entity) const {
    return m_mainPlayer ? XUtil::CalcDistanceSQR(m_mainPlayer->Position(), entity.Position())
                        : std::numeric_limits<float>::infinity();
}

XGameObject* XObjectManager::GetNearestEntity(tagEntityType type, float minDistance, const Restrain& restrain) const {
    float limit = minDistance * minDistance;
    uint64_t cart = ask::escortedCart();
    XGameObject* nearest = nullptr;
    for (const auto& [handle, entity] : GetEntityList(type)) {
        if (!entity->Visible() || (cart && handle == cart) || DistanceSqr(*entity) > limit)
            continue;
        const XCfgMonster* monster = entity->EntityType == EBehaviourType::e_BehaviourType_Monster
                                         ? XCfgMonsterMgr::SP().GetConfig(entity->ObjectId)
                                         : nullptr;
        if ((monster && monster->DenyAttackedByActor() == 1) || (restrain && !restrain.CallKept(*entity)))
            continue;
        nearest = entity.get();
        limit = DistanceSqr(*entity);
    }
    return nearest;
}

XMonster* XObjectManager::GetNearestMonster(float minDistance) const {
    return dynamic_cast<XMonster*>(GetNearestEntity(tagEntityType::enMonster, minDistance,
                                                    [](XGameObject& monster) { return !monster.IsDead(); }));
}

std::vector<XGameObject*> XObjectManager::GetNearByEntityList(tagEntityType type, float minDistance,
                                                              const Restrain& restrain) const {
    std::vector<XGameObject*> near;
    for (const auto& [handle, entity] : GetEntityList(type)) {
        if ((entity->Visible() || !entity->IsDisappeared()) && DistanceSqr(*entity) <= minDistance * minDistance &&
            (!restrain || restrain.CallKept(*entity)))
            near.push_back(entity.get());
    }
    return near;
}

std::vector<XGameObject*> XObjectManager::FindNearEntity(tagEntityType type, float minDistance,
                                                         const Vector3& clickPos) const {
    std::vector<XGameObject*> near;
    for (const auto& [handle, entity] : GetEntityList(type)) {
        if (entity->Visible() && XUtil::CalcDistanceXZ(clickPos, entity->Position()) <= minDistance)
            near.push_back(entity.get());
    }
    return near;
}

std::vector<XGameObject*> XObjectManager::GetClickNearByEntityList(const Vector3& clickPos, float minDistance) const {
    std::vector<XGameObject*> near = FindNearEntity(tagEntityType::enNpc, minDistance, clickPos);
    std::ranges::copy(FindNearEntity(tagEntityType::enActor, minDistance, clickPos), std::back_inserter(near));
    return near;
}

XGameObject* XObjectManager::GetNearestEntityFromDirection(tagEntityType type, float distance) const {
    const SceneObject* body = m_mainPlayer ? m_mainPlayer->SlotBottom.Get() : nullptr;
    if (!body)
        return nullptr;
    float limit = distance * distance;
    float widest = std::cos(glm::radians(sideways));
    XGameObject* nearest = nullptr;
    for (const auto& [handle, entity] : GetEntityList(type)) {
        Vector3 way = entity->Position() - m_mainPlayer->Position();
        float length = glm::length(way);
        if (!entity->Visible() || DistanceSqr(*entity) > limit ||
            (length > 0 && glm::dot(way / length, body->Forward()) < widest))
            continue;
        nearest = entity.get();
        limit = DistanceSqr(*entity);
    }
    return nearest;
}

// --- Out of sight for a while ---

bool XObjectManager::IsHidden(tagEntityType type) const {
    const Kind* kind = Find(type);
    return kind && kind->isHidden;
}

bool XObjectManager::CheckVisible(XGameObject& entity) const {
    if (entity.IsMainPlayer())
        return true;
    if (!entity.LoadDone)
        return false;
    bool isNear = !entity.IsDisappeared() && DistanceSqr(entity) <= MaxVisibleRange;
    entity.SetVisible(isNear);
    return isNear;
}

// Whoever the server has taken away only wakes, so that he can come back.
void XObjectManager::SetAllObjectActive(bool isActive) {
    for (Kind& kind : m_AllObject)
        kind.isHidden = !isActive;
    auto set = [isActive](XGameObject& entity) {
        entity.IsActive = isActive;
        if (!entity.IsDisappeared())
            entity.SetVisible(isActive);
    };
    ForAll(set);
    if (m_mainPlayer)
        m_mainPlayer->SetVisible(isActive);
}

void XObjectManager::SetAllObjectHudActive(bool isActive) {
    ForAll([isActive](XGameObject& entity) {
        if (!entity.IsDisappeared())
            entity.SetHudVisible(isActive);
    });
    if (m_mainPlayer)
        m_mainPlayer->SetHudVisible(isActive);
}

void XObjectManager::SetObjectActiveByEntityType(bool isActive, tagEntityType type, const Restrain& restrain) {
    auto set = [&](XGameObject& entity) {
        if (entity.IsMainPlayer() || entity.IsDisappeared() || (restrain && restrain(entity)))
            return;
        entity.SetVisible(isActive);
        if (!isActive)
            entity.SetHudVisible(true);
    };
    ForAll(type, set);
    if (type != tagEntityType::enActor)
        return;
    ForAll(tagEntityType::enMonster, [&](XGameObject& entity) { // images of players who are away
        if (entity.EntityType == EBehaviourType::e_BehaviourType_OtherPlayer)
            set(entity);
    });
}

void XObjectManager::SetAllObjectActiveByType(bool isActive, tagEntityType type) {
    if (Kind* kind = Find(type))
        kind->isHidden = !isActive;
    ForAll(type, [isActive](XGameObject& entity) {
        if (entity.IsDisappeared())
            return;
        entity.SetVisible(isActive);
        entity.SetHudVisible(isActive);
    });
}

// --- Out of the world ---

void XObjectManager::Let(Kind& kind, uint64_t handle) {
    auto place = kind.entities.find(handle);
    if (place == kind.entities.end())
        return;
    // Somebody may be stepping through them: the next Breathe closes the gap.
    std::ranges::replace(kind.order, Ref<XGameObject>(place->second.get()), Ref<XGameObject>());
    m_left.push_back(std::move(place->second));
    kind.entities.erase(place);
}

void XObjectManager::RemoveObject(tagEntityType type, uint64_t handle) {
    if (Kind* kind = Find(type))
        Let(*kind, handle);
}

void XObjectManager::RemoveObjectByType(tagEntityType type) {
    Kind* kind = Find(type);
    if (!kind)
        return;
    ForAll(type, [](XGameObject& entity) { entity.Destroy(); });
    while (!kind->entities.empty())
        Let(*kind, kind->entities.begin()->first);
}

void XObjectManager::RemoveAllObject(bool delMainPlayer) {
    m_SceneNpcDataList.clear();
    std::ranges::move(m_sinking, std::back_inserter(m_left));
    m_sinking.clear();
    for (Kind& kind : m_AllObject)
        kind.isHidden = false;
    for (size_t type = 0; type < kinds; ++type) {
        Kind& kind = m_AllObject[type];
        while (static_cast<tagEntityType>(type) != tagEntityType::enMainPlayer && !kind.entities.empty()) {
            kind.entities.begin()->second->IsWaitRemove = true;
            Let(kind, kind.entities.begin()->first);
        }
    }
    ForAll(tagEntityType::enMainPlayer, [](XGameObject& entity) { entity.Release(); });
    if (delMainPlayer && m_mainPlayer)
        m_mainPlayer->Destroy();
}

DESCRIBE(XObjectManager) {
    METHOD(Sp);
    FIELD(MaxVisibleRange);
    DescribeStatic<&XObjectManager::DefaultMaxRange>(self, "DefaultMaxRange");
    FIELD(HaveMonsterVisible);
    METHOD(SetVisibleRange);
    METHOD(SecendBreth);
    METHOD(EntityDisappear);
    METHOD(EntityDie);
    OVERLOAD(UpdateNpcData, void(XObjectManager::*)(uint32_t, bool));
    METHOD(CheckNearbyNpc);
    METHOD(AppearTransPoint);
    METHOD(createEntity);
    OVERLOAD(GetObject, XGameObject * (XObjectManager::*)(uint64_t) const);
    OVERLOAD(GetObject, XGameObject * (XObjectManager::*)(tagEntityType, uint64_t) const);
    METHOD(GetObjectByDouble);
    METHOD(GetPlayer);
    METHOD(GetPlayerInRace);
    METHOD(GetObjectPosTo2DPos);
    self.Method<&XObjectManager::EntitiesByHandle>("GetEntityList");
    METHOD(GetRandomEntity);
    METHOD(GetNearestEntity);
    METHOD(GetNearestMonster);
    METHOD(GetNearByEntityList);
    METHOD(doShowDropItem);
    METHOD(GetNearestDropItem);
    METHOD(GetNearestGather);
    METHOD(GetDropItem);
    METHOD(FindNearEntity);
    METHOD(GetClickNearByEntityList);
    METHOD(GetNearestEntityFromDirection);
    METHOD(CheckVisible);
    METHOD(SetAllObjectActive);
    METHOD(SetAllObjectHudActive);
    METHOD(SetObjectActiveByEntityType);
    METHOD(SetAllObjectActiveByType);
    METHOD(RemoveObject);
    METHOD(RemoveObjectByType);
    METHOD(RemoveAllObject);
}

} // namespace client
