// Slots that show what the player will get, made of copies of a template.
#pragma once

#include <memory>
#include <vector>

#include "client/slots/ShowSlots.h"

namespace client {

class RewardSlots {
public:
    size_t Size() const { return m_slots.size(); }
    // A copy of the template below the parent.
    void Add(SceneObject* model, SceneObject* parent);
    SceneObject* ObjectOf(size_t place) const;
    XShowActionIcon& operator[](size_t place) { return *m_slots[place]; }
    // A kind of thing and how many of it; places without one are hidden.
    void Show(size_t place, const XCfgItem& row, int count);
    void HideFrom(size_t place);

private:
    std::vector<std::shared_ptr<XShowActionIcon>> m_slots;
};

} // namespace client
