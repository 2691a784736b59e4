#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/text/TextMesh.h"

namespace engine {

namespace {

std::vector<std::string> ManyTexts() {
    std::vector<std::string> texts;
    for (int i = 0; i < 200; ++i)
        texts.push_back(fmt::format("[ffcc00]等级 {}[-] Attack power {}", i, i * 37));
    return texts;
}

} // namespace

// What 200 labels pay when their texts are set in one frame: layout, and the letters for the screen.
static void LayOut200Texts(benchmark::State& state) {
    std::vector<std::string> texts = ManyTexts();
    std::vector<TextLayout> layouts(texts.size());
    for (auto _ : state) {
        for (size_t i = 0; i < texts.size(); ++i)
            LayOutText(texts[i], {}, layouts[i]);
    }
}
BENCHMARK(LayOut200Texts)->Unit(benchmark::kMillisecond);

static void LayOutAndFill200Texts(benchmark::State& state) {
    std::vector<std::string> texts = ManyTexts();
    std::vector<TextLayout> layouts(texts.size());
    std::vector<TextMesh> meshes(texts.size());
    GlyphAtlas atlas;
    for (auto _ : state) {
        for (size_t i = 0; i < texts.size(); ++i) {
            LayOutText(texts[i], {}, layouts[i]);
            FillTextMesh(layouts[i], {}, 1.5f, atlas, meshes[i]);
        }
    }
}
BENCHMARK(LayOutAndFill200Texts)->Unit(benchmark::kMillisecond);

} // namespace engine
