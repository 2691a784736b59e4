// Where the player spends his attribute points: he shares them out among the four base attributes, or lets the page do
// so as suits his class, and confirms. The server then changes the attributes.
#pragma once

#include <array>

#include "client/features/character/attributes/PropertyAddItem.h"

namespace client {

class XDynamicAttrMgr;

class XProperyAddPage : public XUIBase {
    DESCRIBED(XProperyAddPage, XUIBase)

public:
    static constexpr int CanAddCount = 4;
    using Counts = std::array<int, CanAddCount>;

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void AttrChanged(XDynamicAttrMgr& changes);

    // How many of the points each attribute gets, by its weight. What doesn't come out even favours the first ones.
    static Counts Recommend(int points, const std::array<float, CanAddCount>& weights);

private:
    void ChooseEffects(); // as his class has them
    void ResetAddAtr();   // nothing is shared out yet
    void Share(const Counts& counts);
    void SetRecommoendButton(bool isRecommoned);

    void AddPoints(size_t row, int points); // below 0 it takes them back
    void OnClickRecommend(SceneObject*);
    void GuideCheckClickRecommend(SceneObject* button);
    void OnClickSureAdd(SceneObject*);

    Ref<SceneObject> mGrid, mItem, mRecommonedBtn, mSureBtn;
    Ref<Label> mLeftAddCount, mRecommonedLabel;
    std::array<PropertyAddItem, CanAddCount> addItem;
    Counts addAttrCount{};     // shared out, and not yet confirmed
    int leftAddCount = 0;      // the others
    bool bIsRecommoned = true; // the button shares them out; else it takes that back
};

} // namespace client
