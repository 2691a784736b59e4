/*
 * Reads the stories from their bundle, decides whether one may start and drives the one that
 * plays. A story needs two things first: LoadStoryAsset has filled m_Storys, and
 * HandleCompleteStory has brought the server's list and set ServerInit. StoryPlay then starts it,
 * Update carries it on each frame, and Leave breaks it off when the world changes. Which story is
 * playing is not kept here but asked of StoryItemManager.
 */
#include "client/stories/StoryManager.h"

#include "client/app/LogicApp.h"
#include "client/app/PlaceLoading.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Stories.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/text/LogicHelper.h"
#include "client/protocol/Hear.h"
#include "client/resources/ResourceManager.h"
#include "client/script/Offer.h"
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryNode.h"
#include "client/stories/StoryTrigger.h"
#include "client/world/scene/CameraControl.h"
#include "client/world/scene/XCameraLogic.h"
#include "engine/bundles/Bundle.h"
#include "engine/physics/BoxCollider.h"
#include "protocol/ScriptMiscSystem.h"
#include "tables/XCfgStoryTrigger.h"

namespace client {

namespace {

constexpr const char* bundle = "stories";
constexpr const char* boxes = "StoryTriggers";

const Turn g_start(AppStart::StoryManager, [] { StoryManager::SP().Init(); });
const Turn g_frame(AppFrame::StoryManager, [] { StoryManager::SP().Update(); });
const Forgets g_left(Forgetting::Stories, [] {
    StoryManager::SP().Leave();
    StoryManager::SP().ServerInit = false; // whoever plays next has seen others
});

const Hear<SScriptMiscSystemSendStoryData> g_seen([](const auto& message) {
    StoryManager::SP().HandleCompleteStory(message);
});

const Offer<LuaStaticTools::StoryPlay> g_play([](int id) { return StoryManager::SP().StoryPlay(id); });

const Answers g_isPlaying(ask::isStoryPlaying, [] { return StoryItemManager::SP().story.Get() != nullptr; });
const Answers g_loadStoryTrigger(ask::loadStoryTrigger,
                                 [](int sceneId) { StoryManager::SP().LoadStoryTrigger(sceneId); });

} // namespace

// --- Playing ---

bool StoryManager::StoryPlay(int id) {
    if (!ServerInit) {
        Helper::LogError("story play failed.server init false");
        return false;
    }
    auto story = m_Storys.find(id);
    if (story == m_Storys.end()) {
        Helper::LogErrorFormat("have not story id = {0}", id);
        return false;
    }
    if (const Story* playing = StoryItemManager::SP().story.Get()) {
        Helper::LogFormat("story {0} can't begin while story {1} plays", id, playing->id);
        return false;
    }
    // A story without loop plays once: a second call finds it in one of the two lists. One with
    // loop skips both.
    if (!story->second->loop && (m_StoryComplete.contains(id) || m_StoryClient.contains(id))) {
        Helper::LogFormat("story complete id ={0}", id);
        return false;
    }
    // Noted before the start, so a story that is skipped or broken off counts as seen too. For a
    // repeated one emplace keeps the old entry.
    m_StoryClient.emplace(id, 1);
    story->second->StoryPlay();
    return true;
}

void StoryManager::Update() {
    // Runs in each frame of loading, which is harmless, since Leave does nothing once no story
    // plays.
    if (XLogicWorld::SP().Loading())
        Leave();
    // Goes through all stories, but Story::Update returns at once for those that don't play.
    for (const auto& [id, story] : m_Storys)
        story->Update();
}

void StoryManager::Leave() {
    if (Story* playing = StoryItemManager::SP().story.Get())
        playing->BreakOff();
}

void StoryManager::HandleCompleteStory(const SScriptMiscSystemSendStoryData& message) {
    m_StoryComplete.clear();
    for (const auto& seen : message.StoryIDArr)
        m_StoryComplete[seen.id] = seen.count;
    // The server's list replaces both: what was played since the last one is forgotten here and
    // must be in the message to count.
    m_StoryClient.clear();
    ServerInit = true;
}

// --- Loading ---

void StoryManager::Init() {
    if (Camera* camera = XCameraLogic::SP().mainCamera.Get())
        camera->Owner().GetOrAddComponent<CameraControl>();
    XEventManager::SP().AddHandler({this, &StoryManager::OnTablesLoaded}, {EEvent::DBFileLoadReady});
}

void StoryManager::LoadStoryAsset() {
    // Closes StoryPlay until the server's list arrives, even if one had come before the tables.
    ServerInit = false;
    m_StoryClient.clear();
    Helper::Log("load story data here");
    auto arrived = [this](const std::vector<Object*>& objects) {
        for (Object* object : objects) {
            if (auto* stories = dynamic_cast<DataAsset*>(object))
                ReadStories(ByteSource{stories->Bytes()}, stories->name);
        }
    };
    if (!ResourceManager::LoadObjectsAsync(bundle, arrived))
        Helper::LogError("there are no stories");
}

// Each round reads one header and then its steps, which moves the stream on to the next story.
// After damage the start of the next one is unknown, so the rest of the file is dropped; stories
// read before it stay.
void StoryManager::ReadStories(ByteSource stream, std::string_view name) {
    while (!stream.left.empty()) {
        std::optional<StoryHeader> header = StoryHeaderFile::LoadStoryHeader(stream);
        std::optional<std::vector<StoryNodeHeader>> nodes;
        if (header)
            nodes = StoryHeaderFile::LoadStoryNodeHeaders(*header, stream);
        if (!nodes)
            return Helper::LogErrorFormat("{0} is no file of stories, or was cut short", name);
        auto story = std::make_unique<Story>(header->id, header->loop);
        for (const StoryNodeHeader& node : *nodes) {
            std::unique_ptr<StoryNode> step = StoryNode::CreateStoryNode(node.index, node.type, node.text);
            // A step of unknown kind is null and already logged; it is left out and the story
            // keeps its other steps.
            if (step && !story->RegisterState(std::move(step)))
                Helper::LogErrorFormat("story {0} has two steps {1}", header->name, node.index);
        }
        if (story->IsEmpty())
            Helper::LogErrorFormat("story {0} has no steps", header->name);
        else if (!m_Storys.try_emplace(header->id, std::move(story)).second)
            Helper::LogErrorFormat("two stories have the number {0}", header->id);
    }
}

// --- Boxes ---

void StoryManager::LoadStoryTrigger(int sceneId) {
    Leave(); // where nothing had to be loaded, it may still play
    SceneObject* app = LogicApp::SP() ? &LogicApp::SP()->Owner() : nullptr;
    // The old container goes, with its boxes, before a new one of the same name is made; otherwise
    // Find could meet either.
    if (SceneObject* old = app ? app->Find(boxes) : nullptr)
        old->Destroy();
    SceneObject* parent = SceneObject::Make(boxes, app);
    Helper::LogFormat("load scene storytrigger : id ={0}", sceneId);
    for (const XCfgStoryTrigger& row : XCfgStoryTriggerMgr::SP().Rows()) {
        if (row.sceneid() != sceneId)
            continue;
        // Scene 12 and row 3 give the name "12_3".
        SceneObject* box = SceneObject::Make(fmt::format("{}_{}", sceneId, row.id()), parent);
        box->SetPosition(LogicHelper::StringToVector3(row.position()));
        box->SetLocalEuler(LogicHelper::StringToVector3(row.rotation()));
        box->SetLocalScale(LogicHelper::StringToVector3(row.scale()));
        box->AddComponent<BoxCollider>()->SetTrigger(true);
        // The row's number is also the number of the story that the box starts.
        box->AddComponent<StoryTrigger>()->StoryID = row.id();
    }
}

DESCRIBE(StoryManager) {
    METHOD(Sp);
    METHOD(StoryPlay);
    FIELD(ServerInit);
}

} // namespace client
