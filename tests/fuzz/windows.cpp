// Whole windows out of downloaded bundles. Made-up ones would not get far, so the pages of the gallery are damaged.
#include "engine/widgets/UICamera.h"
#include "tests/fuzz/Bundles.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/support/PackedGame.h"

namespace fuzz {

static std::string Packed(const std::string& name) {
    return engine::PackedGame() + "/assets/" + name;
}

std::vector<std::string> Seeds() {
    std::vector<std::string> seeds = FilesIn(Packed("gallery"), ".asset");
    // Those that once broke something.
    for (std::string& bundle : FilesIn("tests/fuzz/damaged", ".asset"))
        seeds.push_back(std::move(bundle));
    return seeds;
}

void Read(std::span<const uint8_t> input) {
    // What the pages refer to.
    static const bool isOpen = [] {
        engine::Bundle::Load(Packed("ui.asset"));
        for (const std::string& folder : {Packed("effects"), Packed("sounds")}) {
            for (const std::string& name : engine::Files::List(folder))
                engine::Bundle::Load(folder + "/" + name);
        }
        return true;
    }();
    if (isOpen)
        engine::SceneObject::Make("Camera")->AddComponent<engine::UICamera>();
    UseBundle(input);
}

} // namespace fuzz
