// The board over a gate: where it leads to.
#pragma once

#include "client/presentation/avatar/XObjectHead.h"

namespace client {

class XTransHead : public XObjectHead {
    DESCRIBED(XTransHead, XObjectHead)
};

} // namespace client
