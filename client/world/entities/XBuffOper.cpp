#include "client/world/entities/XBuffOper.h"

#include "client/core/XEventManager.h"
#include "client/world/entities/XGameObject.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgBuff.h"

namespace client {

int XBuff::BuffId() const {
    return m_row.Id();
}

XBuff* XBuffOper::AddBuff(uint16_t buffId, int seconds, int times) {
    const XCfgBuff* row = XCfgBuffMgr::SP().GetConfig(buffId);
    if (!row)
        return nullptr;
    std::unique_ptr<XBuff>& buff = m_ExistBuff[buffId];
    if (!buff)
        buff = std::make_unique<XBuff>(*row);
    buff->RemainLife = seconds;
    buff->valueAddTimes = times;
    buff->endTime = seconds < 1 ? -1 : Frame::Time() + seconds;
    XEventManager::SP().SendEvent(EEvent::Buff_AddBuff, m_owner.ID, buffId, seconds, times);
    TellCount();
    return GetBuff(buffId);
}

void XBuffOper::RemoveBuff(uint16_t buffId) {
    if (m_ExistBuff.erase(buffId) == 0)
        return;
    XEventManager::SP().SendEvent(EEvent::Buff_RemoveBuff, m_owner.ID, buffId);
    TellCount();
}

void XBuffOper::TellCount() const {
    XEventManager::SP().SendEvent(EEvent::buff_ChangeCount, m_owner.ID, GetBuffCount());
}

XBuff* XBuffOper::GetBuff(uint16_t buffId) const {
    auto found = m_ExistBuff.find(buffId);
    return found != m_ExistBuff.end() ? found->second.get() : nullptr;
}

std::vector<XBuff*> XBuffOper::BuffList() const {
    std::vector<XBuff*> buffs;
    for (const auto& [id, buff] : m_ExistBuff)
        buffs.push_back(buff.get());
    return buffs;
}

std::vector<int> XBuffOper::GetBuffList() const {
    std::vector<int> ids;
    for (const auto& [id, buff] : m_ExistBuff)
        ids.push_back(id);
    return ids;
}

DESCRIBE(XBuff) {
    self.Property<&XBuff::BuffId>("BuffId");
    FIELD(RemainLife);
    FIELD(endTime);
    FIELD(valueAddTimes);
}

DESCRIBE(XBuffOper) {
    METHOD(AddBuff);
    METHOD(RemoveBuff);
    METHOD(GetBuff);
    METHOD(GetBuffCount);
    METHOD(GetBuffList);
    METHOD(Clear);
    self.Property<&XBuffOper::BuffList>("BuffList");
}

} // namespace client
