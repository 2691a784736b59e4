/*
 * Runs the gallery on one set of open bundles, one script runtime, one menu frame and one page at
 * a time. Open fills these in order and connects the menu, whose toggles lead to Show. Show swaps
 * the page and starts its script. Reload takes everything down through Close and builds it up
 * again under the remembered page name.
 */
#include "tools/gallery/Gallery.h"

#include "client/boot/GameEntry.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/WidgetTouches.h"
#include "tools/gallery/Packed.h"

namespace tools {

using engine::Bundle;
using engine::SceneObject;

namespace {

constexpr const char* scriptsBundle = "gallery/scripts";

// By "bundle:object", or by the bundle's name alone when the object has the same.
template <class T>
T* FindAsset(std::string_view name) {
    // "a/b:c" means object "c" in bundle "a/b". Without a colon "gallery/frame" is the whole
    // bundle name, and its last part, "frame", is the object. With neither colon nor slash, npos +
    // 1 wraps to 0 and the full name serves for both.
    size_t colon = name.find(':');
    Bundle* bundle = Bundle::Find(name.substr(0, colon));
    size_t begin = colon == std::string_view::npos ? name.rfind('/') : colon;
    return bundle ? bundle->Get<T>(name.substr(begin + 1)) : nullptr;
}

std::optional<std::string> ReadScript(std::string_view name) {
    Bundle* scripts = Bundle::Find(scriptsBundle);
    auto* text = scripts ? scripts->Get<engine::DataAsset>(name) : nullptr;
    return text ? std::optional(std::string(text->Text())) : std::nullopt;
}

} // namespace

DESCRIBE(Gallery) {
    METHOD(Find);
    METHOD(Add);
    METHOD(TouchPoint);
}

engine::Object* Gallery::Find(std::string_view name) {
    return FindAsset<engine::Object>(name);
}

SceneObject* Gallery::Add(std::string_view name, SceneObject* parent) {
    auto* source = FindAsset<SceneObject>(name);
    if (!source)
        return nullptr;
    // The copy takes its parent's layer because cameras draw by layer; otherwise the camera that
    // shows the parent could miss it.
    SceneObject* copy = Copy(*source, parent);
    if (parent)
        copy->SetLayerOfAll(parent->Layer());
    return copy;
}

engine::Vector3 Gallery::TouchPoint() {
    const engine::WidgetTouch* touch = engine::WidgetTouches::Current();
    return touch ? touch->worldPoint : engine::Vector3(0);
}

Gallery::~Gallery() {
    Close();
}

// Takes things down from user to used: scripts, then the scene, then the bundles with the assets
// that both rely on. The page name stays.
void Gallery::Close() {
    m_scripts.reset();
    engine::Scene::Clear();
    for (const engine::Ref<Bundle>& bundle : m_bundles) {
        if (bundle)
            bundle->Unload(true);
    }
    m_bundles.clear();
}

bool Gallery::Open() {
    m_bundles = OpenAllPacked(); // pages refer to other bundles, and their scripts ask for any
    if (!Bundle::Find("gallery/frame")) {
        engine::LogError("there is no gallery in {}; build the target \"content\"", engine::Folders::Assets());
        return false;
    }
    m_scripts = std::make_unique<engine::ScriptRuntime>(ReadScript);
    SceneObject* camera = SceneObject::Make("Camera");
    camera->AddComponent<engine::UICamera>();
    // The mask has a single bit, so this camera draws the widgets' layer and nothing else.
    camera->GetComponent<engine::Camera>()->layers = 1u << engine::UICamera::layer;
    m_frame = Copy(*FindAsset<SceneObject>("gallery/frame"));
    // Pixels count as in the client.
    float aspect = static_cast<float>(engine::Display::Width()) / static_cast<float>(engine::Display::Height());
    m_frame->GetComponent<engine::UIRoot>()->SetManualHeight(client::GameEntry::ManualHeightFor(aspect));
    ConnectMenu();
    return true;
}

void Gallery::ConnectMenu() {
    for (SceneObject* entry : m_frame->Find("Menu/Pages")->Children()) {
        // A toggle reports both ways, but only switching on opens a page. The entry's object name
        // is the page name.
        entry->GetComponent<engine::Toggle>()->onChange.Add([this](engine::Toggle* toggle, bool on) {
            if (on)
                Show(toggle->Owner().Name());
        });
    }
}

std::vector<std::string> Gallery::Pages() const {
    std::vector<std::string> names;
    for (const SceneObject* entry : m_frame->Find("Menu/Pages")->Children())
        names.push_back(entry->Name());
    return names;
}

bool Gallery::Show(const std::string& name) {
    // The name outlives Close, so it alone doesn't prove that the page is open.
    if (name == m_pageName && m_page)
        return true;
    auto* source = FindAsset<SceneObject>("gallery/" + name);
    SceneObject* entry = m_frame->Find("Menu/Pages/" + name);
    // Tested before anything is touched, so a wrong name leaves the current page open.
    if (!source || !entry) {
        engine::LogError("the gallery has no page \"{}\"", name);
        return false;
    }
    // The old script closes while its page still exists and m_pageName still names it.
    if (m_page) {
        m_scripts->Call(m_pageName, "Close");
        m_page->Destroy();
    }
    m_pageName = name;
    m_page = Copy(*source, m_frame->Find("Page"));
    // Name and page are already set, so if the toggle calls Show in turn, that call returns at the
    // top.
    entry->GetComponent<engine::Toggle>()->SetOn(true);
    RunScript(*m_page);
    return true;
}

void Gallery::RunScript(SceneObject& page) {
    if (!ReadScript(m_pageName) || !m_scripts->Start(m_pageName))
        return;
    engine::Value arguments[] = {&page};
    m_scripts->Call(m_pageName, "Open", arguments);
}

void Gallery::Reload() {
    std::string page = m_pageName;
    Close();
    // When Open fails, no page is tried. When the page is gone from the new content, the first of
    // the menu takes its place.
    if (Open() && !Show(page))
        Show(Pages().front());
}

} // namespace tools
