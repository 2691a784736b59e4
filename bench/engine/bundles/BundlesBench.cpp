/*
 * Times the loading of a bundle file that holds 50 templates of 60 objects each. Windows builds
 * the templates from Piece components, writes each into bytes and packs them into one bundle,
 * which the benchmark saves to a temporary file. Each turn loads that file and fetches its
 * templates, then unloads it off the clock, so that the next turn has to load it anew.
 */
#include <filesystem>
#include <fstream>

#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/bundles/Bundle.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/objects/Frame.h"

namespace engine {

namespace {

// About what a label or picture of a window sets.
class Piece : public Component {
    DESCRIBED(Piece, Component)

public:
    std::string text;
    std::string picture;
    int width = 100;
    int height = 100;
    int depth = 0;
    Color color{1, 1, 1, 1};
    bool isClipped = false;
    Ref<Piece> neighbour;
};

// Lists the fields by name for the engine's description of the class; a field added to Piece needs
// a line here to be described as well.
DESCRIBE(Piece) {
    FIELD(text);
    FIELD(picture);
    FIELD(width);
    FIELD(height);
    FIELD(depth);
    FIELD(color);
    FIELD(isClipped);
    FIELD(neighbour);
}

constexpr int templateCount = 50;
constexpr int objectCount = 60;

std::vector<uint8_t> Windows() {
    std::vector<BundleObject> objects;
    // One list for all templates: each WriteTemplate call gets it, and WriteBundle takes it at the
    // end.
    std::vector<BundleReference> references;
    for (int i = 0; i < templateCount; ++i) {
        SceneObject* root = SceneObject::MakeTemplate("Window" + std::to_string(i));
        Piece* last = nullptr;
        // One less than objectCount, since the root counts as an object, too.
        for (int n = 0; n < objectCount - 1; ++n) {
            // Every sixth part hangs on the root and the next five on that part: 6 on the root, 7
            // to 11 on 6. Part 0 goes to the root, so there is a last child when part 1 asks for
            // it.
            SceneObject* parent = n % 6 ? root->Child(root->ChildCount() - 1) : root;
            SceneObject* object = SceneObject::Make("Part" + std::to_string(n), parent);
            object->SetLocalPosition({n, -n, 0});
            auto* piece = object->AddComponent<Piece>();
            piece->text = "a text of some length " + std::to_string(n);
            piece->width = 10 + n;
            piece->depth = n;
            // Links each piece to the one before, so the template also holds references between
            // its objects; the first has none.
            piece->neighbour = last;
            last = piece;
        }
        // Must come before Destroy, as it reads the name and the contents of the root.
        objects.push_back({root->Name(), "template", WriteTemplate(*root, "windows", references)});
        root->Destroy();
    }
    Frame::Step(0);
    return WriteBundle("windows", objects, references);
}

void LoadAWarmBundleOf50Templates(benchmark::State& state) {
    // The process number in the name keeps two runs at the same time from sharing a file.
    std::string path = (std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()))).string();
    std::vector<uint8_t> bytes = Windows();
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before the first load.
    std::ofstream(path, std::ios::binary)
        .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    for (auto _ : state) {
        Bundle* bundle = Bundle::Load(path);
        // The fetching is inside the measured time, and the count makes sure that no template was
        // lost.
        if (bundle->GetAll(ClassOf<SceneObject>()).size() != templateCount)
            state.SkipWithError("templates are missing");
        state.PauseTiming();
        bundle->Unload(true);
        Frame::Step(0);
        state.ResumeTiming();
    }
    std::filesystem::remove(path);
}
BENCHMARK(LoadAWarmBundleOf50Templates)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace engine
