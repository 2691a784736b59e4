// A base attribute to which the player can add points, with what they bring.
#pragma once

#include <array>
#include <vector>

#include "client/tables/TableList.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class PropertyAddItem : public XUIBase {
    DESCRIBED(PropertyAddItem, XUIBase)

public:
    Ref<SceneObject> addBtn, subBtn;

    void OnCreate(SceneObject* root) override;

    // What one point adds, by attributes of XCfgAttrID. Two of one name, the least and the most, share a line.
    void SetAttr(const TableList<int>& types, const TableList<float>& values);
    void SetBg(const std::string& picture);
    void SetName(const std::string& name);
    void SetCurValue(int value);
    void SetAddCount(int count); // points that aren't spent yet

private:
    // What all points give, and what the new ones would add.
    struct AddRecommoned {
        Ref<SceneObject> Root;
        Ref<Label> decLabel, countLabel, addLabel;
        std::string_view name;     // of the attribute; it stands in the table
        std::vector<float> values; // of one point

        std::string Give(int points) const; // "5", or "5-9"
    };

    Ref<Label> mName, mCurValue, mCount;
    Ref<Sprite> bg;
    Ref<Layout> mGrid;
    std::array<AddRecommoned, 3> recommonedAttr;
};

} // namespace client
