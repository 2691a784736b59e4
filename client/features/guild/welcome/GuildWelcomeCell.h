// One row of the welcome window: who has joined, and the button that greets him.
#pragma once

#include <functional>

#include "client/core/Prelude.h"
#include "client/features/guild/GuildRecords.h"
#include "engine/widgets/text/Label.h"

namespace client {

class GuildWelcomeCell : public Object {
    DESCRIBED(GuildWelcomeCell, Object)

public:
    using WelcomeCallBack = std::function<void(const MemberNode* node)>;

    // Around a copy of the row's template.
    GuildWelcomeCell(const SceneObject& prefab, WelcomeCallBack callback);

    void UpdateData(const MemberNode& node);
    void ClickWelcomeFunc(SceneObject* button);
    SceneObject* gameObject() const { return _gameObject.Get(); }

private:
    Ref<SceneObject> _gameObject, _WelcomeBtn;
    Ref<Label> _Name, _Vocat, _Level, _FightValue, _BtnLabel;
    MemberNode _Node;
    WelcomeCallBack _CallBack;
};

} // namespace client
