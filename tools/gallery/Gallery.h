// Shows every widget and effect of the engine on a few pages. The pages, the frame around them and their scripts are
// content: `content/gallery/NAME.lua` is a page, and `content/gallery/scripts/NAME.lua`, where there is one, a script
// whose function `NAME.Open(page)` brings it to life; `NAME.Close()` is called when it is left. All of it can be read
// anew while the gallery runs.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/objects/SceneObject.h"
#include "engine/scripts/ScriptRuntime.h"

namespace tools {

class Gallery {
public:
    ~Gallery();

    // False, with an error line, when the content isn't there.
    bool Open();
    // Reads all that is packed anew and opens the same page again. Only between frames.
    void Reload();

    // False, with an error line, when there is no such page.
    bool Show(const std::string& page);
    const std::string& CurrentPage() const { return m_pageName; }
    // In the order of the menu.
    std::vector<std::string> Pages() const;

    // For the scripts of the pages. Assets have the names that templates use too; none when there is no such asset.
    static engine::Object* Find(std::string_view name);
    static engine::SceneObject* Add(std::string_view name, engine::SceneObject* parent); // a copy of a template
    static engine::Vector3 TouchPoint();                                                 // in the world
    static void Describe(engine::ClassBuilder<Gallery>& self);

private:
    void Close();
    void ConnectMenu();
    void RunScript(engine::SceneObject& page);

    std::vector<engine::Ref<engine::Bundle>> m_bundles;
    std::unique_ptr<engine::ScriptRuntime> m_scripts;
    engine::Ref<engine::SceneObject> m_frame;
    engine::Ref<engine::SceneObject> m_page;
    std::string m_pageName;
};

} // namespace tools
