/*
 * Makes one row from a copy of the template, fills its labels from a member and hands that member
 * to the callback on a tap. A row is reused for other members, so the callback gets the one that
 * UpdateData set last.
 */
#include "client/features/guild/welcome/GuildWelcomeCell.h"

#include <utility>

#include "client/core/ask/GameText.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"

namespace client {

namespace {

enum Text { vocations = 10039, level = 11368, welcome = 11393 };

} // namespace

GuildWelcomeCell::GuildWelcomeCell(const SceneObject& prefab, WelcomeCallBack callback)
    : _gameObject(Copy(prefab)), _CallBack(std::move(callback)) {
    FillFromChildren(*this, *_gameObject);
    OnTap(_WelcomeBtn, {this, &GuildWelcomeCell::ClickWelcomeFunc});
    _BtnLabel->SetText(ask::text(welcome));
}

void GuildWelcomeCell::UpdateData(const MemberNode& node) {
    // A copy, so the pointer given to the callback stays valid while the window erases members
    // from GuildManager's list.
    _Node = node;
    _Name->SetText(node.Name);
    // The names follow each other in the texts: vocation 2 reads text 10041.
    _Vocat->SetText(ask::text(vocations + node.Vocat));
    _Level->SetText(XStringManager::SP().Format(level, node.Circle, node.Level));
    _FightValue->SetText(std::to_string(node.FightValue));
}

void GuildWelcomeCell::ClickWelcomeFunc(SceneObject*) {
    _CallBack(&_Node);
}

DESCRIBE(GuildWelcomeCell) {
    METHOD(UpdateData);
    METHOD(ClickWelcomeFunc);
    self.Property<&GuildWelcomeCell::gameObject>("gameObject");
    CHILD(_Name).At("NameRoot/Name");
    CHILD(_Vocat).At("VocatRoot/Vocat");
    CHILD(_Level).At("LevelRoot/Level");
    CHILD(_FightValue).At("FightValueRoot/FightValue");
    CHILD(_WelcomeBtn).At("Btn");
    CHILD(_BtnLabel).At("Btn/Label");
}

} // namespace client
