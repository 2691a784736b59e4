// What the core asks of the tables.
#include "client/core/Questions.h"
#include "client/tables/XStringManager.h"
#include "tables/XCfgBagEnlarge.h"
#include "tables/XCfgGameParam.h"

namespace client {

static std::optional<ask::GameParameter> FindParameter(int id) {
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(id);
    if (!parameter)
        return std::nullopt;
    TableList<float> list = parameter->Value1();
    return ask::GameParameter{parameter->Value(), {list.begin(), list.end()}};
}

static int ItemsForBagCell(int row) {
    const XCfgBagEnlarge* cell = XCfgBagEnlargeMgr::SP().GetConfig(row);
    return cell ? cell->itemCount() : 0;
}

[[maybe_unused]] static const bool g_answers = [] {
    ask::text.AnswerWith([](int id) { return std::string(XStringManager::SP().GetString(id)); });
    ask::gameParameter.AnswerWith(FindParameter);
    ask::bagEnlargeItemCount.AnswerWith(ItemsForBagCell);
    return true;
}();

} // namespace client
