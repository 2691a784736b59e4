// Tries out the loader by hand, where no game runs: `client --scene LoadTest` shows its buttons. Those of the upper row
// load a picture and give it back, those of the lower one a figure. S loads both, D gives both back. What it asks for
// are links to pictures and to a model of the game, in content/scene2d/ and content/model/.
#pragma once

#include "client/resources/LoadHandles.h"
#include "client/resources/X3dAsset.h"

namespace client {

class loadtest : public Component {
    DESCRIBED(loadtest, Component)

public:
    void Load1();
    void Load2();
    void Load3(); // another picture; no button does that
    void Release1();
    void Release2(); // also what Load3 has brought

    void OnStart() override;
    void OnFrame() override;

private:
    G3DObject asset1, asset2;
    Ref<X3dAsset> m_figure;
};

} // namespace client
