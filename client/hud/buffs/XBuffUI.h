// The effects that the player is under, each with the time that it has left.
#pragma once

#include <map>
#include <vector>

#include "client/ui/XUIBaseLogic.h"
#include "client/world/entities/skills/XBuffOper.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XBuffUI : public XUIBaseLogic {
    DESCRIBED(XBuffUI, XUIBaseLogic)

public:
    // Buffs of that group end after a number of uses, which only the server knows.
    static constexpr int continueBuffGroup = 103;

    bool Init() override;
    void OnFrame() override;

    void CreateBuffItem(std::vector<XBuffOper::Buff> buffs);
    // So many uses are left; -1 is as many as last time.
    void RefreshLeftCount(int16_t buffId, int count);

private:
    struct BuffCell {
        Ref<SceneObject> Root;
        Ref<Label> Content, LeftTime;
        uint16_t nBuffID = 0;
        double EndTime = XBuff::forever;
    };

    void AddCell(const XBuff& buff, const XCfgBuff& row);
    std::string DescriptionOf(const XBuff& buff, const XCfgBuff& row) const;
    void ShowingBuffUI();
    void OnClickClose(SceneObject*);
    void onPressBox(bool isPress, Vector3 place);
    void onDragView(ScrollView*);

    Ref<Grid> m_Grid;
    Ref<ScrollView> m_ScrollView;
    Ref<SceneObject> m_BuffItem; // the model of all cells
    Ref<SceneObject> Box, InsideBox, UpArrow, DownArrow, Nothing, CloseBtn;

    std::vector<BuffCell> mBuffCells;
    std::map<uint16_t, int> m_leftCounts; // uses, as the server told them last
    double m_nextUpdate = 0;              // of the times, by the game's clock
};

} // namespace client
