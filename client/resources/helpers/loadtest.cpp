#include "client/resources/helpers/loadtest.h"

#include "client/core/Helper.h"
#include "client/core/time/TimerManager.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/Makers.h"
#include "client/resources/ResourceManager.h"
#include "engine/animation/Animation.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

// On the widget of that name.
G3DObject ShowTexture(const std::string& bundle, const char* widget) {
    auto arrived = [bundle, widget](Object* loaded) {
        auto* texture = dynamic_cast<Texture*>(loaded);
        SceneObject* place = SceneObject::FindActive(widget);
        if (!texture || !place)
            return;
        Helper::LogFormat("{0} has brought {1}", bundle, texture->name);
        place->GetOrAddComponent<TextureWidget>()->SetTexture(texture);
    };
    return G3DObject(bundle, arrived, AssetLoadType::ALT_NONE);
}

// A copy must be able to play what its template does.
void CompareClips(SceneObject* found) {
    SceneObject* copy = ResourceManager::CloneTemplate(found);
    if (!copy)
        return;
    auto count = [](const SceneObject& object) {
        auto* animation = object.GetComponent<Animation>();
        return animation ? animation->clips.size() : 0;
    };
    Helper::LogFormat("{0} has {1} clips, its copy {2}", found->Name(), count(*found), count(*copy));
    copy->Destroy();
}

} // namespace

void loadtest::OnStart() {
    if (Scene::ApplicationObject())
        return SetEnabled(false); // a running game does all this, and its keys are the player's
    ResourceManager::LoadConfig([](bool isLoaded) {
        if (isLoaded)
            AssetNodeManager::Init();
        else
            Helper::LogError("load AssetBundles.xml error");
    });
}

void loadtest::OnFrame() {
    // The buttons' places are pixels of the screen, whatever its height.
    if (auto* root = GetComponent<UIRoot>(); root && root->ManualHeight() != Display::Height())
        root->SetManualHeight(Display::Height());
    TimerManager::SP().Update(static_cast<float>(Frame::Delta()));
    ResourceManager::Update();
    if (Input::WasReleased(Key('s'))) {
        Load1();
        Load2();
    }
    if (Input::WasPressed(Key('d'))) {
        Release1();
        Release2();
    }
}

void loadtest::Load1() {
    asset1 = ShowTexture("scene2d/1/0_0", "Texture1");
}

void loadtest::Load2() {
    constexpr uint32_t id = 101;
    G3DGameObject(AssetFilePrx::xModel + std::to_string(id), CompareClips, AssetLoadType::ALT_REF);
    if (!m_figure)
        m_figure = ask::model(id, nullptr, [](X3dAsset* figure) { figure->SelfObject->SetName("Avatar_101"); });
}

void loadtest::Load3() {
    asset2 = ShowTexture("scene2d/2/0_0", "Texture2");
}

void loadtest::Release1() {
    asset1.OnDestroy();
}

void loadtest::Release2() {
    asset2.OnDestroy();
    if (m_figure)
        std::exchange(m_figure, nullptr)->DestroyObject(true);
}

DESCRIBE(loadtest) {
    METHOD(Load1);
    METHOD(Load2);
    METHOD(Load3);
    METHOD(Release1);
    METHOD(Release2);
}

} // namespace client
