/*
 * Keeps the shown frames in one shared list, from back to front, and derives each one's depth from
 * its position there. Show puts a frame on top through Top, while Hide and OnDestroy take it out
 * through EscFrameList.
 */
#include "client/ui/widgets/XDefaultFrame.h"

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
    // Comes after Top, so the callback gets the new depth.
    afterReposition(Owner().LocalPosition());
}

void XDefaultFrame::Hide() {
    XUIBaseLogic::Hide();
    EscFrameList();
}

void XDefaultFrame::OnDestroy() {
    // The shared list holds plain pointers, so a frame must leave it before it is gone.
    EscFrameList();
    XUIBaseLogic::OnDestroy();
}

void XDefaultFrame::Top() {
    // Leaving first keeps the frame from being listed or counted twice: the lowest of three gets
    // s_fFrontZ plus two steps.
    EscFrameList();
    Vector3 place = Owner().LocalPosition();
    place.z = s_fFrontZ + s_fDeltaZ * static_cast<float>(s_frameList.size());
    Owner().SetLocalPosition(place);
    s_frameList.push_back(this);
    // The depth is for whoever reads it; what is in front is up to the panels.
    if (auto* panel = GetComponent<Panel>())
        panel->BringToFront();
}

void XDefaultFrame::EscFrameList() {
    auto place = std::find(s_frameList.begin(), s_frameList.end(), this);
    if (place == s_frameList.end())
        return;
    // Done before the erase, which would invalidate these iterators.
    std::for_each(place + 1, s_frameList.end(), [](XDefaultFrame* above) { above->Front(); });
    s_frameList.erase(place);
}

void XDefaultFrame::MoveBy(float z) {
    Owner().SetLocalPosition(Owner().LocalPosition() + Vector3(0, 0, z));
}

void XDefaultFrame::CloseTopFrame() {
    if (!s_frameList.empty())
        s_frameList.back()->Hide();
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
