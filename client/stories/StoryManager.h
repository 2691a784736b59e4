// All stories of the game by their numbers: which the player has seen, and whether one may play now. The server keeps
// the list of those that he has seen; each box of the table StoryTrigger starts one (StoryTrigger.h).
#pragma once

#include <map>
#include <memory>

#include "client/core/Singleton.h"
#include "client/stories/Story.h"

namespace client {

struct ByteSource;
struct SScriptMiscSystemSendStoryData;

class StoryManager : public XSingleton<StoryManager> {
    DESCRIBED(StoryManager, Object)

public:
    bool ServerInit = false; // the server has told what was seen; nothing plays before

    // False, with a line in the log, when it can't play now or was seen already.
    bool StoryPlay(int id);
    void Init();
    void Update();
    // The player goes somewhere else: the story that plays is over.
    void Leave();

    // All that the packer has made, once the game knows its bundles.
    void LoadStoryAsset();
    // Of a file with any number of stories; what is damaged or empty is left out.
    void ReadStories(ByteSource stream, std::string_view name);
    void HandleCompleteStory(const SScriptMiscSystemSendStoryData& message);
    // The boxes of a scene, in place of those of the last one.
    void LoadStoryTrigger(int sceneId);

private:
    void OnTablesLoaded(int, Arguments) { LoadStoryAsset(); }

    std::map<int, std::unique_ptr<Story>> m_Storys;
    std::map<int, int> m_StoryComplete; // as the server has it, with how often
    std::map<int, int> m_StoryClient;   // played since
};

} // namespace client
