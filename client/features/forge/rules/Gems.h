// Which gems fit a piece, and which are better than those in it. The bag is read once, for any number of questions:
//
//     GemsInBag gems;
//     isLit = std::ranges::any_of(worn, [&](const auto& piece) { return gems.HasUseFor(*piece); });
#pragma once

#include <cstdint>
#include <vector>

#include "client/items/XUserItem.h"

namespace client {

constexpr uint16_t gemItemType = 500; // of the gems that are set into sockets

// Whether a socket, from 0 on, can take a gem. The third wants a good piece, the fourth a good customer.
enum class SocketState { Open, NeedsGrade, NeedsVip };
SocketState StateOfSocket(const XUserItem& piece, int socket);
// What they need: that grade of the piece, and that VIP level.
int GradeOfThirdSocket();
int VipLevelOfFourthSocket();

// Whether that part, an ItemType, takes gems of the kind of that one.
bool IsGemFor(int part, uint32_t gem);
// Of the same kind, and a higher level.
bool IsBetterGem(uint32_t gem, uint32_t than);

class GemsInBag {
public:
    GemsInBag(); // the main player's

    bool HasFitting(int part) const;              // one for the sockets of that part, an ItemType
    bool HasBetter(uint32_t gem) const;           // of the same kind and a higher level
    bool HasUseFor(const XUserItem& piece) const; // for one of its sockets

private:
    struct Kind {
        uint32_t type;
        int level; // the highest
    };
    std::vector<Kind> m_kinds;
};

} // namespace client
