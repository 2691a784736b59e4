// The actors of the cut-scenes that play, by the names that the stories give them.
#pragma once

#include <map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/world/entities/actors/XStoryMan.h"

namespace client {

class XStoryManManager : public XSingleton<XStoryManManager> {
    DESCRIBED(XStoryManManager, Object)

public:
    // False, and the actor stays the caller's, when the name is taken.
    bool AddMan(const std::string& name, std::unique_ptr<XStoryMan>&& man);
    XStoryMan* FindMan(const std::string& name) const;
    // His name is free at once; he himself stands there until the next frame.
    void RemoveMan(const std::string& name);
    void RemoveAllObject();
    void Breathe();

private:
    using Men = std::map<std::string, std::unique_ptr<XStoryMan>>;

    Men m_AllObject;
    std::vector<std::unique_ptr<XStoryMan>> m_RemoveObject;
};

} // namespace client
