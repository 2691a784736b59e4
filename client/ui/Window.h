// Where and how windows show. A window is a folder: its template, `uipanel_NUMBER.lua`, its view and its controller,
// and in one of them the line that makes it known:
//
//     const Window<XUTReadTip, XReadTip> g_window(EUIPanel::eReadTip, EUIAnchor::eCenter);
//
// Nothing else names it. It opens when somebody sends its number with UI_Show.
#pragma once

#include <initializer_list>
#include <memory>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class XUICtrlBase;

// What a window hangs on; XWeUIRoot has them.
enum class EUIAnchor {
    eTop_Left,
    eTop,
    eTop_Right,
    eLeft,
    eCenter, // only these are in the list that the back key closes
    eRight,
    eBottom_Left,
    eBottom,
    eBottom_Right,
    eWindows,
    eUnknow, // the root itself; also the answer for a window that hangs nowhere
    eCount
};

// Which groups of windows one belongs to: each is a bit of its controller's UIMode.
enum UI_MODE : int {       // scripts may give any
    UI_MODE_NO_OP,         // no change of groups touches it
    UI_MODE_DYNAMIC,       // exclusive: the others go when it opens
    UI_MODE_STATIC_NORMAL, // there when a game scene begins
    UI_MODE_STATIC_SUB_SCENE,
    UI_MODE_STATIC_BATTLE,
    UI_MODE_STATIC_BATTLE_CAMERA,
    UI_MODE_CUTSCENE,
    UI_MODE_NORMAL_CUTSCENE,
    UI_MODE_CHARACTER,    // there when characters are chosen
    UI_MODE_NOMAL_MAINUI, // part of the main screen
    UI_MODE_NOT_DESTROY,  // stays when all windows are destroyed
    UI_MODE_NOT_HIDE,     // stays when all windows are hidden
    UI_MODE_NUM
};

struct WindowEntry {
    int panel;
    EUIAnchor anchor;
    int modes; // as bits
    std::unique_ptr<XUICtrlBase> (*makeController)();
    const ClassInfo* view;

    // All that registered themselves, in no order.
    static std::vector<WindowEntry>& All();
};

constexpr int ModeBits(std::initializer_list<UI_MODE> modes) {
    int bits = 0;
    for (UI_MODE mode : modes)
        bits |= 1 << mode;
    return bits;
}

template <class Controller, class View>
class Window {
public:
    Window(int panel, EUIAnchor anchor, std::initializer_list<UI_MODE> modes = {UI_MODE_NO_OP}) {
        WindowEntry::All().push_back({panel, anchor, ModeBits(modes),
                                      [] { return std::unique_ptr<XUICtrlBase>(new Controller); }, &ClassOf<View>()});
    }
};

} // namespace client
