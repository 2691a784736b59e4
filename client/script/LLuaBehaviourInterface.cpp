/*
 * Ties one script instance to the events of a component. CreateClassInstance has to come first: it
 * makes the instance and looks up its event functions once, so that later events need no search by
 * name. An event then passes its stored callback through CallMethod, which puts the instance in
 * front of the arguments, to Call, which checks both and logs errors. Until there is an instance,
 * events do nothing and GetData gives none.
 */
#include "client/script/LLuaBehaviourInterface.h"

#include "client/core/Helper.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/XUtil.h"

namespace client {

bool LLuaBehaviourInterface::CreateClassInstance(const std::string& strClassName) {
    try {
        m_LuaTable = lua::NewInstance(strClassName);
        if (!m_LuaTable)
            return false;
        // The table has to be set before these lookups, since FindMethod reads from it. A function
        // that the script puts under one of these names later isn't picked up.
        m_AwakeDelegate = FindMethod(AWAKE);
        m_StartDelegate = FindMethod(START);
        m_UpdateDelegate = FindMethod(UPDATE);
        m_OnDisableDelegate = FindMethod(ON_DISABLE);
        m_OnEnableDelegate = FindMethod(ON_ENABLE);
        m_OnDestroyDelegate = FindMethod(ON_DESTROY);
        m_OnUIInitDelegate = FindMethod(ON_UI_INIT);
        m_OnUIShowDelegate = FindMethod(ON_UI_SHOW);
        m_OnUIHideDelegate = FindMethod(ON_UI_HIDE);
        return true;
    } catch (const std::exception& error) {
        Helper::LogError(XUtil::FormatException(error));
        return false;
    }
}

void LLuaBehaviourInterface::SetData(const std::string& strName, const Value& cValue) {
    if (m_LuaTable && !strName.empty())
        m_LuaTable->Set(strName, cValue);
}

Value LLuaBehaviourInterface::GetData(const std::string& strName) const {
    return m_LuaTable && !strName.empty() ? m_LuaTable->Get(strName, TypeOf<Value>()) : Value();
}

AnyCallback LLuaBehaviourInterface::FindMethod(const std::string& strFunc) const {
    return GetData(strFunc).As<AnyCallback>();
}

void LLuaBehaviourInterface::Call(const AnyCallback& method, Arguments arguments) const {
    // An instance may lack some of the event functions, so an empty callback is a normal case and
    // isn't logged.
    if (!m_LuaTable || !method)
        return;
    try {
        method(arguments);
    } catch (const std::exception& error) {
        Helper::LogError(XUtil::FormatException(error));
    }
}

void LLuaBehaviourInterface::CallMethod(const AnyCallback& method) const {
    Value arguments[] = {m_LuaTable};
    Call(method, arguments);
}

void LLuaBehaviourInterface::CallMethod(const AnyCallback& method, const Value& obj1) const {
    Value arguments[] = {m_LuaTable, obj1};
    Call(method, arguments);
}

void LLuaBehaviourInterface::OnUIShow(const Value& CurIndex) const {
    // Without an index the script gets the instance alone, not a second argument that is nil; with
    // index 2 it gets the instance and 2.
    if (CurIndex.IsNone())
        CallMethod(m_OnUIShowDelegate);
    else
        CallMethod(m_OnUIShowDelegate, CurIndex);
}

DESCRIBE(LLuaBehaviourInterface) {
    self.Property<&LLuaBehaviourInterface::LuaTable>("LuaTable");
    METHOD(SetData);
    METHOD(GetData);
    METHOD(FindMethod);
    // The signature picks the overload, as the name alone would be ambiguous.
    OVERLOAD(CallMethod, void(LLuaBehaviourInterface::*)(const AnyCallback&) const);
    OVERLOAD(CallMethod, void(LLuaBehaviourInterface::*)(const AnyCallback&, const Value&) const);
}

} // namespace client
