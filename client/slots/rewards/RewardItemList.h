// Up to four rewards side by side, as the levels of a list have them. Below the template's parent stand as many copies.
#pragma once

#include "client/slots/rewards/RewardSlots.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class RewardItemList {
public:
    static constexpr size_t most = 4;

    void OnCreate(SceneObject* model) { m_root = model; }
    // Kinds of things and how many of each; one where the second list ends early.
    void ReSetRewardItemList(const std::vector<int>& itemIds, const std::vector<int>& counts);

    static void Describe(ClassBuilder<RewardItemList>& self);

    // A picture with a name.
    class RewardItem {
    public:
        RewardItem() = default;
        explicit RewardItem(SceneObject* entry);
        void SetItemInfo(int itemId, float x, float y, float z);
        void Remove();

        static void Describe(ClassBuilder<RewardItem>& self);

    private:
        Ref<SceneObject> m_rewardItem;
        Ref<Sprite> m_imageSprite;
        Ref<Label> m_nameLabel;
        int m_itemId = 0;
    };

private:
    Ref<SceneObject> m_root;
    RewardSlots m_rewardItemList;
};

} // namespace client
