// A story as the packer writes it (tools/stories/StoryText.h): a header with its name and number, and behind it
// one record for each step. A step's parameters are one text with "|" between them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "client/resources/manifest/FileHelper.h"

namespace client {

// What a step does. Records hold the name.
enum class StoryType {
    ST_NONE = 0,
    ST_UI_Close = 1,
    ST_UI_Open = 2,
    ST_Dialog_Open = 3,
    ST_Model_Create = 4,
    ST_Model_Move = 5,
    ST_Model_Rotate = 6,
    ST_Model_ActionOnce = 7,
    ST_Model_ActionLoop = 8,
    ST_Model_ActionStop = 9,
    ST_Model_Speaking = 10,
    ST_Model_Destroy = 11,
    ST_Camera_Move = 12,
    ST_Camera_Normal = 13,
    ST_Camera_Shake = 14,
    ST_Fx_Once = 15,
    ST_Fx_Loop = 16,
    ST_Fx_Destroy = 17,
    ST_Role_Move = 18,
    ST_Role_Anim = 19,
    ST_Role_RoateTo = 20,
    ST_Sleep = 21,
    ST_FadeBlack = 22,
    ST_End = 23
};

struct StoryHeader {
    std::string name;
    int32_t id = 0;
    bool loop = false; // it may be played again and again
    int32_t nodeCount = 0;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

struct StoryNodeHeader {
    int32_t index = 0; // its number, once within the story
    std::string type;
    std::string text;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

// Reads records of files that may be damaged: none for one that is cut short.
class StoryHeaderFile {
public:
    static std::optional<StoryHeader> LoadStoryHeader(ByteSource& stream);
    static std::optional<StoryNodeHeader> LoadStoryNodeHeader(ByteSource& stream);
    // All steps of the story whose header was read last.
    static std::optional<std::vector<StoryNodeHeader>> LoadStoryNodeHeaders(const StoryHeader& story,
                                                                            ByteSource& stream);
};

} // namespace client
