#include "client/world/entities/skills/XBuffOper.h"

#include "client/core/XEventManager.h"
#include "client/tables/ScriptRow.h"
#include "client/world/entities/XCharacter.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgBuff.h"

namespace client {

const XCfgBuff* XBuff::CfgBuff() const {
    return XCfgBuffMgr::SP().GetConfig(BuffId);
}

std::shared_ptr<XLuaRow> XBuff::ScriptCfgBuff() const {
    return MakeScriptRow(XCfgBuffMgr::SP(), CfgBuff());
}

XBuffOper::Buff XBuffOper::AddBuff(uint16_t id, int restTime, int valueAddTimes) {
    if (!XCfgBuffMgr::SP().GetConfig(id))
        return nullptr;
    Buff& place = m_ExistBuff[id];
    if (!place)
        place = std::make_shared<XBuff>();
    Buff buff = place; // whoever hears of it may clear the list
    buff->BuffId = id;
    buff->RemainLife = restTime;
    buff->endTime = restTime < 1 ? XBuff::forever : Frame::Time() + restTime;
    buff->valueAddTimes = valueAddTimes;
    SendEvent(EEvent::Buff_AddBuff, m_owner.ID, id, restTime, valueAddTimes);
    TellCount();
    return buff;
}

void XBuffOper::RemoveBuff(uint16_t id) {
    if (m_ExistBuff.erase(id) == 0)
        return;
    SendEvent(EEvent::Buff_RemoveBuff, m_owner.ID, id);
    TellCount();
}

void XBuffOper::TellCount() const {
    SendEvent(EEvent::buff_ChangeCount, m_owner.ID, GetBuffCount());
}

XBuffOper::Buff XBuffOper::GetBuff(uint16_t id) const {
    auto place = m_ExistBuff.find(id);
    return place == m_ExistBuff.end() ? nullptr : place->second;
}

std::vector<XBuffOper::Buff> XBuffOper::BuffList() const {
    std::vector<Buff> buffs;
    for (const auto& [id, buff] : m_ExistBuff)
        buffs.push_back(buff);
    return buffs;
}

std::vector<int> XBuffOper::GetBuffList() const {
    std::vector<int> ids;
    for (const auto& [id, buff] : m_ExistBuff)
        ids.push_back(id);
    return ids;
}

DESCRIBE(XBuff) {
    FIELD(BuffId);
    FIELD(RemainLife);
    FIELD(endTime);
    FIELD(valueAddTimes);
    self.Property<&XBuff::ScriptCfgBuff>("CfgBuff");
}

DESCRIBE(XBuffOper) {
    FIELD(m_ExistBuff);
    METHOD(AddBuff);
    METHOD(RemoveBuff);
    METHOD(Clear);
    METHOD(GetBuff);
    METHOD(GetBuffCount);
    self.Property<&XBuffOper::BuffList>("BuffList");
    METHOD(GetBuffList);
}

} // namespace client
