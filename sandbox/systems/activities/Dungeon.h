// Each player's stay in a dungeon: how long it lasts, how far he is, and what encouragement he has bought there.
#pragma once

#include <vector>

#include "sandbox/systems/Session.h"

namespace sandbox {

struct DungeonVisit {
    // As clients know them. Whoever has his reward may leave without being asked.
    enum State { None = 0, Begun = 1, RewardWaits = 2, Rewarded = 5 };

    int dungeon = 0; // 0: he is in none
    int state = None;
    int64_t began = 0, ends = 0; // in seconds since 1970
    int group = 1;               // of its monsters, that he has reached
    int rewards = 0;             // that he has taken
    std::vector<int> shouts;     // rows of FightEncourge that he has bought
    int revivals = 0;            // that he has bought
    int home = 0;                // the place from which he came
    float homeX = 0, homeZ = 0;

    int64_t SecondsLeft() const;

    static void Describe(engine::ClassBuilder<DungeonVisit>& self);
};

DungeonVisit& VisitOf(const Player& player);

// Once he is in a place, whichever: begins and ends visits, and tells his client.
void TellDungeon(Session& session, const Player& self);

// What encouragement he can still buy there (Encouragement.cpp).
void OfferEncouragement(Session& session, const DungeonVisit& visit);
// What he has bought ends with the visit.
void EndEncouragement(Player& player, const DungeonVisit& visit, double now);

} // namespace sandbox
