#include "client/combat/skill_bar/TabTarget.h"

#include <algorithm>

#include "client/combat/casting/XSkillSpellManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr int searchDistance = 31, remembered = 32, memoryLasts = 33; // game parameters

bool IsAttackable(XGameObject& entity) {
    auto* monster = dynamic_cast<XMonster*>(&entity);
    return monster && monster->Hp() >= 1 && !monster->DenyBeAttack;
}

bool IsEnemy(XGameObject& entity) {
    auto* character = dynamic_cast<XCharacter*>(&entity);
    return character && character->Hp() >= 1 && XSkillSpellManager::SP().CheckTargetIsEnermy(character);
}

bool IsBoss(XGameObject& entity) {
    return IsAttackable(entity) && static_cast<XMonster&>(entity).IsBoss();
}

// Those who matter most: only when there are none of a kind, the next one counts.
std::vector<XGameObject*> EnemiesWithin(float distance) {
    struct Kind {
        tagEntityType type;
        bool (*counts)(XGameObject& entity);
    };
    constexpr Kind kinds[] = {{tagEntityType::enActor, IsEnemy},
                              {tagEntityType::enMonster, IsBoss},
                              {tagEntityType::enNewHumanoid, IsEnemy},
                              {tagEntityType::enMonster, IsAttackable}};
    for (const Kind& kind : kinds) {
        if (kind.type == tagEntityType::enActor && !XSkillSpellManager::SP().IsPkMode())
            continue;
        std::vector<XGameObject*> found = XObjectManager::SP().GetNearByEntityList(kind.type, distance, kind.counts);
        if (!found.empty())
            return found;
    }
    return {};
}

} // namespace

XGameObject* TabTarget::Next() {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return nullptr;
    XSkillSpellManager& casting = XSkillSpellManager::SP();
    if (Frame::Time() - m_forgotten > casting.Parameter(memoryLasts)) {
        m_chosen.clear();
        m_forgotten = Frame::Time();
    }
    std::vector<XGameObject*> enemies = EnemiesWithin(casting.Parameter(searchDistance));
    std::ranges::sort(enemies, {}, [place = player->Position()](const XGameObject* enemy) {
        return glm::distance(enemy->Position(), place);
    });
    auto most = static_cast<size_t>(std::max(0.0f, casting.Parameter(remembered)));
    XGameObject* next = FirstNew(enemies, most);
    if (!next) {
        m_chosen.clear();
        next = FirstNew(enemies, most);
    }
    if (next && most > 0)
        m_chosen.push_back(next->ID);
    return next;
}

XGameObject* TabTarget::FirstNew(const std::vector<XGameObject*>& enemies, size_t mostRemembered) {
    for (XGameObject* enemy : enemies) {
        if (std::ranges::find(m_chosen, enemy->ID) != m_chosen.end())
            continue;
        if (!m_chosen.empty() && m_chosen.size() >= mostRemembered)
            m_chosen.pop_front();
        if (!XMainPlayer::IsTarget(*enemy))
            return enemy;
    }
    return nullptr;
}

} // namespace client
