// gallery: shows every widget and effect, in a window or as a picture.
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include <spawn.h>
#include <sys/wait.h>

#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/sound/SoundDevice.h"
#include "gallery/ContentFolder.h"
#include "tools/gallery/FigureView.h"
#include "tools/gallery/Gallery.h"
#include "tools/gallery/PlaceView.h"

// POSIX leaves it to the program to declare this; posix_spawn needs it to hand our environment on
// to the packer.
extern char** environ;

namespace {

constexpr const char* usage = R"(usage: gallery [OPTION]...
  --page NAME          begin with this page
  --tap PATH           tap a widget of it, such as Page/creatures/Things/Wings/Next; again for more
  --place SCENE[:X,Z]  show nothing but this place, as players see it from there; with --picture
  --figure MODEL       show nothing but this model; with --picture
  --size WIDTHxHEIGHT  of the window or picture; 1280x720 unless told otherwise
  --picture FILE       write the page as a PNG and end
  --offscreen          draw without a display; only useful with --picture
  --help               show this text

While it runs, F5 packs what has changed in content/ and reads the pages anew.
)";

struct Options {
    std::string page;
    std::string picture;
    std::string place;
    int figure = 0;
    std::vector<std::string> taps;
    int width = 1280;
    int height = 720;
    bool offscreen = false;
    bool help = false;
};

// False when a word can't be understood.
bool ReadOptions(int count, char** words, Options& options) {
    // Options without a value are tested first, so that they may stand last. Any other word needs
    // one behind it, and a last word without it is refused.
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        const char* value = i + 1 < count ? words[i + 1] : nullptr;
        if (word == "--offscreen") {
            options.offscreen = true;
        } else if (word == "--help") {
            options.help = true;
        } else if (!value) {
            return false;
        } else {
            // Steps over the value, so that the loop goes on with the next option. The last branch
            // below refuses unknown words as well as bad sizes: "640x480" yields two numbers,
            // "640" only one.
            ++i;
            if (word == "--page")
                options.page = value;
            else if (word == "--picture")
                options.picture = value;
            else if (word == "--tap")
                options.taps.push_back(value);
            else if (word == "--place")
                options.place = value;
            else if (word == "--figure")
                options.figure = std::atoi(value);
            else if (word != "--size" || std::sscanf(value, "%dx%d", &options.width, &options.height) != 2 ||
                     options.width <= 0 || options.height <= 0)
                return false;
        }
    }
    return true;
}

// After a second all that moves has found its place.
bool WritePicture(const std::string& file) {
    for (int i = 0; i < 30; ++i)
        engine::Frame::Step(1.0 / 30);
    return engine::WritePngFile(engine::Display::Screenshot(), file);
}

// Also tells what it costs to draw.
bool DrawPlace(const Options& options) {
    int scene = 0;
    engine::Vector2 place{0};
    // The count tells which parts were there: "12" gives 1 and "12:30,45" gives 3. Only with 3 is
    // the view moved; below 1 there isn't even a scene number.
    int count = std::sscanf(options.place.c_str(), "%d:%f,%f", &scene, &place.x, &place.y);
    auto* view = engine::SceneObject::Make("Place")->AddComponent<tools::PlaceView>();
    if (count < 1 || !view->Open(scene))
        return false;
    if (count == 3)
        view->LookAt(place);
    engine::Frame::Step(0);
    engine::Frame::Step(0);
    std::vector<engine::DrawCall> calls = engine::Drawing::CallsOf(view->GetCamera());
    // Three indices make a triangle, and a part counts as often as its call draws it: 300 indices
    // drawn 4 times add 1200 corners, so 400 triangles.
    size_t corners = 0;
    for (const engine::DrawCall& call : calls) {
        // Null for drawables of other kinds. Their calls add no triangles to the sum.
        auto* renderer = dynamic_cast<engine::MeshRenderer*>(call.drawable);
        if (renderer && call.part >= 0)
            corners += renderer->mesh->Data().parts[static_cast<size_t>(call.part)].indices.size() *
                       static_cast<size_t>(call.count);
    }
    std::printf("%d drawing calls, %zu triangles\n", engine::Drawing::CallCount(), corners / 3);
    return engine::WritePngFile(engine::Display::Screenshot(), options.picture);
}

