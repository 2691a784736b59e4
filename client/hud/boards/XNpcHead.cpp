/*
 * Shows a person's name with up to two pictures, one for the title and one for the trade, and a
 * nickname. Init sets fixed heights for the rows, and the setters just change texts and pictures.
 * SetName cuts the title's picture out of the name itself.
 */
#include "client/hud/boards/XNpcHead.h"

#include "client/hud/boards/XUTObjectHead.h"
#include "engine/base/TextParts.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUINpcHead, XNpcHead> g_board(EUIPanel::eNpcHead, EUIAnchor::eUnknow);

void ShowPicture(Sprite* sprite, const std::string& picture) {
    if (!sprite)
        return;
    sprite->SetPictureName(picture);
    // Without a picture the sprite is made transparent and keeps its size.
    sprite->SetAlpha(picture.empty() ? 0 : 1);
    if (!picture.empty())
        sprite->TakeOwnSize();
}

} // namespace

bool XNpcHead::Init() {
    XObjectHead::Init();
    // Clears what an earlier text may have left.
    SetNickName("");
    const std::pair<Widget*, float> heights[] = {
        {NpcFuncPic.Get(), 53}, {NickName.Get(), 17}, {Title.Get(), 21}, {HeadName.Get(), 3}};
    for (const auto& [part, height] : heights) {
        if (part)
            part->Owner().SetLocalPosition({0, height, 0});
    }
    return true;
}

void XNpcHead::SetName(const std::string& name, uint64_t handle, int level) {
    std::vector<std::string_view> parts = SplitAt(name, "@");
    XObjectHead::SetName(std::string(parts.empty() ? "" : parts[0]), handle, level);
    // "Li@smith@hero" shows the name "Li" with the picture "hero"; plain "Li" has no picture.
    ShowPicture(Title.Get(), std::string(parts.size() > 1 ? parts.back() : ""));
}

void XNpcHead::SetNickName(const std::string& name) {
    if (NickName)
        NickName->SetText(name);
}

void XNpcHead::SetNpcHead(const std::string& picture) {
    ShowPicture(NpcFuncPic.Get(), picture);
}

DESCRIBE(XNpcHead) {
    CHILD(HeadName).At("Name").FirstBelow();
    CHILD(NickName).FirstBelow();
    CHILD(Title).FirstBelow();
    CHILD(NpcFuncPic).At("Sprite").FirstBelow();
}

} // namespace client
