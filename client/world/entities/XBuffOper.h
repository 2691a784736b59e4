// The buffs that a character carries, as the server says. Their time may run out here, but only the server takes them
// away.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/Prelude.h"

namespace client {

class XCfgBuff;
class XGameObject;

class XBuff final : public Object {
    DESCRIBED(XBuff, Object)

public:
    explicit XBuff(const XCfgBuff& row) : m_row(row) {}

    int BuffId() const;
    const XCfgBuff& CfgBuff() const { return m_row; }
    int RemainLife = 0;    // seconds, as the server told them last
    double endTime = -1;   // by the game's clock; -1 is never
    int valueAddTimes = 0; // how often it counts

private:
    const XCfgBuff& m_row;
};

class XBuffOper final : public Object {
    DESCRIBED(XBuffOper, Object)

public:
    explicit XBuffOper(XGameObject& owner) : m_owner(owner) {}

    // Or refreshes it. None when the tables lack it. Without seconds it stays for good.
    XBuff* AddBuff(uint16_t buffId, int seconds, int times);
    void RemoveBuff(uint16_t buffId);
    void Clear() { m_ExistBuff.clear(); } // tells nobody

    XBuff* GetBuff(uint16_t buffId) const;
    int GetBuffCount() const { return static_cast<int>(m_ExistBuff.size()); }
    // By their numbers.
    std::vector<XBuff*> BuffList() const;
    std::vector<int> GetBuffList() const;

private:
    void TellCount() const;

    XGameObject& m_owner;
    std::map<uint16_t, std::unique_ptr<XBuff>> m_ExistBuff;
};

} // namespace client
