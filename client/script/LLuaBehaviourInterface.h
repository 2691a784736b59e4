// The script object of a component: an instance that a global script class made with its function "new", and the
// functions that it has under fixed names. What it lacks is not called.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"

namespace client {

class LLuaBehaviourInterface : public Object {
    DESCRIBED(LLuaBehaviourInterface, Object)

public:
    static inline const std::string AWAKE = "Awake";
    static inline const std::string START = "Start";
    static inline const std::string UPDATE = "Update";
    static inline const std::string ON_DISABLE = "OnDisable";
    static inline const std::string ON_ENABLE = "OnEnable";
    static inline const std::string ON_DESTROY = "OnDestroy";
    static inline const std::string ON_UI_INIT = "Init";
    static inline const std::string ON_UI_SHOW = "Show";
    static inline const std::string ON_UI_HIDE = "Hide";

    // False when there is no such class or it makes nothing; one that is malformed is told in the log.
    bool CreateClassInstance(const std::string& strClassName);

    // None before there is an instance.
    const std::shared_ptr<ScriptTable>& LuaTable() const { return m_LuaTable; }
    void SetData(const std::string& strName, const Value& cValue);
    Value GetData(const std::string& strName) const;

    // Of the instance; empty when it has none of that name.
    AnyCallback FindMethod(const std::string& strFunc) const;
    // With the instance as the first argument. An error inside is only logged.
    void CallMethod(const AnyCallback& method) const;
    void CallMethod(const AnyCallback& method, const Value& obj1) const;

    void Awake() const { CallMethod(m_AwakeDelegate); }
    void Start() const { CallMethod(m_StartDelegate); }
    void Update() const {
        if (m_UpdateDelegate.Node()) // asked in every frame
            CallMethod(m_UpdateDelegate);
    }
    void OnDisable() const { CallMethod(m_OnDisableDelegate); }
    void OnEnable() const { CallMethod(m_OnEnableDelegate); }
    void OnDestroy() const { CallMethod(m_OnDestroyDelegate); }
    void OnUIInit() const { CallMethod(m_OnUIInitDelegate); }
    void OnUIShow(const Value& CurIndex) const;
    void OnUIHide() const { CallMethod(m_OnUIHideDelegate); }

private:
    void Call(const AnyCallback& method, Arguments arguments) const;

    std::shared_ptr<ScriptTable> m_LuaTable;
    AnyCallback m_AwakeDelegate, m_StartDelegate, m_UpdateDelegate, m_OnDisableDelegate, m_OnEnableDelegate,
        m_OnDestroyDelegate, m_OnUIInitDelegate, m_OnUIShowDelegate, m_OnUIHideDelegate;
};

} // namespace client
