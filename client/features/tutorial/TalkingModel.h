// Somebody who stands beside the tutorial's words and says them.
#pragma once

#include <memory>

#include "client/presentation/avatar/X3dAvatar.h"
#include "client/presentation/previews/X3dModelRTT.h"
#include "tables/XCfgGuide.h"

namespace client {

class TalkingModel : public Object {
    DESCRIBED(TalkingModel, Object)

public:
    ~TalkingModel() override { End(); }

    // As the step says. The same one only changes the view and what he does.
    void Show(const XCfgGuide& step, TextureWidget* picture);
    void End();

private:
    void OnBodyStands(X3dAvatar*);
    void PlaceCamera();
    void Play(bool thenIdle);

    std::shared_ptr<X3dAvatar> m_avatar;
    std::unique_ptr<X3dModelRTT> m_rtt;
    Ref<TextureWidget> m_picture;
    const XCfgGuide* m_step = nullptr;
    int m_ModelId = 0;
};

} // namespace client