bool DrawFigure(const Options& options) {
    tools::OpenAllPacked(); // its clips, too
    auto* view = engine::SceneObject::Make("Figure")->AddComponent<tools::FigureView>();
    return view->Show(options.figure) && WritePicture(options.picture);
}

// The packer stands beside the package, and tells mistakes itself.
void PackContent() {
    std::string packer = (std::filesystem::path(engine::Folders::Package()).parent_path() / "packer").string();
    std::string content = contentFolder;
    std::string output = engine::Folders::Assets();
    std::string notes = packerNotes;
    // posix_spawn wants writable words with a null behind the last, and the first is by custom the
    // program itself. The pointers lead into the strings above, which must therefore outlive the
    // call and stay unchanged.
    char* words[] = {packer.data(), content.data(), output.data(), notes.data(), nullptr};
    pid_t process;
    // The error comes back as the result, not in errno. Once the packer has started, waitpid puts
    // its exit status into the same variable, so one test below covers a packer that didn't start
    // and one that ended with a mistake.
    int result = posix_spawn(&process, packer.c_str(), nullptr, nullptr, words, environ);
    if (result == 0)
        waitpid(process, &result, 0);
    if (result != 0)
        engine::LogError("the content could not be packed; what it was before is shown");
}

// Returns the exit code of the program. A place goes before a figure and a figure before the
// pages; the first two need no Gallery and end after one picture.
int Run(const Options& options) {
    auto mode = options.offscreen ? engine::DisplayMode::Offscreen : engine::DisplayMode::Window;
    if (!engine::Display::Open(mode, options.width, options.height, "Gallery"))
        return 1;
    if (!options.place.empty())
        return DrawPlace(options) ? 0 : 1;
    if (options.figure > 0)
        return DrawFigure(options) ? 0 : 1;
    tools::Gallery gallery;
    // The order matters: the pages are asked for only after Open has succeeded. Without --page the
    // first of them is shown.
    if (!gallery.Open() || !gallery.Show(options.page.empty() ? gallery.Pages().front() : options.page))
        return 1;
    try {
        // Taps run in the order of the command line, so a later one can reach what an earlier one
        // has opened. The first that fails ends the program, before a picture is written.
        for (const std::string& path : options.taps)
            engine::WidgetDriver::Tap(path);
    } catch (const engine::DriverError& error) {
        std::fprintf(stderr, "gallery: %s\n", error.what());
        return 1;
    }
    // A picture needs neither window input nor sound, so it is done before either is set up.
    if (!options.picture.empty())
        return WritePicture(options.picture) ? 0 : 1;

    engine::WindowInput::Connect();
    engine::SoundDevice::Open();
    // Both lambdas hold the gallery by reference. It is a local of this function, which doesn't
    // return before Frame::Run does.
    engine::Frame::Join(engine::Stage::Steps, [&gallery] {
        if (engine::Input::WasPressed(engine::Key::F5))
            engine::RunOnMainThread([&gallery] {
                // Waits until the packer has ended, so that Reload reads what it has written.
                PackContent();
                gallery.Reload();
            });
    });
    engine::Frame::Run();
    engine::SoundDevice::Close();
    return engine::Frame::ExitCode();
}

} // namespace

int main(int count, char** words) {
    Options options;
    // Help that was asked for goes to stdout with code 0, even if a later word is wrong; a mistake
    // alone goes to stderr with code 2.
    if (!ReadOptions(count, words, options) || options.help) {
        std::fputs(usage, options.help ? stdout : stderr);
        return options.help ? 0 : 2;
    }
    // Run returns on failure instead of exiting, so the two calls below happen in either case. Its
    // gallery is gone by then, and so is destroyed while the display is still open.
    int result = Run(options);
    engine::Display::Close();
    engine::ThreadPool::Finish();
    return result;
}
