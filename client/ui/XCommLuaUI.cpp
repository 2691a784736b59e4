/*
 * Finds the title of a window written in script and sets its text from the string table when the
 * view starts; the back key goes on to the window's script.
 */
#include "client/ui/XCommLuaUI.h"

#include "client/tables/XStringManager.h"

namespace client {

void XCommLuaUI::OnShowTitle() {
    root = Owner().Find("WinBg");
    SceneObject* title = root ? root->Find("WinTitle2") : nullptr;
    titleLogo = title ? title->GetComponent<Label>() : nullptr;
    if (titleLogo)
        titleLogo->SetText(std::string(XStringManager::SP().GetString(11540)));
}

bool XUTCommLua::OnBackKey() {
    if (!BaseLogicUI || !BaseLogicUI->HasScript())
        return false;
    const LLuaBehaviourInterface& script = *BaseLogicUI->GetLuaBehavior();
    AnyCallback method = script.FindMethod("OnBackKey");
    Value window = script.LuaTable();
    // The script gets its own table as the one argument; a missing method or an answer that is no
    // bool counts as false.
    return method && method({&window, 1}, TypeOf<bool>()).To<bool>().value_or(false);
}

DESCRIBE(XCommLuaUI) {
    FIELD(root);
    FIELD(titleLogo);
}

DESCRIBE(XUTCommLua) {
    self.Property<&XUTCommLua::LogicUI>("LogicUI");
}

} // namespace client
