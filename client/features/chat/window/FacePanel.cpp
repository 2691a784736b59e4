/*
 * Fills a grid with the faces of the phiz table and reports the code of a tapped one through
 * onChoose. Fill does one cell a frame and FillAll the rest at once; both go by m_filled, so
 * either can take over from the other.
 */
#include "client/features/chat/window/FacePanel.h"

#include <algorithm>

#include "client/ui/Parts.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "tables/XCfgPhizConfig.h"

namespace client {

namespace {

constexpr int facesAtlas = 1400;

} // namespace

void FacePanel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    SetShow(false);
    OnTap(m_outside, [this] { SetShow(false); });
}

Routine FacePanel::Fill() {
    for (; m_filled < CellCount(); ++m_filled) {
        FillCell(m_filled);
        co_await NextFrame();
    }
}

void FacePanel::FillAll() {
    for (; m_filled < CellCount(); ++m_filled)
        FillCell(m_filled);
}

int FacePanel::CellCount() {
    // With 60 rows in the table, 50 are shown; with 30, only 30.
    return std::min(XCfgPhizConfigMgr::SP().GetRowCount(), mostCells);
}

void FacePanel::FillCell(int index) {
    const XCfgPhizConfig* face = XCfgPhizConfigMgr::SP().GetOneRow(index);
    // Cells are numbered from 1 and rows from 0: row 0 goes into "cell1". A missing cell is passed
    // over.
    SceneObject* cell = m_cells->Find("cell" + std::to_string(index + 1));
    if (!face || !cell)
        return;
    if (SceneObject* picture = cell->Find("Sprite"))
        XUIDynamicAtlas::SP().SetSprite(picture->GetComponent<Sprite>(), facesAtlas, std::string(face->Sprite()), true,
                                        {});
    // The tap keeps a pointer to the row, so the table must stay loaded while the panel lives.
    OnTap(cell, [this, face] { onChoose(std::string(face->Shortening())); });
}

DESCRIBE(FacePanel) {
    CHILD(m_cells).At("BrowGroup");
    CHILD(m_outside).At("CloseBrow");
}

} // namespace client
