// Brings each message of the game server to the handler of its system, and then to the scripts'.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "client/net/IMessageHandler.h"
#include "client/protocol/SystemHandler.h"
#include "engine/objects/Callback.h"

namespace client {

class XNetworkManager : public IMessageHandler {
    DESCRIBED(XNetworkManager, Object)

public:
    // Gets the body with its first field to be read next, and the sub-type.
    using PacketProcessFuc = Callback<void(const std::shared_ptr<ByteBuffer>& packet, uint8_t sType)>;

    // Makes all known handlers; see HandlerClass.
    XNetworkManager();
    ~XNetworkManager() override;

    // The latest one made; none before the first.
    static XNetworkManager* Sp();

    // Takes over the session, and registers its handlers.
    void Init();
    // Once per frame.
    void Breathe();

    // A system has one function; a second one is refused with a line in the log.
    void Register(int nSystemId, PacketProcessFuc method);
    // Scripts hear a message after the game did, and not at all when the game failed on it.
    void LuaRegister(int nSystemId, PacketProcessFuc method);
    void ClearLuaRegister();

    bool ConnectServer(const std::string& strAddr, int nPort);
    // Refused after the player has left the server, and while a scene is being readied.
    bool ReConnectServer(const std::string& strAddr, int nPort);
    void DisconnectServer(bool dispose);
    // Also true after a lost connection, until the next one shakes hands.
    bool IsConnect() const;

    // Whether a connection stood for the current attempt.
    bool CanSession() const { return m_canSession; }
    static inline bool IsDisconnectByPlayer = false;

    void handle(std::shared_ptr<ByteBuffer> packet) override;
    void onConnected() override { m_canSession = true; }
    void onConnectionError() override;
    void onReadWriteError(const std::string& des) override;
    void onEnterNormalSession() override;
    void onHeartBeat(bool stopSession) override;

private:
    using Functions = std::array<PacketProcessFuc, 256>; // by system id

    static bool Add(Functions& functions, int nSystemId, PacketProcessFuc&& method);
    void Connect(const std::string& strAddr, int nPort);

    std::vector<std::unique_ptr<SystemHandler>> m_handlers;
    Functions m_ProcessMethod;
    Functions m_ProcessLuaMethod;
    bool m_canSession = false;
};

} // namespace client
