/*
 * Shows a base attribute, its points, and on up to three lines what those points give. SetAttr
 * stores what one point brings, and SetCurValue and SetAddCount multiply that by their points.
 * SetAttr therefore has to come first, and after a new SetAttr the other two must be called again,
 * as it leaves their labels alone.
 */
#include "client/features/character/attributes/PropertyAddItem.h"

#include <algorithm>

#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/FormatText.h"
#include "tables/XCfgAttrID.h"

namespace client {

void PropertyAddItem::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    for (size_t i = 0; i < recommonedAttr.size(); ++i) {
        SceneObject* line = XComponentUtil::Find(root, "addattr/attr" + std::to_string(i + 1));
        recommonedAttr[i] = {.Root = line,
                             .decLabel = XComponentUtil::FindChildComponent<Label>(line, "Label"),
                             .countLabel = XComponentUtil::FindChildComponent<Label>(line, "value"),
                             .addLabel = XComponentUtil::FindChildComponent<Label>(line, "add")};
    }
}

void PropertyAddItem::SetAttr(const TableList<int>& types, const TableList<float>& values) {
    for (AddRecommoned& line : recommonedAttr) {
        line.name = {};
        line.values.clear();
    }
    // Both lists are read at the same place, so values must be at least as long as types. Unknown
    // attributes and those that bring 0 take no line.
    for (size_t i = 0; i < types.size(); ++i) {
        const XCfgAttrID* row = XCfgAttrIDMgr::SP().GetConfig(types[i]);
        if (!row || values[i] == 0)
            continue;
        // Lines fill from the front without gaps, so the search meets each used line, and with it
        // a shared name, before the first empty one.
        auto line = std::ranges::find_if(recommonedAttr, [&](const AddRecommoned& one) {
            return one.values.empty() || one.name == row->bufftypeName();
        });
        // The loop goes on, because a later attribute may still share the name of a line that is
        // there.
        if (line == recommonedAttr.end())
            continue; // there is no room for more
        line->name = row->bufftypeName();
        line->values.push_back(values[i]);
    }
    for (const AddRecommoned& line : recommonedAttr) {
        Write(line.decLabel, std::string(line.name));
        SetShown(line.Root, !line.values.empty());
    }
    if (mGrid)
        mGrid->RepositionLater();
}

void PropertyAddItem::SetBg(const std::string& picture) {
    if (bg)
        bg->SetPictureName(picture);
}

void PropertyAddItem::SetName(const std::string& name) {
    Write(mName, name);
}

void PropertyAddItem::SetCurValue(int value) {
    Write(mCurValue, std::to_string(value));
    for (const AddRecommoned& line : recommonedAttr)
        Write(line.countLabel, line.Give(value));
}

void PropertyAddItem::SetAddCount(int count) {
    Write(mCount, std::to_string(count));
    for (const AddRecommoned& line : recommonedAttr)
        Write(line.addLabel, count == 0 ? "" : "+" + line.Give(count));
}

std::string PropertyAddItem::AddRecommoned::Give(int points) const {
    if (values.empty())
        return "";
    auto given = static_cast<float>(points);
    // With 2 and 3 for one point, 5 points read "10-15"; with 2 alone they read "10".
    return values.size() == 1 ? FormatText("{0}", values[0] * given)
                              : FormatText("{0}-{1}", values.front() * given, values.back() * given);
}

DESCRIBE(PropertyAddItem) {
    CHILD(bg);
    CHILD(mName).At("attr/Label");
    CHILD(mCurValue).At("attr/value");
    CHILD(mCount).At("count");
    CHILD(mGrid).At("addattr");
    CHILD(addBtn).At("add");
    CHILD(subBtn).At("sub");
}

} // namespace client
