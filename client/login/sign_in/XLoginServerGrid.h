// On each entry of the server list: a server, or a section of ten. A tap lights the entry and tells of it.
#pragma once

#include <string>

#include "client/net/ServerParams.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XLoginServerGrid : public Component {
    DESCRIBED(XLoginServerGrid, Component)

public:
    // Behind a number of at least two digits.
    static constexpr const char* serverEnding = "server";
    static constexpr const char* sectionEnding = "serverListGrid";

    // The lit entries.
    static inline int preServerIndex = 0;
    static inline int preServerListGridIndex = 0;

    int serverIndex = 0;         // within the open section
    int serverListGridIndex = 0; // key of the section
    ServerParams serverInfo;

    // Types: 1 recommended, 2 the newest, 0 all others.
    void InitData(const ServerParams& server, int tipType);
    void OnClick();

    // Whether the entry is lit.
    static void Light(const SceneObject& entry, bool isLit);
    // An entry of a list by its index; none when it isn't there.
    static SceneObject* Find(const SceneObject& list, int index, const char* ending);

private:
    bool IsSection() const { return Owner().Name().ends_with(sectionEnding); }
    void LightInsteadOf(int& lit, int index, const char* ending);
    void TellWhenItOpens() const;
};

} // namespace client
