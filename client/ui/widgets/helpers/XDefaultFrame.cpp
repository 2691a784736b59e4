/*
 * Keeps the shown frames on one static stack and derives their depth from their place on it. Show
 * puts a frame on top through Top; Hide and OnDestroy take it off through EscFrameList, which also
 * moves the frames above into the gap.
 */
#include "client/ui/widgets/helpers/XDefaultFrame.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchListener.h"

namespace client {

bool XDefaultFrame::Init() {
    XUIBaseLogic::Init();
    if (ButtonExit)
        TouchListener::Of(*ButtonExit).onClick.AddOnce({this, &XDefaultFrame::Exit});
    for (const Ref<Collider>& tab : TabCollider) {
        if (tab)
            tab->Owner().GetOrAddComponent<XTabFrame>()->TgtFrame = this;
    }
    return true;
}

void XDefaultFrame::Show() {
    XUIBaseLogic::Show();
    Top();
    afterReposition(Owner().LocalPosition());
}

void XDefaultFrame::Hide() {
    XUIBaseLogic::Hide();
    EscFrameList();
}

void XDefaultFrame::OnDestroy() {
    EscFrameList();
    XUIBaseLogic::OnDestroy();
}

void XDefaultFrame::Top() {
    // Taken off first, so that a frame is not listed twice and the size below counts only the
    // others.
    EscFrameList();
    Vector3 place = Owner().LocalPosition();
    // The first frame stands at -200, the second at -350, the third at -500.
    place.z = s_fFrontZ + s_fDeltaZ * static_cast<float>(s_frameList.size());
    Owner().SetLocalPosition(place);
    s_frameList.emplace_back(this);
    // The depth is for whoever reads it; what is in front is up to the panels.
    if (auto* panel = GetComponent<Panel>())
        panel->BringToFront();
}

void XDefaultFrame::EscFrameList() {
    // Going down from the top keeps the lower indexes valid after an erase.
    for (size_t i = s_frameList.size(); i-- > 0;) {
        // Frames of a page that nobody has opened yet hear nothing of their end.
        bool isGone = !s_frameList[i];
        if (!isGone && s_frameList[i] != this)
            continue;
        auto above = s_frameList.erase(s_frameList.begin() + static_cast<ptrdiff_t>(i));
        // With frames at -200, -350 and -500, removing the middle one brings the last to -350.
        // Those above were checked earlier in this walk, so none is empty.
        std::for_each(above, s_frameList.end(), [](const Ref<XDefaultFrame>& frame) { frame->Front(); });
    }
}

void XDefaultFrame::MoveBy(float z) {
    Owner().SetLocalPosition(Owner().LocalPosition() + Vector3(0, 0, z));
}

void XDefaultFrame::CloseTopFrame() {
    // The last entries may belong to frames that are gone, so the topmost living one is looked
    // for.
    auto top = std::find_if(s_frameList.rbegin(), s_frameList.rend(), [](const auto& frame) { return bool(frame); });
    if (top != s_frameList.rend())
        (*top)->Hide();
}

DESCRIBE(XDefaultFrame) {
    FIELD(ButtonExit);
    FIELD(TabCollider);
    FIELD(afterReposition);
    METHOD(Close);
    METHOD(Top);
    METHOD(EscFrameList);
    METHOD(Front);
    METHOD(Back);
    METHOD(CloseTopFrame);
}

DESCRIBE(XTabFrame) {
    FIELD(TgtFrame);
}

DESCRIBE(XDestoryCallBack) {
    FIELD(OnDestoryCallBack);
    METHOD(OnDestory);
}

} // namespace client
