// Beside the lines of a level: its picture or figure, and what its title is worth. It goes with the window.
#pragma once

namespace client {

class XCfgVip;

class VipShowcase {
public:
    virtual ~VipShowcase() = default;
    virtual void Show(const XCfgVip& level) = 0;
};

} // namespace client
