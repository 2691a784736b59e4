/*
 * Links the session with the message handlers. Init makes this object the session's listener and
 * puts each handler into a table by system id, while scripts fill a second table of the same size.
 * The session then calls handle, which reads the two leading bytes and runs the game's function
 * before the script's. The static IsDisconnectByPlayer is shared by all managers: while it is set,
 * messages are dropped and ReConnectServer refuses.
 */
#include "client/protocol/XNetworkManager.h"

#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/net/NetSession.h"
#include "client/protocol/HandlerClass.h"

namespace client {

namespace {

Ref<XNetworkManager> g_latest;

void LogNetwork(const std::string& str) {
    Helper::Log(str);
}

} // namespace

XNetworkManager::XNetworkManager() {
    g_latest = this;
    // The flag is static and outlives a manager, so a new one would otherwise start with the value
    // the last one left.
    IsDisconnectByPlayer = false;
    for (auto make : HandlerMakers())
        m_handlers.push_back(make());
}

XNetworkManager::~XNetworkManager() = default;

XNetworkManager* XNetworkManager::Sp() {
    return g_latest.Get();
}

void XNetworkManager::Init() {
    NetSession::Instance().init(this);
    for (const auto& handler : m_handlers) {
        // The function keeps a bare pointer to the handler, which m_handlers owns. An entry of
        // m_handlers must therefore not be removed while its function is in the table.
        Register(handler->SystemId(), [handler = handler.get()](const std::shared_ptr<ByteBuffer>& packet,
                                                                uint8_t sType) { handler->onMessage(packet, sType); });
    }
}

void XNetworkManager::Breathe() {
    NetSession::Instance().notify();
}

// Takes ids from 0 to 255 whose slot is still empty. On a refusal the slot keeps the function it
// has.
bool XNetworkManager::Add(Functions& functions, int nSystemId, PacketProcessFuc&& method) {
    if (nSystemId < 0 || nSystemId >= static_cast<int>(functions.size()) || functions[nSystemId].Node())
        return false;
    functions[nSystemId] = std::move(method);
    return true;
}

void XNetworkManager::Register(int nSystemId, PacketProcessFuc method) {
    if (!Add(m_ProcessMethod, nSystemId, std::move(method)))
        Helper::LogErrorFormat("[WARN] PacketGate.Register failed, nSystemId: {0}", nSystemId);
}

void XNetworkManager::LuaRegister(int nSystemId, PacketProcessFuc method) {
    // The result is dropped, so a refusal shows up nowhere. To replace a script's function, call
    // ClearLuaRegister first, which empties all slots.
    Add(m_ProcessLuaMethod, nSystemId, std::move(method));
}

void XNetworkManager::ClearLuaRegister() {
    m_ProcessLuaMethod.fill(nullptr);
}

void XNetworkManager::handle(std::shared_ptr<ByteBuffer> packet) {
    if (IsDisconnectByPlayer) { // it came before the player left
        ByteBuffer::release(packet);
        return;
    }
    // Both reads move the position, so the order matters: system id first, then sub-type. One byte
    // can't exceed 255, which keeps it inside the tables of 256.
    uint8_t systemId = packet->readByte();
    uint8_t sType = packet->readByte();
    try {
        m_ProcessMethod[systemId](packet, sType);
        if (const PacketProcessFuc& script = m_ProcessLuaMethod[systemId]) {
            // The game's function has moved the read position. Going back to 2, just behind system
            // id and sub-type, lets the script begin with the first field too.
            packet->seekRead(2);
            script(packet, sType);
        }
    } catch (const std::exception& error) {
        Helper::LogErrorFormat("[WARN] Exception :  {0}", error.what());
    }
    ByteBuffer::release(packet);
}

void XNetworkManager::onConnectionError() {
    SendEvent(EEvent::Network_ConnectError);
}

void XNetworkManager::onReadWriteError(const std::string&) {
    SendEvent(EEvent::Network_DisConnected);
}

void XNetworkManager::onEnterNormalSession() {
    // ConnectServer leaves the flag as it is. After the player has left, messages are dropped
    // until the new session gets here.
    IsDisconnectByPlayer = false;
    SendEvent(EEvent::Network_SessionStart);
}

void XNetworkManager::onHeartBeat(bool stopSession) {
    XEventManager::SP().QueueEvent(EEvent::Network_SessionCheck, stopSession);
}

bool XNetworkManager::IsConnect() const {
    return NetSession::Instance().NetState() == EM_NET_NORMAL_COMM;
}

void XNetworkManager::Connect(const std::string& strAddr, int nPort) {
    // Cleared before the attempt begins, so that it can't wipe out what onConnected sets for it.
    m_canSession = false;
    NetSession::Instance().connect(strAddr, nPort, LogNetwork);
}

bool XNetworkManager::ConnectServer(const std::string& strAddr, int nPort) {
    Connect(strAddr, nPort);
    return true;
}

bool XNetworkManager::ReConnectServer(const std::string& strAddr, int nPort) {
    if (IsDisconnectByPlayer || ask::isReadyingScene())
        return false;
    Helper::LogFormat("-----reconnect server: {0}", strAddr);
    Connect(strAddr, nPort);
    return true;
}

void XNetworkManager::DisconnectServer(bool dispose) {
    // Set before the session is told, so that handle drops whatever still arrives during the
    // disconnect.
    IsDisconnectByPlayer = true;
    m_canSession = false;
    Helper::Log("-----disconnect server");
    NetSession::Instance().disconnect();
    if (dispose)
        NetSession::Instance().Dispose();
}

DESCRIBE(XNetworkManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(Breathe);
    METHOD(Register);
    METHOD(LuaRegister);
    METHOD(ClearLuaRegister);
    METHOD(ConnectServer);
    METHOD(ReConnectServer);
    METHOD(DisconnectServer);
    METHOD(IsConnect);
    self.Property<&XNetworkManager::CanSession>("CanSession");
    FIELD(IsDisconnectByPlayer);
}

} // namespace client
