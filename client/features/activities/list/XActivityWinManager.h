// The timed activities: what the server says about each, and the ways into them.
//
//     XActivityWinManager::SP().EnterActivity(boarHunt);
//
// Who takes part walks up to the activity's host or is put beside him, enters through his guild, or asks the server.
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/Geometry.h"
#include "protocol/Activity.h"
#include "tables/XCfgActivity.h"

namespace client {

class XLuaRow;

enum ACTIVITY_STATUS {
    ACTIVITY_STATUS_WAIT, // announced
    ACTIVITY_STATUS_RUN,
    ACTIVITY_STATUS_END,
    ACTIVITY_STATUS_WAIT_END,
    ACTIVITY_STATUS_MAX
};

struct ActivityData {
    int id = 0;
    int nStatus = ACTIVITY_STATUS_WAIT; // as the server told last
    const XCfgActivity* cfgActivity = nullptr;
    bool bIsParticpate = false; // the server has let the player in

    static void Describe(ClassBuilder<ActivityData>& self);

private:
    std::shared_ptr<XLuaRow> ScriptRow() const;
};

// All activities in the order of the table.
class ActivityDic {
public:
    struct ActivityDicNode {
        int Key = 0;
        ActivityData Value;
    };

    void Add(int key, const ActivityData& value) { m_nodes.push_back({key, value}); }
    bool ContainsKey(int key) const { return Item(key) != nullptr; }
    const ActivityData* Item(int key) const; // none when it is missing
    ActivityData* Item(int key) { return const_cast<ActivityData*>(std::as_const(*this).Item(key)); }
    std::vector<int> Keys() const;
    std::vector<ActivityData> Values() const;
    int Count() const { return static_cast<int>(m_nodes.size()); }
    void Clear() { m_nodes.clear(); }

    static void Describe(ClassBuilder<ActivityDic>& self);

private:
    engine::Value ScriptItem(int key) const;

    std::vector<ActivityDicNode> m_nodes;
};

class XActivityWinManager : public XSingleton<XActivityWinManager> {
    DESCRIBED(XActivityWinManager, Object)

public:
    XActivityWinManager() { Init(); }
    void Init();
    void Reset(); // nothing has been told yet

    ActivityDic ActivityDataDic;
    int CurActivityId = -1; // announced last

    // --- What the server says ---
    void HandleSendActivityData(const SActivitySendActivityData& obj); // about all
    void HandleActivityChange(const SActivityActivityChange& obj);     // about one
    void SetEnterActivityResult(int nActitivyId, bool result);

    // --- The way in. A notice tells why he can't. ---
    void EnterActivity(int nActitivyId);
    // To a person of the table RefreshNpc, and talks to him: on foot with 0 or 2, at once with 1.
    void FindNpc(int id, int isTransport);
    void TransPort(uint16_t sceneId, const Vector3& position, int SceneId, int id);

private:
    void UpdateOtherViewChange(const SActivityActivityChange&) {} // for scripts
    static void OnSceneLoadedDone(int id, int SceneId, const Vector3& position);
};

} // namespace client
