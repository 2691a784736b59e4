// What an attribute of the player reads. Most come with the player himself; what gear, titles and the like add in all
// is counted by the server alone, which sends that list when the page opens.
#pragma once

#include <map>
#include <string>

#include "engine/objects/description/Value.h"
#include "protocol/Misc.h"
#include "tables/XCfgRoleProp.h"

namespace client {

class PropertyText {
public:
    static void ExtentProperty(const SMiscSendExtentPro& info);
    // Somebody else plays.
    static void Forget() { extentPropertyDic.clear(); }

    // The value of a line: one attribute, or the least and the most.
    static std::string Of(const XCfgRoleProp& row);

    // One attribute, plain and as a percentage without its sign. `buffType` is that of the row.
    static std::string GetPropShowStr(int index, int buffType);
    static std::string GetPropPecString(int index, int buffType);

private:
    static inline std::map<int, Value> extentPropertyDic; // by attribute
};

} // namespace client
