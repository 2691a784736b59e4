// Bundles that were downloaded.
#include "engine/bundles/Bundle.h"

#include "engine/bundles/TemplateCodec.h"
#include "engine/objects/description/TreeText.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/fuzz/Stall.h"

namespace fuzz {

// Gives two bundles: a small one with data and a bare template, and a whole one that adds a market
// with the fields of Stall filled.
std::vector<std::string> Seeds() {
    const std::string rules = "be kind";
    std::vector<BundleObject> objects = {{"Rules", "data", {rules.begin(), rules.end()}}};
    std::vector<BundleReference> references;
    SceneObject* fish = SceneObject::MakeTemplate("Fish");
    objects.push_back({"Fish", "template", WriteTemplate(*fish, "a", references)});
    // Written and opened first, because the market below needs loaded objects of a bundle to point
    // at.
    std::vector<uint8_t> first = WriteBundle("a", objects, {});
    Bundle* open = Bundle::Open(first, "a");

    SceneObject* market = SceneObject::MakeTemplate("Market");
    SceneObject* shelf = SceneObject::Make("Shelf", market);
    shelf->SetLocalPosition({1, 2, 3});
    auto* stall = market->AddComponent<Stall>();
    auto* second = shelf->AddComponent<Stall>();
    stall->text = "fish";
    stall->busy = true;
    stall->mood = Mood::Bad;
    stall->place = {1, 0, 0};
    stall->prices = {{5, "fresh"}, {6, ""}};
    stall->open = {true, false};
    stall->sizes = {1, 2};
    stall->next = second;
    // Points into the opened bundle, while next and wares point within the market's own tree, so
    // both sorts of reference get written.
    stall->ware = open->Get<SceneObject>("Fish");
    stall->wares = {market, shelf};
    stall->notes = open->Get<DataAsset>("Rules");
    stall->onClick.Add(Callback<void()>(CallByName(second, "Click")));
    // WriteTemplate adds what it refers to to the references, so the bundle can be written only
    // after it.
    objects.push_back({"Market", "template", WriteTemplate(*market, "a", references)});
    std::vector<uint8_t> whole = WriteBundle("a", objects, references);

    fish->Destroy();
    // The market goes before the bundle whose objects it refers to.
    market->Destroy();
    open->Unload(true);
    Frame::Step(0);
    return {{first.begin(), first.end()}, {whole.begin(), whole.end()}};
}

void Read(std::span<const uint8_t> input) {
    if (Bundle* bundle = Bundle::Open(input, "input")) {
        // GetAll was asked for this class, which is what allows the cast. Each copy is also
        // written out as text, so its fields are read back.
        for (Object* object : bundle->GetAll(ClassOf<SceneObject>()))
            TreeText(*Copy(static_cast<SceneObject&>(*object)));
        bundle->Unload(true);
    }
    Scene::Clear();
    Frame::Step(0);
}

} // namespace fuzz
