// The last lines that the player has typed, to be sent again.
#pragma once

#include "client/ui/XUIBase.h"

namespace client {

class TypedLinesMenu : public XUIBase {
    DESCRIBED(TypedLinesMenu, XUIBase)

public:
    Callback<void(const std::string& line)> onChoose;

    void OnCreate(SceneObject* root) override;
    void Toggle();
    void UpdateLogChat(); // there is a new one

private:
    void OnCurrFunMenuClick(int entry);
    void OnChatLogMenuClick(size_t line);

    Ref<SceneObject> mChatLogPanel, m_outside;
};

} // namespace client
