// The board over people: their name, perhaps with a picture of their title, what they do, and the sign of their trade.
#pragma once

#include "client/presentation/avatar/XObjectHead.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XNpcHead : public XObjectHead {
    DESCRIBED(XNpcHead, XObjectHead)

public:
    bool Init() override;

    // What follows each "@" is the name of a picture; the last one counts.
    void SetName(const std::string& name, uint64_t handle, int level) override;
    void SetNickName(const std::string& name) override;
    void SetNpcHead(const std::string& picture) override;

private:
    Ref<Sprite> NpcFuncPic, Title;
    Ref<Label> NickName;
};

} // namespace client
