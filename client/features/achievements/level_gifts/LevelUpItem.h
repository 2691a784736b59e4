// A gift in the list of those for the player's level: the level, what it brings, how many are left for everybody, and
// either the button that claims it or what keeps him from it.
#pragma once

#include <memory>
#include <vector>

#include "client/slots/ShowSlots.h"
#include "engine/physics/BoxCollider.h"
#include "tables/XCfgAchieve.h"

namespace client {

enum class LevelUpBtnState { CanGet, NotFinished, AlreadyMiss, AlreadyGet };

class LevelUpItem : public Object {
    DESCRIBED(LevelUpItem, Object)

public:
    using StateOf = Callback<LevelUpBtnState(int gift)>;

    // Around a copy of the row's template. The slot is the template of its rewards.
    LevelUpItem(SceneObject* row, SceneObject* slot, StateOf stateOf);

    void SetInfo(int index, const XCfgAchieve* gift, LevelUpBtnState state);
    void SetBtnState(); // shows the state
    void SetBenEnable(bool isShown);
    void OnClickBtn(SceneObject* button);
    void Destroy();
    void SetSelect(bool) {} // nobody can choose a row
    SceneObject* GetObject() const { return m_gameObject.Get(); }

private:
    void ShowRewards();
    XItemActionIcon& SlotAt(size_t place);
    void ShowTip(std::string_view color, int text, const char* background);

    Ref<SceneObject> m_gameObject, _GoodPref, _GoodRoot;
    Ref<Label> m_levelLabel, m_CountLabel, m_btnLabel, _tipLab;
    Ref<Sprite> _tipBg;
    Ref<SceneObject> m_btn;
    LevelUpBtnState m_btnState = LevelUpBtnState::NotFinished;
    int m_index = 0;
    const XCfgAchieve* m_info = nullptr;
    std::vector<std::unique_ptr<XItemActionIcon>> _GoodList; // those that it doesn't need now are hidden
    StateOf _callBack;
};

} // namespace client
