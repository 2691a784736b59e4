// The buffs of one character, as the server tells them. A buff whose time is over stays until the server takes it away.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class XCfgBuff;
class XCharacter;
class XLuaRow;

struct XBuff {
    static constexpr double forever = -1;

    uint16_t BuffId = 0;
    int RemainLife = 0;       // seconds, when the server told it last
    double endTime = forever; // by the game's clock
    int valueAddTimes = 1;    // how often he has it

    const XCfgBuff* CfgBuff() const;
    std::shared_ptr<XLuaRow> ScriptCfgBuff() const;

    static void Describe(ClassBuilder<XBuff>& self);
};

class XBuffOper : public Object {
    DESCRIBED(XBuffOper, Object)

public:
    using Buff = std::shared_ptr<XBuff>;

    explicit XBuffOper(XCharacter& owner) : m_owner(owner) {}

    // One that he has already gets the new time. Below 1 second it has no end. None when the tables lack it.
    Buff AddBuff(uint16_t id, int restTime, int valueAddTimes);
    void RemoveBuff(uint16_t id);
    // Without telling anybody.
    void Clear() { m_ExistBuff.clear(); }

    Buff GetBuff(uint16_t id) const;
    int GetBuffCount() const { return static_cast<int>(m_ExistBuff.size()); }
    // By their ids, the lowest first.
    std::vector<Buff> BuffList() const;
    std::vector<int> GetBuffList() const;
    // Windows learn how many he has.
    void TellCount() const;

private:
    XCharacter& m_owner;
    std::map<uint16_t, Buff> m_ExistBuff;
};

} // namespace client
