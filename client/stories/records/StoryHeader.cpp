/*
 * Turns story headers and step records into bytes and back. Save and Load of a record go through
 * the same fields in the same order, so a change to one needs the same change in the other.
 * StoryHeaderFile wraps the loading and answers none when the stream ran out. The header comes
 * first, since its nodeCount tells how many steps to read from the same stream.
 */
#include "client/stories/records/StoryHeader.h"

#include "engine/objects/description/Class.h"

namespace client {

namespace {

// Load reports no failure itself. The stream remembers that it ended early, so one look after the
// last field covers them all, and a half-filled record is dropped.
template <class Record>
std::optional<Record> Read(ByteSource& stream) {
    Record record;
    record.Load(stream);
    return stream.endedEarly ? std::nullopt : std::optional(std::move(record));
}

} // namespace

void StoryHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteString(stream, name);
    FileHelper::WriteInt(stream, id);
    FileHelper::WriteBool(stream, loop);
    FileHelper::WriteInt(stream, nodeCount);
}

void StoryHeader::Load(ByteSource& stream) {
    name = FileHelper::ReadString(stream);
    id = FileHelper::ReadInt(stream);
    loop = FileHelper::ReadBool(stream);
    nodeCount = FileHelper::ReadInt(stream);
}

void StoryNodeHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteInt(stream, index);
    FileHelper::WriteString(stream, type);
    FileHelper::WriteString(stream, text);
}

void StoryNodeHeader::Load(ByteSource& stream) {
    index = FileHelper::ReadInt(stream);
    type = FileHelper::ReadString(stream);
    text = FileHelper::ReadString(stream);
}

std::optional<StoryHeader> StoryHeaderFile::LoadStoryHeader(ByteSource& stream) {
    return Read<StoryHeader>(stream);
}

std::optional<StoryNodeHeader> StoryHeaderFile::LoadStoryNodeHeader(ByteSource& stream) {
    return Read<StoryNodeHeader>(stream);
}

// One damaged step discards the whole list: with a nodeCount of 3 and the second record cut short,
// the answer is none, not one step. A nodeCount of 0 or less gives an empty list, which is no
// failure.
std::optional<std::vector<StoryNodeHeader>> StoryHeaderFile::LoadStoryNodeHeaders(const StoryHeader& story,
                                                                                  ByteSource& stream) {
    std::vector<StoryNodeHeader> nodes;
    for (int32_t i = 0; i < story.nodeCount; ++i) {
        std::optional<StoryNodeHeader> node = LoadStoryNodeHeader(stream);
        if (!node)
            return std::nullopt;
        nodes.push_back(std::move(*node));
    }
    return nodes;
}

DESCRIBE_ENUM(StoryType) {
    MEMBER(ST_NONE);
    MEMBER(ST_UI_Close);
    MEMBER(ST_UI_Open);
    MEMBER(ST_Dialog_Open);
    MEMBER(ST_Model_Create);
    MEMBER(ST_Model_Move);
    MEMBER(ST_Model_Rotate);
    MEMBER(ST_Model_ActionOnce);
    MEMBER(ST_Model_ActionLoop);
    MEMBER(ST_Model_ActionStop);
    MEMBER(ST_Model_Speaking);
    MEMBER(ST_Model_Destroy);
    MEMBER(ST_Camera_Move);
    MEMBER(ST_Camera_Normal);
    MEMBER(ST_Camera_Shake);
    MEMBER(ST_Fx_Once);
    MEMBER(ST_Fx_Loop);
    MEMBER(ST_Fx_Destroy);
    MEMBER(ST_Role_Move);
    MEMBER(ST_Role_Anim);
    MEMBER(ST_Role_RoateTo);
    MEMBER(ST_Sleep);
    MEMBER(ST_FadeBlack);
    MEMBER(ST_End);
}

} // namespace client
